/*
 * Presents a fight, rewards to take, or goods to buy or decline. `show` picks the buttons from the
 * happening's type and keeps it in `happening`, which the handlers still read after the popup is
 * hidden. A fight leads to the war scene and sends no event from here; the other choices end in
 * `deal`, which sends the place with 1 for yes or 0 for no. Taking, fighting and buying first pass
 * `isThere`, while declining goes straight to `deal`.
 */
import { WarData } from '../battle/WarData';
import { getRewards } from '../config/formats/rewards';
import { Wars } from '../config/wars';
import { SCENE_ID_WAR, UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Main } from '../core/startup/Main';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { countDown, timeLeft } from '../core/time/countdown';
import { TimeUtil } from '../core/time/TimeUtil';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { SceneManager } from '../core/ui/SceneManager';
import { clockWell, SCREEN } from '../core/ui/style';
import { assign } from '../engine/assign';
import { TAP } from '../engine/component';
import { button, group, image } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { strip } from '../widgets/blocks';
import { Alert } from '../widgets/dialogs/Alert';
import { showTappedItem } from '../widgets/dialogs/ShowRewardPanel';
import { costLine } from '../widgets/goods/price';
import { GgzjGongJRender1 } from '../widgets/modes/GgzjGongJRender';
import { CountryData, type Happening } from './CountryData';
import { happeningName } from './CountryEvent1Panel';
import { CountryEventEvent } from './CountryEvents';
import { FIGHT, OFFER } from './rules';

const LEGAL = 1007041 /* 要花费{0}元宝… */;

/**
 * `takeBtn` and the `offer` group cover the same strip at the bottom (y 372 to 448 and 348 to
 * 458), so `show` must leave just one of them visible.
 */
const CountryEvent2PanelSkin = skin(
  'CountryEvent2PanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 484, textId: 1006432 /* 国家见闻 */, close: 'closeBtn' },
    happeningName('title1'),
    image('pic', { centerX: 0, y: 86, width: 112, height: 112, touchEnabled: false }),
    strip('bar', 'list', { x: 20, y: 216, width: 544, height: 124, gap: 0, itemRenderer: () => GgzjGongJRender1 }),
    clockWell('time', { x: 26, y: 86, width: 182 }),
    button('takeBtn', { centerX: 0, y: 372, width: 236, height: 76 }),
    group(
      'offer',
      { x: 0, y: 348, width: 584, height: 110 },
      costLine('cost', { x: 350, y: 0 }),
      button('declineBtn', { x: 60, y: 42, width: 200, kind: 'second', textId: 1006437 /* 婉拒 */ }),
      button('buyBtn', { x: 324, y: 42, width: 200, kind: 'claim', textId: 1006438 /* 买下 */ }),
    ),
  ),
);

/** A popup for a fight, a find, or an offer. */
export class CountryEvent2Panel extends skinned(Dialog, CountryEvent2PanelSkin) {
  static get instance(): CountryEvent2Panel {
    return single(CountryEvent2Panel);
  }

  private happening!: Happening;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    this.takeBtn.on(TAP, () => this.take());
    this.declineBtn.on(TAP, () => this.deal(0));
    this.buyBtn.on(TAP, () => this.buy());
  }

  override show(happening: Happening): void {
    this.happening = happening;
    const { type, name, pic, win_reward, cost } = happening;
    const isOffer = type === OFFER;
    this.title1.text = name;
    this.pic.source = `${pic}1_png`;
    this.list.dataProvider = getRewards(win_reward);
    this.takeBtn.visible = !isOffer;
    this.takeBtn.text = getLanguage(type === FIGHT ? 1006436 /* 出战 */ : 1006439 /* 收下 */);
    this.takeBtn.kind = type === FIGHT ? 'main' : 'claim';
    this.offer.visible = isOffer;
    // The price line sits in the `offer` group, which is hidden for the other types, so it is
    // filled just for an offer.
    if (isOffer) this.cost.show(cost);
    super.show();
    countDown(this.time, happening.endSec, {
      text: (left) => getLanguage(1006465 /* 剩余 */) + TimeUtil.format(left, true),
      done: () => CountryData.instance.reqNum(),
    });
  }

  /** Whether the happening still lasts. If not, the player is told so. */
  private get isThere(): boolean {
    if (timeLeft(this.happening.endSec)) return true;
    ErrorCode.addCode(Codes.happeningOver);
    return false;
  }

  /**
   * Hides before the check, so the popup goes away even when the time is over. `buy` checks first
   * and leaves the popup open in that case.
   */
  private take(): void {
    this.hide();
    if (!this.isThere) return;
    const { type, pos } = this.happening;
    if (type !== FIGHT) {
      this.deal(1);
      return;
    }
    // The place of the happening goes in as `warMode`, and both values are set before the scene
    // opens.
    assign(WarData.instance, { warType: Wars.countryEvent, warMode: pos });
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }

  private buy(): void {
    if (!this.isThere) return;
    this.hide();
    // Takes the first entry as the price and ignores others. `cost` has to yield at least one
    // entry, since an empty list would throw here.
    const [{ num: price }] = getRewards(this.happening.cost);
    if (RoleData.instance.gold <= price) ErrorCode.addCode(Codes.noGold);
    else if (Main.is_nak) Alert.instance.show(getLanguage(LEGAL, price), () => this.deal(1));
    else this.deal(1);
  }

  /**
   * `take` and `buy` have hidden the popup before they come here. The `hide` below is needed for
   * the decline button, which calls this directly.
   */
  private deal(param: 0 | 1): void {
    this.hide();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryEventEvent({ pos: this.happening.pos, param }));
  }
}
