import { UI_ID_CROSSSERVICE } from '../../core/constants';
import { UIPanel } from '../../core/ui/UIComponent';
import type { HeroVo } from '../../player/hero/HeroVo';
import { visit } from '../../widgets/visit';

/** Height of the paper above the tabs. It is the same in the window of heroes. */
export const PAPER_HEIGHT = 278;

/** A tab of the window of treasures that is about a hero. */
export abstract class TreasurePanel extends UIPanel {
  abstract showRole(hero: HeroVo | undefined): void;
  /** Updates the tab's red dots. */
  noteChange(): void {}
}

/** Opens the shop of the contest, which sells treasures. */
export const toShop = (): void => visit(`1,${UI_ID_CROSSSERVICE},3`);
