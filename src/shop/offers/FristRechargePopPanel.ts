/*
 * Shows one tier of the first recharge at a time, with its hero, the gifts of three days and a
 * button to pay or claim. `showTier` sets the chosen tier and the pictures that depend on it, then
 * `refresh` fills in what changes with the player's progress. Paying and claiming don't alter the
 * view themselves: it redraws when ActivityData's `update` or the state's `drawChange` changes.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { UI_ID_FIRST_RECHARGE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { popup } from '../../core/ui/popup';
import { linkButton } from '../../core/ui/SignButton';
import { helpButton, paperInner, SCREEN } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, list, row } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { order } from '../../widgets/events/PackRow';
import { CommonItemRender, inState } from '../../widgets/goods/hubCells';
import { showUI_HeroInfo } from '../../widgets/heroes/heroCells';
import { tabStrip } from '../../widgets/TabRender';
import { FristRechargeData, TIERS } from './FristRechargeData';
import { FristRechargeDrawEvent } from './OfferEvents';

/**
 * The place in this list is the tier's number, so the order must match TIERS.
 */
const NAMES = [1004501 /* 6元档 */, 1004502 /* 68元档 */, 1004503 /* 198元档 */];

/**
 * The columns start at 14, 212 and 410. Labels are numbered from 1 but lists from 0, and the texts
 * for the three days need consecutive ids.
 */
const day = <const K extends 0 | 1 | 2>(k: K) =>
  bundle(
    paperInner({ x: 14 + k * 198, y: 362, width: 192, height: 166 }),
    label(`lblCon${(k + 1) as 1 | 2 | 3}`, {
      look: 'warningOnPaper',
      x: 14 + k * 198,
      y: 374,
      width: 192,
      align: 'center',
      textId: 1004505 /* 第一天… */ + k,
    }),
    list(`list${k}`, { x: 18 + k * 198, y: 410, itemRenderer: CommonItemRender, layout: row({ hgap: -4 }) }),
  );

/**
 * The three buttons share one place, so `refresh` must keep exactly one of them visible.
 */
const big = { centerX: 0, y: 548, width: 280, height: 80 };

const FristRechargePopPanelSkin = skin(
  'FristRechargePopPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 700, textId: 1004500 /* 首充豪礼 */, apart: 30 },
    image('imgBack', { x: 10, y: 10, width: 596, height: 346 }),
    group('viewRole', { x: 10, y: 10, width: 596, height: 346 }),
    image('tierTitle', { x: 26, y: 40, touchEnabled: false }),
    image('dayLine', { x: 30, y: 178, touchEnabled: false }),
    image('dayLineBelow', { x: 30, y: 224, touchEnabled: false }),
    linkButton('heroLink', { x: 24, y: 292, width: 200, textId: 1004523 /* 点击查看英雄 */ }),
    helpButton('btnInfo', { x: 554, y: 24 }),
    day(0),
    day(1),
    day(2),
    button('payBtn', { ...big, kind: 'pay' }),
    button('claimBtn', { ...big, kind: 'claim', textId: 1004520 /* 领取 */ }),
    button('claimedBtn', { ...big, kind: 'second', textId: 1004522 /* 已领取 */ }),
    tabStrip('tabs', { x: 0, y: 636, width: 616 }),
  ),
);

/** The first recharge. A hero comes at once, and more gifts on the next two days. */
export class FristRechargePopPanel extends skinned(UIPop, FristRechargePopPanelSkin) {
  private tier = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabs.tabs = NAMES.map((txt, idx) => ({ idx, txt }));
    this.tabs.on('choose', (tier: number) => this.showTier(tier));
    // The goods are read at the time of the tap, so the hero shown belongs to the tier chosen
    // then.
    for (const part of [this.viewRole, this.heroLink, this.btnInfo])
      part.on(TAP, () => showUI_HeroInfo(this.goods[0].pic2));
    this.payBtn.on(TAP, () => order(this.goods[0]));
    this.claimBtn.on(TAP, () => this.claim());
    this.claimedBtn.on(TAP, () => ErrorCode.addCode(4700 /* 现在没有可以领取… */));
    this.watch(ActivityData.instance, ['update'], this.refresh);
    this.watch(this.state, ['drawChange'], this.refresh);
  }

  private get state(): FristRechargeData {
    return FristRechargeData.instance;
  }
  private get goods() {
    return this.state.getShopList(this.tier);
  }

  /** Opens on the first tier with something to claim, or else on the first one that isn't finished. */
  protected override init(): void {
    // If tier 0 is finished, tier 1 is open and tier 2 has a gift waiting, tier 2 opens. With all
    // of them finished it falls back to tier 0.
    const left = TIERS.filter((tier) => !this.state.getOver(tier));
    this.showTier(left.find((tier) => this.state.getNote(tier)) ?? left[0] ?? 0);
  }

  private showTier(tier: number): void {
    this.tier = this.tabs.curIdx = tier;
    this.imgBack.source = `231_json.ground${tier}`;
    this.tierTitle.source = `231_json.231_title${tier}`;
    this.dayLine.source = `231_json.231_day${tier}a`;
    this.dayLineBelow.source = `231_json.231_day${tier}b`;
    // Takes the hero's picture and the price from the first gift, so each tier needs at least one.
    const [{ pic, rmb }] = this.goods;
    const figure = UIUtil.showMc(this.viewRole, pic, { name: 'role', x: 392, y: 326, scale: 0.56 });
    if (figure) figure.touchEnabled = true;
    this.payBtn.text = UIUtil.getTxtCost(rmb);
    this.refresh();
  }

  private refresh(): void {
    for (const tab of this.tabs.cells) tab.show(this.state.getNote(tab.data.idx));
    const day = this.state.getNowDay(this.tier);
    // A day of -1 means that no tier has been bought, and only then can the player pay. A higher
    // day with a gift waiting shows the claim button; what remains gets the third button, which
    // only answers with a message.
    this.payBtn.visible = day === -1;
    this.claimBtn.visible = day !== undefined && day > -1 && this.state.getNote(this.tier);
    this.claimedBtn.visible = !this.payBtn.visible && !this.claimBtn.visible;
    // The k-th gift goes into the k-th list, so a tier can have three gifts at most.
    for (const [k, { id, reward }] of this.goods.entries()) {
      this[`list${k as 0 | 1 | 2}`].dataProvider = inState(reward, this.state.getShopState(id));
    }
  }

  private claim(): void {
    // Claims the gifts of all days reached so far in one request. Without any, nothing is sent.
    const ids = this.state.getDrawableIds(this.tier);
    if (ids.length) MvcEventDispatcher.dispatch(UI_ID_FIRST_RECHARGE, new FristRechargeDrawEvent({ ids }));
  }
}
