import type { RedDots } from '../../src/config/redDots';
import type { HongDianEvent } from '../../src/core/redDots/redDotCommands';
import { type Feature, slice } from './feature';
import type { Player, Push } from './player';

type Dot = (typeof RedDots)[keyof typeof RedDots];

const RED_DOTS: Push<HongDianEvent> = 6006;
/** Dots for things that happened while the player was away. */
const savedDots = slice('dots', () => new Set<Dot>());

/** Lights red dots on the client's screens. */
export function lightDots(player: Player, ...dots: Dot[]): void {
  if (dots.length) player.push(RED_DOTS, dots);
}

/** Lights a dot for what other players have done. A player who is away finds it lit later. */
export function lightDotFor(player: Player, dot: Dot): void {
  if (player.link) lightDots(player, dot);
  else savedDots(player).add(dot);
}

export const dotsFeature = {
  entered(player) {
    lightDots(player, ...savedDots(player));
    savedDots(player).clear();
  },
} satisfies Feature;
