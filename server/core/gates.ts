import { Conditions } from '../../src/config/conditions';
import type { FunVo } from '../../src/config/tables/FunDefinition';
import type { Player } from './player';
import { Codes, Refusal } from './refusal';
import { type Row, rows } from './tables';

const functions = rows<Row<typeof FunVo>>('function');

/** By kind of condition, what the player has of it. Features know the others. */
const reached: Record<string, (player: Player) => number> = {
  [Conditions.level]: ({ level }) => level,
  [Conditions.vip]: ({ vip }) => vip,
  // The stage before the next one is passed.
  [Conditions.stage]: ({ dungeonId }) => dungeonId - 1,
  [Conditions.serverDay]: ({ zone }) => zone.day,
  [Conditions.age]: ({ age }) => age,
};

/** Whether a function of the game is open to the player; a function without a row or a condition always is. */
export function isOpen(player: Player, fun: number): boolean {
  const condition = functions.find(fun)?.condition;
  return !condition || meets(player, condition);
}

/** Whether the player has reached one of "3_40;1_20": stage 40 passed, or level 20. */
export const meets = (player: Player, condition: string): boolean =>
  condition.split(';').some((part) => {
    const [kind, value] = part.split('_');
    return ((reached[kind] ?? player.world.reached.get(Number(kind)))?.(player) ?? 0) >= Number(value);
  });

/** The stage behind which a function opens; 0 where none does. */
export const openingStage = (fun: number): number =>
  Number(/3_(\d+)/.exec(functions.find(fun)?.condition ?? '')?.[1] ?? 0);

export function requireOpen(player: Player, fun: number): void {
  if (!isOpen(player, fun)) throw new Refusal(Codes.unknown);
}
