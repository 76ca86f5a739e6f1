import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { guard } from '../../engine/report';
import { View } from '../../engine/skin';
import { isShown, Stage } from '../../engine/stage';
import { stopTweens } from '../../engine/tween';
import { Common } from '../Common';
import type { GuideStep } from '../hooks';
import { ChangeWatcher, type Data, Follower } from '../mvc/data';
import { TimerUtil } from '../time/TimerUtil';

/** What the tutorial waits for, and what it lets the player do while it points elsewhere. */
export interface Guided {
  /** Steps that choosing another tab than the first ends. */
  tab?: readonly GuideStep[];
  /** Steps that leaving the window by the header ends. */
  leave?: readonly GuideStep[];
  /** Parts, by name, whose tap ends these steps, besides the part that the tutorial points at. */
  also?: Readonly<Record<string, readonly GuideStep[]>>;
  /** A part that may be tapped during any step. */
  free?: () => Component | undefined;
  /** For a popup whose parts move: the part to point at. */
  means?: () => Component | undefined;
}

/** Base of every skinned view: its bindings, timers and tweens follow its life on the stage. */
export abstract class UIComponent extends View {
  /** Bindings that run while the view is shown. */
  private watchList: (ChangeWatcher<any, any> | Follower<any>)[] = [];
  /** What shows the view's state: runs each time it is shown, once, however many values it follows. */
  private shows = new Set<() => void>();
  guided: Guided = {};
  /**
   * Whether the view stands above all windows, straight on the stage: the back key takes it away, and so does a lost
   * link.
   */
  readonly isPopup: boolean = false;
  /** Page or tab of the view itself. */
  curIdx = 0;
  /** The height of the screen that it was last fitted to. */
  private fitted?: number;
  private timers = new Map<unknown, number>();
  private ticks = new Set<() => void>();
  /** True while a view's timer runs: a popup that closes now does so by itself, and not by a tap. */
  private static isTimed = false;

  constructor() {
    super();
    this.on('removed', this.clearTimeout, this);
  }

  /** Names the parts that every skin may have, and takes the stage's height. Subclasses call it first. */
  protected override childrenCreated(): void {
    const background = this.partNamed('imgBg');
    if (background) {
      background.label = 'background';
      background.pin({ centerY: 0 });
    }
    for (const [part, label] of Object.entries(stretches)) {
      const group = this.partNamed(part);
      if (!group) continue;
      group.label = label;
      group.touchThrough = true;
    }
    this.fitStage();
  }

  /** Fits a part of the screen, and every view in it. One that fails keeps none of the others back. */
  static fitAll(part: { children: readonly any[] }): void {
    if (part instanceof UIComponent) guard('resize', () => part.fitStage());
    for (const child of part.children) UIComponent.fitAll(child);
  }

  private fitStage(): void {
    this.fitted = Common.instance.stageHeight;
    this.onResizePanel();
  }

  /** Fits the view to the stage. Those that lay out by height extend it. */
  onResizePanel(): void {
    this.height = Common.instance.stageHeight;
  }

  /** A window or popup is shown, again or for the first time. */
  create(): void {
    this.resume();
  }

  show(..._args: any[]): void {
    this.clearTimeout();
    this.resume();
  }

  hide(): void {
    this.rest();
    this.removeFromParent();
  }

  /** The player presses the phone's back key in front of it. */
  pressBack(): void {
    this.removeFromParent();
  }

  /** Ends the view for good. */
  override destroy(): void {
    if (this.destroyed) return;
    this.clearTimeout();
    stopTweens(this);
    for (const watcher of this.watchList) watcher.clear();
    this.watchList = [];
    super.destroy({ children: true });
  }

  /** Cancels everything that `after` and `tick` still hold. */
  clearTimeout(): void {
    for (const timer of this.timers.values()) clock.cancel(timer);
    this.timers.clear();
    for (const run of this.ticks) TimerUtil.delFun(run);
    this.ticks.clear();
  }

  /**
   * Shows what the fields say: runs each time the view is shown, and at every change meanwhile:
   * `this.display(RoleData.instance, ['update', 'copper'], this.refresh)`. Call it once, when the parts are made. What a
   * view is shown for, such as the argument of its `show`, has to be known before `super.show()`.
   */
  display<H extends Data>(host: H, fields: readonly (keyof H)[], run: () => void): void {
    this.shows.add(run);
    this.watch(host, fields, run);
  }

  /**
   * Answers a change: runs at every one of the fields while the view is shown, and once when it is shown again if they
   * changed meanwhile; not at first. Call it once, when the parts are made.
   */
  watch<H extends Data>(host: H, fields: readonly (keyof H)[], run: () => void): void {
    this.watchList.push(new Follower(host, fields, run, this));
  }

  /**
   * Runs at every change of one of the fields while the view is shown, with its value. What changes meanwhile passes the
   * view by: that suits moments, such as a hero who has grown, and what `show` fills anew each time.
   */
  hear<H extends Data, K extends keyof H>(host: H, fields: readonly K[], run: (value: H[K]) => void): void {
    this.watchList.push(...fields.map((field) => new ChangeWatcher(host, field, run)));
  }

  /** Runs once, `ms` from now, if the view is still shown. A name lets a later call replace an earlier one. */
  after(ms: number, run: () => void, name: unknown = {}): void {
    this.callOff(name);
    this.timers.set(
      name,
      clock.after(ms, () => {
        this.timers.delete(name);
        this.runTimed(run);
      }),
    );
  }

  /** Runs again and again, `ms` apart, until the view is hidden. A view has only one such timer. */
  repeat(ms: number, run: () => void): void {
    const again = () => {
      run();
      this.after(ms, again, 'repeat');
    };
    this.after(ms, again, 'repeat');
  }

  /** Cancels what `after` was given under that name. */
  callOff(name: unknown): void {
    clock.cancel(this.timers.get(name) ?? 0);
    this.timers.delete(name);
  }

  /** Runs on every tick of the shared second while the view is shown. The answer ends it. */
  tick(run: () => void): () => void {
    const timed = () => this.runTimed(run);
    this.ticks.add(timed);
    TimerUtil.addFun(timed);
    return () => {
      this.ticks.delete(timed);
      TimerUtil.delFun(timed);
    };
  }

  private runTimed(run: () => void): void {
    // A panel may still lie in a window that has left the stage.
    if (!isShown(this)) return;
    UIComponent.isTimed = true;
    try {
      run();
    } finally {
      UIComponent.isTimed = false;
    }
  }

  /** Stops everything that runs only while the view is shown. */
  protected rest(): void {
    if (UIComponent.isTimed && this.takesTaps) Stage.instance.uncover();
    this.clearTimeout();
    for (const watcher of this.watchList) watcher.pause();
  }

  /** Whether the view lies over other things, so that a finger may be on its way to it. */
  protected get takesTaps(): boolean {
    const { parent, touchThrough } = this;
    return parent === Common.instance.popLayer || (parent === Stage.instance && !touchThrough);
  }

  private resume(): void {
    // The screen may have changed while it was away.
    if (this.fitted && this.fitted !== Common.instance.stageHeight) UIComponent.fitAll(this);
    const due = new Set(this.shows);
    for (const watcher of this.watchList) if (watcher.watch()) due.add((watcher as Follower).run);
    for (const run of due) run.call(this);
  }
}

/** Parts that stretch over the screen but take touches only where something stands on them. */
const stretches = { grpTop: 'viewTop', grpBot: 'viewBottom', grpMid: 'viewMiddle' };

/** A panel inside a window, or a single one straight on the stage. */
export abstract class UIPanel extends UIComponent {
  override show(...args: any[]): void {
    this.onResizePanel();
    super.show(...args);
  }
}
