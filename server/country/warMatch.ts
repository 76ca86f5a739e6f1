import type { BattleRecord } from '../../src/battle/records';
import { MAIN } from '../../src/config/growth';
import { fightOut } from '../battle/battles';
import { Fight } from '../battle/fight';
import { sideOf } from '../battle/sides';
import type { Side, Team } from '../battle/team';
import type { Player } from '../core/player';
import { seeded } from '../core/seeded';
import type { Zone } from '../core/world';
import { Neighbour, powerOf } from '../people/neighbours';

// A match between two countries is a row of duels. The winner of a duel stays and gets back most of the lost health.
// The loser is out.

/** The share of the lost health that the winner gets back. */
const RECOVERED_PART = 0.7;
/** Milliseconds between two duels, for what the client shows then. The client adds a pause of its own. */
const DUEL_PAUSE = 7200;

/** A person who fights in the war, as they were on that evening. */
interface Champion {
  pid: number;
  name: string;
  picture: number;
  level: number;
  fighting: number;
  countryId: number;
  side: Side;
}

const championOf = (player: Player, side: Side): Champion => ({
  pid: player.pid,
  name: player.name,
  picture: player.pictureId,
  level: player.level,
  fighting: powerOf(player),
  countryId: player.zone.id,
  side,
});

/**
 * Prepares these people for their duels, in their order. Only the first neighbour gets a real line-up, as growing one
 * for each would keep all players waiting. The others fight with their own heroes. These get the values of that
 * line-up, adjusted to each neighbour's power.
 */
function championsOf(people: readonly Player[]): Champion[] {
  const model = people.find((person): person is Neighbour => person instanceof Neighbour);
  const drill = model && sideOf(model);
  return people.map((person) =>
    championOf(
      person,
      person instanceof Neighbour && person !== model
        ? likeness(person, drill!, person.power / model!.power)
        : sideOf(person),
    ),
  );
}

function likeness({ name, level, pictureId, pid, team }: Neighbour, { fighters, beasts }: Side, share: number): Side {
  return {
    name,
    level,
    pictureId,
    roleid: pid,
    beasts,
    fighters: fighters.flatMap((fighter, k) => {
      if (!team[k]) return [];
      const values = { ...fighter.values };
      for (const key of MAIN) values[key] = Math.round(values[key] * share);
      return [{ ...fighter, heroId: team[k], values }];
    }),
  };
}

interface Deeds {
  dmg: number;
  /** How many duels the champion has won in a row, this duel included. */
  killNum: number;
}
/** A champion's part in a duel, as it is saved. */
interface Stand extends Deeds {
  /** Index among the country's champions. */
  place: number;
  /** Health of the champion's heroes at the start, if they have fought a duel before. */
  health?: number[];
}
interface Corner extends Deeds {
  champion: Champion;
  /** The champion's heroes, with the wounds of earlier duels. */
  side: Side;
}
interface Duel<C> {
  atk: C;
  def: C;
  won: boolean;
  seed: number;
  runTime: number;
}

const damageOf = (team: Team): number => Math.round(team.fighters.reduce((sum, { dealt }) => sum + dealt, 0));

/** The health with which a winner goes on: what is left, and most of what was lost. */
const rested = ({ fighters }: Team): number[] => fighters.map(({ hp, maxHp }) => hp + RECOVERED_PART * (maxHp - hp));
const wounded = (side: Side, health?: number[]): Side =>
  health ? { ...side, fighters: side.fighters.map((fighter, k) => ({ ...fighter, hp: health[k] })) } : side;

/** What is saved of a match. */
export interface MatchRecord {
  /** The champions of both countries, in the order in which they fight. */
  champions: [Champion[], Champion[]];
  duels: Duel<Stand>[];
  won: boolean;
}

/** How many duels are fought in one step. */
const AT_ONCE = 8;

/**
 * Fights a match in steps. A step prepares the champions of a country, or fights some duels. In one go, the match would
 * keep everybody on the server waiting.
 */
export function* fightMatch(
  attackers: readonly Player[],
  defenders: readonly Player[],
  random: () => number,
): Generator<undefined, MatchRecord> {
  const champions: MatchRecord['champions'] = [championsOf(attackers), []];
  yield;
  champions[1] = championsOf(defenders);
  yield;
  const duels: Duel<Stand>[] = [];
  const fresh = ({ side }: Champion, place: number) => ({
    side,
    place,
    health: undefined as number[] | undefined,
    wins: 0,
  });
  const [own, foes] = champions.map((all) => all.map(fresh));
  while (own.length && foes.length) {
    const [one, other] = [own[0], foes[0]];
    const seed = Math.floor(random() * 2 ** 32);
    const fight = new Fight(wounded(one.side, one.health), wounded(other.side, other.health), seeded(seed));
    const won = fight.finish();
    const [winner, team] = won ? [one, fight.own] : [other, fight.foes];
    winner.wins++;
    duels.push({
      atk: { place: one.place, health: one.health, dmg: damageOf(fight.own), killNum: one.wins },
      def: { place: other.place, health: other.health, dmg: damageOf(fight.foes), killNum: other.wins },
      won,
      seed,
      runTime: fight.ms + DUEL_PAUSE,
    });
    winner.health = rested(team);
    (won ? foes : own).shift();
    if (duels.length % AT_ONCE === 0) yield;
  }
  return { champions, duels, won: own.length > 0 };
}

export class Match {
  readonly duels: readonly Duel<Corner>[];
  /** Pid of the champion with the most damage. */
  readonly mvp: number;

  constructor(
    readonly atk: Zone,
    readonly def: Zone,
    readonly record: MatchRecord,
  ) {
    const corners = (k: number) => (stand: Stand) => {
      const champion = record.champions[k][stand.place];
      return { ...stand, champion, side: wounded(champion.side, stand.health) };
    };
    const [own, foe] = [corners(0), corners(1)];
    this.duels = record.duels.map((duel) => ({ ...duel, atk: own(duel.atk), def: foe(duel.def) }));
    this.mvp = [...this.feats()].sort(([, a], [, b]) => b.dmg - a.dmg)[0]?.[0] ?? 0;
  }

  get champions(): readonly [Champion[], Champion[]] {
    return this.record.champions;
  }
  get winner(): Zone {
    return this.record.won ? this.atk : this.def;
  }

  /** The damage and victories of everybody, by pid. */
  feats(): Map<number, { champion: Champion; dmg: number; kill: number }> {
    const all = new Map<number, { champion: Champion; dmg: number; kill: number }>();
    for (const { atk, def, won } of this.duels) {
      for (const { champion, dmg } of [atk, def]) {
        const feat = all.get(champion.pid) ?? { champion, dmg: 0, kill: 0 };
        feat.dmg += dmg;
        feat.kill += Number(champion === (won ? atk : def).champion);
        all.set(champion.pid, feat);
      }
    }
    return all;
  }

  /** The records of a duel, for players who watch it. */
  reportOf(duel: number): BattleRecord[] | undefined {
    const shown = this.duels[duel];
    return shown && fightOut(shown.atk.side, shown.def.side, shown.seed).reports;
  }
}
