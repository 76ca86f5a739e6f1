import { grow } from '../core/anim/motion';
import { PopUpManager } from '../core/ui/PopUpManager';
import type { UIComponent } from '../core/ui/UIComponent';
import { ease } from '../engine/tween';
import type { TopIconRender } from './TopIconRender';
import { GuideData } from './tutorial/GuideData';

const PAUSE = 450;
const GROWING = 300;
/** Nobody sees it, but it takes taps. */
const FAINT = 0.01;

/** What a won stage has opened comes one icon after the other, each when nothing lies over the screen: so all are taken in. */
export class Arrivals {
  /** What is there before is no news. */
  hasWon = false;
  private known = new Set<string>();

  constructor(
    private its: UIComponent,
    private cells: () => TopIconRender[],
  ) {}

  /** The icons have changed. */
  update(): void {
    for (const cell of this.cells()) {
      if (!this.hasWon) this.known.add(cell.id);
      cell.alpha = this.known.has(cell.id) ? 1 : FAINT;
    }
    this.wait();
  }

  private wait(): void {
    if (this.next) this.its.after(PAUSE, () => this.welcome(), this);
  }

  private welcome(): void {
    const { next } = this;
    // Beside a lesson there is room for it.
    const isSeen = GuideData.instance.isTrue || !PopUpManager.instance.isBusy;
    if (next && isSeen) {
      this.known.add(next.id);
      next.alpha = 1;
      grow(next.btn, 0.2, { ms: GROWING, easing: ease.backOut });
    }
    this.wait();
  }

  private get next(): TopIconRender | undefined {
    return this.cells().find(({ id }) => !this.known.has(id));
  }
}
