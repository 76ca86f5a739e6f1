import { nextFree, readNumbers } from './takenNumbers';

// Prints the next free number for everything that a new feature needs, and the file where it belongs.

for (const numbers of await readNumbers()) {
  console.log(`${numbers.what.padEnd(16)} ${nextFree(numbers).padStart(8)}   ${numbers.where}`);
}
