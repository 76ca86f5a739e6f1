import { event } from '../../core/mvc/events';

/** Asks how far the player has come. */
export class TowerEvent extends event('TowerEvent') {}

/** Opens the chest of the floor that was just cleared. */
export class TowerBossRWEvent extends event('TowerBossRWEvent') {}

/** Takes the day's reward: 1 for nothing, 2 the larger one for gold. */
export class TowerMeiTEvent extends event<{ pid: 1 | 2 }>('TowerMeiTEvent') {}

/** Asks for the holders of the seats. */
export class TowerBaZHEvent extends event('TowerBaZHEvent') {}

/** Ends the rest after a fight for a seat. */
export class TowerBaZHCdEvent extends event('TowerBaZHCdEvent') {}

/** Takes a free seat on this floor. */
export class TowerBaZHStartEvent extends event<{ pid: number | string; lv: number }>('TowerBaZHStartEvent') {}
