import { event, push } from '../../core/mvc/events';

export interface IdleState {
  /** Seconds since the idle rewards were last claimed. */
  onHookTime?: number;
  award?: string;
  /** Whether the window with the idle rewards has to open. */
  show?: boolean;
}

/** Asks for the idle rewards. */
export class GuaJiRwChxEvent extends event('war.GuaJiRwChxEvent') {}
/** Claims the idle rewards. */
export class GuaJiRwLqEvent1 extends event('war.GuaJiRwLqEvent1') {}
/** Claims the rewards of an hour at once, for gold. */
export class GuaJiRwLqEvent extends event('war.GuaJiRwLqEvent ') {}

/** The server sends the idle rewards by itself. */
export class GuaJiRwEvent extends push<IdleState>('core.GuaJiRwEvent') {}
/** After a rise in level bosses wait until this time, in seconds. */
export class GuajiExpRoleUpEvent extends push<{ time?: number }>('core.GuajiExpRoleUpEvent') {}
