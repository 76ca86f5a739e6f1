import { attributesIn } from '../config/formats/attributes';
import { SHARE } from '../config/share';
import { AttributeDefinition } from '../config/tables/AttributeDefinition';
import { single } from '../engine/single';
import { EquipData, type Piece } from './equip/EquipData';
import { resonanceOf } from './equip/EquipGrowth';
import { EquipResonateDefinition, EquipSuitDefinition } from './equip/tables';
import type { HeroVo } from './hero/HeroVo';
import {
  AvancedDefinition,
  RefiningDefinition,
  SoulDefinition,
  StarDefinition,
  TalentDefinition,
  UnitDefinition,
  UpDefinition,
  UpEffectDefinition,
} from './hero/tables';
import { FormationData } from './lineUp/FormationData';
import { RoleData } from './RoleData';

// What heroes will be worth after a step that is only thought of. The server tells what they are worth now; here only that
// is worked out which the step changes, by the rows that the server goes by.

/** Attributes by their keys in the table "fighting". */
export type Values = Record<string, number>;

const MAIN = ['att', 'def', 'm_def', 'hp'] as const;
/** By their keys, what a hero's record calls them. */
const names = {
  att: 'atk',
  def: 'def',
  m_def: 'mdef',
  hp: 'hp',
  hit: 'hitRate',
  miss: 'missRate',
  crt: 'crtRate',
  ant: 'antiRate',
  att_add: 'ampRate',
  att_res: 'drRate',
  skill_add: 'skillAddRate',
  skill_res: 'skillResRate',
  fury_base: 'fury',
} as const;
type Key = keyof typeof names;
const KEYS = Object.keys(names) as Key[];
const SLOTS = [1, 2, 3, 4];
/** Levels from one thing that a hero learns to the next. */
const TENTH = 10;

/** Adds the attributes of a text, so many times over. Answers the sums. */
export function add(sums: Values, effect?: string, times = 1): Values {
  for (const [key, value] of attributesIn(effect)) sums[key] = (sums[key] ?? 0) + value * times;
  return sums;
}

export function total(...all: Values[]): Values {
  const sums: Values = {};
  for (const one of all) for (const key in one) sums[key] = (sums[key] ?? 0) + one[key];
  return sums;
}

type Growth = Pick<HeroVo, 'level' | 'stages' | 'star' | 'atkLtCnt' | 'defLtCnt' | 'mdefLtCnt' | 'hpLtCnt'>;

/** What a hero has by itself, or would have with other levels. */
export function grownOf(hero: HeroVo, changes: Partial<Growth> = {}): Values {
  const { heroId, quality, job, levelup_id, coefficient } = hero;
  const { level = hero.level, stages = hero.stages, star = hero.star } = changes;
  const row = UnitDefinition.instance.find(heroId) as unknown as Values;
  const sums: Values = {};
  for (const key of KEYS) sums[key] = row[key] ?? row[names[key]];
  const gain = add({}, UpEffectDefinition.instance.find(levelup_id)?.effect, coefficient);
  for (const key in gain) sums[key] += Math.floor(gain[key]) * (level - 1);
  for (let tenth = TENTH; tenth <= level; tenth += TENTH) add(sums, UpDefinition.instance.find(tenth, quality)?.effect);
  add(sums, AvancedDefinition.instance.find(levelup_id)?.effect, stages);
  add(sums, StarDefinition.instance.find(quality)?.effect, star * coefficient);
  for (const [k, count] of (['atkLtCnt', 'defLtCnt', 'mdefLtCnt', 'hpLtCnt'] as const).entries()) {
    add(sums, RefiningDefinition.instance.find(k + 1)?.effect, changes[count] ?? hero[count]);
  }
  for (let k = 1; k <= star; k++) add(sums, SoulDefinition.instance.find(k, quality)?.effect);
  for (let k = 1; k <= stages; k++) add(sums, TalentDefinition.instance.find(k, job, quality)?.effect);
  return sums;
}

/** What pieces give who wears them together. */
export function wornOf(pieces: readonly Piece[]): Values {
  const sums: Values = {};
  const suits = new Map<number, number>();
  for (const piece of pieces) {
    for (const [key, value] of piece.getAttributes()) sums[key] = (sums[key] ?? 0) + Math.floor(value);
    const count = (suits.get(piece.suit_id) ?? 0) + 1;
    suits.set(piece.suit_id, count);
    if (count > 1) add(sums, EquipSuitDefinition.instance.find(piece.suit_id, count)?.effect);
  }
  const bySlot = SLOTS.map((slot) => pieces.find(({ type }) => type === slot));
  for (const tab of [0, 1, 2]) {
    add(sums, EquipResonateDefinition.instance.find(tab + 1)?.effect, resonanceOf(bySlot, tab).tier);
  }
  return sums;
}
export const piecesOf = (hero: number): Piece[] =>
  EquipData.instance.onEquipList.filter(({ belongPid }) => belongPid === hero);

/** What the arrays give each of the line-up, or would with other levels. */
export function arraysWith(levels: Record<number, number> = {}): Values {
  const { list0, curId } = FormationData.instance;
  const sums: Values = {};
  for (const { id, effect, special_effect, level } of list0) {
    add(sums, effect, levels[id] ?? level);
    if (id === curId) add(sums, special_effect, levels[id] ?? level);
  }
  return sums;
}

/** What a hero has in the end: percents count on all that stands beside them. */
export function raised(...parts: Values[]): Values {
  const sums = total(...parts);
  const values: Values = {};
  for (const key of KEYS) values[key] = sums[key] ?? 0;
  for (const key of MAIN) values[key] = Math.floor(values[key] * (1 + (sums[`${key}_percent`] ?? 0) / 10000));
  return values;
}

export function powerOf(values: Values): number {
  const { list } = AttributeDefinition.instance;
  let sum = 0;
  for (const key in values) sum += values[key] * (list[key]?.fighting ?? 0);
  return Math.floor(sum);
}

const map = (values: Values, change: (value: number) => number): Values => {
  const mapped: Values = {};
  for (const key in values) mapped[key] = change(values[key]);
  return mapped;
};
export const minus = (a: Values, b: Values): Values =>
  total(
    a,
    map(b, (value) => -value),
  );
/** How gains count that come on top of everything else. */
export const whole = (values: Values): Values => map(values, Math.floor);

/** What percents count on, in the parts that steps change. */
interface Parts {
  grown: Values;
  worn: Values;
  arrays: Values;
}

/** Somebody of the line-up, to ask what steps would bring. */
export class Fighter {
  private told: Values = {};
  private known?: Parts & { rest: Values };
  private power = 0;

  constructor(readonly hero: HeroVo) {
    for (const key of KEYS) this.told[key] = hero[names[key]];
    this.power = powerOf(this.told);
  }

  private get parts(): Parts & { rest: Values } {
    if (!this.known) {
      const { hero, told } = this;
      const [grown, worn, arrays] = [grownOf(hero), wornOf(piecesOf(hero.id)), arraysWith()];
      this.known = { grown, worn, arrays, rest: minus(told, raised(arrays, grown, worn)) };
    }
    return this.known;
  }

  /** All that comes on top of what percents count on. */
  get rest(): Values {
    return this.parts.rest;
  }

  /** Power that such a change brings. */
  gain(change: Partial<Parts>): number {
    const { arrays, grown, worn } = { ...this.parts, ...change };
    return powerOf(total(raised(arrays, grown, worn), this.rest)) - this.power;
  }

  /** Power that the hero gains when so much more comes on top of everything. */
  gainOnTop(more: Values): number {
    const values = { ...this.told };
    for (const key in more) if (more[key]) values[key] = (values[key] ?? 0) + more[key];
    return powerOf(values) - this.power;
  }
}

class Team {
  fighters: Fighter[] = [];
  private state = '';

  /** Reckoned anew when somebody, or what they wear, has changed: every feature asks for it. */
  refresh(): this {
    const [role, equips, arrays] = [RoleData.instance, EquipData.instance, FormationData.instance];
    const state = [role.pid, role.update, equips.update, equips.upChange, arrays.update, arrays.istrue].join();
    if (state !== this.state) this.fighters = role.onRearHeroList.map((hero) => new Fighter(hero));
    this.state = state;
    return this;
  }
}

/** Everybody who fights, to ask what steps would bring. */
export const fighters = (): readonly Fighter[] => single(Team).refresh().fighters;

/** Power that the line-up gains when the player has `after` in place of `before`: each hero has a share of that. */
export function gainOfAll(before: Values, after: Values): number {
  const share = (values: Values) => map(values, (value) => Math.floor(value * SHARE));
  const more = minus(share(after), share(before));
  return fighters().reduce((sum, fighter) => sum + fighter.gainOnTop(more), 0);
}
