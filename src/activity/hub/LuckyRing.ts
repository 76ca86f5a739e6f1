/*
 * Runs a ring of prizes for two kinds of event, one that grants draws for keys and one that grants
 * them for recharging. The hall decides the rules text, the buttons and which draw event is sent.
 * A draw doesn't move the light by itself: the result arrives in HuoDongData, and `update2Draw`
 * then makes the panel take the goods and stop the ring at them. Numbers such as the draws left
 * are read from the event's record at each refresh.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_HUODONG, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { beams } from '../../core/ui/Beams';
import { linkButton } from '../../core/ui/SignButton';
import { clockWell, HEADER, redDot, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { deedOf } from '../../widgets/events/EventPanel';
import { isMilestoneDue, milestones } from '../../widgets/events/Milestones';
import { ring } from '../../widgets/events/Ring';
import { rewardCell } from '../../widgets/goods/itemCells';
import { visit } from '../../widgets/visit';
import { ActivityData } from './ActivityData';
import { Huodong2DrawEvent, RBen8DrawEvent } from './ActivityEvents';
import { HuoDongData } from './HuoDongData';
import { KEYS_A_DAY, KEYS_OF_BOX, keyGames } from './rules';

/**
 * A spin counts as due while draws are left, and a milestone that waits to be claimed is enough as
 * well.
 */
export const isSpinDue = (hall: number): boolean =>
  (ActivityData.instance.actList[hall]?.cnt ?? 0) > 0 || isMilestoneDue(hall);

/**
 * Shared by the three large buttons. The refresh also reads the width to bring a widened button
 * back to its usual size.
 */
const big = { y: 138, width: 150, height: 68 } as const;
/** Width of a button that stands alone. */
const SINGLE_WIDTH = 312;

/**
 * `onceBtn` and `keysBtn` start on the same spot, with `fiveBtn` to their right. The refresh moves
 * and hides them so that they don't cover each other.
 */
const Huodong2Skin = skin(
  'Huodong2Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'activityBg1_jpg', centerY: 0, touchEnabled: false }),
  milestones('gifts', { x: 12, y: HEADER + 8 }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 10, height: 560 },
    veil('lb0 as turns', { y: -24, width: 540, centerX: 0 }),
    beams({ x: -170, y: -234, width: 980, height: 980, tint: 0xffe8b0 }),
    ring('ring', { x: 63, y: 52 }),
    group(
      'middle',
      { x: 160, y: 150, width: 320, height: 250 },
      rewardCell('first', { x: 26, y: 12, scaleX: 1.26, scaleY: 1.26 }),
      label('firstLb', { look: 'heading', size: 26, x: 156, y: 14, width: 150, textId: 1013103 /* 头奖 */ }),
      label('count', { look: 'count', x: 156, y: 54, width: 154, fit: true }),
      linkButton('lb as rulesLink', { x: 150, y: 88, width: 110, textId: 1004852 /* 玩法说明 */ }),
      button('btn as onceBtn', { x: 4, ...big, kind: 'main' }, redDot()),
      button('btn1 as fiveBtn', { x: 166, ...big, kind: 'second' }),
      button('keysBtn', { x: 4, ...big, kind: 'claim', textId: 1018912 /* 去拿钥匙 */ }),
    ),
    clockWell('time', { centerX: 0, y: 500, width: 190 }),
  ),
);

/** A light that runs around fourteen prizes and stops at one. With five spins, all five prizes flash. */
export class Huodong2 extends skinned(UIPanel, Huodong2Skin) {
  private hall = Halls.luckyBoxes;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.fiveBtn.text = getLanguage(1004811 /* 抽{0}次 */, 5);
    this.onceBtn.on(TAP, () => this.draw(1));
    this.fiveBtn.on(TAP, () => this.draw(5));
    this.keysBtn.on(TAP, () => this.showGames());
    this.rulesLink.on(TAP, () => {
      const rules = this.hall === Halls.luckyBoxes ? 1004853 /* 头一次免费。每天… */ : 1008620 /* 活动期间，每天都… */;
      RulePanel.instance.show(0, 0, getLanguage(1004852 /* 玩法说明 */), getLanguage(rules, this.price, KEYS_OF_BOX));
    });
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    this.watch(HuoDongData.instance, ['update2Draw'], this.showDrawn);
  }

  override show(hall = this.hall): void {
    // The prizes are laid out when the hall changes or the ring is still empty, so reopening the
    // same hall leaves the ring as it was. The first goods of the shop also fill the cell in the
    // middle, so the shop can't be empty.
    if (hall !== this.hall || !this.ring.cells.children.length) {
      const prizes = ShopDefinition.instance.getShopBuyType(hall);
      this.ring.prizes = prizes;
      [this.first.data] = getRewards(prizes[0].reward);
    }
    // Stored after the comparison above, which needs the old hall, and before the panel is shown.
    this.hall = hall;
    super.show();
  }

  /** How many draws are left. */
  private get draws(): number {
    return ActivityData.instance.actList[this.hall]?.cnt ?? 0;
  }
  /** How much the player has to recharge for another draw. */
  private get price(): string {
    return tunedText(Tuning.ringSpinRecharge) ?? '';
  }

  private refresh(): void {
    const { useCnt = 0, keys = 0, endTime = 0 } = ActivityData.instance.actList[this.hall] ?? {};
    const { draws } = this;
    // In this hall draws depend on keys, so the line above the ring counts keys instead of past
    // draws.
    const isLocked = this.hall === Halls.luckyBoxes;
    const drawn = isLocked
      ? getLanguage(1016630 /* 钥匙{0}/{1… */, keys, KEYS_OF_BOX)
      : getLanguage(1004813 /* 已抽{0}次 */, useCnt);
    this.turns.text = `${deedOf(this.hall, !isLocked && !draws)}${drawn}`;
    this.count.text = getLanguage(1004812 /* 还能抽{0}次 */, draws);
    this.note.visible = draws > 0;
    this.onceBtn.text =
      draws > 0 ? getLanguage(1004811 /* 抽{0}次 */, 1) : getLanguage(1013104 /* 充{0}元得1次 */, this.price);
    // There are three layouts. With draws left, the single draw stands at x = 4 and the five draws
    // at 166. Without draws in the key hall, the way to the keys takes x = 4 and the single button
    // moves to 166. Without draws elsewhere, the single button stands alone and is 312 wide, as
    // much as two buttons of 150 with their gap of 12.
    this.keysBtn.visible = isLocked && !draws;
    this.onceBtn.x = this.keysBtn.visible ? this.fiveBtn.x : this.keysBtn.x;
    this.onceBtn.width = draws > 0 || isLocked ? big.width : SINGLE_WIDTH;
    this.fiveBtn.visible = draws > 0;
    // With 1 to 4 draws the button for five stays in view but refuses.
    this.fiveBtn.refuses = draws < 5;
    this.gifts.show(this.hall);
    countDays(this.time, endTime);
  }

  /** What still brings a key today. */
  private showGames(): void {
    const { done = [] } = ActivityData.instance.actList[this.hall] ?? {};
    // Once the day's number of keys is reached, a message replaces the list of places.
    if (done.length >= KEYS_A_DAY) ErrorCode.addLanguage(getLanguage(1018914 /* 今天的钥匙都拿到… */));
    else {
      // A deed that is done adds nothing, and the others add all their places, so the result is
      // one flat list of where a key can still be had.
      const left = [...keyGames].flatMap(([deed, places]) => (done.includes(deed) ? [] : places));
      GetFromPanel.instance.show(left.join(';'), getLanguage(1018915 /* 宝箱钥匙 */), 1, 1018913 /* 今天头一次玩就… */);
    }
  }

  private draw(cnt: 1 | 5): void {
    // If the ring answers true, the tap ends here and no further draw is sent.
    if (this.ring.hurry()) return;
    // Five draws with 3 left lead to the recharge question, and so does a single draw with none
    // left, when the button already names the price.
    if (this.draws < cnt) {
      Alert.instance.show(getLanguage(1004838 /* 累计充值每满{0… */, this.price), () => visit(`1,${UI_ID_VIP},0`));
    } else {
      // Both events carry the number of draws and differ by hall. Nothing is counted down here;
      // the number left comes from the record.
      const Draw = this.hall === Halls.luckyBoxes ? Huodong2DrawEvent : RBen8DrawEvent;
      MvcEventDispatcher.dispatch(UI_ID_HUODONG, new Draw({ cnt }));
    }
  }

  private showDrawn(): void {
    // The numbers are brought up to date even if there is no prize to show.
    this.refresh();
    const hub = HuoDongData.instance;
    const goods = hub.rewards2;
    if (!goods.length) return;
    // The list is emptied before the ring is told to stop, so that another signal without new
    // goods doesn't show the same prizes again. A new array is put in its place, so `goods` keeps
    // its content for the ring.
    hub.rewards2 = [];
    this.ring.stopAt(goods);
  }
}
