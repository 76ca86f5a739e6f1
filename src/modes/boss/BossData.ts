import { entriesOf } from '../../config/formats/entries';
import type { BossRewardVo, SingleBossVo } from '../../config/tables/bosses';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** Where the boss of a group of monsters stands. */
const BOSS_PLACE = '5';

/** Bosses of the world and of the player. */
export class BossData extends Data.with({ harmrank: 0 }) {
  static get instance(): BossData {
    return single(BossData);
  }

  /** Whether the main screen may tell of the world's boss; undefined until the first login. */
  bossBol?: boolean;

  /** The rows of two tables in the order of the file; the tables fill them when they are read. */
  readonly bossList0: SingleBossVo[] = [];
  readonly bossList3: BossRewardVo[] = [];

  /** The boss among the monsters of a group; 0: none. */
  getBossID1(group: string | undefined): number {
    const [, monster] = entriesOf(group).find(([place]) => place === BOSS_PLACE) ?? [];
    return Number(monster ?? 0);
  }
}
