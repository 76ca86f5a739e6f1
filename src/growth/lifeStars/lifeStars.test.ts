/*
 * Plays the life star window from tap to server and back. `start` prepares a player with known
 * stars, the tests tap parts by name or class, and then they compare the server's records with
 * what the client shows. Random numbers can be set beforehand through `luck`, which all tests
 * share, so a test should queue just as many as it uses up.
 */
import { expect, test } from 'vitest';
import { grant, held } from '../../../server/core/goods';
import { Codes, Refusal } from '../../../server/core/refusal';
import { type LifeStar, lifeStars } from '../../../server/growth/lifeStars';
import { battleValues, lineUp } from '../../../server/player/heroes';
import { fightingOf } from '../../../server/player/strength';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { Items } from '../../config/items';
import { UI_ID_LIFESTAR } from '../../core/constants';
import { TickRow } from '../../widgets/bags/ManyPicker';
import { TabRender } from '../../widgets/TabRender';
import { LifeStarAstrologyPanel } from './LifeStarAstrologyPanel';
import { LifeStarRender } from './LifeStarCells';
import { LifeStarChooseRender } from './LifeStarChoosePanel';
import { LifeStarData } from './LifeStarData';

/**
 * Random numbers that the world hands out next, first in, first out. Once the list is empty, the
 * real ones follow.
 */
const luck: number[] = [];

/** Opens the window of life stars. The player has only stars of these kinds, and no hero wears any. */
async function start(kinds: number[], goods = ''): Promise<Game> {
  const game = await play({
    prepare(player) {
      // Taken out before it is replaced, or the fallback below would call itself.
      const { random } = player.world;
      Object.assign(player.world, { random: () => luck.shift() ?? random() });
      player.dungeonId = 300;
      // Stars that the player has from elsewhere would upset the counts and lists in the tests.
      lifeStars(player).clear();
      // The kinds 301 and 401 become `[star:301:1];[star:401:1]`, and the other goods follow after
      // another semicolon.
      grant(player, [...kinds.map((kind) => `[star:${kind}:1]`), goods].filter(Boolean).join(';'));
    },
  });
  await game.open(UI_ID_LIFESTAR);
  // Takes away the toasts from opening the window, so that a test finds only its own.
  game.toasts();
  return game;
}
const stars = (game: Game): LifeStar[] => [...lifeStars(game.player).values()];
/**
 * Item ids by slot as the server has them, with 0 for an empty slot. `shown` gives the same list
 * from the client's cells, so the two can be compared directly.
 */
const worn = (game: Game) => {
  const [hero] = lineUp(game.player);
  const slots: number[] = Array(6).fill(0);
  for (const star of stars(game)) if (star.belongPid === hero.id) slots[star.position - 1] = star.itemId;
  return slots;
};
const shown = (game: Game) =>
  game
    .findAll(LifeStarRender)
    .slice(0, 6)
    .map(({ data }) => data?.itemId ?? 0);
/**
 * Tabs count from 0. The tests use 1 for levels, 2 for asking the sky and 3 for melting.
 */
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);

test('life stars can be worn, replaced and taken off, and a hero wears one of each kind', async () => {
  const game = await start([301, 401, 302, 1]);
  await game.tap('lifstar2');
  // The best star comes first. Stars without an effect aren't in the list.
  const rows = game.findAll(LifeStarChooseRender);
  expect(rows.map(({ data }) => data.itemId)).toEqual([401, 301, 302]);
  await game.tap(rows[1].btn);
  // `lifstar2` is slot 3, so the star is in the third place.
  expect(worn(game)).toEqual([0, 0, 301, 0, 0, 0]);
  expect(shown(game)).toEqual([0, 0, 301, 0, 0, 0]);

  await game.tap('lifstar0');
  // The first star here is of the kind that the hero wears, and the second is worn already.
  expect(game.findAll(LifeStarChooseRender).map(({ btn }) => btn.visible)).toEqual([false, false, true]);
  await game.tap('closeBtn');
  // The slot is filled now, so this tap chooses its star, and the list opens through `changeBtn`.
  await game.tap('lifstar2');
  await game.tap('changeBtn');
  await game.tap(game.findAll(LifeStarChooseRender)[0].btn);
  expect(worn(game)).toEqual([0, 0, 401, 0, 0, 0]);

  await game.tap('wearBtn');
  // 401 keeps slot 3 and 302 gets the first free one. 301 stays in the bag, because 401 is of the
  // same kind.
  expect(worn(game)).toEqual([302, 0, 401, 0, 0, 0]);
  expect(shown(game)).toEqual([302, 0, 401, 0, 0, 0]);
  await game.tap('takeOffBtn');
  expect(worn(game)).toEqual(Array(6).fill(0));
  expect(shown(game)).toEqual(Array(6).fill(0));
});

test('one tap puts on the best six life stars, and those that stay keep their slots', async () => {
  const game = await start([301, 302, 303, 304, 305, 306]);
  await game.tap('wearBtn');
  grant(game.player, '[star:502:1];[star:407:1];[star:408:1]');
  // The stars were granted directly on the server's player, so the news has to reach the client
  // before the next tap picks among them.
  game.player.world.sendTold();
  await game.pass(300);
  await game.tap('wearBtn');
  // 302, 305 and 306 have made room. Both lists are sorted, as only the first two slots are
  // checked by place.
  expect([...worn(game)].sort()).toEqual([301, 303, 304, 407, 408, 502].sort());
  expect(worn(game)[0]).toBe(301);
  expect(worn(game)[1]).toBe(502);
  expect(shown(game)).toEqual(worn(game));
});

test('a life star gives the power that the window shows, at every level', async () => {
  const game = await start([505], '[stardust:-1:90000]');
  const [hero] = lineUp(game.player);
  const power = () => fightingOf(battleValues(game.player, hero));
  // Measured before the star is worn, so that the difference later is the star's share alone.
  const bare = power();
  await game.tap('wearBtn');
  await tab(game, 1);
  const levels = [];
  // The taps add up: none gives level 1, two more give 21, and three more would give 51 but end at
  // the last level, 50.
  for (const taps of [0, 2, 3]) {
    for (let k = 0; k < taps; k++) {
      await game.tap('raiseTenBtn');
      await game.pass(300);
    }
    const [star] = LifeStarData.instance.list;
    levels.push(star.lv);
    // `getZdl` isn't rounded, so a difference of up to 1 is accepted.
    expect(Math.abs(power() - bare - star.getZdl())).toBeLessThanOrEqual(1);
  }
  expect(levels).toEqual([1, 21, 50]);
  expect(game.texts()).toContain('已达到最高等级');
});

test('raising ten levels of a life star stops when the stardust is used up', async () => {
  const game = await start([301], '[stardust:-1:4]');
  const before = held(game.player, 'stardust') - 4;
  // Sets the stardust to exactly 4, whatever the player had besides. `before` is checked below to
  // make sure that the grant had arrived.
  game.player.resources.stardust = 4;
  await game.tap('wearBtn');
  await tab(game, 1);
  await game.tap('raiseTenBtn');
  // The three levels have cost 1, 1 and 2 stardust.
  expect(stars(game)[0].lv).toBe(4);
  expect(held(game.player, 'stardust')).toBe(0);
  expect(before).toBeGreaterThanOrEqual(0);
  // Clears the toasts so far. The one counted at the end then belongs to the tap without stardust.
  game.toasts();
  await game.pass(300);
  await game.tap('raiseBtn');
  expect(stars(game)[0].lv).toBe(4);
  expect(game.toasts()).toHaveLength(1);
});

test('asking the sky brings a star for a ticket and five for gold, and a toast names each', async () => {
  const game = await start([], some({ starTicket: 1, gold: 1000 }));
  const points = held(game.player, 'star_point');
  const gold = held(game.player, 'gold');
  const tickets = held(game.player, 'item', Items.starTicket);
  await tab(game, 2);
  // Each star uses up two random numbers. This pair leads to 401, and the five stars below need
  // ten numbers.
  luck.push(0.9, 0);
  await game.tap(game.find(LifeStarAstrologyPanel).btn0);
  expect(stars(game).map(({ itemId }) => itemId)).toEqual([401]);
  expect(game.toasts().sort()).toEqual(['获得 星象积分 x10', '获得 清辉燃星 x1']);
  await game.pass(4000);
  luck.push(...Array(5).fill([0.5, 0.2]).flat());
  await game.tap(game.find(LifeStarAstrologyPanel).btn2);
  await tab(game, 0);
  expect(stars(game)).toHaveLength(6);
  // One toast for the points and one for each of the five stars.
  expect(game.toasts()).toHaveLength(6);
  // Ten points for each of the six stars. The ticket has paid for the first star, and the 450 gold
  // for the other five.
  expect(held(game.player, 'star_point') - points).toBe(60);
  expect(gold - held(game.player, 'gold')).toBe(450);
  expect(tickets - held(game.player, 'item', Items.starTicket)).toBe(1);
});

test('asking the sky costs nothing while the bag is full', async () => {
  const game = await start(Array(199).fill(301), '[gold:-1:1000]');
  const gold = held(game.player, 'gold');
  await tab(game, 2);
  await game.tap(game.find(LifeStarAstrologyPanel).btn2);
  expect(game.toasts()).toEqual(['命星背包满了，先分解几颗吧']);
  expect(held(game.player, 'gold') - gold).toBe(0);
  // The order for five is refused as a whole: no gold is taken and no star is added.
  expect(stars(game)).toHaveLength(199);
});

test('poor life stars are offered for melting, and worn ones can’t be melted', async () => {
  const game = await start([301, 302, 303, 501, 1]);
  const [hero] = lineUp(game.player);
  await game.tap('lifstar0');
  await game.tap(game.findAll(LifeStarChooseRender)[1].btn);
  await tab(game, 3);
  const offered = () => LifeStarData.instance.breakList.map((star) => star?.itemId);
  // 301 is missing because the hero wears it, and 501 isn't offered either.
  expect(offered().sort()).toEqual([1, 302, 303]);
  const [last] = LifeStarData.instance.breakList;
  // A tap on a filled place empties it, while a tap on an empty one opens the list to tick stars.
  await game.tap('add0');
  expect(offered()[0]).toBeUndefined();
  // A star that the player ticks fills the empty place at once, and leaves it again.
  await game.tap('add0');
  await game.tap(game.findAll(TickRow).find(({ data }) => data === last)!.box);
  await game.tap('closeBtn');
  expect(LifeStarData.instance.breakList[0]).toBe(last);
  await game.tap('add0');
  const dust = held(game.player, 'stardust');
  await game.tap('breakBtn');
  expect(stars(game).map(({ id }) => id)).toContain(last!.id);
  // Of five stars, two were melted. The worn 301, 501 and the one taken out again are left.
  expect(stars(game)).toHaveLength(3);
  expect(held(game.player, 'stardust') - dust).toBe(20);
  const { id } = stars(game).find(({ belongPid }) => belongPid === hero.id)!;
  // Asks the server's rule directly, since the window doesn't offer a worn star.
  const { worth } = game.player.world.features.find(({ melts }) => melts?.star)!.melts!.star;
  expect(() => worth(game.player, id, false)).toThrow(new Refusal(Codes.missing));
});
