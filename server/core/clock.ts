import { SECOND } from '../../src/engine/units';

/** Milliseconds by which a client's countdown may end too early. The server then already takes the end as reached. */
export const LEEWAY = SECOND;

/** The time by the machine's clock. When that clock is set back, time goes on from where it was. */
export function steady(machine: () => number, last = 0): () => number {
  let lead = 0;
  return () => {
    const now = machine();
    lead = Math.max(lead, last - now);
    last = now + lead;
    return last;
  };
}
