import { event, push } from '../../core/mvc/events';
import type { GridChange } from './MaoXianData';

/** Asks for the board; if a view opens, it is drawn anew. */
export class MaoXianEvent extends event<{ opens: boolean }>('MaoXianEvent') {}
/** Walks to a cell. */
export class MaoXianTanSEvent extends event<{ gridId: number }>('MaoXianTanSEvent') {}
/** Deals with what lies in a cell; if it `pays`, with a better chance. */
export class MaoXianChuFEvent extends event<{ gridId: number; pays?: boolean }>('MaoXianChuFEvent') {}
/** Wants another board. */
export class MaoXianChongZhEvent extends event<{ gridId: number }>('MaoXianChongZhEvent') {}
/** Wants the last floor. */
export class MaoXianBackEvent extends event('MaoXianBackEvent') {}

/** Asks for the energy that friends have sent. */
export class MaoXianChaXEvent extends event('MaoXianChaXEvent') {}
/** Takes some of the energy. */
export class MaoXianLingQEvent extends event<{ arr: number[] }>('MaoXianLingQEvent') {}
/** Sends friends some energy. */
export class MaoXianSongLEvent extends event<{ arr: number[] }>('MaoXianSongLEvent') {}

/** A change on the board. */
export class MaoXianChangeEvent extends push<GridChange>('core.MaoXianChangeEvent') {}
