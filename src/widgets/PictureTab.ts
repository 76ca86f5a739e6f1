import { ListRenderer } from '../core/ui/ListRenderer';
import { BOTTOM_BAR, lacquer, leftButton, MARGIN, redDot, rightButton } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { image } from '../engine/image';
import { label } from '../engine/label';
import type { ItemRenderer } from '../engine/list';
import { bundle, skin, skinned } from '../engine/skin';
import { ease, stopTweens, tween } from '../engine/tween';
import { strip } from './blocks';

const TAB_WIDTH = 104;
const PICTURE = { x: 16, y: 18, width: 72, height: 72 };
const USUAL_COLOR = '#f7e5e4';
const CHOSEN_COLOR = '#ffda34';

const HuoDongBtnRenderSkin = skin(
  'HuoDongBtnRenderSkin',
  { width: TAB_WIDTH, height: 126, touchChildren: false },
  image('pic', PICTURE),
  label('nameLb', { size: 20, stroke: 2, x: 6, y: 92, width: 92, align: 'center', fit: true }),
  redDot('pic1', { right: 10, top: 8 }),
);

/** A tab with a picture and a name. The chosen one is larger, and a light runs around it. */
export abstract class PictureTab extends skinned(ListRenderer<any>, HuoDongBtnRenderSkin) {
  private isChosen = false;

  choose(isChosen: boolean): void {
    this.nameLb.setLooks({ color: isChosen ? CHOSEN_COLOR : USUAL_COLOR });
    UIUtil.showMcFlash(this, isChosen ? 'xuanzhong' : '', { name: 'light', x: 52, y: 54, scale: 0.85, index: 0 });
    if (isChosen === this.isChosen) return;
    this.isChosen = isChosen;
    const scale = isChosen ? 1.2 : 1;
    const [x, y] = [PICTURE.x - (PICTURE.width * (scale - 1)) / 2, PICTURE.y - PICTURE.height * (scale - 1)];
    stopTweens(this.pic);
    tween<typeof this.pic>(this.pic).to(
      { x, y, scaleX: scale, scaleY: scale },
      isChosen ? 160 : 100,
      isChosen ? ease.backOut : ease.quadOut,
    );
  }
}

/** Pixels between the left edges of two tabs, and how many tabs are in view. */
export const TAB_STEP = 108;
export const TABS_SHOWN = 5;

const arrow = { bottom: BOTTOM_BAR + 42, width: 44, height: 44 };

/**
 * A strip of tabs with pictures above the bottom bar: `btnList` in `bar`, with `leftBtn` and `rightBtn` if not all fit.
 * To its left there are `room` pixels for something else.
 */
export const pictureTabs = (itemRenderer: ItemRenderer, room = 0) =>
  bundle(
    lacquer('group', { left: MARGIN + room, right: MARGIN, bottom: BOTTOM_BAR + 8, height: 118 }),
    leftButton('leftBtn', { x: 4 + room, ...arrow }),
    strip('bar', 'btnList', {
      x: 48 + room,
      bottom: BOTTOM_BAR + 10,
      width: 544 - room,
      height: 126,
      gap: TAB_STEP - TAB_WIDTH,
      itemRenderer,
    }),
    rightButton('rightBtn', { x: 592, ...arrow }),
  );
