/*
 * Checks that broken numbers end a run of purchases instead of prolonging it forever.
 */
import { expect, test } from 'vitest';
import { raiseEvenly } from '../config/growth';
import { Purse } from './Purse';

test.each([Number.NaN, undefined, '3', -1e300])(
  'raiseEvenly comes to an end even if a record has %o in place of a level',
  (level) => {
    const all = [{ level: 1 }, { level: level as number }];
    let steps = 0;
    raiseEvenly(
      all,
      (one) => {
        if (++steps > 100) throw new Error('it goes on forever');
        return one.level;
      },
      (one) => one.level++ < 3,
    );
    // Steps from 1 and 2 succeed; the refused one at 3 still increments, giving 4.
    expect(all[0].level).toBe(4);
    expect(new Purse().pay('[copper:-1:5]', Number.NaN)).toBe(false);
  },
);
