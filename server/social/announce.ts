import { newsLines } from '../../content/tables/wf_log_news';
import { Conditions } from '../../src/config/conditions';
import type { LiaoTianXTEvent } from '../../src/social/chat/LiaoTianEvents';
import { NewsPlaces } from '../../src/social/chat/rules';
import { type Feature, slice } from '../core/feature';
import { writeValues } from '../core/logs';
import type { Push } from '../core/player';
import type { Zone } from '../core/world';

/** Push with one piece of news, or a list of earlier ones. */
const NEWS: Push<LiaoTianXTEvent> = 6013;

type Where = (typeof NewsPlaces)[keyof typeof NewsPlaces];

interface News {
  /** The row of "wf_log" that has the words. */
  id: number;
  type: Where;
  params: string;
}

/** How many pieces of news are kept for players who sign in later. */
const MOST_NEWS = 30;

const saved = slice('announce.news', (_zone: Zone) => ({ news: [] as News[] }));

/** Sends news to all players of a game server: `announce(zone, newsLines.heroCame, NewsPlaces.both, name, heroId)`. */
export function announce(zone: Zone, line: number, where: Where, ...values: (string | number)[]): void {
  const news: News = { id: line, type: where, params: writeValues(values) };
  const state = saved(zone);
  if (where !== NewsPlaces.screen) state.news = [...state.news, news].slice(-MOST_NEWS);
  for (const player of zone.players.values()) player.push(NEWS, news);
}

/** Everybody hears of a victory at each stage that is a multiple of this. */
const STAGES_APART = 25;
/** Everybody hears when a player wins a floor of the tower that is a multiple of this. */
const FLOORS_APART = 10;

export const announceFeature = {
  countDeed(player, deed) {
    const stage = player.dungeonId - 1;
    if (deed === 'stage' && stage % STAGES_APART === 0)
      announce(player.zone, newsLines.stageWon, NewsPlaces.both, player.name, stage);
    const floor = deed === 'towerFloor' ? (player.world.reached.get(Conditions.towerFloor)?.(player) ?? 0) : 0;
    if (floor && floor % FLOORS_APART === 0)
      announce(player.zone, newsLines.floorWon, NewsPlaces.both, player.name, floor);
  },
  entered(player) {
    const { news } = saved(player.zone);
    if (news.length) player.push(NEWS, news);
  },
} satisfies Feature;
