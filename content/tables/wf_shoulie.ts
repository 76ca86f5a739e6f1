import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { YewaiShLVo } from '../../src/modes/wilds/tables';
import type { Table } from '../data/tables';
import { levelFor, strengthOf } from './campaign';
import { models, squad } from './monsters';

/**
 * Hunting grounds: the name, the stage of the campaign that opens it, and its beasts by model. Four beasts are common,
 * one is rare, the last one is the king.
 */
const grounds: [name: string, stage: number, beasts: number[]][] = [
  ['青石岭', 115, [1, 7, 10, 4, 15, 109]],
  ['落霞谷', 200, [2, 3, 10, 7, 18, 102]],
  ['寒雾泽', 330, [12, 27, 17, 2, 30, 113]],
  ['赤沙原', 460, [8, 21, 28, 7, 23, 115]],
  ['云顶峰', 600, [6, 20, 24, 4, 30, 106]],
  ['龙骨渊', 760, [13, 22, 29, 26, 23, 120]],
];

/**
 * Kinds of beasts, from common to king: the weight, the chance to catch it in hundredths of a percent, and the factor
 * of its reward.
 */
const kinds: [weight: number, probability: number, worth: number][] = [
  [30, 6000, 1],
  [10, 3500, 3],
  [3, 1500, 8],
];
const kindOf = (place: number): number => Math.max(1, place - 2);

/** A hunt is a little easier than the campaign at the same stage. */
const EASE = 0.95;
const FIRST_GROUP = 2800;
/**
 * The group of each beast. The beast leads it. Common beasts are followed by their own kind, others by the common
 * beasts of the ground.
 */
export const packs = grounds.flatMap(([, opened, beasts], g) =>
  beasts.map((leader, k) => {
    const stage = opened + k * 15;
    return squad({
      id: FIRST_GROUP + (g + 1) * 10 + k + 1,
      level: levelFor(stage),
      fighting: strengthOf(stage) * EASE,
      quality: Math.min(3 + Math.floor(stage / 240), 7),
      followers: kindOf(k) > 1 ? beasts.slice(0, 3) : Array(3).fill(leader),
      leader,
    });
  }),
);

const rows: RowOf<typeof YewaiShLVo>[] = grounds.flatMap(([name, , beasts], g) =>
  beasts.map((model, k) => {
    const beast_type = kindOf(k);
    const [weight, probability, worth] = kinds[beast_type - 1];
    const prize = (times: number) =>
      some({
        lord_points: times * worth * (g + 1),
        beastFruit: times * worth,
        beastWord: Math.ceil((times * worth) / 5),
      });
    return {
      id: (g + 1) * 10 + k + 1,
      name,
      pic: String(model),
      map_id: g + 1,
      monster_group: FIRST_GROUP + (g + 1) * 10 + k + 1,
      weight,
      beast_name: models.find(({ id }) => id === model)!.name,
      beast_type,
      probability,
      weight_blue: 60,
      weight_purple: 28,
      weight_orange: 10,
      weight_red: 2,
      reward_blue: prize(2),
      reward_purple: `${prize(4)};${some({ bookScrap: 1 })}`,
      reward_orange: `${prize(8)};${some({ bookScrap: 2 })}`,
      reward_red: `${prize(20)};${some({ rareBook: 1 })}`,
      map_pic: String(g + 1),
      reward: prize(1),
    };
  }),
);

export default { table: 'wf_shoulie', part: 3, rows } satisfies Table;
