import { type Container, Rectangle } from 'pixi.js';
import { leaveAfterimage } from '../../engine/afterimage';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { isRow } from '../../engine/layouts';
import { List } from '../../engine/list';
import { walk } from '../../engine/sight';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { ease, tween } from '../../engine/tween';
import { Common } from '../Common';
import { BOTTOM_BAR, HEADER } from '../ui/style';

// Motions of windows, tabs, rows and popups that open or close. Players never wait for them: a new part takes taps
// while it still moves. An old part is gone at once, and only a picture of it fades.

/** First scale and alpha of parts that appear. At 0 they would count as hidden. */
const FAINT = 0.01;
/** How many rows of a list appear one after another. All rows below them appear at once. */
const MOVING_ROWS = 8;

/** For each moving part, a function that ends the motion and puts the part in its place. */
const moving = new WeakMap<Container, () => void>();
const settle = (part: Container): void => moving.get(part)?.();

interface Motion {
  ms: number;
  easing?: typeof ease.linear;
  wait?: number;
}

/** Calls `draw` in each frame with the progress of the motion, 0 to 1. */
function move(part: Container, { ms, easing = ease.quartOut, wait = 0 }: Motion, draw: (at: number) => void): void {
  settle(part);
  const state = { at: 0 };
  const drawn = {
    get at() {
      return state.at;
    },
    set at(at: number) {
      state.at = at;
      if (!part.destroyed) draw(at);
    },
  };
  drawn.at = 0;
  const end = () => {
    chain.stop();
    moving.delete(part);
    drawn.at = 1;
  };
  const chain = tween(drawn).wait(wait).to({ at: 1 }, ms, easing).call(end);
  moving.set(part, end);
}

/** Moves a page into its place from a short distance. The background behind the page doesn't move. */
export function come(page: Container, from: { x?: number; y?: number }, ms: number, easing = ease.quartOut): void {
  const { x = 0, y = 0 } = from;
  const behind = page.getChildByLabel('background');
  move(page, { ms, easing }, (at) => {
    const left = 1 - at;
    page.pivot.set(-x * left, -y * left);
    behind?.pivot.set(x * left, y * left);
  });
}

/** Lets the first rows of each list on a page rise one after another, as soon as the list has cells. */
export function unroll(page: Container): void {
  clock.after(0, () => {
    for (const list of page.destroyed ? [] : walk(page))
      if (list instanceof List && !isRow(list.layout)) whenFilled(list);
  });
}

const waiting = new WeakSet<List>();

function whenFilled(list: List): void {
  if (list.children.length > 0) rows(list);
  else if (!waiting.has(list)) {
    waiting.add(list);
    list.once('arranged', () => {
      waiting.delete(list);
      clock.after(0, () => list.destroyed || whenFilled(list));
    });
  }
}

function rows(list: List): void {
  let [row, last] = [-1, Number.NaN];
  for (const cell of list.children) {
    if (!cell.renderable) continue;
    if (cell.y !== last) row++;
    last = cell.y;
    if (row >= MOVING_ROWS) return;
    move(cell, { ms: 160, wait: 30 * row }, (at) => {
      cell.alpha = Math.max(FAINT, at);
      cell.pivot.y = -24 * (1 - at);
    });
  }
}

/** Lets a part grow from its middle. */
function growFromMiddle(part: Component, from: number, motion: Motion): void {
  settle(part);
  const { width, height } = part;
  move(part, motion, (at) => {
    part.alpha = at ? 1 : FAINT;
    swell(part, { width, height }, from + (1 - from) * at);
  });
}

/** Scales a part around its middle. This changes only its pivot, as a list may move the part at the same time. */
function swell(part: Container, { width, height }: { width: number; height: number }, scale: number): void {
  part.scale.set(scale);
  part.pivot.set((width / 2) * (1 - 1 / scale), (height / 2) * (1 - 1 / scale));
}

const imageIn = (popup: Component, source: string): Image | undefined =>
  [...walk(popup)].find((part): part is Image => part instanceof Image && part.source === source);

/** Lets a popup grow and spring. On a popup with a band, the band opens and its prizes jump up. */
export function popUp(popup: Component): void {
  const band = imageIn(popup, 'kit_json.band');
  if (band) openBand(band);
  else growFromMiddle(popup, 0.6, { ms: GROWING_TIME, easing: ease.linear });
  spring(popup);
}

/** Milliseconds in which a popup grows to its size. */
const GROWING_TIME = 200;
/** How much larger the popup's paper gets for a moment when the popup has grown, as a fraction of its size. */
const SPRING = 0.03;

/** Lets the ribbon of a popup drop onto its paper, and the paper spring. */
export function spring(popup: Component): void {
  const [paper, ribbon] = ['paper', 'ribbon'].map((picture) => imageIn(popup, `kit_json.${picture}`));
  if (ribbon) {
    move(ribbon, { ms: 160, wait: 120, easing: ease.backOut }, (at) => {
      ribbon.pivot.y = 24 * (1 - at);
    });
  }
  if (paper) {
    const { width, height } = paper;
    move(paper, { ms: 160, wait: GROWING_TIME, easing: ease.linear }, (at) => {
      swell(paper, { width, height }, 1 + SPRING * Math.sin(Math.PI * at));
    });
  }
}

/** Opens a band from its middle. `pin` keeps it there even if the popup changes the band's height meanwhile. */
function openBand(band: Image): void {
  settle(band);
  move(band, { ms: 200 }, (at) => {
    band.scale.y = Math.max(FAINT, at);
    band.pin({});
  });
  clock.after(0, () => jumpUp([...walk(band)].filter((part) => part instanceof List)));
}

/** Lets the cells of lists appear one after another, such as the prizes on a band. */
export function jumpUp(lists: List[], wait = 160): void {
  for (const list of lists) {
    // `cells` makes those outside the view, too. Later they would be placed beside cells that are still small.
    for (const [k, cell] of list.cells.entries()) {
      growFromMiddle(cell, 0.5, { ms: 200, wait: wait + 60 * k, easing: ease.backOut });
    }
  }
}

/** Shows a picture of a popup that fades out. Call this when the popup has left its layer. */
export const fadeOut = (popup: Container): void => leaveAfterimage(popup, Stage.instance, 400);

class LastPage {
  left = -1;
}

/** Lets the page between the header and the bottom bar fade. Call this before another one shows there. */
export function fadePage(): void {
  const last = single(LastPage);
  if (last.left === clock.now) return;
  last.left = clock.now;
  const { popLayer, stageWidth, stageHeight } = Common.instance;
  const frame = new Rectangle(0, HEADER, stageWidth, stageHeight - HEADER - BOTTOM_BAR);
  leaveAfterimage(Stage.instance, popLayer, 120, { frame });
}

/** Lets the scene fade. Call this before another one replaces it. */
export function fadeScene(): void {
  const { sceneLayer } = Common.instance;
  leaveAfterimage(sceneLayer, sceneLayer, 120);
}
