import { succession } from '../../src/config/succession';
import { assign } from '../../src/engine/assign';
import { id } from '../core/body';
import { type Feature, request } from '../core/feature';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { dress, recut } from '../player/equipment';
import { tellHero } from '../player/heroes';
import { heroAt, join, place } from '../player/lineUp';
import { tellPiece, wornBy } from '../player/pieces';
import { gradeOf, heroRules } from '../player/training';

// A hero who takes another's place takes over that hero's growth. Players could do the same in many steps with the
// furnace and the forge, as growth costs the same for every hero and kind of equipment.

/** Puts a hero from outside the line-up in the place of another, who passes on everything except the awakening. */
export function succeed(player: Player, heroPid: number, pos: number): void {
  const before = heroAt(player, pos);
  if (!before) throw new Refusal(Codes.missing);
  const worn = wornBy(player, before.id);
  const hero = join(player, heroPid, pos);
  const [heirs, rest] = succession(hero, before, heroRules.trainingLimits(gradeOf(hero), player.level));
  assign(hero, heirs);
  assign(before, rest);
  recut(player, worn, hero);
  dress(player, [hero]);
  for (const piece of wornBy(player, hero.id)) tellPiece(player, piece);
  for (const changed of [before, hero]) tellHero(player, changed);
}

export const successionFeature = {
  requests: {
    /** A hero from outside the line-up takes over the place and the growth of another. */
    HERO_SUCCEED: request({ heroPid: id, pos: place }, (player, { heroPid, pos }) => succeed(player, heroPid, pos)),
  },
} satisfies Feature;
