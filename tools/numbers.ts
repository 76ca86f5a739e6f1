import { readdirSync, readFileSync } from 'node:fs';
import { activities, homeIcons, offers } from '../content/art/icons/icons';
import { readTables, readTexts } from '../content/data/tables';
import functions from '../content/tables/function';
import tuning from '../content/tables/game_config';
import halls from '../content/tables/shop_hall';
import { powers } from '../content/tables/vip_permission';
import { RedDots } from '../src/config/redDots';
import { pushes } from '../src/core/net/pushes';
import { RmList } from '../src/core/net/RmList';

// Prints the next free number of whatever a new feature needs, and where it goes.

const next = (taken: Iterable<number | string>): number => Math.max(...Array.from(taken, Number)) + 1;
/** Texts come by the hundred, a feature each. A few stand apart, far above the others. */
const nextHundred = (taken: string[], below: number): number =>
  Math.ceil(next(taken.filter((id) => Number(id) < below)) / 100) * 100;

const windows = readFileSync('src/core/constants.ts', 'utf8').matchAll(/UI_ID_\w+ = '(\d+)'/g);
const exchange = [...Object.values(RmList).map(({ command }) => command), ...Object.keys(pushes).map(Number)];
const words = await readTexts();
const texts = words.flatMap((file) => Object.keys(file.texts ?? {}));
const errors = words.flatMap((file) => Object.keys(file.errors ?? {}));
const tables = await readTables();
/** The rows of a table; series that are reckoned stand apart, from a far higher number on. */
const rowsOf = (table: string, below = Number.POSITIVE_INFINITY): number[] =>
  tables
    .filter((file) => file.table === table)
    .flatMap(({ rows }) => rows.map(({ id }) => Number(id)))
    .filter((id) => id < below);
const gates = functions.rows.map(({ id }) => Number(id)).filter((id) => id < 10_000);
/** What the first number of an id says, for each kind of icons. */
const icons: [what: string, all: object, where: string][] = [
  ['icon of an offer', offers, 'offers'],
  ['icon of an event', activities, 'activities'],
  ['icon of the city', homeIcons, 'homeIcons'],
];
/** Some icons look like others and have no picture of their own. */
const shown = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((name) => name.endsWith('feature.ts'))
  .flatMap((name) => [...readFileSync(`src/${name}`, 'utf8').matchAll(/'([012])\.(\d+)'/g)]);
const iconsOf = (kind: number): string[] => shown.filter(([, sort]) => Number(sort) === kind).map(([, , id]) => id);

const numbers: [what: string, number: number | string, where: string][] = [
  ['window', next(Array.from(windows, ([, id]) => id)), 'src/core/constants.ts'],
  ['request or push', next(exchange.filter((id) => id < 9000)), 'src/core/net/RmList.ts, src/core/net/pushes.ts'],
  ['texts from', nextHundred(texts, 2_000_000), 'content/texts/'],
  ['errors from', nextHundred(errors, 1_000_000), 'content/texts/'],
  [
    'function',
    next(gates),
    'content/tables/function.ts, src/config/functions.ts; its picture: content/art/icons/features.ts',
  ],
  [
    'tuning value',
    next(tuning.rows.map(({ id }) => Number(id))),
    'src/config/tuning.ts, content/tables/game_config.ts',
  ],
  ['event or shop', next(halls.rows.map(({ id }) => Number(id))), 'content/tables/shop_hall.ts, src/config/halls.ts'],
  ['attempts', next(powers.map(({ id }) => id)), 'content/tables/vip_permission.ts, src/config/attempts.ts'],
  ['item', next(rowsOf('item', 10_000)), 'content/tables/itemList.ts, src/config/items.ts'],
  ['letter', next(rowsOf('email')), 'content/tables/email.ts'],
  ['drop', next(rowsOf('drop_list', 10_000)), 'content/tables/drop_list.ts'],
  ['red dot', next(Object.values(RedDots)), 'src/config/redDots.ts'],
  ...icons.map(([what, all, where], kind): [string, string, string] => [
    what,
    `${kind}.${next([...Object.keys(all), ...iconsOf(kind)])}`,
    `content/art/icons/icons.ts: ${where}`,
  ]),
];
for (const [what, number, where] of numbers) console.log(`${what.padEnd(16)} ${String(number).padStart(8)}   ${where}`);
