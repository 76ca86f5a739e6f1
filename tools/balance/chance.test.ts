import { expect, test } from 'vitest';
import { idleOf } from '../../content/tables/campaign';
import { halls } from '../../server/activity/calendar';
import { tables } from '../../server/core/tables';
import { goodsOf } from '../../server/shop/sales';
import { HallKinds } from '../../src/config/halls';
import { STEPS_PER_HOUR } from '../../src/mainscene/idle/rules';
import { entriesOf } from './bag';
import { games } from './chance';
import { worthOf } from './worth';

/** The stage of a player after two weeks. */
const STAGE = 420;

test.each(games.filter(({ price }) => price))('$name: a play is worth its price, and little more', (game) => {
  // If a play paid more, players with gold could go on for ever.
  expect(game.worth / game.price!).toBeGreaterThan(1);
  expect(game.worth / game.price!).toBeLessThan(1.35);
  expect(game.gold).toBeLessThan(0.5 * game.price!);
});

test.each(games.filter(({ free }) => free))(
  '$name: the free plays of a day are worth at most three hours of idle rewards',
  (game) => {
    const hours = (game.worth * game.free) / (STEPS_PER_HOUR * worthOf(idleOf(STAGE)));
    expect(hours).toBeGreaterThan(0.05);
    expect(hours).toBeLessThan(3);
  },
);

/**
 * Each play for a ticket gives points, which buy new tickets. The new ones have to be fewer than the player has spent.
 */
test.each([
  ['recruiting', 'hero_point', [105, 107], 10],
  ['asking the sky', 'star_point', [804], 10],
])('%s gives back fewer tickets than it costs', (_, points, tickets, gain) => {
  const rows = tables.shop_list as { price?: string; reward?: string }[];
  const back = rows.flatMap(({ price, reward }) => {
    const [cost] = entriesOf(price ?? '').filter(([coding]) => coding === points);
    const bought = entriesOf(reward ?? '').filter(([coding, id]) => coding === 'item' && tickets.includes(id));
    return cost ? bought.map(([, , count]) => (count * gain) / cost[2]) : [];
  });
  expect(back.length).toBeGreaterThan(0);
  expect(Math.max(...back)).toBeLessThanOrEqual(0.7);
});

test('each prize of the lucky cards is limited in number, and none is gold', () => {
  const kinds: number[] = [HallKinds.cards, HallKinds.moreCards];
  const prizes = halls.all.filter(({ s_type }) => kinds.includes(s_type!)).flatMap(({ id }) => goodsOf(id));
  expect(prizes.length).toBeGreaterThan(0);
  expect(prizes.filter(({ buy_number, reward }) => !buy_number || reward.includes('[gold:'))).toEqual([]);
});
