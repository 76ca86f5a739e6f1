import type { Gained } from '../../core/hooks';
import { event, push } from '../../core/mvc/events';
import type { WheelKind } from './JieRiCommands';
import type { ToldTasks } from './JieRiHdData';

/** Turns a wheel. */
export class JieRiDrawEvent extends event<{ kind: WheelKind; hall: number }>('war.JieRiDrawEvent') {}
/** Asks how a festival's tasks stand. */
export class JieRiHdEvent extends event<{ hall: number }>('JieRiHdEvent') {}
/** Claims what a task brings. */
export class JieRiHdRwEvent extends event<{ hall: number; num: number; gained?: Gained }>('JieRiHdRwEvent') {}
/** The server tells how the tasks of the first festival stand. */
export class JieRiHdChangeEvent extends push<ToldTasks>('core.JieRiHdChangeEvent') {}
/** The server tells how the tasks of the second festival stand. */
export class JieRiHdChangeEvent1 extends push<ToldTasks>('core.JieRiHdChangeEvent1') {}
