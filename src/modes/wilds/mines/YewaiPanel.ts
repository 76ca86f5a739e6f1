/*
 * Runs the search for a mine as a card game. `deal` flies the cards in, `turn` asks for a mine
 * when one is tapped, and `answered` plays the turning once YewaiData reports an update. `reveal`
 * then swaps the cards for the found mine, which the player can dig or pay to replace. `turned`
 * links these steps: it is -1 while a card may be chosen, and otherwise holds the index of the
 * chosen card.
 */
import { Guides } from '../../../config/guides';
import { tuned } from '../../../config/loading/ConfigDefinition';
import { Tuning } from '../../../config/tuning';
import { UI_ID_YEWAI } from '../../../core/constants';
import { tellFeatures } from '../../../core/feature';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { getLanguage } from '../../../core/text/LanguageManager';
import { beams } from '../../../core/ui/Beams';
import { Dialog } from '../../../core/ui/Dialog';
import { cover } from '../../../core/ui/popup';
import { inMiddle, paper, ribbonTitle, SCREEN } from '../../../core/ui/style';
import { UIUtil } from '../../../core/util/UIUtil';
import { assign } from '../../../engine/assign';
import { type Component, TAP } from '../../../engine/component';
import { button, group } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { each, skin, skinned } from '../../../engine/skin';
import { stopTweens, tween } from '../../../engine/tween';
import { RoleData } from '../../../player/RoleData';
import { Alert } from '../../../widgets/dialogs/Alert';
import { GRADE_CARD } from '../../../widgets/modes/GradeCard';
import { YewaiDefinition } from '../tables';
import { YewaiData } from '../YewaiData';
import { YewaiKantanEvent, YewaiPickEvent } from '../YewaiEvents';
import { mineCard } from './YewaiMaiRender';

const BACK = { width: 220, height: 270 };
/** Places of the four cards, and below the corners from which they fly in. */
const places = [
  { x: 90, y: 250 },
  { x: 330, y: 250 },
  { x: 90, y: 540 },
  { x: 330, y: 540 },
];
/**
 * The order matches `places`, as `deal` pairs both by index. A card is 220 wide, so at x -241 it
 * ends at -21, left of the stage, and at x 640 it begins where the stage ends.
 */
const corners = [
  { x: -241, y: -119 },
  { x: 640, y: -119 },
  { x: -241, y: 1136 },
  { x: 640, y: 1136 },
];
/** Milliseconds in which the cards fade that the player hasn't chosen. */
const FADING_TIME = 500;
/**
 * On a stage 640 wide, x is (640 - 220) / 2 = 210.
 */
const MIDDLE = { x: (SCREEN.width - BACK.width) / 2, y: 330 };

const YewaiPanelSkin = skin(
  'YewaiPanelSkin',
  SCREEN,
  cover(),
  inMiddle(
    1136,
    ribbonTitle('title', { y: 140, centerX: 0, width: 412, textId: 1002813 /* 勘探 */ }),
    each('p', places.length, (k) => button('p', { kind: 'plain', up: '217_json.back', ...BACK, ...places[k] })),
    group(
      'start',
      { width: 640, height: 640, y: 240 },
      beams({ x: -130, y: -230, width: 900, height: 900 }),
      paper({ x: 160, y: 20, width: 320, height: GRADE_CARD.found + 32 }, mineCard('found', { x: 16, y: 16 })),
      button('buyBtn', { x: 76, y: 400, width: 226, height: 76, kind: 'second', icon: 'gold_png' }),
      button('startBtn', { x: 316, y: 400, width: 248, height: 76, textId: 1002834 /* 开始采矿 */ }),
    ),
  ),
);

/** Lights up a card that the player can turn over. */
const light = (card: Component, isLit: boolean) =>
  UIUtil.showMc(card, isLit ? 'caikuangxuanzhong' : '', { name: 'light', x: BACK.width / 2, y: BACK.height / 2 });

/**
 * Lets the player choose one of four cards. The chosen card turns over and shows the mine that the player has found.
 */
export class YewaiPanel extends skinned(Dialog, YewaiPanelSkin) {
  static get instance(): YewaiPanel {
    return single(YewaiPanel);
  }

  /** Index of the card that the player has chosen, until the answer arrives. */
  private turned = -1;

  /**
   * The array is new at each call, but its cards are the same components, in the order of
   * `places`.
   */
  private get cards() {
    return places.map((_, k) => this[`p${k}`]);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This card only ever shows a mine that has been found, so the offer is hidden once, before
    // `reveal` first gives it data.
    this.found.isFound = true;
    for (const [k, card] of this.cards.entries()) card.on(TAP, () => this.turn(k));
    // Agreeing only deals the cards again. The request for another mine goes out when the player
    // turns one of them.
    this.buyBtn.on(TAP, () => {
      if (RoleData.instance.gold < tuned(Tuning.otherMines)) ErrorCode.addCode(Codes.tooDear);
      else
        Alert.instance.showGoldTip(
          () => tuned(Tuning.otherMines),
          () => this.deal(),
        );
    });
    this.startBtn.on(TAP, () => {
      // The mine is given as 0 here, whereas YewaiMaiPanel sends the id of a table row.
      MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiPickEvent({ mine: 0 }));
      this.hide();
      tellFeatures('guideStep', Guides.mines, 4);
    });
    this.watch(YewaiData.instance, ['kantanupdate'], this.answered);
  }

  override show(): void {
    super.show();
    this.buyBtn.text = `${getLanguage(1002823 /* 再抽 */)} ${tuned(Tuning.otherMines)}`;
    // A mine found earlier and not yet begun is shown at once, without cards. With `findNum` at 0,
    // the search starts from the beginning.
    if (YewaiData.instance.findNum) this.reveal();
    else this.deal();
    tellFeatures('guideStep', Guides.mines, 2);
  }

  private deal(): void {
    // This opens the choice again. Without it, `turn` would ignore every tap after the first
    // round.
    this.turned = -1;
    this.start.visible = false;
    for (const [k, card] of this.cards.entries()) {
      // An old tween would go on moving the card away from its corner, so it has to stop before
      // the values are set. The values undo what the last round left behind: hidden or faded
      // cards, and a scale caught in the middle of the turning.
      stopTweens(card);
      assign(card, { ...corners[k], visible: true, alpha: 1, scaleX: 1 });
      light(card, false);
      tween(card)
        .to(places[k], 450)
        .call(() => light(card, true));
    }
  }

  private turn(card: number): void {
    // One request at a time: further taps are ignored until a refusal or a new deal sets `turned`
    // back to -1.
    if (this.turned >= 0) return;
    this.turned = card;
    MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiKantanEvent());
    tellFeatures('guideStep', Guides.mines, 3);
  }

  private answered(): void {
    const { cards, turned } = this;
    // Updates also arrive when no card has been chosen here. They must not start the animation.
    if (turned < 0) return;
    // The server has refused, so the player can choose again.
    if (!YewaiData.instance.findNum) {
      this.turned = -1;
      return;
    }
    // The answer can come while cards are still flying in, and the end of that tween would light
    // them up again.
    for (const card of cards) {
      stopTweens(card);
      light(card, false);
    }
    // `toSpliced` returns a copy, so `turned` still points to the right card in `cards`. With 2
    // chosen, cards 0, 1 and 3 fade.
    for (const card of cards.toSpliced(turned, 1)) tween(card).to({ alpha: 0 }, FADING_TIME);
    // The card waits for the others to fade, moves to the middle and turns over. Its x is its left
    // edge, so x shifts by the full width while the scale goes to -1. On a stage 640 wide, x goes
    // from 210 to 430 and the card still covers 210 to 430. The whole takes 500 + 3 * 200 = 1100
    // milliseconds.
    tween(cards[turned])
      .wait(FADING_TIME)
      .to(MIDDLE, 200)
      .to({ x: MIDDLE.x + BACK.width, scaleX: -1 }, 200)
      .to({ x: MIDDLE.x, scaleX: 1 }, 200)
      .call(() => this.reveal());
  }

  /**
   * Both `show` and the end of the turning come here, and both have checked that `findNum` isn't
   * 0.
   */
  private reveal(): void {
    for (const card of this.cards) card.visible = false;
    this.start.visible = true;
    this.found.data = YewaiDefinition.instance.getVo(YewaiData.instance.findNum);
  }
}
