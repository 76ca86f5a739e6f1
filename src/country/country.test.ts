/*
 * Plays the country's screens from start to end in a simulated game: daily gift, jobs, happenings,
 * gifts of goods, shop and trial. The tests tap what a player would tap, then compare the views
 * with what held() finds for the player on the server's side. start() and meet() bring the game to
 * the point where a test begins, and the tests pass time explicitly. The last test checks a
 * calculation of CountryData without using the views.
 */
import { expect, test } from 'vitest';
import { held } from '../../server/core/goods';
import { leaveFight } from '../../test/fights';
import { type Game, play } from '../../test/game';
import { some } from '../../test/goods';
import { Items } from '../config/items';
import { sendLine } from '../console/ConsoleEvents';
import { SCENE_ID_COUNTRY, SCENE_ID_HOME, UI_ID_COUNTRY_SHOP, UI_ID_COUNTRY_TRIAL } from '../core/constants';
import { SceneManager } from '../core/ui/SceneManager';
import { HOUR } from '../engine/units';
import { Alert } from '../widgets/dialogs/Alert';
import { BuyTimesPanel } from '../widgets/dialogs/BuyTimesPanel';
import { MaoXianBuyPanel } from '../widgets/dialogs/MaoXianBuyPanel';
import { ShopUsePanel } from '../widgets/dialogs/ShopUsePanel';
import { ShowRwPanel } from '../widgets/dialogs/ShowRwPanel';
import { RankPop } from '../widgets/ranks/RankPop';
import { CountryData, goalOf } from './CountryData';
import { CountryEvent1Panel, CountryEventNumRender } from './CountryEvent1Panel';
import { CountryEvent2Panel } from './CountryEvent2Panel';
import { CountryEventRender } from './CountryEventRender';
import { CountryGXPanel, CountryGXRender, CountryGXRender1, CountryGXRender2 } from './CountryGXPanel';
import { CountryPanel } from './CountryPanel';
import { CountryPanel1 } from './CountryPanel1';
import { CountryShopModule, CountryShopRender } from './CountryShopModule';
import { CountryTrialModule } from './CountryTrialModule';
import { CountryTrialRender, CountryTrialStageRender } from './CountryTrialRender';
import { CountryUsePanl } from './CountryUsePanl';
import { CountryWork1Panel } from './CountryWork1Panel';
import { CountryWork2Panel } from './CountryWork2Panel';
import { CountryWorkRender } from './CountryWorkRender';

/**
 * Each test begins with this: a game with the veteran account, on the country screen, after a
 * second for things to settle.
 */
async function start(): Promise<Game> {
  const game = await play({ account: 'veteran' });
  await game.open(SCENE_ID_COUNTRY);
  await game.pass(1000);
  return game;
}
const jobs = (game: Game) => game.findAll(CountryWorkRender);
/** The time on a job's card, if the job runs, and whether the card has a red dot. */
const stateOf = ({ clock, timeLb, note }: CountryWorkRender) => [clock.visible && timeLb.text, note.visible];

/** Starts a happening, and taps its pin on the map. */
async function meet(game: Game, row: number): Promise<number> {
  // The happening is started by a console command with its row number, so the test doesn't depend
  // on chance.
  sendLine(`happen|${row}`);
  // Until the notice in the corner is gone, it may lie over the pin.
  await game.pass(5000);
  // Takes the last match, in case an older pin has the same row.
  const pin = game.findAll(CountryEventRender).findLast(({ data }) => data.eventId === row)!;
  await game.tap(pin);
  // The place on the map is what getInfo() takes, so callers can check later that the happening is
  // gone.
  return pin.data.pos;
}

test('the country has a daily gift, and its jobs go on while another screen is shown', async () => {
  const game = await start();
  await takeGift(game);
  await beginJobs(game);

  await game.tap(game.find(CountryPanel).parent!.getChildByLabel('backBtn', true) as never);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_HOME);
  // Exactly the length of the job that beginJobs() started, so the job is done on return.
  await game.away(2 * HOUR);
  // The client asks for the server's time only now and then.
  await game.pass(35_000);
  expect(CountryData.instance.playerWorkMap[1]?.state).toBe(2);
  await game.open(SCENE_ID_COUNTRY);
  await game.pass(500);
  expect(stateOf(jobs(game)[0])).toEqual([false, true]);
  // The count before the tap, so that the next check measures just the pay of this job.
  const lotus = held(game.player, 'item', Items.snowLotus);
  await game.tap(jobs(game)[0]);
  expect(held(game.player, 'item', Items.snowLotus) - lotus).toBe(4);
  // The red dot is still there after the pay has been taken, while the clock stays hidden.
  expect(stateOf(jobs(game)[0])).toEqual([false, true]);
});

async function takeGift(game: Game): Promise<void> {
  const devote = held(game.player, 'devote');
  const valley = game.find(CountryPanel);
  await game.tap(valley.greeter);
  expect(held(game.player, 'devote')).toBeGreaterThan(devote);
  expect(valley.giftDot.visible).toBe(false);
  await game.tap('确定');
  // The second tap checks that the gift can't be taken twice on one day: it brings a message and
  // no reward.
  await game.tap(valley.greeter);
  expect(game.toasts()).toEqual(['这份奖励已经领过了']);
}

/** Begins a job, buys points, and checks the price of another job and of an early end. */
async function beginJobs(game: Game): Promise<void> {
  const figures = game.find(CountryPanel1);
  await game.tap(figures.render0);
  await game.tap(game.find(CountryWork1Panel).btn);
  expect(stateOf(jobs(game)[0])).toEqual(['采药：02:00:00', false]);
  // The job costs 10 points, so 100 become 90. The purchase below adds 20 and may pass the usual
  // maximum, which gives 110/100.
  expect(figures.workPoints.text).toBe('工分：90/100');
  expect(held(game.player, 'work')).toBe(90);
  await game.tap(figures.addBtn);
  await game.tap(game.find(MaoXianBuyPanel).buyBtn);
  expect(figures.workPoints.text).toBe('工分：110/100');
  expect(held(game.player, 'work')).toBe(110);
  // A second job at the same time costs gold.
  await game.tap(figures.render1);
  await game.tap(game.find(CountryWork1Panel).btn);
  expect(game.find(Alert).txt.text).toBe('同时再做一份2小时的工，要花费40元宝，开工吗？');
  // Refused on purpose, so the first job stays the only one and the steps after this can rely on
  // it.
  await game.tap(game.find(Alert).cancelBtn);
  await game.tap(figures.render0);
  expect(game.find(CountryWork2Panel).btn.text).toBe('提前收工');
  expect(game.find(CountryWork2Panel).rewards.cells).toHaveLength(4);
  // Closed without touching its button. The job has to go on, because the calling test waits for
  // its end.
  game.find(CountryWork2Panel).hide();
}

test('only right answers are paid, offers cost gold, and a fight leads back to the map', async () => {
  const game = await start();
  await meet(game, 6);
  const question = game.find(CountryEvent1Panel);
  // The clock goes on when the server has sent the country's state again.
  const { text } = question.time;
  // Asks for the country's state, so that the clock is redrawn within the two seconds that follow.
  CountryData.instance.reqNum();
  await game.pass(2000);
  expect(question.time.text).not.toBe(text);
  await game.tap(question.btn);
  // Without a chosen answer, the button brings a message and the question stays open.
  expect(game.toasts().at(-1)).toBe('先选一个答案');
  await game.tap(game.findAll(CountryEventNumRender)[1]);
  await game.tap(question.btn);
  // The second answer was tapped and is wrong, so it is marked as such and the first is marked as
  // the right one. The other two have no mark.
  expect(game.findAll(CountryEventNumRender).map(({ data }) => data.mark)).toEqual([
    'meant',
    'wrong',
    undefined,
    undefined,
  ]);
  await game.pass(2000);
  // After a wrong answer the popup closes by itself within these two seconds, and no reward
  // appears.
  expect(game.findAll(CountryEvent1Panel)).toEqual([]);
  expect(game.texts()).not.toContain('获得奖励');

  await meet(game, 7);
  // For this question the second answer is the right one.
  await game.tap(game.findAll(CountryEventNumRender)[1]);
  await game.tap(game.find(CountryEvent1Panel).btn);
  // The popup can be closed before the pay has come.
  await game.tap(game.find(CountryEvent1Panel).closeBtn);
  expect(game.texts()).toContain('获得奖励');
  await game.tap('确定');

  const offer = await meet(game, 15);
  const gold = held(game.player, 'gold');
  await game.tap('买下');
  expect(gold - held(game.player, 'gold')).toBe(30);
  expect(game.findAll(CountryEvent2Panel)).toEqual([]);
  await game.tap('确定');
  // Once bought, the offer is gone from the country's list. The same is checked for the fight
  // below, after the return to the map.
  expect(CountryData.instance.getInfo(offer)).toBeUndefined();

  const fight = await meet(game, 1);
  await game.tap('出战');
  await leaveFight(game);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_COUNTRY);
  expect(CountryData.instance.getInfo(fight)).toBeUndefined();
});

test('goods can be given to the country one kind at a time or all together, and raise its trade', async () => {
  const game = await start();
  sendLine(`addItem|${some({ angelica: 150, snowLotus: 5 })}`);
  await game.tap(game.find(CountryPanel1).giveBtn);
  await game.pass(500);
  // The rows come in the order of the trades: medicine is first, and fish is second with 2 as its
  // data.
  const [medicine, fish] = game.findAll(CountryGXRender);
  const before = medicine.hp.value;
  await game.tap(game.findAll(CountryGXRender1)[0]);
  const popup = game.find(CountryUsePanl);
  // 150 are owned, but one gift is limited to 99. The tap on plus therefore changes nothing, and
  // the tap on minus leads to 98.
  expect(popup.numLb.text).toBe('99');
  await game.tap(popup.moreBtn);
  await game.tap(popup.lessBtn);
  expect(popup.numLb.text).toBe('98');
  await game.tap(popup.useBtn);
  // 150 less 98 leaves 52. The bar has to rise by at least 980, which is 10 for each piece.
  expect(held(game.player, 'item', Items.angelica)).toBe(52);
  expect(medicine.hp.value - before).toBeGreaterThanOrEqual(980);
  // The button of the row gives everything that fits the trade, here the 52 angelica and the 5
  // snow lotus together.
  await game.tap(medicine.btn);
  expect(held(game.player, 'item', Items.angelica)).toBe(0);
  expect(held(game.player, 'item', Items.snowLotus)).toBe(0);
  // Empties the list of messages, so the next check sees just the one that the tap below brings.
  game.toasts();
  await game.tap(medicine.btn);
  expect(game.toasts()).toEqual(['材料不足']);
  expect(fish.data).toBe(2);

  const [chest] = game.findAll(CountryGXRender2);
  expect(chest.linq.visible).toBe(false);
  // The first chest can be taken, and then shows its mark. The fifth can't be taken yet, so a tap
  // opens the preview.
  await game.tap(chest);
  expect(chest.linq.visible).toBe(true);
  await game.tap(game.findAll(CountryGXRender2)[4]);
  expect(game.texts()).toContain('奖励预览');
  await game.tap(ShowRwPanel.instance.btn1);
  await game.pass(500);
  expect(game.texts()).not.toContain('奖励预览');
  await game.tap(game.find(CountryGXPanel).btnBox0);
  expect(game.texts()).toContain('奖励预览');
  expect(game.find(CountryGXPanel).honour.text).toMatch(/^荣誉：[1-9]/);
});

test('the country’s shop refuses goods above the country’s level, and marks those that are sold out', async () => {
  const game = await start();
  await game.open(UI_ID_COUNTRY_SHOP);
  await game.pass(300);
  const window = game.find(CountryShopModule);
  const rows = () => window.list.cellsOf(CountryShopRender);
  // True for goods whose level is above the country's. Sorting puts false before true, so an
  // unchanged order proves that these goods stand at the end.
  const late = rows().map(({ data }) => data.group > CountryData.instance.countrylv);
  expect(late).toEqual(late.toSorted((a, b) => Number(a) - Number(b)));
  expect(late.at(-1)).toBe(true);
  const devote = held(game.player, 'devote');
  // Scrolls far past the end, so that the last row has a cell that can be tapped.
  window.bar.scrollV = 9999;
  await game.tap(rows().at(-1)!.btn);
  await game.tap(game.find(ShopUsePanel).btn);
  expect(game.toasts()).toEqual(['国家等级还不够']);
  // The refusal must not cost anything.
  expect(held(game.player, 'devote')).toBe(devote);
  window.bar.scrollV = 0;
  const [first] = rows();
  await game.tap(first.btn);
  // The count starts at 1, so nine taps make 10, the daily limit. At 100 each, that costs 1000.
  for (let k = 0; k < 9; k++) await game.tap(game.find(ShopUsePanel).stepper.addBtn);
  await game.tap(game.find(ShopUsePanel).btn);
  expect(devote - held(game.player, 'devote')).toBe(1000);
  expect([first.btn.text, first.btn.enabled, first.limitLb.text]).toEqual(['已售罄', false, '今日已购：10/10']);
});

test('the trial pays for beaten foes, returns to its present chapter, and closes for half an hour on Mondays', async () => {
  const game = await start();
  await game.open(UI_ID_COUNTRY_TRIAL);
  await game.pass(300);
  const window = game.find(CountryTrialModule);
  expect(window.count.text).toBe('今日剩余：5/5');
  expect(window.health.text).toBe('100%');
  expect(window.rewardBtn.enabled).toBe(false);
  await game.tap(game.findAll(CountryTrialRender)[0]);
  await leaveFight(game);
  const [first] = game.findAll(CountryTrialRender);
  expect(first.beat.visible).toBe(true);
  expect(window.count.text).toBe('今日剩余：4/5');
  const gold = held(game.player, 'gold');
  await game.tap(first.reward);
  expect(held(game.player, 'gold')).toBeGreaterThan(gold);
  await game.tap('确定');
  expect(first.reward.box.source).toBe('ui_json.ui_box3s1');

  // Index of the chapter on show, or -1 if none is marked.
  const shown = () => window.chapters.cellsOf(CountryTrialStageRender).findIndex(({ data }) => data.isShown);
  const present = shown();
  // The test needs an earlier chapter to go back to, so the present one can't be the first.
  expect(present).toBeGreaterThan(0);
  await game.tap(window.chapters.cells[present - 1]);
  expect(shown()).toBe(present - 1);
  await game.tap(window.addBtn);
  await game.tap(game.find(BuyTimesPanel).buyBtn);
  // Buying attempts leads the window from the earlier chapter back to the present one.
  expect(shown()).toBe(present);

  const now = new Date();
  // Goes to 00:05 on a coming Monday. setHours() takes hours beyond 24 and moves the date on: on a
  // Wednesday, getDay() is 3, so 24 × 5 hours after midnight is Monday. The result is a timestamp,
  // and now stays unchanged because a copy is altered.
  await game.away(new Date(now).setHours(24 * (8 - now.getDay()), 5, 0, 0) - now.getTime());
  await game.pass(35_000);
  await game.tap('排行');
  // At five past midnight the trial is closed. The tap on the ranking closes the window instead of
  // opening the ranking, and a message names half past twelve as the opening time.
  expect(game.findAll(CountryTrialModule)).toEqual([]);
  expect(game.findAll(RankPop)).toEqual([]);
  await game.pass(100);
  expect(game.toasts()).toContain('试炼正在重新布置，零点三十分开放');
});

test('the client can handle a trade whose level is higher than any in the tables', async () => {
  await start();
  const country = CountryData.instance;
  const levels = { medicineLv: 1, fishLv: 1, woodExp: 7 };
  // Object.assign() changes the shared CountryData and returns it, so the method can be called on
  // the result. Each call replaces the levels set by the call before.
  const ahead = (woodLv: number) => Object.assign(country, levels, { woodLv }).getWorkJyan(3);
  expect(ahead(1)).toEqual({ exp: 7, base: 1 });
  // Wood is two levels above the other trades, so the goals of levels 2 and 3 are added to the 7
  // points of experience. The base stays at 1, the level of the others.
  expect(ahead(3)).toEqual({ exp: 7 + goalOf(2) + goalOf(3), base: 1 });
  // At this size, adding 1 to a number doesn't change it, so a loop that counts up to the level
  // one by one would never end. The check passes only if the call returns with a larger sum.
  expect(ahead(1e300).exp).toBeGreaterThan(ahead(3).exp);
});
