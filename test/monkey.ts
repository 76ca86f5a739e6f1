import { seeded } from '../server/core/seeded';
import { ListRenderer } from '../src/core/ui/ListRenderer';
import { Button } from '../src/engine/button';
import { Stage } from '../src/engine/stage';
import { type Game, takeErrors } from './game';

/** Requests that sign in and reconnect. They are never refused, as there would be nothing to test without them. */
const ENTRANCES = [1000, 1018];
/** The error for too few goods. Every request may be refused with it. */
const TOO_FEW = 13610;
const PEACE_TIME = 30_000;

/**
 * Seeds for random runs. For many more of them: `SEEDS=100 npx vitest run src/player/trouble.test.ts`. With `FROM=100`
 * they begin after the first hundred.
 */
export const seeds = (count: number): number[] =>
  Array.from({ length: Number(process.env.SEEDS ?? count) }, (_, k) => k + 1 + Number(process.env.FROM ?? 0));

/**
 * Taps at random while the network fails and the server refuses requests. After that everything works again, and the
 * client has to recover. The same seed always does the same, and an error names its step.
 */
export async function monkey(game: Game, { seed, steps }: { seed: number; steps: number }): Promise<void> {
  const { device } = game;
  const random = seeded(seed);
  const below = (end: number) => Math.floor(random() * end);
  const place = () => {
    const { width, height } = Stage.instance;
    const parts = random() < 0.8 ? [...game.findAll(Button), ...game.findAll(ListRenderer)] : [];
    while (parts.length) {
      const [part] = parts.splice(below(parts.length), 1);
      const at = game.placeOf(part);
      if (at) return at;
    }
    return { x: below(width), y: below(height) };
  };
  const deeds: Record<string, [weight: number, deed: () => unknown]> = {
    tap: [70, () => game.tap(place())],
    drag: [12, () => game.drag(place(), place(), 50 + below(400))],
    hold: [5, () => game.hold(place(), below(2000))],
    wait: [5, () => game.pass(below(5000))],
    leave: [1, () => game.away(below(100_000))],
    delay: [3, () => (device.lag = below(180))],
    cut: [1, () => game.cut()],
    restore: [3, () => game.restore()],
  };
  const all = Object.entries(deeds).flatMap(([name, [weight, deed]]) => Array(weight).fill({ name, deed }));

  device.refuse = (id) => (ENTRANCES.includes(id) || random() < 0.9 ? undefined : TOO_FEW);
  for (let step = 1; step <= steps; step++) {
    const { name, deed } = all[below(all.length)];
    await deed();
    tellErrors(`step ${step} of seed ${seed}, ${name}`);
  }
  device.refuse = () => undefined;
  game.restore();
  await game.pass(PEACE_TIME);
  tellErrors(`after seed ${seed}`);
  if (!device.connected) throw new Error(`after seed ${seed} the client has not come back`);
}

function tellErrors(when: string): void {
  const errors = takeErrors();
  if (errors.length) throw new Error(`${when}:\n${errors.join('\n')}`);
}
