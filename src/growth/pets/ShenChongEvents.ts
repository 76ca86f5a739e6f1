import { event, push } from '../../core/mvc/events';

/** Asks for the player's pets. */
export class ShenChongEvent extends event('ShenChongEvent') {}

/** A caught pet joins the player. */
export class ShenChongJHEvent extends event<{ pid: number }>('ShenChongJHEvent') {}

/** Gives a pet another level, or several. */
export class ShenChongLvEvent extends event<{ shid: number; times?: number }>('war.ShenChongLvEvent') {}

/** Cultivates a pet by a step, or several. */
export class ShenChongPYEvent extends event<{ shid: number; times?: number }>('war.ShenChongPYEvent') {}

/** Lets a pet learn new skills. */
export class ShenChongXiLEvent extends event<{ pid: number }>('ShenChongXiLEvent') {}

/** Keeps what it has learnt. */
export class ShenChongBaoCEvent extends event<{ pid: number }>('ShenChongBaoCEvent') {}

/** Locks these places of its skills, and no others. */
export class ShenChongSuoEvent extends event<{ shid: number; id: number[] }>('war.ShenChongSuoEvent') {}

/** A kind in the bag of pets. */
interface PetStack {
  id: number;
  itemId: number;
  num: number;
  bagType: number;
}
/** The whole bag of pets. */
export class ShenChongBagEvent extends push<PetStack[]>('core.ShenChongBagEvent') {}
