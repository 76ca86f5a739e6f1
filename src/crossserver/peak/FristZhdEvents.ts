import { event, push } from '../../core/mvc/events';
import type { FristZhdRole } from './FristZhdData';

/** Asks how the player stands. */
export class FristZhdEvent extends event('FristZhdEvent') {}
/** Bans or picks these heroes in the draft. */
export class FristZhdEvent1 extends event<{ num: number[] }>('FristZhdEvent1') {}
/** Confirms the line-up. */
export class FristZhdEvent2 extends event('FristZhdEvent2') {}
/** Asks for the fight. */
export class FristZhdEvent3 extends event('FristZhdEvent3') {}
/** Looks for an opponent. */
export class FristZhdppEvent extends event('FristZhdppEvent') {}
/** Stops the search. */
export class FristZhdEvent4 extends event('FristZhdEvent4') {}

/** Asks which heroes the player brings. */
export class FristZhdRoleEvent extends event('FristZhdRoleEvent') {}
/** Saves which heroes the player brings. */
export class FristZhdRoleEvent1 extends event<{ ids: number[] }>('FristZhdRoleEvent1') {}
/** Asks where the picked heroes stand. */
export class FristZhdRoleEvent2 extends event('FristZhdRoleEvent2') {}
/** Moves a picked hero. */
export class FristZhdRoleEvent3 extends event<{ heroPid: number; fromId: number; toId: number }>(
  'FristZhdRoleEvent3',
) {}

/** Takes a chest for the matches of today. */
export class FristZhdBoxEvent extends event<{ idx: number }>('war.FristZhdBoxEvent') {}
/** Asks for the ranking. */
export class FristZhdPhEvent extends event('FristZhdPhEvent') {}
/** Asks for the track of the season. */
export class FristZhdJfEvent extends event('FristZhdJfEvent') {}
/** Takes the rewards of a step of the track. */
export class FristZhdJfEvent1 extends event<{ num: number }>('FristZhdJfEvent1') {}
/** Pays for the second row of the track. */
export class FristZhdJfEvent2 extends event('FristZhdJfEvent2') {}
/** Asks for the player's matches. */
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
/** How far the player is in the match. */
export class FristZhdppEvent1 extends push<OwnProgress | undefined>('FristZhdppEvent1') {}
/** How far both players are in the match. */
export class FristZhdppEvent2 extends push<{ ensembleStage: number } | undefined>('FristZhdppEvent2') {}
/** Victories in a row, and the score, after a fight. */
export class FristZhdChangeEvent extends push<{ winNum: number; code: number } | undefined>(
  'core.FristZhdChangeEvent',
) {}
/** When the peak battles open, and what time it is. */
export class FristZhdChangeEvent1 extends push<[start: number, now: number] | undefined>('core.FristZhdChangeEvent1') {}
