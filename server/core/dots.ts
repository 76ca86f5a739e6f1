import type { RedDots } from '../../src/config/redDots';
import type { HongDianEvent } from '../../src/core/redDots/redDotCommands';
import type { Player, Push } from './player';

const RED_DOTS: Push<HongDianEvent> = 6006;

/** Lights red dots on the client's screens. */
export function lightDots(player: Player, ...dots: (typeof RedDots)[keyof typeof RedDots][]): void {
  if (dots.length) player.push(RED_DOTS, dots);
}
