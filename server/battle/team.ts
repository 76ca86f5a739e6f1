import { type Camp, type FighterInfo, Fighters, type SideInfo } from '../../src/battle/records';
import type { Values } from '../../src/config/growth';
import { assign } from '../../src/engine/assign';
import type { LordVo } from '../../src/player/tables';
import { type Row, rows } from '../core/tables';
import { type Cell, homeOf, isInFront, isOnField, LONE } from './field';
import { type Fighter, Unit } from './unit';

const lord = rows<Row<typeof LordVo>>('lord', 'level');

/** A sacred beast that strikes for its lord, with the level of its skill. */
export interface Caster {
  id: number;
  level: number;
}

/** One side of a fight, as plain data. */
export interface Side {
  name: string;
  level: number;
  /** The portrait: 0 or 1 for the lead figures, otherwise a hero's id. */
  pictureId: number;
  /** The id of the player whose side this is. Monsters have none. */
  roleid?: number;
  /** Beasts by place; a free place has none. */
  beasts: readonly (Caster | undefined)[];
  fighters: readonly Fighter[];
}

/** A side while it fights. */
export class Team implements Side {
  declare readonly name: string;
  declare readonly level: number;
  declare readonly pictureId: number;
  declare readonly roleid?: number;
  declare readonly beasts: readonly (Caster | undefined)[];
  readonly fighters: readonly Unit[];
  /** Units on the field. The fallen keep their places until units of the reserve take them. */
  field: readonly Unit[];
  private readonly reserve: Unit[];
  /**
   * Energy of the team's lord, which beasts need to strike. A lord with beasts has some from the start. Beasts strike by
   * themselves, one after the other, unless the player leads.
   */
  energy: number;
  casts = 0;
  /** When a beast can strike again, by its id. */
  readonly restsUntil = new Map<number, number>();
  isAuto = true;
  /** Health of the whole team when the fight began. */
  private readonly firstHealth: number;
  private averages?: Values;

  constructor(
    side: Side,
    readonly camp: Camp,
    firstFid: number,
  ) {
    const { name, level, pictureId, roleid, beasts } = side;
    assign(this, { name, level, pictureId, roleid, beasts });
    this.fighters = side.fighters
      .toSorted((a, b) => a.place - b.place)
      .map((fighter, k) => new Unit(fighter, firstFid + k, camp));
    this.energy = beasts.some(Boolean) ? (lord.find(level)?.fury_base ?? 0) : 0;
    this.firstHealth = this.health;
    this.field = this.fighters.filter(({ place }) => isOnField(place));
    this.reserve = this.fighters.filter(({ place, hp }) => !isOnField(place) && hp > 0);
    // Units that fell in an earlier fight are replaced before this one begins.
    this.refill();
    this.settle();
  }

  get isBeaten(): boolean {
    return !this.reserve.length && this.field.every(({ hp }) => !hp);
  }

  private get hasBack(): boolean {
    return this.field.some(({ place }) => !isInFront(place));
  }

  /** Units that can strike and be struck now. */
  get standing(): Unit[] {
    return this.field.filter(({ hp, arrives }) => hp > 0 && !arrives);
  }

  /** The average values of all fighters. The lord's beasts strike with these. */
  get average(): Values {
    if (!this.averages) {
      const { fighters } = this;
      this.averages = {};
      for (const { values } of fighters)
        for (const key in values) this.averages[key] = (this.averages[key] ?? 0) + values[key] / fighters.length;
    }
    return this.averages;
  }

  get health(): number {
    return this.fighters.reduce((sum, { hp }) => sum + hp, 0);
  }
  /** Share of its first health that the team still has. */
  get left(): number {
    return this.health / this.firstHealth;
  }

  /** Lets units of the reserve take the places of the fallen. Returns these newcomers. */
  refill(): Unit[] {
    if (!this.reserve.length) return [];
    const arrivals: Unit[] = [];
    this.field = this.field.map((unit) => {
      const next = unit.hp ? undefined : this.reserve.shift();
      if (!next) return unit;
      const { place } = unit;
      arrivals.push(Object.assign(next, { place, arrives: true }));
      return next;
    });
    return arrivals;
  }

  /** Makes newcomers part of the team: from now on they can be reached. */
  settle(): void {
    for (const unit of this.field) unit.arrives = false;
  }

  get info(): SideInfo {
    const { name, level, pictureId, roleid, beasts, fighters } = this;
    const hp = fighters.reduce((sum, { maxHp }) => sum + maxHp, 0);
    const lordSkills = beasts.map((beast) => beast?.id ?? 0);
    return { name, lv: level, pictureId, roleid, hp, curHp: this.health, lordSkills };
  }

  infoOf(unit: Unit): FighterInfo {
    const { type, heroId, fid, camp, level, hp: curHp, maxHp, fury: curFury, awakenLv, soarLv } = unit;
    const isLone = this.fighters.length === 1 && type === Fighters.monster && camp === 1;
    const cell: Cell = isLone ? LONE : homeOf(unit.place, camp, this.hasBack);
    const state = Number(unit.arrives);
    return { type, heroId, fid, camp, ...cell, state, curHp, maxHp, curFury, level, awakenLv, soarLv };
  }
}
