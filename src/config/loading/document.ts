/** A row as it stands in the data: texts by column name. */
export type RawRow = Record<string, string>;

/** A document's head is no longer than this, in bytes. */
const HEAD = 8192;

/**
 * One XML document of game data. Its root holds one container, and that holds the tables with their rows and fields.
 * Documents of our own pack begin with the length of each table, so a table is only read when its rows are needed.
 */
export class TableDocument {
  private tables = new Map<string, string | Uint8Array>();

  constructor(file: Uint8Array) {
    const head = /^<\?xml[^>]*><\?tables ([^?]*)\?><root><sdata>/.exec(decode(file.subarray(0, HEAD)));
    if (head) this.cut(file.subarray(head[0].length), head[1]);
    else this.scan(decode(file));
  }

  private cut(tables: Uint8Array, lengths: string): void {
    let start = 0;
    for (const [, name, length] of lengths.matchAll(/(\S+) (\d+)/g)) {
      const end = start + Number(length);
      this.tables.set(name, tables.subarray(start, end));
      start = end;
    }
  }

  private scan(xml: string): void {
    const tags = new Tags(xml);
    let [depth, start, name] = [0, 0, ''];
    while (tags.next()) {
      if (tags.opens && ++depth === 3) [start, name] = [tags.start, tags.name];
      if (!tags.closes) continue;
      if (depth === 3 && !this.tables.has(name)) this.tables.set(name, xml.slice(start, tags.end));
      if (--depth === 1) break;
    }
  }

  private textOf(name: string): string | undefined {
    const table = this.tables.get(name);
    if (!(table instanceof Uint8Array)) return table;
    const text = decode(table);
    this.tables.set(name, text);
    return text;
  }

  /** The row that begins with this cell, or undefined. The other rows aren't read. */
  rowOf(name: string, column: string, value: string | number): RawRow | undefined {
    const xml = this.textOf(name);
    const cell = xml?.indexOf(`><${column}>${value}</${column}>`) ?? -1;
    if (!xml || cell < 0) return undefined;
    const tags = new Tags(xml, xml.lastIndexOf('<', cell));
    tags.next();
    return tags.opens ? readRow(tags) : undefined;
  }

  /** The rows of the first table of that name; undefined when there is none. */
  rows(name: string): RawRow[] | undefined {
    const xml = this.textOf(name);
    if (xml === undefined) return undefined;
    const tags = new Tags(xml);
    tags.next();
    const rows: RawRow[] = [];
    if (tags.closes) return rows;
    while (tags.next() && tags.opens) rows.push(tags.readPlainRow() ?? readRow(tags));
    return rows;
  }
}

const decode = (bytes: Uint8Array): string => new TextDecoder().decode(bytes);

function readRow(tags: Tags): RawRow {
  const row: RawRow = {};
  if (tags.closes) return row;
  while (tags.next() && tags.opens) {
    const { name } = tags;
    const text = tags.readText();
    row[name] ??= text;
  }
  return row;
}

const BANG = 33;
const DOUBLE = 34;
const SINGLE = 39;
const SLASH = 47;
const LESS = 60;
const GREATER = 62;
const QUESTION = 63;

/** Steps from tag to tag, over comments, instructions and literal sections. */
class Tags {
  /** Whether the tag opens an element. An empty element's one tag both opens and closes it. */
  opens = false;
  closes = false;
  start = 0;

  constructor(
    private xml: string,
    public end = 0,
  ) {}

  next(): boolean {
    const { xml } = this;
    this.start = xml.indexOf('<', this.end);
    while (this.start >= 0 && isAside(xml.charCodeAt(this.start + 1))) {
      this.start = xml.indexOf('<', endOfAside(xml, this.start));
    }
    if (this.start < 0) return false;
    this.opens = xml.charCodeAt(this.start + 1) !== SLASH;
    let end = this.start + 1;
    for (let code = 0; code !== GREATER && end < xml.length; end++) {
      code = xml.charCodeAt(end);
      if (code === DOUBLE || code === SINGLE) end = closing(xml, xml[end], end + 1) - 1;
    }
    this.end = end;
    this.closes = !this.opens || xml.charCodeAt(end - 2) === SLASH;
    return true;
  }

  get name(): string {
    let end = this.start + 1;
    while (!endsName(this.xml.charCodeAt(end))) end++;
    return this.xml.slice(this.start + 1, end);
  }

  /** Reads the whole row that was just opened at once. Returns undefined if a cell holds more than plain text. */
  readPlainRow(): RawRow | undefined {
    const { xml } = this;
    const row: RawRow = {};
    let at = this.end;
    while (xml.charCodeAt(at) === LESS && xml.charCodeAt(at + 1) !== SLASH) {
      const from = xml.indexOf('>', at) + 1;
      const to = xml.indexOf('<', from);
      const end = to + from - at + 1;
      // The closing tag has to follow the text. It is as long as the cell's name.
      if (xml.charCodeAt(to + 1) !== SLASH || xml.charCodeAt(end - 1) !== GREATER) return undefined;
      const text = xml.slice(from, to);
      row[xml.slice(at + 1, from - 1)] ??= text.includes('&') ? plain(text) : text;
      at = end;
    }
    if (this.closes || xml.charCodeAt(at) !== LESS) return undefined;
    this.end = xml.indexOf('>', at) + 1;
    return row;
  }

  /** Moves to the end of the element that was just opened, and returns its text. */
  readText(): string {
    if (this.closes) return '';
    const from = this.end;
    for (let depth = 1; depth > 0 && this.next(); ) depth += Number(this.opens) - Number(this.closes);
    const text = this.xml.slice(from, this.start);
    return text.includes('<') || text.includes('&') ? plain(text) : text;
  }
}

const isAside = (code: number): boolean => code === BANG || code === QUESTION;
const endsName = (code: number): boolean => code === GREATER || code === SLASH || code <= 32 || Number.isNaN(code);

function endOfAside(xml: string, start: number): number {
  if (xml.startsWith('<!--', start)) return closing(xml, '-->', start + 4);
  if (xml.startsWith('<![CDATA[', start)) return closing(xml, ']]>', start + 9);
  return closing(xml, '>', start);
}

/** The position behind the next `mark`, or the end of the text if there is none. */
function closing(xml: string, mark: string, from: number): number {
  const at = xml.indexOf(mark, from);
  return at < 0 ? xml.length : at + mark.length;
}

const entities: Record<string, string> = { lt: '<', gt: '>', amp: '&', quot: '"', apos: "'" };

const plain = (text: string): string =>
  text.replace(
    /<!\[CDATA\[([\s\S]*?)\]\]>|<!--[\s\S]*?-->|<[^>]*>|&#x([\da-f]+);|&#(\d+);|&(\w+);/gi,
    (whole, literal, hex, decimal, name) => {
      if (hex || decimal) return String.fromCodePoint(hex ? Number.parseInt(hex, 16) : Number(decimal));
      return name ? (entities[name] ?? whole) : (literal ?? '');
    },
  );
