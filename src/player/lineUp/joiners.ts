import { raised, type Values } from '../../config/growth';
import { single } from '../../engine/single';
import { awakeningRules } from '../../growth/awakening/tables';
import { carriedBy } from '../../growth/carried';
import { fits } from '../equip/rules';
import type { HeroVo } from '../hero/HeroVo';
import { levelInReach } from '../hero/steps';
import { RoleData } from '../RoleData';
import { arraysWith, type Fighter, fighters, fightingOf, grownOf, minus, piecesOf, total, wornOf } from '../strength';

/** Power of a newcomer in a place: at once, and with all levels that can be paid. */
interface Worth {
  now: number;
  grown: number;
}

/** Somebody outside the line-up who would make it stronger. */
interface Joiner {
  hero: HeroVo;
  place: number;
  /** Who makes room. */
  before?: HeroVo;
  /** What the line-up gains, once the newcomer has those levels. */
  gain: number;
  /** It takes some of them. */
  isLater: boolean;
}

/** So many of those outside are looked at more closely. */
const CLOSER = 3;

const awakened = (hero: HeroVo): Values => awakeningRules.gains(hero, hero.job, hero.quality);
const grownPower = (hero: HeroVo, arrays: Values): number =>
  fightingOf(total(raised(total(arrays, grownOf(hero, { level: levelInReach(hero) }))), awakened(hero)));

/** Who outside the line-up would be stronger than somebody in it. */
export class Joiners {
  static get instance(): Joiners {
    return single(Joiners);
  }

  private known?: { at: number; best?: Joiner };

  /** Reckoned anew when something has changed that red dots hang on: signs ask for it again and again. */
  get best(): Joiner | undefined {
    const at = RoleData.instance.noteChange;
    if (this.known?.at !== at) this.known = { at, best: findBest() };
    return this.known.best;
  }
}

function findBest(): Joiner | undefined {
  const role = RoleData.instance;
  const arrays = arraysWith();
  const kinds = new Map<number, HeroVo>();
  for (const hero of role.getChooseHeros()) {
    if (hero.fighting > (kinds.get(hero.heroId)?.fighting ?? 0)) kinds.set(hero.heroId, hero);
  }
  const closer = [...kinds.values()]
    .map((hero) => [hero, grownPower(hero, arrays)] as const)
    .sort(([, a], [, b]) => b - a)
    .slice(0, CLOSER);
  const free = role.onHeroList.find(({ id, openLv }) => id <= 0 && openLv <= 0);
  const line = free ? [] : fighters().map((fighter) => [fighter, grownPower(fighter.hero, arrays)] as const);
  const joiners = closer.flatMap(([hero, own]): Joiner[] => {
    if (free) {
      const { now, grown } = worthAt(hero, undefined);
      return [{ hero, place: free.teamPos, gain: grown, isLater: grown > now }];
    }
    return line.flatMap(([fighter, power]) => {
      const before = fighter.hero;
      if (power > own) return [];
      const { now, grown } = worthAt(hero, fighter);
      const gain = grown - before.fighting;
      return grown > reachOf(fighter) ? [{ hero, place: before.teamPos, before, gain, isLater: grown > now }] : [];
    });
  });
  return joiners.reduce<Joiner | undefined>((best, one) => (best && best.gain >= one.gain ? best : one), undefined);
}

/** Power that a fighter would have with the same experience: it might do more for who stands there already. */
export const reachOf = (fighter: Fighter): number =>
  fighter.hero.fighting + fighter.gain({ grown: grownOf(fighter.hero, { level: levelInReach(fighter.hero) }) });

/**
 * What somebody from outside would be worth in the place of a hero, whose equipment passes on as far as it fits, and whose
 * other things do too; or in a free one.
 */
export function worthAt(hero: HeroVo, before: Fighter | undefined): Worth {
  const arrays = arraysWith();
  const own = piecesOf(hero.id);
  const left = before ? piecesOf(before.hero.id) : [];
  const taken = left.filter((piece) => fits(piece, hero) && !own.some(({ type }) => type === piece.type));
  const worn = wornOf([...own, ...taken]);
  // What all have is told of each of them.
  const [first] = fighters();
  const { rest, hero: model } = before ?? first;
  const others = before ? awakened(model) : total(awakened(model), carriedBy(model.id));
  const shared = total(minus(rest, others), awakened(hero));
  const at = (level: number) => fightingOf(total(raised(total(arrays, grownOf(hero, { level }), worn)), shared));
  return { now: at(hero.level), grown: at(levelInReach(hero)) };
}
