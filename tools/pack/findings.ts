import type { From, Table } from '../../content/data/tables';

/** What the pack has: resource keys, pictures of sheets as "sheet_json.name", ids of texts, error codes, tables. */
export interface Known {
  keys: Pick<Set<string>, 'has'>;
  texts: Set<string>;
  errors: Set<string>;
  tables: Set<string>;
}

const KEY = /['"`](\w+_(?:png|jpg|json|fnt|mp3|zip)(?:\.\w+)?|ui_\w+)['"`]/g;
const PICTURE = /\b(?:source|picture|icon|up|down|disabled|selected): ?'([^']+)'/g;
const TEXT = /(\+ *)?(?<![\w.#])['"`]?(1\d{6}|200\d{4})(?![\w.])['"`]?( *\+)?/g;
/** Said at once, or kept under a name: `Refusals = { starred: 1503 }`. Those of six digits are known wherever they stand. */
const ERROR =
  /(?<=\b(?:addCode|Refusal)\(|\b(?:Codes|Errors|Refusals|Says|Toasts) = \{[^}]*: )\d+|(?<![\w.'`])100\d{3}\b(?!:)/g;
const TABLE = /\b(?:table|keyedRows|readRows|tasksOf|getXML|rows(?:<[^()]*>)?)\(\s*'(\w+)'/g;

/** Literal names only: what code puts together from pieces shows when the game runs. */
export function checkCode(path: string, source: string, { keys, texts, errors, tables }: Known): string[] {
  // Comments may name anything; their lines stay, so that the numbers are right.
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
    // Where a number is added, the id is the first of a family of texts.
    const family = before || after ? Array.from({ length: 10 }, (_, k) => String(Number(id) + k)) : [id];
    return family.some((member) => texts.has(member)) ? undefined : id;
  });
  look(ERROR, 'error text', ([error]) => (error === '0' || errors.has(error) ? undefined : error));
  look(TABLE, 'table', ([, table]) => (tables.has(table) ? undefined : table));
  return [...new Set(found)];
}

const lineAt = (text: string, index: number): number => text.slice(0, index).split('\n').length;

/** Tables that the first field of a reward leads to, and the column of their id. */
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
 * Pictures that a window finds by a cell: "*" stands for what the cell says. Who brings the window's first one brings
 * them all.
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

/** Whether a column has a value. Tables which nobody has written yet have all. */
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

/** What a cell of pictures names in vain. */
const lostPicture = (value: string, { keys }: Known): string | undefined =>
  /^\d*$/.test(value) || endings.some((ending) => keys.has(value + ending)) ? undefined : `no picture or clip ${value}`;

/** What any other cell names in vain: a text, a reward, an attribute. */
function lostReference(value: string, { texts }: Known, has: Has): string | undefined {
  // A round number is an amount.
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

/** Pictures, rewards, attributes and texts that rows name. */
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
        // A computed value stands nowhere in the file: then the row says where to look.
        const at = read(file).indexOf(cell);
        const line = at < 0 ? '' : `:${lineAt(read(file), at)}`;
        found.push(`${file}${line}: ${fault} (${table}, row ${k + 1}, ${column})`);
      }
    }
    return found;
  });
}
