import { Functions } from '../../config/functions';
import type { Cost } from '../../config/growth';
import { UI_ID_BAOWU } from '../../core/constants';
import { isOpen } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Purse, timesOf } from '../../player/Purse';
import { fighters } from '../../player/strength';
import { portraitOf, visitHero } from '../../widgets/heroes/visitHero';
import { treasureGains, treasuresOf } from '../carried';
import { BaoWuData, SLOTS } from './BaoWuData';
import { type BaoWuVo, treasureRules } from './tables';

const inRow = (from: number, costOf: (level: number) => Cost): number => {
  const purse = new Purse();
  return from + timesOf((done) => purse.take(costOf(from + done)));
};

/** What heroes of the line-up could wear, and growth of what they do, as far as it is paid for. */
export function treasureSteps(): GrowthStep[] {
  if (!isOpen(Functions.treasures)) return [];
  const treasures = BaoWuData.instance;
  return fighters().flatMap((fighter) => {
    const { hero } = fighter;
    const worn = treasuresOf(hero.id);
    const now = treasureGains(worn);
    const step = (tab: number, text: number, name: string, slot: number, then: BaoWuVo[]): GrowthStep => ({
      says: getLanguage(text, name),
      ...portraitOf(hero),
      gain: fighter.gainOnTop(now, treasureGains(then)),
      way() {
        treasures.anNiu = slot;
        visitHero(UI_ID_BAOWU, tab, hero.id, tab ? 'btn1' : `baowu${slot - 1}`);
      },
    });
    const free = SLOTS.find((slot) => treasures.canWear(hero.id, slot));
    const [best] = free
      ? treasures.bagBaowuList
          .filter(({ type }) => !worn.some((one) => one.type === type))
          .sort((a, b) => b.getZdl() - a.getZdl())
      : [];
    return [
      ...(best ? [step(0, 1009206 /* {0}戴宝物 */, hero.name, free!, [...worn, best])] : []),
      ...worn.flatMap((treasure) => {
        const { quality, name, position, enhanceLv, castLv } = treasure;
        const others = worn.filter((one) => one !== treasure);
        const grown = (changes: Partial<BaoWuVo>) => [...others, Object.assign(Object.create(treasure), changes)];
        const enhanced = inRow(enhanceLv, (level) => treasureRules.enhancing(level, quality));
        const refined = inRow(castLv, (level) => treasureRules.refining(level, quality));
        return [
          ...(enhanced > enhanceLv
            ? [step(1, 1009203 /* 强化{0} */, name, position, grown({ enhanceLv: enhanced }))]
            : []),
          ...(refined > castLv ? [step(2, 1009204 /* 精炼{0} */, name, position, grown({ castLv: refined }))] : []),
        ];
      }),
    ];
  });
}
