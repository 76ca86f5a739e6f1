import { event, push } from '../../core/mvc/events';

// Mines

/** Asks for the player's mine. With `opens`, the window draws it. */
export class YewaiEvent extends event<{ opens: boolean }>('YewaiEvent') {}

/** Begins a mine of this type. 0 begins the one that was found. */
export class YewaiPickEvent extends event<{ mine: number }>('YewaiPickEvent') {}

/** Searches for a mine. */
export class YewaiKantanEvent extends event('YewaiKantanEvent') {}

/** Pays to finish the mine earlier. */
export class YewaiSuduEvent extends event('YewaiSuduEvent') {}

/** Asks for other mines around the player. */
export class YewaiHuanEvent extends event('YewaiHuanEvent') {}

/** Robs a player's mine. */
export class YewaiLueduoEvent extends event<{ pid: number }>('YewaiLueduoEvent') {}

/** Takes the rewards of the mine. */
export class YewaiLingquEvent extends event('YewaiLingquEvent') {}

/** Other players' mines around the player. */
export class YewaiTuiSEvent extends push('core.YewaiTuiSEvent') {}

// Hunting. `ground` is the number of a hunting ground.

/** Asks for the beasts of a ground. With `opens`, also for the attempts that are left. */
export class YewaiShLEvent extends event<{ ground: number; opens: boolean }>('YewaiShLEvent') {}

/** Puts out a bait. */
export class YewaiShLuseEvent extends event<{ ground: number }>('YewaiShLuseEvent') {}

/** Takes one of the prizes, by its place. */
export class YewaiShLrwEvent extends event<{ index: number }>('YewaiShLrwEvent') {}

/** Asks for other beasts. */
export class YewaiShLshxEvent extends event<{ ground: number }>('YewaiShLshxEvent') {}

// Destiny

/** Asks for the state of the destiny board. */
export class YewaiDestinyEvent extends event('YewaiDestinyEvent') {}

/** Throws the die and moves. */
export class DestinyRandomEvent extends event('DestinyRandomEvent') {}

/** Moves by a die whose face the player has chosen. */
export class DestinySelectEvent extends event<{ idx: number }>('DestinySelectEvent') {}

/** Starts the event on the cell. */
export class DestinyResultEvent extends event('DestinyResultEvent') {}

/** Opens a chest for the moves of this week. */
export class DestinyDrawEvent extends event<{ id: number }>('DestinyDrawEvent') {}
