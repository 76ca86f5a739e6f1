import type { Container } from 'pixi.js';
import { type Component, TAP, type Touch } from '../../engine/component';
import { walk } from '../../engine/sight';
import { Stage } from '../../engine/stage';
import { fadeOut, popUp, unroll } from '../anim/motion';
import { Common } from '../Common';
import { WayOut } from './popup';
import { UIPanel } from './UIComponent';

/** Darkness of a shade that lies over that of another popup, in parts of its usual one. */
const SECOND_SHADE = 0.5;

/** A single dialog or notice that stands straight on the stage, above all windows: `RulePanel.instance.show(text)`. */
export abstract class Dialog extends UIPanel {
  override readonly isPopup: boolean = true;
  /** The game waits for an answer: the back key gives the one that a tap beside it gives, and a lost link gives none. */
  readonly isQuestion: boolean = false;
  /** Name of the part behind the dialog; a tap there closes it. */
  protected shade = 'bg1';
  /** Other parts whose tap closes it. */
  protected closeParts: readonly string[] = [];
  /** News that the player reads first: it stays above the tutorial's overlay. */
  protected isNews = false;
  /** How much higher the dialog stands where the channel covers the lower edge of the screen. */
  protected lift = 100;

  /** Puts the tutorial's overlay on the stage, above all but the news. */
  static addGuide(overlay: Component): void {
    const stage = Stage.instance;
    stage.addChild(overlay);
    for (const panel of [...stage.children]) if (panel instanceof Dialog && panel.isNews) stage.addChild(panel);
  }

  constructor() {
    super();
    this.on('removed', () => {
      fadeOut(this);
      this.rest();
      this.closed();
    });
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, ({ target }: Touch) => {
      const isOut = target instanceof WayOut;
      if (isOut || [this.shade, ...this.closeParts].some((name) => target === this.partNamed(name))) this.dismiss();
    });
  }

  override show(...args: any[]): void {
    const comes = !this.parent;
    this.position.set(0, globalThis.isOrnPfWidth ? -this.lift : 0);
    Stage.instance.addChild(this);
    super.show(...args);
    // One that finds nothing to show has closed again.
    if (!comes || !this.parent) return;
    this.coverOthers();
    popUp(this);
    unroll(this);
  }

  /** Over other popups it darkens less, and hides the lines that tell how to close those. */
  private coverOthers(): void {
    const shade = this.partNamed(this.shade);
    if (!shade || this.touchThrough) return;
    for (const exit of waysOut(this)) exit.renderable = true;
    const others = Stage.instance.children.filter((part) => part instanceof Dialog && part !== this);
    const covered = [Common.instance.popLayer, ...others].flatMap(waysOut).filter(({ renderable }) => renderable);
    if (!covered.length) return;
    const { alpha } = shade;
    shade.alpha = alpha * SECOND_SHADE;
    for (const exit of covered) exit.renderable = false;
    this.once('removed', () => {
      shade.alpha = alpha;
      for (const exit of covered) if (!exit.destroyed) exit.renderable = true;
    });
  }

  override pressBack(): void {
    if (this.isQuestion) this.dismiss();
    else super.pressBack();
  }

  /** The player closes it by a tap. */
  protected dismiss(): void {
    this.hide();
  }

  /** Called when the dialog has left the stage, by whatever way. */
  protected closed(): void {}
}

const waysOut = (part: Container): WayOut[] => [...walk(part)].filter((each) => each instanceof WayOut);
