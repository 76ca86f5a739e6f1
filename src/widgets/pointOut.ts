import { Graphics } from 'pixi.js';
import { UIManager } from '../core/ui/UIManager';
import { clock } from '../engine/clock';
import { type Component, draw, TAP } from '../engine/component';
import { isShown, walk } from '../engine/sight';
import { single } from '../engine/single';
import { stopTweens, tween } from '../engine/tween';
import { Module } from './Module';
import { visit } from './visit';

/** A window's pictures may be on their way: so often it is looked for the button, and the pause between. */
const [MOST_LOOKS, LOOK] = [50, 100];
const PULSE = 500;
const EDGE = 5;

/**
 * Follows a link to a window, and lets a button shine there until it is tapped or the player goes elsewhere: who was led
 * there sees what to do.
 */
export function leadTo(link: string, button: string): void {
  const [, id] = link.split(',');
  visit(link);
  single(Pointer).seek(id, button, MOST_LOOKS);
}

/** There is one light: where the last way has led. */
class Pointer {
  private timer = 0;
  private light?: Graphics;

  seek(id: string, name: string, looks: number): void {
    clock.cancel(this.timer);
    this.end();
    const button = buttonOf(id, name);
    if (button) this.shine(button);
    else if (looks) this.timer = clock.after(LOOK, () => this.seek(id, name, looks - 1));
  }

  private shine(button: Component): void {
    const { width, height } = button;
    const light = new Graphics()
      .roundRect(-EDGE, -EDGE, width + 2 * EDGE, height + 2 * EDGE, 18)
      .stroke({ color: 0xf08c00, width: 2 * EDGE });
    light.label = 'pointer';
    this.light = draw(button, light);
    tween<Graphics>(light).to({ alpha: 0.4 }, PULSE).to({ alpha: 1 }, PULSE).forever();
    button.once(TAP, () => this.light === light && this.end());
    this.leave(button);
  }

  /** Nobody finds it still shining who comes back later. */
  private leave(button: Component): void {
    if (!isShown(button)) this.end();
    else if (this.light) this.timer = clock.after(LOOK, () => this.leave(button));
  }

  private end(): void {
    const { light } = this;
    this.light = undefined;
    if (!light || light.destroyed) return;
    stopTweens(light);
    light.destroy();
  }
}

/** That of the open tab goes before others of the name. */
function buttonOf(id: string, name: string): Component | undefined {
  const window = UIManager.instance.windowOf(id);
  if (!(window instanceof Module) || !window.parent) return undefined;
  const isIt = (part: { label: string }) => part.label === name;
  for (const place of [window.curPanel, window]) {
    const button = place && [...walk(place)].find((part) => isIt(part) && isShown(part));
    if (button) return button as Component;
  }
  return undefined;
}
