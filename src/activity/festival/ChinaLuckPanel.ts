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
import { wordsOf } from './LuckBadge';
import { climbersCards } from './rules';

const CARD = { width: 160, height: 182 };
const backs = [1, 2, 3];
const placeOf = (k: number) => ({ x: 70 + (k % 3) * 170, y: 294 + Math.floor(k / 3) * 194 });
/** Milliseconds until the fight begins by itself. A tap begins it at once. */
const FIGHT_DELAY = 4000;
/** Milliseconds until the cards that weren't chosen are shown. */
const OTHERS_DELAY = 350;
/** Alpha of the cards that weren't chosen. Their words stay clear, so that players can read what they have missed. */
const OTHERS_ALPHA = 0.75;
const CARDS = climbersCards.length;

const ChinaLuckPanelSkin = skin(
  'ChinaLuckPanelSkin',
  SCREEN,
  cover(),
  ribbonTitle({ y: 158, textId: 1005809 /* 战前翻牌 */ }),
  label('lb', { look: 'body', y: 244, width: 640, align: 'center', textId: 1005810 /* 翻开一张，带着它… */ }),
  each('img', CARDS, (k) => image({ ...CARD, ...placeOf(k) })),
  each('face', CARDS, (k) => {
    const { x, y } = placeOf(k);
    return label({
      size: 19,
      x,
      y: y + 108,
      width: CARD.width,
      align: 'center',
      touchEnabled: false,
    });
  }),
  button('btn', { x: 237, y: 890, width: 166, height: 64, kind: 'second', textId: 1006930 /* 关闭 */ }),
);

/** Nine cards before the fight. The card that the player turns helps in the fight, each in its own way. */
export class ChinaLuckPanel extends skinned(Dialog, ChinaLuckPanelSkin) {
  static get instance(): ChinaLuckPanel {
    return single(ChinaLuckPanel);
  }

  /** The card that is being turned. Until its face is there, the popup can't be closed. */
  private chosen?: Image;
  /** Whether the card's face is visible. The next tap begins the fight. */
  private isLaid = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => this.dismiss());
    for (const card of this.cards) card.on(TAP, () => (this.isLaid ? this.fight() : this.turn(card)));
    this.watch(ChinaHdData.instance, ['pzupdate'], this.showFace);
  }

  private get cards() {
    return Array.from({ length: CARDS }, (_, k) => this[`img${k}`]);
  }

  override show(): void {
    this.chosen = undefined;
    this.isLaid = false;
    this.btn.text = getLanguage(1006930 /* 关闭 */);
    super.show();
    for (const [k, card] of this.cards.entries()) {
      assign(card, placeOf(k), { scaleX: 1, alpha: 1, source: `cards_json.back${backs[k % backs.length]}` });
      this[`face${k}`].text = '';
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
    if (this.isLaid) this.fight();
    else if (!this.chosen) super.dismiss();
  }

  private fight(): void {
    if (!this.isLaid) return;
    this.isLaid = false;
    this.hide();
    climb();
  }

  private turn(card: Image): void {
    if (this.chosen) return;
    this.chosen = card;
    this.light('');
    turnOver(card).call(() => MvcEventDispatcher.dispatch(UI_ID_CHINAHUODONG, new ChinaHdFPZEvent()));
  }

  private showFace(): void {
    const { pzNum } = ChinaHdData.instance;
    if (!this.chosen) return;
    const chosen = this.cards.indexOf(this.chosen);
    // The server has refused to turn a card. The cards are dealt again, unless the event is over.
    if (!pzNum) {
      if (ActivityData.instance.getState1(Halls.climbing)) this.hide();
      else this.show();
      return;
    }
    this.lay(chosen, pzNum, true);
    this.after(OTHERS_DELAY, () => this.showOthers(chosen, pzNum), 'others');
    this.isLaid = true;
    this.btn.text = getLanguage(1001801 /* 挑战 */);
    this.after(FIGHT_DELAY, () => this.fight(), 'fight');
  }

  private lay(k: number, face: number, isChosen = false): void {
    assign(this[`img${k}`], { source: `cards_json.luck${face}`, alpha: isChosen ? 1 : OTHERS_ALPHA });
    assign(this[`face${k}`], { text: wordsOf(face), look: isChosen ? 'warningOnPaper' : 'onPaper' });
  }

  /** Shows the faces of the other cards. */
  private showOthers(chosen: number, face: number): void {
    if (!this.isLaid) return;
    const rest = [...climbersCards];
    rest.splice(rest.indexOf(face), 1);
    for (let k = 0; k < CARDS; k++) {
      if (k !== chosen) this.lay(k, rest.splice(Math.floor(Math.random() * rest.length), 1)[0]);
    }
  }
}
