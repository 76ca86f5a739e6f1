/** A row as it stands in the data: texts by column name. */
export type RawRow = Record<string, string>;

/**
 * One XML document of game data: a root, in it one container, in that the tables, their rows and the rows' fields.
 * Reading it only notes where each table starts, which those of our own pack tell at their head; a table's rows are read
 * when somebody asks for them.
 */
export class TableDocument {
  private starts = new Map<string, number>();

  constructor(private xml: string) {
    const head = /^<\?xml[^>]*><\?tables ([^?]*)\?><root><sdata>/.exec(xml);
    if (head) {
      let start = head[0].length;
      for (const [, name, length] of head[1].matchAll(/(\S+) (\d+)/g)) {
        this.starts.set(name, start);
        start += Number(length);
      }
      return;
    }
    const tags = new Tags(xml);
    let depth = 0;
    while (tags.next()) {
      if (tags.opens && ++depth === 3 && !this.starts.has(tags.name)) this.starts.set(tags.name, tags.start);
      if (tags.closes && --depth === 1) break;
    }
  }

  /** The row that begins with that cell, found without reading the others; undefined when there is none. */
  rowOf(name: string, column: string, value: string | number): RawRow | undefined {
    const start = this.starts.get(name);
    if (start === undefined) return undefined;
    const cell = this.xml.indexOf(`><${column}>${value}</${column}>`, start);
    const next = Math.min(...[...this.starts.values()].filter((other) => other > start));
    if (cell < 0 || cell > next) return undefined;
    const tags = new Tags(this.xml, this.xml.lastIndexOf('<', cell));
    tags.next();
    return tags.opens ? readRow(tags) : undefined;
  }

  /** The rows of the first table of that name; undefined when there is none. */
  rows(name: string): RawRow[] | undefined {
    const start = this.starts.get(name);
    if (start === undefined) return undefined;
    const tags = new Tags(this.xml, start);
    tags.next();
    const rows: RawRow[] = [];
    if (tags.closes) return rows;
    const shape = new Shape();
    for (;;) {
      let row = shape.read(tags);
      if (!row) {
        if (!tags.next() || !tags.opens) return rows;
        const { name } = tags;
        row = readRow(tags);
        shape.learn(name, Object.keys(row));
      }
      rows.push(row);
    }
  }
}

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

/** Rows of a table look alike, but for cells that are left out: what has been learnt of some reads the next at one stroke. */
class Shape {
  private columns: string[] = [];
  private pattern?: RegExp;

  learn(row: string, columns: string[]): void {
    const known = this.columns.length;
    let at = 0;
    for (const column of columns) {
      const place = this.columns.indexOf(column);
      if (place < 0) this.columns.splice(at, 0, column);
      at = Math.max(at, place) + 1;
    }
    if (this.columns.length === known) return;
    const names = this.columns.map((name) => name.replace(/\W/g, '\\$&'));
    const cells = names.map((name) => `(?:<${name}>([^<&]*)</${name}>)?`);
    this.pattern = new RegExp(`<${row}>${cells.join('')}</${row}>`, 'y');
  }

  /** The row that begins here; nothing if it is of another kind. */
  read(tags: Tags): RawRow | undefined {
    const cells = this.pattern && tags.take(this.pattern);
    if (!cells) return undefined;
    const row: RawRow = {};
    for (let k = 1; k < cells.length; k++) if (cells[k] !== undefined) row[this.columns[k - 1]] = cells[k];
    return row;
  }
}

const BANG = 33;
const DOUBLE = 34;
const SINGLE = 39;
const SLASH = 47;
const GREATER = 62;
const QUESTION = 63;

/** Steps from tag to tag, over comments, instructions and literal sections. */
class Tags {
  /** An empty element's one tag both opens and closes it. */
  opens = false;
  closes = false;
  start = 0;

  constructor(
    private xml: string,
    private end = 0,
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

  /** Goes on behind what a sticky pattern finds here. */
  take(pattern: RegExp): RegExpExecArray | null {
    pattern.lastIndex = this.end;
    const found = pattern.exec(this.xml);
    if (found) this.end = pattern.lastIndex;
    return found;
  }

  /** Goes on to the end of the element that was just opened and gives what stands in it. */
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

/** Just behind the next such mark; the end of the text when it never comes. */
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
