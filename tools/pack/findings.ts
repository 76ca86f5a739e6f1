import type { From, Table } from '../../content/data/tables';

/**
 * What the pack has: keys of resources, pictures of sheets as "sheet_json.name", ids of texts, error codes, and tables.
 */
export interface Known {
  keys: Pick<Set<string>, 'has'>;
  texts: Set<string>;
  errors: Set<string>;
  tables: Set<string>;
}

const KEY = /['"`](\w+_(?:png|jpg|json|fnt|mp3|zip)(?:\.\w+)?|ui_\w+)['"`]/g;
const PICTURE = /\b(?:source|picture|icon|up|down|disabled|selected): ?'([^']+)'/g;
const TEXT = /(\+ *)?(?<![\w.#])['"`]?(1\d{6}|200\d{4})(?![\w.])['"`]?( *\+)?/g;
/**
 * Numbers of errors: those that code shows directly, and those with a name, as in `Refusals = { starred: 1503 }`. Codes
 * with six digits are found everywhere.
 */
const ERROR =
  /(?<=\b(?:addCode|Refusal)\(|\b(?:Codes|Errors|Refusals|Says|Toasts) = \{[^}]*: )\d+|(?<![\w.'`])100\d{3}\b(?!:)/g;
const TABLE = /\b(?:table|keyedRows|readRows|tasksOf|getXML|rows(?:<[^()]*>)?)\(\s*'(\w+)'/g;

/**
 * Finds names of things that don't exist. It can only check names that are written in full, not those that code puts
 * together.
 */
export function checkCode(path: string, source: string, { keys, texts, errors, tables }: Known): string[] {
  // Removes comments, as they may name anything. Their lines stay, so that the line numbers are right.
  const code = source.replace(/\/\*[\s\S]*?\*\/|^\s*\/\/.*$/gm, (comment) => comment.replace(/[^\n]/g, ''));
  const found: string[] = [];
  const look = (pattern: RegExp, what: string, isThere: (match: RegExpMatchArray) => string | undefined) => {
    for (const match of code.matchAll(pattern)) {
      const missing = isThere(match);
      if (missing) found.push(`${path}:${lineAt(code, match.index!)}: no ${what} ${missing}`);
    }
  };
  look(KEY, 'resource', ([, key]) => (keys.has(key) ? undefined : key));
  look(PICTURE, 'resource', ([text, key]) => (keys.has(key) || text.match(new RegExp(KEY)) ? undefined : key));
  look(TEXT, 'text', ([, before, id, after]) => {
    // If code adds something to the number, it is the first of several texts.
    const family = before || after ? Array.from({ length: 10 }, (_, k) => String(Number(id) + k)) : [id];
    return family.some((member) => texts.has(member)) ? undefined : id;
  });
  look(ERROR, 'error text', ([error]) => (error === '0' || errors.has(error) ? undefined : error));
  look(TABLE, 'table', ([, table]) => (tables.has(table) ? undefined : table));
  return [...new Set(found)];
}

const lineAt = (text: string, index: number): number => text.slice(0, index).split('\n').length;

/** The table and column that an entry of a reward names, by its first field. */
const leadsTo: Record<string, [table: string, column: string]> = {
  equip: ['equip', 'id'],
  hero: ['hero_list', 'id'],
  item: ['item', 'id'],
  chip: ['item_chip', 'id'],
  star: ['wf_star', 'id'],
  drop: ['drop_list', 'id'],
  treasure: ['treasure', 'id'],
  pet: ['pet_main', 'id'],
  b_skill: ['saintbeast_skill', 'skill_id'],
};

/**
 * Pictures that a window finds by a cell. "*" stands for the value of the cell. If the first one exists, all are taken
 * to exist.
 */
const inWindows: Record<string, string> = {
  'city_area.map': '215_bg*_jpg',
  'contry_event.pic': '250_json.*',
  'function.pic': 'tipBtn_json.*',
  'hd_peakedness.picture': '265_json.*',
  'hd_play.icon': 'tipBtn_json.*',
  'hd_play.label': '253_json.*',
  'pet_skill.pic': '245_json.*',
  'secret_main.map': '*_jpg',
  'secret_main.pic': '263_json.263_*',
  'shop_list.pic': '216_json.216_b*',
  'stage_expedition.map': '210_1_*_png',
  'wf_battle.map': '257_bg*_jpg',
  'wf_jjc_dw.pic': '211_json.211_*',
  'wf_shoulie.map_pic': '217_1_bg*_jpg',
};

export function checkWindows(tables: From<Table>[], { keys }: Known): string[] {
  return Object.entries(inWindows).flatMap(([place, pattern]) => {
    const [name, column] = place.split('.');
    const cells = tables.filter(({ table }) => table === name).flatMap(({ rows }) => rows.map((row) => row[column]));
    const wanted = [...new Set(cells.filter(Boolean).map((cell) => pattern.replace('*', String(cell))))];
    const lost = wanted.filter((key) => !keys.has(key));
    return lost.length < wanted.length ? lost.map((key) => `${name}: no picture ${key} (${column})`) : [];
  });
}

/** Whether a column has a value. A table that doesn't exist yet is taken to have all values. */
type Has = (table: string, column: string, value: string) => boolean;

function valuesIn(tables: From<Table>[]): Has {
  const columns = new Map<string, Set<string>>();
  return (table, column, value) => {
    const name = `${table}.${column}`;
    if (!columns.has(name)) {
      const rows = tables.filter(({ table: other }) => other === table).flatMap(({ rows }) => rows);
      columns.set(name, new Set(rows.map((row) => String(row[column]))));
    }
    const values = columns.get(name)!;
    return values.size === 0 || values.has(value);
  };
}

const endings = ['', '_png', '_jpg', '_json', '_ske_json'];

/** The fault of a cell whose picture doesn't exist. */
const lostPicture = (value: string, { keys }: Known): string | undefined =>
  /^\d*$/.test(value) || endings.some((ending) => keys.has(value + ending)) ? undefined : `no picture or clip ${value}`;

/** The fault of another cell that names a text, a reward or an attribute that doesn't exist. */
function lostReference(value: string, { texts }: Known, has: Has): string | undefined {
  // Round numbers aren't texts, but amounts.
  if (/^(?:1\d{3}|200\d)(?!000)\d{3}$/.test(value) && !texts.has(value)) return `no text ${value}`;
  for (const [entry, coding, id] of value.matchAll(/\[(\w+)[:,](-?\w+)[:,]-?\d+\]/g)) {
    const target = leadsTo[coding];
    if (target ? !has(...target, id) : !has('goods', 'coding', coding)) return `nothing for the reward ${entry}`;
  }
  for (const [entry, key] of value.matchAll(/\[([a-z]\w*)[:,]-?\d+\]/g)) {
    if (!has('fighting', 'effect', key)) return `no attribute for ${entry}`;
  }
  return undefined;
}

/** Finds pictures, rewards, attributes and texts that rows name and that don't exist. */
export function checkRows(tables: From<Table>[], known: Known, read: (path: string) => string): string[] {
  const has = valuesIn(tables);
  return tables.flatMap(({ file, table, rows }) => {
    const found: string[] = [];
    for (const [k, row] of rows.entries()) {
      for (const [column, cell] of Object.entries(row)) {
        if (typeof cell !== 'string') continue;
        const isPicture = /(^|_)pic(\d*|_name)$/.test(column) && !inWindows[`${table}.${column}`];
        const fault = (isPicture && lostPicture(cell, known)) || lostReference(cell, known, has);
        if (!fault) continue;
        // A computed value isn't in the file. Then only the number of the row tells the place.
        const at = read(file).indexOf(cell);
        const line = at < 0 ? '' : `:${lineAt(read(file), at)}`;
        found.push(`${file}${line}: ${fault} (${table}, row ${k + 1}, ${column})`);
      }
    }
    return found;
  });
}
