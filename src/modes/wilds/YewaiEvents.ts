import { event, push } from '../../core/mvc/events';

// Mines

/** Asks for the player's mine; `opens`: the window wants to draw it. */
export class YewaiEvent extends event<{ opens: boolean }>('YewaiEvent') {}

/** Digs what was found (0), or a mine of this type. */
export class YewaiPickEvent extends event<{ mine: number }>('YewaiPickEvent') {}

/** Looks for a mine. */
export class YewaiKantanEvent extends event('YewaiKantanEvent') {}

/** Digs faster. */
export class YewaiSuduEvent extends event('YewaiSuduEvent') {}

/** Asks for other mines around the player. */
export class YewaiHuanEvent extends event('YewaiHuanEvent') {}

/** Plunders the mine of a player. */
export class YewaiLueduoEvent extends event<{ pid: number }>('YewaiLueduoEvent') {}

/** Takes what the mine has brought. */
export class YewaiLingquEvent extends event('YewaiLingquEvent') {}

/** Tells whose mines lie around. */
export class YewaiTuiSEvent extends push('core.YewaiTuiSEvent') {}

// Hunting: all by the number of a ground

/** Asks for the beasts of a ground; `opens`: the hunts that are left are asked for, too. */
export class YewaiShLEvent extends event<{ ground: number; opens: boolean }>('YewaiShLEvent') {}

/** Lays out a bait. */
export class YewaiShLuseEvent extends event<{ ground: number }>('YewaiShLuseEvent') {}

/** Takes one of the prizes, by its place. */
export class YewaiShLrwEvent extends event<{ index: number }>('YewaiShLrwEvent') {}

/** Asks for other beasts. */
export class YewaiShLshxEvent extends event<{ ground: number }>('YewaiShLshxEvent') {}

// Destiny

/** Asks for the state of the destiny board. */
export class YewaiDestinyEvent extends event('YewaiDestinyEvent') {}

/** Moves as far as chance wants it. */
export class DestinyRandomEvent extends event('DestinyRandomEvent') {}

/** Moves by a die of the player's choice: its face. */
export class DestinySelectEvent extends event<{ idx: number }>('DestinySelectEvent') {}

/** Deals with what is on the cell. */
export class DestinyResultEvent extends event('DestinyResultEvent') {}

/** Opens one of the chests for the moves of the week. */
export class DestinyDrawEvent extends event<{ id: number }>('DestinyDrawEvent') {}
