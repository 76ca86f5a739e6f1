import { event, push } from '../../core/mvc/events';

/** What the server tells of a star. */
interface StarRecord {
  id: number;
  itemId: number;
  lv: number;
  belongPid: number;
  position: number;
  num: number;
  /** 1: the screen tells of the gain itself. */
  show?: number;
}

/** Stars that are new or have changed. */
export class LifeStarChangeEvent extends push<StarRecord[]>('core.LifeStarChangeEvent') {}

/** Puts a star into a hero's slot, 1 to 6. */
export class LifeStarOnEvent extends event<{ starPid: number; heroPid: number; pose: number }>('war.LifeStarOnEvent') {}

/** Takes one off. */
export class LifeStarOffEvent extends event<{ starPid: number; heroPid: number; pose: number }>(
  'war.LifeStarOffEvent',
) {}

/** Raises one by one level, or by ten. */
export class LifeStarUpEvent extends event<{ starPid: number; num: number }>('war.LifeStarUpEvent') {}

/** Asks the sky for stars: with a ticket (1), for gold (2), for five at once (3). */
export class LifeStarAstrilogyEvent extends event<{ typee: number }>('war.LifeStarAstrilogyEvent') {}

/** Takes several off. */
export class LifeStarOffAllEvent extends event<{ starPid: number[] }>('war.LifeStarOffAllEvent') {}

/** Lets the server choose what a hero wears. */
export class LifeStarOnAllEvent extends event<{ heroPid: number }>('war.LifeStarOnAllEvent') {}
