import { Chests } from '../../config/chests';
import { Data } from '../../core/mvc/data';
import { listOf } from '../../core/util/listOf';
import { assign } from '../../engine/assign';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { TaskBoxDefinition, type TaskBoxVo } from '../targets/tables';

export interface yearShouInfo {
  pid?: number;
  rank: number;
  name: string;
  sid: number;
  /** Damage. */
  score: number;
  picture?: number;
}

/** The beast as the server tells it: health, damage so far, beasts driven off, its figure, chests that were opened. */
export interface Beast {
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
  /** What the last throw has done, and whether the beast is another one since. */
  shangHnum1 = 0;
  bol = false;
  phlist: yearShouInfo[] = [];
  mayVo?: yearShouInfo;
  /** News of who has driven a beast off, and what it has left. */
  anyXX: string[] = [];

  take({ hp, sl, sk, mo, ll }: Beast): void {
    assign(this, { hp, shangHnum: sl, jshNum: sk, mc: mo, rewardIds: listOf(ll) });
  }

  static get boxes(): TaskBoxVo[] {
    return TaskBoxDefinition.instance.getVosByType(Chests.newYearBeast);
  }
  isClaimed({ id }: TaskBoxVo): boolean {
    return this.rewardIds.includes(id);
  }
  isDue(box: TaskBoxVo): boolean {
    return box.value <= this.jshNum && !this.isClaimed(box);
  }
  /** Whether the player has crackers to throw. */
  static get hasCrackers(): boolean {
    const { hd_paozhang1, hd_paozhang2, hd_paozhang3 } = RoleData.instance;
    return hd_paozhang1 + hd_paozhang2 + hd_paozhang3 > 0;
  }
}
