/** How many times as long `ours` takes as `theirs`. It is the median of several rounds, in which the two take turns. */
export async function compare(ours: () => unknown, theirs: () => unknown, rounds = 9): Promise<number> {
  const ratios: number[] = [];
  for (let round = 0; round <= rounds; round++) {
    const [mine, other] = [await time(ours), await time(theirs)];
    // The first round only warms up.
    if (round > 0) ratios.push(mine / other);
  }
  return middle(ratios);
}

export const middle = (values: number[]): number => values.sort((a, b) => a - b)[Math.floor(values.length / 2)];

export async function time(run: () => unknown): Promise<number> {
  const started = performance.now();
  await run();
  return performance.now() - started;
}
