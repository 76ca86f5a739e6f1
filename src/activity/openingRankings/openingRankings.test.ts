/*
 * Checks the opening rankings in two ways. The first three tests play a game with a prepared
 * account, tap through the window and read the texts on the screen; they move the clock with
 * `pass` and `away`, so each step builds on the time reached before. The last two skip the window:
 * they set small tables, the clock and the opening time, and ask `HDRankingData` directly.
 */
import { expect, test } from 'vitest';
import { timeAt } from '../../../test/days';
import { play } from '../../../test/game';
import { setTables } from '../../../test/tables';
import { Touches } from '../../../test/touch';
import { SCENE_ID_MAIN, UI_ID_EMAIL, UI_ID_HDRANKING } from '../../core/constants';
import { ServerClock } from '../../core/time/ServerClock';
import { Label } from '../../engine/label';
import { forgetSingles } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { DAY, MINUTE, SECOND } from '../../engine/units';
import { TopIconData } from '../../mainscene/TopIconData';
import { RoleData } from '../../player/RoleData';
import { PictureTab } from '../../widgets/PictureTab';
import { HDRankingData } from './HDRankingData';
import { HDRankingModule } from './HDRankingModule';
import { HDRankingPanle } from './HDRankingPanle';

const hasIcon = () => TopIconData.instance.list1.some(({ id }) => id === 3);

test('opening rankings show the player’s place, end one after the other, and pay by letter', async () => {
  const game = await play({ account: 'veteran' });
  expect(hasIcon()).toBe(true);
  await game.open(UI_ID_HDRANKING);
  const window = game.find(HDRankingModule);
  const data = HDRankingData.instance;
  const tabs = () => window.tabs.dataProvider.source.map(({ name }) => name);
  expect(tabs()).toEqual(['等级榜', '征程榜', '英雄榜', '装备榜', '高塔榜', '竞技榜', '战力榜']);
  // Finds the tab by name each time, since the order changes when a ranking ends. The bar is
  // scrolled to the tab before the tap.
  const choose = async (board: string) => {
    const tab = window.tabs.cellsOf(PictureTab).find(({ data }) => data.name === board)!;
    window.bar.scrollH = tab.x;
    await game.pass(100);
    await game.tap(tab);
  };
  for (const tab of tabs()) {
    await choose(tab);
    const { list, myPaiMing } = data;
    expect(list.length, tab).toBeGreaterThanOrEqual(100);
    // Ranks have to rise from row to row but may leave gaps: 1, 2, 4 passes and 1, 2, 2 fails. The
    // first row is compared with 0.
    expect(
      list.every(({ rank, value }, k) => rank > (list[k - 1]?.rank ?? 0) && value > 0),
      tab,
    ).toBe(true);
    // This account is stronger than most, so it has a good place in each ranking.
    expect(myPaiMing, tab).toBeGreaterThan(0);
    expect(myPaiMing, tab).toBeLessThan(100);
  }
  await game.tap(game.findAll(Label).find(({ text }) => text === '查看排行')!);
  expect(game.find(HDRankingPanle).title.text).toBe('战力榜排行');
  expect(game.texts()).toContain(`我的名次：${data.myPaiMing}`);
  HDRankingPanle.instance.hide();

  // The first ranking ends while the player looks at it. Its last places stay, and bring their rewards.
  await game.away(timeAt('24:00') - Date.now() - MINUTE);
  await game.open(UI_ID_HDRANKING);
  const place = data.myPaiMing;
  // The clock stands about one minute before midnight, so 62 seconds carry it just into the next
  // day.
  await game.pass(62_000);
  expect(tabs()[0]).toBe('征程榜');
  expect(tabs().at(-1)).toBe('等级榜');
  await choose('等级榜');
  expect(game.texts()).toEqual(expect.arrayContaining(['等级榜', '已结束']));
  expect(data.myPaiMing).toBe(place);
  // The countdown of the last ranking has stopped, too.
  await game.pass(2000);
  expect(game.texts().filter((text) => /\d:\d\d$/.test(text))).toEqual([]);
  await game.open(UI_ID_EMAIL);
  expect(game.texts()).toContain('冲榜奖励');
  expect(game.texts().join()).toMatch(new RegExp(`等级榜.*第【?${place}】?名`));

  await game.away(7 * DAY);
  await game.open(SCENE_ID_MAIN);
  await game.pass(35_000);
  expect(hasIcon()).toBe(false);
});

test('who begins in the midst of the first days finds ended rankings as they were, without new prizes', async () => {
  const game = await play({ account: 'day7' });
  await game.open(UI_ID_HDRANKING);
  const tabs = game.find(HDRankingModule).tabs.cellsOf(PictureTab);
  for (const tab of tabs.slice(1, 4)) {
    await game.tap(tab);
    const { list, myPaiMing } = HDRankingData.instance;
    expect(myPaiMing, tab.data.name).toBeGreaterThan(3);
    // Scores may be equal but must not rise down the list; the first is compared with infinity.
    expect(list.every(({ value }, k) => value <= (list[k - 1]?.value ?? Number.POSITIVE_INFINITY))).toBe(true);
  }
  await game.open(UI_ID_EMAIL);
  expect(game.texts()).not.toContain('冲榜奖励');
});

test('after quick taps on two rankings, the second one is shown', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_HDRANKING);
  // The first tab is left out because it is already chosen, and a tap on it would ask nothing.
  const [, second, third] = game.find(HDRankingModule).tabs.cellsOf(PictureTab);
  const touches = new Touches(Stage.instance);
  await game.pass(400);
  for (const tab of [second, third]) {
    touches.tap(game.placeOf(tab)!);
    await game.pass(50);
  }
  await game.pass(500);
  // The intro comes from the chosen board and the scores from the server's reply, so both together
  // show that neither stayed with the second tab.
  expect(game.texts()).toContain('最强英雄的战力决定名次。');
  expect(HDRankingData.instance.list[0].value).toBeGreaterThan(100_000);
});

// Each case gives the server's day, then the days and `sort` of A and of B, then the expected
// order. On day 2, a ranking for days 5 to 7 goes before one that ends on day 3, but after one
// that lasts until day 9.
test.each([
  ['running ones by their number', 2, ['1,3', 2], ['1,7', 1], 'BA'],
  ['running ones before ended ones', 4, ['1,3', 1], ['4,5', 2], 'BA'],
  ['future ones before one that ends tomorrow', 2, ['1,3', 1], ['5,7', 2], 'BA'],
  ['one that lasts longer before future ones', 2, ['1,9', 2], ['5,7', 1], 'AB'],
  ['future ones by their number', 2, ['4,5', 2], ['5,7', 1], 'BA'],
] as const)('order of the rankings: %s', (_, day, [a, sortA], [b, sortB], order) => {
  forgetSingles();
  setTables({
    hd_ranking: [
      { id: 101, name: 'A', day: a, sort: sortA },
      { id: 102, name: 'B', day: b, sort: sortB },
    ],
  });
  const opening = timeAt('2026-01-05 09:00');
  // Day 1 is the opening day itself, so day 2 adds one `DAY`. The clock counts milliseconds, the
  // opening time seconds.
  ServerClock.instance.mvcTime = opening + (day - 1) * DAY;
  RoleData.instance.oppenServerTime = opening / SECOND;
  const boards = HDRankingData.instance.panfuan();
  expect(boards.map(({ name }) => name).join('')).toBe(order);
});

test('a ranking ends with its last day, and each place gets the prize whose range includes it', () => {
  forgetSingles();
  setTables({
    hd_ranking: [{ id: 101, day: '2,3' }],
    hd_ranking_reward: [
      { id: 1, ranking_id: 101, condition: '1,1', reward: 'gold' },
      { id: 2, ranking_id: 101, condition: '2,5', reward: 'silver' },
    ],
  });
  const rankings = HDRankingData.instance;
  const [board] = rankings.panfuan();
  const midnight = timeAt('2026-01-05 00:00');
  RoleData.instance.oppenServerTime = midnight / SECOND;
  // These are the noons of days 1 to 4. The ranking runs on days 2 and 3 and so ends 3 days after
  // the first midnight: at 1.5 there are 1.5 days left, at 2.5 half a day, and outside its days
  // the result is -1.
  const left = [0.5, 1.5, 2.5, 3.5].map((days) => {
    ServerClock.instance.mvcTime = midnight + days * DAY;
    return rankings.getTime(board);
  });
  expect(left).toEqual([-1, (1.5 * DAY) / SECOND, (0.5 * DAY) / SECOND, -1]);
  // Both ends of a range count: places 2 and 5 get silver, and 6 lies past the last range.
  expect([1, 2, 5, 6].map((place) => rankings.getPaiMingReward(board, place))).toEqual([
    'gold',
    'silver',
    'silver',
    '',
  ]);
});
