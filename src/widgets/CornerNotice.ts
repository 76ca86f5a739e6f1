import { Common } from '../core/Common';
import { closeButton, lacquer } from '../core/ui/style';
import { UIComponent } from '../core/ui/UIComponent';
import type { Button } from '../engine/button';
import { TAP } from '../engine/component';
import { button, label } from '../engine/kit';
import type { Label } from '../engine/label';
import { bundle } from '../engine/skin';
import { Stage } from '../engine/stage';

/** From the stage's lower right corner. */
const CORNER = 340;
export const NOTICE = { width: 328, height: 176 };

/** The looks of such news; a picture and a name come on it: `skin('EquipGetPanelSkin', NOTICE, noticeFrame, ...)`. */
export const noticeFrame = bundle(
  lacquer({ x: 0, ...NOTICE }),
  label('title', { look: 'heading', size: 24, x: 20, y: 14, width: 260, fit: true }),
  button('btn', { kind: 'claim', x: 186, y: 108, width: 124, height: 54 }),
  closeButton('closeBtn', { x: 286, y: -12 }),
);

/**
 * Base of the short news in the lower right corner: each is shown for a while, then the next that waits. The button does
 * what the notice is for.
 */
export abstract class CornerNotice<T> extends UIComponent {
  declare readonly title: Label;
  declare readonly btn: Button;
  declare readonly closeBtn: Button;
  /** How long each is shown. */
  protected abstract readonly time: number;
  /** Those that wait for their turn. */
  private waiting: T[] = [];
  private notice?: T;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.closeBtn.on(TAP, this.showNext, this);
    this.btn.on(TAP, () => {
      if (this.notice) this.follow(this.notice);
      this.showNext();
    });
  }

  /** Its size is its own. */
  override onResizePanel(): void {}

  /** Shows what a notice tells; one that nobody needs any more is passed over. */
  protected abstract tell(notice: T): void;
  protected abstract follow(notice: T): void;
  protected isDue(_notice: T): boolean {
    return true;
  }

  protected add(notice: T): void {
    this.waiting.push(notice);
    if (this.parent) Stage.instance.addChild(this);
    else this.showNext();
  }

  /** The notice on show makes room once nobody needs it any more. */
  protected dropStale(): void {
    if (this.notice && !this.isDue(this.notice)) this.showNext();
  }

  private showNext(): void {
    do this.notice = this.waiting.shift();
    while (this.notice && !this.isDue(this.notice));
    if (!this.notice) {
      this.hide();
      return;
    }
    this.tell(this.notice);
    const { stageWidth, stageHeight } = Common.instance;
    this.position.set(stageWidth - CORNER, stageHeight - CORNER);
    // What has opened above it meanwhile stays there.
    if (!this.parent) Stage.instance.addChild(this);
    this.after(this.time, () => this.showNext(), 'next');
  }
}
