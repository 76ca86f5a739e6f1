import { event } from '../../core/mvc/events';

/** Asks for the player's stage in each daily dungeon. */
export class CopyEvent extends event('war.CopyEvent') {}

/** Uses all attempts of a dungeon at once, without a fight. */
export class CopySweepEvent extends event<{ id: number }>('war.CopySweepEvent') {}

/** Asks for the player's progress in the expedition. */
export class CopyGloryEvent extends event('war.CopyGloryEvent') {}

/** Asks for the best players of a chapter. */
export class CopyGloryReqEvent extends event<{ id: number }>('war.CopyGloryReqEvent') {}
