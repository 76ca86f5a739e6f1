import { event } from '../../core/mvc/events';

/** Asks for a player's garden, and opens it. */
export class YaoyuanEvent extends event<{ pid: string | number; opens?: boolean }>('YaoyuanEvent') {}

/** Harvests beds, by their places. */
export class YaoyuanPickEvent extends event<{ pickList: number[] }>('YaoyuanPickEvent') {}

/** Lets beds ripen at once. */
export class YaoyuanHfEvent extends event<{ pickList: number[] }>('YaoyuanHfEvent') {}

/** Buys what is missing to the garden's next level. */
export class YaoyuanLvEvent extends event('YaoyuanLvEvent') {}

/** Asks for gardens to visit. */
export class YaoyuanGardenEvent extends event('YaoyuanGardenEvent') {}

/** Takes herbs from another's beds. */
export class YaoyuanStealEvent extends event<{ pid: number; pickList: number[] }>('YaoyuanStealEvent') {}

/** Takes what the next level of the feast brings. */
export class YaoyuanHdAddEvent extends event('YaoyuanHdAddEvent') {}
