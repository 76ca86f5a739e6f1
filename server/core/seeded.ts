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

/** Picks one of the list. One with twice the weight is picked twice as often. */
export function pick<T>(random: () => number, list: readonly T[], weight: (one: T) => number = () => 1): T {
  let rest = random() * list.reduce((sum, one) => sum + weight(one), 0);
  return list.find((one) => (rest -= weight(one)) < 0) ?? list[list.length - 1];
}
