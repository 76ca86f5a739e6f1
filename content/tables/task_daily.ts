import { WEEKLY } from '../../src/activity/targets/rules';
import type { TaskVo } from '../../src/activity/targets/tables';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';
import { type Deed, deedPictures, deeds, pictureOf, wayOf } from './deeds';

/** `target` is the number of the deed that the server counts. */
type Task = RowOf<typeof TaskVo>;
type Line = [
  id: number,
  deed: Deed,
  fun: number,
  name: string,
  value: number,
  active: number,
  reward: string,
  /** The function that opens the task, if it isn't `fun`. */
  gate?: number,
];

const DAILY = 1;

/** Functions that open after one week and after three. The second one is the last hunting ground. */
const [AFTER_WEEK, AFTER_THREE_WEEKS] = [Functions.weaponStars, 112];

/**
 * Daily tasks. Together they bring more than twice the points that the day's chests need, so that nobody has to do all
 * of them. Number 3 isn't used. A reward is worth at least twenty minutes of idle time. Where idle time brings more and
 * more of something, later tasks replace the earlier ones. The later tasks also bring items for advances and stars, so
 * that an evening still makes a difference after weeks.
 */
const days: Line[] = [
  [1, 'login', Functions.home, '登录游戏', 1, 10, some({ gold: 20 })],
  [2, 'quickIdle', Functions.quickIdle, '快速挂机{0}次', 1, 10, some({ copper: 20000 })],
  [4, 'recruit', Functions.recruitment, '招募英雄{0}次', 1, 10, some({ normalToken: 1 })],
  [5, 'strengthen', Functions.enhancing, '强化装备{0}次', 5, 10, some({ copper: 20000 })],
  [6, 'levelHero', Functions.heroes, '英雄升级{0}次', 3, 10, some({ hero_exp: 8000 })],
  [7, 'arena', Functions.arena, '竞技挑战{0}次', 5, 10, some({ gongxun: 50 })],
  [8, 'dungeon', Functions.dungeons, '打每日副本{0}次', 4, 10, some({ trainingPill: 70 })],
  // Some days have only one boss to fight.
  [9, 'boss', Functions.soloBosses, '打主城首领{0}次', 1, 10, some({ refiningStone: 45 })],
  [10, 'tower', Functions.tower, '挑战高塔{0}次', 1, 10, some({ starStone: 12 })],
  [11, 'boat', Functions.boats, '护送商船{0}次', 2, 10, some({ arrow: 100 })],
  [12, 'garden', Functions.garden, '药园采收{0}次', 5, 10, some({ advancePill: 16 })],
  // This task's button opens the chat.
  [13, 'chat', Functions.chat, '聊天发言{0}次', 1, 10, some({ friendly: 20 })],
  [14, 'gift', Functions.friends, '给好友送礼{0}次', 5, 10, some({ friendly: 50 })],
  [15, 'shop', Functions.shop, '在商店购物{0}次', 1, 10, some({ dragon_coin: 20 })],
  [16, 'siege', Functions.siege, '攻城{0}次', 2, 10, some({ renown: 100 })],
  [17, 'gauntlet', Functions.gauntlet, '过关斩将{0}次', 1, 10, some({ bodyTonic: 5 })],
  [18, 'realm', Functions.realm, '探索秘境{0}次', 1, 10, some({ starIron: 1 })],
  [19, 'spendGold', Functions.shop, '花费{0}元宝', 200, 20, some({ highToken: 1 })],
  [20, 'mine', Functions.mines, '野外采矿{0}次', 2, 10, some({ iron: 50 })],
  [21, 'country', Functions.country, '为国家出力{0}次', 3, 10, some({ devote: 50 })],
  [
    22,
    'strengthen',
    Functions.enhancing,
    '强化装备{0}次',
    20,
    10,
    some({ copper: 120000, advancePill: 80 }),
    AFTER_WEEK,
  ],
  [23, 'levelHero', Functions.heroes, '英雄升级{0}次', 10, 10, some({ hero_exp: 100000, starStone: 50 }), AFTER_WEEK],
  [
    24,
    'strengthen',
    Functions.enhancing,
    '强化装备{0}次',
    40,
    10,
    some({ copper: 500000, advancePill: 160 }),
    AFTER_THREE_WEEKS,
  ],
  [
    25,
    'levelHero',
    Functions.heroes,
    '英雄升级{0}次',
    20,
    10,
    some({ hero_exp: 500000, starStone: 100 }),
    AFTER_THREE_WEEKS,
  ],
];
const weeks: Line[] = [
  [101, 'login', Functions.home, '登录{0}天', 5, 50, some({ gold: 200 })],
  [102, 'recruit', Functions.recruitment, '招募英雄{0}次', 20, 50, some({ highToken: 2 })],
  [103, 'arena', Functions.arena, '竞技挑战{0}次', 40, 50, some({ gongxun: 500 })],
  [104, 'boss', Functions.soloBosses, '战胜主城首领{0}次', 15, 50, some({ refiningStone: 200 })],
  [105, 'tower', Functions.tower, '挑战高塔{0}次', 10, 50, some({ starStone: 20 })],
  [106, 'boat', Functions.boats, '护送商船{0}次', 12, 50, some({ advancePill: 20 })],
  [107, 'spendGold', Functions.shop, '花费{0}元宝', 2000, 50, some({ highToken: 5 })],
];

const taskOf =
  (type: number) =>
  ([id, deed, fun, words, value, active, reward, gate = fun]: Line): Task => {
    const name = words.replace('{0}', String(value));
    return {
      id,
      name,
      intro: name,
      pic: pictureOf(deed),
      value,
      type,
      function_id: gate,
      guide: wayOf(deed, fun),
      target: deeds[deed],
      active: some({ active }),
      reward,
    };
  };

export default {
  table: 'task_daily',
  part: 2,
  rows: [...days.map(taskOf(DAILY)), ...weeks.map(taskOf(WEEKLY))],
  pictures: deedPictures,
} satisfies Table;
