import { event, push } from '../../core/mvc/events';
import type { HeroVo } from './HeroVo';

/** A hero as the server sends it: the growth, and the kind whose row has everything else. */
export type HeroRecord = Pick<HeroVo, 'id' | 'heroId' | 'teamPos'> & Partial<HeroVo>;

/** Heroes that are new or have changed. */
export class HeroInfoEvent extends push<HeroRecord[]>('core.HeroInfoEvent') {}

/** One level, or ten with `types` 1. */
export class RoleUpEvent extends event<{ id: number; types: number }>('war.RoleUpEvent') {}

/** Advances a hero. `consumeId` is the hero who is used up for it, or 0. */
export class RoleAdvancedEvent extends event<{ id: number; consumeId: number }>('war.RoleAdvancedEvent') {}

/** Trains the next value, or up to ten of them in turn with `types` 1. */
export class RoleRefiningEvent extends event<{ id: number; types: number }>('war.RoleRefiningEvent') {}

/** A try for the next star. */
export class RoleStarEvent extends event<{ id: number }>('war.RoleStarEvent') {}
