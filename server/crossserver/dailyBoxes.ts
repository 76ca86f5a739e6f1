import type { TaskBoxVo } from '../../src/activity/targets/tables';
import type { Player } from '../core/player';
import type { Row } from '../core/tables';
import { keepUnclaimed } from '../social/email';

/** Boxes for so many fights of a day: those that were earned and not opened by midnight come by letter. `taken` are levels. */
export function sendBoxes(player: Player, boxes: Row<typeof TaskBoxVo>[], fights: number, taken: number[]): void {
  const left = boxes.filter(({ level, value }) => value <= fights && !taken.includes(level));
  if (left.length) keepUnclaimed(player, left.map(({ reward }) => reward).join(';'));
}
