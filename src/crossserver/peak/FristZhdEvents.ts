import { event, push } from '../../core/mvc/events';
import type { FristZhdRole } from './FristZhdData';

/** Asks how the player stands. */
export class FristZhdEvent extends event('FristZhdEvent') {}
/** Bans or picks these in the draft. */
export class FristZhdEvent1 extends event<{ num: number[] }>('FristZhdEvent1') {}
/** The line-up stands; then asks for the fight. */
export class FristZhdEvent2 extends event('FristZhdEvent2') {}
export class FristZhdEvent3 extends event('FristZhdEvent3') {}
/** Looks for somebody to fight; no longer does. */
export class FristZhdppEvent extends event('FristZhdppEvent') {}
export class FristZhdEvent4 extends event('FristZhdEvent4') {}

/** Asks whom the player brings; brings others. */
export class FristZhdRoleEvent extends event('FristZhdRoleEvent') {}
export class FristZhdRoleEvent1 extends event<{ ids: number[] }>('FristZhdRoleEvent1') {}
/** Asks where the picked heroes stand; moves one. */
export class FristZhdRoleEvent2 extends event('FristZhdRoleEvent2') {}
export class FristZhdRoleEvent3 extends event<{ heroPid: number; fromId: number; toId: number }>(
  'FristZhdRoleEvent3',
) {}

/** Takes a chest for the matches of today. */
export class FristZhdBoxEvent extends event<{ idx: number }>('war.FristZhdBoxEvent') {}
export class FristZhdPhEvent extends event('FristZhdPhEvent') {}
/** The track: asks for it, takes what a step has, pays for its second row. */
export class FristZhdJfEvent extends event('FristZhdJfEvent') {}
export class FristZhdJfEvent1 extends event<{ num: number }>('FristZhdJfEvent1') {}
export class FristZhdJfEvent2 extends event('FristZhdJfEvent2') {}
export class FristZhdRzhEvent extends event('core.FristZhdRzhEvent') {}

interface OwnProgress {
  matchPeakInfo?: Partial<FristZhdRole>;
  heros?: number[];
  battleHeros?: number[];
  foriHeros?: number[];
  stageHeros?: number[];
  stage: number;
  endTime: number;
}
/** How far the player is in the match; how far both are. */
export class FristZhdppEvent1 extends push<OwnProgress | undefined>('FristZhdppEvent1') {}
export class FristZhdppEvent2 extends push<{ ensembleStage: number } | undefined>('FristZhdppEvent2') {}
/** What the fight has brought. */
export class FristZhdChangeEvent extends push<{ winNum: number; code: number } | undefined>(
  'core.FristZhdChangeEvent',
) {}
/** When the doors open, and what time it is. */
export class FristZhdChangeEvent1 extends push<[start: number, now: number] | undefined>('core.FristZhdChangeEvent1') {}
