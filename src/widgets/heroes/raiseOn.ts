import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { clock } from '../../engine/clock';
import { type Component, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from '../../engine/component';
import { isShown } from '../../engine/sight';

/** After this many presses the player is told of an easier way, also where quick ones have to wait for the server and are lost. */
const PRESSES_FOR_HINT = 3;
const HOLD_HINT = 1010906 /* 按住不放，可以连… */;
/** Milliseconds after which a held button goes on by itself. */
const HELD_AFTER = 500;
/** Milliseconds of each further step. */
const STEP_TIME = 250;

/** A tap on the button raises once; a finger that stays raises on, whenever `goesOn` says so. */
export function raiseOn(button: Component, raise: () => void, goesOn: () => boolean): void {
  // The finger has raised by staying: lifting it does nothing more.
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
