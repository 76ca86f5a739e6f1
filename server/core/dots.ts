import type { Player } from './player';

const RED_DOTS = 6006;

/** Lights red dots on the client's screens. Features know the numbers of theirs. */
export function lightDots(player: Player, ...dots: number[]): void {
  if (dots.length) player.push(RED_DOTS, dots);
}
