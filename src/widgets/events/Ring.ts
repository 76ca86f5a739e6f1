import { EffectUtil } from '../../core/anim/EffectUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { group, image } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { part, skin, skinned, View } from '../../engine/skin';
import { isOnStage } from '../../engine/stage';
import { ShopDefinition, type ShopVo } from '../../shop/tables';
import { GoodRender2 } from '../goods/itemCells';
import { showWon } from './showWon';

const CELL_DISTANCE = 106;
const CELL_MIDDLE = 45;

/**
 * The look of a ring: places of the prizes, clockwise from the upper left, the picture below them, the lamps around its
 * middle, and the milliseconds for which the light stays at each prize, at first and later.
 */
interface Shape {
  places: { x: number; y: number }[];
  base: { source: string; x: number; y: number };
  lamps: { clip: string; x: number; y: number };
  pace: [quick: number, slow: number];
}
const at = (x: number, y: number) => ({ x, y });
const frame: Shape = {
  places: [
    ...[0, 1, 2, 3, 4].map((k) => at(k, 0)),
    at(4, 1),
    at(4, 2),
    ...[4, 3, 2, 1, 0].map((k) => at(k, 3)),
    at(0, 2),
    at(0, 1),
  ].map(({ x, y }) => at(x * CELL_DISTANCE, y * CELL_DISTANCE)),
  base: { source: 'ring_json.table', x: -23, y: -24 },
  lamps: { clip: 'nihongdeng', x: 257, y: 204 },
  pace: [50, 100],
};
const octagon: Shape = {
  places: [at(152, 12), at(273, 12), at(374, 111), at(374, 237), at(273, 338), at(152, 338), at(51, 237), at(51, 111)],
  base: { source: 'ring_json.wheel', x: -3, y: -40 },
  lamps: { clip: 'nihongdeng2', x: 257, y: 220 },
  pace: [90, 150],
};

/** Place of the picture if a festival has its own. */
const OWN_BASE = { x: -33, y: -70 };

/** The light takes at least this many steps before it runs to the prize. The first `QUICK_STEPS` are quick. */
const LEAST_STEPS = 40;
const QUICK_STEPS = 28;
const RESULT_DELAY = 600;
const FLASH_TIME = 1500;

const RingSkin = skin(
  'RingSkin',
  { width: 514, height: 408, touchThrough: true },
  image('base', { touchEnabled: false }),
  group('cells', {}),
);

/**
 * Eight or fourteen prizes in a ring, and a light that runs along them: `this.ring.prizes = rows`, then
 * `this.ring.stopAt(won)`. If the player leaves the panel, the rewards are shown at once.
 */
class Ring extends skinned(View, RingSkin) {
  private shownPrizes: ShopVo[] = [];
  private timer = 0;
  /** Rewards that the player hasn't seen yet. */
  private waiting?: string;
  /** The name of the festival, if it has its own picture for the ring. */
  feast = '';

  private get shape(): Shape {
    return this.shownPrizes.length > octagon.places.length ? frame : octagon;
  }

  set prizes(prizes: ShopVo[]) {
    this.shownPrizes = prizes.slice(0, frame.places.length);
    const ownWheel = `${this.feast}Ring_json.wheel`;
    assign(this.base, resources.knows(ownWheel) ? { source: ownWheel, ...OWN_BASE } : this.shape.base);
    const { clip, ...middle } = this.shape.lamps;
    UIUtil.showMc(this, clip, { ...middle, name: 'lamps', index: 1 });
    for (const cell of this.cells.removeChildren()) cell.destroy({ children: true });
    for (const [k, prize] of this.shownPrizes.entries()) {
      const cell = this.cells.addChild(new GoodRender2());
      cell.position.copyFrom(this.shape.places[k]);
      cell.data = prize;
    }
  }

  /** Lets the light stop at the won prize, or flash at several. Then shows the rewards. */
  stopAt(goods: readonly number[]): void {
    this.finish();
    this.waiting = goods.map((id) => ShopDefinition.instance.getVo(id).reward).join(';');
    const found = goods.map((id) => this.shownPrizes.findIndex((prize) => prize.id === id)).filter((k) => k >= 0);
    if (!found.length) this.finish();
    else if (goods.length === 1) this.walk(0, found[0]);
    else {
      for (const k of found) this.flash(k);
      this.timer = clock.after(FLASH_TIME, () => this.finish());
    }
  }

  private flash(k: number): void {
    const cell = this.cells.children[k] as Component;
    const at = cell.getGlobalPosition();
    const { x, y } = this.toGlobal({ x: 0, y: 0 });
    EffectUtil.showEftMulti('xuanzhong', at.x - x + CELL_MIDDLE, at.y - y + CELL_MIDDLE, { parent: this });
  }

  /**
   * Takes a step. `due` is the time at which it should come. A slow phone leaves out some steps, so that the run
   * doesn't take longer.
   */
  private walk(step: number, to: number, due = clock.now): void {
    if (!isOnStage(this)) {
      this.finish();
      return;
    }
    const { places, pace } = this.shape;
    const count = places.length;
    const last = Math.ceil(LEAST_STEPS / count) * count + to;
    if (step > last) {
      this.timer = clock.after(RESULT_DELAY, () => this.finish());
      return;
    }
    const { x, y } = places[step % count];
    UIUtil.showMcFlash(this, 'xuanzhong', { name: 'light', x: x + CELL_MIDDLE, y: y + CELL_MIDDLE });
    let [next, time] = [step, due];
    do time += pace[Number(next++ >= QUICK_STEPS)];
    while (time < clock.now && next < last);
    this.timer = clock.after(Math.max(0, time - clock.now), () => this.walk(next, to, time));
  }

  private finish(): void {
    clock.cancel(this.timer);
    UIUtil.showMcFlash(this, '', { name: 'light' });
    const rewards = this.waiting;
    this.waiting = undefined;
    if (rewards !== undefined) showWon(this, rewards);
  }
}
export const ring = part(Ring);
