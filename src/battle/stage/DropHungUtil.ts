import type { PointData } from 'pixi.js';
import { assign } from '../../engine/assign';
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
const [BELLY, HIGH] = [46, 100];
/** How long a coin springs up, and then bounces on the floor. */
const [UP, DOWN] = [150, 450];
const CHEST = { x: 320, y: 932 };
/** Scale of a coin on the floor, and in the chest. */
const [SIZE, SMALL] = [0.8, 0.5];

/** Throws coins out of a fallen foe, who lay at `from`, and lets them fly into the chest. */
export class DropHungUtil {
  static drop(parent: Component, x: number, y: number, target: PointData = CHEST, from = x): void {
    const name = coins[Math.random() > 0.5 ? 0 : 1];
    const pool = single(Pools).idle[name];
    const coin = pool.pop() ?? new Image();
    coin.source = name;
    assign(coin, { x: from, y: y - BELLY, scaleX: SIZE, scaleY: SIZE, touchEnabled: false });
    parent.addChild(coin);
    stopTweens(coin);
    const way = Math.hypot(target.x - x, target.y - y);
    tween<Image>(coin).to({ x }, UP + DOWN, ease.quadOut);
    tween<Image>(coin)
      .to({ y: y - HIGH * (0.6 + 0.4 * Math.random()) }, UP, ease.quadOut)
      .to({ y }, DOWN, ease.bounceOut)
      .wait(LIES - UP - DOWN)
      .to({ x: target.x, y: target.y, scaleX: SMALL, scaleY: SMALL }, PACE * way, ease.quadIn)
      .call(() => {
        coin.removeFromParent();
        pool.push(coin);
      });
  }
}
