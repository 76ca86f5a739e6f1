/*
 * Shows a tree hung with goods and lets the player spend hd_xuyuan on one wish or five. The cells
 * are hung once from a tuned text, while the head and the costs follow TimeHdData and RoleData. A
 * tap goes through wish, which locks both buttons, starts the shaking and sends a TimeHd7Event
 * after the delay. The lock opens again in refresh, which is bound to timeHd7update; the wish
 * command raises that counter on a reply and on a refusal alike.
 */
import { getRewards } from '../../config/formats/rewards';
import { some } from '../../config/items';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { DropVo } from '../../config/tables/DropDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_TIMEHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { eventBanner, eventWords, showHead } from '../../widgets/events/EventPanel';
import { AwardRender } from '../../widgets/goods/itemCells';
import { costLine } from '../../widgets/goods/price';
import { TimeHd7Event } from './TimedEvents';
import { TimeHdData } from './TimeHdData';

const NO_TOKENS = 100222 /* 许愿符不够 */;
/** Milliseconds for which the tree shakes before the request goes out. */
const SHAKE_TIME = 700;
const CELL_SCALE = 0.68;
/** Places of the goods on the tree. */
const branches = [
  [245, 173],
  [360, 230],
  [473, 288],
  [559, 366],
  [161, 261],
  [247, 352],
  [361, 382],
  [470, 427],
  [129, 383],
  [20, 430],
];

const buttonPlace = { y: 564, width: 220, height: 72 } as const;

const TimeHd7Skin = skin(
  'TimeHd7Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'wishing_jpg', centerY: 0, touchEnabled: false }),
  eventBanner,
  group(
    'grpMid',
    { left: 0, right: 0, centerY: 20, height: 800 },
    group('tree', { x: 320, y: 567, touchEnabled: false, touchChildren: false }),
    group('slots', { y: -70, width: 640, height: 560 }),
    button('btn', { x: 80, ...buttonPlace, kind: 'main' }),
    button('allBtn', { x: 340, ...buttonPlace, kind: 'second' }),
    costLine('onceCost', { x: 140, y: 638, look: 'count' }),
    costLine('fiveCost', { x: 400, y: 638, look: 'count' }),
  ),
  eventWords,
);

/** A tree with goods. Players make a wish with a ribbon, and the tree gives them one of its goods. */
export class TimeHd7 extends skinned(UIPanel, TimeHd7Skin) {
  /**
   * Number of the hall that the window was opened for. It is 0 until show gets a number, and a
   * later show without an argument keeps the last one.
   */
  private hall = 0;
  /** Whether a wish is on its way. */
  private isWishing = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.text = getLanguage(1006332 /* 许愿{0}次 */, 1);
    this.allBtn.text = getLanguage(1006332 /* 许愿{0}次 */, 5);
    this.btn.on(TAP, () => this.wish(1));
    this.allBtn.on(TAP, () => this.wish(5));
    this.slots.on(TAP, showTappedItem);
    this.display(TimeHdData.instance, ['timeHd7update'], this.refresh);
    this.display(RoleData.instance, ['hd_xuyuan'], this.showTokens);
    this.hang();
  }

  /**
   * The hall is set before the base class opens the window, so that whatever is drawn while
   * opening already reads the new number.
   */
  override show(hall = this.hall): void {
    this.hall = hall;
    super.show();
  }

  private hang(): void {
    // The goods take two steps: the tuned text gives a drop, and the client_reward of that drop is
    // a list of rewards to parse in turn. The list is cut to the ten places in branches, because
    // an eleventh item would find no position and the destructuring would throw.
    const [drop] = getRewards(tunedText(Tuning.wishingTree));
    const shown = drop instanceof DropVo ? drop.client_reward : '';
    for (const [k, item] of getRewards(shown).slice(0, branches.length).entries()) {
      const cell = this.slots.addChild(new AwardRender());
      const [x, y] = branches[k];
      assign(cell, { x, y, scaleX: CELL_SCALE, scaleY: CELL_SCALE, data: item });
    }
  }

  /**
   * The one place that clears isWishing. If timeHd7update did not change after a wish, both
   * buttons would stay dead.
   */
  private refresh(): void {
    this.isWishing = false;
    UIUtil.showMc(this.tree, 'yaoqianshu')?.gotoAndPlay('daiji');
    showHead(this, this.hall, 'wishTree', [1006331 /* 剩余 */]);
  }

  private showTokens(): void {
    this.onceCost.show(some({ hd_xuyuan: 1 }), true);
    this.fiveCost.show(some({ hd_xuyuan: 5 }), true);
  }

  private wish(num: 1 | 5): void {
    if (this.isWishing) return;
    // This check comes before the lock, since no request follows a failure and nothing would open
    // the lock again. With 3 tokens, wish(5) shows the error and wish(1) still goes through.
    if (RoleData.instance.hd_xuyuan < num) {
      ErrorCode.addCode(NO_TOKENS);
      return;
    }
    // Locks at once and not when the request leaves, or a second tap during the shaking would send
    // a second wish.
    this.isWishing = true;
    UIUtil.showMc(this.tree, 'yaoqianshu')?.gotoAndPlay('gongji');
    // The four swings take 90 + 140 + 140 + 120 = 490 ms and end at x = 0, so the goods hang still
    // before the request goes out at 700 ms.
    tween(this.slots).to({ x: -8 }, 90).to({ x: 8 }, 140).to({ x: -5 }, 140).to({ x: 0 }, 120);
    // The view's own timer would stop if the player left, and the wish would be lost.
    clock.after(SHAKE_TIME, () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new TimeHd7Event({ num })));
  }
}
