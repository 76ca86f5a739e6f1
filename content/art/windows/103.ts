import { at, list, over } from '../brush/place';
import { looks } from '../effects/looks';
import { written } from '../effects/strokes';
import { windowSheet } from '../make';

/** The number of duels that a fighter has won in a row. */
const streak = (count: number) => ({
  width: 150,
  height: 150,
  body: over(at(75, 52, written(String(count), 104, looks.gold)), at(75, 118, written('连斩', 46, looks.paper))),
});

export default [windowSheet('103', Object.fromEntries(list(8, (k) => [`103_${k + 1}`, streak(k + 1)])))];
