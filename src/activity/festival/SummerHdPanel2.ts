/*
 * Shows ten prizes in a circle and spins a pointer for a token. A tap sends a request after the
 * price has been checked, and the pointer starts to turn only when SummerHdData reports the won
 * prize. One closure, kept in a field, ends the spin: it shows the prize and resets the pointer,
 * whether the spin runs out, the panel is removed or another prize arrives. While that field is
 * set, further taps are ignored.
 */
import { getRewards } from '../../config/formats/rewards';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_SUMMERHDONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { clockWell, SCREEN, veil } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ease, stopTweens, tween } from '../../engine/tween';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { showWon } from '../../widgets/events/showWon';
import { GoodRender2 } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';
import { ActivityData } from '../hub/ActivityData';
import { SummerHdData } from './SummerHdData';
import { SummerHdRWEvent } from './SummerHdEvents';

/**
 * The number of places on the circle, 36 degrees apart. Both the layout of the cells and the final
 * angle of the pointer depend on it.
 */
const PRIZES = 10;
const WHEEL_RADIUS = 166;
const CELL_SCALE = 0.86;
/** Distance from a cell's corner to its middle. */
const CELL_MIDDLE = 45 * CELL_SCALE;
/**
 * The circle's real centre is 60 below this point: the picture begins at y 70 and is 520 high, so
 * its middle is at 330. The cells and the pointer add the same 60.
 */
const WHEEL_MIDDLE = { x: 320, y: 270 };
/** The pointer turns around this point. */
const AXLE = { x: 60, y: 130 };
/**
 * Twenty turns in degrees, 7200, added to the final angle.
 */
const FULL_TURNS = 20 * 360;
const SPIN_TIME = 3000;
/**
 * The pause between the stop of the pointer and the prize, in milliseconds, so that the player can
 * see where it stopped.
 */
const RESULT_DELAY = 600;

const SummerHdPanel2Skin = skin(
  'SummerHdPanel2Skin',
  { ...SCREEN, touchThrough: true },
  image({ source: '255_bg_jpg', centerY: 0, touchEnabled: false }),
  group(
    'grpMid',
    { left: 0, right: 0, centerY: -78, height: 700 },
    veil('hint', { y: 0, width: 420, centerX: 0, textId: 1006921 /* 追上海滩的客人，… */ }),
    image({ source: 'beach_json.wheel', x: WHEEL_MIDDLE.x - 260, y: WHEEL_MIDDLE.y - 200, width: 520, height: 520 }),
    group('cells', { x: WHEEL_MIDDLE.x, y: WHEEL_MIDDLE.y + 60, width: 1, height: 1 }),
    image('wheel', {
      source: 'beach_json.pointer',
      x: WHEEL_MIDDLE.x,
      y: WHEEL_MIDDLE.y + 60,
      width: 120,
      height: 190,
      touchEnabled: false,
    }),
    veil('token', { y: 604, width: 300, centerX: 0 }),
    button('spinBtn', { x: 210, y: 646, width: 220, height: 76, kind: 'main', textId: 1006919 /* 转一次 */ }),
  ),
  clockWell('time', { right: 14, y: 110, width: 200 }),
);

/** Ten prizes in a circle, and a slow pointer. */
export class SummerHdPanel2 extends skinned(UIPanel, SummerHdPanel2Skin) {
  /**
   * The hall whose prizes are laid out. 0 means that none have been laid yet.
   */
  private hall = 0;
  /** Ends the running spin and shows its prize, once. */
  private finish?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The pivot is both the centre of the rotation and the point that sits at the image's x and y,
    // so the axle lies in the middle of the circle.
    this.wheel.pivot.set(AXLE.x, AXLE.y);
    this.spinBtn.on(TAP, () => this.spin());
    this.watch(SummerHdData.instance, ['lingQupdate'], this.turn);
    // Leaving during a spin finishes it, so that the prize still arrives.
    this.on('removed', () => this.finish?.());
  }

  override show(hall = this.hall): void {
    // The cells are rebuilt only for another hall. The comparison has to come before the field is
    // set, or the new prizes would not be laid.
    if (hall !== this.hall) this.lay(ShopDefinition.instance.getShopBuyType(hall));
    this.hall = hall;
    super.show();
    this.reset();
    countDays(this.time, ActivityData.instance.actList[hall]?.endTime, { before: 1006923 /* 剩余 */ });
  }

  private lay(prizes: ShopVo[]): void {
    for (const cell of this.cells.removeChildren()) cell.destroy({ children: true });
    for (const [k, prize] of prizes.slice(0, PRIZES).entries()) {
      const cell = this.cells.addChild(new GoodRender2());
      // The first prize is at the top and the others follow clockwise. For k = 0 the cell's corner
      // is at -38.7 and -166 - 38.7 = -204.7; for k = 5, at the bottom, y is 166 - 38.7 = 127.3.
      const angle = (2 * Math.PI * k) / PRIZES;
      assign(cell, { data: prize, scaleX: CELL_SCALE, scaleY: CELL_SCALE });
      cell.position.set(WHEEL_RADIUS * Math.sin(angle) - CELL_MIDDLE, -WHEEL_RADIUS * Math.cos(angle) - CELL_MIDDLE);
    }
  }

  /** Puts the pointer back and counts the tokens. While it turns, the label keeps the old number. */
  private reset(): void {
    this.wheel.rotation = 0;
    this.token.text = getLanguage(1006918 /* 清凉券：{0} */, SummerHdData.instance.hd_zhuanpan);
  }

  private spin(): void {
    if (this.finish) return;
    // The price is the first entry of the tuned text; any further entries are ignored.
    const [price] = getRewards(tunedText(Tuning.summerSpin));
    if (!affords(price)) ErrorCode.addCode(Codes.noMaterial);
    else MvcEventDispatcher.dispatch(UI_ID_SUMMERHDONG, new SummerHdRWEvent());
  }

  private turn(): void {
    const beach = SummerHdData.instance;
    // No prize is waiting, so there is nothing to spin for.
    if (!beach.shopId) return;
    const { sort, reward } = ShopDefinition.instance.getVo(beach.shopId);
    // Cleared as soon as the prize is read, so that another update does not show it a second time.
    beach.shopId = 0;
    // A prize that arrives during a spin ends that spin first, which shows the earlier prize
    // before the new one replaces the closure.
    this.finish?.();
    let timer = 0;
    this.finish = () => {
      // The field is cleared first, so a second call finds nothing to run. Cancelling the timer
      // and the tween keeps an old spin from ending a newer one.
      this.finish = undefined;
      clock.cancel(timer);
      stopTweens(this.wheel);
      showWon(this, reward);
      this.reset();
    };
    // Each step of sort is worth 36 degrees. With sort 3 this is 7200 + 36 * 7 = 7452, twenty
    // turns and 252 degrees. The tween below needs it in radians.
    const angle = FULL_TURNS + (360 / PRIZES) * (PRIZES - sort);
    tween<typeof this.wheel>(this.wheel)
      .to({ rotation: (angle * Math.PI) / 180 }, SPIN_TIME, ease.cubicInOut)
      .call(() => {
        timer = clock.after(RESULT_DELAY, () => this.finish?.());
      });
  }
}
