import { powerOf } from '../../server/battle/sides';
import type { Side } from '../../server/battle/team';
import { rows } from '../../server/core/tables';
import { valuesOf } from '../../server/player/strength';
import type { Values } from '../../src/config/growth';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { DropVo } from '../../src/config/tables/DropDefinition';
import type { FunVo } from '../../src/config/tables/FunDefinition';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { BEASTS, beastGate } from '../../src/growth/beasts/rules';
import { CHOICE, USABLE } from '../../src/player/bag/rules';
import { frontGates, reserveGates } from '../../src/player/lineUp/rules';
import type { LordVo } from '../../src/player/tables';
import { Bag, entriesOf } from './bag';
import { type Growth, growth, modes } from './parts';
import { Team } from './team';
import { choicesOf, worthOf } from './worth';

const functions = rows<RowOf<typeof FunVo>>('function');
const items = rows<RowOf<typeof ItemVo>>('item');
const drops = rows<RowOf<typeof DropVo>>('drop_list');
const lord = rows<RowOf<typeof LordVo>>('lord', 'level');
const permissions = rows<{ id: number; base_num: number; price: number; price_add: number }>('vip_permission');

/** Functions that open the places of the line-up. */
const places = [...frontGates, ...Object.values(reserveGates)];
/** Functions that open the sacred beasts. */
const beastGates = BEASTS.map(beastGate);
const FIRST_TEAM = [0, 1001, 1004];
/** The least gain that players notice, as a share of the power. */
const LEAST_FELT_GAIN = 0.003;
/** Hours before each visit of a day: a night, then two hours each. */
const HOURS_BETWEEN_VISITS = [8, 2, 2, 2, 2, 2, 2, 2, 2];
/**
 * The visit of a day, from 0, on which the player does everything that comes once a day. On the first day it is a later
 * one, as most things have yet to open.
 */
const [FIRST_ROUND, ROUND] = [3, 1];

export interface Habits {
  /** How many percent more the player gets for idle time. */
  idle: number;
  /** Hours of quick idle rewards a day. */
  quickHours: number;
  /** Goods that the player buys every day. */
  bought: string;
  /** Heroes who join from elsewhere, by the day. */
  joins: Record<number, number>;
  /** How many more attempts at each mode the player buys a day, as long as there is gold. */
  moreTries: number;
}

/**
 * A player who plays all modes in `modes/` and spends what they bring on everything in `growth/`. All costs and gains
 * come from the game's tables.
 */
export class Walker {
  stage = 1;
  level = 1;
  day = 0;
  readonly bag = new Bag();
  readonly team = new Team();
  /** What each mode has brought so far, in gold. */
  readonly income: Record<string, number> = {};
  /** The line-up as it fights, and its power. */
  side!: Side;
  power = 0;
  /** How far the player is, by kind of condition. Modes add other kinds, such as floors of the tower. */
  readonly reached: Record<string, () => number> = {
    1: () => this.level,
    3: () => this.stage - 1,
    4: () => this.day,
    7: () => this.day,
  };
  private source = '';
  private picks = 0;

  constructor(
    readonly habits: Habits,
    /** Seed of this player's luck. */
    readonly seed = 0,
  ) {
    for (const id of FIRST_TEAM) this.team.join(id);
  }

  isOpen = (fun?: number): boolean => {
    const condition = fun && functions.find(fun)?.condition;
    if (!condition) return true;
    return condition.split(';').some((part) => {
      const [kind, value] = part.split('_');
      return (this.reached[kind]?.() ?? 0) >= Number(value);
    });
  };

  /** Power of the team, or what it would be without one way to grow. */
  powerWithout(missing?: Growth): number {
    return powerOf(this.sideWith(missing));
  }

  /** The side of the team with its beasts. `missing` is a way to grow that is left out. */
  private sideWith(missing?: Growth): Side {
    const systems = Object.values(growth).filter((one) => one !== missing && this.isOpen(one.fun));
    const sum = (gains: (Values | undefined)[]): Values => {
      const all: Values = {};
      for (const gain of gains) for (const key in gain) all[key] = (all[key] ?? 0) + gain[key];
      return all;
    };
    const shared = sum(systems.map((system) => system.shared?.(this)));
    const lineUp = systems.map((system) => system.lineUp?.(this));
    const fighters = this.team.members.map((member, k) => {
      const { growth, worn } = missing?.without?.(member) ?? member;
      const ownValues = valuesOf(growth, Object.values(worn), shared);
      const values = sum([ownValues, ...lineUp, ...systems.map((system) => system.hero?.(this, member))]);
      return { type: 1 as const, ...growth, place: k < frontGates.length ? k + 1 : k + 2, values };
    });
    const skills = systems.find((system) => system.skills)?.skills?.(this) ?? [];
    const beasts = beastGates.map((fun, k) => (this.isOpen(fun) ? { id: k + 1, level: skills[k] ?? 1 } : undefined));
    return { name: '', level: this.level, pictureId: 0, beasts, fighters };
  }

  playDay(): void {
    const { bought, joins, quickHours } = this.habits;
    this.day++;
    this.source = 'bought';
    this.receive(bought);
    if (joins[this.day]) this.team.join(joins[this.day]);
    for (const [k, wait] of HOURS_BETWEEN_VISITS.entries()) {
      this.prepare();
      if (k === (this.day === 1 ? FIRST_ROUND : ROUND)) this.playRound();
      const hours = k ? wait : quickHours + (this.day > 1 ? wait : 0);
      for (const [name, mode] of Object.entries(modes)) {
        this.source = name;
        if (this.isOpen(mode.fun)) mode.visit?.(this, hours);
      }
    }
  }

  private playRound(): void {
    for (const [name, { fun, tries, day }] of Object.entries(modes)) {
      this.source = name;
      if (day && this.isOpen(fun)) day(this, tries ? this.triesAt(tries) : 1);
    }
  }

  /** Today's attempts at a mode: the free ones, and those that the player buys. */
  private triesAt(permission: number): number {
    const { base_num, price, price_add } = permissions.find(permission)!;
    let more = 0;
    while (more < this.habits.moreTries && this.bag.pay(some({ gold: price + price_add * more }))) more++;
    return base_num + more;
  }

  /** Lines up as many heroes as possible, and spends everything in the bag. */
  prepare(): void {
    this.weigh();
    const came = this.team.arrange(places.filter(this.isOpen).length);
    this.fielded += came;
    if (came) this.weigh(LEAST_FELT_GAIN);
    for (const [name, { fun, grow, isFine }] of Object.entries(growth)) {
      if (!grow || !this.isOpen(fun)) continue;
      const { power } = this;
      let hasPaid = false;
      this.bag.paid = () => {
        // The step comes after its payment. So each payment measures the step before it.
        if (hasPaid && !isFine) this.weigh(LEAST_FELT_GAIN);
        hasPaid = true;
      };
      grow(this);
      this.bag.paid = undefined;
      if (hasPaid) this.weigh(isFine ? undefined : LEAST_FELT_GAIN);
      this.grown[name] = (this.grown[name] ?? 0) + this.power / power - 1;
    }
  }

  /** How many heroes were drawn so far, and how many have come into the line-up. */
  recruits = 0;
  fielded = 0;
  /** How many steps the player has noticed, and the share of the power that each way to grow has added. */
  felt = 0;
  readonly grown: Record<string, number> = {};

  /**
   * Measures the power. If it has gained at least the share `least` since the last time, the player has noticed that.
   */
  private weigh(least = Number.POSITIVE_INFINITY): void {
    this.side = this.sideWith();
    const power = powerOf(this.side);
    if (power / this.power - 1 >= least) this.felt++;
    this.power = power;
  }

  /** How many things the player has that look different or do something of their own. */
  get looks(): number {
    return Object.values(growth).reduce((sum, { looks }) => sum + (looks?.(this) ?? 0), this.team.size);
  }

  receive(reward: string | undefined, times = 1): void {
    for (const [coding, id, each] of entriesOf(reward)) {
      const count = Math.floor(each * times);
      if (coding === 'drop') this.receive(this.pick(drops.find(id)!.random_reward!), count);
      else if (coding === 'item' && items.find(id)!.reward) this.open(id, count);
      else this.take(coding, id, count);
    }
    for (let exp = lord.find(this.level)?.exp; exp && this.bag.pay(some({ lord_exp: exp })); ) {
      exp = lord.find(++this.level)?.exp;
    }
  }

  private take(coding: string, id: number, count: number): void {
    this.income[this.source] = (this.income[this.source] ?? 0) + worthOf(`[${coding}:${id}:${count}]`);
    if (coding === 'hero') this.team.join(id);
    else if (coding === 'equip') this.team.wear(id);
    else this.bag.add(coding, id, count);
  }

  private open(id: number, count: number): void {
    const { type, reward } = items.find(id)!;
    for (let k = 0; k < count; k++) {
      if (type === CHOICE) this.receive(this.pick(reward!));
      else if (type === USABLE) this.receive(reward);
    }
  }

  /** Takes the choices one after the other, not by chance, so that every run is the same. */
  private pick(choices: string): string {
    const all = choicesOf(choices);
    return all[this.picks++ % all.length][0];
  }
}
