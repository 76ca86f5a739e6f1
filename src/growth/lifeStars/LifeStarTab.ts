import { UI_ID_LIFESTAR } from '../../core/constants';
import { UIPanel } from '../../core/ui/UIComponent';
import type { HeroVo } from '../../player/hero/HeroVo';
import { visit } from '../../widgets/visit';

/** A tab of the window of stars. */
export abstract class LifeStarTab extends UIPanel {
  /** The window shows this hero, or something about the stars has changed. */
  showRole(_hero: HeroVo | undefined): void {}
  /** Shows its red dots anew. */
  noteChange(): void {}
}

/** Where new stars come from. */
export const toSky = (): void => visit(`1,${UI_ID_LIFESTAR},2`);
