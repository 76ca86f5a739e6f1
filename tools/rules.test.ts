/*
 * Feeds small made-up pieces of source code to the checks and compares the faults that come back.
 * The checks of rules.ts take paths and code as plain values, so the importing files need not
 * exist. Imported paths are different: checkImports and checkShared look them up on disk, from the
 * working directory. Moving a real file that a case imports can therefore change its result.
 */
import { expect, test } from 'vitest';
import {
  checkCreate,
  checkExports,
  checkGates,
  checkHearers,
  checkImports,
  checkPlaces,
  checkPushes,
  checkRequests,
  checkShared,
  checkViews,
} from './rules';
import { checkIcons, takenTwice } from './takenNumbers';

test.each([
  ['src/core/mvc/data.ts', "import { clock } from '../../engine/clock';", []],
  [
    'src/engine/clock.ts',
    "import type { Data } from '../core/mvc/data';",
    [/^src\/engine\/clock.ts:1: engine imports core/],
  ],
  ['src/engine/clock.ts', "\nexport {\n  Data,\n} from '../core/mvc/data';", [/:2: engine imports core/]],
  ['src/main.ts', "const late = () => import('../server/core/world');", [/client imports 'server\/core\/world.ts'/]],
  ['src/main.ts', "import { createPage } from './page/shell';", [/global values only/]],
  ['src/main.ts', "import { readFileSync } from 'node:fs';", [/not there in a browser/]],
  [
    'src/modes/boats/BoatPanel.ts',
    "import { EmailModule } from '../../social/email/EmailModule';",
    [/move it to src\/widgets/],
  ],
  ['src/social/chat/LiaoTianPanel.ts', "import { EmailModule } from '../email/EmailModule';", []],
])('checkImports finds forbidden imports in %s: %s', (file, code, faults) => {
  // The whole list is compared, so a surplus fault fails as well as a missing one.
  expect(checkImports(file, code)).toEqual(faults.map((fault) => expect.stringMatching(fault)));
});

// The number is how many faults are expected. A statement passes as types only if every name in
// its braces has `type`. In the last row UpDefinition has none, so tables.ts would really be
// loaded, and it isn't a shared file as rules.ts is.
test.each([
  ["import { heroRulesBy } from '../../src/player/hero/rules';", 0],
  ["import type { UpVo } from '../../src/player/hero/tables';", 0],
  ["import { type UpVo, UpDefinition } from '../../src/player/hero/tables';", 1],
])('from the client, the server may import only shared modules and types: %s', (code, faults) => {
  expect(checkShared('server/player/training.ts', code)).toHaveLength(faults);
});

test('the core of the server may load no feature', () => {
  const code = "import { loginFeature } from '../login/login';\nimport type { Hero } from '../player/heroes';";
  expect(checkShared('server/core/world.ts', code)).toEqual([
    expect.stringMatching(/^server\/core\/world.ts:1: the core loads 'server\/login\/login.ts'/),
  ]);
});

test('if two features take the same number, the fault names both features and a free number', () => {
  const [dots, gifts]: [number, string][] = [
    [29, 'RedDots.lake'],
    [29, 'RedDots.pond'],
  ];
  // This 29 is in a list of its own, and must not count as a third taker. Numbers collide only
  // within one list.
  const rows: [number, string][] = [[29, 'content/tables/dots.ts']];
  const icons: [number, string][] = ['src/a/feature.ts', 'src/b/feature.ts'].map((file) => [12, file]);
  const faults = takenTwice([
    {
      what: 'red dot',
      where: '',
      lists: [[dots, gifts, [31, 'RedDots.late'], [900, 'RedDots.apart']], rows],
      below: 900,
    },
    { what: 'icon of the city', where: '', lists: [icons], prefix: '2.' },
  ]);
  // The number to take is one above the highest below `below`: 31 gives 32. The gap at 30 isn't
  // offered, and 900 is left out of account. Icons have no such limit here, so 12 gives 13, with
  // the prefix put before it.
  expect(faults).toEqual([
    'RedDots.pond: red dot 29 is taken twice, by RedDots.lake, too: take 32.',
    'src/b/feature.ts: icon of the city 2.12 is taken twice, by src/a/feature.ts, too: take 2.13.',
  ]);
});

test('checkIcons finds an icon without a picture', () => {
  // Only 2.99 may be reported, on the fourth line. '0.2' has another prefix, and '211.98' stands
  // under `tabs`.
  const code = "topIcons: {\n  '2.1': {},\n  '0.2': {},\n  '2.99': {},\n},\ntabs: { '211.98': {} }";
  expect(checkIcons('src/a/feature.ts', code)).toEqual([
    'src/a/feature.ts:4: icon of the city 2.99 has no picture and no name: add 99 to homeIcons in content/art/icons/icons.ts.',
  ]);
});

test('checkGates finds gates without a row, gates that nobody uses, and rows that lead nowhere', () => {
  // The constants turn names into ids: UI_ID_BOAT is 209 and UI_ID_RAFT is 299. Only the boat is a
  // key in a feature.ts, so 209 is the one window that rows can lead to.
  const client = new Map([
    ['src/core/constants.ts', "export const UI_ID_BOAT = '209'; // boats\nexport const UI_ID_RAFT = '299'; // rafts"],
    ['src/modes/boats/feature.ts', 'windows: { [UI_ID_BOAT]: { view, gate: Functions.boats } }'],
    ['src/modes/rafts/feature.ts', 'buttons: { raft: { gate: Functions.rafts } }, isOpen(Functions.ships)'],
  ]);
  // A guide is checked only if it starts with "1," or "2,", and its second part is the id. So
  // '0,2' is skipped, '1,209,1' finds the boats, and '1,299' leads nowhere.
  const rows = [
    { id: 1, guide: '0,2' },
    { id: 2, guide: '1,209,1' },
    { id: 3, guide: '1,299' },
  ];
  expect(checkGates({ home: 1, boats: 2, rafts: 3, ships: 4 }, rows, client)).toEqual([
    expect.stringContaining('no row 4: Functions.ships'),
    expect.stringContaining('nothing asks for Functions.home'),
    expect.stringContaining("row 3 leads to '1,299'"),
  ]);
});

test('checkViews finds windows whose code would be loaded with the first screen', () => {
  const code = 'windows: { [UI_ID_BAG]: { view: () => new BagModule() } }';
  expect(checkViews('src/player/bag/feature.ts', code)).toEqual([expect.stringMatching(/bring BagModule by/)]);
  // With "views." before it, the name no longer follows `new` directly, so the pattern doesn't
  // match.
  expect(checkViews('src/player/bag/feature.ts', code.replace('new ', 'new views.'))).toEqual([]);
  expect(checkViews('src/mainscene/bars/feature.ts', code)).toEqual([]);
});

test('checkCreate finds windows that forget the work of their base', () => {
  // The indentation matters: checkCreate reads a method up to a line that is just two spaces and a
  // brace. `b` comes after that line and isn't searched.
  const window = (work: string) =>
    `class A extends Module {\n  override create(): void {\n    ${work}\n  }\n  b() {}\n}`;
  expect(checkCreate('src/A.ts', window('this.ask();'))).toEqual(['src/A.ts:2: call super.create(…) first.']);
  expect(checkCreate('src/A.ts', window('super.create();'))).toEqual([]);
});

test('an event that nobody hears is found', () => {
  const events = ['One', 'Two', 'Six'].map((name) => `export class ${name}Event extends event('${name}Event') {}`);
  // OneEvent is heard as the first argument of a call, even after a line break, and TwoEvent by
  // its EVENT_ID. Creating SixEvent doesn't count as hearing it.
  const client = new Map([
    ['src/a/Events.ts', events.join('\n')],
    [
      'src/a/Commands.ts',
      "controller('a', command(\n  OneEvent, RmList.ONE)); channel.on(TwoEvent.EVENT_ID, hear); new SixEvent();",
    ],
  ]);
  expect(checkHearers(client)).toEqual([expect.stringContaining('src/a/Events.ts: nobody hears SixEvent')]);
});

test('checkExports finds exports that no other file imports, such as a feature that is not listed', () => {
  // TWO is enough for the whole declaration `[ONE, TWO]`. `Own` in b.ts is another constant: an
  // import with braces takes only the names in them. The import of c.ts has no braces, so any word
  // of b.ts counts, and `Late` is used.
  const sources = new Map([
    ['src/a.ts', 'export const used = 1;\nexport const [ONE, TWO] = [1, 2];\nexport class Own {}\nconst free = 2;'],
    ['src/b.ts', "import { TWO, type used } from './a';\nconst Own = later(() => import('./c')).Late;"],
    ['src/c.ts', 'export class Late {}'],
    ['server/d.ts', 'export const boatsFeature = {};'],
  ]);
  expect(checkExports(sources)).toEqual([
    expect.stringContaining('src/a.ts: nobody else uses Own'),
    expect.stringContaining('server/d.ts: nobody else uses boatsFeature'),
  ]);
});

test('checkPushes finds a push whose type is not that of its event', () => {
  const pushes = { 6001: ['core', 'BagInfoEvent'], 6006: ['core', 'HongDianEvent'] } as const;
  const faultsOf = (code: string) => checkPushes('server/a.ts', code, pushes);
  expect(faultsOf('const BAG: Push<BagInfoEvent> = 6001;\nconst DOTS: Push<HongDianEvent> = 6006;')).toEqual([]);
  // Only numbers of four digits are read as pushes, so the keys 1 and 2 are ignored. 6001 fits and
  // 6006 belongs to HongDianEvent, which makes one fault.
  expect(faultsOf('const BAG: Record<number, Push<BagInfoEvent>> = { 1: 6001, 2: 6006 };')).toHaveLength(1);
  // A number that the table doesn't have is a fault, too.
  expect(faultsOf('const BAG: Push<BagInfoEvent> = 6002;')).toHaveLength(1);
});

test('checkRequests finds a request that the client sends and no feature of the server answers', () => {
  const sent = ['BOAT_LIST', 'BOAT_BUY', 'BOAT_SAIL', 'BOAT_SINK', 'CMD_LOGIN'];
  const client = new Map([['src/a.ts', sent.map((name) => `command(RmList.${name});`).join('\n')]]);
  // Handlers may be written in three ways: with a colon, as a method, or as a bare name. The line
  // with BOAT_SINK starts with a comment sign, so it answers nothing. CMD_LOGIN needs no handler,
  // as it is one of the requests that sign in.
  const server = ['requests: {\n  BOAT_LIST: () => 1,\n  BOAT_BUY(player) {},\n  BOAT_SAIL,\n  // BOAT_SINK: later\n}'];
  expect(checkRequests(client, server)).toEqual([
    expect.stringContaining('src/a.ts: no feature of the server answers BOAT_SINK'),
  ]);
});

test('checkPlaces finds paths and addresses that only one machine knows', () => {
  // Joined from parts, the path doesn't stand in this file's own text, where checkPlaces would
  // match it.
  const path = ['', 'home', 'ann', 'game'].join('/');
  expect(checkPlaces('a.ts', `open('${path}');`)).toEqual([expect.stringMatching(/^a.ts:1: /)]);
  // A dot before the slash makes the path relative, which is allowed.
  expect(checkPlaces('a.ts', "import home from '../home/ann';")).toEqual([]);
});
