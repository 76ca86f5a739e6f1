import { fromFeatures } from '../../core/feature';
import { ErrorCode } from '../../core/text/ErrorCode';
import { single } from '../../engine/single';
import { Conditions, thresholdOf } from '../conditions';
import { num, record, table, text } from '../loading/table';

/** A function of the game, and what opens it. */
export class FunVo extends record({
  id: num,
  name: text,
  /** The way to the function: kind of place and its id, joined by ",". */
  guide: text,
  intro: text,
  /** Kind and value as "3_100". Of two conditions, joined by ";", one is enough. Empty: always open. */
  condition: text,
  /** Tells the player why the function is closed. */
  note: text,
  /** 0: no announcement. 1, and all other numbers: the two kinds of announcement. */
  win_type: num,
  reward: text,
  /** Order of announcements, the highest first. */
  level: num,
  pic: text,
}) {
  static checkCondition(id: number | undefined, tells = true): boolean {
    const row = id ? FunDefinition.instance.find(id) : undefined;
    if (!row?.condition) return true;
    if (tells && id && fromFeatures('unlocks', id)?.()) return true;
    const open = row.condition.split(';', 2).some(FunVo.checkCondition1);
    if (!open && tells) ErrorCode.addLanguage(row.note);
    return open;
  }

  static checkCondition1(part: string): boolean {
    const [kind, value] = part.split('_');
    const reached = fromFeatures('reached', kind);
    return !reached || reached() >= Number(value);
  }

  /** The stage that opens a function, or the value of its only condition. */
  static getFunValue(id: number): number {
    return thresholdOf(FunDefinition.instance.find(id)?.condition);
  }

  /** Whether the player has just passed the stage that opens the function. */
  static isFunPoint(id: number): boolean {
    return fromFeatures('reached', Conditions.stage)?.() === FunVo.getFunValue(id);
  }
}

export class FunDefinition extends table('function', FunVo, 'id') {
  static get instance(): FunDefinition {
    return single(FunDefinition);
  }

  /** Functions whose opening is announced. */
  getAll(): FunVo[] {
    return this.rows.filter((fun) => fun.win_type !== 0).sort((a, b) => b.level - a.level);
  }
}
