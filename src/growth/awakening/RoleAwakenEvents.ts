import { event } from '../../core/mvc/events';

/** Awakens a hero by a step; `num` jades that fit all may be spent. */
export class RoleAwakenEvent extends event<{ id: number; num: number }>('RoleAwakenEvent') {}

/** Lets a hero soar. */
export class RoleAwakeHYnEvent extends event<{ id: number }>('RoleAwakeHYnEvent') {}

/** Turns a hero's own jades into one that fits all (0), or into as many as they make (1). */
export class RoleAwakenZhHEvent extends event<{ id: number; num: 0 | 1 }>('RoleAwakenZhHEvent') {}
