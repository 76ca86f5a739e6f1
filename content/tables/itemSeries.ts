/*
 * Computes the items that follow a pattern, such as seals, jades, blueprints, purses, packs and
 * chests, as lines of the same shape as the hand-written ones. Each group maps a short list to
 * lines, and ids mostly come from a base number plus the position in that list. Reordering a list
 * or inserting into its middle therefore gives existing ids to other items, while adding at the
 * end leaves them alone. Everything is built once at load, from top to bottom, so the blueprints
 * have to exist before the boxes that offer them. `series` finally joins the groups for item.ts.
 */
import { some } from '../../src/config/items';
import { BLUEPRINT, CHOICE, USABLE } from '../../src/player/bag/rules';
import type { Tint } from '../art/pictures';
import { equipId, gradesOf, materials, piecesOf, stages } from './equipList';
import goods from './goods';
import { gradeTint } from './grades';
import { jadeOf, people } from './heroRoster';
import type { Line } from './itemList';

// Items that come in series.

/** Divine weapons and their seals, the items 901 to 924. */
export const weapons: [name: string, quality: number, icon: string][] = [
  ['照影剑', 4, 'pointy-sword'],
  ['断浪刀', 4, 'croc-sword'],
  ['惊鸿扇', 4, 'handheld-fan'],
  ['镇岳锤', 4, 'warhammer'],
  ['追月弓', 4, 'high-shot'],
  ['游龙枪', 4, 'dragon-spiral'],
  ['千机弩', 5, 'crossbow'],
  ['寒螭鞭', 5, 'whip'],
  ['破阵斧', 5, 'battle-axe'],
  ['流光刃', 5, 'lightning-saber'],
  ['九霄琴', 5, 'harp'],
  ['玄铁盾', 5, 'dragon-shield'],
  ['焚天戟', 5, 'halberd'],
  ['沧海珠', 5, 'crystal-ball'],
  ['问心镜', 6, 'mirror-mirror'],
  ['引魂灯', 6, 'lantern-flame'],
  ['遮云伞', 6, 'umbrella'],
  ['碎星镰', 6, 'scythe'],
  ['雷鸣鼓', 6, 'drum'],
  ['听雪笛', 6, 'flute'],
  ['山河印', 6, 'wax-seal'],
  ['凤羽簪', 7, 'feathered-wing'],
  ['定风旗', 7, 'flying-flag'],
  ['万象盘', 7, 'aztec-calendar-sun'],
];

/**
 * The position in `weapons` fixes the id: the seventh weapon, with `k` = 6, has seal 907. The next
 * listed item is 925, so there is no free id after the 24 seals.
 */
const seals = weapons.map(
  ([name, quality, icon], k): Line => [
    901 + k,
    `${name}印`,
    quality,
    [icon, gradeTint[quality]],
    `集齐后可唤醒神兵${name}，也用于它的升星。`,
    '117',
  ],
);

/** Jades that awaken a hero. Each hero has another one, and no two look alike. */
const jadeTints: Tint[] = ['red', 'green', 'gold', 'purple', 'blue', 'pink'];
/**
 * Nine shapes in six tints make 54 different looks. The shape changes with each jade and the tint
 * after every nine, so `k` = 10 gives green fish scales. A 55th jade would find no tint.
 */
const jadeShapes = [
  'feather',
  'fish-scales',
  'fangs',
  'heart-drop',
  'claws',
  'feathered-wing',
  'bull-horns',
  'beast-eye',
  'fox-tail',
];
/**
 * Heroes without a jade drop out first, so `k` counts only those that have one and no look is
 * skipped. The id comes from `jadeOf`, not from `k`: another awakened hero in the middle of
 * `people` changes the looks of later jades but not their ids.
 */
const jades = people
  .filter(({ id }) => jadeOf(id))
  .map(
    ({ id, name }, k): Line => [
      jadeOf(id),
      `${name}魂玉`,
      6,
      [jadeShapes[k % jadeShapes.length], jadeTints[Math.floor(k / jadeShapes.length)]],
      `与${name}魂魄相通的玉，${name}觉醒时所需。`,
      '31,3;43;78',
    ],
  );

/** Blueprints, by stage and by the slot of the equipment that they make. */
const blueprintSlots = [
  ['兵器', 'sword-smithing'],
  ['铠甲', 'armor-blueprint'],
  ['头盔', 'crested-helmet'],
  ['战靴', 'boots'],
] as const;
/**
 * Grade 6, stage 3, slot 2 gives 30032, and the same piece in grade 7 gives 35032. Slots count
 * from 1 and must stay below 10, or they would run into the next stage.
 */
export const blueprintId = (quality: number, stage: number, slot: number): number => quality * 5000 + stage * 10 + slot;
/**
 * Only grades above 5 have blueprints, one for each of the four slots. Costs grow with the square
 * of the stage, the exchange price just in proportion to it: for stage 3 and grade 7 that is 9 * 2
 * * 100 = 1800 iron, 900000 copper, and 3 * 2 * 20 = 120 gold to exchange. Stages count from 1,
 * hence the `stage - 1` for `materials`.
 */
const blueprints = stages.flatMap((stage) =>
  gradesOf(stage)
    .filter((quality) => quality > 5)
    .flatMap((quality) =>
      blueprintSlots.map(
        ([name, icon], k): Line => [
          blueprintId(quality, stage, k + 1),
          `${quality === 7 ? '秘传' : ''}${materials[stage - 1]}${name}图`,
          quality,
          [icon, quality === 7 ? 'gold' : 'blue'],
          `在炼炉打造${stage}阶套装所需的图纸。`,
          '154;31',
          {
            type: BLUEPRINT,
            e_stage: stage,
            e_type: k + 1,
            e_limit: stage,
            e_cost: some({ iron: stage * stage * (quality - 5) * 100, copper: stage * stage * (quality - 5) * 50000 }),
            e_exchange: some({ gold: stage * (quality - 5) * 20 }),
          },
        ],
      ),
    ),
);
/**
 * Offers one of each blueprint of the grade, in the order in which they were built, as entries
 * joined by semicolons. A grade without blueprints gives an empty string.
 */
const blueprintsOf = (quality: number): string =>
  blueprints
    .filter(([, , grade]) => grade === quality)
    .map(([id]) => `[item:${id}:1]`)
    .join(';');
/**
 * The choices are read from `blueprints`, so a new stage appears in these boxes by itself. Grade 6
 * and grade 7 are kept apart, one box for each.
 */
const blueprintBoxes: Line[] = [
  [
    21100,
    '自选图纸匣',
    6,
    ['locked-chest', 'orange'],
    '打开后任选一张图纸，阶数以到过的秘境为限。',
    '154',
    { type: CHOICE, reward: blueprintsOf(6) },
  ],
  [
    21200,
    '秘传图纸匣',
    7,
    ['locked-chest', 'gold'],
    '打开后任选一张秘传图纸。',
    '154',
    { type: CHOICE, reward: blueprintsOf(7) },
  ],
];

/**
 * Every coding in `purses` needs a row in goods.ts. With an unknown one `find` gives undefined,
 * and reading `name` from it throws while the tables load.
 */
const nameOf = (coding: string) => goods.rows.find((row) => row.coding === coding)!.name;

/** Bags of a resource, in four sizes. */
const sizes = ['小', '中', '大', '特大'];
/**
 * `coding` is used twice, to look up the resource's name for the text and as the key in the
 * reward. `first` is the amount in the smallest bag, from which the larger ones follow.
 */
const purses: [coding: string, name: string, icon: string, tint: Tint, first: number][] = [
  ['copper', '铜币袋', 'swap-bag', 'copper', 10000],
  ['gold', '元宝袋', 'pouch-with-beads', 'gold', 20],
  ['hero_exp', '历练书', 'spell-book', 'purple', 2000],
  ['lord_exp', '兵法书', 'rule-book', 'green', 200],
  ['hero_soul', '将魂瓶', 'soul-vessel', 'blue', 50],
  ['iron', '玄铁箱', 'wooden-crate', 'silver', 50],
  ['arrow', '箭囊', 'quiver', 'ivory', 100],
  ['renown', '声望状', 'tied-scroll', 'green', 100],
  ['gongxun', '功勋状', 'tied-scroll', 'orange', 100],
  ['stardust', '星尘瓶', 'powder', 'purple', 50],
  ['lord_points', '圣灵坛', 'amphora', 'gold', 20],
  ['ms_medal', '徽章盒', 'medal', 'red', 20],
  ['friendly', '同心结', 'knot', 'pink', 50],
  ['hero_point', '招募签筒', 'token', 'orange', 10],
  ['star_point', '星象签筒', 'token', 'purple', 10],
  ['dragon_coin', '龙纹匣', 'two-coins', 'gold', 10],
  ['devote', '贡献状', 'tied-scroll', 'red', 100],
  ['honour', '荣誉状', 'tied-scroll', 'gold', 20],
];
/**
 * Each size holds five times the one before and is one grade higher. Gold stands second, so its
 * bags are 40011 to 40014 with 20, 100, 500 and 2500, in grades 3 to 6. Each resource takes a
 * block of ten ids, of which four are used.
 */
const pursesOf = purses.flatMap(([coding, name, icon, tint, first], p) =>
  sizes.map(
    (size, k): Line => [
      40001 + p * 10 + k,
      size + name,
      3 + k,
      [icon, tint],
      `打开后获得${first * 5 ** k}${nameOf(coding)}。`,
      '71;19',
      { type: USABLE, reward: `[${coding}:-1:${first * 5 ** k}]` },
    ],
  ),
);

/** Packs of items for growth. */
const packs: [item: number, name: string, tint: Tint][] = [
  [101, '突破丹', 'purple'],
  [102, '升星石', 'orange'],
  [104, '培养丹', 'green'],
  [301, '精炼石', 'blue'],
  [302, '攻玉', 'red'],
  [303, '御玉', 'blue'],
  [304, '法玉', 'purple'],
  [305, '命玉', 'green'],
  [306, '星纹铁', 'silver'],
  [311, '阵图残页', 'wood'],
  [321, '琉璃粉', 'blue'],
  [331, '兽灵果', 'red'],
  [341, '兽书残卷', 'wood'],
  [925, '神兵铁', 'silver'],
  [1103, '洗练露', 'green'],
  [1104, '灵宠丹', 'orange'],
  [103, '淬体液', 'green'],
  [201, '青灵草', 'green'],
  [322, '琉璃心', 'purple'],
  [323, '点睛墨', 'gold'],
  [332, '圣兽真言', 'purple'],
  [801, '醒神香', 'orange'],
  [804, '占星券', 'purple'],
  [926, '淬灵液', 'purple'],
  [927, '剑胆', 'red'],
  [928, '器魂', 'gold'],
  [1102, '灵锁', 'purple'],
  [1105, '化形丹', 'red'],
  [118, '香饵', 'orange'],
  [21006, '行军粮', 'ivory'],
];
/**
 * Each item has a pack of 10 in grade 4 and one of 50 in grade 5; for item 102 these are 41011 and
 * 41012. The chests begin at 42001, so the blocks of ten leave room for a hundred entries in
 * `packs`.
 */
const packsOf = packs.flatMap(([item, name, tint], p) =>
  [10, 50].map(
    (count, k): Line => [
      41001 + p * 10 + k,
      `${name}${k ? '大礼' : '礼'}包`,
      4 + k,
      ['present', tint],
      `打开后获得${count}份${name}。`,
      '19;36',
      { type: USABLE, reward: `[item:${item}:${count}]` },
    ],
  ),
);

/** Materials of equipment, by stage. */
const stuffs: Tint[] = ['green', 'copper', 'silver', 'frost', 'ivory', 'orange', 'blue', 'purple', 'jade', 'gold'];

/** Chests with equipment of a stage. One kind gives a random purple piece, the other one a piece of a set by choice. */
const chests = stages.flatMap((stage): Line[] => [
  [
    42000 + stage,
    `${materials[stage - 1]}宝箱`,
    5,
    ['chest', stuffs[stage - 1]],
    `打开后随机获得一件${stage}阶绝世装备。`,
    '20;21',
    { type: USABLE, reward: `[drop:${equipId(5, stage, 0, 0)}:1]` },
  ],
  [
    42100 + stage,
    `${materials[stage - 1]}套装箱`,
    6,
    ['locked-chest', stuffs[stage - 1]],
    `打开后任选一件${stage}阶神话套装。`,
    '19',
    { type: CHOICE, reward: piecesOf(6, stage).join(';') },
  ],
]);

/** Boxes of the year's twenty-four seasons, the items 401 to 424. Each opens the drop with its own number. */
export const seasons =
  '立春 雨水 惊蛰 春分 清明 谷雨 立夏 小满 芒种 夏至 小暑 大暑 立秋 处暑 白露 秋分 寒露 霜降 立冬 小雪 大雪 冬至 小寒 大寒'.split(
    ' ',
  );
/**
 * One tint for each quarter of the year, that is for six boxes in a row.
 */
const seasonTints: Tint[] = ['green', 'red', 'gold', 'blue'];
/**
 * Item and drop must keep the same number, so both are computed from `k`: the tenth season has `k`
 * = 9, is item 410, opens drop 410 and is red, as 9 / 6 rounds down to 1.
 */
const seasonBoxes = seasons.map(
  (season, k): Line => [
    401 + k,
    `${season}宝匣`,
    5,
    ['open-treasure-chest', seasonTints[Math.floor(k / 6)]],
    `${season}时节的馈赠，打开看看有什么。`,
    '56;90',
    { type: USABLE, reward: `[drop:${401 + k}:1]` },
  ],
);

/**
 * The order doesn't touch the ids, but it decides which item gives its id to a shared picture, as
 * item.ts takes the first line with a look. The red season boxes 407 to 412, for example, all use
 * the picture of 407.
 */
export const series: Line[] = [
  ...seasonBoxes,
  ...jades,
  ...seals,
  ...blueprintBoxes,
  ...blueprints,
  ...pursesOf,
  ...packsOf,
  ...chests,
];
