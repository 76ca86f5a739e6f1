import type { PointData } from 'pixi.js';
import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { single } from '../../engine/single';
import { ease, stopTweens, tween } from '../../engine/tween';

/** Coins that wait to be thrown, by their picture. */
class Pools {
  readonly idle: Record<string, Image[]> = { '2_25': [], '2_26': [] };
}

const coins = ['2_25', '2_26'];
/** How long a thing lies before it flies, and how many milliseconds it flies for each pixel. */
const LIES = 1200;
const PACE = 1.6;
/** Where coins begin, and how high they spring, above the floor. */
const [BELLY, HIGH] = [46, 84];
const CHEST = { x: 320, y: 932 };

/** Throws coins out of a fallen foe, and lets them fly into the chest. */
export class DropHungUtil {
  static drop(parent: Component, x: number, y: number, target: PointData = CHEST): void {
    const name = coins[Math.random() > 0.5 ? 0 : 1];
    const pool = single(Pools).idle[name];
    const coin = pool.pop() ?? new Image();
    coin.source = name;
    Object.assign(coin, { x, y: y - BELLY, scaleX: 1, scaleY: 1, touchEnabled: false });
    parent.addChild(coin);
    stopTweens(coin);
    const way = Math.hypot(target.x - x, target.y - y);
    tween<Image>(coin)
      .to({ y: y - HIGH }, 130, ease.quadOut)
      .to({ y }, 420, ease.bounceOut)
      .wait(LIES - 550)
      .to({ x: target.x, y: target.y, scaleX: 0.7, scaleY: 0.7 }, PACE * way)
      .call(() => {
        coin.removeFromParent();
        pool.push(coin);
      });
  }
}
