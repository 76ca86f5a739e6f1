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
import { Fight, lengthOf } from './fight';
import { powerOf, sideOf } from './sides';
import type { Side } from './team';

/** Pushes of the present fight: its next record, and an end before its time. */
const RECORD: Push<WarUpdateEvent> = 1101;
const END: Push<WarEndEvent> = 1102;

/** What a request says about the fight that it begins. */
interface Plan {
  /** The foes. Several sides are waves, which come one after the other. */
  foes: Side | readonly Side[];
  /** The side that fights for the player. By default it is the line-up. */
  own?: Side;
  /** Whether the player decides when the beasts strike. By default that is so except against other players. */
  leads?: boolean;
  /** The fight is skipped: the request's reply is its end. */
  skips?: boolean;
  /** Most milliseconds of the talk before the fight. The first blow waits for its end, which `endTalk` tells. */
  talk?: number;
  /** Makes the fight shorter, for fights that players repeat every day. Fights between players are always short. */
  isBrisk?: boolean;
  /** Decides the fight's luck. By default the same teams always have the same luck. */
  seed?: number;
  /** Asked when the fight would be lost. Returns whether the team is due to win, so that luck has to be on its side. */
  isDue?(): boolean;
  /** A name for what only one player can win: see `decide`. */
  prize?: string;
  /** Takes the attempt, or refuses. It isn't called for a player who is still in another fight. */
  takes?(): void;
  /** Called after each round that the player sees. */
  played?(fight: Fight): void;
  /**
   * Runs once, however the fight ends. `own` is the side that the player has sent out. The fields that it returns go
   * into the end record, as in `{ rewards }`.
   */
  settle(won: boolean, left: Fight, own: Side): object | false | undefined;
}

interface Defeat {
  luck: number;
  /** Power of the strongest line-up that the player had sent out before the fight was lost. */
  power: number;
  /** Share of their health that the foes had left. */
  left: number;
}

const state = transient(() => ({
  battle: undefined as Battle | undefined,
  /** The last defeats by monsters, the latest last. The key stands for the monsters. */
  defeats: new Map<number, Defeat>(),
  afterwards: new Set<(player: Player) => void>(),
  /** The strongest line-up that the player has sent out. */
  strongest: undefined as Side | undefined,
}));

/**
 * The attempts that the present fight has taken. If the server ends during the fight, the player gets them back on the
 * same day.
 */
const saved = slice('fight', () => ({ attempts: [] as number[], day: 0 }));

/**
 * Begins a fight. A request does this last and returns the result as its reply. The records follow in their time. A
 * player who leaves, signs in again or loses the connection before the end has lost.
 */
export function startBattle(player: Player, plan: Plan): EndRecord | undefined {
  const record = state(player);
  if (isFighting(player)) throw new Refusal(Codes.fighting);
  assign(saved(player), { attempts: usedBy(player, () => plan.takes?.()), day: player.day });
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
 * The seed of a fight's luck. It is the same for the same teams, so trying again doesn't change the luck. Nor does
 * exchanging two heroes, or another name or portrait. After a defeat, a player has to grow or choose other heroes.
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
/** How many other seeds are tried for a team that has grown, besides its own and that of its defeat. */
const OTHER_TRIES = 4;
/** How many other seeds are tried for a team that is due to win. */
const TRIES_WHEN_DUE = 24;
/**
 * Rounds by which a beast may strike late. While players watch, the client orders each strike one round late, and a slow
 * line or the player's own hand takes longer. A team that is due should win in each case.
 */
const DELAYS = [1, 0, 2];

/** Remembers the line-up if it is the strongest so far, and returns the strongest. That one decides the luck. */
function strongestOf(player: Player, side: Side): Side {
  const record = state(player);
  if (!record.strongest || powerOf(side) > powerOf(record.strongest)) record.strongest = side;
  return record.strongest;
}

/**
 * The seed of the fight's luck. After a defeat it stays the same until the team is stronger than the strongest one so
 * far. Otherwise a player could take off one piece after the other until the luck is good. A team that has grown gets
 * another seed, but none with which it does worse than before: more power must never look like less.
 */
function luckAgainst(player: Player, side: Side, strongest: Side, { foes, isBrisk, isDue, skips }: Plan): number {
  const luck = luckOf(strongest, foes);
  const defeat = state(player).defeats.get(luckOf(foes));
  const delays = skips ? [0] : DELAYS;
  const winsWith = (luck: number, count = delays.length) =>
    luck !== defeat?.luck &&
    delays.slice(0, count).every((delay) => new Fight(side, foes, seeded(luck), isBrisk).finish(delay));
  if (isDue && !winsWith(luck) && isDue()) {
    const others = Array.from({ length: TRIES_WHEN_DUE }, (_, k) => luck + k + 1);
    return others.find((luck) => winsWith(luck)) ?? others.find((luck) => winsWith(luck, 1)) ?? luck;
  }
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

/** Ends the talk before the present fight: the player has heard it, or has tapped it away. */
export function endTalk(player: Player): void {
  state(player).battle?.goOn();
}

/**
 * Runs something after the present request. While the player is in a fight, `run` waits until the player has left the
 * fight. The same function runs only once, however often it is handed in.
 */
export function whenFree(player: Player, run: (player: Player) => void): void {
  const { battle, afterwards } = state(player);
  if (battle) afterwards.add(run);
  else player.world.afterReply(() => run(player));
}

/** Ends the fights of all others for a prize that one player has just won. They have lost. */
export function decide(world: World, prize: string): void {
  for (const player of world.accounts.values()) {
    const { battle } = state(player);
    if (battle && !battle.end && battle.plan.prize === prize) player.push(END, battle.finish(false));
  }
}

/**
 * Remembers a defeat by monsters until the player beats them. A defeat with a weaker team than before isn't remembered.
 */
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

/** Fights a whole fight without orders, for players who watch it later. */
export function fightOut(attacker: Side, defender: Side, seed: number): { won: boolean; reports: BattleRecord[] } {
  const fight = new Fight(attacker, defender, seeded(seed));
  const reports = fight.opening();
  for (let round = fight.round(); round; round = fight.round()) reports.push(round);
  const won = fight.won!;
  return { won, reports: [...reports, { type: Records.end, result: won ? Ends.won : Ends.lost }] };
}

/** Milliseconds that the foes' leader takes to leap into the fight after a talk. */
const ARRIVAL_TIME = 200;

/** A fight that a player watches. The client always has one record in hand: with a second one it would hurry. */
class Battle {
  end?: EndRecord;
  private readonly link?: Link;
  /** The record that was sent last. It begins to play at `due`, when the one before is over. */
  private next?: RoundRecord;
  private due = 0;
  private stop?: () => void;
  private isTalking = false;

  constructor(
    readonly player: Player,
    readonly plan: Plan,
    readonly side: Side,
    readonly fight: Fight,
    /** What to remember if the fight is lost. */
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
      // All fighters have run in before the talk is over, so the first round doesn't wait for them.
      this.due += lengthOf(this.next);
      this.isTalking = true;
      this.stop = player.world.after(plan.talk, () => this.goOn());
    } else {
      player.push(RECORD, wait);
      this.schedule();
    }
  }

  /** Goes on with the fight when the talk is over. */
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
    saved(this.player).attempts = [];
    remember(this, won);
    this.end = { type: Records.end, result: won ? Ends.won : Ends.lost, ...(!won && lossOf(this.fight)) };
    assign(this.end, this.plan.settle(won, this.fight, this.side) || undefined);
    return this.end;
  }

  private schedule(): void {
    const { world } = this.player;
    this.stop = world.after(this.due - world.now(), () => this.beat());
  }

  /** The last record begins to play, so the next one is sent. */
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
      // New totals of goods have to arrive before the end.
      player.world.sendTold();
      player.push(RECORD, end);
    }
  }
}

/** Tells players who haven't watched the fight how near they were to winning. */
const lossOf = ({ left, own }: Fight) => ({
  left: Math.ceil(100 * left),
  dealt: Math.round(own.fighters.reduce((sum, { dealt }) => sum + dealt, 0)),
});

/** Takes the player out of the fight, which is lost if it isn't over. Returns the functions that waited for its end. */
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
    /** A beast strikes. */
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
    /** Ends the fight at once. If it has ended already, its end is sent again. */
    WAR_PASS: request({}, (player) => {
      // Nobles may skip fights from their third rank on, even where others can't yet.
      if (!allowance(player, Attempts.skipping)) requireOpen(player, Functions.skipping);
      const { battle } = state(player);
      if (!battle) throw new Refusal(Codes.fightOver);
      const end = battle.end ?? battle.finish(battle.fight.finish());
      player.world.afterReply(() => player.push(END, end));
    }),
    /** The player leaves the fight. Some bosses pay for the damage done so far: the answer tells those rewards. */
    WAR_EXIT: request({}, (player) => {
      const { battle } = state(player);
      const isOn = battle && !battle.end;
      for (const run of leave(player)) player.world.afterReply(() => run(player));
      const rewards = isOn && battle.end?.rewards;
      return rewards ? { rewards } : undefined;
    }),
  },
  // A client that has signed in again knows nothing of the fight: the player leaves it, and gets the attempts back.
  entered(player) {
    leave(player);
    const { attempts, day } = saved(player);
    saved(player).attempts = [];
    if (day !== player.day) return;
    grant(player, attempts.map((type) => `[permission:${type}:1]`).join(';'));
  },
} satisfies Feature;
