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
/** Milliseconds that a coin lies before it flies, and that it flies for each pixel. */
const LYING_TIME = 1200;
const MS_PER_PIXEL = 1.6;
/** Pixels above the floor at which coins appear. */
const START_HEIGHT = 46;
/** Pixels that coins jump up. */
const SPRING_HEIGHT = 100;
/** Milliseconds that a coin springs up. */
const SPRING_TIME = 150;
/** Milliseconds that a coin bounces on the floor after the jump. */
const BOUNCE_TIME = 450;
const CHEST = { x: 320, y: 932 };
/** Scale of a coin on the floor. */
const FLOOR_SCALE = 0.8;
/** Scale of a coin in the chest. */
const CHEST_SCALE = 0.5;

/**
 * Throws a coin out of a fallen foe, and lets it fly into the chest. The foe lay at `from`, and the coin lands at `x`.
 */
export class DropHungUtil {
  static drop(parent: Component, x: number, y: number, target: PointData = CHEST, from = x): void {
    const name = coins[Math.random() > 0.5 ? 0 : 1];
    const pool = single(Pools).idle[name];
    const coin = pool.pop() ?? new Image();
    coin.source = name;
    assign(coin, { x: from, y: y - START_HEIGHT, scaleX: FLOOR_SCALE, scaleY: FLOOR_SCALE, touchEnabled: false });
    parent.addChild(coin);
    stopTweens(coin);
    const distance = Math.hypot(target.x - x, target.y - y);
    tween<Image>(coin).to({ x }, SPRING_TIME + BOUNCE_TIME, ease.quadOut);
    tween<Image>(coin)
      .to({ y: y - SPRING_HEIGHT * (0.6 + 0.4 * Math.random()) }, SPRING_TIME, ease.quadOut)
      .to({ y }, BOUNCE_TIME, ease.bounceOut)
      .wait(LYING_TIME - SPRING_TIME - BOUNCE_TIME)
      .to({ x: target.x, y: target.y, scaleX: CHEST_SCALE, scaleY: CHEST_SCALE }, MS_PER_PIXEL * distance, ease.quadIn)
      .call(() => {
        coin.removeFromParent();
        pool.push(coin);
      });
  }
}
