import { event } from '../../core/mvc/events';

/** Asks for a player's garden. With `opens`, the window shows it. */
export class YaoyuanEvent extends event<{ pid: string | number; opens?: boolean }>('YaoyuanEvent') {}

/** Harvests beds, by their places. */
export class YaoyuanPickEvent extends event<{ pickList: number[] }>('YaoyuanPickEvent') {}

/** Makes beds ripe at once. */
export class YaoyuanHfEvent extends event<{ pickList: number[] }>('YaoyuanHfEvent') {}

/** Buys the experience that the garden's next level needs. */
export class YaoyuanLvEvent extends event('YaoyuanLvEvent') {}

/** Asks for gardens to visit. */
export class YaoyuanGardenEvent extends event('YaoyuanGardenEvent') {}

/** Takes herbs from another player's beds. */
export class YaoyuanStealEvent extends event<{ pid: number; pickList: number[] }>('YaoyuanStealEvent') {}

/** Takes the next gift of the feast. */
export class YaoyuanHdAddEvent extends event('YaoyuanHdAddEvent') {}
