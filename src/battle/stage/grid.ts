import { WarType } from '../../config/wars';
import { Common } from '../../core/Common';
import type { Box } from '../../engine/box';
import type { Camp } from '../records';
import { WarData } from '../WarData';

/** Where the cells of the field lie. Columns and rows may have fractions. */
export const getX = (column: number): number => Math.ceil(71 * (column - 1)) + 36;
export function getY(row: number): number {
  if (WarData.instance.warType !== WarType.TYPE0) return Math.round(443 + 78 * row);
  return 425 + 60 * row - Math.floor(Common.instance.panelNum / 2);
}

/**
 * The floor on which a side may stand. It ends at the middle of the field. Behind the main screen it also ends at the
 * icons.
 */
export function floorOf(camp: Camp): Box {
  const isIdle = WarData.instance.warType === WarType.TYPE0;
  const [top, bottom] = (isIdle ? [1.5, 4.95] : [1, 5.15]).map((row) => Math.round(getY(row)));
  return camp ? [MIDDLE_X, top, isIdle ? ICONS_X : 640 - UNSEEN_EDGE, bottom] : [UNSEEN_EDGE, top, MIDDLE_X, bottom];
}
/** Pixels at the field's edge that are out of sight while the last blow is shown larger. */
const UNSEEN_EDGE = 14;
/** Middle of the field. */
const MIDDLE_X = 340;
/** Left edge of the main screen's icons. */
const ICONS_X = 552;

/** The leader of several foes stands in the middle, behind their first row, where the player sees him. */
export const LEADS = { x: 8, y: 3.5 };
