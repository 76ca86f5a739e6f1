/** Numbers from 0 to 1 that look random. The same seed gives the same numbers on every machine. */
export function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

/** A seed made from data. Equal data gives the same seed, and any difference another one. */
export function seedOf(data: unknown): number {
  let hash = 0x811c9dc5;
  for (const char of JSON.stringify(data)) hash = Math.imul(hash ^ char.charCodeAt(0), 0x01000193);
  return hash >>> 0;
}

/** Picks one of the list. One with twice the weight is picked twice as often. */
export function pick<T>(random: () => number, list: readonly T[], weight: (one: T) => number = () => 1): T {
  let rest = random() * list.reduce((sum, one) => sum + weight(one), 0);
  return list.find((one) => (rest -= weight(one)) < 0) ?? list[list.length - 1];
}
