import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { clock } from '../../engine/clock';
import { type Component, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from '../../engine/component';
import { isShown } from '../../engine/sight';

/**
 * After this many taps a message tells that the button can be held. Taps that are too quick for the server count, too.
 */
const PRESSES_FOR_HINT = 3;
const HOLD_HINT = 1010906 /* 按住不放，可以连… */;
/** Milliseconds after which a held button goes on by itself. */
const HELD_AFTER = 500;
/** Milliseconds between the steps of a held button. */
const STEP_TIME = 250;

/** Raises something once for each tap. While the button is held, it goes on as long as `goesOn` returns true. */
export function raiseOn(button: Component, raise: () => void, goesOn: () => boolean): void {
  // Whether holding the button has raised something. Then the end of the touch doesn't count as a tap.
  let isHeld = false;
  let timer = 0;
  let presses = 0;
  const again = () => {
    if (!isShown(button)) return;
    if (goesOn()) {
      isHeld = true;
      raise();
    }
    timer = clock.after(STEP_TIME, again);
  };
  button.on(TAP, () => {
    if (!isHeld) raise();
  });
  button.on(TOUCH_BEGIN, () => {
    isHeld = false;
    if (++presses === PRESSES_FOR_HINT && goesOn()) ErrorCode.addLanguage(getLanguage(HOLD_HINT));
    timer = clock.after(HELD_AFTER, again);
  });
  for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, () => clock.cancel(timer));
}
