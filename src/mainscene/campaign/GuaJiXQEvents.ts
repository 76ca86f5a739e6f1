import { event } from '../../core/mvc/events';

/** Asks for the chests of the map. */
export class GuaJiXQEvent extends event('war.GuaJiXQEvent') {}
/** Claims the chest of a stage. */
export class GuaJiXQDrawEvent extends event<{ id: number }>('war.GuaJiXQDrawEvent') {}
/** Claims the next reward of a city, by its stage. */
export class TargetBattleDrawEvent extends event<{ id: number }>('war.TargetBattleDrawEvent') {}
