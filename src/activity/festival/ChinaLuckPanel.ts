import { Halls } from '../../config/halls';
import { turnOver } from '../../core/anim/turnOver';
import { UI_ID_CHINAHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { ribbonTitle, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { ActivityData } from '../hub/ActivityData';
import { climb } from './ChinaHdCommands';
import { ChinaHdData } from './ChinaHdData';
import { ChinaHdFPZEvent } from './ChinaHdEvents';

const CARD = { width: 160, height: 182 };
const backs = [1, 2, 3];
const placeOf = (k: number) => ({ x: 70 + (k % 3) * 170, y: 294 + Math.floor(k / 3) * 194 });
/** Milliseconds for which the player sees the card's face before the fight. */
const LOOK_TIME = 1500;
const CARDS = 9;

const ChinaLuckPanelSkin = skin(
  'ChinaLuckPanelSkin',
  SCREEN,
  cover(),
  ribbonTitle({ y: 158, textId: 1005809 /* 战前翻牌 */ }),
  label('lb', { look: 'body', y: 244, width: 640, align: 'center', textId: 1005810 /* 翻开一张，带着它… */ }),
  each('img', CARDS, (k) => image({ ...CARD, ...placeOf(k) })),
  label('face', { look: 'warningOnPaper', size: 19, width: CARD.width, align: 'center', touchEnabled: false }),
  button('btn', { x: 237, y: 890, width: 166, height: 64, kind: 'second', textId: 1006930 /* 关闭 */ }),
);

/** What each card does, by its face. */
const deeds: Record<number, number> = {
  1: 1016600 /* 破阵 敌方变弱 */,
  2: 1016601 /* 壮军 全队变强 */,
  3: 1016602 /* 先声 开场放绝技 */,
  4: 1016603 /* 福星 福签翻倍 */,
  5: 1016604 /* 大吉 绝技加福签 */,
};

/** Nine cards before the fight. The card that the player turns helps in the fight, each in its own way. */
export class ChinaLuckPanel extends skinned(Dialog, ChinaLuckPanelSkin) {
  static get instance(): ChinaLuckPanel {
    return single(ChinaLuckPanel);
  }

  /** The card that is being turned. Until its face is there, the popup can't be closed. */
  private chosen?: Image;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => this.dismiss());
    for (const card of this.cards) card.on(TAP, () => this.turn(card));
    this.watch(ChinaHdData.instance, ['pzupdate'], this.showFace);
  }

  private get cards() {
    return Array.from({ length: CARDS }, (_, k) => this[`img${k}`]);
  }

  override show(): void {
    this.chosen = undefined;
    super.show();
    this.face.text = '';
    for (const [k, card] of this.cards.entries()) {
      assign(card, placeOf(k), { scaleX: 1, source: `cards_json.back${backs[k % backs.length]}` });
    }
    this.light('chinaGuang');
  }

  protected override closed(): void {
    this.chosen = undefined;
  }

  /** Shows a light around all cards, while the player can choose one. */
  private light(clip: string): void {
    for (const [k, { x, y }] of this.cards.entries()) {
      const middle = { x: x + CARD.width / 2, y: y + CARD.height / 2 };
      UIUtil.showMcFlash(this, clip, { ...middle, name: `light${k}`, scale: 1.1 });
    }
  }

  protected override dismiss(): void {
    if (!this.chosen) super.dismiss();
  }

  private turn(card: Image): void {
    if (this.chosen) return;
    this.chosen = card;
    this.light('');
    turnOver(card).call(() => MvcEventDispatcher.dispatch(UI_ID_CHINAHUODONG, new ChinaHdFPZEvent()));
  }

  private showFace(): void {
    const { pzNum } = ChinaHdData.instance;
    const { chosen } = this;
    if (!chosen) return;
    // The server has refused to turn a card. The cards are dealt again, unless the event is over.
    if (!pzNum) {
      if (ActivityData.instance.getState1(Halls.climbing)) this.hide();
      else this.show();
      return;
    }
    chosen.source = `cards_json.luck${pzNum}`;
    assign(this.face, { text: getLanguage(deeds[pzNum]), x: chosen.x, y: chosen.y + 108 });
    this.after(LOOK_TIME, () => {
      this.hide();
      climb();
    });
  }
}
