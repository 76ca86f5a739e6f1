import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { leadTo } from '../pointOut';

/** Opens a window of the line-up on a tab, with this hero on show, and points a button out. */
export function visitHero(window: string, tab: number, hero: number, button: string): void {
  RoleData.instance.soughtHero = hero;
  leadTo(`1,${window},${tab}`, button);
}

/** A hero's portrait on a popup that tells what can be done. */
export const portraitOf = ({ pic, quality }: HeroVo) => ({ pic: `${pic}_png`, quality });
