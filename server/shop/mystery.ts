import { Attempts } from '../../src/config/attempts';
import { Functions } from '../../src/config/functions';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { SHORT } from '../../src/shop/mystery/rules';
import { useAttempts } from '../core/attempts';
import { oneOf } from '../core/body';
import { daysBetween, midnight, weekNumberOf, weekOf } from '../core/days';
import { countDeed } from '../core/deeds';
import { type Feature, type HallRules, request, type ShopRow, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grant, grantQuietly, pay, readGoods } from '../core/goods';
import type { Player } from '../core/player';
import { tuned } from '../core/tables';
import type { World } from '../core/world';
import { goods, goodsOf, restockEarly } from './sales';

/** What a veteran has saved. */
const PURSE = some({ dragon_coin: 3260 });

const saved = slice('mystery', () => ({
  /** How often the player has asked for other curiosities. */
  refreshed: 0,
  /** Draws that count towards a featured hero. They are kept when the week brings another one. */
  drawn: 0,
}));

const nextMonday = (world: World): number => midnight(weekOf(world.now()), 7);

const groups = new Set(goodsOf(Halls.curiosities).map(({ group }) => group));
/** The theme of the curiosities. It changes each day, and each time that the player asks for others. */
const themeOf = (player: Player): number =>
  1 + ((daysBetween(0, player.world.now()) + saved(player).refreshed) % groups.size);

const featuredOnes = goods.all.filter(({ shop_id, condition }) => shop_id === Halls.mysteryHeroes && condition);
const heroes = goodsOf(Halls.mysteryHeroes);
const featuredIn = (world: World): ShopRow => featuredOnes[weekNumberOf(world.now()) % featuredOnes.length];

/** Draws a hero. After a number of draws, it is the featured one for certain. Draws beyond that number count again. */
function draw(player: Player): number {
  const record = saved(player);
  const featured = featuredIn(player.world);
  const isSure = ++record.drawn >= featured.condition;
  if (isSure) record.drawn -= featured.condition;
  const { reward } = isSure ? featured : player.world.pick(heroes, ({ weight = 0 }) => weight);
  return readGoods(reward)[0].id;
}

const sale = goodsOf(Halls.treasures);
const short = sale.filter(({ sell_type }) => sell_type === SHORT);

/** The sales of treasures and of mystery heroes last until Monday. */
const week = ({ world }: Player) => ({ endTime: nextMonday(world) });
const treasures = (player: Player) => ({
  ...week(player),
  swid: sale.map(({ id }) => id),
  swTime: Object.fromEntries(short.map(({ id }) => [id, nextMonday(player.world)])),
});
const weekly = (fields: (player: Player) => object): HallRules => ({
  begin: fields,
  newDay: (player, record) => void Object.assign(record, fields(player)),
});

export const mysteryFeature = {
  shops: {
    [Halls.curiosities]: {
      sells: (player, { group }) => group === themeOf(player),
      tells: (player) => ({ groupId: themeOf(player) }),
    },
  },
  requests: {
    /** Brings other curiosities, and lets the player buy again what is sold once a day, week or month. */
    WAR_SHENMISHOP: request({}, (player) => {
      useAttempts(player, Attempts.mysteryShop);
      saved(player).refreshed++;
      restockEarly(player, Halls.cabinet);
      restockEarly(player, Halls.curiosities);
    }),
    /** Draws one hero or ten, for dragon coins. */
    WAR_SHOPROLEREWARD: request({ clientParam: oneOf(1, 10) }, (player, { clientParam: count }) => {
      requireOpen(player, Functions.mysteryHeroes);
      const size = count === 1 ? 0 : 1;
      pay(player, some({ dragon_coin: tuned(Tuning.mysteryHeroes[size]) }));
      const drawn = Array.from({ length: count }, () => draw(player));
      for (const hero of drawn) grantQuietly(player, `[hero:${hero}:1]`);
      grant(player, some({ hero_point: tuned(Tuning.mysteryHeroPoints[size]) }));
      countDeed(player, 'recruit', count);
      return drawn;
    }),
    /**
     * The featured hero, how many draws count towards him, and until when he stays. If the player has made enough for
     * him in earlier weeks, he comes with the next draw.
     */
    WAR_SHOPROLECHAX: request({}, (player) => {
      const { id, condition } = featuredIn(player.world);
      return { id, num: Math.min(saved(player).drawn, condition - 1), updateTime: nextMonday(player.world) };
    }),
  },
  halls: { [Halls.treasures]: weekly(treasures), [Halls.mysteryHeroes]: weekly(week) },
  dress: (player) => void grant(player, PURSE),
} satisfies Feature;
