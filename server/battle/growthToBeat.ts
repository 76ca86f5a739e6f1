import { seeded } from '../core/seeded';
import { Fight } from './fight';
import { scaled } from './sides';
import type { Side } from './team';

/** Factors of its power that a team which has lost may have to reach. */
const FACTORS = [1.01, 1.02, 1.03, 1.04, 1.06, 1.08, 1.1, 1.13, 1.16, 1.2, 1.25, 1.3, 1.4, 1.5, 1.75, 2];
/** Kinds of luck with which the fight is tried, and how many of them may still bring a defeat. */
const [TRIES, LOST] = [5, 1];

function wins(side: Side, foes: Side): boolean {
  let lost = 0;
  for (let luck = 0; luck < TRIES && lost <= LOST; luck++) {
    if (!new Fight(side, foes, seeded(luck)).finish()) lost++;
  }
  return lost <= LOST;
}

/** How many times its power a team needs to beat these foes with nearly any luck: 2 at most, which is far away. */
export function growthToBeat(side: Side, foes: Side): number {
  let [low, high] = [0, FACTORS.length - 1];
  while (low < high) {
    const middle = Math.floor((low + high) / 2);
    if (wins(scaled(side, FACTORS[middle]), foes)) high = middle;
    else low = middle + 1;
  }
  return FACTORS[low];
}
