import { newsLines } from '../../content/tables/wf_log_news';
import { Functions } from '../../src/config/functions';
import { SECOND } from '../../src/engine/units';
import { NewsPlaces } from '../../src/social/chat/rules';
import { type Feature, slice, transient } from '../core/feature';
import { isOpen } from '../core/gates';
import type { Player } from '../core/player';
import { lineUpPower } from '../player/heroes';
import { tellNews } from '../social/announce';
import { type Neighbour, neighbours, neighboursOn } from './neighbours';

// Tells players who come back which neighbour has overtaken them meanwhile, and what power they need to be ahead again.

/** Time after the login until the message comes. By then the player looks at the main screen. */
const TELLING_DELAY = 12 * SECOND;

const saved = slice('overtaken', () => ({ day: 0 }));

/**
 * Power of today's neighbours on the day before, by pid. It is remembered, as working it out takes long and every
 * player asks in the morning.
 */
const yesterday = transient(([{ zone }]: Neighbour[]) => {
  return new Map(neighboursOn(zone, zone.day - 1).map(({ pid, power }) => [pid, power]));
});

/** The weakest neighbour who is ahead of the player now, and wasn't on the day before. */
function rivalOf({ zone }: Player, power: number): { name: string; power: number } | undefined {
  const today = neighbours(zone);
  const before = yesterday(today);
  return today.findLast((one) => one.power > power && (before.get(one.pid) ?? power) < power);
}

export const overtakenFeature = {
  entered(player) {
    const record = saved(player);
    if (record.day === player.day || player.zone.day < 2 || !isOpen(player, Functions.rankings)) return;
    record.day = player.day;
    player.world.after(TELLING_DELAY, () => {
      const power = lineUpPower(player);
      const rival = rivalOf(player, power);
      if (rival) tellNews(player, newsLines.overtaken, NewsPlaces.both, rival.name, rival.power - power + 1);
    });
  },
} satisfies Feature;
