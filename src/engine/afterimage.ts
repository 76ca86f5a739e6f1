import { type Container, Rectangle, Sprite } from 'pixi.js';
import type { Component } from './component';
import { Picture } from './picture';
import { Stage } from './stage';
import { ease, tween } from './tween';

interface Leaving {
  /** Where the picture goes while it fades, or instead. */
  x?: number;
  alpha?: number;
  easing?: typeof ease.linear;
  /** The part of the stage that the picture keeps; all of it, unless told. */
  frame?: Rectangle;
  /** The picture stays until that has settled: until all pictures that are being decoded can be drawn, unless told. */
  until?: () => Promise<unknown>;
}

/**
 * A part leaves at once for everybody but the eye: a picture of it stays above the layer's other parts, goes its way and
 * takes no taps. Without a screen there is none.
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
  // What comes in its place may have to be decoded first.
  void until().then(leave);
}
