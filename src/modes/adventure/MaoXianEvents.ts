import { event, push } from '../../core/mvc/events';
import type { GridChange } from './MaoXianData';

/** Asks for the board; if a view opens, it is drawn anew. */
export class MaoXianEvent extends event<{ opens: boolean }>('MaoXianEvent') {}
/** Walks to a cell; deals with what lies there, and if `pays` with a better chance. */
export class MaoXianTanSEvent extends event<{ gridId: number }>('MaoXianTanSEvent') {}
export class MaoXianChuFEvent extends event<{ gridId: number; pays?: boolean }>('MaoXianChuFEvent') {}
/** Wants another board, or the last floor. */
export class MaoXianChongZhEvent extends event<{ gridId: number }>('MaoXianChongZhEvent') {}
export class MaoXianBackEvent extends event('MaoXianBackEvent') {}

/** Asks for the energy that friends have sent; takes some of it; sends some. */
export class MaoXianChaXEvent extends event('MaoXianChaXEvent') {}
export class MaoXianLingQEvent extends event<{ arr: number[] }>('MaoXianLingQEvent') {}
export class MaoXianSongLEvent extends event<{ arr: number[] }>('MaoXianSongLEvent') {}

/** Something on the board is settled. */
export class MaoXianChangeEvent extends push<GridChange>('core.MaoXianChangeEvent') {}
