import { Common } from '../../core/Common';
import { WarData, WarType } from '../WarData';

/** Where the cells of the field lie. Columns and rows may have fractions. */
export const getX = (column: number): number => Math.ceil(71 * (column - 1)) + 36;
export const getY = (row: number): number =>
  WarData.instance.warType === WarType.TYPE0
    ? 425 + 60 * row - Math.floor(Common.instance.panelNum / 2)
    : 480 + 70 * row;
