import { createHash } from 'node:crypto';
import {
  closeSync,
  existsSync,
  fdatasync,
  mkdirSync,
  openSync,
  readdirSync,
  readFileSync,
  renameSync,
  rm,
  writeFileSync,
} from 'node:fs';

// Each save adds lines "name, tab, value" to the end of a file, and a last line with their checksum. The latest value of
// a name counts. A save that was cut off doesn't count, and neither does anything behind it.
// Each start of the server begins a new file with all values, and so does a file that has become long. The file before
// it stays, in case the new one gets damaged.

/** Bytes that are added to a file before the next one begins. */
const MOST_ADDED = 64 * 1024 * 1024;
const END = '\nend\t';
const checksum = (text: string): string => createHash('sha1').update(text).digest('hex');

export class SaveFile {
  private readonly texts = new Map<string, string>();
  private number = 0;
  private file?: number;
  private added = 0;
  private isFailing = false;

  constructor(
    readonly folder: string,
    readonly log: (line: string) => void,
    /** Called in place of saving when another server has begun to write in the folder. */
    readonly replaced = () => {},
  ) {
    for (const number of this.numbers()) this.load(number);
    this.write(new Map());
  }

  /** The names of all that is saved. */
  get names(): Iterable<string> {
    return this.texts.keys();
  }
  read(name: string): string | undefined {
    return this.texts.get(name);
  }

  /** Saves either all of the changes or none. */
  write(changes: ReadonlyMap<string, string>): void {
    for (const [name, text] of changes) this.texts.set(name, text);
    try {
      const isGone = !existsSync(this.path(this.number));
      if (this.file && existsSync(this.path(this.number + 1))) this.replaced();
      else if (!this.file || isGone || this.isFailing || this.added > MOST_ADDED) this.begin();
      else if (changes.size) this.add(this.file, changes);
    } catch (error) {
      this.fail(error as Error);
    }
  }

  /** Begins a new file with all values. */
  private begin(): void {
    mkdirSync(this.folder, { recursive: true });
    const number = Math.max(this.number, ...this.numbers()) + 1;
    // Gets its name when it is complete.
    writeFileSync(`${this.folder}/new`, linesOf(this.texts), { flush: true });
    renameSync(`${this.folder}/new`, this.path(number));
    if (this.file) closeSync(this.file);
    this.file = openSync(this.path(number), 'a');
    this.number = number;
    this.added = 0;
    this.isFailing = false;
    // A file that another program has open can't always be deleted. The next call tries again.
    for (const old of this.numbers()) if (old < number - 1) rm(this.path(old), () => {});
  }

  private add(file: number, changes: ReadonlyMap<string, string>): void {
    const lines = linesOf(changes);
    writeFileSync(file, lines);
    this.added += lines.length;
    // What is written outlives this program. Only a power cut could still take it, until it is on the disk.
    fdatasync(file, (error) => error && this.fail(error));
  }

  /** The next save begins a new file, as nobody knows how much has reached this one. */
  private fail({ message }: Error): void {
    if (!this.isFailing) this.log(`The game can't be saved, but goes on and tries again each second: ${message}`);
    this.isFailing = true;
  }

  private load(number: number): void {
    const bytes = readFileSync(this.path(number));
    let from = 0;
    for (let to = bytes.indexOf(END); to >= 0; to = bytes.indexOf(END, from)) {
      const text = bytes.toString('utf8', from, to);
      const sum = checksum(text);
      const end = to + END.length + sum.length;
      if (bytes.toString('utf8', to + END.length, end) !== sum) break;
      for (const line of text ? text.split('\n') : []) {
        const [name, value] = line.split('\t');
        this.texts.set(name, value);
      }
      from = end + 1;
    }
    if (from < bytes.length) this.log(`${this.path(number)} is damaged. What was saved before the damage holds.`);
  }

  private path(number: number): string {
    return `${this.folder}/${number}.txt`;
  }
  private numbers(): number[] {
    if (!existsSync(this.folder)) return [];
    const numbers = readdirSync(this.folder).flatMap((name) => /^(\d+)\.txt$/.exec(name)?.[1] ?? []);
    return numbers.map(Number).sort((a, b) => a - b);
  }
}

function linesOf(values: ReadonlyMap<string, string>): string {
  const text = Array.from(values, (line) => line.join('\t')).join('\n');
  return `${text}${END}${checksum(text)}\n`;
}
