import { getLanguage } from '../../core/text/LanguageManager';
import { LAST_FRONT } from '../lineUp/rules';
import { RoleData } from '../RoleData';
import { type Gift, helpOnRoad } from './helpOnRoad';
import { callingOf, Jobs } from './rules';
import { type Favoured, favourites, pupils } from './teamGrowth';

/**
 * Texts about healers and guards: what a stronger one is good for, and what went wrong in the last defeat without one.
 * All other heroes strike.
 */
const uses: Record<number, [good: number, missed: number]> = {
  [Jobs.healer]: [1011653 /* 救得更多 */, 1012455 /* 上回没救过来 */],
  [Jobs.guard]: [1011654 /* 站得更久 */, 1012456 /* 上回前排先倒 */],
};
const strikes = [1011652 /* 出手更重 */, 1012457 /* 上回差点火力 */];

/** The heroes who could get the stones for stars. */
export const starChoices = (give: (hero: number) => void): Gift[] =>
  choicesOf(
    favourites(),
    ({ fighter, steps }) => {
      const { star } = fighter.hero;
      return getLanguage(1011651 /* {0}星 → {… */, star, star + steps);
    },
    give,
  );

/** The heroes who could get the pills for training. */
export const pillChoices = (give: (hero: number) => void): Gift[] =>
  choicesOf(pupils(), ({ steps }) => getLanguage(1016801 /* 培养 +{0} */, steps), give);

/** The best hero of each calling. If all have the same calling, the best two. The best one gains most power. */
function choicesOf(all: Favoured[], stepOf: (one: Favoured) => string, give: (hero: number) => void): Gift[] {
  // Players hardly see the reserve fight, so heroes there are left out.
  const able = all.filter(({ fighter }) => fighter.hero.teamPos <= LAST_FRONT);
  const byGain = able.sort((a, b) => b.gain - a.gain);
  const useOf = ({ fighter }: Favoured) => uses[fighter.hero.job] ?? strikes;
  const isBest = (one: Favoured) => byGain.find((other) => useOf(other) === useOf(one)) === one;
  const best = byGain.filter(isBest);
  const chosen = best.length > 1 ? best : byGain.slice(0, 2);
  const { lacking } = RoleData.instance;
  return chosen.map((one) => {
    const { fighter, gain } = one;
    const { hero } = fighter;
    const wasMissing = callingOf(hero.job) === lacking;
    return {
      name: hero.name,
      quality: hero.quality,
      figure: hero.pic,
      step: stepOf(one),
      use: getLanguage(useOf(one)[Number(wasMissing)]),
      ...helpOnRoad(callingOf(hero.job), gain),
      gain,
      choose: () => give(hero.id),
    };
  });
}
