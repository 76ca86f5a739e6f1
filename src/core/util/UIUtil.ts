import { assign } from '../../engine/assign';
import type { Collection } from '../../engine/collection';
import { type Component, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from '../../engine/component';
import { Image } from '../../engine/image';
import type { Scroller } from '../../engine/scroller';
import { single } from '../../engine/single';
import { uncover } from '../../engine/taps';
import { stopTweens, tween } from '../../engine/tween';
import { FrameMovieClip } from '../anim/FrameMovieClip';
import { MovieClip } from '../anim/MovieClip';
import { Common } from '../Common';
import { getLanguage } from '../text/LanguageManager';
import { ObjectUtil } from './ObjectUtil';

const POP_TIME = 200;

/** Replaces a popup's shade while the popup grows, so that the whole screen is dark from the first frame. */
class PopMask extends Image {
  private background?: Image;

  /** Puts this mask in the place of the shade, right below the popup. */
  replace(background: Image, popup: Component): void {
    this.release();
    const { x, y, width, height, alpha, source } = background;
    assign(this, { x, y, width, height, alpha, source, touchEnabled: false });
    this.background = background;
    background.renderable = false;
    const layer = popup.parent!;
    layer.addChildAt(this, layer.getChildIndex(popup));
  }

  release(background = this.background): void {
    // This mask may already belong to another popup.
    if (!background || background !== this.background) return;
    this.removeFromParent();
    background.renderable = true;
    this.background = undefined;
  }
}

/** Arrays that `listFun_update` has made. */
const copies = new WeakSet<object>();
/** Buttons that already scroll something. */
const scrolling = new WeakSet<Component>();

interface ClipPlace {
  /** Name of the clip in its parent. By default this is its resource. */
  name?: string;
  x?: number;
  y?: number;
  scale?: number;
  /** Index among the parent's children. By default the clip lies on top. */
  index?: number;
}

export class UIUtil {
  /**
   * Puts a popup on top of a layer and lets it grow from its middle. The first part of the popup must be its
   * background.
   */
  static popPanel(panel: Component, layer = Common.instance.popLayer, mask = true, scale = 0.6): void {
    stopTweens(panel);
    panel.visible = true;
    panel.eventMode = 'static';
    layer.addChild(panel);
    const background = panel.children[0];
    if (mask && background instanceof Image) single(PopMask).replace(background, panel);
    const { width, height } = panel;
    const start = { x: (width / 2) * (1 - scale), y: (height / 2) * (1 - scale), scaleX: scale, scaleY: scale };
    assign(panel, start, { alpha: 0.5 });
    tween(panel)
      .to({ x: 0, y: 0, scaleX: 1, scaleY: 1, alpha: 1 }, POP_TIME)
      .call(() => UIUtil.endPop(panel));
  }

  /** Call this when a popup has grown, or when it is closed before that. */
  static endPop(panel: Component): void {
    if (panel.children[0] instanceof Image) single(PopMask).release(panel.children[0]);
  }

  /** Fades a panel out and removes it. If the panel is shown again meanwhile, it stays. */
  static hidePanel(panel: Component, ms = 400): Promise<void> {
    stopTweens(panel);
    if (panel.parent) uncover(panel, panel.parent);
    panel.eventMode = 'none';
    panel.alpha = 1;
    return new Promise((resolve) => {
      tween(panel)
        .to({ alpha: 0 }, ms)
        .call(() => {
          panel.removeFromParent();
          panel.alpha = 1;
          panel.eventMode = 'static';
          resolve();
        });
    });
  }

  /** Updates a list, but only the rows that have changed. The collection keeps copies of the rows. */
  static listFun_update<T>(collection: Collection<T>, items: readonly T[]): void {
    const rows = ObjectUtil.baseClone([...items]);
    // Other code may have changed the rows since they were shown.
    if (!copies.has(collection.source)) {
      collection.replaceAll(rows);
      copies.add(rows);
      return;
    }
    while (collection.length > rows.length) collection.removeItemAt(collection.length - 1);
    for (const [k, row] of rows.entries()) {
      if (k >= collection.length) collection.addItem(row);
      else if (!ObjectUtil.judgeEqual(collection.getItemAt(k), row)) collection.replaceItemAt(row, k);
    }
  }

  /**
   * Lets a button scroll to the end, or to the start, while the player holds it. A second call for the same button has
   * no effect.
   */
  static btnFunction_scroller(
    button: Component,
    scroller: Scroller,
    toEnd = true,
    axis: 'scrollH' | 'scrollV' = 'scrollH',
    msPerPixel = 1,
  ): void {
    if (scrolling.has(button)) return;
    scrolling.add(button);
    button.on(TOUCH_BEGIN, () => {
      stopTweens(scroller);
      scroller.stop();
      const range =
        axis === 'scrollH' ? scroller.contentWidth - scroller.width : scroller.contentHeight - scroller.height;
      const target = toEnd ? Math.max(range, 0) : 0;
      tween<Scroller>(scroller).to({ [axis]: target }, Math.abs(target - scroller[axis]) * msPerPixel);
    });
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, () => stopTweens(scroller));
  }

  /** Places components side by side in the middle of their parent. Hidden ones keep their places. */
  static showEff_ArrangeComponet(offset: number, gap: number, ...components: Component[]): void {
    const widths = components.map(({ width, scaleX }) => width * scaleX);
    const total = widths.reduce((sum, width) => sum + width, gap * (components.length - 1));
    let x = offset + ((components[0].parent as Component).width - total) / 2;
    for (const [k, component] of components.entries()) {
      component.x = x + component.pivot.x * component.scaleX;
      x += widths[k] + gap;
    }
  }

  static getTxtCost(price: number | string): string {
    return `￥ ${price}`;
  }

  /** Text that says how many of a limited offer the player has bought. `buyType` is one of `Limits`. */
  static getTxtLimit(bought: number, limit: number, buyType: number): string {
    const id = [0, 1008216 /* 今日限… */, 1008219 /* 永久限… */, 1008217 /* 本周限… */, 1008218 /* 本月限… */][buyType];
    return id ? getLanguage(id, bought, limit) : '0';
  }

  /** Shows a skeletal clip in a parent. Another resource replaces the clip, and an empty one removes it. */
  static showMc(
    parent: Component,
    res: string,
    { animation = 'daiji', ...place }: ClipPlace & { animation?: string } = {},
  ): MovieClip | undefined {
    return showClip(MovieClip, parent, res, place, (clip) => clip.gotoAndPlay(animation));
  }

  /** Shows a clip that is drawn frame by frame and repeats for ever. */
  static showMcFlash(parent: Component, res: string, place: ClipPlace = {}): FrameMovieClip | undefined {
    return showClip(FrameMovieClip, parent, res, place, (clip) => clip.gotoAndPlay(1, -1));
  }

  /** Shows a skeletal clip until it has played once. */
  static showMcOnce(parent: Component, res: string, x = 0, y = 0, animation = 'daiji'): Promise<void> {
    return new Promise((resolve) => {
      const clip = parent.addChild(new MovieClip(res));
      clip.position.set(x, y);
      clip.gotoAndPlay(animation, 0, 1);
      clip.useFun(() => {
        clip.destroy();
        resolve();
      });
    });
  }
}

function showClip<C extends MovieClip | FrameMovieClip>(
  Class: new (res: string) => C,
  parent: Component,
  res: string,
  { name = res, x = 0, y = 0, scale = 1, index = parent.children.length }: ClipPlace,
  start: (clip: C) => void,
): C | undefined {
  const shown = name ? parent.getChildByLabel(name) : undefined;
  if (shown instanceof Class && shown.res === res) {
    shown.position.set(x, y);
    return shown;
  }
  shown?.destroy();
  if (!res) return undefined;
  const clip = new Class(res);
  clip.label = name;
  clip.position.set(x, y);
  clip.scale.set(scale);
  start(clip);
  parent.addChildAt(clip, Math.min(index, parent.children.length));
  return clip;
}
