import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { clock } from '../../engine/clock';
import { type Component, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from '../../engine/component';
import { isShown } from '../../engine/sight';

/** After so many taps in a row the player is told of an easier way. */
const MANY = 3;
const HOLD = 1010906 /* 按住不放，可以连… */;
/** How long a button is held before it goes on by itself, and how long each further step takes. */
const HELD = 500;
const PAUSE = 250;

/** A tap on the button raises once; a finger that stays raises on, whenever `goesOn` says so. */
export function raiseOn(button: Component, raise: () => void, goesOn: () => boolean): void {
  // The finger has raised by staying: lifting it does nothing more.
  let isHeld = false;
  let timer = 0;
  let taps = 0;
  const again = () => {
    if (!isShown(button)) return;
    if (goesOn()) {
      isHeld = true;
      raise();
    }
    timer = clock.after(PAUSE, again);
  };
  button.on(TAP, () => {
    if (isHeld) return;
    if (++taps === MANY && goesOn()) ErrorCode.addLanguage(getLanguage(HOLD));
    raise();
  });
  button.on(TOUCH_BEGIN, () => {
    isHeld = false;
    timer = clock.after(HELD, again);
  });
  for (const end of [TOUCH_END, TOUCH_END_OUTSIDE]) button.on(end, () => clock.cancel(timer));
}
