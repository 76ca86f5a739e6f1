/*
 * Lets a client set up both sides of a battle as text, runs the battle, and reports the damage and
 * healing of each fighter. The reader `side` turns the text into a `Side` and refuses what is
 * malformed or unknown, so that the later table lookups find their rows. `startBattle` then fights
 * it out and hands both teams to `settle`, which pushes the totals. A second request tells the
 * values of a single hero or monster without a fight.
 */
import { Fighters, type FighterTotals } from '../../src/battle/records';
import type { MoniZhdChangeEvent } from '../../src/battle/simulator/MoniZhdEvents';
import type { MonsterGroupVo } from '../../src/battle/tables';
import { SECOND } from '../../src/engine/units';
import type { MonsterVo } from '../../src/player/hero/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { LAST_FRONT } from '../../src/player/lineUp/rules';
import { id, type Kind, optional, readBody, text, within } from '../core/body';
import { type Feature, request } from '../core/feature';
import type { Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { toldValues } from '../player/heroes';
import { valuesOf } from '../player/strength';
import { startBattle } from './battles';
import { monsters, squad, valuesOfMonster } from './sides';
import type { Side, Team } from './team';
import type { Fighter } from './unit';

// The battle simulator: testers set up two sides, and see what each fighter has done.

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
const monsterRows = rows<Row<typeof MonsterVo>>('monster_list');
const groups = rows<Row<typeof MonsterGroupVo>>('monster_group');

const TOTALS: Push<MoniZhdChangeEvent> = 1122;

/** Kinds of entries that a side can be made of. */
const [HEROES, MONSTERS, GROUPS] = [0, 1, 2];
const MOST_GROUPS = 3;

/**
 * Returns the id unchanged, so that it can wrap an id where it is used. Callers further on read
 * the row without checking, and rely on this refusal.
 */
function known(kind: number, id: number): number {
  const table = kind === HEROES ? heroRows : kind === MONSTERS ? monsterRows : groups;
  if (!table.find(id)) throw new Refusal(Codes.missing);
  return id;
}

const kind = within(HEROES, GROUPS);
const place = within(1, 24);
/** 0 stands for level 1. */
const level = within(0, 999);

/**
 * Reads a side. "1:101;3:105;" are fighters with their places. "3001;3002;" are groups, which come one after the other.
 */
const side: Kind<Side> = (value) => {
  // `Object` turns null into an empty object, which `readBody` refuses like any other incomplete
  // side.
  const sent = readBody({ type: kind, level: optional(level, 1), army: text }, Object(value));
  // The text ends with a semicolon, so splitting leaves an empty last piece, which is dropped. A
  // lone ";" leaves nothing and is refused.
  const entries = sent.army.split(';').filter(Boolean);
  if (!entries.length) throw new Refusal(Codes.malformed);
  if (sent.type === GROUPS) {
    if (entries.length > MOST_GROUPS) throw new Refusal(Codes.malformed);
    // The first group keeps its places and gives the side its name, level and portrait. Fighters
    // of the others are numbered on from `LAST_FRONT` in one sequence, as the groups' own places
    // would clash.
    const [first, ...others] = entries.map((group) => monsters(known(GROUPS, id(group))));
    const waiting = others.flatMap(({ fighters }) => fighters);
    return {
      ...first,
      fighters: [...first.fighters, ...waiting.map((one, k) => ({ ...one, place: LAST_FRONT + 1 + k }))],
    };
  }
  const members = entries.map((entry) => {
    const [at, who] = entry.split(':');
    return { place: place(at), id: known(sent.type, id(who)), level: sent.level || 1 };
  });
  // Each place may have only one fighter, as hundreds would hold up everybody.
  if (new Set(members.map(({ place }) => place)).size < members.length) throw new Refusal(Codes.malformed);
  return sent.type === MONSTERS ? squad(members) : heroesOf(members);
};

/**
 * Needs at least one member, which `side` has made sure of. The first one sent, whatever its
 * place, gives the side its name, level and portrait.
 */
function heroesOf(members: { place: number; id: number; level: number }[]): Side {
  const [{ id, level }] = members;
  const fighters = members.map(({ place, id: heroId, level }): Fighter => {
    return { type: Fighters.hero, heroId, level, place, values: valuesOf({ heroId, level }) };
  });
  return { name: heroRows.find(id)!.name, level, pictureId: id, beasts: [], fighters };
}

/**
 * Lists all fighters of a team, with zeros for those who never got to strike or heal. The type is
 * turned round for the client: a hero is told as 0.
 */
const totalsOf = ({ fighters }: Team, seconds: number): FighterTotals[] =>
  fighters.map(({ type, heroId, dealt, healed }) => ({
    heroId,
    type: type ? 0 : 1,
    dmg: dealt,
    dmgSec: Math.round(dealt / seconds),
    rehp: healed,
  }));

export const simulatorFeature = {
  requests: {
    WAR_MONIZHD: request({ atkFighter: side, defFighter: side }, (player, { atkFighter, defFighter }) =>
      startBattle(player, {
        own: atkFighter,
        foes: defFighter,
        settle(_won, { own, foes, ms }) {
          // Rounded before the totals are made, so that damage per second fits the time the client
          // is told: 44,600 ms count as 45 seconds, and 9,000 damage gives 200.
          const totalTime = Math.round(ms / SECOND);
          player.push(TOTALS, {
            totalTime,
            atkResInfo: totalsOf(own, totalTime),
            defResInfo: totalsOf(foes, totalTime),
          });
        },
      }),
    ),

    /** The values of one fighter. */
    WAR_MONIZHDHEROCHAX: request({ heroid: id, level, type: kind }, (_player, { heroid, level, type }) => {
      // A hero's level 0 is raised to 1 here. A monster's values are scaled from the level of its
      // row: asked at 10 when the row says 20, it has half its power and health.
      const values =
        type === HEROES
          ? valuesOf({ heroId: known(HEROES, heroid), level: Math.max(1, level) })
          : valuesOfMonster(known(MONSTERS, heroid), level);
      // The values go out under their own names and under those the client is told, such as both
      // `att` and `atk`. `level` comes last, so the level asked for wins.
      return { ...values, ...toldValues(values), level };
    }),
  },
} satisfies Feature;
