import { event, push } from '../../core/mvc/events';
import type { TaskBoxVo } from '../targets/tables';

/** Asks how the beast stands. */
export class YearShouEvent extends event('war.YearShouEvent') {}
/** Throws a cracker of a kind. */
export class YearShouEvent1 extends event<{ num: number }>('YearShouEvent1') {}
/** Asks who has hurt the beast most. */
export class YearShouPHEvent extends event('war.YearShouPHEvent') {}
/** Opens a chest for beasts that were driven off. */
export class YearShouRwEvent extends event<{ box: TaskBoxVo }>('core.YearShouRwEvent') {}
/** New totals of crackers. */
export class YearShouChangeEvent extends push<{ type: string; number: number }[]>('core.YearShouChangeEvent') {}
/** Tells who has driven a beast off, and what it has left. */
export class YearShouChangeEvent1 extends push<string[]>('core.YearShouChangeEvent1') {}
