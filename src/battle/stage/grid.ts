import { WarType } from '../../config/wars';
import { Common } from '../../core/Common';
import { WarData } from '../WarData';

/** Where the cells of the field lie. Columns and rows may have fractions. */
export const getX = (column: number): number => Math.ceil(71 * (column - 1)) + 36;
export function getY(row: number): number {
  if (WarData.instance.warType !== WarType.TYPE0) return 480 + 70 * row;
  return 425 + 60 * row - Math.floor(Common.instance.panelNum / 2);
}
