import { event, push } from '../../core/mvc/events';
import type { GridChange } from './MaoXianData';

/** Asks for the board. With `opens`, a view has opened and draws the board anew. */
export class MaoXianEvent extends event<{ opens: boolean }>('MaoXianEvent') {}
/** Walks to a cell. */
export class MaoXianTanSEvent extends event<{ gridId: number }>('MaoXianTanSEvent') {}
/** Fights, opens or catches what is in a cell. With `pays`, a pet is caught with twice the chance. */
export class MaoXianChuFEvent extends event<{ gridId: number; pays?: boolean }>('MaoXianChuFEvent') {}
/** Asks for another board. */
export class MaoXianChongZhEvent extends event<{ gridId: number }>('MaoXianChongZhEvent') {}
/** Returns to the previous floor. */
export class MaoXianBackEvent extends event('MaoXianBackEvent') {}

/** Asks for the energy that friends have sent. */
export class MaoXianChaXEvent extends event('MaoXianChaXEvent') {}
/** Takes energy that friends have sent. */
export class MaoXianLingQEvent extends event<{ arr: number[] }>('MaoXianLingQEvent') {}
/** Sends energy to friends. */
export class MaoXianSongLEvent extends event<{ arr: number[] }>('MaoXianSongLEvent') {}

/** A change of a cell. */
export class MaoXianChangeEvent extends push<GridChange>('core.MaoXianChangeEvent') {}
