import { event } from '../../core/mvc/events';

/** Tells the server how far the player is in a group of the tutorial. */
export class GuideEvent extends event<{ id: number; step: number }>('war.GuideEvent') {}
