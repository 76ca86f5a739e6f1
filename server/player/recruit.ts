import { type Odds, odds } from '../../content/recruitment';
import { newsLines } from '../../content/tables/wf_log_news';
import { Functions } from '../../src/config/functions';
import { Items, some } from '../../src/config/items';
import { Periods } from '../../src/config/periods';
import { Tuning } from '../../src/config/tuning';
import { HOUR } from '../../src/engine/units';
import { LEAST_AWAKENED_GRADE } from '../../src/growth/awakening/rules';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { NORMAL, PREMIUM, TAVERN } from '../../src/player/recruit/rules';
import { NewsPlaces } from '../../src/social/chat/rules';
import { periodOf } from '../activity/periods';
import { flag, id } from '../core/body';
import { LEEWAY } from '../core/clock';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grant, grantQuietly, held, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned, tunedText } from '../core/tables';
import { announce } from '../social/announce';
import { isAwaited, lineUp } from './heroes';
import { guestsLeaveIn } from './tavern';

const heroRows = rows<Row<typeof UnitVo>>('hero_list');

/** One kind of draw: which heroes can come, what it costs, and when it is free. */
interface Draw extends Odds {
  pool: 'recruit_gold' | 'recruit_vip';
  token: number;
  /** The prices of one draw and of ten. */
  prices: readonly [one: number, ten: number];
  /** Time from one free draw to the next. */
  free: number;
}
const draws: Record<number, Draw> = {
  [NORMAL]: {
    ...odds[NORMAL],
    pool: 'recruit_gold',
    token: Items.normalToken,
    prices: Tuning.normalRecruits,
    free: 8 * HOUR,
  },
  [PREMIUM]: {
    ...odds[PREMIUM],
    pool: 'recruit_vip',
    token: Items.highToken,
    prices: Tuning.highRecruits,
    free: 48 * HOUR,
  },
};

const saved = slice('recruit', () => ({
  /** For each kind of draw: when the next free one comes, and how many draws there were since the last good hero. */
  freeAt: new Map<number, number>(),
  since: new Map<number, number>(),
}));

const freeIn = (player: Player, type: number): number =>
  Math.max(0, (saved(player).freeAt.get(type) ?? 0) - player.world.now());
/** Further draws before a good hero is sure to come. 0 when the next draw brings one. */
const drawsUntilSure = (player: Player, type: number): number =>
  draws[type].sure - 1 - (saved(player).since.get(type) ?? 0);

const infoOf = (player: Player, type: number) => ({
  type,
  time: freeIn(player, type),
  num: drawsUntilSure(player, type),
});

/** Takes the free draw, a token or the price, whichever is there first. */
function payFor(player: Player, type: number, ten: boolean): void {
  const { token, prices, free } = draws[type];
  const count = ten ? 10 : 1;
  if (!ten && freeIn(player, type) <= LEEWAY) saved(player).freeAt.set(type, player.world.now() + free);
  else if (held(player, 'item', token) >= count) pay(player, `[item:${token}:${count}]`);
  else pay(player, cheaper(player, type, ten) ?? tunedText(prices[Number(ten)]));
}

/** The price of high draws during the recruitment event. */
function cheaper(player: Player, type: number, ten: boolean): string | undefined {
  const period = type === PREMIUM ? periodOf(player.zone, Periods.recruitment) : undefined;
  return period && some({ gold: ten ? period.effect2 : period.effect1 });
}

/**
 * How many times as likely as others a hero of the line-up comes, if more of the same can awaken that hero. So even
 * after weeks, a draw can bring something useful.
 */
const LOYALTY_FACTOR = 6;

/** Draws a hero: first the grade by chance, then any hero of that grade. */
function draw(player: Player, type: number): number {
  const { world } = player;
  const { pool, chances, sure, grade } = draws[type];
  const { since } = saved(player);
  const count = (since.get(type) ?? 0) + 1;
  const open = Object.keys(chances)
    .map(Number)
    .filter((each) => count < sure || each >= grade);
  const quality = world.pick(open, (each) => chances[each]);
  since.set(type, quality >= grade ? 0 : count);
  const isThere = (hero: (typeof heroRows.all)[0]) => hero[pool] === 1 && !isAwaited(player, hero.id);
  const friends = quality >= LEAST_AWAKENED_GRADE ? lineUp(player).map(({ heroId }) => heroId) : [];
  const able = heroRows.all.filter((hero) => hero.quality === quality && isThere(hero));
  return world.pick(able, ({ id }) => (friends.includes(id) ? LOYALTY_FACTOR : 1)).id;
}

/** When a player draws a hero of this grade or higher, everybody hears of it. */
const FAMOUS_GRADE = 7;
/** Milliseconds until others hear of it, so that the player is the first to see who came. */
const NEWS_DELAY = 5000;

function spread(player: Player, drawn: number[]): void {
  for (const heroId of drawn.filter((id) => heroRows.find(id)!.quality >= FAMOUS_GRADE)) {
    player.world.after(NEWS_DELAY, () =>
      announce(player.zone, newsLines.heroCame, NewsPlaces.both, player.name, heroId),
    );
  }
}

export const recruitFeature = {
  requests: {
    /** Tells when draws are free, and when other guests come to the tavern. */
    RECRUIT_INFO: request({}, (player) => [
      infoOf(player, 1),
      { type: TAVERN, time: guestsLeaveIn(player), num: 0 },
      infoOf(player, 3),
    ]),
    /** One draw or ten. */
    RECRUIT_RECRUIT: request({ type: id, ten: flag }, (player, { type, ten }) => {
      requireOpen(player, Functions.recruitment);
      if (!draws[type]) throw new Refusal(Codes.malformed);
      payFor(player, type, ten);
      const drawn = Array.from({ length: ten ? 10 : 1 }, () => draw(player, type));
      for (const heroId of drawn) grant(player, `[hero:${heroId}:1]`);
      // The window itself shows these points, so the client doesn't tell of them again.
      grantQuietly(player, some({ hero_point: tuned(Tuning.recruitPoints[Number(ten)]) }));
      spread(player, drawn);
      countDeed(player, 'recruit', drawn.length);
      return drawn;
    }),
  },
} satisfies Feature;
