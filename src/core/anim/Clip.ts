import type { Container, PointData } from 'pixi.js';
import { ClipFactory } from '../../engine/clips';
import { clock } from '../../engine/clock';
import { Component } from '../../engine/component';
import { missing } from '../../engine/report';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';

/** Parses each skeleton once, and advances all clips with the clock. */
export class McFactory extends ClipFactory {
  static get instance(): McFactory {
    return single(McFactory);
  }

  constructor() {
    super((key) => resources.get(key));
    clock.onFrame((ms) => this.advance(ms));
  }
}

/**
 * Shows an animation of the pack by its name. Until its files are loaded, the clip is empty. Then it plays the
 * animation that was last asked for. It takes touches only if `touchEnabled` is set.
 */
export abstract class Clip<View extends Container & { advance(ms: number): void }> extends Component {
  protected view?: View;
  private waiting?: (view: View) => void;
  private arrived?: () => void;

  constructor(readonly res: string) {
    super();
    this.touchEnabled = false;
  }

  override destroy(): void {
    if (this.destroyed) return;
    if (this.view) McFactory.instance.end(this.view);
    super.destroy({ children: true });
  }

  override containsPoint({ x, y }: PointData): boolean {
    return this.touchEnabled && !!this.view?.getLocalBounds().containsPoint(x, y);
  }

  /** Calls `run` as soon as the clip shows something. The caller can then remove a picture that stood in for it. */
  whenThere(run: () => void): void {
    if (this.view) run();
    else this.arrived = run;
  }

  protected act(action: (view: View) => void): void {
    if (this.view) action(this.view);
    else this.waiting = action;
  }

  /** Builds the view as soon as its files are loaded. */
  protected async load(keys: string[], build: () => View | undefined): Promise<void> {
    if (!resources.isLoaded(keys)) {
      await resources.load(keys);
      if (this.destroyed) return;
    }
    const view = resources.isLoaded(keys) ? build() : undefined;
    if (!view) {
      missing('动画缺失', this.res);
      return;
    }
    view.eventMode = 'none';
    this.view = this.addChild(view);
    McFactory.instance.start(view);
    this.waiting?.(view);
    this.arrived?.();
  }
}
