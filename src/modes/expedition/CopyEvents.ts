import { event } from '../../core/mvc/events';

/** Asks which stage each daily dungeon has for the player. */
export class CopyEvent extends event('war.CopyEvent') {}

/** Uses all attempts of a dungeon at once, without a fight. */
export class CopySweepEvent extends event<{ id: number }>('war.CopySweepEvent') {}

/** Asks how far the player has come on the expedition. */
export class CopyGloryEvent extends event('war.CopyGloryEvent') {}

/** Asks for the podium of a chapter. */
export class CopyGloryReqEvent extends event<{ id: number }>('war.CopyGloryReqEvent') {}
