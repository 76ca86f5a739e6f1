import { getLanguage } from '../../core/text/LanguageManager';
import { LAST_FRONT } from '../lineUp/rules';
import { RoleData } from '../RoleData';
import { type Gift, helpOnRoad } from './helpOnRoad';
import { callingOf, Jobs } from './rules';
import { favourites } from './teamGrowth';

/** What a stronger one of each calling is good for, and what went wrong where that was missing; all others strike. */
const uses: Record<number, [good: number, missed: number]> = {
  [Jobs.healer]: [1011653 /* 救得更多 */, 1012455 /* 上回没救过来 */],
  [Jobs.guard]: [1011654 /* 站得更久 */, 1012456 /* 上回前排先倒 */],
};
const strikes = [1011652 /* 出手更重 */, 1012457 /* 上回差点火力 */];
const MOST = 3;

/**
 * Tells who could get the stones for stars: for each use the hero who gains most by them, then whoever else gains most.
 */
export function starChoices(give: (hero: number) => void): Gift[] {
  // Heroes in reserve are left out: players hardly see them fight.
  const able = favourites().filter(({ fighter }) => fighter.hero.teamPos <= LAST_FRONT);
  const byGain = able.sort((a, b) => b.gain - a.gain);
  const useOf = ({ fighter }: (typeof able)[number]) => uses[fighter.hero.job] ?? strikes;
  const isBest = (one: (typeof able)[number]) => byGain.find((other) => useOf(other) === useOf(one)) === one;
  const chosen = [...byGain.filter(isBest), ...byGain.filter((one) => !isBest(one))].slice(0, MOST);
  const { lacking } = RoleData.instance;
  return chosen.map((one) => {
    const { fighter, star, gain } = one;
    const { hero } = fighter;
    const wasMissing = callingOf(hero.job) === lacking;
    return {
      name: hero.name,
      quality: hero.quality,
      figure: hero.pic,
      step: getLanguage(1011651 /* {0}星 → {… */, hero.star, star),
      use: getLanguage(useOf(one)[Number(wasMissing)]),
      ...helpOnRoad(callingOf(hero.job), gain),
      gain,
      choose: () => give(hero.id),
    };
  });
}
