import type { Buff } from '../../content/tables/buff_list';
import type { Skill } from '../../content/tables/skillWords';
import type { Camp, FighterKind } from '../../src/battle/records';
import { MAGIC } from '../../src/battle/rules';
import type { Values } from '../../src/config/growth';
import { assign } from '../../src/engine/assign';
import type { MonsterModelVo, MonsterVo } from '../../src/player/hero/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { type Row, rows } from '../core/tables';

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
const monsterRows = rows<Row<typeof MonsterVo>>('monster_list');
const models = rows<Row<typeof MonsterModelVo>>('monster_model');
const skills = rows<Skill>('skill_list');

export const FULL_FURY = 100;

/** A fighter with all values, as plain data. So a squad can be kept and sent into a fight later. */
export interface Fighter {
  /** 1 a hero, 0 a monster; `heroId` is its row. */
  type: FighterKind;
  heroId: number;
  level: number;
  /** 1 to 3 in front, 4 to 7 behind, from 8 on in reserve. */
  place: number;
  values: Values;
  awakenLv?: number;
  soarLv?: number;
  /** Health left. By default it is full. */
  hp?: number;
  /** By default `fury_base` of the values. */
  fury?: number;
}

/** Something that changes a unit for some of its turns, such as poison. */
interface Mark {
  buff: Buff;
  turns: number;
  /** What the mark adds to the unit's values. `tick` changes the unit's health each turn. */
  effect: Values;
  tick: number;
  /** The unit that has left the mark; undefined if a lord's beast did. */
  by?: Unit;
}

const none = { hit: 0, miss: 0, crt: 0, ant: 0, att_add: 0, att_res: 0, skill_add: 0, skill_res: 0, fury_base: 0 };

/** What a fighter brings into every fight. */
interface Gifts {
  /** The fighter's values, with a 0 for each missing one. */
  values: Values;
  isMagic: boolean;
  plain: Skill;
  great: Skill;
}
/** These are kept, as the same fighters often fight many times. */
const known = new WeakMap<Fighter, Gifts>();
function giftsOf(fighter: Fighter): Gifts {
  let gifts = known.get(fighter);
  if (!gifts) {
    const { type, heroId, values } = fighter;
    const row = type ? heroRows.find(heroId)! : models.find(monsterRows.find(heroId)!.model_id)!;
    gifts = {
      values: { ...none, ...values },
      isMagic: row.act_type === MAGIC,
      plain: skills.find(row.skill)!,
      great: skills.find(row.skill_hero)!,
    };
    known.set(fighter, gifts);
  }
  return gifts;
}

/** A fighter in a fight. */
export class Unit implements Fighter {
  declare readonly type: FighterKind;
  declare readonly heroId: number;
  declare readonly level: number;
  declare readonly awakenLv?: number;
  declare readonly soarLv?: number;
  declare place: number;
  readonly values: Values;
  hp: number;
  fury: number;
  /** Damage and healing that the unit has done so far. */
  dealt = 0;
  healed = 0;
  /** The unit comes in the present round, and can't be reached yet. */
  arrives = false;
  readonly isMagic: boolean;
  readonly plain: Skill;
  readonly great: Skill;
  private laid: readonly Mark[] = [];
  /** What `now` was last, until the marks change. */
  private marked?: Values;

  constructor(
    fighter: Fighter,
    readonly fid: number,
    readonly camp: Camp,
  ) {
    const { type, heroId, level, awakenLv, soarLv, place, hp, fury } = fighter;
    assign(this, { type, heroId, level, awakenLv, soarLv, place });
    const { values, isMagic, plain, great } = giftsOf(fighter);
    this.values = values;
    this.isMagic = isMagic;
    this.plain = plain;
    this.great = great;
    this.hp = Math.min(hp ?? values.hp, values.hp);
    this.fury = Math.min(fury ?? values.fury_base, FULL_FURY);
  }

  get maxHp(): number {
    return this.values.hp;
  }

  get marks(): readonly Mark[] {
    return this.laid;
  }
  set marks(marks: readonly Mark[]) {
    this.laid = marks;
    this.marked = undefined;
  }

  /** The values with the effects of all marks. */
  get now(): Values {
    return this.laid.length ? (this.marked ??= this.withMarks()) : this.values;
  }
  private withMarks(): Values {
    const now: Values = { ...this.values };
    for (const { effect } of this.laid) for (const key in effect) now[key] = (now[key] ?? 0) + effect[key];
    now.att *= Math.max(0, 1 + (now.att_percent ?? 0) / 10000);
    now.def *= Math.max(0, 1 + (now.def_percent ?? 0) / 10000);
    now.m_def *= Math.max(0, 1 + (now.m_def_percent ?? 0) / 10000);
    return now;
  }

  /** Puts a mark on the unit, in place of an earlier one of the same kind. */
  lay(mark: Mark): void {
    this.marks = [...this.laid.filter(({ buff }) => buff !== mark.buff), mark];
  }

  /** Shortens marks by one turn, and removes those that are over. */
  wear(marks: readonly Mark[]): void {
    if (!marks.length) return;
    for (const mark of marks) mark.turns--;
    if (marks.some(({ turns }) => turns <= 0)) this.marks = this.laid.filter(({ turns }) => turns > 0);
  }

  /** Changes the unit's health within its limits. Returns by how much. */
  change(by: number): number {
    const before = this.hp;
    this.hp = Math.min(this.maxHp, Math.max(0, before + by));
    if (!this.hp) this.marks = [];
    return this.hp - before;
  }
}
