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

/** Kinds of steps that raise a whole line-up. */
export type TeamStep =
  | 'levels'
  | 'advances'
  | 'stars'
  | 'training'
  | 'enhancing'
  | 'refining'
  | 'gems'
  | 'dressing'
  | 'weapons'
  | 'pets'
  | 'formations'
  | 'waking'
  | 'beasts';
export type HeroBefore = Pick<HeroVo, 'id' | 'level' | 'fighting'>;

/**
 * Takes every step that the line-up can take and pay. Some materials are given to one hero or beast only:
 * - The `favourite` gets all stones for stars.
 * - The `beast` gets everything that beasts grow by. If no beast is named, the player keeps these goods.
 * - With `isAlone`, only the beast grows.
 * `celebrate` is called with the heroes as they were, the number of steps, and the weapons that have woken.
 */
export class TeamUpEvent extends event<{
  favourite?: number;
  beast?: number;
  isAlone?: boolean;
  celebrate: (before: HeroBefore[], steps: Record<TeamStep, number>, woken: number[]) => void;
}>('war.TeamUpEvent') {}
