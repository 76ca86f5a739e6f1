/*
 * A small countdown that shows the seconds left, hides itself at the end and then calls back its
 * owner.
 */
import { well } from '../../core/ui/style';
import { UIComponent } from '../../core/ui/UIComponent';
import { label } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';

const LeaveClockSkin = skin(
  'LeaveClockSkin',
  { width: 60, height: 36, touchEnabled: false, touchChildren: false },
  well({ x: 0, width: 60, height: 36 }),
  label('left', { look: 'gain', y: 3, width: 60, align: 'center' }),
);

/** Counts the seconds until a result closes by itself. */
class LeaveClock extends skinned(UIComponent, LeaveClockSkin) {
  override onResizePanel(): void {}

  start(seconds: number, done: () => void): void {
    this.stop();
    this.visible = true;
    let left = seconds;
    this.left.text = left;
    this.tick(() => {
      left--;
      if (left >= 0) this.left.text = left;
      else {
        // From 3 the label shows 3, 2, 1 and 0, and the fourth tick ends here. Stopping before
        // `done` lets the callback start the clock again.
        this.stop();
        done();
      }
    });
  }

  stop(): void {
    this.clearTimeout();
    this.visible = false;
  }
}
export const leaveClock = part(LeaveClock);
