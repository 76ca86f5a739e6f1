import { expect, test } from 'vitest';
import { raiseEvenly } from '../config/growth';
import { Purse } from './Purse';

test.each([Number.NaN, undefined, '3', -1e300])(
  'a forecast comes to its end, though a record says %o in place of a level',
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
    expect(all[0].level).toBe(4);
    expect(new Purse().pay('[copper:-1:5]', Number.NaN)).toBe(false);
  },
);
