import { event, push } from '../../core/mvc/events';
import type { TaskBoxVo } from '../goals/tables';

export class YearShouEvent extends event('war.YearShouEvent') {}
/** Throws a cracker of a kind. */
export class YearShouEvent1 extends event<{ num: number }>('YearShouEvent1') {}
export class YearShouPHEvent extends event('war.YearShouPHEvent') {}
/** Opens a chest for so many beasts. */
export class YearShouRwEvent extends event<{ box: TaskBoxVo }>('core.YearShouRwEvent') {}
/** The server tells how many crackers there are, and that somebody has driven a beast off. */
export class YearShouChangeEvent extends push<{ type: string; number: number }[]>('core.YearShouChangeEvent') {}
export class YearShouChangeEvent1 extends push<string[]>('core.YearShouChangeEvent1') {}
