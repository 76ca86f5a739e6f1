import { event, push } from '../core/mvc/events';
import type { WarEnd } from '../core/war';
import type { BattleRecord } from './records';

/** Begins the fight of the present kind. With `isauto` the server decides it at once, and only its result is shown. */
export class WarInfoEvent extends event<{ isauto: boolean }>('war.WarInfoEvent') {}

/** The next idle fight, as one list. */
export class WarHangUpEvent extends push<unknown[]>('war.WarHangUpEvent') {}

/** A record of the present fight. */
export class WarUpdateEvent extends push<BattleRecord>('WarUpdateEvent') {}

/** The fight is over: the playback has come to its end, or the server ends it at once. */
export class WarEndEvent extends push<WarEnd>('WarEndEvent') {}

/** The playback takes its next step. */
export class WarNextReportEvent extends event('WarNextReportEvent') {}

/** The lord casts the skill of a beast. */
export class WarMainSkillEvent extends event<{ id: number }>('war.WarMainSkillEvent') {}

/** The player leaves the fight. */
export class WarExitEvent extends event('war.WarExitEvent') {}
