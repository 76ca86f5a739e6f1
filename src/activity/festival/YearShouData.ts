import { getRewards } from '../../config/formats/rewards';
import { UI_ID_YEARSHOU } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { Data } from '../../core/mvc/data';
import { controller, event, push } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { HongDianData } from '../../core/redDots/HongDianData';
import { listOf } from '../../core/util/listOf';
import { single } from '../../engine/single';
import { GgzjBattleData } from '../../modes/gauntlet/GgzjBattleData';
import { RoleData } from '../../player/RoleData';
import { TaskBoxDefinition, type TaskBoxVo } from '../goals/tables';

// The New Year beast: how it stands, and its requests.

export interface yearShouInfo {
  pid?: number;
  rank: number;
  name: string;
  sid: number;
  /** Damage. */
  score: number;
  picture?: number;
}

/** As the server tells it: health, damage so far, beasts driven off, its figure, chests that were opened. */
interface Beast {
  hp: number;
  sl: number;
  sk: number;
  mo: string;
  ll?: number[];
}

const BOX = 9;

/** `update` goes up with the beast's state, `gongjupdate` with each throw, `phupdate` with the ranking, `xingxupdate` with news. */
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
  /** Who has driven one off, and what it has left. */
  anyXX: string[] = [];

  take({ hp, sl, sk, mo, ll }: Beast): void {
    Object.assign(this, { hp, shangHnum: sl, jshNum: sk, mc: mo, rewardIds: listOf(ll) });
  }

  static get boxes(): TaskBoxVo[] {
    return TaskBoxDefinition.instance.getVosByType(BOX);
  }
  isClaimed({ id }: TaskBoxVo): boolean {
    return this.rewardIds.includes(id);
  }
  isDue(box: TaskBoxVo): boolean {
    return box.value <= this.jshNum && !this.isClaimed(box);
  }
  /** There is something to throw. */
  static get hasCrackers(): boolean {
    const { hd_paozhang1, hd_paozhang2, hd_paozhang3 } = RoleData.instance;
    return hd_paozhang1 + hd_paozhang2 + hd_paozhang3 > 0;
  }
}

export class YearShouEvent extends event('war.YearShouEvent') {}
export const YearShouCommand = command(RmList.WAR_YEARSHOUCHAX, {
  reply(beast: Beast | undefined) {
    if (!beast) return;
    YearShouData.instance.take(beast);
    YearShouData.instance.update++;
  },
});

/** Throws a cracker of a kind. */
export class YearShouEvent1 extends event<{ num: number }>('YearShouEvent1') {}
export const YearShouCommand1 = command(RmList.WAR_YEARSHOUPAOZH, {
  body: ({ num }: YearShouEvent1) => ({ type: num }),
  reply(beast: (Beast & { msk: number; rw?: string }) | undefined) {
    if (!beast) return;
    const data = YearShouData.instance;
    data.bol ||= beast.mo !== data.mc;
    data.take(beast);
    data.shangHnum1 = beast.msk;
    if (beast.rw) GgzjBattleData.instance.getRewardFromBack(getRewards(beast.rw));
    data.gongjupdate++;
  },
});

export class YearShouPHEvent extends event('war.YearShouPHEvent') {}
export const YearShouPHCommand = command(RmList.WAR_YEARSHOUPAIH, {
  reply(ranking) {
    if (!ranking) return;
    const data = YearShouData.instance;
    data.phlist = Array.isArray(ranking.rank) ? [...ranking.rank].sort((a, b) => a.rank - b.rank) : [];
    data.mayVo = 'rank' in ranking.my ? (ranking.my as yearShouInfo) : undefined;
    data.phupdate++;
  },
});

/** Opens a chest for so many beasts. */
export class YearShouRwEvent extends event<{ box: TaskBoxVo }>('core.YearShouRwEvent') {}
export const YearShouRwCommand = command(RmList.WAR_YEARSHOUJISHA, {
  body: ({ box }: YearShouRwEvent) => ({ id: box.id }),
  reply(beast: Beast, { box }) {
    tellFeatures('showRewards', box.reward);
    YearShouData.instance.take(beast);
    YearShouData.instance.update++;
  },
});

export const YearShouController = controller(
  UI_ID_YEARSHOU,
  [YearShouEvent, YearShouCommand],
  [YearShouEvent1, YearShouCommand1],
  [YearShouPHEvent, YearShouPHCommand],
  [YearShouRwEvent, YearShouRwCommand],
);

/** The server tells how many crackers there are, and that somebody has driven a beast off. */
export class YearShouChangeEvent extends push<{ type: string; number: number }[]>('core.YearShouChangeEvent') {}
export class YearShouChangeCommand {
  execute({ data }: YearShouChangeEvent): void {
    if (!Array.isArray(data)) return;
    for (const { type, number } of data) Object.assign(RoleData.instance, { [type]: number });
    HongDianData.instance.update++;
  }
}
export class YearShouChangeEvent1 extends push<string[]>('core.YearShouChangeEvent1') {}
export class YearShouChangeCommand1 {
  execute({ data }: YearShouChangeEvent1): void {
    if (!Array.isArray(data)) return;
    YearShouData.instance.anyXX = [...data];
    YearShouData.instance.xingxupdate++;
  }
}
