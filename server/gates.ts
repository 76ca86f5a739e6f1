import type { RowOf } from '../src/config/loading/table';
import type { FunVo } from '../src/config/tables/FunDefinition';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { rows } from './tables';

const functions = rows<RowOf<typeof FunVo>>('function');
const DAY = 24 * 60 * 60 * 1000;

/** By kind of condition, what the player has of it. Kinds that aren't here belong to features that don't exist yet. */
const reached: Record<string, (player: Player) => number> = {
  1: ({ level }) => level,
  2: ({ vip }) => vip,
  // The stage before the next one is passed.
  3: ({ dungeonId }) => dungeonId - 1,
  4: ({ zone }) => zone.day,
  7: ({ createdAt, world }) => Math.round((world.today() - new Date(createdAt).setHours(0, 0, 0, 0)) / DAY) + 1,
};

/** Whether a function of the game is open to the player; a function without a row or a condition always is. */
export function isOpen(player: Player, fun: number): boolean {
  const condition = functions.find(fun)?.condition;
  if (!condition) return true;
  return condition.split(';').some((part) => {
    const [kind, value] = part.split('_');
    return (reached[kind]?.(player) ?? 0) >= Number(value);
  });
}

export function requireOpen(player: Player, fun: number): void {
  if (!isOpen(player, fun)) throw new Refusal(Codes.unknown);
}
