import { getRewards } from '../../config/formats/rewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { redDot } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { button } from '../../engine/button';
import { CheckBox } from '../../engine/checkBox';
import { TAP } from '../../engine/component';
import { image } from '../../engine/image';
import { platform } from '../../engine/platform';
import { each, part, skin, skinned } from '../../engine/skin';
import { EnumShopState, ShopData } from '../../shop/ShopData';
import { ShopDefinition } from '../../shop/tables';
import { ShowRewardPanel } from '../dialogs/ShowRewardPanel';
import { type ItemRecord, rewardCell } from './itemCells';

const over = { visible: false, touchEnabled: false };

const CommonItemRenderSkin = skin(
  'CommonItemRenderSkin',
  { width: 96, height: 106 },
  rewardCell('viewItem', { x: 3, y: 10 }),
  image('imgBg', { source: 'ui_json.dim', x: 8, y: 15, ...over }),
  image('imgLock', { source: 'kit_json.lock', x: 26, y: 33, ...over }),
  image('imgHook', { source: 'kit_json.hook', x: 18, y: 29, ...over }),
  image('imgYlq', { source: 'kit_json.claimed', x: 0, y: 20, ...over }),
  image('imgSel', { source: 'kit_json.selected', x: -3, y: 4, ...over }),
);

type ClaimRecord = ItemRecord & { customState?: number };

/**
 * A reward that can be claimed or was claimed. `customState` of its record has the state. A tap shows the item. Claimed
 * rewards have a tick, or with `() => new CommonItemRender({ param0: 2 })` a seal.
 */
export class CommonItemRender extends skinned(ListRenderer<ClaimRecord>, CommonItemRenderSkin) {
  customState?: number;

  constructor(private options: { param0?: 1 | 2 } = {}) {
    super();
    this.touchChildren = false;
    this.on(TAP, () => ShowRewardPanel.instance.show(this.data));
  }

  protected refresh(): void {
    this.viewItem.data = this.data;
    this.customState = this.data.customState;
    this.showRewMc(this.customState === EnumShopState.can);
    this.showRewHav(this.customState === EnumShopState.hav);
  }

  /** Lets the cell shine while it can be claimed. */
  showRewMc(claimable: boolean): void {
    if (claimable) this.customState = EnumShopState.can;
    UIUtil.showMc(this, claimable ? 'kelingfangxing' : '', { name: 'recMc', x: 48, y: 55 });
  }

  showRewHav(claimed: boolean): void {
    const { imgHook, imgYlq, imgLock, imgBg } = this;
    const hasSeal = this.options.param0 === 2;
    imgHook.visible = claimed && !hasSeal;
    imgYlq.visible = claimed && hasSeal;
    imgBg.visible = claimed || imgLock.visible;
  }
}

/** Rewards for `CommonItemRender`, which share a state. */
export const inState = (rewards: string | undefined, customState: number | undefined): ClaimRecord[] =>
  getRewards(rewards).map((item) => Object.assign(item, { customState }));

const kinds = ['pay', 'claim', 'second', 'main'] as const;

const CommonBtnStateSkin = skin(
  'CommonBtnStateSkin',
  { width: 240, height: 66, touchThrough: true },
  each('btn', kinds.length, (k) => button('btn', { kind: kinds[k], width: 240, visible: k === 0, enabled: k !== 2 })),
  redDot('imgNote'),
);

/** The button for goods of an activity. It pays, claims, or says that the goods are claimed. */
class CommonBtnState extends skinned(ListRenderer, CommonBtnStateSkin) {
  /** What a tap does: 0 pays, 1 claims, 2 does nothing. */
  btnState = 0;

  protected refresh(): void {}

  showBtn(index: number): void {
    for (const k of kinds.keys()) this[`btn${k}`].visible = k === index;
  }

  /** Takes the state from the shop. `texts` replace the usual texts of the buttons. */
  showStateShop(goodsId: number, texts: (string | number)[] = []): void {
    const state = ShopData.instance.getGoodsState(goodsId);
    this.btnState = state + 1;
    // “领取” “已领取”
    const common = [UIUtil.getTxtCost(ShopDefinition.instance.getVo(goodsId).rmb), 1000166, 1004202];
    for (const k of kinds.keys()) {
      this[`btn${k}`].text = getLanguage(texts[k] || common[k]);
    }
    if (state !== EnumShopState.lock) this.showBtn(this.btnState);
  }
}
/** The button for goods of an activity, for skins: `stateButton('btnOpt', { x: 420, y: 30 })`. */
export const stateButton = part(CommonBtnState);

/** Switches by number. `key` is the name under which the device keeps the state, and `tip` the id of the text. */
// “跳过动画”
const switches: Record<number, { key: string; tip: number }> = { 11: { key: 'recuritDraw0', tip: 1002949 } };

/** A box to tick. The device remembers its state. */
export class CommonRadioRender extends CheckBox {
  private key?: string;

  init(id: number): void {
    const { key, tip } = switches[id];
    this.text = getLanguage(tip);
    this.selected = platform.storage.get(key) === '1';
    this.key = key;
  }

  override get selected(): boolean {
    return super.selected;
  }
  override set selected(selected: boolean) {
    super.selected = selected;
    if (this.key) platform.storage.set(this.key, selected ? '1' : '0');
  }
}
export const radio = part(CommonRadioRender);
