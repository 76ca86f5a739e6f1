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
/** The squad: who is in it; puts a hero in a place; lets one go. */
export class MiJingHeroEvent extends event('war.MiJingHeroEvent') {}
export class MiJingHeroThEvent extends event<Posting>('war.MiJingHeroThEvent') {}
export class MiJingHeroEndEvent extends event<{ num: number }>('war.MiJingHeroEndEvent') {}
/** The same for whoever fights alone. */
export class MiJingHeroEvent1 extends event('war.MiJingHeroEvent1') {}
export class MiJingHeroThEvent1 extends event<Posting>('war.MiJingHeroThEvent1') {}
export class MiJingHeroEndEvent1 extends event<{ num: number }>('war.MiJingHeroEndEvent1') {}

/** Asks for the blessings that the player has. */
export class MiJingKzhEvent extends event('war.MiJingKzhEvent') {}
/** Takes a blessing at an altar. */
export class MiJingXzEvent extends event<{ num: number; pos: number }>('war.MiJingXzEvent') {}
/** Asks who waits at a point. */
export class MiJingDifEvent extends event<{ id: number }>('war.MiJingDifEvent') {}

/** Asks for friends, then for those who were asked already; asks some for help. */
export class MiJingFriendEvent extends event('war.MiJingFriendEvent') {}
export class MiJingFriendEvent1 extends event('war.MiJingFriendEvent1') {}
export class MiJingFriendEvent2 extends event<{ num: number[] }>('war.MiJingFriendEvent2') {}

/** Others have changed the realm; how far the player has come; the boss has fallen meanwhile. */
export class MiJingChangeEvent extends push('core.MiJingChangeEvent') {}
export class MiJingChangeEvent1 extends push<number>('core.MiJingChangeEvent1') {}
export class MiJingChangeEvent2 extends push('core.MiJingChangeEvent2') {}
