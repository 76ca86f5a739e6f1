import { createHash } from 'node:crypto';
import {
  closeSync,
  fdatasync,
  fdatasyncSync,
  fsyncSync,
  mkdirSync,
  openSync,
  readdirSync,
  readFileSync,
  rm,
  writeSync,
} from 'node:fs';

// The game is saved in files that only grow. Each save appends a paragraph of lines "name, tab, value"; the last value
// of a name counts. The line that ends a paragraph has its checksum. A paragraph that is damaged or cut off is ignored.
// Each start of the server begins a new file, and so does a file that has become too long. The new file gets all
// values. The one before it stays, in case the new one gets damaged.
// Only one server may write in a folder. It stops when it finds a newer file that another server has begun.

const MOST_BYTES = 64 * 1024 * 1024;
const WRITTEN_AT_ONCE = 300;
const END = '\nend\t';

export class Chronicle {
  /** All that is saved, as text by its name. */
  readonly texts = new Map<string, string>();
  private file = 0;
  private number = 0;
  private length = 0;
  /** What the next save writes. */
  private waiting = new Map<string, string>();
  /**
   * Values that a new file still lacks because they haven't changed. They are written in parts, so that no request
   * waits.
   */
  private rest?: Iterator<[name: string, text: string]>;
  /** Number of the last file that holds all values. */
  private whole = 0;
  private isSyncing = false;
  private isFailing = false;
  private isOver = false;

  constructor(
    readonly folder: string,
    readonly log: (line: string) => void,
    /** Called when another server has begun to write in the folder. This server saves nothing from then on. */
    readonly replaced = () => {},
  ) {
    for (const number of this.numbers()) this.read(number);
    this.write(new Map(), false);
  }

  /**
   * Saves what has changed, either all of it or nothing. With `canWait` it waits until the last save is on the disk. So
   * a power cut damages only one save, and never half of a deal.
   */
  write(changes: ReadonlyMap<string, string>, canWait: boolean): void {
    for (const [name, text] of changes) {
      this.texts.set(name, text);
      this.waiting.set(name, text);
    }
    const isWritten = !this.waiting.size && !this.rest;
    if (this.isOver || (canWait && (isWritten || this.isSyncing))) return;
    try {
      if (this.openFile()) this.save(canWait);
    } catch (error) {
      const { code, syscall } = error as NodeJS.ErrnoException;
      // Two servers that start at once want the same file.
      if (code === 'EEXIST' && syscall === 'open') this.end();
      else this.fail(error as Error);
    }
  }

  /** Opens a new file if one is needed. Returns false if another server writes now. */
  private openFile(): boolean {
    const newest = this.numbers().at(-1) ?? 0;
    if (this.file && newest > this.number) {
      this.end();
      return false;
    }
    const isGone = newest < this.number;
    if (isGone || !this.file || (!this.rest && this.length > MOST_BYTES)) this.begin();
    if (isGone) this.log(`${this.folder} was deleted, and is back: to begin anew, stop the game first.`);
    return true;
  }

  private save(canWait: boolean): void {
    do {
      this.takePart();
      this.append();
      if (this.isFailing) this.log('The game is saved again.');
      this.isFailing = false;
    } while (this.rest && !canWait);
    if (!this.rest) this.forget();
    if (canWait) this.sync();
    else fdatasyncSync(this.file);
  }

  /** What couldn't be written is kept for the next save. */
  private fail({ message }: Error): void {
    if (!this.isFailing) this.log(`The game can't be saved, but goes on and tries again each second: ${message}`);
    this.isFailing = true;
  }

  private end(): void {
    this.isOver = true;
    this.log(`Another server has begun in ${this.folder}: this one saves nothing any more.`);
    this.replaced();
  }

  private sync(): void {
    this.isSyncing = true;
    fdatasync(this.file, (error) => {
      this.isSyncing = false;
      if (error) {
        this.fail(error);
        // Nobody knows how much has reached the file, so everything is written anew.
        this.rest = this.texts.entries();
      } else if (this.waiting.size) this.write(new Map(), true);
    });
  }

  private numbers(): number[] {
    try {
      const numbers = readdirSync(this.folder).flatMap((name) => /^(\d+)\.txt$/.exec(name)?.[1] ?? []);
      return numbers.map(Number).sort((a, b) => a - b);
    } catch {
      return [];
    }
  }
  private path(number: number): string {
    return `${this.folder}/${number}.txt`;
  }

  private read(number: number): void {
    let bytes: Buffer;
    try {
      bytes = readFileSync(this.path(number));
    } catch (error) {
      this.log(`A part of the saved game can't be read: ${(error as Error).message}`);
      return;
    }
    const names = new Set<string>();
    let damaged = 0;
    for (const lines of paragraphsOf(bytes)) {
      if (!lines) damaged++;
      for (const [name, text] of lines ?? []) {
        this.texts.set(name, text);
        names.add(name);
      }
    }
    if (damaged) this.log(`${this.path(number)} is damaged. Saves that are lost: ${damaged}; all others hold.`);
    if (names.size === this.texts.size) this.whole = number;
  }

  private begin(): void {
    mkdirSync(this.folder, { recursive: true });
    const number = Math.max(this.number, ...this.numbers()) + 1;
    const file = openSync(this.path(number), 'wx');
    if (process.platform !== 'win32') {
      // Outside of Windows, a power cut can remove a new file from its folder until the folder is synced.
      const folder = openSync(this.folder, 'r');
      fsyncSync(folder);
      closeSync(folder);
    }
    if (this.file) closeSync(this.file);
    this.file = file;
    this.number = number;
    this.length = 0;
    this.rest = this.texts.entries();
  }

  private takePart(): void {
    // Adds nothing while saving fails, so that `waiting` doesn't grow.
    for (let most = this.isFailing ? 0 : WRITTEN_AT_ONCE; this.rest && most > 0; most--) {
      const { value, done } = this.rest.next();
      if (done) this.rest = undefined;
      else this.waiting.set(value[0], value[1]);
    }
  }

  /** Deletes older files, now that the present one has everything. */
  private forget(): void {
    if (this.whole === this.number) return;
    // A file that another program has open can't always be deleted. The next call tries again.
    for (const old of this.numbers()) if (old < this.whole) rm(this.path(old), () => {});
    this.whole = this.number;
  }

  /** Writes a paragraph with everything in `waiting`. If the last paragraph has failed half-way, it is overwritten. */
  private append(): void {
    if (!this.waiting.size) return;
    const text = Array.from(this.waiting, (line) => line.join('\t')).join('\n');
    const bytes = Buffer.from(`${text}${END}${checksum(text)}\n`);
    for (let done = 0; done < bytes.length; )
      done += writeSync(this.file, bytes, done, bytes.length - done, this.length + done);
    this.length += bytes.length;
    this.waiting.clear();
  }
}

/** The lines of each paragraph. Undefined for a paragraph that is damaged or cut off. */
function* paragraphsOf(bytes: Buffer): Generator<Iterable<string[]> | undefined> {
  let from = 0;
  for (let to = bytes.indexOf(END); to >= 0; to = bytes.indexOf(END, from)) {
    const sum = checksum(bytes.subarray(from, to));
    const end = to + END.length + sum.length;
    yield bytes.toString('latin1', to + END.length, end) === sum ? linesOf(bytes, from, to) : undefined;
    from = end + 1;
  }
  if (from < bytes.length) yield undefined;
}

/** Reads line by line, as a whole file is too long for one text. */
function* linesOf(bytes: Buffer, from: number, to: number): Generator<string[]> {
  for (let next = 0; from < to; from = next + 1) {
    next = bytes.indexOf('\n', from);
    yield bytes.toString('utf8', from, next).split('\t');
  }
}

const checksum = (data: string | Uint8Array): string => createHash('sha1').update(data).digest('hex');
