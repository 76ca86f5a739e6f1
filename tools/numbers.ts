import { nextFree, readNumbers } from './taken';

// Prints the next free number of whatever a new feature needs, and where it goes.

for (const numbers of await readNumbers()) {
  console.log(`${numbers.what.padEnd(16)} ${nextFree(numbers).padStart(8)}   ${numbers.where}`);
}
