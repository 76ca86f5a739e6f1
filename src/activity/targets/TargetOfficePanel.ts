/*
 * Shows the player's office beside the next one, with the pay of both, and lets one button either
 * claim today's pay or rise in office. Both offices come from the `officialId` in `RoleData`,
 * while `TargetData.officeState` tells whether pay is due. A change of office or merit redraws
 * everything and asks for the pay's state again; an `officeUpdate` redraws just the button. A tap
 * reads the same state as the button's text does, and sends the matching event.
 */
import { getAttributesArray } from '../../config/formats/attributes';
import { entriesOf } from '../../config/formats/entries';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { UI_ID_TARGET } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { PADDING, paper, paperInner, plusButton, SCREEN, scrollList, share, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { bundle, each, skin, skinned } from '../../engine/skin';
import type { TextLook } from '../../engine/theme';
import { RoleData } from '../../player/RoleData';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { ShowRewardPanel, showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { bannerAbove } from '../../widgets/events/EventPanel';
import { BossRWRender, rewardCell, small } from '../../widgets/goods/itemCells';
import { tag } from '../../widgets/goods/Tag';
import { valueBox } from '../../widgets/heroes/growth';
import { TargetData } from './TargetData';
import { TargetDrawEvent, TargetOfficeInfoEvent, TargetUpEvent } from './TargetEvents';
import { OfficeDefinition } from './tables';

/** The most values that an office raises. */
const MOST_VALUES = 4;
/**
 * A reward cell is 94 wide, so at this scale it takes about 79, which fits the 80 that `pay` gives
 * its list.
 */
const REWARD_SCALE = 0.84;

/**
 * Builds a field with a title and a row of rewards. The type parameters keep each part's name as a
 * literal type, so that the panel can reach parts such as `payBar` and `nextPay` with their types.
 */
const pay = <T extends string, B extends string, L extends string>(
  x: number,
  title: T,
  textId: number,
  bar: B,
  name: L,
) =>
  bundle(
    paperInner({ x, y: PADDING, width: 284, height: 132 }),
    label(title, { look: 'onPaper', x: x + 14, y: PADDING + 10, width: 256, fit: true, textId }),
    scrollList(bar, name, {
      x: x + 14,
      y: PADDING + 44,
      width: 256,
      height: 80,
      itemRenderer: small(BossRWRender, REWARD_SCALE),
      layout: row({ hgap: 10 }),
    }),
  );

/** Height of the field with the values of both offices, below their caps. */
const VALUES_HEIGHT = 150;
/** A cap's size and place, from the alcove's middle. Its brim lies on the cushion. */
const CAP = { centerX: 0, centerY: -22, width: 168, height: 168 };
/**
 * Measured from the alcove's middle, like the cap. The cap's lower edge is at -22 + 84 = 62, so it
 * reaches 20 below the middle of the cushion.
 */
const CUSHION_MIDDLE = 42;
/** An alcove with an office's cap. */
const alcove = <A extends string, P extends string, L extends string>(
  niche: A,
  x: number,
  pic: P,
  name: L,
  look: TextLook,
) =>
  paperInner(
    niche,
    { x, width: 284, top: PADDING, bottom: VALUES_HEIGHT, touchEnabled: false },
    image({ source: '206_json.morning', centerX: 0, centerY: CAP.centerY }),
    image({ source: '206_json.cushion', centerX: 0, centerY: CUSHION_MIDDLE }),
    image(pic, CAP),
    label(name, { look, size: 30, left: 16, right: 16, bottom: 14, align: 'center', fit: true }),
  );

/** Height of everything below the alcoves. These take the rest of the screen. */
const FOOT_HEIGHT = 272;
/**
 * Shared by the banner and the sheet, so that they move together.
 */
const SHEET_TOP = 256;

/**
 * The sheet stretches with the screen and ends 8 above the foot, whose height is fixed. The
 * arrow's `centerY` is the middle of the alcoves, which leave `PADDING` free above and
 * `VALUES_HEIGHT` below. The values stand in two columns: `k` 0 and 1 have their bottom at 66, and
 * 2 and 3 at 16. The label `top` lies in the field of the next pay and takes its place at the
 * highest office.
 */
const TargetOfficePanelSkin = skin(
  'TargetOfficePanelSkin',
  { ...SCREEN, touchThrough: true },
  bannerAbove(SHEET_TOP, 'banner_office_png'),
  paper(
    'sheet',
    { top: SHEET_TOP, bottom: TABS + FOOT_HEIGHT + 8 },
    alcove('now', 16, 'pic', 'nameLb', 'onPaper'),
    alcove('next', 316, 'nextPic', 'nextLb', 'gainOnPaper'),
    image('arrow', {
      source: '206_json.arrow',
      centerX: 0,
      centerY: (PADDING - VALUES_HEIGHT) / 2,
      touchEnabled: false,
    }),
    tag('nextNote', { x: 320, y: PADDING - 4, width: 84, height: 28 }),
    label({ look: 'noteOnPaper', left: 16, right: 16, bottom: 118, align: 'center', textId: 1002506 /* 官职加成 */ }),
    each('value', MOST_VALUES, (k) => valueBox({ ...share(2, k % 2), bottom: 66 - (k >> 1) * 50 })),
  ),
  paper(
    'foot',
    { bottom: TABS, height: FOOT_HEIGHT },
    pay(PADDING, 'payLb', 1002507 /* 每日俸禄 */, 'payBar', 'pay'),
    pay(316, 'nextPayLb', 1002508 /* 升官后每日 */, 'nextPayBar', 'nextPay'),
    rewardCell('gongxun', { x: 22, y: 162, scaleX: REWARD_SCALE, scaleY: REWARD_SCALE }),
    richLabel('cost', { look: 'onPaper', x: 108, y: 168, width: 138, fit: true }),
    label('costLb', { look: 'noteOnPaper', x: 112, y: 204, width: 130, fit: true, textId: 1002510 /* 升官消耗 */ }),
    plusButton('addBtn', { x: 250, y: 180 }),
    button('btn', { x: 356, y: 168, width: 244, height: 76 }),
    label('top', { look: 'warningOnPaper', x: 316, y: 70, width: 284, align: 'center', textId: 1001719 /* 已达到… */ }),
  ),
);

/** The player's office and its daily pay, and the price and the values of the next office. */
export class TargetOfficePanel extends skinned(UIPanel, TargetOfficePanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.now.source = this.next.source = '206_json.alcove';
    // The price is always shown in this one kind of goods, which also supplies the way to get more
    // of it for `addBtn`.
    const merit = GoodsDefinition.instance.getVo('gongxun');
    this.gongxun.data = merit;
    for (const list of [this.pay, this.nextPay]) list.on(TAP, showTappedItem);
    this.gongxun.on(TAP, () => ShowRewardPanel.instance.show(merit));
    this.addBtn.on(TAP, () => GetFromPanel.instance.show(merit.guide, merit.name));
    this.btn.on(TAP, () => this.press());
    // The state of the pay affects nothing but the button, so a full `refresh()` isn't needed
    // here.
    this.watch(TargetData.instance, ['officeUpdate'], this.showButton);
    this.display(RoleData.instance, ['officialId', 'gongxun'], this.refresh);
    // A new office has its own pay, so the state that was fetched for the old one can't be relied
    // on.
    this.hear(RoleData.instance, ['officialId', 'gongxun'], () => this.ask());
  }

  override show(): void {
    super.show();
    this.ask();
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetOfficeInfoEvent());
  }

  /**
   * The present office and the one after it. For an id past the last office, `getVo` has to give
   * an object without a name: callers read `next.name` unchecked and take an empty one to mean
   * that the player is at the top.
   */
  private get offices() {
    const { officialId } = RoleData.instance;
    return [officialId, officialId + 1].map((id) => OfficeDefinition.instance.getVo(id));
  }

  private refresh(): void {
    const [now, next] = this.offices;
    const isTop = !next.name;
    this.pic.source = `${now.pic}_png`;
    this.nameLb.text = now.name;
    this.nextPic.source = isTop ? undefined : `${next.pic}_png`;
    // Levels count from 0 in the table and from 1 on the screen, so level 3 is shown as LV.4.
    this.nextLb.text = isTop ? '' : `LV.${next.level + 1} ${next.name}`;
    this.nextNote.text = isTop ? '' : getLanguage(1002509 /* 下一官职 */);
    this.arrow.visible = this.next.visible = !isTop;
    // At the top only one alcove is left, and it moves to the middle. The pair spans 16 to 600,
    // whose middle is 308, and 308 less half the width of 284 is 166.
    this.now.x = isTop ? 166 : 16;
    this.showValues(now.effect, next.effect);
    this.pay.dataProvider = getRewards(now.reward);
    this.nextPay.dataProvider = getRewards(next.reward);
    this.nextPayLb.visible = !isTop;
    this.top.visible = isTop;
    // The price of rising stands in the row of the present office, not of the next. Only the
    // amount in the first entry is read, as the goods are taken to be merit. An empty `consume`
    // gives undefined, which hides all parts of the price.
    const cost = entriesOf(now.consume)[0]?.[2];
    for (const part of [this.gongxun, this.cost, this.costLb, this.addBtn]) part.visible = cost !== undefined;
    const { gongxun } = RoleData.instance;
    // Without a price `Number(cost)` is NaN, but the label has been hidden just above.
    this.cost.runs = AutoUtil.getCountStr(gongxun, Number(cost), true, '#a53205');
    // The button also depends on whether there is a next office, so it has to follow each change
    // of office.
    this.showButton();
  }

  /** Shows the values of both offices. The first office has none yet, and the last one has no next. */
  private showValues(now: string, next: string): void {
    const [present, coming] = [now, next].map(getAttributesArray);
    for (let k = 0; k < MOST_VALUES; k++) {
      // Pairs the values by position, not by key, so both offices must list them in the same
      // order. If the present office lacks value `k`, the key comes from the next one and the
      // value is 0: nothing now and 50 next gives 0 with 50 to come. If both lack it, the box gets
      // an empty list.
      const [key, value = 0] = present[k] ?? [coming[k]?.[0], 0];
      this[`value${k}`].showAttribute(key === undefined ? [] : [key, value], coming[k]?.[1]);
    }
  }

  /**
   * Only an exact 0 counts as due. Any other state, also one that isn't set, leaves the button to
   * the rise in office.
   */
  private get isPayDue(): boolean {
    return TargetData.instance.officeState === 0;
  }

  /**
   * Pay goes before rising: while it is due, the button claims, even at the top office. Once it is
   * claimed, the button offers the rise, or disappears if there is no next office.
   */
  private showButton(): void {
    const [, next] = this.offices;
    this.btn.visible = this.isPayDue || !!next.name;
    this.btn.text = getLanguage(this.isPayDue ? 1006001 /* 领取 */ : 1002512 /* 升官 */);
    this.btn.kind = this.isPayDue ? 'claim' : 'main';
  }

  private press(): void {
    // Step 3 is told before step 2. The other way round, a lesson that step 2 moves on to step 3
    // would be told of both by a single tap.
    tellFeatures('guideStep', Guides.office, 3);
    tellFeatures('guideStep', Guides.office, 2);
    MvcEventDispatcher.dispatch(UI_ID_TARGET, this.isPayDue ? new TargetDrawEvent() : new TargetUpEvent());
  }
}
