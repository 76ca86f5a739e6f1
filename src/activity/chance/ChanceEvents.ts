import { event } from '../../core/mvc/events';
import type { ShopVo } from '../../shop/tables';

/** Turns a great wheel ten or a hundred times. */
export class HuoDongDavEvent extends event<{ hall: number; num: 10 | 100 }>('HuoDongDavEvent') {}
/** Asks for the ranking. */
export class HuoDongPHEvent extends event<{ hall: number }>('HuoDongPHEvent') {}
/** Claims a gift for recruiting. */
export class HuoDongRwEvent extends event<{ gift: ShopVo }>('HuoDongRwEvent') {}

/** Asks for the board of eggs. */
export class HuoDong5Event extends event<{ hall?: number }>('HuoDong5Event') {}
/** Breaks one egg. */
export class HuoDong5OneEvent extends event<{ hall: number; num: number }>('HuoDong5OneEvent') {}
/** Breaks all eggs that are left. */
export class HuoDong5FiveEvent extends event<{ hall: number }>('HuoDong5FiveEvent') {}

/** Draws from the box in the activity hub. */
export class Huodong2DrawEvent extends event<{ cnt: 1 | 5 }>('war.Huodong2DrawEvent') {}
/** Turns the wheel of the timed activities. */
export class RBen8DrawEvent extends event<{ cnt: 1 | 5 }>('war.RBen8DrawEvent') {}
