import { type Component, TAP, type Touch } from '../../engine/component';
import { Stage } from '../../engine/stage';
import { renew } from '../../engine/taps';
import { fadeOut, popUp, unroll } from '../anim/motion';
import { WayOut } from './popup';
import { UIPanel } from './UIComponent';

/** A dialog or notice on the stage, above all windows: `RulePanel.instance.show(text)`. */
export abstract class Dialog extends UIPanel {
  override readonly isPopup: boolean = true;
  /**
   * Whether the game waits for the player's answer. The back key then answers like a tap beside the dialog. If the
   * connection is lost, the dialog stays open.
   */
  readonly isQuestion: boolean = false;
  /** Name of the shade behind the dialog. A tap on it closes the dialog. */
  protected shade = 'bg1';
  /** Names of other parts that close the dialog when the player taps them. */
  protected closeParts: readonly string[] = [];
  /** Whether the dialog stays above the tutorial's overlay, because the player should read it first. */
  protected isNews = false;
  /** Pixels that the dialog moves up on channels that cover the lower edge of the screen. */
  protected lift = 100;

  /** Puts the tutorial's overlay on the stage, above everything except dialogs with `isNews`. */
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
    // The dialog may have been open already, with something else to say.
    renew(this);
    super.show(...args);
    // A dialog that finds nothing to show has already closed itself.
    if (!comes || !this.parent) return;
    popUp(this);
    unroll(this);
  }

  override pressBack(): void {
    if (this.isQuestion) this.dismiss();
    else super.pressBack();
  }

  /** Called when the player closes the dialog by a tap. */
  protected dismiss(): void {
    this.hide();
  }

  /** Called whenever the dialog has left the stage. */
  protected closed(): void {}
}
