import type { TaskBoxVo } from '../../src/activity/targets/tables';
import type { Player } from '../core/player';
import type { Row } from '../core/tables';
import { keepUnclaimed } from '../social/email';

/**
 * Sends a letter with the boxes that a day's fights or a week's moves have earned and the player hasn't opened. `taken`
 * are the levels of opened boxes.
 */
export function sendBoxes(player: Player, boxes: Row<typeof TaskBoxVo>[], done: number, taken: number[]): void {
  const left = boxes.filter(({ level, value }) => value <= done && !taken.includes(level));
  if (left.length) keepUnclaimed(player, left.map(({ reward }) => reward).join(';'));
}
