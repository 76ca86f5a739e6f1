import { event, push } from '../../core/mvc/events';

/** Enters a stage. */
export class MiJingStageEvent extends event<{ num: number }>('war.MiJingStageEvent') {}
/** Asks for the map of the present stage. */
export class MiJingEvent extends event('war.MiJingEvent') {}
/** Asks which stages are open, and where the player is. */
export class MiJingEvent1 extends event('war.MiJingEvent1') {}
/** Goes on to the next stage. */
export class MiJingEvent2 extends event('war.MiJingEvent2') {}
/** Walks towards a point. */
export class MiJingMoveEvent extends event<{ num: number }>('war.MiJingMoveEvent') {}
/** Starts the event at a point. */
export class MiJingChFEvent extends event<{ id: number }>('war.MiJingChFEvent') {}

/** A hero's id, and a place in the squad. Place 0 is the first free one. */
interface Posting {
  num: number;
  num1: number;
}
/** Asks for the squad. */
export class MiJingHeroEvent extends event('war.MiJingHeroEvent') {}
/** Puts a hero into a place of the squad. */
export class MiJingHeroThEvent extends event<Posting>('war.MiJingHeroThEvent') {}
/** Takes a hero out of the squad. */
export class MiJingHeroEndEvent extends event<{ num: number }>('war.MiJingHeroEndEvent') {}
/** Asks for the hero who fights alone. */
export class MiJingHeroEvent1 extends event('war.MiJingHeroEvent1') {}
/** Puts a hero into the place for the one who fights alone. */
export class MiJingHeroThEvent1 extends event<Posting>('war.MiJingHeroThEvent1') {}
/** Takes out the hero who fights alone. */
export class MiJingHeroEndEvent1 extends event<{ num: number }>('war.MiJingHeroEndEvent1') {}

/** Asks for the player's blessings. */
export class MiJingKzhEvent extends event('war.MiJingKzhEvent') {}
/** Takes a blessing from an altar. */
export class MiJingXzEvent extends event<{ num: number; pos: number }>('war.MiJingXzEvent') {}
/** Asks for the enemies at a point. */
export class MiJingDifEvent extends event<{ id: number }>('war.MiJingDifEvent') {}

/** Asks for the list of friends who could help. */
export class MiJingFriendEvent extends event('war.MiJingFriendEvent') {}
/** Asks which friends have already been asked for help. */
export class MiJingFriendEvent1 extends event('war.MiJingFriendEvent1') {}
/** Asks friends for help. */
export class MiJingFriendEvent2 extends event<{ num: number[] }>('war.MiJingFriendEvent2') {}

/** Other players have changed something in the realm. */
export class MiJingChangeEvent extends push('core.MiJingChangeEvent') {}
/** The highest stage that the player has reached. */
export class MiJingChangeEvent1 extends push<number>('core.MiJingChangeEvent1') {}
/** The boss that the player has called is dead. */
export class MiJingChangeEvent2 extends push('core.MiJingChangeEvent2') {}
