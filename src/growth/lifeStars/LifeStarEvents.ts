import { event, push } from '../../core/mvc/events';

/** A star as the server sends it. */
interface StarRecord {
  id: number;
  itemId: number;
  lv: number;
  belongPid: number;
  position: number;
  num: number;
}

/** Stars that are new or have changed. */
export class LifeStarChangeEvent extends push<StarRecord[]>('core.LifeStarChangeEvent') {}

/** Puts a star into a hero's slot, 1 to 6. */
export class LifeStarOnEvent extends event<{ starPid: number; heroPid: number; pose: number }>('war.LifeStarOnEvent') {}

export class LifeStarOffEvent extends event<{ starPid: number; heroPid: number; pose: number }>(
  'war.LifeStarOffEvent',
) {}

/** Raises a star by one level, or by ten. */
export class LifeStarUpEvent extends event<{ starPid: number; num: number }>('war.LifeStarUpEvent') {}

/** Draws stars: with a ticket (1), for gold (2), or five at once for gold (3). */
export class LifeStarAstrilogyEvent extends event<{ typee: number }>('war.LifeStarAstrilogyEvent') {}

/** Takes several stars off. */
export class LifeStarOffAllEvent extends event<{ starPid: number[] }>('war.LifeStarOffAllEvent') {}

/** Puts the best stars on a hero. The server chooses them. */
export class LifeStarOnAllEvent extends event<{ heroPid: number }>('war.LifeStarOnAllEvent') {}
