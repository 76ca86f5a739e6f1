/*
 * Writes tables with xmlOf and reads them back with TableDocument, to prove that both agree on
 * escaping, ids and emptiness.
 */
import { expect, test } from 'vitest';
import { TableDocument } from '../../src/config/loading/document';
import { xmlOf } from './archive';

test('the client reads the same values that were written into a table, markup and signs included', () => {
  const rows = [
    { id: 1, txt: "<font color='#72df36'>{0} & Co</font>[br]第二行", empty: '', none: undefined },
    { id: -2, txt: 'a > b' },
  ];
  const document = new TableDocument(
    xmlOf([
      { table: 'wf_log', part: 1, rows },
      { table: 'bare', part: 1, rows: [] },
    ]),
  );
  const read = document.rows('wf_log')!;
  expect(read.map((row) => [row.id, row.txt])).toEqual([
    ['1', rows[0].txt],
    ['-2', 'a > b'],
  ]);
  // The writer leaves out empty cells, so the reader may give undefined or an empty string here.
  expect(read[0].empty ?? '').toBe('');
  expect(document.rows('bare')).toHaveLength(0);
});
