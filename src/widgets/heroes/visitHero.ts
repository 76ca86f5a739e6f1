import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { leadTo } from '../leadTo';

/** Opens a window on a tab with this hero, and lights up a button. */
export function visitHero(window: string, tab: number, hero: number, button: string): void {
  RoleData.instance.soughtHero = hero;
  leadTo(`1,${window},${tab}`, button);
}

/** The portrait and grade of a hero, for popups with advice. */
export const portraitOf = ({ pic, quality }: HeroVo) => ({ pic: `${pic}_png`, quality });
