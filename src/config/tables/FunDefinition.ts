import { ErrorCode } from '../../core/text/ErrorCode';
import { CountryData } from '../../country/CountryData';
import { single } from '../../engine/single';
import { TowerData } from '../../modes/tower/TowerData';
import { RoleData } from '../../player/RoleData';
import { num, record, table, text } from '../loading/table';
import { VipPowerDefinition } from './VipPowerDefinition';

const SKIP_BATTLE = 163;
const SKIP_PRIVILEGE = 30;
const DAY = 86400;

/** By kind of condition, what the player has of it. */
const reached: Record<string, () => number> = {
  1: () => RoleData.instance.level,
  2: () => RoleData.instance.vip,
  // The stage that comes next: the value itself has to be passed.
  3: () => RoleData.instance.dungeonId - 1,
  4: () => Math.ceil(RoleData.instance.getMvcTime() / DAY),
  5: () => TowerData.instance.myTower?.level ?? Number.NaN,
  6: () => CountryData.instance.countrylv,
  7: () => RoleData.instance.loginDay,
};

/** A function of the game, and what opens it. */
export class FunVo extends record({
  id: num,
  name: text,
  /** The way there: kind of place and its id, joined by ",". */
  guide: text,
  intro: text,
  /** Kind and value as "3_100", or two of them joined by ";" of which one is enough. Empty: always open. */
  condition: text,
  /** Tells the player why it is closed. */
  note: text,
  /** 0: opens without a word; 1 and others: the two kinds of announcement. */
  win_type: num,
  reward: text,
  /** Order of announcements, the highest first. */
  level: num,
  pic: text,
}) {
  static checkCondition(id: number | undefined, tells = true): boolean {
    const row = id ? FunDefinition.instance.find(id) : undefined;
    if (!row?.condition) return true;
    if (tells && id === SKIP_BATTLE && VipPowerDefinition.instance.hasPrivilege(SKIP_PRIVILEGE)) return true;
    const open = row.condition.split(';', 2).some(FunVo.checkCondition1);
    if (!open && tells) ErrorCode.addLanguage(row.note);
    return open;
  }

  static checkCondition1(part: string): boolean {
    const [kind, value] = part.split('_');
    return kind in reached ? reached[kind]() >= Number(value) : true;
  }

  /** The stage that opens it, or the value of its only condition; 0 when it is always open. */
  static getFunValue(id: number): number {
    const condition = FunDefinition.instance.find(id)?.condition;
    if (!condition) return 0;
    const parts = condition.split(';');
    const part = parts.length > 1 ? parts.find((one) => one.includes('3_')) : condition;
    return Number(part?.split('_')[1]);
  }

  /** The player has just passed the stage that opens it. */
  static isFunPoint(id: number): boolean {
    return RoleData.instance.dungeonId === FunVo.getFunValue(id) + 1;
  }
}

export class FunDefinition extends table('function', FunVo, 'id') {
  static get instance(): FunDefinition {
    return single(FunDefinition);
  }

  /** Those whose opening is announced. */
  getAll(): FunVo[] {
    return this.rows.filter((fun) => fun.win_type !== 0).sort((a, b) => b.level - a.level);
  }
}
