import { CREAM, INK, light } from '../brush/colour';
import { pen, rect } from '../brush/ink';
import { write } from '../brush/lettering';
import { fade } from '../brush/light';
import { over } from '../brush/place';
import { buttons } from '../icons/icons';
import { LACQUER } from '../kit/colours';
import { windowSheet } from '../make';
import { free } from '../menu';
import { scroll } from '../things/papers';
import { hourglass } from '../things/signals';

// Pictures around the main screen's fight: its buttons, and the switch for fights that begin by themselves.

const DUSK = '#241436';

export default [
  windowSheet('2', {
    ...Object.fromEntries(Object.entries(buttons).map(([name, [, drawing]]) => [name, free(drawing)])),
    auto: {
      width: 128,
      height: 38,
      body: over(rect(2, 2, 124, 34, 17, '#3a160e', pen(3)), rect(5, 5, 118, 28, 14, 'none', pen(2, LACQUER))),
    },
    /**
     * Darkens the battlefield behind icons and their names. It stretches; above the bottom bar it is turned upside
     * down.
     */
    dusk: {
      width: 16,
      height: 120,
      body: fade(
        [
          [DUSK, 0, 0.6],
          [DUSK, 0.6, 0.47],
          [DUSK, 1, 0],
        ],
        (paint) => rect(0, 0, 16, 120, 0, paint),
      ),
    },
    /** An hourglass, for what needs time. */
    wait: free(hourglass),
    /** A task whose reward raises the player's level. */
    task: free(scroll()),
    age: {
      width: 60,
      height: 72,
      body: over(
        rect(3, 3, 54, 66, 8, '#3f86c8', pen(3, INK)),
        rect(7, 7, 46, 58, 5, 'none', pen(2, light('#3f86c8'))),
        [
          write('16+', 30, 28, 24, { to: 'middle', color: CREAM }),
          write('适龄', 30, 54, 16, { to: 'middle', color: CREAM }),
        ],
      ),
    },
  }),
];
