import { MvcEvent, PushEvent } from '../../core/mvc/events';
import type { HeroVo } from './HeroVo';

/** What the server tells of a hero: the growth, and whose row it belongs to. */
export type HeroRecord = Pick<HeroVo, 'id' | 'heroId' | 'teamPos'> & Partial<HeroVo>;

/** Heroes that are new or have changed. */
export class HeroInfoEvent extends PushEvent<HeroRecord[]> {
  static override readonly EVENT_ID = 'core.HeroInfoEvent';
}

/** One level, or ten with `types` 1. */
export class RoleUpEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RoleUpEvent';
  constructor(
    readonly id: number,
    readonly types: number,
  ) {
    super();
  }
}

/** An advance. `consumeId` is the hero whom it takes, or 0. */
export class RoleAdvancedEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RoleAdvancedEvent';
  constructor(
    readonly id: number,
    readonly consumeId: number,
  ) {
    super();
  }
}

/** Trains the next value, or up to ten of them in turn with `types` 1. */
export class RoleRefiningEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RoleRefiningEvent';
  constructor(
    readonly id: number,
    readonly types: number,
  ) {
    super();
  }
}

/** A try for the next star. */
export class RoleStarEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RoleStarEvent';
  constructor(readonly id: number) {
    super();
  }
}
