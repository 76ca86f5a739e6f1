import { Conditions, thresholdOf } from '../../src/config/conditions';
import type { FunVo } from '../../src/config/tables/FunDefinition';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { type Row, rows } from './tables';

const functions = rows<Row<typeof FunVo>>('function');

/** How far the player is, by kind of condition. Features add other kinds. */
const reached: Record<string, (player: Player) => number> = {
  [Conditions.level]: ({ level }) => level,
  [Conditions.vip]: ({ vip }) => vip,
  // `dungeonId` is the next stage, so the player has passed the one before.
  [Conditions.stage]: ({ dungeonId }) => dungeonId - 1,
  [Conditions.serverDay]: ({ zone }) => zone.day,
  [Conditions.age]: ({ age }) => age,
};

/** Whether a function of the game is open to the player; a function without a row or a condition always is. */
export function isOpen(player: Player, fun: number): boolean {
  const condition = functions.find(fun)?.condition;
  return !condition || meets(player, condition);
}

/** Whether the player meets one part of a condition. "3_40;1_20" means stage 40 passed, or level 20. */
export const meets = (player: Player, condition: string): boolean =>
  condition.split(';').some((part) => {
    const [kind, value] = part.split('_');
    return ((reached[kind] ?? player.world.reached.get(Number(kind)))?.(player) ?? 0) >= Number(value);
  });

/** The campaign stage that opens a function; 0 if none does. */
export const openingStage = (fun: number): number =>
  Number(/3_(\d+)/.exec(functions.find(fun)?.condition ?? '')?.[1] ?? 0);

/** The value in a function's condition, such as the level that opens it. */
export const openingValue = (fun: number): number => thresholdOf(functions.find(fun)?.condition);

export function requireOpen(player: Player, fun: number): void {
  if (!isOpen(player, fun)) throw new Refusal(Codes.unknown);
}
