import { succession } from '../../src/config/succession';
import type { BattleVo } from '../../src/mainscene/campaign/tables';
import { LAST_FRONT, strengthAgainst } from '../../src/player/lineUp/rules';
import { type Feature, request, slice } from '../core/feature';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { succeed } from '../growth/succession';
import { formationInUse, formationsTold, useFormation } from '../player/formations';
import { type Hero, heroes, lineUp, tellLineUp } from '../player/heroes';
import { orderBy } from '../player/lineUp';
import { wornBy } from '../player/pieces';
import { fightingOf, valuesOf } from '../player/strength';
import { gradeOf, heroRules } from '../player/training';

// Players may exchange heroes, or just their places, to beat a single boss. After the victory they are offered the
// line-up that they had before. If they lose elsewhere with the new one, they are offered it there, too.

const stages = rows<Row<typeof BattleVo>>('wf_battle');

interface LineUp {
  /** Places, by the heroes' own ids. */
  places: Map<number, number>;
  formation: number;
}

const none = (): LineUp => ({ places: new Map(), formation: 0 });
const saved = slice('usualLineUp', () => ({
  usual: none(),
  /** The line-up that was made only for a boss, as long as the player keeps it. */
  special: none(),
}));

const lineUpNow = (player: Player): LineUp => ({
  places: new Map(lineUp(player).map(({ id, teamPos }) => [id, teamPos])),
  formation: formationInUse(player),
});

const frontOf = ({ places }: LineUp): [id: number, place: number][] =>
  [...places].filter(([, place]) => place <= LAST_FRONT).sort(([a], [b]) => a - b);
/** Whether two line-ups have the same heroes on the field and the same formation. The places don't matter. */
const isSame = (one: LineUp, other: LineUp): boolean =>
  one.formation === other.formation &&
  String(frontOf(one).map(([id]) => id)) === String(frontOf(other).map(([id]) => id));
/** Whether the heroes also stand in the same places. */
const isEqual = (one: LineUp, other: LineUp): boolean =>
  one.formation === other.formation && String(frontOf(one)) === String(frontOf(other));

/** The heroes of a line-up in their places, if the player still has all of them and none guards a city. */
function heroesIn(player: Player, { places }: LineUp): Hero[] | undefined {
  const known = [...places].flatMap(([id, teamPos]) => ({ ...heroes(player).get(id)!, teamPos }));
  const isWhole = known.length > 0 && known.every(({ id, defCity }) => id && !defCity);
  return isWhole && known.length === lineUp(player).length ? known : undefined;
}

/** Whether the foes of the player's stage are stronger against the usual line-up than against the present one. */
function isWorse(player: Player): boolean {
  const { usual } = saved(player);
  const { weakness } = stages.find(player.dungeonId)!;
  const then = orderBy(player, heroesIn(player, usual) ?? [], usual.formation);
  const now = orderBy(player, lineUp(player), formationInUse(player));
  return strengthAgainst(then, weakness) > strengthAgainst(now, weakness);
}

/** Which heroes would come back, each with the hero who leaves for them. */
function exchanges(player: Player): [coming: Hero, leaving: Hero][] {
  const { usual } = saved(player);
  const leaving = lineUp(player).filter(({ id }) => !usual.places.has(id));
  const coming = [...usual.places.keys()]
    .flatMap((id) => heroes(player).get(id) ?? [])
    .filter(({ teamPos }) => !teamPos);
  return coming.map((hero, k) => [hero, leaving[k]]);
}

/** Whether the line-up would be weaker with the usual heroes, though these get the growth of those who leave. */
function isWeaker(player: Player): boolean {
  const gains = exchanges(player).map(([coming, leaving]) => {
    const worn = wornBy(player, leaving.id);
    const [heirs] = succession(coming, leaving, heroRules.trainingLimits(gradeOf(coming), player.level));
    return fightingOf(valuesOf({ ...coming, ...heirs }, worn)) - fightingOf(valuesOf(leaving, worn));
  });
  return gains.reduce((sum, gain) => sum + gain, 0) < 0;
}

/** Whether the player still has the line-up that was made for a boss. */
function keepsSpecial(player: Player): boolean {
  const { usual, special } = saved(player);
  const now = lineUpNow(player);
  // If only places were changed, every further change makes another line-up.
  return isSame(special, usual) ? isEqual(now, special) : isSame(now, special);
}

/** Remembers the line-up that begins a fight against the boss of its stage. */
export function noteLineUp(player: Player): void {
  const state = saved(player);
  const now = lineUpNow(player);
  const isSpecial = !isEqual(now, state.usual) && heroesIn(player, state.usual) && isWorse(player);
  if (isSpecial) state.special = now;
  else if (!keepsSpecial(player)) Object.assign(state, { usual: now, special: none() });
}

/** Whether the player has a line-up for a boss, and would do as well elsewhere with the usual one. */
const isForBoss = (player: Player): boolean =>
  keepsSpecial(player) && !!heroesIn(player, saved(player).usual) && !isWeaker(player);

/**
 * What the client knows of the usual line-up. `missesUsual` is true if the campaign should go on with it: the boss is
 * beaten, and other heroes or another formation would come back.
 */
export function usualTold(player: Player): { isForBoss: boolean; missesUsual: boolean } {
  const { usual, special } = saved(player);
  const isSpecial = isForBoss(player);
  return { isForBoss: isSpecial, missesUsual: isSpecial && !isSame(special, usual) && !isWorse(player) };
}

export const usualLineUpFeature = {
  loginReply: usualTold,
  requests: {
    /** Puts the usual heroes back. They get the growth and equipment of those who leave. */
    FORMATION_BACK: request({}, (player) => {
      const { usual } = saved(player);
      if (!isForBoss(player)) throw new Refusal(Codes.missing);
      for (const [{ id }, { teamPos }] of exchanges(player)) succeed(player, id, teamPos);
      for (const [id, place] of usual.places) heroes(player).get(id)!.teamPos = place;
      useFormation(player, usual.formation);
      saved(player).special = none();
      player.world.notify('linedUp', player);
      tellLineUp(player);
      return formationsTold(player);
    }),
  },
} satisfies Feature;
