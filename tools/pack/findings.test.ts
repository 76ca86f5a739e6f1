/*
 * Gives small invented sources and tables to the checks and to `namesIn`, and compares what comes
 * back. Faults are compared word for word and in order, so a new wording in the checks needs the
 * same change here.
 */
import { expect, test } from 'vitest';
import { namesIn } from './drawn';
import { checkCode, checkRows, checkWindows } from './findings';

/**
 * What counts as made. Names that the tests expect as faults, such as `kit_json.mian` or 1353, are
 * absent on purpose.
 */
const known = {
  keys: new Set(['uibg1_jpg', 'kit_json', 'kit_json.main', 'ui_13', 'gold_png']),
  texts: new Set(['1000002', '1000141']),
  errors: new Set(['1352']),
  tables: new Set(['goods']),
};

// A number with something added stands for a range: `1000140 + grade` passes because 1000141 is
// known, while nothing known follows 1000150. Code 0 and the 640 beside an error code bring no
// fault.
test.each([
  ["image({ source: 'kit_json.main' })", []],
  ["image({ source: 'kit_json.mian' })", ['no resource kit_json.mian']],
  ["resources.load('uibg2_jpg')", ['no resource uibg2_jpg']],
  ["this.bg.source = 'ui_14'", ['no resource ui_14']],
  ["image({ source: 'ui13' })", ['no resource ui13']],
  ['`ui_json.ui_5${' + 'grade}`', []],
  ["// 'lost_png' was here\n/* and 'more_png' */", []],
  ["getLanguage('1000003')", ['no text 1000003']],
  ['getLanguage(1000002)', []],
  ['getLanguage(1017303)', ['no text 1017303']],
  ['getLanguage(1000140 + grade)', []],
  ['getLanguage(1000150 + unit)', ['no text 1000150']],
  ['ErrorCode.addCode(1352); ErrorCode.addCode(1353); ErrorCode.addCode(0)', ['no error text 1353']],
  ['throw new Refusal(1352); throw new Refusal(1354);', ['no error text 1354']],
  [
    'const Refusals = { gone: 1352, late: 100599 /* 明天再来 */, early: 1355 } as const;',
    ['no error text 100599', 'no error text 1355'],
  ],
  ['const [CLOSED, WIDTH] = [100598, 640];', ['no error text 100598']],
  ["table('goods', GoodsVo, 'coding'); keyedRows(\n  'good',", ['no table good']],
  ["rows('goods'); rows<Row<typeof WishVo> & { id: number }>('wishh').all", ['no table wishh']],
])('checkCode finds resources, texts and tables that do not exist: %s', (code, expected) => {
  expect(checkCode('a.ts', `\n${code}`, known)).toEqual(expected.map((text) => `a.ts:2: ${text}`));
});

test('namesIn finds the names of all pictures that code draws, computed ones included', () => {
  const names = namesIn([
    "windowSheet('226', { '226_1': tower, seat: chair })",
    "ground('226bg_jpg', hall)",
    'Object.fromEntries(colors.map((color, k) => [`flag_$' + '{k + 3}`, flag(color)]))',
    'steps.map((step) => `$' + '{step}_png`)',
  ]);
  const keys = [
    '226_json.226_1',
    '226_json.seat',
    '226bg_jpg',
    '226_json.flag_4',
    '226_json.226_2',
    'hall2_png',
    'flog_4',
  ];
  // The template for flags becomes `flag_*`, which fits `flag_4` but not `flog_4`. The one for
  // steps begins with a gap and is dropped, so it can't vouch for `hall2_png`.
  expect(keys.filter((key) => !names.has(key))).toEqual(['226_json.226_2', 'hall2_png', 'flog_4']);
});

test('checkRows finds rows that name a missing picture, reward or text', () => {
  const goods = { file: 'goods.ts', table: 'goods', part: 1 as const, rows: [{ coding: 'gold', pic: 'gold' }] };
  const item = {
    file: 'item.ts',
    table: 'item',
    part: 1 as const,
    rows: [
      { id: 106, pic: 'gold', reward: '[gold:-1:5];[item:106:2]', effect: '[att:5]' },
      { id: 107, pic: 'silver', reward: '[item:108:2]', txt: '1017303', price: 1000009 },
      { id: 109, pic: '', reward: '[silver:-1:5];[hero:3:1]' },
    ],
  };
  const found = checkRows([goods, item], known, () => "first\npic: 'silver'");
  expect(found).toEqual([
    'item.ts:2: no picture or clip silver (item, row 2, pic)',
    'item.ts: nothing for the reward [item:108:2] (item, row 2, reward)',
    'item.ts: no text 1017303 (item, row 2, txt)',
    'item.ts: nothing for the reward [silver:-1:5] (item, row 3, reward)',
  ]);
});

// As `211_1` is there, the row with `pic` 2 needs `211_2`. Neither label of `hd_play` is among the
// keys, so that table brings no fault.
test('a window that has some of the pictures for its rows must have all of them', () => {
  const rows = (table: string, ...rows: Record<string, string | number>[]) => ({
    file: '',
    table,
    part: 1 as const,
    rows,
  });
  const tables = [rows('wf_jjc_dw', { pic: 1 }, { pic: 2 }), rows('hd_play', { label: 'a' }, { label: '' })];
  const keys = ['211_json.211_1', '253_json.b'];
  expect(checkWindows(tables, { ...known, keys: new Set(keys) })).toEqual([
    'wf_jjc_dw: no picture 211_json.211_2 (pic)',
  ]);
});
