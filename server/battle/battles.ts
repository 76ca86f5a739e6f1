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
import { seeded } from '../core/seeded';
import type { World } from '../core/world';
import { Fight, lengthOf } from './fight';
import { sideOf } from './sides';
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
  /** A name for what only one player can win: see `decide`. */
  prize?: string;
  /** Takes the attempt, or refuses. It isn't called for a player who is still in another fight. */
  takes?(): void;
  /** Called after each round that the player sees. */
  played?(fight: Fight): void;
  /** Runs once, however the fight ends. The fields that it returns go into the end record, as in `{ rewards }`. */
  settle(won: boolean, left: Fight): object | false | undefined;
}

const state = transient(() => ({
  battle: undefined as Battle | undefined,
  afterwards: new Set<(player: Player) => void>(),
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
  const luck = seeded(player.world.between(0, 2 ** 32 - 1));
  const fight = new Fight(plan.own ?? sideOf(player), plan.foes, luck, plan.isBrisk);
  const battle = new Battle(player, plan, fight);
  if (plan.skips) return battle.finish(fight.finish());
  record.battle = battle;
  player.world.afterReply(() => battle.begin());
}

export function isFighting(player: Player): boolean {
  const { battle } = state(player);
  return battle !== undefined && !battle.end;
}

/** Ends the talk before the present fight: the player has heard it, or has tapped it away. */
export function endTalk(player: Player): void {
  state(player).battle?.resume();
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
    readonly fight: Fight,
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
      this.stop = player.world.after(plan.talk, () => this.resume());
    } else {
      player.push(RECORD, wait);
      this.schedule();
    }
  }

  /** Goes on with the fight when the talk is over. */
  resume(): void {
    if (!this.isTalking || this.end) return;
    this.isTalking = false;
    this.stop?.();
    this.due = Math.max(this.due, this.player.world.now() + ARRIVAL_TIME);
    this.schedule();
  }

  /** Settles the fight, once. */
  finish(won: boolean): EndRecord {
    this.stop?.();
    saved(this.player).attempts = [];
    this.end = { type: Records.end, result: won ? Ends.won : Ends.lost };
    assign(this.end, this.plan.settle(won, this.fight) || undefined);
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
    /** The player leaves the fight. */
    WAR_EXIT: request({}, (player) => {
      for (const run of leave(player)) player.world.afterReply(() => run(player));
    }),
  },
  // A client that has signed in again knows nothing of the fight, so the player loses it. If the server has ended during
  // the fight, the attempts come back.
  entered(player) {
    leave(player);
    const { attempts, day } = saved(player);
    saved(player).attempts = [];
    if (day !== player.day) return;
    grant(player, attempts.map((type) => `[permission:${type}:1]`).join(';'));
  },
} satisfies Feature;
