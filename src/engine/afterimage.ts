import { type Container, Rectangle, Sprite } from 'pixi.js';
import type { Component } from './component';
import { Stage } from './stage';
import { tween } from './tween';

interface Leaving {
  /** The part of the stage that the picture shows. Without it, the picture shows the whole stage. */
  frame?: Rectangle;
}

/**
 * Puts a picture of the part on top of the layer, and lets it fade away. The caller can then remove the part itself at
 * once. The picture takes no taps. Without a screen there is no picture.
 */
export function leaveAfterimage(part: Container, layer: Component, ms: number, { frame }: Leaving = {}): void {
  const { width, height, draws } = Stage.instance;
  const area = frame ?? new Rectangle(0, 0, width, height);
  const picture = draws?.(part, area);
  if (!picture) return;
  const image = layer.addChild(new Sprite(picture));
  image.eventMode = 'none';
  image.position.set(area.x, area.y);
  tween<Sprite>(image)
    .to({ alpha: 0 }, ms)
    .call(() => image.destroy({ texture: true, textureSource: true }));
}
