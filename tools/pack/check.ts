/*
 * The import of `./build` finishes the whole build before any line here runs, so the memory read
 * below is that of the new pack.
 */
import { readFileSync } from 'node:fs';
import './build';
import { findMissing } from './missing';
import { MEMORY, type Memory } from './plan';

// Prints resources, texts and rows that code or tables name and nobody has made.

const { modules }: Memory = JSON.parse(readFileSync(MEMORY, 'utf8'));
const entries = Object.values(modules).flatMap(({ made }) => Object.values(made).flatMap(({ entries }) => entries));
const keys = entries.flatMap(({ key, type, frames }) => [
  key,
  ...(frames?.split(',').map((frame) => (type === 'pictures' ? frame : `${key}.${frame}`)) ?? []),
]);
const missing = await findMissing(new Set(keys));
for (const fault of missing) console.error(fault);
console.log(`${keys.length} resources in the pack, ${missing.length} things missing`);
// Set only for a fault, so that a 1 from a failed build stays.
if (missing.length) process.exitCode = 1;
