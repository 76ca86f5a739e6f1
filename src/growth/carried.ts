/*
 * Adds up what the treasures and life stars worn by one hero give. The worn things are found by
 * their `belongPid`, each list is folded into sums of its own, and `carriedBy` joins the two.
 */
import type { Values } from '../config/growth';
import { total, whole } from '../player/strength';
import { LifeStarData } from './lifeStars/LifeStarData';
import { type LifeStarVo, starRules } from './lifeStars/tables';
import { BaoWuData } from './treasures/BaoWuData';
import { type BaoWuVo, treasureRules } from './treasures/tables';

// What heroes wear besides equipment. No percentage multiplies these values.

export const treasureGains = (treasures: readonly BaoWuVo[]): Values =>
  treasures.reduce<Values>((sums, treasure) => treasureRules.gains(sums, treasure, treasure), {});
export const treasuresOf = (hero: number): BaoWuVo[] =>
  BaoWuData.instance.onBaowuList.filter(({ belongPid }) => belongPid === hero);

/**
 * The fold starts from an empty object, so a hero without stars adds no values at all.
 */
export const starGains = (stars: readonly LifeStarVo[]): Values =>
  stars.reduce<Values>((sums, star) => starRules.gains(sums, star, star), {});
export const starsOf = (hero: number): LifeStarVo[] =>
  LifeStarData.instance.onList.filter(({ belongPid }) => belongPid === hero);

export const carriedBy = (hero: number): Values =>
  total(whole(treasureGains(treasuresOf(hero))), whole(starGains(starsOf(hero))));
