import { getLanguage } from '../../core/text/LanguageManager';
import type { Choice } from '../../widgets/dialogs/ChoicePanel';
import { LAST_FRONT } from '../lineUp/rules';
import { Jobs } from './rules';
import { favourites } from './teamGrowth';

/** What a stronger one of each calling is good for; all others strike. */
const uses: Record<number, number> = { [Jobs.healer]: 1011653 /* 救得更多 */, [Jobs.guard]: 1011654 /* 站得更久 */ };
const STRIKES = 1011652 /* 出手更重 */;
const MOST = 3;

/**
 * Tells who could get the stones for stars: for each use the hero who gains most by them, then whoever else gains most.
 */
export function starChoices(give: (hero: number) => void): Choice[] {
  // Heroes in reserve are left out: players hardly see them fight.
  const able = favourites().filter(({ fighter }) => fighter.hero.teamPos <= LAST_FRONT);
  const byGain = able.sort((a, b) => b.gain - a.gain);
  const useOf = (one: (typeof able)[number]) => uses[one.fighter.hero.job] ?? STRIKES;
  const isBest = (one: (typeof able)[number]) => byGain.find((other) => useOf(other) === useOf(one)) === one;
  const chosen = [...byGain.filter(isBest), ...byGain.filter((one) => !isBest(one))].slice(0, MOST);
  return chosen.map((one) => {
    const { fighter, star, gain } = one;
    const { hero } = fighter;
    return {
      name: hero.name,
      quality: hero.quality,
      figure: hero.pic,
      step: getLanguage(1011651 /* {0}星 → {… */, hero.star, star),
      use: getLanguage(useOf(one)),
      gain,
      choose: () => give(hero.id),
    };
  });
}
