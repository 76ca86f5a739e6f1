import { Common } from '../core/Common';
import { UIComponent } from '../core/ui/UIComponent';
import { Stage } from '../engine/stage';

/** From the stage's lower right corner. */
const CORNER = 340;
export const NOTICE = { width: 328, height: 176 };

/** Base of the short news in the lower right corner: each is shown for a while, then the next that waits. */
export abstract class CornerNotice<T> extends UIComponent {
  /** How long each is shown. */
  protected abstract readonly time: number;
  /** Those that wait for their turn. */
  private waiting: T[] = [];
  protected notice?: T;

  /** Its size is its own. */
  override onResizePanel(): void {}

  /** Shows what a notice tells; one that nobody needs any more is passed over. */
  protected abstract tell(notice: T): void;
  protected isDue(_notice: T): boolean {
    return true;
  }

  protected add(notice: T): void {
    this.waiting.push(notice);
    if (this.parent) Stage.instance.addChild(this);
    else this.showNext();
  }

  protected showNext(): void {
    do this.notice = this.waiting.shift();
    while (this.notice && !this.isDue(this.notice));
    if (!this.notice) {
      this.hide();
      return;
    }
    this.tell(this.notice);
    const { stageWidth, stageHeight } = Common.instance;
    this.position.set(stageWidth - CORNER, stageHeight - CORNER);
    Stage.instance.addChild(this);
    this.after(this.time, () => this.showNext(), 'next');
  }
}
