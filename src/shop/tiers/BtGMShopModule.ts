/*
 * Shows the shop for gold, with one tab for each level of its goods. The tab's `idx` is the level
 * itself, so `Module.curIdx` can be compared directly with the `group` of the goods. The player's
 * level and recharged sum come from the activity record of the shop; the level decides which cards
 * refuse a tap, and the sum fills the bar to the next level. `showGoods` redraws the cards and
 * ends with `showLevel`, so one call refreshes the whole page.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { inColor } from '../../config/formats/logValues';
import { Halls } from '../../config/halls';
import { UI_ID_SHOP, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { helpButton, PADDING, paper, SCREEN, TABS } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, label, progressBar, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { Module } from '../../widgets/Module';
import { visit } from '../../widgets/visit';
import { ShopData } from '../ShopData';
import { ShopInfoEvent } from '../ShopEvents';
import { ShopDefinition, type ShopVo } from '../tables';
import { BtVipData } from './BtVipData';
import { COUNTER_TOP, IN_SIGHT, TierCard, tierBanner, tierGoods } from './tierCards';

/** Levels above this one share its banner. */
const LAST_BANNER = 5;

/**
 * The first goods of a level also carry its name and the sum that opens it. A level without goods
 * gives an empty list, by which `showLevel` recognises the end.
 */
const levelGoods = (level: number): ShopVo[] => ShopDefinition.instance.getShopBuyType1(Halls.privilegeShop, level);

const isReached = ({ group }: ShopVo): boolean => group <= BtVipData.instance.getGmVipLv();

const BtGMShopModuleSkin = skin(
  'BtGMShopModuleSkin',
  SCREEN,
  tierBanner,
  paper(
    'panel',
    { top: COUNTER_TOP, bottom: TABS },
    label('tier', { look: 'warningOnPaper', x: 24, y: 16, width: 130 }),
    richLabel('nextTier', { look: 'noteOnPaper', x: 24, y: 46, width: 360, fit: true }),
    progressBar('expbg', { x: 160, y: 16, width: 224, height: 24 }),
    button('btn', { right: 76, y: 14, width: 140, height: 56, kind: 'second', textId: 1008120 /* 去充值 */ }),
    helpButton('ruleBtn', { right: PADDING, y: 20 }),
    tierGoods,
  ),
);

/** A shop with goods for gold. Its levels open with the sum that the player has recharged. */
export class BtGMShopModule extends skinned(Module, BtGMShopModuleSkin) {
  override title = 'wz_json.13' /* 特惠 */;
  /**
   * The set drops repeated groups and keeps the order in which they first appear: 1, 1, 2, 3 gives
   * the tabs 1, 2 and 3.
   */
  override dataList = [
    ...new Set(ShopDefinition.instance.getShopBuyType(Halls.privilegeShop).map(({ group }) => group)),
  ].map((idx) => ({
    idx,
    txt: levelGoods(idx)[0].name,
  }));

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(ShopData.instance, ['update'], this.showGoods);
    this.watch(ShopData.instance, ['changeUpdate'], () => {
      for (const card of this.list.cellsOf(TierCard)) card.updateCount();
    });
    this.watch(ActivityData.instance, ['update'], this.showGoods);
    this.btn.on(TAP, () => visit(`1,${UI_ID_VIP},0`));
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1008123 /* 1. 历史充值越… */));
    this.list.on(TAP, (tap) =>
      TierCard.tapped(tap, ({ data }) =>
        isReached(data) ? undefined : () => ErrorCode.addLanguage(getLanguage(1008122 /* {0}级可买 */, data.group)),
      ),
    );
  }

  override create(): void {
    super.create();
    // Dispatched here and not in `showPanel`, because all tabs show goods of the same shop and
    // switching only filters them.
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Halls.privilegeShop }));
  }

  override showPanel(): void {
    this.bar.scrollV = 0;
    // Tabs 0 and 1 use the banner without a number, tab 3 uses `banner_vip3_png`, and tab 7 falls
    // back to `banner_vip5_png`.
    this.banner.source = `banner_vip${Module.curIdx > 1 ? Math.min(Module.curIdx, LAST_BANNER) : ''}_png`;
    this.showGoods();
  }

  private showGoods(): void {
    const goods = (ShopData.instance.shopLists[Halls.privilegeShop] ?? []).filter(
      ({ group }) => group === Module.curIdx,
    );
    this.list.dataProvider = goods;
    // Has to follow the new `dataProvider`, since each card is judged by the goods that it holds.
    for (const { btn, data } of this.list.cellsOf(TierCard)) btn.refuses = !isReached(data);
    this.img.visible = goods.length > IN_SIGHT;
    this.showLevel();
  }

  private showLevel(): void {
    const level = BtVipData.instance.getGmVipLv();
    // `now` can be undefined, for example at level 0 if no goods belong to it. `next` is undefined
    // at the highest level.
    const [now, next] = [levelGoods(level)[0], levelGoods(level + 1)[0]];
    const { rmb = 0 } = ActivityData.instance.actList[Halls.privilegeShop] ?? {};
    const name = (at: number) => getLanguage(1008117 /* 特权 */) + at;
    this.tier.text = name(level);
    // Without a recharged sum there is no progress to show, so the bar is hidden, though the text
    // below still names an amount.
    this.expbg.visible = !!next && rmb > 0;
    if (!next) {
      this.nextTier.markup = getLanguage(1008121 /* 已是最高等级 */);
      // Everything below needs the condition of the next level.
      return;
    }
    // If the sum is 0, the player counts as standing right at the start of the current level. With
    // conditions of 100 and 500, a sum of 150 leaves 350, and a sum of 0 leaves 400.
    const left = next.condition - (rmb > 0 ? rmb : (now?.condition ?? 0));
    this.nextTier.markup = getLanguage(
      1008118 /* 再充{0}，升到… */,
      inColor('#28721a', getLanguage(1008119 /* {0}元 */, left)),
      inColor('#28721a', name(level + 1)),
    );
    assign(this.expbg, { maximum: next.condition, value: rmb, text: `${rmb}/${next.condition}` });
  }
}
