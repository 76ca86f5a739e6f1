import type { HdAddEvent } from '../../src/activity/periods/HdAddEvents';
import type { HdAddVo } from '../../src/activity/periods/tables';
import { moreAttempts } from '../../src/config/periods';
import { SECOND } from '../../src/engine/units';
import { midnight, weekdayOf } from '../core/days';
import type { Feature } from '../core/feature';
import type { Player, Push } from '../core/player';
import { type Row, rows } from '../core/tables';
import type { Zone } from '../core/world';

type BonusRow = Row<typeof HdAddVo>;

const periods = rows<BonusRow>('hd_play', 'type');

/** Push: for each kind of bonus period that is on, when it ends, in seconds. */
const PERIODS: Push<HdAddEvent> = 6023;

/** Today's kind of bonus period. There is one for each day of the week, from Monday on. */
const kindOn = (zone: Zone): number => weekdayOf(zone.world.now()) || 7;

/** What a kind of bonus period gives, if it is on today. */
export const periodOf = (zone: Zone, kind: number): BonusRow | undefined =>
  kind === kindOn(zone) ? periods.find(kind) : undefined;

function sendPeriods(player: Player): void {
  player.push(PERIODS, { [kindOn(player.zone)]: midnight(player.world.now(), 1) / SECOND });
}

export const periodsFeature = {
  entered: sendPeriods,
  newDay: sendPeriods,
  freeAttempts({ zone }, permission) {
    const kind = moreAttempts[permission];
    return kind && periodOf(zone, kind)?.effect1;
  },
} satisfies Feature;
