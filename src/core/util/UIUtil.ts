import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { single } from '../../engine/single';
import { stopTweens, tween } from '../../engine/tween';
import { Common } from '../Common';

const POP_TIME = 200;

/** Stands in for a popup's shade while the popup grows, so that the whole screen is dim from the first frame. */
class PopMask extends Image {
  private background?: Image;

  replace(background: Image, layer: Component, index: number): void {
    this.release();
    const { x, y, width, height, alpha, source } = background;
    Object.assign(this, { x, y, width, height, alpha, source, touchEnabled: false });
    this.background = background;
    background.visible = false;
    layer.addChildAt(this, index);
  }

  release(): void {
    this.removeFromParent();
    if (this.background) this.background.visible = true;
    this.background = undefined;
  }
}

export class UIUtil {
  /** Puts a modal panel on top of a layer; it grows from its middle. The panel's first part is its background. */
  static popPanel(panel: Component, layer = Common.instance.popLayer, mask = true, scale = 0.6): void {
    stopTweens(panel);
    panel.visible = true;
    panel.eventMode = 'static';
    layer.addChild(panel);
    const background = panel.children[0];
    if (mask && background instanceof Image) single(PopMask).replace(background, layer, layer.children.length - 1);
    const { width, height } = panel;
    const start = { x: (width / 2) * (1 - scale), y: (height / 2) * (1 - scale), scaleX: scale, scaleY: scale };
    Object.assign(panel, start, { alpha: 0.5 });
    tween(panel).to({ x: 0, y: 0, scaleX: 1, scaleY: 1, alpha: 1 }, POP_TIME).call(UIUtil.endPop);
  }

  /** The popup has grown, or was closed before that. */
  static endPop(): void {
    single(PopMask).release();
  }

  /** Fades a panel out and takes it away. Shown again meanwhile, it stays. */
  static hidePanel(panel: Component, ms = 400): Promise<void> {
    stopTweens(panel);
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
}
