import type { TaskBoxVo } from '../../src/activity/targets/tables';
import type { Player } from '../core/player';
import type { Row } from '../core/tables';
import { keepUnclaimed } from '../social/email';

/**
 * Boxes for so many fights of a day, or moves of a week: those that were earned and not opened by its end come by letter.
 * `taken` are levels.
 */
export function sendBoxes(player: Player, boxes: Row<typeof TaskBoxVo>[], done: number, taken: number[]): void {
  const left = boxes.filter(({ level, value }) => value <= done && !taken.includes(level));
  if (left.length) keepUnclaimed(player, left.map(({ reward }) => reward).join(';'));
}
