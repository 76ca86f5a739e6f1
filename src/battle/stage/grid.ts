import { WarType } from '../../config/wars';
import { Common } from '../../core/Common';
import { WarData } from '../WarData';

/** Where the cells of the field lie. Columns and rows may have fractions. */
export const getX = (column: number): number => Math.ceil(71 * (column - 1)) + 36;
export function getY(row: number): number {
  if (WarData.instance.warType !== WarType.TYPE0) return 480 + 70 * row;
  // Behind the main screen the floor begins higher up on high screens, and the rows have more room.
  const { panelNum } = Common.instance;
  return 425 + 60 * row - Math.floor(panelNum / 2 + ((LOWEST - row) * panelNum) / 20);
}
const LOWEST = 5.2;
