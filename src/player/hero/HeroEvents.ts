import { event, push } from '../../core/mvc/events';
import type { HeroVo } from './HeroVo';

/** What the server tells of a hero: the growth, and whose row it belongs to. */
export type HeroRecord = Pick<HeroVo, 'id' | 'heroId' | 'teamPos'> & Partial<HeroVo>;

/** Heroes that are new or have changed. */
export class HeroInfoEvent extends push<HeroRecord[]>('core.HeroInfoEvent') {}

/** One level, or ten with `types` 1. */
export class RoleUpEvent extends event<{ id: number; types: number }>('war.RoleUpEvent') {}

/** An advance. `consumeId` is the hero whom it takes, or 0. */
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
 * Takes every step that the line-up can take and pay. Stones for stars go to the `favourite` alone, if there is one, and what
 * beasts grow by to the `beast`; without one it is kept. If that `isAlone`, nobody else is raised. `celebrate` hears who has
 * risen from where, by how many steps, and which weapons have woken.
 */
export class TeamUpEvent extends event<{
  favourite?: number;
  beast?: number;
  isAlone?: boolean;
  celebrate: (before: HeroBefore[], steps: Record<TeamStep, number>, woken: number[]) => void;
}>('war.TeamUpEvent') {}
