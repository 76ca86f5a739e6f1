import { Fight } from '../../server/battle/fight';
import { monsters } from '../../server/battle/sides';
import { passing } from '../../server/core/feature';
import { seeded } from '../../server/core/seeded';
import type { Walker } from './walker';

const fought = passing(({ seed }: Walker) => ({ times: seed * 100_000 }));

/** Fights against a group of monsters, of whose power and health only a share may be there. */
export function beats(walker: Walker, group: number, share?: { power?: number; health?: number }): boolean {
  return new Fight(walker.side, monsters(group, share), seeded(fought(walker).times++)).finish();
}
