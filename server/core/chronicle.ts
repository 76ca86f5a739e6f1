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

// The files in which the game is written down. They only grow: each save adds a paragraph of lines "name, tab, value", and
// the last value of a name holds. The line that ends a paragraph has its checksum: one that was cut off or has come to harm
// counts for nothing. Each start, and each file that has become long, is followed by a new one with all values; the last one
// stays, should the new one come to harm. Only one server writes: a newer file that isn't its own ends it.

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
  /** What a new file still lacks, as it hasn't changed. It is written part by part, so that no request waits for it. */
  private rest?: Iterator<[name: string, text: string]>;
  /** Number of the last file that has everything. */
  private whole = 0;
  private isSyncing = false;
  private isFailing = false;
  private isOver = false;

  constructor(
    readonly folder: string,
    readonly log: (line: string) => void,
    /** Called when another server has begun to write in the folder. What this one plays from then on is lost. */
    readonly replaced = () => {},
  ) {
    for (const number of this.numbers()) this.read(number);
    this.write(new Map(), false);
  }

  /**
   * Adds what has changed: all of it holds from then on, or nothing. A save that can wait does so until the last one is on
   * the disk: so a power cut tears only one, and no deal between two.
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
      // Two that begin at once want the same file.
      if (code === 'EEXIST' && syscall === 'open') this.end();
      else this.fail(error as Error);
    }
  }

  /** Whether there is a file to write to, and this server still the one that writes. */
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

  /** What couldn't be written waits for the next save. */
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
      // Outside of Windows a file can lose its name in a power cut.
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
    // While the disk is full nothing more piles up.
    for (let most = this.isFailing ? 0 : WRITTEN_AT_ONCE; this.rest && most > 0; most--) {
      const { value, done } = this.rest.next();
      if (done) this.rest = undefined;
      else this.waiting.set(value[0], value[1]);
    }
  }

  /** Deletes older files, now that the present one has everything. */
  private forget(): void {
    if (this.whole === this.number) return;
    // A file that another program has open right now goes the next time.
    for (const old of this.numbers()) if (old < this.whole) rm(this.path(old), () => {});
    this.whole = this.number;
  }

  /** Adds a paragraph of what waits, in place of one that failed half-way. */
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

/** The lines of each paragraph, or nothing where one has come to harm or was cut off. */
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
