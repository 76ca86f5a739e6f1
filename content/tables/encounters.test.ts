import { expect, test } from 'vitest';
import { companions } from './campaign';
import { encounters } from './encounters';
import { models } from './monsters';

/** Characters who are with the player from the first stages on. */
const FIRST = ['兔小跑', '石墩', '韩青'];
/** The most characters in a line of a talk. */
const FITS = 20;

const nameOf = (id: number): string => models.find((model) => model.id === id)!.name!;

test.each(Object.entries(encounters))('stage %s: only heroes who have joined speak, and their lines fit', (at, met) => {
  const joined = Object.entries(companions).filter(([stage]) => Number(stage) < Number(at));
  const known = [...FIRST, nameOf(met.leader), ...joined.map(([, hero]) => nameOf(hero))];
  for (const line of met.play.trim().split('\n')) {
    const [speaker, words] = line.trim().split('：');
    expect(known).toContain(speaker);
    expect(words.length).toBeLessThanOrEqual(FITS);
  }
});
