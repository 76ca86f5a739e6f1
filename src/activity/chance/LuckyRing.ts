/*
 * Runs a ring of prizes that serves two activities and is paid for with draws earned by
 * recharging. A tap either offers the way to the recharge window or dispatches the draw event of
 * the current hall. The reply leaves the prizes in the shared data, adjusts the activity's counts
 * and then raises `update2Draw`. On that signal the panel redraws its counts, takes the prizes and
 * lets the ring stop at them.
 */
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_HUODONG, UI_ID_VIP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { beams } from '../../core/ui/Beams';
import { linkButton } from '../../core/ui/SignButton';
import { HEADER, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ShopDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { eventClock, showDaysLeft } from '../../widgets/events/EventPanel';
import { milestones } from '../../widgets/events/Milestones';
import { ring } from '../../widgets/events/Ring';
import { visit } from '../../widgets/visit';
import { ActivityData } from '../hub/ActivityData';
import { Huodong2DrawEvent, RBen8DrawEvent } from './ChanceEvents';
import { HuoDongData } from './HuoDongData';

/**
 * True while at least one draw is left. An activity without a record has none.
 */
export const isSpinDue = (hall: number): boolean => (ActivityData.instance.actList[hall]?.cnt ?? 0) > 0;

/**
 * The buttons fill the 320 pixels of the middle group: 4 to 154, a gap of 12, then 166 to 316.
 */
const big = { y: 138, width: 150, height: 68 } as const;

const Huodong2Skin = skin(
  'Huodong2Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'activityBg1_jpg', centerY: 0, touchEnabled: false }),
  milestones('gifts', { x: 12, y: HEADER + 8 }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 10, height: 560 },
    veil('turns', { y: -24, width: 400, centerX: 0 }),
    beams({ x: -170, y: -234, width: 980, height: 980, tint: 0xffe8b0 }),
    ring('ring', { x: 63, y: 52 }),
    group(
      'middle',
      { x: 160, y: 150, width: 320, height: 250 },
      label('count', { look: 'heading', size: 24, y: 28, width: 320, align: 'center' }),
      linkButton('rulesLink', { x: 70, y: 70, width: 180, textId: 1004852 /* 玩法说明 */ }),
      button('onceBtn', { x: 4, ...big, kind: 'main' }),
      button('fiveBtn', { x: 166, ...big, kind: 'second' }),
    ),
    eventClock({ centerX: 0, y: 500 }),
    label('lb1', { look: 'note', y: 546, width: 640, align: 'center', textId: 1004834 /* 多抽多得 */ }),
  ),
);

/** A light that runs around fourteen prizes and stops at one. With five spins, all five prizes flash. */
export class Huodong2 extends skinned(UIPanel, Huodong2Skin) {
  private hall = Halls.luckyBoxes;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.onceBtn.text = getLanguage(1004811 /* 抽{0}次 */, 1);
    this.fiveBtn.text = getLanguage(1004811 /* 抽{0}次 */, 5);
    this.onceBtn.on(TAP, () => this.draw(1));
    this.fiveBtn.on(TAP, () => this.draw(5));
    // The price is read at the tap, when the text is put together, and not when the panel is
    // built.
    this.rulesLink.on(TAP, () =>
      RulePanel.instance.show(0, 0, getLanguage(1004852 /* 玩法说… */), getLanguage(1004853 /* 活动期… */, this.price)),
    );
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
    this.watch(HuoDongData.instance, ['update2Draw'], this.showDrawn);
  }

  override show(hall = this.hall): void {
    // The hall starts out as a real activity, so on a first opening for it the comparison finds no
    // change. The test for an empty ring makes sure that the prizes are filled in then too.
    if (hall !== this.hall || !this.ring.cells.children.length) {
      this.ring.prizes = ShopDefinition.instance.getShopBuyType(hall);
    }
    this.hall = hall;
    super.show();
  }

  /** How many draws are left. */
  private get draws(): number {
    return ActivityData.instance.actList[this.hall]?.cnt ?? 0;
  }
  /** How much the player has to recharge for another draw. */
  private get price(): string {
    // A missing setting gives an empty text, which can still be put into the sentences that show
    // the price.
    return tunedText(Tuning.ringSpinRecharge) ?? '';
  }

  private refresh(): void {
    const { useCnt = 0 } = ActivityData.instance.actList[this.hall] ?? {};
    this.turns.text = getLanguage(1004813 /* 已抽{0}次 */, useCnt);
    this.count.text = getLanguage(1004812 /* 还能抽{0}次 */, this.draws);
    this.gifts.show(this.hall);
    showDaysLeft(this.time, this.hall);
  }

  private draw(cnt: 1 | 5): void {
    // The draws must cover the whole number asked for. With 3 left, a single draw goes through,
    // but five at once open the dialog, which leads to the recharge window when confirmed.
    if (this.draws < cnt) {
      Alert.instance.show(getLanguage(1004838 /* 累计充值每满{0… */, this.price), () => visit(`1,${UI_ID_VIP},0`));
    } else {
      // The event carries only the count; its class tells the command which hall to draw from.
      // Halls other than `luckyBoxes` use the second class.
      const Draw = this.hall === Halls.luckyBoxes ? Huodong2DrawEvent : RBen8DrawEvent;
      MvcEventDispatcher.dispatch(UI_ID_HUODONG, new Draw({ cnt }));
    }
  }

  private showDrawn(): void {
    this.refresh();
    const games = HuoDongData.instance;
    const goods = games.rewards2;
    // The counts above are redrawn even if no prizes are waiting.
    if (!goods.length) return;
    // Emptied before the ring starts, so a later signal without new prizes does not show the same
    // ones again. The local `goods` keeps the old array.
    games.rewards2 = [];
    this.ring.stopAt(goods);
  }
}
