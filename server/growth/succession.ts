import { succession } from '../../src/config/succession';
import { id } from '../core/body';
import { type Feature, request } from '../core/feature';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { dress, type Piece, rowOf, tellPiece, wornBy } from '../player/equipment';
import { type Hero, tellHero } from '../player/heroes';
import { heroAt, join, place } from '../player/lineUp';
import { gradeOf, heroRules } from '../player/training';

// A newcomer takes over how far the one has come who makes room. The furnace and the forge would do the same in many
// steps: growth costs as much for every hero, and pieces inherit at their own price.

/** Where what was worn doesn't fit, the best of the bag takes its place, and its growth. */
function dressHeir(player: Player, worn: Piece[], hero: Hero): void {
  dress(player, [hero]);
  for (const piece of wornBy(player, hero.id)) {
    const source = worn.find((one) => !one.belongPid && rowOf(one).type === rowOf(piece).type);
    if (source) player.world.notify('takesOver', player, source, piece);
    tellPiece(player, piece);
  }
}

export const successionFeature = {
  requests: {
    /** Puts a hero from outside into somebody's place, who passes everything on but the awakening */
    HERO_SUCCEED: request({ heroPid: id, pos: place }, (player, { heroPid, pos }) => {
      const before = heroAt(player, pos);
      if (!before) throw new Refusal(Codes.missing);
      const worn = wornBy(player, before.id);
      const hero = join(player, heroPid, pos);
      const [heirs, rest] = succession(hero, before, heroRules.trainingLimits(gradeOf(hero), player.level));
      Object.assign(hero, heirs);
      Object.assign(before, rest);
      dressHeir(player, worn, hero);
      for (const one of [before, hero]) tellHero(player, one);
    }),
  },
} satisfies Feature;
