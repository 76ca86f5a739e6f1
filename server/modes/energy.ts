import { Periods } from '../../src/config/periods';
import { Tuning } from '../../src/config/tuning';
import { SECOND } from '../../src/engine/units';
import { periodOf } from '../activity/periods';
import { LEEWAY } from '../core/clock';
import { type Feature, slice } from '../core/feature';
import type { Player } from '../core/player';
import { resource } from '../core/resources';
import { tuned } from '../core/tables';

const pace = tuned(Tuning.adventureEnergyBack) * SECOND;

const plain = resource('energy');
/** `from` is when the next point began to come back. */
const saved = slice('energy', (player: Player) => ({ from: player.world.now() }));

const mostOf = ({ zone }: Player): number =>
  periodOf(zone, Periods.adventure)?.effect1 || tuned(Tuning.adventureEnergy);

/** Adds the points that have come back since the last call. New players begin with all points. */
function settle(player: Player): void {
  const now = player.world.now();
  const record = saved(player);
  const most = mostOf(player);
  player.resources.energy ??= most;
  const back = Math.floor((now + LEEWAY - record.from) / pace);
  if (player.resources.energy >= most) record.from = now;
  else if (back > 0) {
    player.resources.energy = Math.min(most, player.resources.energy + back);
    record.from = player.resources.energy < most ? record.from + back * pace : now;
  }
}

/** A player's energy, and when the next point comes back, in seconds; 0 if none is missing. */
export function energyOf(player: Player): { energy: number; intervalSec: number } {
  settle(player);
  const { energy } = player.resources;
  return { energy, intervalSec: energy < mostOf(player) ? (saved(player).from + pace) / SECOND : 0 };
}

/**
 * Energy for the adventure. It comes back by itself, and friends send some. Players can buy more than the usual limit.
 */
export const energyFeature = {
  goods: {
    energy: {
      ...plain,
      held: (player) => energyOf(player).energy,
      add(player, id, count) {
        settle(player);
        plain.add(player, id, count);
      },
    },
  },
} satisfies Feature;
