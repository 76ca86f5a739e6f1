import { getRewards } from '../../config/formats/rewards';
import { flyRewards } from '../../core/anim/flyRewards';
import { UI_ID_YEARSHOU } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { assign } from '../../engine/assign';
import { heroesIn } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { TaskBoxDefinition } from '../targets/tables';
import { crackers, type YearBeast, YearShouData, type yearShouInfo } from './YearShouData';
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

/** Shows what a throw has brought. Crackers only come from the first throw of a day, which the player is told. */
function showGifts(rewards: string): void {
  const gifts = getRewards(rewards);
  flyRewards(gifts);
  const more = gifts.filter(({ coding }) => crackers.some((kind) => kind === coding));
  const list = more.map(({ name, num }) => `${name}+${num}`).join(' ');
  if (list) ErrorCode.addCode(0, getLanguage(1019120 /* 今日首扔有礼：{… */, list));
}

const YearShouCommand1 = command(RmList.WAR_YEARSHOUPAOZH, {
  body: ({ num }: YearShouEvent1) => ({ type: num }),
  reply(beast: (YearBeast & { msk: number; rw?: string }) | undefined) {
    if (!beast) return;
    const newYear = YearShouData.instance;
    newYear.bol ||= beast.mo !== newYear.mc;
    newYear.take(beast);
    newYear.shangHnum1 = beast.msk;
    if (beast.rw) showGifts(beast.rw);
    newYear.gongjupdate++;
  },
  refused: () => YearShouData.instance.update++,
});

const YearShouPHCommand = command(RmList.WAR_YEARSHOUPAIH, {
  reply(ranking) {
    if (!ranking) return;
    const newYear = YearShouData.instance;
    newYear.phlist = Array.isArray(ranking.rank) ? [...ranking.rank].sort((a, b) => a.rank - b.rank) : [];
    newYear.mayVo = 'rank' in ranking.my ? (ranking.my as yearShouInfo) : undefined;
    newYear.phupdate++;
  },
});

const YearShouRwCommand = command(RmList.WAR_YEARSHOUJISHA, {
  body: ({ num }: YearShouRwEvent) => ({ id: num }),
  reply(beast: YearBeast, { num }) {
    const { reward = '' } = TaskBoxDefinition.instance.getVo1(num) ?? {};
    const heroes = heroesIn(reward);
    if (heroes.length) {
      flyRewards(getRewards(reward));
      tellFeatures('showHeroes', heroes);
    } else tellFeatures('showRewards', reward);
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
