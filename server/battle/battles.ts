import { type BattleRecord, type EndRecord, Ends, Records, type RoundRecord } from '../../src/battle/records';
import type { WarEndEvent, WarUpdateEvent } from '../../src/battle/WarEvents';
import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { assign } from '../../src/engine/assign';
import { allowance, usedBy } from '../core/attempts';
import { id } from '../core/body';
import { type Feature, request, slice, transient } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grant } from '../core/goods';
import type { Link, Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { seeded, seedOf } from '../core/seeded';
import type { World } from '../core/world';
import { fightingOf } from '../player/strength';
import { Fight, lengthOf } from './fight';
import { sideOf } from './sides';
import type { Side } from './team';

/** Pushes: a record of the present fight, and an end before its time. */
const RECORD: Push<WarUpdateEvent> = 1101;
const END: Push<WarEndEvent> = 1102;

/** What a mode's request says of the fight that it begins. */
interface Plan {
  /** The foes; several sides come one after the other. */
  foes: Side | readonly Side[];
  /** The player's line-up, if left out. */
  own?: Side;
  /** Whether the player says when the beasts strike; if left out, against everybody but other players. */
  leads?: boolean;
  /** The fight is skipped: the request's reply is its end. */
  skips?: boolean;
  /** The fight begins with a talk: the first blow waits for `endTalk`, for so many milliseconds at most. */
  talk?: number;
  /** Fought again every day: it is over sooner, as it always is between players. */
  isBrisk?: boolean;
  /** Decides the fight's luck. If it is left out, the same teams always have the same luck. */
  seed?: number;
  /** Asked where the fight would be lost: whether luck is to be on the team's side. */
  isDue?(): boolean;
  /** Names what only one can have: see `decide`. */
  prize?: string;
  /** Takes the attempt, or refuses. A player who is in a fight already is refused before that. */
  takes?(): void;
  /** Called after each round that the player sees. */
  played?(fight: Fight): void;
  /**
   * Runs once, however the fight ends, with the side that the player has sent out. What it returns goes into the end
   * record, as in `{ rewards }`.
   */
  settle(won: boolean, left: Fight, own: Side): object | false | undefined;
}

interface Defeat {
  luck: number;
  /** Power of the strongest team that the player had shown by then. */
  power: number;
  /** Share of health that the others had left. */
  left: number;
}

const state = transient(() => ({
  battle: undefined as Battle | undefined,
  /** Defeats by monsters, under a key that tells the winners apart; the latest last. */
  defeats: new Map<number, Defeat>(),
  afterwards: new Set<(player: Player) => void>(),
  /** The strongest line-up that the player has sent out. */
  strongest: undefined as Side | undefined,
}));

/**
 * The attempts that the present fight has taken. If the server ends meanwhile, the player gets them back on the same
 * day.
 */
const taken = slice('fight', () => ({ attempts: [] as number[], day: 0 }));

/**
 * Begins a fight, as the last thing that a request does: its reply is what this returns. The records follow in their
 * time. A player who leaves, signs in again or loses the connection before the end has lost.
 */
export function startBattle(player: Player, plan: Plan): EndRecord | undefined {
  const record = state(player);
  if (isFighting(player)) throw new Refusal(Codes.fighting);
  assign(taken(player), { attempts: usedBy(player, () => plan.takes?.()), day: player.day });
  const side = plan.own ?? sideOf(player);
  const strongest = plan.own ?? strongestOf(player, side);
  const luck = plan.seed ?? luckAgainst(player, side, strongest, plan);
  const fight = new Fight(side, plan.foes, seeded(luck), plan.isBrisk);
  const battle = new Battle(player, plan, side, fight, { luck, power: powerOf(strongest) });
  if (plan.skips) return battle.finish(fight.finish());
  record.battle = battle;
  player.world.afterReply(() => battle.begin());
}

/**
 * The luck of a fight: the same teams always have the same. After a defeat a player has to grow, or to line up better;
 * neither trying again nor exchanging two heroes brings other luck. Names and faces make no difference.
 */
export const luckOf = (...sides: (Side | readonly Side[])[]): number =>
  seedOf(
    sides
      .flat()
      .map(({ fighters, beasts }) => [
        fighters.map(({ place: _, ...fighter }) => fighter).sort((a, b) => a.heroId - b.heroId),
        beasts,
      ]),
  );

/** How many defeats are remembered. */
const MOST_DEFEATS = 50;
/** How many kinds of luck are tried for a team that has grown, besides the new one and that of the defeat. */
const OTHER_TRIES = 4;
/** How many kinds of luck are tried for a team that is due to win. */
const TRIES_WHEN_DUE = 24;
const powerOf = ({ fighters }: Side): number => fighters.reduce((sum, { values }) => sum + fightingOf(values), 0);

/** Shows a line-up, and tells which one decides its luck. */
function strongestOf(player: Player, side: Side): Side {
  const record = state(player);
  if (!record.strongest || powerOf(side) > powerOf(record.strongest)) record.strongest = side;
  return record.strongest;
}

/**
 * The seed of the fight's luck. After a defeat it stays until the team has grown beyond the strongest one shown: else a
 * player could take off one piece after the other, or put them on again one by one, until luck is good. A team that has
 * grown gets other luck, but none with which it would lose earlier than before: more power must never look like less.
 */
function luckAgainst(player: Player, side: Side, strongest: Side, { foes, isBrisk, isDue }: Plan): number {
  const luck = luckOf(strongest, foes);
  const isWonWith = (luck: number) => new Fight(side, foes, seeded(luck), isBrisk).finish();
  if (isDue && !isWonWith(luck) && isDue()) {
    return Array.from({ length: TRIES_WHEN_DUE }, (_, k) => luck + k + 1).find(isWonWith) ?? luck;
  }
  const defeat = state(player).defeats.get(luckOf(foes));
  if (!defeat) return luck;
  if (powerOf(strongest) <= defeat.power) return defeat.luck;
  const comesAsFar = (luck: number) => {
    const fight = new Fight(side, foes, seeded(luck), isBrisk);
    return fight.finish() || fight.left <= defeat.left;
  };
  const others = Array.from({ length: OTHER_TRIES }, (_, k) => luck + k + 1);
  return [luck, defeat.luck, ...others].find(comesAsFar) ?? defeat.luck;
}

export function isFighting(player: Player): boolean {
  const { battle } = state(player);
  return battle !== undefined && !battle.end;
}

/** The player has heard what is said before the present fight, or has tapped it away. */
export function endTalk(player: Player): void {
  state(player).battle?.goOn();
}

/** Does something after the present request or, if the player is in a fight, once that is left: once, however often asked. */
export function whenFree(player: Player, run: (player: Player) => void): void {
  const { battle, afterwards } = state(player);
  if (battle) afterwards.add(run);
  else player.world.afterReply(() => run(player));
}

/** Ends all fights for a prize that one player has just won: the others have lost it. */
export function decide(world: World, prize: string): void {
  for (const player of world.accounts.values()) {
    const { battle } = state(player);
    if (battle && !battle.end && battle.plan.prize === prize) player.push(END, battle.finish(false));
  }
}

/** Remembers a defeat by monsters until they are beaten; one of a weaker team than before tells nothing. */
function remember({ player, plan, fight, start }: Battle, won: boolean): void {
  if (plan.seed !== undefined || fight.foes.roleid !== undefined) return;
  const { defeats } = state(player);
  const by = luckOf(plan.foes);
  const last = defeats.get(by);
  if (!won && last && last.power > start.power) return;
  defeats.delete(by);
  if (!won) defeats.set(by, { ...start, left: fight.left });
  if (defeats.size > MOST_DEFEATS) defeats.delete(defeats.keys().next().value!);
}

/** Fights a whole fight without orders, to be looked at later. */
export function fightOut(attacker: Side, defender: Side, seed: number): { won: boolean; reports: BattleRecord[] } {
  const fight = new Fight(attacker, defender, seeded(seed));
  const reports = fight.opening();
  for (let round = fight.round(); round; round = fight.round()) reports.push(round);
  const won = fight.won!;
  return { won, reports: [...reports, { type: Records.end, result: won ? Ends.won : Ends.lost }] };
}

/** Milliseconds in which the foes' leader leaps into the fight after a talk. */
const ARRIVAL_TIME = 200;

/** A fight that a player watches. One record is always in hand there: a second one would make it hurry. */
class Battle {
  end?: EndRecord;
  private readonly link?: Link;
  /** Sent last: it plays when the one before is over, which is at `#due`. */
  private next?: RoundRecord;
  private due = 0;
  private stop?: () => void;
  private isTalking = false;

  constructor(
    readonly player: Player,
    readonly plan: Plan,
    readonly side: Side,
    readonly fight: Fight,
    /** What there is to remember if it is lost. */
    readonly start: Omit<Defeat, 'left'>,
  ) {
    this.link = player.link;
    fight.own.isAuto = !(plan.leads ?? fight.foes.roleid === undefined);
  }

  begin(): void {
    const { player, plan, fight } = this;
    const [header, entrance, wait] = fight.opening();
    player.push(RECORD, header);
    player.push(RECORD, entrance);
    this.next = wait as RoundRecord;
    this.due = player.world.now() + lengthOf(entrance as RoundRecord);
    if (plan.talk) {
      // All fighters have run in long before the fight is over, so nobody has to wait for them again.
      this.due += lengthOf(this.next);
      this.isTalking = true;
      this.stop = player.world.after(plan.talk, () => this.goOn());
    } else {
      player.push(RECORD, wait);
      this.schedule();
    }
  }

  /** The talk is over. */
  goOn(): void {
    if (!this.isTalking || this.end) return;
    this.isTalking = false;
    this.stop?.();
    this.due = Math.max(this.due, this.player.world.now() + ARRIVAL_TIME);
    this.schedule();
  }

  /** Settles the fight, once. */
  finish(won: boolean): EndRecord {
    this.stop?.();
    this.player.memory?.concerns(this.player);
    taken(this.player).attempts = [];
    remember(this, won);
    this.end = { type: Records.end, result: won ? Ends.won : Ends.lost, ...(!won && lossOf(this.fight)) };
    assign(this.end, this.plan.settle(won, this.fight, this.side) || undefined);
    return this.end;
  }

  private schedule(): void {
    const { world } = this.player;
    this.stop = world.after(this.due - world.now(), () => this.beat());
  }

  /** The last record begins to play: time for the next. */
  private beat(): void {
    const { player, fight } = this;
    if (player.link !== this.link) {
      this.finish(false);
      return;
    }
    const round = fight.round();
    if (round) {
      player.push(RECORD, round);
      this.plan.played?.(fight);
      this.due += lengthOf(this.next!);
      this.next = round;
      this.schedule();
    } else {
      const end = this.finish(fight.won!);
      // Totals come first.
      player.world.sendTold();
      player.push(RECORD, end);
    }
  }
}

/** Tells how near the fight was, for players who haven't seen it. */
const lossOf = ({ left, own }: Fight) => ({
  left: Math.ceil(100 * left),
  dealt: Math.round(own.fighters.reduce((sum, { dealt }) => sum + dealt, 0)),
});

/** Takes the player out of the fight, which is lost if it isn't over. Returns the calls that waited for its end. */
function leave(player: Player): ((player: Player) => void)[] {
  const record = state(player);
  if (!record.battle?.end) record.battle?.finish(false);
  record.battle = undefined;
  const waiting = [...record.afterwards];
  record.afterwards.clear();
  return waiting;
}

export const battleFeature = {
  requests: {
    /** A beast strikes */
    WAR_MAIN_SKILL: request({ skillId: id }, (player, { skillId }) => {
      const { battle } = state(player);
      if (!battle || battle.end) throw new Refusal(Codes.fightOver);
      if (battle.fight.own.isAuto) throw new Refusal(Codes.castsAlone);
      const { fight } = battle;
      const beast = fight.own.beasts.find((beast) => beast?.id === skillId);
      if (!beast) throw new Refusal(Codes.missing);
      if (fight.isResting(beast)) throw new Refusal(Codes.casting);
      if (!fight.canPay(beast)) throw new Refusal(Codes.noEnergy);
      fight.cast(beast);
    }),
    /** Shows the end at once. Where it was already on its way, it comes again */
    WAR_PASS: request({}, (player) => {
      // Nobles may do it from their third rank on, wherever they are.
      if (!allowance(player, Attempts.skipping)) requireOpen(player, Functions.skipping);
      const { battle } = state(player);
      if (!battle) throw new Refusal(Codes.fightOver);
      const end = battle.end ?? battle.finish(battle.fight.finish());
      player.world.afterReply(() => player.push(END, end));
    }),
    /** What is done to some bosses counts also when the player leaves: tells what it has brought */
    WAR_EXIT: request({}, (player) => {
      const { battle } = state(player);
      const isOn = battle && !battle.end;
      for (const run of leave(player)) player.world.afterReply(() => run(player));
      const rewards = isOn && battle.end?.rewards;
      return rewards ? { rewards } : undefined;
    }),
  },
  // A client that has signed in again knows nothing of the fight: it is left, and its attempts are given back.
  entered(player) {
    leave(player);
    const { attempts, day } = taken(player);
    taken(player).attempts = [];
    if (day !== player.day) return;
    grant(player, attempts.map((type) => `[permission:${type}:1]`).join(';'));
  },
} satisfies Feature;
