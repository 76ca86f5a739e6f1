import { Chests } from '../../config/chests';
import { Data } from '../../core/mvc/data';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { TaskBoxDefinition, type TaskBoxVo } from '../targets/tables';

/** The three kinds of crackers, from the smallest on. The player's record has their numbers under these names. */
export const crackers = ['hd_paozhang1', 'hd_paozhang2', 'hd_paozhang3'] as const;

export interface yearShouInfo {
  pid?: number;
  rank: number;
  name: string;
  sid: number;
  /** Damage. */
  score: number;
  picture?: number;
}

/**
 * The state of the beast: its health, the player's damage, the number of beasts driven off, its figure, and the chests
 * that were opened.
 */
export interface YearBeast {
  hp: number;
  sl: number;
  sk: number;
  mo: string;
  ll?: number[];
}

/**
 * `update` goes up with the beast's state, `gongjupdate` with each throw, `phupdate` with the ranking, `xingxupdate`
 * with news.
 */
export class YearShouData extends Data.with({ update: 0, gongjupdate: 0, phupdate: 0, xingxupdate: 0 }) {
  static get instance(): YearShouData {
    return single(YearShouData);
  }

  hp = 0;
  shangHnum = 0;
  jshNum = 0;
  mc = '';
  rewardIds: number[] = [];
  /** The damage of the last throw, and whether it has driven the beast off and a new one has come. */
  shangHnum1 = 0;
  bol = false;
  phlist: yearShouInfo[] = [];
  mayVo?: yearShouInfo;
  /** News: the player who has driven a beast off, and the goods that the beast has left. */
  anyXX: string[] = [];

  setBeast({ hp, sl, sk, mo, ll }: YearBeast): void {
    assign(this, { hp, shangHnum: sl, jshNum: sk, mc: mo, rewardIds: listOf(ll) });
  }

  static get boxes(): TaskBoxVo[] {
    return TaskBoxDefinition.instance.getVosByType(Chests.yearBeast);
  }
  isClaimed({ id }: TaskBoxVo): boolean {
    return this.rewardIds.includes(id);
  }
  isDue(box: TaskBoxVo): boolean {
    return box.value <= this.jshNum && !this.isClaimed(box);
  }
  /** Whether the player has crackers to throw. */
  static get hasCrackers(): boolean {
    return crackers.some((kind) => RoleData.instance[kind] > 0);
  }
}
