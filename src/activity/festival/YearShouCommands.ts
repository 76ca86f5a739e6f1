import { getRewards } from '../../config/formats/rewards';
import { flyRewards } from '../../core/anim/flyRewards';
import { UI_ID_YEARSHOU } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { assign } from '../../engine/assign';
import { RoleData } from '../../player/RoleData';
import { TaskBoxDefinition } from '../targets/tables';
import { type YearBeast, YearShouData, type yearShouInfo } from './YearShouData';
import {
  type YearShouChangeEvent,
  type YearShouChangeEvent1,
  YearShouEvent,
  YearShouEvent1,
  YearShouPHEvent,
  YearShouRwEvent,
} from './YearShouEvents';

const YearShouCommand = command(RmList.WAR_YEARSHOUCHAX, {
  reply(beast: YearBeast | undefined) {
    if (!beast) return;
    YearShouData.instance.take(beast);
    YearShouData.instance.update++;
  },
});

const YearShouCommand1 = command(RmList.WAR_YEARSHOUPAOZH, {
  body: ({ num }: YearShouEvent1) => ({ type: num }),
  reply(beast: (YearBeast & { msk: number; rw?: string }) | undefined) {
    if (!beast) return;
    const newYear = YearShouData.instance;
    newYear.bol ||= beast.mo !== newYear.mc;
    newYear.take(beast);
    newYear.shangHnum1 = beast.msk;
    if (beast.rw) flyRewards(getRewards(beast.rw));
    newYear.gongjupdate++;
  },
  refused: () => YearShouData.instance.update++,
});

const YearShouPHCommand = command(RmList.WAR_YEARSHOUPAIH, {
  reply(ranking) {
    if (!ranking) return;
    const newYear = YearShouData.instance;
    newYear.phlist = Array.isArray(ranking.rank) ? [...ranking.rank].sort((a, b) => a.rank - b.rank) : [];
    newYear.mayVo = ranking.my as yearShouInfo | undefined;
    newYear.phupdate++;
  },
});

const YearShouRwCommand = command(RmList.WAR_YEARSHOUJISHA, {
  body: ({ num }: YearShouRwEvent) => ({ id: num }),
  reply(beast: YearBeast, { num }) {
    tellFeatures('showRewards', TaskBoxDefinition.instance.getVo1(num)?.reward ?? '');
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

export class YearShouChangeCommand {
  execute({ data }: YearShouChangeEvent): void {
    if (!Array.isArray(data)) return;
    for (const { type, number } of data) assign(RoleData.instance, { [type]: number });
  }
}

export class YearShouChangeCommand1 {
  execute({ data }: YearShouChangeEvent1): void {
    if (!Array.isArray(data)) return;
    YearShouData.instance.anyXX = [...data];
    YearShouData.instance.xingxupdate++;
  }
}
