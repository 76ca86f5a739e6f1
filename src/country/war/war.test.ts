/*
 * Plays the country war through the game's own screens: taps go to real buttons, and the checks
 * read labels and CountryWarData. The first test walks through one round, and its helpers depend
 * on their order, since each starts from the stage and the open panels that the one before has
 * left. Console lines move the round from stage to stage, while passing time ends the duels and
 * animations. The other tests open the window directly to check the rankings, the hall, the best
 * countries and the change of season.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { WarPanel } from '../../battle/hud/WarPanel';
import { CountryWarResult } from '../../battle/results/CountryWarResult';
import { sendLine } from '../../console/ConsoleEvents';
import { SCENE_ID_COUNTRY, SCENE_ID_WAR, UI_ID_COUNTRY_WAR } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { DAY, SECOND } from '../../engine/units';
import { CountryPanel } from '../CountryPanel';
import { CountryWarCountryPanel, CountryWarCountryRender } from './CountryWarCountryPanel';
import { CountryWarData } from './CountryWarData';
import { CountryWarGamePanel, CountryWarGameRender } from './CountryWarGamePanel';
import { CountryWarHallRener } from './CountryWarHall';
import { CountryWarHurtPanel, CountryWarHurtRender } from './CountryWarHurtPanel';
import { CountryWarModule } from './CountryWarModule';
import { CountryWarPanel } from './CountryWarPanel';
import { CountryWarPeakRender } from './CountryWarPeakPanel';
import { CountryWarRankPanel, CountryWarRankRender, CountryWarRankRender1 } from './CountryWarRankPanel';
import { CountryWarRewardPanel } from './CountryWarRewardPanel';
import { CountryWarRollPanel } from './CountryWarRollPanel';

test('a player signs up for the country war, watches its fights, and looks at the results', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(SCENE_ID_COUNTRY);
  await game.pass(500);
  const valley = game.find(CountryPanel);
  expect(valley.warDot.visible).toBe(true);
  await game.tap(valley.countryPVPBtn);
  await game.pass(500);
  await signUp(game);
  await changeNumber(game);

  // Ends the sign-up: stage 2 is the wait before the fights, when the button already says "watch"
  // but cannot be pressed.
  sendLine('war|2');
  await game.pass(300);
  const map = game.find(CountryWarPanel);
  expect(map.btn.text).toBe('观战');
  expect(map.btn.enabled).toBe(false);
  await watchMatch(game);

  sendLine('war|4');
  await game.pass(500);
  expect(map.btn.text).toBe('已结束');
  await lookBack(game);
});

/**
 * Needs the sign-up stage and a player who has not signed up. It leaves the player with a number,
 * which changeNumber then replaces.
 */
async function signUp(game: Game): Promise<void> {
  const map = game.find(CountryWarPanel);
  expect(map.btn.text).toBe('报名');
  expect(map.watch0.visible).toBe(false);
  expect(map.timeLb.text).toMatch(/^报名还剩 08:59:/);
  await game.tap(map.country1);
  await game.pass(300);
  expect(game.findAll(CountryWarCountryRender).length).toBeGreaterThan(4);
  game.find(CountryWarCountryPanel).hide();

  // Takes the toasts so far off the list, so that the exact comparison after the tap sees only the
  // new one.
  game.toasts();
  await game.tap(map.btn);
  expect(game.toasts()).toEqual(['报名成功']);
  const { seqNum } = CountryWarData.instance;
  expect(seqNum).toBeGreaterThan(0);
  expect(map.ownNumber.text).toBe(`我的编号 ${seqNum}`);
}

async function changeNumber(game: Game): Promise<void> {
  const war = CountryWarData.instance;
  const map = game.find(CountryWarPanel);
  expect(map.btn.text).toBe('换编号');
  await game.tap(map.btn);
  const roll = game.find(CountryWarRollPanel);
  // The labels count from the right, so they are read as 2, 1, 0. Number drops the leading zeros:
  // "0", "0", "7" gives 7, which can be compared with seqNum.
  const shown = () => Number([2, 1, 0].map((k) => roll[`count${k}`].text).join(''));
  const before = war.seqNum;
  expect(shown()).toBe(before);
  await game.tap(roll.btn);
  // The digits are hidden while the dice roll, which shows that the new number has arrived and
  // differs. The two seconds after this let the effect finish.
  expect(roll.count0.visible).toBe(false);
  await game.pass(2000);
  expect(roll.count0.visible).toBe(true);
  expect(shown()).toBe(war.seqNum);
  expect(war.seqNum).not.toBe(before);
  roll.hide();
}

/** Starts the fights, opens a match, and watches one of its duels until the next one begins. */
async function watchMatch(game: Game): Promise<void> {
  // Expects the map to be open in the waiting stage. Stage 3 enables the button and brings the
  // notice that the war has begun, but no country has a win mark yet.
  const war = CountryWarData.instance;
  const map = game.find(CountryWarPanel);
  sendLine('war|3');
  await game.pass(300);
  expect(map.watch0.visible).toBe(true);
  expect(map.btn.enabled).toBe(true);
  expect(map.win0.visible).toBe(false);
  expect(game.texts()).toContain('国战开始了');
  await game.tap(map.btn);
  await game.pass(300);
  const rows = () => game.findAll(CountryWarGameRender).map(({ btn, icon }) => [btn.visible, icon.visible]);
  // Each pair tells whether the watch button and the result icon of a duel are visible. At first
  // only the running duel can be watched, and neither has a result.
  expect(rows().slice(0, 2)).toEqual([
    [true, false],
    [false, false],
  ]);
  // Duels end as time passes.
  await game.pass(SECOND * Math.ceil((war.fightTeamGroup[0].runTime + war.fightTeamGroup[1].runTime) / SECOND));
  expect(rows()[0]).toEqual([true, true]);

  await game.tap(game.find(CountryWarGamePanel).watchBtn);
  // Moves on in steps of one second and stops as soon as the result appears, since a single long
  // wait could run past it into the next duel. After 200 steps it gives up, and the next line
  // fails.
  for (let k = 0; k < 200 && !game.findAll(CountryWarResult).length; k++) await game.pass(1000);
  expect(game.find(CountryWarResult).nameLb.text).toBe(war.getRole(war.getNowTeamInfo()!.winPid)!.name);
  const duel = war.midIdx;
  await game.pass(5000);
  // The next duel starts without a tap, and the player stays in the battle scene until the exit
  // button is used.
  expect(war.midIdx).toEqual(duel + 1);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_WAR);
  await game.tap(game.find(WarPanel).exitBtn);
  await game.pass(1000);
}

/** Looks at the best player of the match, the last round, and the rewards, after the fights. */
async function lookBack(game: Game): Promise<void> {
  // Expects stage 4, when both matches of the round have their win marks.
  const war = CountryWarData.instance;
  const map = game.find(CountryWarPanel);
  expect(map.win0.visible).toBe(true);
  expect(map.win1.visible).toBe(true);
  await game.tap(map.watch0);
  await game.pass(300);
  // Once the match is over, this same button leads to the damage list, not to a battle.
  await game.tap(game.find(CountryWarGamePanel).watchBtn);
  const [best] = game.findAll(CountryWarHurtRender);
  expect(best.mvp.visible).toBe(true);
  // The first row of the list and the head of the match must name the same best player. The head
  // has a prefix, which is cut off before the comparison.
  expect(best.nameLb.text).toEqual(game.find(CountryWarHurtPanel).mvp.text.replace('最佳 ', ''));
  game.find(CountryWarHurtPanel).hide();
  game.find(CountryWarGamePanel).hide();
  await game.tap(map.leftBtn);
  // The left button goes back one round. There the countries can no longer be tapped, but the
  // matches can still be opened.
  expect(war.showRound).toEqual(war.round - 1);
  expect(map.country0.touchEnabled).toBe(false);
  expect(map.watch1.visible).toBe(true);
  await game.tap(map.fightersBtn);
  // Three rows, because fighters are paid for a win, a loss and a kill; the people's rewards would
  // have two.
  expect(game.find(CountryWarRewardPanel).namedRows.cells).toHaveLength(3);
}

test('the country war has rankings, a hall of fame where likes pay, and a list of the best countries', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_COUNTRY_WAR);
  await game.pass(500);
  const window = game.find(CountryWarModule);
  const { cells } = window.tabList;
  await game.tap(cells[1]);
  await game.pass(500);
  expect(game.findAll(CountryWarRankRender1)).toHaveLength(4);
  expect(game.findAll(CountryWarRankRender).length).toBeGreaterThan(3);

  await game.tap(cells[2]);
  await game.pass(500);
  // Takes the entry in first place; entries without data are skipped by the optional access.
  const [entry] = game.findAll(CountryWarHallRener).filter(({ row }) => row?.rank === 1);
  const likes = Number(entry.btn.text);
  const copper = held(game.player, 'copper');
  game.toasts();
  // Three likes are allowed: the button stays enabled after the first and second and is disabled
  // after the third. Together they pay 60000 copper.
  for (let k = 1; k <= 3; k++) {
    await game.tap(entry.btn);
    expect(Number(entry.btn.text)).toEqual(likes + k);
    expect(entry.btn.enabled).toEqual(k < 3);
  }
  expect(game.toasts()[0]).toBe('点赞成功');
  expect(held(game.player, 'copper') - copper).toBe(60000);

  await game.tap(cells[3]);
  await game.pass(500);
  // Four countries, and below them the player's own once more.
  expect(game.findAll(CountryWarPeakRender)).toHaveLength(5);
});

test('open rankings name the new season as soon as it has begun', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_COUNTRY_WAR);
  await game.tap(game.find(CountryWarModule).tabList.cells[1]);
  await game.pass(500);
  // The page has two headings with a season, so the pattern also asks for the words of the
  // countries' heading.
  const season = () => Number(/第(\d+)赛季 国家榜/.exec(game.texts().join())?.[1]);
  const before = season();
  // A whole week contains one change of season on whatever day the test runs, so the number must
  // grow by exactly one.
  await game.away(7 * DAY);
  await game.pass(5000);
  expect(season()).toBe(before + 1);
});

test('open rankings are empty as soon as a new season has begun', async () => {
  const game = await play({ account: 'veteran' });
  const saturday = new Date();
  // Moves to the Saturday of the current week, with Sunday as day 0: on a Wednesday, 6 - 3 adds
  // three days.
  saturday.setDate(saturday.getDate() + 6 - saturday.getDay());
  // Jumps to ten seconds before midnight, so the panel opens while the old season still has
  // entries.
  await game.away(saturday.setHours(23, 59, 50) - Date.now());
  await game.open(UI_ID_COUNTRY_WAR);
  await game.tap(game.find(CountryWarModule).tabList.cells[1]);
  await game.pass(500);
  // Proves that there was something to clear; otherwise the empty list at the end would show
  // nothing.
  expect(game.find(CountryWarRankPanel).fighters.dataProvider.length).toBeGreaterThan(0);
  // Crosses midnight with the panel open, so the list has to empty itself without being opened
  // again.
  await game.pass(15_000);
  expect(game.find(CountryWarRankPanel).fighters.dataProvider).toHaveLength(0);
});
