import type { PointData } from 'pixi.js';
import { assign } from '../../engine/assign';
import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { single } from '../../engine/single';
import { ease, stopTweens, tween } from '../../engine/tween';

/** Coins that can be thrown again, by picture. */
class Pools {
  readonly idle: Record<string, Image[]> = { '2_25': [], '2_26': [] };
}

const coins = ['2_25', '2_26'];
/** Milliseconds from the throw until a coin flies, that it bounces of these, and that it flies for each pixel. */
const LYING_TIME = 1200;
const BOUNCE_TIME = 300;
const MS_PER_PIXEL = 1.6;
const CHEST = { x: 320, y: 932 };

/** Throws coins out of a fallen foe, and lets them fly into the chest. */
export class DropHungUtil {
  static drop(parent: Component, x: number, y: number, target: PointData = CHEST): void {
    const name = coins[Math.random() > 0.5 ? 0 : 1];
    const pool = single(Pools).idle[name];
    const coin = pool.pop() ?? new Image();
    coin.source = name;
    assign(coin, { x, y, scaleX: 1, scaleY: 1, touchEnabled: false });
    parent.addChild(coin);
    stopTweens(coin);
    const [toX, toY] = [x + 30 - 60 * Math.random(), y + 20 + 40 * Math.random()];
    const distance = Math.hypot(target.x - toX, target.y - toY);
    tween<Image>(coin)
      .to({ x: toX, y: toY }, BOUNCE_TIME, ease.bounceOut)
      .wait(LYING_TIME - BOUNCE_TIME)
      .to({ x: target.x, y: target.y, scaleX: 0.7, scaleY: 0.7 }, MS_PER_PIXEL * distance)
      .call(() => {
        coin.removeFromParent();
        pool.push(coin);
      });
  }
}
