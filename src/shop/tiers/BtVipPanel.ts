/*
 * Shows one tier of `shop1024Goods` at a time and lets the player buy it or claim its rewards. The
 * shown index is kept in `tier`: `showTier` sets it, swaps the pictures and calls `fill`, which
 * reads everything else anew from `BtVipData`. `fill` also runs when that data's `update` changes,
 * so the panel holds no copy of prices or reward states that could grow stale.
 */
import { tunedText } from '../../config/loading/ConfigDefinition';
import { UI_ID_BTVIPLIBAO } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { popup } from '../../core/ui/popup';
import { paperInner, SCREEN } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { TAP } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { strip } from '../../widgets/blocks';
import { order } from '../../widgets/events/PackRow';
import { CommonItemRender, inState, stateButton } from '../../widgets/goods/hubCells';
import { tabStrip } from '../../widgets/TabRender';
import { VipPowerDefinition } from '../vip/tables';
import { BtVipData } from './BtVipData';
import { BtVipRwEvent } from './BtVipEvents';

const OUT_OF_TURN = 100276 /* 请先开通前一级 */;
/** The two kinds of rewards of a tier. */
const ONCE = 0;
const DAILY = 1;

/**
 * `k` moves the whole block to the right and picks its names and title. With 0 the paper starts at
 * x 16 and the title is text 1008111; with 1 it starts at 312, 8 pixels after the first paper
 * ends, and the title is 1008112.
 */
const rewards = <const K extends 0 | 1>(k: K) =>
  bundle(
    paperInner({ x: 16 + k * 296, y: 362, width: 288, height: 156 }),
    label(`lblReward${k}`, {
      look: 'warningOnPaper',
      x: 16 + k * 296,
      y: 372,
      width: 288,
      align: 'center',
      textId: 1008111 /* 立得… */ + k,
    }),
    strip(`bar${k}`, `listReward${k}`, {
      x: 24 + k * 296,
      y: 404,
      width: 272,
      height: 110,
      gap: 4,
      itemRenderer: () => new CommonItemRender({ param0: 2 }),
    }),
  );

const BtVipPanelSkin = skin(
  'BtVipPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 680, textId: 1008113 /* 特权令牌 */, apart: 30 },
    image('imgDb', { x: 10, y: 10, width: 596, height: 346, touchEnabled: false }),
    image('imgTips', { x: 10, y: 10, width: 596, height: 346, touchEnabled: false }),
    label('lblIntro', { look: 'count', size: 24, x: 270, y: 64, width: 320, lineSpacing: 6, fit: true }),
    rewards(0),
    rewards(1),
    stateButton('btnOpt', { x: 188, y: 532 }),
    tabStrip('tabs', { x: 0, y: 616, width: 616 }),
  ),
);

/** The tiers of privileges. Each gives a reward at once, a reward every day, and more attempts. */
export class BtVipPanel extends skinned(UIPop, BtVipPanelSkin) {
  private tier = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabs.tabs = BtVipData.instance.shop1024Goods.map(({ name }, idx) => ({ idx, txt: name }));
    this.tabs.on('choose', (tier: number) => this.showTier(tier));
    this.watch(BtVipData.instance, ['update'], this.fill);
    this.btnOpt.btn0.on(TAP, () => this.buy());
    // The event carries only the id of the goods, not a kind of reward, so one claim stands for
    // both lists. The id is read at the tap and is that of the tier then shown.
    this.btnOpt.btn1.on(TAP, () =>
      MvcEventDispatcher.dispatch(UI_ID_BTVIPLIBAO, new BtVipRwEvent({ goodsId: this.goods.id })),
    );
  }

  private get goods() {
    return BtVipData.instance.shop1024Goods[this.tier];
  }

  protected override init(): void {
    this.showTier(0);
  }

  /**
   * Sets the tab strip too, so that it agrees when the call comes from `init` and not from a tap.
   * `tier` has to be set before `fill`, because `goods` looks up the row by it.
   */
  private showTier(tier: number): void {
    this.tier = this.tabs.curIdx = tier;
    this.imgDb.source = `267_json.267bg${tier}`;
    this.imgTips.source = `267_json.token${tier}`;
    this.fill();
  }

  private fill(): void {
    const tiers = BtVipData.instance;
    const { id, rmb, reward } = this.goods;
    for (const tab of this.tabs.cells) tab.show(tiers.getNoteByIdx(tab.data.idx));
    // Tiers count from 0 here but from 1 in the texts, so the first tab asks for 1.
    this.lblIntro.text = VipPowerDefinition.instance.getTqTexts(this.tier + 1);
    this.btnOpt.showStateShop(id, [getLanguage(1008114 /* {0}元开通 */, rmb)]);
    setGrey(this.imgTips, this.btnOpt.btn2.visible);
    const stateOf = (kind: number) => tiers.getRewardState(this.tier, kind);
    // The reward given once is looked up in the configuration by the id of the goods, while the
    // daily one stands in the row of the goods itself.
    this.listReward0.dataProvider = inState(tunedText(tiers.goodsId2Config[id]), stateOf(ONCE));
    this.listReward1.dataProvider = inState(reward, stateOf(DAILY));
  }

  /** Buys the shown tier. Only the next one can be bought. */
  private buy(): void {
    // With `tqLevel` 0, group 1 gives a difference of 1 and is ordered, while group 2 gives 2 and
    // only brings the message.
    if (this.goods.group - BtVipData.instance.tqLevel > 1) ErrorCode.addCode(OUT_OF_TURN);
    else order(this.goods);
  }
}
