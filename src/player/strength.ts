import {
  add,
  addAll,
  addSets,
  type Grown,
  grow,
  raised,
  TEAM_SHARE,
  VALUES,
  type Values,
  valueNames,
} from '../config/growth';
import { AttributeDefinition } from '../config/tables/AttributeDefinition';
import { single } from '../engine/single';
import { EquipData, type Piece } from './equip/EquipData';
import { resonanceOf } from './equip/EquipGrowth';
import { SLOTS } from './equip/rules';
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

// Foretells what a step of growth will bring. The server sends the present values. The client works out only the part
// that the step changes, by the same tables as the server.

export const total = (...all: Values[]): Values => all.reduce<Values>(addAll, {});

const growthTables = () => ({
  levels: UpEffectDefinition.instance,
  learning: UpDefinition.instance,
  advances: AvancedDefinition.instance,
  stars: StarDefinition.instance,
  souls: SoulDefinition.instance,
  talents: TalentDefinition.instance,
  training: RefiningDefinition.instance,
});

/** The hero's own values, or those that the hero would have with other levels. */
export function grownOf(hero: HeroVo, changes: Partial<Grown> = {}): Values {
  const row = UnitDefinition.instance.find(hero.heroId) as unknown as Values;
  const sums: Values = {};
  for (const key of VALUES) sums[key] = row[key] ?? row[valueNames[key]];
  const { level, stages, star, atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt } = hero;
  return grow(sums, growthTables(), hero, { level, stages, star, atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt, ...changes });
}

/** What the pieces give to the hero who wears them. */
export function wornOf(pieces: readonly Piece[]): Values {
  const sums: Values = {};
  for (const piece of pieces) {
    for (const [key, value] of piece.getAttributes()) sums[key] = (sums[key] ?? 0) + Math.floor(value);
  }
  addSets(
    sums,
    EquipSuitDefinition.instance,
    pieces.map(({ suit_id }) => suit_id),
  );
  const bySlot = SLOTS.map((slot) => pieces.find(({ type }) => type === slot));
  for (const tab of [0, 1, 2]) {
    add(sums, EquipResonateDefinition.instance.find(tab + 1)?.effect, resonanceOf(bySlot, tab).tier);
  }
  return sums;
}
export const piecesOf = (hero: number): Piece[] =>
  EquipData.instance.onEquipList.filter(({ belongPid }) => belongPid === hero);

/** What the formations give to each hero of the line-up, or would give with other levels. */
export function formationsWith(levels: Record<number, number> = {}): Values {
  const { list0, curId } = FormationData.instance;
  const sums: Values = {};
  for (const { id, effect, special_effect, level } of list0) {
    add(sums, effect, levels[id] ?? level);
    if (id === curId) add(sums, special_effect, levels[id] ?? level);
  }
  return sums;
}

/** The power of a hero with these values, as the client shows it. */
export function fightingOf(values: Values): number {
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
/** Rounds gains down. Those that no percentage multiplies count as whole numbers. */
export const whole = (values: Values): Values => map(values, Math.floor);

/** The values that percentages multiply, in the parts that steps can change. */
interface Parts {
  grown: Values;
  worn: Values;
  formations: Values;
}

/** A hero of the line-up, with methods that tell what steps would bring. */
export class Fighter {
  private toldValues: Values = {};
  private known?: Parts & { rest: Values };
  private power = 0;

  constructor(readonly hero: HeroVo) {
    for (const key of VALUES) this.toldValues[key] = hero[valueNames[key]];
    this.power = fightingOf(this.toldValues);
  }

  private get parts(): Parts & { rest: Values } {
    if (!this.known) {
      const { hero, toldValues } = this;
      const [grown, worn, formations] = [grownOf(hero), wornOf(piecesOf(hero.id)), formationsWith()];
      this.known = { grown, worn, formations, rest: minus(toldValues, raised(total(formations, grown, worn))) };
    }
    return this.known;
  }

  /** Values that no percentage multiplies. */
  get rest(): Values {
    return this.parts.rest;
  }

  /** Power that the hero gains if some parts change. No percentage multiplies the values in `more`. */
  gain(change: Partial<Parts>, more: Values = {}): number {
    const { formations, grown, worn } = { ...this.parts, ...change };
    return fightingOf(total(raised(total(formations, grown, worn)), this.rest, more)) - this.power;
  }

  /** What gains such as "[att_percent:270]" add to the hero's present values. */
  addedBy(effect: string): Values {
    const { formations, grown, worn } = this.parts;
    const before = total(formations, grown, worn);
    return minus(raised(total(before, add({}, effect))), raised(before));
  }

  /** Power that the hero gains if `after` replaces `before`. No percentage multiplies these values. */
  gainOnTop(before: Values, after: Values): number {
    return this.gainBy(minus(whole(after), whole(before)));
  }
  /** Power that additional values bring. */
  gainBy(more: Values): number {
    const values = { ...this.toldValues };
    for (const key in more) if (more[key]) values[key] = (values[key] ?? 0) + more[key];
    return fightingOf(values) - this.power;
  }
}

class Team {
  fighters: Fighter[] = [];
  private state = '';

  /**
   * Makes the fighters again if heroes or their equipment have changed. Otherwise the old ones are kept, as every
   * feature asks for them.
   */
  refresh(): this {
    const [role, equips, formations] = [RoleData.instance, EquipData.instance, FormationData.instance];
    const state = [role.pid, role.update, equips.update, equips.upChange, formations.update, formations.istrue].join();
    if (state !== this.state) this.fighters = role.onRearHeroList.map((hero) => new Fighter(hero));
    this.state = state;
    return this;
  }
}

/** The heroes of the line-up, with methods that tell what steps would bring. */
export const fighters = (): readonly Fighter[] => single(Team).refresh().fighters;

/**
 * What each hero gains if the player has `after` instead of `before`. Heroes get a share of the player's own values.
 */
export function moreOfAll(before: Values, after: Values): Values {
  const share = (values: Values) => map(values, (value) => Math.floor(value * TEAM_SHARE));
  return minus(share(after), share(before));
}

/** Power that the line-up gains if the player has `after` instead of `before`. */
export function gainOfAll(before: Values, after: Values): number {
  const more = moreOfAll(before, after);
  return fighters().reduce((sum, fighter) => sum + fighter.gainBy(more), 0);
}
