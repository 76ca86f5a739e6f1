import { event, push } from '../../core/mvc/events';
import type { Piece } from './EquipData';

/** Pieces that are new or have changed. */
export class EquipInfoEvent extends push<Pick<Piece, 'id' | 'itemId' | 'belongPid'>[]>('core.EquipInfoEvent') {}

export class EquipOnEvent extends event<{ eid: number; hid: number }>('war.EquipOnEvent') {}

export class EquipOffEvent extends event<{ eid: number; hid: number }>('war.EquipOffEvent') {}

export class EquipOnAllEvent extends event<{ equipts: number[]; hid: number }>('war.EquipOnAllEvent') {}

export class EquipOffAllEvent extends event<{ hid: number }>('war.EquipOffAllEvent') {}

/** Enhances a piece by some levels. */
export class EquipUpEvent extends event<{ eid: number; hid: number; lv: number }>('war.EquipUpEvent') {}

export class EquipRefiningEvent extends event<{ eid: number; hid: number; lv: number }>('war.EquipRefiningEvent') {}

/** Raises the gem of a socket, 1 to 4. */
export class EquipJewelEvent extends event<{ eid: number; types: number; lv: number }>('war.EquipJewelEvent') {}

/** Tries to give a piece another star. */
export class EquipStarEvent extends event<{ eid: number; hid: number; lv: number }>('war.EquipStarEvent') {}

/** Enhances all that a hero wears, as far as the player can pay. */
export class EquipupAllEvent extends event<{ pid: number }>('war.EquipupAllEvent') {}

/** Refines all that a hero wears, as far as materials go. */
export class EquipRefiningAllEvent extends event<{ hid: number }>('war.EquipRefiningAllEvent') {}

/** Sets and raises gems in all that a hero wears. */
export class EquipJewelAllEvent extends event<{ hid: number }>('war.EquipJewelAllEvent') {}
