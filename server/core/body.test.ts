/*
 * Runs each kind of request field through `readBody`, as a handler's request would be, and
 * compares what comes out with a table of raw values and expected results. A thrown refusal is
 * turned into a marker, so accepted and refused values share one comparison.
 */
import { expect, test } from 'vitest';
import { byId, count, flag, id, type Kind, list, optional, readBody, text } from './body';

const refused = 'refused';

// Several rows sit just past a limit: 100000 for `count`, 501 characters or entries for `text` and
// `list`. 1e300 is whole but no safe integer, so `id` refuses it.
test.each<[name: string, kind: Kind<unknown>, cases: [value: unknown, read: unknown][]]>([
  [
    'id',
    id,
    [
      [0, 0],
      ['17', 17],
      [-1, refused],
      [1.5, refused],
      ['1e3', refused],
      [[3], refused],
      [1e300, refused],
    ],
  ],
  [
    'count',
    count,
    [
      [1, 1],
      [0, refused],
      [100000, refused],
      [undefined, refused],
    ],
  ],
  [
    'text',
    text,
    [
      ['字', '字'],
      ['', refused],
      [5, refused],
      ['a'.repeat(501), refused],
    ],
  ],
  [
    'flag',
    flag,
    [
      [true, true],
      [0, false],
      ['true', refused],
    ],
  ],
  [
    'list',
    list(id),
    [
      [
        [1, '2'],
        [1, 2],
      ],
      [{ length: 1 }, refused],
      [[1, -1], refused],
      [Array(501).fill(1), refused],
    ],
  ],
  [
    'byId',
    byId(count),
    [
      [{ 7: 2 }, new Map([[7, 2]])],
      [{ a: 2 }, refused],
      [{ 7: 0 }, refused],
      [null, refused],
    ],
  ],
  [
    'optional',
    optional(id, 9),
    [
      [undefined, 9],
      [null, 9],
      [0, 0],
      ['x', refused],
    ],
  ],
])('a field of kind "%s" accepts only valid values', (_, kind, cases) => {
  for (const [value, read] of cases) {
    const result = (() => {
      try {
        // `other` isn't in the shape, so the result must lack it.
        return readBody({ field: kind }, { field: value, other: 1 });
      } catch {
        return { field: refused };
      }
    })();
    // The value labels a failure, as all cases of a kind share one test.
    expect(result, String(value)).toEqual({ field: read });
  }
});
