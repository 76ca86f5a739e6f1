import { event } from '../../core/mvc/events';

/** Asks for the player's progress. */
export class TowerEvent extends event('TowerEvent') {}

/** Opens the chest of the last floor that the player has won. */
export class TowerBossRWEvent extends event('TowerBossRWEvent') {}

/** Takes the daily reward. 1 is free, and 2 costs gold but gives more. */
export class TowerMeiTEvent extends event<{ pid: 1 | 2 }>('TowerMeiTEvent') {}

/** Asks for the lords of all seats. */
export class TowerBaZHEvent extends event('TowerBaZHEvent') {}

/** Pays to end the pause after a fight for a seat. */
export class TowerBaZHCdEvent extends event('TowerBaZHCdEvent') {}

/** Takes a free seat. */
export class TowerBaZHStartEvent extends event<{ pid: number | string; lv: number }>('TowerBaZHStartEvent') {}
