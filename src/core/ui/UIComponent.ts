import { clock } from '../../engine/clock';
import { guard } from '../../engine/report';
import { View } from '../../engine/skin';
import { isOnStage } from '../../engine/stage';
import { stopTweens } from '../../engine/tween';
import { Common } from '../Common';
import type { GuideStep } from '../hooks';
import { ChangeWatcher, type Data, Follower } from '../mvc/data';
import { TimerUtil } from '../time/TimerUtil';

/** Steps of the tutorial that end in this view. */
export interface Guided {
  /** When the player chooses another tab than the first. */
  tab?: readonly GuideStep[];
  /** When the player leaves the window by the header. */
  leave?: readonly GuideStep[];
}

/** Base of all views with a skin. Its bindings, timers and tweens pause while the view is hidden. */
export abstract class UIComponent extends View {
  /** Bindings that are active while the view is shown. */
  private watchList: (ChangeWatcher<any, any> | Follower<any>)[] = [];
  /**
   * Functions that draw the view's state. Each runs once when the view is shown, even if it depends on several fields.
   */
  private shows = new Set<() => void>();
  guided: Guided = {};
  /**
   * Whether the view lies on the stage above all windows. The back key closes it then, and so does a lost connection.
   */
  readonly isPopup: boolean = false;
  /** Index of the view's present page or tab. */
  curIdx = 0;
  /** The height of the stage to which the view was last fitted. */
  private fitted?: number;
  private timers = new Map<unknown, number>();
  private ticks = new Set<() => void>();

  constructor() {
    super();
    this.on('removed', this.clearTimeout, this);
  }

  /** Sets up the parts that every skin may have, and fits the view to the stage. Subclasses call this first. */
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

  /** Fits all views in a part to the stage. An error in one view doesn't stop the others. */
  static fitAll(part: { children: readonly any[] }): void {
    if (part instanceof UIComponent) guard('resize', () => part.fitStage());
    for (const child of part.children) UIComponent.fitAll(child);
  }

  private fitStage(): void {
    this.fitted = Common.instance.stageHeight;
    this.onResizePanel();
  }

  /** Fits the view to the stage. Views whose layout depends on the height override this. */
  onResizePanel(): void {
    this.height = Common.instance.stageHeight;
  }

  /** Called each time that a window or popup is shown. */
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

  /** Called when the player presses the phone's back key while this view is on top. */
  pressBack(): void {
    this.removeFromParent();
  }

  /** Destroys the view and ends everything that it has started. */
  override destroy(): void {
    if (this.destroyed) return;
    this.clearTimeout();
    stopTweens(this);
    for (const watcher of this.watchList) watcher.clear();
    this.watchList = [];
    super.destroy({ children: true });
  }

  /** Cancels all timers of `after` and `tick`. */
  clearTimeout(): void {
    for (const timer of this.timers.values()) clock.cancel(timer);
    this.timers.clear();
    for (const run of this.ticks) TimerUtil.delFun(run);
    this.ticks.clear();
  }

  /**
   * Runs a function that draws the view's state. It runs each time that the view is shown, and at each change of these
   * fields until the view is hidden: `this.display(RoleData.instance, ['update', 'copper'], this.refresh)`. Call this
   * once, in `childrenCreated`. If `show` takes arguments that the function needs, keep them before `super.show()`.
   */
  display<H extends Data>(host: H, fields: readonly (keyof H)[], run: () => void): void {
    this.shows.add(run);
    this.watch(host, fields, run);
  }

  /**
   * Runs a function at each change of these fields while the view is shown. After changes while it was hidden, the
   * function runs once when the view is shown again. It doesn't run before the first change. Call this once, in
   * `childrenCreated`.
   */
  watch<H extends Data>(host: H, fields: readonly (keyof H)[], run: () => void): void {
    this.watchList.push(new Follower(host, fields, run, this));
  }

  /**
   * Runs a function with the new value at each change of one of these fields while the view is shown. Changes while it
   * is hidden are ignored. This is for moments, such as the growth of a hero, and for state that `show` draws anyway.
   */
  hear<H extends Data, K extends keyof H>(host: H, fields: readonly K[], run: (value: H[K]) => void): void {
    this.watchList.push(...fields.map((field) => new ChangeWatcher(host, field, run)));
  }

  /**
   * Runs once after `ms` milliseconds, if the view is still shown. A later call with the same name replaces this one.
   */
  after(ms: number, run: () => void, name: unknown = {}): void {
    this.callOff(name);
    this.timers.set(
      name,
      clock.after(ms, () => {
        this.timers.delete(name);
        this.runShown(run);
      }),
    );
  }

  /** Runs every `ms` milliseconds until the view is hidden. A later call with the same name replaces this one. */
  repeat(ms: number, run: () => void, name: string): void {
    const again = () => {
      run();
      this.after(ms, again, name);
    };
    this.after(ms, again, name);
  }

  /** Cancels the call of `after` with this name. */
  callOff(name: unknown): void {
    clock.cancel(this.timers.get(name) ?? 0);
    this.timers.delete(name);
  }

  /** Runs each second while the view is shown. Returns a function that ends this. */
  tick(run: () => void): () => void {
    const timed = () => this.runShown(run);
    this.ticks.add(timed);
    TimerUtil.addFun(timed);
    return () => {
      this.ticks.delete(timed);
      TimerUtil.delFun(timed);
    };
  }

  private runShown(run: () => void): void {
    // The panel may be part of a window that has left the stage.
    if (isOnStage(this)) run();
  }

  /** Stops everything that runs only while the view is shown. */
  protected rest(): void {
    this.clearTimeout();
    for (const watcher of this.watchList) watcher.pause();
  }

  private resume(): void {
    // The screen may have changed its size while the view was hidden.
    if (this.fitted && this.fitted !== Common.instance.stageHeight) UIComponent.fitAll(this);
    const due = new Set(this.shows);
    for (const watcher of this.watchList) if (watcher.watch()) due.add((watcher as Follower).run);
    for (const run of due) run.call(this);
  }
}

/** Groups that cover the whole screen but take touches only where they have parts. */
const stretches = { grpTop: 'viewTop', grpBot: 'viewBottom', grpMid: 'viewMiddle' };

/** A panel in a window, or a single one on the stage. */
export abstract class UIPanel extends UIComponent {
  override show(...args: any[]): void {
    this.onResizePanel();
    super.show(...args);
  }
}
