import { expect, test } from 'vitest';
import { checkExports } from './exports';
import { checkNumbers } from './namedNumbers';
import {
  checkEvents,
  checkHearers,
  checkNames,
  checkPushes,
  checkRequests,
  checkSaved,
  checkStarts,
  checkTableNames,
  checkTells,
} from './names';
import {
  checkCodes,
  checkComments,
  checkCreate,
  checkFields,
  checkGates,
  checkGoods,
  checkImports,
  checkPrivate,
  checkRings,
  checkShared,
  checkSpans,
  checkTexts,
  checkViews,
  checkWords,
  checkWork,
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
  ['src/main.ts', "import './engine/clock.ts';", [/leave the extension out/]],
  ['src/main.ts', "import { createPage } from './page/shell';", [/global values only/]],
  ['src/main.ts', "import { readFileSync } from 'node:fs';", [/not there in a browser/]],
  [
    'src/modes/boats/BoatPanel.ts',
    "import { EmailModule } from '../../social/email/EmailModule';",
    [/move it to src\/widgets/],
  ],
  ['src/social/chat/LiaoTianPanel.ts', "import { EmailModule } from '../email/EmailModule';", []],
])('checkImports finds forbidden imports in %s: %s', (file, code, faults) => {
  expect(checkImports(file, code)).toEqual(faults.map((fault) => expect.stringMatching(fault)));
});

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

test.each([
  ['const STAYS = 6 * 60 * 60 * 1000;', 1],
  ['const DAY = 86400;', 1],
  ['const endSec = world.now() / 1000;', 1],
  ["const STAYS = 6 * HOUR; const gift = '[copper:-1:60000]';", 0],
])('spans of time must be written with units such as HOUR: %s', (code, faults) => {
  expect(checkSpans('server/player/tavern.ts', code)).toHaveLength(faults);
});

test.each([
  ['function a() {\n  Object.assign(task, { state: 1 });\n}', 1],
  ['const a = Object.assign(new Task(), { state: 1 });', 1],
  ['const told = () =>\n  Object.assign(row, { state: 1 });', 0],
])('checkFields finds Object.assign where assign would check the names of the fields: %j', (code, faults) => {
  expect(checkFields('src/a.ts', code)).toHaveLength(faults);
});

test('if two features take the same number, the fault names both features and a free number', () => {
  const [dots, gifts]: [number, string][] = [
    [29, 'RedDots.lake'],
    [29, 'RedDots.pond'],
  ];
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
  expect(faults).toEqual([
    'RedDots.pond: red dot 29 is taken twice, by RedDots.lake, too: take 32.',
    'src/b/feature.ts: icon of the city 2.12 is taken twice, by src/a/feature.ts, too: take 2.13.',
  ]);
});

test('checkIcons finds an icon without a picture', () => {
  const code = "topIcons: {\n  '2.1': {},\n  '0.2': {},\n  '2.99': {},\n},\ntabs: { '211.98': {} }";
  expect(checkIcons('src/a/feature.ts', code)).toEqual([
    'src/a/feature.ts:4: icon of the city 2.99 has no picture and no name: add 99 to homeIcons in content/art/icons/icons.ts.',
  ]);
});

test('an error code that two files use must have a name', () => {
  const files = new Map([
    ['src/a.ts', 'ErrorCode.addCode(100003); ErrorCode.addCode(1555); // 100003'],
    ['server/a.ts', 'const Refusals = { none: 100003, late: 100237 }; const width = 100500;'],
    ['server/b.ts', 'const rows = { 100237: 1 }; const height = 100500;'],
    ['server/c.ts', 'const TIME = 1555;'],
    ['server/d.ts', 'const Refusals = { none: 1, late: 1555 };'],
  ]);
  const faults = checkCodes(files, new Set(['100003', '100237', '1555']));
  expect(faults).toEqual([
    expect.stringMatching(/^server\/a.ts: 100003 stands in src\/a.ts/),
    expect.stringMatching(/^server\/d.ts: 1555 stands in src\/a.ts/),
  ]);
});

test('checkNumbers finds numbers in code that have a name', () => {
  const code = [
    "grant(player, '[gold:-1:5];[item:102:9]');",
    'throw new Refusal(100003);',
    'if (isOpen(player, 35)) tell(35, 102);',
    '// [item:102:9]',
    'const rebates = goodsOf(93);',
    "const reward = some({ 'item:102': 9 });",
    'const SHOP = 19;',
    'if (isOpen(player, SHOP)) open();',
  ];
  const names = (file: string, lines = code) =>
    checkNumbers(file, lines.join('\n')).map((fault) => fault.replace(/^.*:(\d+): .* say (.*)\.$/, '$1 $2'));
  const everywhere = ['1 Items.starStone', '2 Codes.noAttempts', '5 Halls.rebates[1]', '6 Items.starStone'];
  expect(names('server/a.ts')).toEqual([
    ...everywhere.slice(0, 2),
    '3 Functions.friends',
    ...everywhere.slice(2),
    '8 Functions.shop',
  ]);
  expect(names('server/a.test.ts')).toEqual(everywhere);
  expect(names('src/a.test.ts', [...code, 'setTables({ item: [{ id: 102 }] });'])).toEqual([]);
});

test('checkGoods finds goods that are written as text', () => {
  const code = ["pay(player, '[gold:-1:5]');", '// [gold:-1:5]', 'pay(some({ gold }));'];
  expect(checkGoods('server/a.ts', code.join('\n'))).toEqual([
    expect.stringContaining('server/a.ts:1: write goods by'),
  ]);
});

test('checkGates finds gates without a row, gates that nobody uses, and rows that lead nowhere', () => {
  const client = new Map([
    ['src/core/constants.ts', "export const UI_ID_BOAT = '209'; // boats\nexport const UI_ID_RAFT = '299'; // rafts"],
    ['src/modes/boats/feature.ts', 'windows: { [UI_ID_BOAT]: { view, gate: Functions.boats } }'],
    ['src/modes/rafts/feature.ts', 'buttons: { raft: { gate: Functions.rafts } }, isOpen(Functions.ships)'],
  ]);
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

test('checkWork finds code that runs as soon as its module is loaded', () => {
  const code = [
    "import { a } from './a';",
    'export const list = [\n  run(),\n];',
    'const text = `\nrun();\n`;',
    '/* run();\nrun(); */',
    'export class Late {\n  static {\n    run();\n  }\n}',
    'async function run() {}',
  ].join('\n');
  expect(checkWork('src/core/a.ts', code)).toEqual([]);
  for (const line of [
    'run();',
    'await run();',
    'Game.instance.start();',
    'for (const x of list) run(x);',
    'new Late();',
  ]) {
    expect(checkWork('src/core/a.ts', `${code}\n${line}`), line).toHaveLength(1);
  }
});

test('checkViews finds windows whose code would be loaded with the first screen', () => {
  const code = 'windows: { [UI_ID_BAG]: { view: () => new BagModule() } }';
  expect(checkViews('src/player/bag/feature.ts', code)).toEqual([expect.stringMatching(/bring BagModule by/)]);
  expect(checkViews('src/player/bag/feature.ts', code.replace('new ', 'new views.'))).toEqual([]);
  expect(checkViews('src/mainscene/bars/feature.ts', code)).toEqual([]);
});

test('checkComments finds comments with nothing below them', () => {
  const code = '/** How many fit. */\nconst MOST = 3;\n/** Their names. */\n\nclass A {\n  /** Its size. */\n}\n';
  expect(checkComments('a.ts', code).map((fault) => fault.slice(0, 6))).toEqual(['a.ts:3', 'a.ts:6']);
});

test('checkCreate finds windows that forget the work of their base', () => {
  const window = (work: string) =>
    `class A extends Module {\n  override create(): void {\n    ${work}\n  }\n  b() {}\n}`;
  expect(checkCreate('src/A.ts', window('this.ask();'))).toEqual(['src/A.ts:2: call super.create(…) first.']);
  expect(checkCreate('src/A.ts', window('super.create();'))).toEqual([]);
});

test('checkRings finds files that load each other, on the server, too', () => {
  const files = new Map([
    ['server/heroes', "import { wornBy } from './pieces';"],
    ['server/pieces', "import { heroes } from './roster';\nimport type { Team } from './team';"],
    ['server/roster', "import { rowOf } from './heroes';"],
    ['server/team', "import { heroes } from './heroes';"],
  ]);
  expect(checkRings(files)).toEqual([
    expect.stringContaining('a ring: server/heroes > server/pieces > server/roster > server/heroes'),
  ]);
});

test('checkPrivate finds private members that are written with #', () => {
  const code =
    "class A {\n  readonly #size = 1;\n  private tint = '#fff';\n  get #area() {\n    return this.#size;\n  }\n}\n";
  expect(checkPrivate('a.ts', code).map((fault) => fault.slice(0, 12))).toEqual(['a.ts:2: #siz', 'a.ts:4: #are']);
});

test('checkWords finds references to documents outside the repo', () => {
  const outside = ['Part', '1.2'].join(' ');
  expect(checkWords('docs/a.md', `as ${outside} says`)).toEqual([expect.stringContaining(`docs/a.md:1: "${outside}"`)]);
  expect(checkWords('a.ts', 'a part of 2.5 seconds, inspected in 3 pieces')).toEqual([]);
});

test('checkNames finds unexplained class names, unused explanations, and windows without a feature', () => {
  const table = ['| `Boat` | boats | `modes/boats` | 209 |', '| `Ship` | ships | `modes/boats` |  |'].join('\n');
  const files = ['boats/BoatData', 'boats/RaftData', 'ports/PortData'].map((file) => `src/modes/${file}.ts`);
  const windows = "export const UI_ID_BOAT = '209'; // boats\nexport const UI_ID_RAFT = '299';";
  expect(checkNames(table, files, windows)).toEqual([
    expect.stringMatching('RaftData.ts'),
    expect.stringMatching('begins with Ship'),
    expect.stringMatching('UI_ID_RAFT'),
  ]);
});

test('saved state and the rows of a table have the same name everywhere', () => {
  const boats = "const bank = slice('boats', () => ({}));\nconst kinds = rows<Row<typeof BoatVo>>('boat');\n";
  expect(checkSaved('server/boats.ts', boats)).toEqual([expect.stringContaining('bank')]);
  expect(checkSaved('server/boats.ts', boats.replace('bank', 'savedFleet'))).toEqual([]);
  const recall = "const boats = rows<{ id: number }>('boat', 'id');\n";
  const faultsOf = (other: string) =>
    checkTableNames(
      new Map([
        ['server/boats.ts', boats],
        ['server/recall.ts', other],
      ]),
    );
  expect(faultsOf(recall)).toEqual([expect.stringContaining('kinds in server/boats.ts, boats in server/recall.ts')]);
  expect(faultsOf(recall.replace('boats', 'kinds'))).toEqual([]);
  expect(faultsOf(recall.replace("'id')", "'id').all"))).toEqual([]);
});

test('functions that tell the client something return nothing', () => {
  const code =
    'export function tellHero(player: Player): void {\n}\nconst tellVip = (player: Player): void =>\n  tell();\n';
  expect(checkTells('server/a.ts', code)).toEqual([]);
  expect(checkTells('server/a.ts', code.replaceAll(': void', ''))).toHaveLength(2);
});

test('a feature’s events must be defined in its …Events file', () => {
  const code = "export class BoatEvent extends event('BoatEvent') {}";
  const files = ['modes/boats/BoatCommands', 'modes/boats/BoatEvents', 'core/net/links'];
  expect(files.map((file) => checkEvents(`src/${file}.ts`, code).length)).toEqual([1, 0, 0]);
});

test('an event that nobody hears is found', () => {
  const events = ['One', 'Two', 'Six'].map((name) => `export class ${name}Event extends event('${name}Event') {}`);
  const client = new Map([
    ['src/a/Events.ts', events.join('\n')],
    [
      'src/a/Commands.ts',
      "controller('a', command(\n  OneEvent, RmList.ONE)); channel.on(TwoEvent.EVENT_ID, hear); new SixEvent();",
    ],
  ]);
  expect(checkHearers(client)).toEqual([expect.stringContaining('src/a/Events.ts: nobody hears SixEvent')]);
});

test('only feature.ts starts controllers', () => {
  const files = ['src/modes/boats/BoatPanel.ts', 'src/modes/boats/feature.ts', 'src/core/startup/StartUp.ts'];
  expect(files.map((file) => checkStarts(file, 'void BoatController.instance;').length)).toEqual([1, 0, 0]);
});

test.each([
  ['src/modes/boats/BoatPanel.ts', "button('btn', { x: 4, text: '起航' })", 1],
  ['src/modes/boats/BoatPanel.ts', 'this.nameLb.text = `第一艘`;', 1],
  ['src/modes/boats/BoatPanel.ts', "label({ textId: 1001 /* 起航 */, text: '4' })", 0],
  ['src/modes/boats/BoatPanel.ts', `this.nameLb.text = \`+\${getLanguage(1001 /* 起航 */)}\`;`, 0],
  ['src/console/ConsolePanel.ts', "button('btn', { text: '起航' })", 0],
])('texts that players read must have a number: %s: %s', (file, code, faults) => {
  expect(checkTexts(file, code)).toHaveLength(faults);
});

test('checkExports finds exports that no other file uses, and features that are not listed', () => {
  const sources = new Map([
    ['src/a.ts', 'export const used = 1;\nexport const [ONE, TWO] = [1, 2];\nexport class Own {}\nconst free = 2;'],
    ['src/b.ts', "import { TWO, type used } from './a';\nimport * as all from './c';"],
    ['src/c.ts', 'export const listed = 1;'],
    ['server/d.ts', 'export const boatsFeature = {};'],
    ['src/modes/boats/feature.ts', 'export const boats = feature({});'],
    ['src/modes/boats/BoatCommands.ts', 'export const BoatController = controller(UI_ID_BOAT);'],
  ]);
  expect(checkExports(sources)).toEqual([
    expect.stringContaining('src/a.ts: nobody else uses Own'),
    expect.stringContaining('list it in server/features.ts'),
    expect.stringContaining('list it in src/features.ts'),
    expect.stringContaining('nobody starts BoatController'),
  ]);
});

test('checkPushes finds a push whose type is not that of its event', () => {
  const pushes = { 6001: ['core', 'BagInfoEvent'], 6006: ['core', 'HongDianEvent'] } as const;
  const faultsOf = (code: string) => checkPushes('server/a.ts', code, pushes);
  expect(faultsOf('const BAG: Push<BagInfoEvent> = 6001;\nconst DOTS: Push<HongDianEvent> = 6006;')).toEqual([]);
  expect(faultsOf('const BAG: Record<number, Push<BagInfoEvent>> = { 1: 6001, 2: 6006 };')).toHaveLength(1);
  expect(faultsOf('const BAG: Push<BagInfoEvent> = 6002;')).toHaveLength(1);
});

test('checkRequests finds a request that the client sends and no feature of the server answers', () => {
  const sent = ['BOAT_LIST', 'BOAT_BUY', 'BOAT_SAIL', 'BOAT_SINK', 'CMD_LOGIN'];
  const client = new Map([['src/a.ts', sent.map((name) => `command(RmList.${name});`).join('\n')]]);
  const server = ['requests: {\n  BOAT_LIST: () => 1,\n  BOAT_BUY(player) {},\n  BOAT_SAIL,\n  // BOAT_SINK: later\n}'];
  expect(checkRequests(client, server)).toEqual([
    expect.stringContaining('src/a.ts: no feature of the server answers BOAT_SINK'),
  ]);
});
