import { event, push } from '../../core/mvc/events';

/** A stack of some bag. Books of beasts have the bag 8; `propId` is their kind. */
interface BookRecord {
  bagType: number;
  id: number;
  propId: number;
  num: number;
}

/** Books that are new, or gone. */
export class ShengShTuiEvent extends push<BookRecord[]>('core.ShengShTuiEvent') {}

/** Asks for all about the beasts. */
export class ShengShEvent extends event('war.ShengShEvent') {}

/** Lets a beast wear a book. */
export class ShengShSkillEvent1 extends event<{ skillId: number; skilltype: number }>('war.ShengShSkillEvent1') {}

/** Lets a beast wear the best of everything, or nothing. */
export class ShengShSkillEvent extends event<{ bol: boolean; pos: number }>('war.ShengShSkillEvent') {}

/** Takes a book off a beast. */
export class ShengShoffEvent extends event<{ skilltype: number; pid: number }>('war.ShengShoffEvent') {}

/** Exchanges the places of two beasts, counted from 1. */
export class ShengShFJEvent extends event<{ skillALL: [beast: number, place: number] }>('war.ShengShFJEvent') {}

/** Trains a beast (1), or its own skill (2). */
export class ShengShLvEvent extends event<{ shstype: 1 | 2; skilltype: number }>('war.ShengShLvEvent') {}
