import { type Component, TAP, type Touch } from '../../engine/component';
import { Stage } from '../../engine/stage';
import { UIPanel } from './UIComponent';

/**
 * A single dialog or notice that stands straight on the stage, above all windows: `RulePanel.instance.show(text)`.
 * The feature that brings it names it in `backPanels`, so that the back key closes it.
 */
export abstract class StagePanel extends UIPanel {
  /** Behind it; a tap there closes it. */
  protected shade = 'bg1';
  /** Other parts whose tap closes it. */
  protected closeParts: readonly string[] = [];
  /** News that the player reads first: it stays above the tutorial's overlay. */
  protected isNews = false;
  /** How much higher it stands where the channel covers the lower edge of the screen. */
  protected lift = 100;

  /** Puts the tutorial's overlay on the stage, above all but the news. */
  static addGuide(overlay: Component): void {
    const stage = Stage.instance;
    stage.addChild(overlay);
    for (const panel of [...stage.children]) if (panel instanceof StagePanel && panel.isNews) stage.addChild(panel);
  }

  constructor() {
    super();
    this.on('removed', () => this.closed());
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, ({ target }: Touch) => {
      if ([this.shade, ...this.closeParts].some((name) => target === this.partNamed(name))) this.dismiss();
    });
  }

  override show(...args: any[]): void {
    this.y = globalThis.isOrnPfWidth ? -this.lift : 0;
    Stage.instance.addChild(this);
    super.show(...args);
  }

  /** The player closes it by a tap. */
  protected dismiss(): void {
    this.hide();
  }

  /** It has left the stage, by whatever way. */
  protected closed(): void {}
}
