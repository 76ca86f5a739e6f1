import { event, push } from '../../core/mvc/events';

/** A treasure as the server sends it. */
interface TreasureRecord {
  id: number;
  itemId: number;
  belongPid: number;
  position: number;
  enhanceLv: number;
  castLv: number;
}

/** Treasures that are new or have changed. */
export class BaoWuChangeEvent extends push<TreasureRecord[]>('core.BaoWuChangeEvent') {}

/** Puts a treasure into a hero's slot. */
export class BaoWuEvent extends event<{ bid: number; hid: number; pos: number }>('war.BaoWuEvent') {}

/** Takes a treasure off. */
export class BaoWuOffEvent extends event<{ eid: number }>('war.BaoWuOffEvent') {}

/** Enhances a treasure. */
export class BaoWuLvEvent extends event<{ bid: number }>('war.BaoWuLvEvent') {}

/** Refines a treasure, once or ten times. */
export class BaoWuZhuLvEvent extends event<{ bid: number; num: number }>('war.BaoWuZhuLvEvent') {}
