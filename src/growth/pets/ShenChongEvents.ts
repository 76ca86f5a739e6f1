import { event, push } from '../../core/mvc/events';

/** Asks for the player's pets. */
export class ShenChongEvent extends event('ShenChongEvent') {}

/** Lets a caught pet join the player. */
export class ShenChongJHEvent extends event<{ pid: number }>('ShenChongJHEvent') {}

/** Raises a pet by one level. */
export class ShenChongLvEvent extends event<{ shid: number }>('war.ShenChongLvEvent') {}

/** Cultivates a pet by one step. */
export class ShenChongPYEvent extends event<{ shid: number }>('war.ShenChongPYEvent') {}

/** Lets a pet learn new skills. */
export class ShenChongXiLEvent extends event<{ pid: number }>('ShenChongXiLEvent') {}

/** Keeps the skills that the pet has just learnt. */
export class ShenChongBaoCEvent extends event<{ pid: number }>('ShenChongBaoCEvent') {}

/** Locks the skills in these places, and unlocks all others. */
export class ShenChongSuoEvent extends event<{ shid: number; id: number[] }>('war.ShenChongSuoEvent') {}

/** A kind of pet in the bag, as the server sends it. */
interface PetStack {
  id: number;
  itemId: number;
  num: number;
  bagType: number;
}
/** All pets in the bag. */
export class ShenChongBagEvent extends push<PetStack[]>('core.ShenChongBagEvent') {}
