import { type Container, Graphics, type PointData } from 'pixi.js';
import { filling, well } from '../core/ui/style';
import { UIManager } from '../core/ui/UIManager';
import { assign } from '../engine/assign';
import { type Box, covered, shared } from '../engine/box';
import { Button } from '../engine/button';
import { clock } from '../engine/clock';
import { Component, draw, TAP } from '../engine/component';
import { label } from '../engine/kit';
import { isShown, takenPlaces, walk } from '../engine/sight';
import { single } from '../engine/single';
import { skin, skinned, View } from '../engine/skin';
import { Stage } from '../engine/stage';
import { tween } from '../engine/tween';
import { GoodsCard } from './goods/GoodsCard';
import { Module } from './Module';
import { visit } from './visit';

/** How many times the code looks for the button, as the window may still be loading. */
const MOST_LOOKS = 50;
/** Milliseconds between two looks. */
const CHECK_INTERVAL = 100;
const PULSE_TIME = 500;
const RIM_WIDTH = 5;

/** Whether this is the part to light up. */
type Test = (part: Container) => boolean;

/** Follows a link to a window, and lights up a button there until the player taps it or leaves. */
export function leadTo(link: string, button: string): void {
  lead(link, ({ label }) => label === button);
}

/** Follows a link to a window, and lights up the first reward that can be claimed there. `words` stand beside it. */
export function leadToGift(link: string, words: string): void {
  lead(link, (part) => part instanceof Button && part.kind === 'claim' && part.enabled, words);
}

/** Follows a link to a shop, and lights up the card of these goods. */
export function leadToGoods(link: string, goods: number): void {
  lead(link, (part) => part instanceof GoodsCard && part.data?.id === goods);
}

function lead(link: string, isIt: Test, words = ''): void {
  const [, id] = link.split(',');
  visit(link);
  single(Beacon).seek({ id, isIt, words }, MOST_LOOKS);
}

interface Goal {
  /** Id of the window. */
  id: string;
  isIt: Test;
  words: string;
}

/** The light on a button. There is only one at a time. */
class Beacon {
  private timer = 0;
  private light?: Component;

  seek(goal: Goal, looks: number): void {
    clock.cancel(this.timer);
    this.end();
    const button = buttonOf(goal);
    if (button) this.shine(button, goal.words);
    else if (looks) this.timer = clock.after(CHECK_INTERVAL, () => this.seek(goal, looks - 1));
  }

  private shine(button: Component, words: string): void {
    const { width, height } = button;
    const rim = new Graphics()
      .roundRect(-RIM_WIDTH, -RIM_WIDTH, width + 2 * RIM_WIDTH, height + 2 * RIM_WIDTH, 18)
      .stroke({ color: 0xf08c00, width: 2 * RIM_WIDTH });
    const light = button.addChild(new Component());
    assign(light, { label: 'pointer', touchEnabled: false, touchChildren: false });
    draw(light, rim);
    tween<Graphics>(rim).to({ alpha: 0.4 }, PULSE_TIME).to({ alpha: 1 }, PULSE_TIME).forever();
    if (words) light.addChild(new Note(words)).position.copyFrom(placeBeside(button));
    this.light = light;
    button.once(TAP, () => this.light === light && this.end());
    this.leave(button);
  }

  /** Removes the light when the player leaves, so that it isn't still there at the next visit. */
  private leave(button: Component): void {
    if (!isShown(button)) this.end();
    else if (this.light) this.timer = clock.after(CHECK_INTERVAL, () => this.leave(button));
  }

  private end(): void {
    const { light } = this;
    this.light = undefined;
    if (!light || light.destroyed) return;
    light.destroy({ children: true });
  }
}

const NOTE_SIZE = { width: 164, height: 40 };
/** A part of the note outside the screen counts as this many times as bad as a hidden part of the window. */
const OFF_SCREEN = 10;
/** Pixels by which the note can stand higher above the button, and the cost of each of them. */
const DETOURS = Array.from({ length: 13 }, (_, k) => 20 * k);
const COST_OF_DETOUR = 4;

/**
 * The best place for the note: to the left of the button, or above it if that hides less. It is never below, as the
 * parts there are often drawn over it.
 */
function placeBeside(button: Component): PointData {
  const { width, height } = button;
  const above = -NOTE_SIZE.height - 3 * RIM_WIDTH;
  const spots = [
    { x: -NOTE_SIZE.width - 3 * RIM_WIDTH, y: (height - NOTE_SIZE.height) / 2, far: 0 },
    ...DETOURS.flatMap((far) => [width - NOTE_SIZE.width, 0].map((x) => ({ x, y: above - far, far }))),
  ];
  const taken = takenPlaces();
  const screen: Box = [0, 0, Stage.instance.width, Stage.instance.height];
  const costs = spots.map((spot) => {
    const { x, y } = button.toGlobal(spot);
    const note: Box = [x, y, x + NOTE_SIZE.width, y + NOTE_SIZE.height];
    return covered(note, taken) - OFF_SCREEN * shared(note, screen) + COST_OF_DETOUR * spot.far;
  });
  return spots[costs.indexOf(Math.min(...costs))];
}

class Note extends skinned(
  View,
  skin('NoteSkin', NOTE_SIZE, well(NOTE_SIZE, label('words', { look: 'gain', size: 22, ...filling(10) }))),
) {
  constructor(words: string) {
    super();
    this.words.text = words;
  }
}

/** Looks for the button, first in the open tab and then in the rest of the window. */
function buttonOf({ id, isIt }: Goal): Component | undefined {
  const window = UIManager.instance.windowOf(id);
  if (!(window instanceof Module) || !window.parent) return undefined;
  for (const place of [window.curPanel, window]) {
    const button = place && [...walk(place)].find((part) => isIt(part) && isShown(part));
    if (button) return button as Component;
  }
  return undefined;
}
