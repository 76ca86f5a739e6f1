import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { CHEST, OPENS } from './rules';
import { BattleDefinition, type BattleVo } from './tables';

const hasChest = ({ type }: BattleVo): boolean => (type & CHEST) > 0;

/**
 * The map of the campaign. `update` goes up with its chests, `countryupdate` after the news of a new city, and
 * `countryupdate1` if there were no such news.
 */
export class GuaJiXQData extends Data.with({ update: 0, countryupdate: 0, countryupdate1: 0 }) {
  static get instance(): GuaJiXQData {
    return single(GuaJiXQData);
  }

  /** Stages whose chest the player has earned, and those whose chest the player has claimed. */
  readonly rewards: number[] = [];
  readonly lingrewards: number[] = [];
  /** Any stage of the city that the map shows. */
  anNiu = 0;
  /** Whether the player has chosen this city on the map of the world. */
  bol = false;

  setChests(earned: unknown, claimed: unknown): void {
    for (const [list, records] of [
      [this.rewards, earned],
      [this.lingrewards, claimed],
    ] as const) {
      list.splice(0, Number.POSITIVE_INFINITY, ...(Array.isArray(records) ? records : []));
    }
  }

  isPassed(stage: number): boolean {
    const { dungeonId, isMaxDungeonId } = RoleData.instance;
    return isMaxDungeonId || dungeonId > stage;
  }
  isClaimable(stage: number): boolean {
    return this.rewards.includes(stage) && !this.lingrewards.includes(stage);
  }

  /** Stages of a city whose chest the player hasn't claimed. */
  getArr(city: number): number[] {
    const stages = BattleDefinition.instance.getNowList(city).filter(hasChest);
    return stages.map(({ id }) => id).filter((id) => !this.lingrewards.includes(id));
  }

  /** The stages whose chest can be claimed. */
  get due(): BattleVo[] {
    return BattleDefinition.instance.list.filter((stage) => hasChest(stage) && this.isClaimable(stage.id));
  }
  /** Whether a chest can be claimed, anywhere or in one city. */
  getReward(): boolean {
    return this.due.length > 0;
  }
  getReward1(city: number): boolean {
    return this.getArr(city).some((id) => this.isClaimable(id));
  }

  /** The next stage that opens a function. */
  getBattle(): BattleVo | undefined {
    const { dungeonId, isMaxDungeonId } = RoleData.instance;
    if (isMaxDungeonId) return undefined;
    return BattleDefinition.instance.getNowList1().find(({ id, type }) => id >= dungeonId && (type & OPENS) > 0);
  }
}
