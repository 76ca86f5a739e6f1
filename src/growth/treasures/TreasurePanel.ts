import { UI_ID_CROSSSERVICE } from '../../core/constants';
import { linkButton } from '../../core/ui/SignButton';
import { fading, footPrint } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { footPicture } from '../../engine/footPicture';
import { group } from '../../engine/kit';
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

/** What the paper shows without a treasure: a link to where treasures come from, to be used with `toShop`. */
export const noTreasure = () =>
  group(
    'none',
    { width: 616, height: PAPER_HEIGHT },
    linkButton('lb', { look: 'onPaper', textId: 1005130 /* 去跨服换宝物 */, centerX: 0, y: 48, width: 240 }),
    footPicture('print', { ...footPrint, haze: fading.veil, width: 592, top: 118, bottom: 12 }),
  );

/** Opens the shop of the contest, which sells treasures. */
export const toShop = (): void => visit(`1,${UI_ID_CROSSSERVICE},3`);
