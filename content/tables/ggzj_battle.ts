import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { GgzjBattleVo } from '../../src/modes/gauntlet/tables';
import type { Table } from '../data/tables';
import { levelFor } from './campaign';
import { upTo } from './heroGrowth';
import { nameOfLeader, trialAt } from './trials';

/** A chapter has six stages with five fights each, and a hero as its prize. */
const STAGES = 6;
const FIGHTS = 5;
const CHAPTER = STAGES * FIGHTS;
const chapters: [name: string, hero: number][] = [
  ['出村', 1037],
  ['过桥', 1048],
  ['渡江', 1059],
  ['入林', 1067],
  ['翻山', 1075],
  ['踏雪', 1081],
  ['穿沙', 1085],
  ['闯关', 1091],
  ['破阵', 1094],
  ['登城', 1097],
  ['问鼎', 1106],
  ['归来', 1110],
];

/** Names of a stage's five fights. */
const deeds = ['拦路', '叫阵', '设伏', '断后', '守关'];

/** Rewards in chests, which take turns. */
const chests: ((chapter: number) => string)[] = [
  (chapter) => some({ attackGem: 5 + chapter * 5 }),
  (chapter) => some({ defenceGem: 5 + chapter * 5 }),
  (chapter) => some({ magicGem: 5 + chapter * 5 }),
  (chapter) => some({ healthGem: 5 + chapter * 5 }),
  (chapter) => some({ gold: 30 + chapter * 10, formationPage: 5 + chapter * 2 }),
];

/** The stage of the campaign that has the same strength as a fight. */
export const metAt = (fight: number): number => 40 + fight * 3.2;

const rows: RowOf<typeof GgzjBattleVo>[] = upTo(chapters.length * CHAPTER).map((id) => {
  const chapter = Math.ceil(id / CHAPTER);
  const [chapter_name, hero] = chapters[chapter - 1];
  const monster_group = trialAt(metAt(id));
  return {
    id,
    chapter,
    stage: Math.ceil((id - (chapter - 1) * CHAPTER) / FIGHTS),
    chapter_name,
    stage_name: nameOfLeader(monster_group) + deeds[(id - 1) % FIGHTS],
    monster_group,
    battle_reward: some({
      hero_exp: 500 + id * 100,
      bodyTonic: 8 + Math.floor(id / 5),
      incense: 2 + Math.floor(id / 30),
    }),
    box_reward: chests[(id - 1) % chests.length](chapter),
    chapter_reward: `[hero:${hero}:1];${some({ gold: chapter * 100 })}`,
    lord_level: levelFor(metAt(id)),
  };
});

export default { table: 'ggzj_battle', part: 3, rows } satisfies Table;
