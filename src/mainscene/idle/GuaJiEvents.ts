import { event, push } from '../../core/mvc/events';

/** What idle time has brought so far. */
export interface IdleState {
  /** Seconds since it was last claimed. */
  onHookTime?: number;
  award?: string;
  /** Its window shall open. */
  show?: boolean;
}

/** Asks for it. */
export class GuaJiRwChxEvent extends event('war.GuaJiRwChxEvent') {}
/** Claims it. */
export class GuaJiRwLqEvent1 extends event('war.GuaJiRwLqEvent1') {}
/** Claims an hour at once, for gold. */
export class GuaJiRwLqEvent extends event('war.GuaJiRwLqEvent ') {}

/** The server tells of it by itself. */
export class GuaJiRwEvent extends push<IdleState>('core.GuaJiRwEvent') {}
/** After a rise in level bosses wait until this time, in seconds. */
export class GuajiExpRoleUpEvent extends push<{ time?: number }>('core.GuajiExpRoleUpEvent') {}
