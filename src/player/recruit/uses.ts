import { Functions } from '../../config/functions';
import { FunVo } from '../../config/tables/FunDefinition';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleAwakenData } from '../../growth/awakening/RoleAwakenData';
import { LEAST_AWAKENED_GRADE, STEPS_OF_LAYER } from '../../growth/awakening/rules';
import { HEROES, idleOf, type Thing } from '../../growth/forge/ThingsData';
import type { HeroVo } from '../hero/HeroVo';
import { trialCopy } from '../hero/teamGrowth';
import { bestPlaceOf, type Joiner, Joiners, rivalOf } from '../lineUp/joiners';
import { foeThatWants, isWantedInPlaceOf, nextRiddle } from '../lineUp/riddles';
import { RoleData } from '../RoleData';
import { RecruitData } from './RecruitData';
import { soulsOf } from './souls';

/** What a drawn hero is good for. */
export interface Use {
  says: string;
  /** A longer text with the reason, for places with enough room. */
  explains?: string;
  /** Whether the hero helps the line-up. */
  isGain?: boolean;
  /** The place that the hero can take at once. */
  joiner?: Joiner;
  /** The hero, if the player doesn't need him: he can go into the furnace. */
  spare?: HeroVo;
}

/** What each drawn hero is good for, in the order of the cards. All of them are in the bag already. */
export function usesOf(kinds: readonly number[]): Use[] {
  const heroes = drawnOf(kinds);
  // If a hero comes twice, the first card is the one who can join the line-up.
  const isRepeated = (k: number) => kinds.indexOf(kinds[k]) < k;
  const joiners = joinersOf(heroes.filter((hero, k): hero is HeroVo => !!hero && !isRepeated(k)));
  const idle = new Set<Thing>(idleHeroes());
  const eaters = eatersNow().slice(idleBefore(heroes).length);
  return heroes.map((hero, k): Use => {
    if (!hero) return { says: '' };
    const joiner = joiners.get(hero);
    const help = isRepeated(k) ? awakens(hero) : helpOf(hero, joiner);
    if (help) return { says: help, explains: successionOf(joiner) ?? untilPlaceOpens(hero), isGain: true, joiner };
    const isSpare = isRepeated(k) || (isSecond(hero) && !RecruitData.instance.judgeNewHero(hero.heroId));
    if (!idle.has(hero)) {
      const hope = isSpare ? undefined : (keptForFoe(hero) ?? keptForChoice(hero));
      return hope ?? (isGreat(hero) ? keptForJades(hero, isSpare) : isSpare ? keptForLater(hero) : newFace(hero));
    }
    const eater = eaters.find(({ eat_quality }) => eat_quality.includes(String(hero.quality)));
    if (!eater && !isSpare) return newFace(hero);
    if (!eater) return { says: getLanguage(1013043 /* 可换{0}将魂 */, soulsOf([hero])), spare: hero };
    eaters.splice(eaters.indexOf(eater), 1);
    return { says: getLanguage(1013045 /* 助{0}突破 */, eater.name), isGain: true };
  });
}

/**
 * Heroes in the bag from before these draws whom nobody needs. Those of the lowest grades are kept, as advances use
 * them up.
 */
export const spareBefore = (kinds: readonly number[]): HeroVo[] =>
  idleBefore(drawnOf(kinds))
    .sort((a, b) => a.quality - b.quality)
    .slice(eatersNow().length);

/** The records of the drawn heroes, as they are in the bag. */
function drawnOf(kinds: readonly number[]): (HeroVo | undefined)[] {
  const drawn: HeroVo[] = [];
  return kinds.map((kind) => {
    const hero = RoleData.instance.bagHeroList.findLast((one) => one.heroId === kind && !drawn.includes(one));
    if (hero) drawn.push(hero);
    return hero;
  });
}

/** Whether the player has another hero of the same kind. */
const isSecond = ({ id, heroId }: HeroVo): boolean =>
  RoleData.instance.heroList.some((other) => other.heroId === heroId && other.id !== id);

const idleHeroes = (): HeroVo[] => (isOpen(Functions.furnace) ? (idleOf(HEROES, []) as HeroVo[]) : []);
const idleBefore = (drawn: (HeroVo | undefined)[]): HeroVo[] => idleHeroes().filter((one) => !drawn.includes(one));
/** Heroes whose next advance uses up another hero. Idle heroes from before the draw go to the first of them. */
const eatersNow = (): HeroVo[] => RoleData.instance.onRearHeroList.filter(({ takesHero }) => takesHero);

/**
 * The place that a new hero of this kind should take, if that makes the line-up stronger. The hero who will get the
 * next new place may replace another one until then.
 */
export function joinerOf(kind: number): Joiner | undefined {
  const { bagHeroList, onHeroIds } = RoleData.instance;
  const hero = onHeroIds.includes(kind) ? undefined : bagHeroList.findLast(({ heroId }) => heroId === kind);
  return hero && bestPlaceOf(hero, Joiners.instance.next?.hero.heroId !== kind);
}

/** Whether a hero can become jades. Other heroes need these to awaken. */
const isGreat = ({ quality }: HeroVo): boolean => quality >= LEAST_AWAKENED_GRADE && isOpen(Functions.awakening);

/** The drawn heroes who make the line-up stronger, at most one for each place. */
function joinersOf(heroes: HeroVo[]): Map<HeroVo, Joiner> {
  const strangers = heroes.filter(({ heroId }) => !RoleData.instance.onHeroIds.includes(heroId));
  const joiners = strangers.flatMap((hero) => bestPlaceOf(hero) ?? []).sort((a, b) => b.promise - a.promise);
  const places = new Map<number, Joiner>();
  for (const joiner of joiners) if (!places.has(joiner.place)) places.set(joiner.place, joiner);
  return new Map([...places.values()].map((joiner) => [joiner.hero, joiner]));
}

const stands = ({ heroId }: HeroVo): boolean => RoleData.instance.onHeroIds.includes(heroId);
/** Tells that another hero of this kind, who stands in the line-up, can awaken by this one. */
const awakens = (hero: HeroVo): string | undefined =>
  stands(hero) && isGreat(hero) ? getLanguage(1013048 /* 助{0}觉醒 */, hero.name) : undefined;

/** How a new hero helps: in the line-up, against the next foe, or as jades. */
function helpOf(hero: HeroVo, joiner: Joiner | undefined): string | undefined {
  if (stands(hero)) return awakens(hero);
  if (joiner) return getLanguage(1013040 /* 上阵 战力+{0… */, Math.floor(joiner.gain));
  const { next } = Joiners.instance;
  // “再过{0}关可上阵”
  if (next?.hero.heroId === hero.heroId) return getLanguage(1015200, RoleData.instance.stagesTo(next.stage));
  const foe = isWantedInPlaceOf(hero, undefined) ? nextRiddle()?.leader : undefined;
  return foe && getLanguage(1013044 /* 克制{0} */, foe.name);
}

/** Names the hero whom the new one replaces, and the gain. */
const successionOf = ({ before, gain }: Partial<Joiner> = {}): string | undefined =>
  before && getLanguage(1018773 /* 接任{0} 战力… */, before.name, Math.floor(gain ?? 0));

/** Tells what the line-up gains if a hero who will get the next new place replaces another one until then. */
function untilPlaceOpens({ heroId }: HeroVo): string | undefined {
  const { next } = Joiners.instance;
  const joiner = next?.hero.heroId === heroId ? joinerOf(heroId) : undefined;
  return joiner && getLanguage(1018620 /* 先替 … */, Math.floor(joiner.gain), RoleData.instance.stagesTo(next!.stage));
}

/**
 * Nobody is scrap at the first meeting: a hero without a use now is introduced by what he does best. Only a young team
 * may still need him for that.
 */
const newFace = ({ intro2 }: HeroVo): Use => ({
  says: getLanguage(1013360 /* 擅长{0} */, intro2),
  explains: isOpen(Functions.furnace) ? undefined : getLanguage(1013361 /* 擅长{0}，缺这… */, intro2),
});

/** The use of a spare hero while the furnace and the awakening are still closed. */
function keptForLater(hero: HeroVo): Use {
  if (hero.awaken && !isOpen(Functions.awakening)) {
    return { says: getLanguage(1013362 /* 留着助觉醒 */), explains: getLanguage(1013363 /* 日后助{0}… */, hero.name) };
  }
  if (isOpen(Functions.furnace)) return { says: '' };
  const stages = RoleData.instance.stagesTo(FunVo.getFunValue(Functions.furnace));
  // “留给炼炉” “再过{0}关炼炉开门，可换{1}…”
  return { says: getLanguage(1018533), explains: getLanguage(1018422, stages, soulsOf([hero])) };
}

/** The use of a hero who only helps against a foe further on. */
function keptForFoe(hero: HeroVo): Use | undefined {
  const foe = foeThatWants(hero);
  if (!foe) return undefined;
  const stages = foe.stage - RoleData.instance.dungeonId;
  // “再过{0}关用得上” “再过{0}关，对付{1}用得上”
  return { says: getLanguage(1018870, stages), explains: getLanguage(1019272, stages, foe.name), isGain: true };
}

/** The use of a hero who is as good as another in the line-up: the player can take the one whom he likes better. */
function keptForChoice(hero: HeroVo): Use | undefined {
  const { rival, isStronger } = rivalOf(hero) ?? {};
  if (!rival) return undefined;
  // “略胜{0}” “略胜{0}，喜欢就换上阵” “与{0}相当” “与{0}相当，喜欢就换上阵”
  const [says, explains] = isStronger ? [1019274, 1019275] : [1019270, 1019271];
  return { says: getLanguage(says, rival.name), explains: getLanguage(explains, rival.name), isGain: true };
}

/** The use of a great hero who doesn't join the line-up now. One who isn't `spare` could awaken himself. */
function keptForJades(hero: HeroVo, isSpare: boolean): Use {
  const awakened = Object.assign<HeroVo, Partial<HeroVo>>(trialCopy(hero), { awakenLv: STEPS_OF_LAYER });
  const { rival } = (!isSpare && rivalOf(awakened)) || {};
  return { says: jadeUse(), explains: rival && getLanguage(1019276 /* 觉醒一重就与{0… */, rival.name) };
}

/** Names the hero of the line-up who can awaken next by jades. */
function jadeUse(): string {
  const hero = RoleAwakenData.instance.getFristHero();
  return hero && isGreat(hero)
    ? getLanguage(1015105 /* 魂玉助{0}觉醒 */, hero.name)
    : getLanguage(1013042 /* 可换成魂玉 */);
}
