import { statSync } from 'node:fs';
import { dirname } from 'node:path';

/** A mistake in what the user has asked for. `run.mjs` prints only this sentence, and ends with an error code. */
export class Mistake extends Error {
  override name = 'Mistake';
}

/** Reads a whole number that the user has written. `what` is its name, such as '--from'. */
export function wholeNumber(what: string, written: string, least: number, most: number): number {
  const number = Number(written);
  if (/^\d+$/.test(written) && number >= least && number <= most) return number;
  throw new Mistake(`${what} has to be a whole number from ${least} to ${most}, and is "${written}".`);
}

/** The port that PORT names, if it is set. */
export const wantedPort = (): number | undefined =>
  process.env.PORT ? wholeNumber('PORT', process.env.PORT, 0, 2 ** 16 - 1) : undefined;

/** The mistake of a PORT that this machine doesn't give. */
export const refusedPort = (port: number): Mistake =>
  new Mistake(`Port ${port} is taken or reserved: set PORT to another, or leave it out for the next free one.`);

/** Checks where a picture goes before it is drawn, as that takes a while. */
export function checkOut(file?: string): void {
  const kind = (path: string) => statSync(path, { throwIfNoEntry: false });
  if (file === undefined || (kind(dirname(file))?.isDirectory() && !kind(file)?.isDirectory())) return;
  throw new Mistake(`--out has to be a file in a folder that exists, and is "${file}".`);
}
