import { UI_ID_LIFESTAR } from '../../core/constants';
import { UIPanel } from '../../core/ui/UIComponent';
import type { HeroVo } from '../../player/hero/HeroVo';
import { visit } from '../../widgets/visit';

export abstract class LifeStarTab extends UIPanel {
  /** Shows a hero. It is called when the window shows another one, or when stars have changed. */
  showRole(_hero: HeroVo | undefined): void {}
  /** Updates the tab's red dots. */
  noteChange(): void {}
}

/** Opens the tab where players draw stars. */
export const toSky = (): void => visit(`1,${UI_ID_LIFESTAR},2`);
