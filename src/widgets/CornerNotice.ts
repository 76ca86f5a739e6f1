import { come } from '../core/anim/motion';
import { Common } from '../core/Common';
import { closeButton, lacquer } from '../core/ui/style';
import { UIComponent } from '../core/ui/UIComponent';
import { leaveAfterimage } from '../engine/afterimage';
import { TAP } from '../engine/component';
import { button, label } from '../engine/kit';
import { type SkinNode, skin, skinned } from '../engine/skin';
import { Stage } from '../engine/stage';
import { renew } from '../engine/taps';
import { ease } from '../engine/tween';

/** Width and height of the area in the lower right corner of the stage. */
const CORNER_SIZE = 340;
/** Place of the notice in that area: right above the bottom bar, where windows have their tabs. */
const SLIP = { x: 36, y: 132, width: 300, height: 90 };

/** The frame of a notice. Each kind adds a picture and a name: `noticeFrame(image('pic'), label('nameLb'))`. */
export const noticeFrame = <const C extends readonly SkinNode<any>[]>(...children: C) =>
  lacquer(
    'slip',
    SLIP,
    label('title', { look: 'heading', size: 20, x: 80, y: 9, width: 124, fit: true }),
    button('btn', { kind: 'claim', x: 208, y: 15, width: 84, height: 54 }),
    ...children,
    closeButton('closeBtn', { x: -24, y: -6, width: 34, height: 34 }),
  );
/** Size of a notice's skin. Only the frame in it takes taps. */
export const NOTICE = { width: CORNER_SIZE, height: CORNER_SIZE, touchThrough: true };

/**
 * Base of the short news in the lower right corner. Several notices follow each other. The button leads to what the
 * notice tells about.
 */
export abstract class CornerNotice<T> extends skinned(UIComponent, skin('CornerNoticeSkin', NOTICE, noticeFrame())) {
  /** Milliseconds for which each notice is shown. */
  protected abstract readonly time: number;
  private waiting: T[] = [];
  private notice?: T;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.closeBtn.on(TAP, () => this.showNext());
    this.btn.on(TAP, () => {
      if (this.notice) this.follow(this.notice);
      this.showNext();
    });
  }

  /** The size of the notice doesn't depend on the screen. */
  override onResizePanel(): void {
    const { stageWidth, stageHeight } = Common.instance;
    this.position.set(stageWidth - CORNER_SIZE, stageHeight - CORNER_SIZE);
  }

  /**
   * `tell` shows a notice, `follow` is called for a tap on the button, and `isDue` says whether the notice is still
   * needed.
   */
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

  /** Shows the next notice if the present one isn't needed any more. */
  protected dropStale(): void {
    if (this.notice && !this.isDue(this.notice)) this.showNext();
  }

  private showNext(): void {
    if (this.parent) leaveAfterimage(this, Stage.instance, 160, { frame: this.slip.getBounds().rectangle });
    do this.notice = this.waiting.shift();
    while (this.notice && !this.isDue(this.notice));
    if (!this.notice) {
      this.hide();
      return;
    }
    this.tell(this.notice);
    renew(this);
    if (!this.parent) {
      Stage.instance.addChild(this);
      come(this, { x: CORNER_SIZE }, 240, ease.backOut);
    }
    this.after(this.time, () => this.showNext(), 'next');
  }
}
