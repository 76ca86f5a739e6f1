import type { HongDianEvent } from '../../src/core/redDots/redDotCommands';
import type { Player, Push } from './player';

const RED_DOTS: Push<HongDianEvent> = 6006;

/** Lights red dots on the client's screens. Features know the numbers of theirs. */
export function lightDots(player: Player, ...dots: number[]): void {
  if (dots.length) player.push(RED_DOTS, dots);
}
