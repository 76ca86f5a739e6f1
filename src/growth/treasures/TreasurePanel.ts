import { UI_ID_CROSSSERVICE } from '../../core/constants';
import { linkButton } from '../../core/ui/SignButton';
import { fading, footPrint } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { footPicture } from '../../engine/footPicture';
import { part, skin, skinned, View } from '../../engine/skin';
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

const NoTreasureSkin = skin(
  'NoTreasureSkin',
  { width: 616, height: PAPER_HEIGHT },
  linkButton('lb', { look: 'onPaper', textId: 1005130 /* 去跨服换宝物 */, centerX: 0, y: 48, width: 240 }),
  footPicture('print', { ...footPrint, haze: fading.veil, width: 592, top: 118, bottom: 12 }),
);

/** What the paper shows without a treasure: a link to the shop of the contest, which sells treasures. */
class NoTreasure extends skinned(View, NoTreasureSkin) {
  protected override childrenCreated(): void {
    this.lb.on(TAP, () => visit(`1,${UI_ID_CROSSSERVICE},3`));
  }
}
export const noTreasure = part(NoTreasure);
