import { UpDefinition } from '../../player/hero/tables';
import { isNumber } from './MoniZhdData';

/** Heroes of the best grade reach the highest level. */
const BEST_GRADE = 8;
export const mostLevels = (): number => UpDefinition.instance.getMaxLv(BEST_GRADE);

/** What is wrong with a level that was entered. */
export function faultOfLevel(entered: string): string {
  if (!isNumber(entered)) return '武将等级报错';
  return Number(entered) > mostLevels() ? '武将等级超过最大等级' : '';
}
