import { readdirSync, readFileSync } from 'node:fs';
import { activities, homeIcons, offers } from '../content/art/icons/icons';
import { titles } from '../content/art/titles';
import { type From, readTables, readTexts, type Table } from '../content/data/tables';
import { Attempts } from '../src/config/attempts';
import { Functions } from '../src/config/functions';
import { Halls } from '../src/config/halls';
import { Items } from '../src/config/items';
import { RedDots } from '../src/config/redDots';
import { Tuning } from '../src/config/tuning';
import { pushes } from '../src/core/net/pushes';
import { RmList } from '../src/core/net/RmList';
import { type IconId, lookAlikes } from '../src/core/ui/places';

/** A number, and what has taken it: `[12, 'Tuning.herbs']`. */
type Taken = readonly [id: number, place: string];

/** A kind of number, of which every feature takes its own. */
interface Numbers {
  what: string;
  /** The files where new numbers belong. */
  where: string;
  /** The numbers that are taken. One number may be in several lists, but only once in each. */
  lists: readonly (readonly Taken[])[];
  /** Higher numbers don't count, as they belong to computed series and the like. */
  below?: number;
  /** Each feature takes a whole hundred. */
  byHundred?: boolean;
  /** Text before the number: '2.' in '2.12'. */
  prefix?: string;
}

export function nextFree({ lists, below = Number.POSITIVE_INFINITY, byHundred, prefix = '' }: Numbers): string {
  const ids = lists.flatMap((list) => list.map(([id]) => id)).filter((id) => id < below);
  const next = Math.max(...ids) + 1;
  return prefix + (byHundred ? Math.ceil(next / 100) * 100 : next);
}

/** Finds numbers that were taken twice, for example by two features in different branches. */
export const takenTwice = (all: readonly Numbers[]): string[] =>
  all.flatMap((numbers) =>
    numbers.lists.flatMap((list) => {
      const first = new Map<number, string>();
      return list.flatMap(([id, place]) => {
        const other = first.get(id);
        first.set(id, other ?? place);
        if (other === undefined) return [];
        const { what, prefix = '' } = numbers;
        return [`${place}: ${what} ${prefix}${id} is taken twice, by ${other}, too: take ${nextFree(numbers)}.`];
      });
    }),
  );

const named = (list: string, ids: Readonly<Record<string, number | readonly number[]>>): Taken[] =>
  Object.entries(ids).flatMap(([name, id]) => [id].flat().map((one): Taken => [one, `${list}.${name}`]));
const rowsOf = (tables: readonly From<Table>[], name: string): Taken[] =>
  tables
    .filter(({ table }) => table === name)
    .flatMap(({ rows, file }) => rows.map(({ id }): Taken => [Number(id), file]));

const windows = (): Taken[] =>
  Array.from(readFileSync('src/core/constants.ts', 'utf8').matchAll(/(UI_ID_\w+) = '(\d+)'/g), ([, name, id]) => [
    Number(id),
    name,
  ]);

const ICONS = 'content/art/icons/icons.ts';
/** Pictures of icons, by the first number of the icons' ids. */
const icons: readonly [what: string, pictures: object, where: string][] = [
  ['icon of an offer', offers, 'offers'],
  ['icon of an event', activities, 'activities'],
  ['icon of the city', homeIcons, 'homeIcons'],
];
const iconIds = /'([012])\.(\d+)':/g;

/** Icons that features put on the main screen or in the city, by the first number of their ids. */
function shownIcons(kind: number): Taken[] {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => name.endsWith('feature.ts'));
  return files.flatMap((name) =>
    Array.from(readFileSync(`src/${name}`, 'utf8').matchAll(iconIds))
      .filter(([, sort]) => Number(sort) === kind)
      .map(([, , id]): Taken => [Number(id), `src/${name}`]),
  );
}
const drawn = (pictures: object): Taken[] => Object.keys(pictures).map((id) => [Number(id), ICONS]);

/** Finds icons of features without a picture and a name. Players would see a bare number. */
export const checkIcons = (file: string, code: string): string[] =>
  Array.from(code.matchAll(iconIds)).flatMap(({ 0: entry, index }) => {
    const id = entry.slice(1, -2) as IconId;
    const [kind, picture] = (lookAlikes[id] ?? id).split('.');
    const [what, pictures, where] = icons[Number(kind)];
    if (picture in pictures) return [];
    const line = code.slice(0, index).split('\n').length;
    return [`${file}:${line}: ${what} ${id} has no picture and no name: add ${picture} to ${where} in ${ICONS}.`];
  });

export async function readNumbers(): Promise<Numbers[]> {
  const tables = await readTables();
  const words = await readTexts();
  const wordsOf = (kind: 'texts' | 'errors') =>
    words.flatMap((from) => Object.keys(from[kind] ?? {}).map((id): Taken => [Number(id), from.file]));
  const requests = Object.entries(RmList).map(([name, { command }]): Taken => [command, `RmList.${name}`]);
  return [
    { what: 'window', lists: [windows()], where: 'src/core/constants.ts' },
    {
      what: 'request or push',
      lists: [requests, Object.entries(pushes).map(([id, [, event]]): Taken => [Number(id), event])],
      below: 9000,
      where: 'src/core/net/RmList.ts, src/core/net/pushes.ts',
    },
    { what: 'texts from', lists: [wordsOf('texts')], below: 2_000_000, byHundred: true, where: 'content/texts/' },
    { what: 'errors from', lists: [wordsOf('errors')], below: 1_000_000, byHundred: true, where: 'content/texts/' },
    {
      what: 'function',
      lists: [named('Functions', Functions), rowsOf(tables, 'function')],
      below: 10_000,
      where: 'content/tables/function.ts, src/config/functions.ts; its picture: content/art/icons/features.ts',
    },
    {
      what: 'tuning value',
      lists: [named('Tuning', Tuning), rowsOf(tables, 'game_config')],
      where: 'src/config/tuning.ts, content/tables/game_config.ts',
    },
    {
      what: 'event or shop',
      lists: [named('Halls', Halls), rowsOf(tables, 'shop_hall')],
      where: 'content/tables/shop_hall.ts, src/config/halls.ts',
    },
    {
      what: 'attempts',
      lists: [named('Attempts', Attempts), rowsOf(tables, 'vip_permission')],
      where: 'content/tables/vip_permission.ts, src/config/attempts.ts',
    },
    {
      what: 'item',
      lists: [named('Items', Items), rowsOf(tables, 'item')],
      below: 10_000,
      where: 'content/tables/itemList.ts, src/config/items.ts',
    },
    { what: 'letter', lists: [rowsOf(tables, 'email')], where: 'content/tables/email.ts' },
    { what: 'drop', lists: [rowsOf(tables, 'drop_list')], below: 10_000, where: 'content/tables/drop_list.ts' },
    { what: 'title', lists: [drawn(titles)], where: 'content/art/titles.ts' },
    { what: 'red dot', lists: [named('RedDots', RedDots)], where: 'src/config/redDots.ts' },
    ...icons.map(([what, pictures, where], kind) => ({
      what,
      lists: [drawn(pictures), shownIcons(kind)],
      prefix: `${kind}.`,
      where: `${ICONS}: ${where}`,
    })),
  ];
}
