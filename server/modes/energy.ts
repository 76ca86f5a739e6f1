import { Periods } from '../../src/config/periods';
import { Tuning } from '../../src/config/tuning';
import { periodOf } from '../activity/hub/periods';
import { LEEWAY } from '../core/clock';
import { type Feature, slice } from '../core/feature';
import type { Player } from '../core/player';
import { resource } from '../core/resources';
import { tuned } from '../core/tables';

const pace = tuned(Tuning.adventureEnergyBack) * 1000;

const plain = resource('energy');
/** Points that come back are counted from here. */
const count = slice('energy', (player: Player) => ({ from: player.world.now() }));

const mostOf = ({ zone }: Player): number =>
  periodOf(zone, Periods.adventure)?.effect1 || tuned(Tuning.adventureEnergy);

/** Adds what has come back since the last look. A player who never looked has it all. */
function settle(player: Player): void {
  const now = player.world.now();
  const record = count(player);
  const most = mostOf(player);
  player.resources.energy ??= most;
  const back = Math.floor((now + LEEWAY - record.from) / pace);
  if (player.resources.energy >= most) record.from = now;
  else if (back > 0) {
    player.resources.energy = Math.min(most, player.resources.energy + back);
    record.from = player.resources.energy < most ? record.from + back * pace : now;
  }
}

/** How much energy a player has, and when there is one more, in seconds; 0 while none is missing. */
export function energyOf(player: Player): { energy: number; intervalSec: number } {
  settle(player);
  const { energy } = player.resources;
  return { energy, intervalSec: energy < mostOf(player) ? (count(player).from + pace) / 1000 : 0 };
}

/** What the adventure takes. It comes back by itself; friends send some, and gold buys more than there is room for. */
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
