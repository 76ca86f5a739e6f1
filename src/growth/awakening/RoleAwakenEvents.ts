import { event } from '../../core/mvc/events';

/** Awakens a hero by one step. Up to `num` jades that fit all heroes may be used for it. */
export class RoleAwakenEvent extends event<{ id: number; num: number }>('RoleAwakenEvent') {}

/** Lets a hero soar. */
export class RoleAwakeHYnEvent extends event<{ id: number }>('RoleAwakeHYnEvent') {}

/**
 * Converts jades of one hero into jades that fit all heroes: into one if `num` is 0, and into as many as possible if it
 * is 1.
 */
export class RoleAwakenZhHEvent extends event<{ id: number; num: 0 | 1 }>('RoleAwakenZhHEvent') {}
