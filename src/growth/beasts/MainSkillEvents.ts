import { event, push } from '../../core/mvc/events';

/** A stack in one of the player's bags. Bag 8 holds books for beasts, and `propId` is then the kind of the book. */
interface BookRecord {
  bagType: number;
  id: number;
  propId: number;
  num: number;
}

/** Books that are new or gone. */
export class ShengShTuiEvent extends push<BookRecord[]>('core.ShengShTuiEvent') {}

/** Asks for the levels and books of all beasts. */
export class ShengShEvent extends event('war.ShengShEvent') {}

/** Gives a book to a beast. */
export class ShengShSkillEvent1 extends event<{ skillId: number; skilltype: number }>('war.ShengShSkillEvent1') {}

/** Gives a beast the best free books, or takes all its books. */
export class ShengShSkillEvent extends event<{ bol: boolean; pos: number }>('war.ShengShSkillEvent') {}

/** Takes a book from a beast. */
export class ShengShoffEvent extends event<{ skilltype: number; pid: number }>('war.ShengShoffEvent') {}

/** Exchanges two beasts in the order of their buttons. Places count from 1. */
export class ShengShFJEvent extends event<{ skillALL: [beast: number, place: number] }>('war.ShengShFJEvent') {}

/** Trains a beast (1), or raises its own skill (2). */
export class ShengShLvEvent extends event<{ shstype: 1 | 2; skilltype: number }>('war.ShengShLvEvent') {}
