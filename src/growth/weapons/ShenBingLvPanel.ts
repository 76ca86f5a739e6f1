import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { inMiddle, lightBand, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ease, tween } from '../../engine/tween';
import { tint } from '../../widgets/goods/itemCells';
import type { ShenBingVo } from './tables';

const middle = { align: 'center', fit: true } as const;

const ShenBingLvPanelSkin = skin(
  'ShenBingLvPanelSkin',
  SCREEN,
  cover(),
  inMiddle(
    1136,
    lightBand('light', { y: 320, height: 400 }),
    group(
      'reached',
      { ...SCREEN, touchChildren: false },
      group(
        'before',
        { x: 174, y: 492 },
        image('frameBefore', { x: -92, y: -118, width: 184, height: 236 }),
        image('starPic', { source: 'kit_json.star', x: -34, y: 70, width: 26, height: 26 }),
        label('starsBefore', { look: 'heading', size: 24, x: -2, y: 68, width: 60 }),
      ),
      image('img', { source: '219_json.img', x: 288, y: 460, width: 68, height: 64 }),
      group(
        'now',
        { x: 466, y: 486 },
        image('frameNow', { x: -108, y: -136, width: 216, height: 272 }),
        image('starPic0', { source: 'kit_json.star', x: -38, y: 84, width: 30, height: 30 }),
        label('starsNow', { look: 'heading', x: -2, y: 80, width: 70 }),
      ),
      label('nameBefore', { look: 'body', x: 74, y: 624, width: 200, ...middle }),
      label('nameNow', { look: 'body', x: 366, y: 630, width: 200, ...middle }),
      label('nameLb', { look: 'heading', size: 24, x: 74, y: 660, width: 200, ...middle }),
      label('starsReached', { look: 'gain', size: 30, x: 366, y: 664, width: 200, ...middle }),
    ),
    button('btn', { centerX: 0, y: 770, width: 220, height: 76, textId: 1000002 /* 确定 */ }),
  ),
);

/** Milliseconds between the burst of light and the cards. */
const CARDS_DELAY = 600;
/** Weapons of this grade and better have a light around them. */
const LEAST_GLOWING_GRADE = 6;
/** Width and height of the frame for which the light around a weapon is drawn. */
const LIGHT_SIZE = 84;
/** Width of the card that fits a weapon's clip in its full size. */
const CLIP_CARD = 290;

/** Celebrates another star of a weapon. It shows the weapon before and after. */
export class ShenBingLvPanel extends skinned(Dialog, ShenBingLvPanelSkin) {
  static get instance(): ShenBingLvPanel {
    return single(ShenBingLvPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 120;

  override show(weapon: ShenBingVo): void {
    super.show();
    this.reached.visible = this.btn.visible = false;
    void UIUtil.showMcOnce(this.grpMid, 'shenbingLv', 320, 500);
    this.after(CARDS_DELAY, () => this.showCards(weapon), 'cards');
  }

  private showCards({ name, quality, pic, starLv = 1 }: ShenBingVo): void {
    this.reached.visible = this.btn.visible = true;
    this.nameBefore.text = this.nameNow.text = name;
    tint(this.nameBefore, quality);
    tint(this.nameNow, quality);
    this.frameBefore.source = this.frameNow.source = `219_json.card${quality}`;
    this.starsBefore.text = starLv - 1;
    this.starsNow.text = starLv;
    this.nameLb.text = getLanguage(1003123 /* {0}星 */, starLv - 1);
    this.starsReached.text = getLanguage(1003123 /* {0}星 */, starLv);
    UIUtil.showMc(this.reached, 'shenbingLvGuang', { x: 466, y: 486, scale: 0.9, index: 0 });
    // Good weapons have the light of their grade.
    const glow = quality < LEAST_GLOWING_GRADE ? '' : `qualityEft${quality}`;
    for (const [card, frame] of [[this.before, this.frameBefore] as const, [this.now, this.frameNow] as const]) {
      // The clip shows the whole weapon. Its picture for cells would cut off tassels.
      const index = card.getChildIndex(frame) + 1;
      UIUtil.showMc(card, pic, { name: 'weapon', y: -24, scale: frame.width / CLIP_CARD, index });
      const light = UIUtil.showMcFlash(card, glow, { name: 'glow', index: 0 });
      light?.scale.set(frame.width / LIGHT_SIZE, frame.height / LIGHT_SIZE);
    }
    stand(this.before, 0.8);
    stand(this.now, 0.5);
  }
}

/** Lets the card grow to its size. */
function stand(card: { scaleX: number; scaleY: number }, from: number): void {
  assign(card, { scaleX: from, scaleY: from });
  tween(card).to({ scaleX: 1, scaleY: 1 }, 260, ease.backOut);
}
