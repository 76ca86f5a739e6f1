import { WarType } from '../../config/wars';
import { Common } from '../../core/Common';
import { WarData } from '../WarData';

/** Where the cells of the field lie. Columns and rows may have fractions. */
export function getX(column: number): number {
  const x = Math.ceil(71 * (column - 1)) + 36;
  return WarData.instance.warType === WarType.TYPE0 ? x + Math.round(roomAt(column)) : x;
}
/** Behind the main screen the team, which stands there all day, has more room, up to where the foes stop. */
const roomAt = (column: number): number => Math.max(0, Math.min(SPREAD * (column - 1), SPREAD * (LAST - column)));
const [SPREAD, LAST] = [10, 7];
export function getY(row: number): number {
  const { panelNum } = Common.instance;
  // High screens have more floor, around the middle row.
  if (WarData.instance.warType !== WarType.TYPE0) return Math.round(704 + (80 + 0.07 * panelNum) * (row - MIDDLE));
  // Behind the main screen the floor begins higher up there, and the rows have more room.
  return 425 + 60 * row - Math.floor(panelNum / 2 + ((LOWEST - row) * panelNum) / 20);
}
const [MIDDLE, LOWEST] = [22 / 7, 5.2];

/** The leader of several foes stands in the middle, behind their first row, where the player sees him. */
export const LEADS = { x: 8, y: 3.5 };
/** How far on both sides he needs the floor, and the rows above and below him for those who would stand there. */
const [WIDE, ABOVE, BELOW] = [1.4, 0.7, 5.35];
/** Above him they stand so much nearer to the front that his head hides nobody. */
const FORWARD = 0.55;

/** Where a foe stands who makes room for the leader. */
export function besideLeader({ x, y }: { x: number; y: number }) {
  if (Math.abs(x - LEADS.x) > WIDE) return { x, y };
  return y < 3 ? { x: x - FORWARD, y: ABOVE } : { x, y: BELOW };
}
