import { event, push } from '../../core/mvc/events';
import type { WheelKind } from './JieRiCommands';
import type { ToldTasks } from './JieRiHdData';

/** Turns a wheel. */
export class JieRiDrawEvent extends event<{ kind: WheelKind; hall: number }>('war.JieRiDrawEvent') {}
/** Asks how a festival's tasks stand. */
export class JieRiHdEvent extends event<{ hall: number }>('JieRiHdEvent') {}
/** Claims the reward of a task. */
export class JieRiHdRwEvent extends event<{ hall: number; num: number }>('JieRiHdRwEvent') {}
/** The state of the first festival's tasks. */
export class JieRiHdChangeEvent extends push<ToldTasks>('core.JieRiHdChangeEvent') {}
/** The state of the second festival's tasks. */
export class JieRiHdChangeEvent1 extends push<ToldTasks>('core.JieRiHdChangeEvent1') {}
