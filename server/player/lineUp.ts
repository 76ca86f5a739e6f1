/*
 * Answers the requests that put heroes into places, let them change places, and raise or choose a
 * formation. The hero's own `teamPos` holds the place: 0 is outside, places up to LAST_FRONT are
 * the front, and higher ones the reserve. The requests that move heroes run all their checks
 * before they change a place, so a refusal leaves the line-up as it was. Once the places are
 * settled, they notify `linedUp`.
 */
import { Functions } from '../../src/config/functions';
import { upTo } from '../../src/engine/count';
import { frontGates, LAST_FRONT, LAST_RESERVE, reserveGates } from '../../src/player/lineUp/rules';
import { id, within } from '../core/body';
import { type Feature, request } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { formationsTold, openFormation, raiseFormation, useFormation } from './formations';
import { type Hero, heroOf, lineUp, sendHero, sendLineUp } from './heroes';

const heroAt = (player: Player, pos: number): Hero | undefined => lineUp(player).find(({ teamPos }) => teamPos === pos);

/**
 * The open gates give a number, not particular places: with three open, three heroes can stand in
 * the front.
 */
const frontRoom = (player: Player): number => frontGates.filter((fun) => isOpen(player, fun)).length;

/** The places that heroes can fill, the front first. */
export const openPlaces = (player: Player): number[] => [
  ...upTo(frontRoom(player)),
  ...Object.keys(reserveGates)
    .map(Number)
    .filter((pos) => isOpen(player, reserveGates[pos])),
];

/** Refuses if no further hero may stand in that empty place. */
function checkRoom(player: Player, pos: number): void {
  if (pos > LAST_FRONT) {
    requireOpen(player, reserveGates[pos]);
    return;
  }
  // Counts heroes instead of looking at `pos`, because the front gates limit only how many stand
  // there.
  if (lineUp(player).filter(({ teamPos }) => teamPos <= LAST_FRONT).length >= frontRoom(player)) {
    throw new Refusal(Codes.frontFull);
  }
}

/**
 * Starts at 1, because 0 as `teamPos` means outside the line-up.
 */
const place = within(1, LAST_RESERVE);

/** Puts a hero from outside the line-up into a place. The hero who stood there leaves, and hands over the equipment. */
function join(player: Player, heroPid: number, pos: number): Hero {
  requireOpen(player, Functions.lineUp);
  const hero = heroOf(player, heroPid);
  const before = heroAt(player, pos);
  if (hero.teamPos) throw new Refusal(Codes.sameKind);
  if (hero.defCity) throw new Refusal(Codes.onGuard);
  // The hero who leaves doesn't count, so another copy of the same hero can take over the place.
  if (lineUp(player).some((other) => other !== before && other.heroId === hero.heroId)) {
    throw new Refusal(Codes.sameKind);
  }
  // Whoever replaces a hero needs no room, as the number of heroes stays the same.
  if (!before) checkRoom(player, pos);
  hero.teamPos = pos;
  if (before) {
    // Until here both heroes have the same `teamPos`, so this has to come before anybody is
    // notified.
    before.teamPos = 0;
    player.world.notify('handsOver', player, before, hero);
    sendHero(player, before);
  }
  sendHero(player, hero);
  player.world.notify('linedUp', player);
  return hero;
}

export const lineUpFeature = {
  requests: {
    FORMATION_ON: request({ heroPid: id, pos: place }, (player, { heroPid, pos }) => void join(player, heroPid, pos)),

    /** Moves a hero of the line-up to another place, and the hero there, if any, to the old one. */
    FORMATION_EXCHANGEROLES: request({ heroPid: id, pos: place }, (player, { heroPid, pos }) => {
      requireOpen(player, Functions.lineUp);
      const hero = heroOf(player, heroPid);
      const from = hero.teamPos;
      const other = heroAt(player, pos);
      if (!from) throw new Refusal(Codes.missing);
      // Moves within the front need no check, since its number of heroes stays the same. A move to
      // an empty reserve place must not take the last hero from the front.
      if (!other && pos > LAST_FRONT) {
        const isLast = lineUp(player).filter(({ teamPos }) => teamPos <= LAST_FRONT).length === 1;
        if (from <= LAST_FRONT && isLast) throw new Refusal(Codes.lastInFront);
        checkRoom(player, pos);
      } else if (!other && from > LAST_FRONT) checkRoom(player, pos);
      // If `pos` is the hero's own place, `other` is the same hero, and both lines leave it there.
      hero.teamPos = pos;
      if (other) other.teamPos = from;
      player.world.notify('linedUp', player);
    }),

    FORMATION_TACTICALVO: request({}, formationsTold),

    FORMATION_LEVELTACTICALVO: request({ formationId: id }, (player, { formationId }) => {
      raiseFormation(player, openFormation(player, formationId));
      sendLineUp(player);
    }),

    FORMATION_USETACTICALVO: request({ formationId: id }, (player, { formationId }) => {
      openFormation(player, formationId);
      useFormation(player, formationId);
      sendLineUp(player);
      return formationsTold(player);
    }),
  },
} satisfies Feature;
