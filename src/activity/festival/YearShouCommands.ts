/*
 * Connects the events of the New Year's beast with the server and writes the replies into
 * YearShouData. Each reply stores its values first and then raises a counter, since the panel
 * watches the counters and reads the values when one goes up. The two commands at the end take
 * news that the server sends unasked.
 */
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
  YearShouChangeEvent,
  YearShouChangeEvent1,
  YearShouEvent,
  YearShouEvent1,
  YearShouPHEvent,
  YearShouRwEvent,
} from './YearShouEvents';

const YearShouCommand = command(YearShouEvent, RmList.WAR_YEARSHOUCHAX, {
  body: () => undefined,
  reply(beast: YearBeast | undefined) {
    if (!beast) return;
    YearShouData.instance.setBeast(beast);
    YearShouData.instance.update++;
  },
});

const YearShouCommand1 = command(YearShouEvent1, RmList.WAR_YEARSHOUPAOZH, {
  body: ({ num }) => ({ type: num }),
  reply(beast: (YearBeast & { msk: number; rw?: string }) | undefined) {
    if (!beast) return;
    const newYear = YearShouData.instance;
    // This has to come before setBeast, which overwrites mc: a different figure means a new beast.
    // Once true, the flag stays so until the panel resets it.
    newYear.bol ||= beast.mo !== newYear.mc;
    newYear.setBeast(beast);
    newYear.shangHnum1 = beast.msk;
    if (beast.rw) flyRewards(getRewards(beast.rw));
    newYear.gongjupdate++;
  },
  // A refused throw has no hit to show, but the panel still has to redraw, which enables its
  // buttons again.
  refused: () => YearShouData.instance.update++,
});

const YearShouPHCommand = command(YearShouPHEvent, RmList.WAR_YEARSHOUPAIH, {
  reply(ranking) {
    if (!ranking) return;
    const newYear = YearShouData.instance;
    // Sorts a copy, so the reply stays as it came. Without a list the ranking becomes empty.
    newYear.phlist = Array.isArray(ranking.rank) ? [...ranking.rank].sort((a, b) => a.rank - b.rank) : [];
    newYear.mayVo = ranking.my as yearShouInfo | undefined;
    newYear.phupdate++;
  },
});

const YearShouRwCommand = command(YearShouRwEvent, RmList.WAR_YEARSHOUJISHA, {
  body: ({ num }) => ({ id: num }),
  reply(beast: YearBeast, { num }) {
    tellFeatures('showRewards', TaskBoxDefinition.instance.getVo1(num)?.reward ?? '');
    YearShouData.instance.setBeast(beast);
    YearShouData.instance.update++;
  },
});

export const YearShouController = controller(
  UI_ID_YEARSHOU,
  YearShouCommand,
  YearShouCommand1,
  YearShouPHCommand,
  YearShouRwCommand,
);

export const YearShouChangeCommand = command(YearShouChangeEvent, ({ data }) => {
  if (!Array.isArray(data)) return;
  // type is the name of a field in the player's record, and number is its new total, not a
  // difference.
  for (const { type, number } of data) assign(RoleData.instance, { [type]: number });
});

export const YearShouChangeCommand1 = command(YearShouChangeEvent1, ({ data }) => {
  if (!Array.isArray(data)) return;
  YearShouData.instance.anyXX = [...data];
  YearShouData.instance.xingxupdate++;
});
