/*
 * Sells single packs for money in a large popup, with four rewards pictured around the player's
 * figure and the full list in a strip below. One abstract class does the work, and its subclasses
 * choose the pack by hall and place. ActivityData drives the display: a change in its records or
 * claims runs refresh, which derives the buttons, the clock and the grey pictures from the mark of
 * the pack. Packs of Halls.redGear run against a clock and are finished once bought, while those
 * of Halls.gearPacks are bought first and claimed afterwards.
 */
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { flyRewards } from '../../core/anim/flyRewards';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { clockWell, leftButton, rightButton, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { RoleData } from '../../player/RoleData';
import type { ShopVo } from '../../shop/tables';
import { VipData } from '../../shop/vip/VipData';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { claim, order } from '../../widgets/events/PackRow';
import { BossRWRender, iconOf } from '../../widgets/goods/itemCells';
import { moneyPrice } from '../../widgets/goods/price';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { stepStrip } from '../../widgets/heroes/heroStrip';
import { ActivityData, GoodsMarks, markOf } from '../hub/ActivityData';
import { askForHint } from './PackCommands';
import { isOn, packsOf, RedEquipData } from './RedEquipData';

/** Places of the four pieces around the player. */
const pieces = [
  [34, 96],
  [454, 112],
  [62, 240],
  [430, 252],
];
const PIECE_SIZE = 124;
/** Rewards in view, and the room beside them for the arrows that bring the others. */
const [IN_VIEW, BESIDE] = [4, 113];
const FEET = { x: 308, y: 372, scale: 0.64 };

const RedEquipPanelSkin = skin(
  'RedEquipPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 700, title: 'title' },
    image('bg', { x: 10, y: 10, width: 596, height: 444, touchEnabled: false }),
    group('player', { touchEnabled: false, touchChildren: false }),
    each('piece', pieces.length, (k) =>
      image('piece', { x: pieces[k][0], y: pieces[k][1], width: PIECE_SIZE, height: PIECE_SIZE, touchEnabled: false }),
    ),
    clockWell('time', { ground: 'timeGround', x: 28, y: 60, width: 190 }),
    label('time0', { look: 'count', size: 20, x: 32, y: 32, width: 190, textId: 1004518 /* 剩余 */ }),
    leftButton('leftBtn', { left: 50, y: 492 }),
    strip('bar', 'list', { y: 464, height: 106, gap: 6, padding: 6, itemRenderer: () => BossRWRender }),
    rightButton('rightBtn', { right: 50, y: 492 }),
    button('payBtn', { centerX: 0, y: 590, width: 280, height: 80, kind: 'pay' }),
    button('claimBtn', { centerX: 0, y: 590, width: 280, height: 80, kind: 'claim' }),
  ),
);

/** Sells one pack for money. */
abstract class PackPop extends skinned(Dialog, RedEquipPanelSkin) {
  /**
   * Besides finding the pack, the hall sets the rules in refresh: redGear has the clock, the
   * arrows and no claiming step.
   */
  protected abstract hall: number;
  /** Index of the pack in its event. */
  protected place = 0;
  /**
   * Whether the pack had a mark when it was last drawn. Comparing it with the present mark reveals
   * a purchase made while the window is open.
   */
  private wasBought = false;

  /**
   * Looked up on each use, so the buttons act on the current table entry. The place must be an
   * index within the packs of the hall.
   */
  protected get pack(): ShopVo {
    return packsOf(this.hall)[this.place];
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    // The limit is the last index that can stand first in view: with six rewards and four in view
    // it is 2. It is worked out at the tap because refresh replaces the list.
    const step = (by: 1 | -1) => () => stepStrip(this.bar, by, this.list.dataProvider.length - IN_VIEW);
    this.leftBtn.on(TAP, step(-1));
    this.rightBtn.on(TAP, step(1));
    this.payBtn.on(TAP, () => order(this.pack));
    this.claimBtn.on(TAP, () => claim(this.pack));
    this.display(ActivityData.instance, ['update', 'claims'], this.refresh);
  }

  override show(): void {
    if (!isOn(this.hall)) return;
    // Stored before the window opens, so that a pack bought earlier isn't taken for a new purchase
    // and its rewards don't fly again.
    this.wasBought = markOf(this.pack) > 0;
    super.show();
  }

  protected refresh(): void {
    const { pack } = this;
    const rewards = getRewards(pack.reward);
    const mark = markOf(pack);
    this.title.text = pack.name;
    // The two redGear packs use bg1 and bg2 by their place, and other halls use bg3.
    this.bg.source = `237_json.bg${this.hall === Halls.redGear ? this.place + 1 : 3}`;
    const { pictureId } = RoleData.instance;
    UIUtil.showMc(this.player, `${getMovieClipStr(pictureId)}_l`, { ...FEET, name: 'player' });
    // Only the first four rewards get a picture. With fewer rewards the remaining pieces lose
    // their source, so nothing from an earlier draw is left.
    for (const k of pieces.keys()) this[`piece${k}`].source = rewards[k] && iconOf(rewards[k]);
    const isLimited = this.hall === Halls.redGear;
    const isLong = isLimited && rewards.length > IN_VIEW;
    this.leftBtn.visible = this.rightBtn.visible = isLong;
    // With five rewards in redGear the strip leaves 113 on both sides for the arrows. With four,
    // or in another hall, it takes nearly the full width and scrolls by hand.
    const beside = isLong ? BESIDE : 14;
    this.bar.pin({ left: beside, right: beside });
    // Where there are arrows, only they scroll.
    this.bar.horizontal = !isLong;
    this.list.dataProvider = rewards;
    const activity = ActivityData.instance.actList[this.hall];
    this.timeGround.visible = this.time0.visible = isLimited && !mark;
    if (isLimited)
      countDown(this.time, activity?.endTime ?? 0, { text: TimeUtil.formatDays, done: () => this.ended() });
    // Only a gearPacks pack can wait to be claimed. In redGear a mark above 0 already means that
    // nothing is left to do, so the claim button shows there disabled, as a mere notice.
    const isWaiting = !isLimited && mark === GoodsMarks.due;
    // A pack outside redGear can be bought only while its hall has a record.
    this.payBtn.visible = !mark && (isLimited || !!activity);
    this.claimBtn.visible = mark > 0;
    this.claimBtn.enabled = isWaiting;
    // “领取” “已领取”
    this.claimBtn.text = getLanguage(isWaiting ? 1004520 : isLimited ? 1006115 : 1004522);
    const pictures = [this.bg, ...pieces.map((_, k) => this[`piece${k}`])];
    // Pictures turn grey when the pack is finished, but keep their colours while a reward waits to
    // be claimed.
    for (const picture of pictures) setGrey(picture, mark > 0 && !isWaiting);
    moneyPrice(this.payBtn, pack.rmb, getLanguage(1004519 /* {0}购买 */, pack.rmb + VipData.getMoney));
    // Runs once, on the change from no mark to a mark. The next line stores the new state, so
    // later refreshes don't repeat the flight.
    if (mark && !this.wasBought && isLimited) flyRewards(rewards);
    this.wasBought = mark > 0;
  }

  /** Called when the time is up. */
  protected ended(): void {}
}

export class RedEquipPanel extends PackPop {
  static get instance(): RedEquipPanel {
    return single(RedEquipPanel);
  }
  protected hall = Halls.redGear;
  protected override ended = () => this.hide();
}

export class RedEquipPanel1 extends PackPop {
  static get instance(): RedEquipPanel1 {
    return single(RedEquipPanel1);
  }
  protected hall = Halls.redGear;
  /**
   * Takes the second pack of the same hall as RedEquipPanel, which also selects bg2.
   */
  protected override place = 1;
}

export class HuodLibPanel extends PackPop {
  static get instance(): HuodLibPanel {
    return single(HuodLibPanel);
  }
  protected hall = Halls.gearPacks;

  override show(): void {
    // Opening the window counts as having looked, which the 1 reports. Nothing is sent when the
    // hint is already off.
    if (RedEquipData.instance.isTrue) askForHint(1);
    super.show();
  }
}
