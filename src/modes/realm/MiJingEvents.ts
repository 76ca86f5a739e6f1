import { event, push } from '../../core/mvc/events';

/** Begins a stage. */
export class MiJingStageEvent extends event<{ num: number }>('war.MiJingStageEvent') {}
/** Asks for the map of the present stage. */
export class MiJingEvent extends event('war.MiJingEvent') {}
/** Asks which stages are open, and in which one the player is. */
export class MiJingEvent1 extends event('war.MiJingEvent1') {}
/** Goes on to the next stage. */
export class MiJingEvent2 extends event('war.MiJingEvent2') {}
/** Walks towards a point. */
export class MiJingMoveEvent extends event<{ num: number }>('war.MiJingMoveEvent') {}
/** Does what there is to do at a point. */
export class MiJingChFEvent extends event<{ id: number }>('war.MiJingChFEvent') {}

/** A hero's number, and the place in the squad; 0 for the first that is free. */
interface Posting {
  num: number;
  num1: number;
}
/** Asks for the squad. */
export class MiJingHeroEvent extends event('war.MiJingHeroEvent') {}
/** Puts a hero into a place of the squad. */
export class MiJingHeroThEvent extends event<Posting>('war.MiJingHeroThEvent') {}
/** Lets a hero of the squad go. */
export class MiJingHeroEndEvent extends event<{ num: number }>('war.MiJingHeroEndEvent') {}
/** Asks for the hero who fights alone. */
export class MiJingHeroEvent1 extends event('war.MiJingHeroEvent1') {}
/** Puts a hero into a place of that one. */
export class MiJingHeroThEvent1 extends event<Posting>('war.MiJingHeroThEvent1') {}
/** Lets a hero of that one go. */
export class MiJingHeroEndEvent1 extends event<{ num: number }>('war.MiJingHeroEndEvent1') {}

/** Asks for the blessings that the player has. */
export class MiJingKzhEvent extends event('war.MiJingKzhEvent') {}
/** Takes a blessing at an altar. */
export class MiJingXzEvent extends event<{ num: number; pos: number }>('war.MiJingXzEvent') {}
/** Asks for the foes at a point. */
export class MiJingDifEvent extends event<{ id: number }>('war.MiJingDifEvent') {}

/** Asks for friends who may help. */
export class MiJingFriendEvent extends event('war.MiJingFriendEvent') {}
/** Asks which friends were asked for help already. */
export class MiJingFriendEvent1 extends event('war.MiJingFriendEvent1') {}
/** Asks friends for help. */
export class MiJingFriendEvent2 extends event<{ num: number[] }>('war.MiJingFriendEvent2') {}

/** Other players have changed the realm. */
export class MiJingChangeEvent extends push('core.MiJingChangeEvent') {}
/** Tells how far the player has come. */
export class MiJingChangeEvent1 extends push<number>('core.MiJingChangeEvent1') {}
/** The boss has fallen meanwhile. */
export class MiJingChangeEvent2 extends push('core.MiJingChangeEvent2') {}
