import { type Container, Rectangle, Sprite } from 'pixi.js';
import type { Component } from './component';
import { Picture } from './picture';
import { Stage } from './stage';
import { ease, tween } from './tween';

interface Leaving {
  /** Pixels that the picture moves to the right. */
  x?: number;
  alpha?: number;
  easing?: typeof ease.linear;
  /** The part of the stage that the picture shows. Without it, the picture shows the whole stage. */
  frame?: Rectangle;
  /**
   * The picture begins to leave when this promise has settled. By default it waits for all pictures that are being
   * decoded.
   */
  until?: () => Promise<unknown>;
}

/**
 * Puts a picture of the part on top of the layer, and lets this picture move and fade away. The caller can then remove
 * the part itself at once. The picture takes no taps. Without a screen there is no picture.
 */
export function leaveAfterimage(part: Container, layer: Component, ms: number, leaving: Leaving = {}): void {
  const { width, height, draws, afterimages } = Stage.instance;
  const {
    frame = new Rectangle(0, 0, width, height),
    easing = ease.linear,
    x = 0,
    alpha = 0,
    until = () => Picture.settled(),
  } = leaving;
  const picture = draws?.(part, frame);
  if (!picture) return;
  const image = layer.addChild(new Sprite(picture));
  image.eventMode = 'none';
  afterimages.add(image);
  image.once('destroyed', () => afterimages.delete(image));
  image.position.set(frame.x, frame.y);
  const leave = () =>
    tween<Sprite>(image)
      .to({ x: frame.x + x, alpha }, ms, easing)
      .call(() => image.destroy({ texture: true, textureSource: true }));
  // The view that takes the part's place may need pictures that aren't decoded yet.
  void until().then(leave);
}
