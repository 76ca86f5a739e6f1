import { Functions } from '../../config/functions';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { AWAKENS } from '../../growth/awakening/rules';
import { meltedInto } from '../../growth/forge/ReturnsData';
import { HEROES, idleOf, type Thing } from '../../growth/forge/ThingsData';
import type { HeroVo } from '../hero/HeroVo';
import { bestPlaceOf } from '../lineUp/joiners';
import { isWantedInPlaceOf, nextRiddle } from '../lineUp/riddles';
import { RoleData } from '../RoleData';

/** What a drawn hero is good for. */
export interface Use {
  says: string;
  /** It helps the line-up. */
  isGain?: boolean;
  /** Nobody will miss this one: it can go into the furnace. */
  spare?: HeroVo;
}

/** What the heroes of a deal are good for, by their place in it. Each of them lies in the bag by now. */
export function usesOf(kinds: readonly number[]): Use[] {
  const idle = new Set<Thing>(isOpen(Functions.furnace) ? idleOf(HEROES, []) : []);
  const taken = new Set<HeroVo>();
  return kinds.map((kind) => {
    const hero = RoleData.instance.bagHeroList.findLast((one) => one.heroId === kind && !taken.has(one));
    if (!hero) return { says: '' };
    taken.add(hero);
    const helps = helpOf(hero);
    if (helps) return { says: helps, isGain: true };
    if (idle.has(hero)) return { says: getLanguage(1013043 /* 可换{0}将魂 */, soulsOf([hero])), spare: hero };
    return { says: hero.quality >= AWAKENS && isOpen(Functions.awakening) ? getLanguage(1013042) : '' };
  });
}

/** What the line-up has of somebody new: a fighter, whoever the next foe fears, or a card that an advance takes. */
function helpOf(hero: HeroVo): string | undefined {
  const { onRearHeroList, onHeroIds } = RoleData.instance;
  const isKnown = onHeroIds.includes(hero.heroId);
  const joiner = isKnown ? undefined : bestPlaceOf(hero);
  if (joiner) return joiner.before ? getLanguage(1013040, joiner.before.name) : getLanguage(1013041);
  const foe = !isKnown && isWantedInPlaceOf(hero, undefined) ? nextRiddle()?.leader : undefined;
  if (foe) return getLanguage(1013044 /* 克制{0} */, foe.name);
  const eater = onRearHeroList.find((one) => one.takesHero && one.eat_quality.includes(String(hero.quality)));
  return eater && hero.isNew() ? getLanguage(1013045 /* 助{0}突破 */, eater.name) : undefined;
}

/** The souls that heroes leave in the furnace. */
export const soulsOf = (heroes: HeroVo[]): number =>
  meltedInto(HEROES, heroes).reduce((sum, [, key, amount]) => sum + (key === 'hero_soul' ? amount : 0), 0);
