import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { visit } from '../visit';

/** Opens a window of the line-up on a tab, with this hero on show. */
export function visitHero(window: string, tab: number, hero: number): void {
  RoleData.instance.soughtHero = hero;
  visit(`1,${window},${tab}`);
}

/** How a hero stands for what can be done with it. */
export const portraitOf = ({ pic, quality }: HeroVo) => ({ pic: `${pic}_png`, quality });
