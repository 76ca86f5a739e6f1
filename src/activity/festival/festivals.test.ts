/*
 * Plays the festival events from the player's side: each test starts a game with play, acts mainly
 * through taps, and checks both what is on the screen and what the data singletons hold. Most
 * first switch an event on with start, which sends console lines. Waiting is done with game.pass,
 * so the order of taps and passes is part of what is tested. The beach tests also reach into the
 * server's records to set up states that would be slow to play towards. Reward popups are hidden
 * along the way, so that a later check or tap doesn't meet an old one.
 */
import { expect, test } from 'vitest';
import { recordOf } from '../../../server/activity/events';
import { useAttempts } from '../../../server/core/attempts';
import { type Game, play } from '../../../test/game';
import { WarResult } from '../../battle/results/WarResult';
import { Attempts } from '../../config/attempts';
import { HallKinds, Halls } from '../../config/halls';
import { sendLine } from '../../console/ConsoleEvents';
import {
  UI_ID_BACKPACK,
  UI_ID_CHINAHUODONG,
  UI_ID_JIERIHD,
  UI_ID_SUMMERHDONG,
  UI_ID_TIMEHUODONG,
  UI_ID_YEARSHOU,
} from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { UIManager } from '../../core/ui/UIManager';
import { centreOf } from '../../engine/sight';
import { MINUTE, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { ShopDefinition } from '../../shop/tables';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { Milestones } from '../../widgets/events/Milestones';
import { GoodRender2 } from '../../widgets/goods/itemCells';
import { ActivityData } from '../hub/ActivityData';
import { ChinaHdData } from './ChinaHdData';
import { ChinaHdPanel, ChinaRender } from './ChinaHdPanel';
import { ChinaLuckPanel } from './ChinaLuckPanel';
import { ChinaOffPanel } from './ChinaOffPanel';
import { ChinaSaoDangPanle } from './ChinaSaoDangPanle';
import { LuckCard } from './GoodLuckCards';
import { GoodLuckData } from './GoodLuckData';
import { JieRiDrawEvent } from './JieRiEvents';
import { JieRiRBHdData } from './JieRiRBHdData';
import { JieRiRBHdRwEvent } from './JieRiRBHdEvents';
import { SummerHdData } from './SummerHdData';
import { SummerHdPanel1, SummerHdRender } from './SummerHdPanel1';
import { YearShouData } from './YearShouData';
import { YearShouPanel } from './YearShouPanel';

/**
 * Switches a hall's event on and then hands out the goods one at a time. Two goods make three
 * lines and 900 units of waiting.
 */
const start = async (game: Game, hall: number | string, ...goods: string[]) => {
  for (const line of [`event|${hall}`, ...goods.map((one) => `addItem|${one}`)]) {
    sendLine(line);
    await game.pass(300);
  }
  // A popup left by the goods would spoil later checks that no prize is shown yet.
  ShowRwPanel.instance.hide();
};

test('ten cards bring ten prizes, and a paid card can still be turned after a restart', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.luckCards, '[gold:-1:100000]');
  // The number is the second half of the tab key: 7 opens '247.7'.
  await game.open(UI_ID_TIMEHUODONG, 7);
  await game.tap('免费抽一次');
  // The paid card can still be turned after a restart.
  await game.restart();
  await game.open(UI_ID_TIMEHUODONG, 7);
  await game.pass(500);
  // The free draw before the restart already paid for the first card, so round 0 only turns it.
  // Rounds 1 to 9 each buy one, which makes ten.
  for (let turned = 0; turned < 10; turned++) {
    if (turned) await game.tap('再抽一次');
    // Picks any card that still lies face down; those turned in earlier rounds no longer show
    // their back.
    const back = game.findAll(LuckCard).find(({ back }) => back.visible)!;
    await game.tap(back);
    // A player who goes back while the card turns sees the prize, too.
    if (turned === 1) UIManager.instance.hasOtherModule();
    await game.pass(1500);
    // drawNum falls back to 0 once the paid card is turned, and rewardNum counts the prizes, from
    // 1 in round 0 to 10 in round 9.
    expect(GoodLuckData.instance.of(HallKinds.cards)).toMatchObject({ drawNum: 0, rewardNum: turned + 1 });
    expect(ShowRwPanel.instance.parent).toBeTruthy();
    ShowRwPanel.instance.hide();
  }
  // Takes away the earlier toasts, so the exact comparison below sees only the refusal.
  game.toasts();
  await game.tap('再抽一次');
  expect(game.toasts()).toEqual(['奖品已经抽完']);
});

test('cards of an event that has ended disappear with the next tap', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.luckCards);
  await game.open(UI_ID_TIMEHUODONG, 7);
  await game.tap('免费抽一次');
  expect(game.findAll(LuckCard).length).toBe(10);
  // Naming no hall ends the running event. The cards stay on the screen until the tap that
  // follows.
  sendLine('event|');
  await game.pass(300);
  await game.tap(game.findAll(LuckCard)[0]);
  await game.pass(1000);
  expect(game.findAll(LuckCard)).toEqual([]);
});

test('a wheel shows its prize even to players who have left it, and ten spins bring a gift once', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.newYearWheel, '[gold:-1:100000]');
  await game.open(UI_ID_JIERIHD, 0);
  const [prize] = game.findAll(GoodRender2);
  await game.tap(prize);
  expect(game.texts()).toContain(prize.item.name);
  game.find(ShowRewardPanel).hide();
  // Copies the number before the spin; RoleData is read afresh afterwards for the comparison.
  const { gold } = RoleData.instance;
  await game.tap('转1次');
  expect(ActivityData.instance.actList[Halls.newYearWheel]?.useCnt).toBe(1);
  expect(RoleData.instance.gold).toBeLessThan(gold);
  // The wheel is still turning, so the prize must not be given away yet.
  expect(ShowRwPanel.instance.parent).toBeFalsy();
  game.toasts();
  // Leaving the wheel early turns the popup into a toast that names the prize.
  await game.open(UI_ID_BACKPACK);
  await game.pass(500);
  expect(game.toasts()).toEqual([expect.stringMatching(/^获得 .+ x\d+$/)]);
  // Waits out the rest of the spin to prove that the popup doesn't turn up late over the backpack.
  await game.pass(8000);
  expect(ShowRwPanel.instance.parent).toBeFalsy();
  // Sent straight to the controller, because the wheel's window is closed. With the tap above,
  // nine more spins make the ten that the first gift needs.
  const spin = new JieRiDrawEvent({ kind: HallKinds.newYearWheel, hall: Halls.newYearWheel });
  for (let k = 1; k < 10; k++) {
    MvcEventDispatcher.dispatch(UI_ID_JIERIHD, spin);
    await game.pass(300);
  }
  await game.open(UI_ID_JIERIHD, 0);
  await game.pass(9000);
  ShowRwPanel.instance.hide();
  // A function, so that each check reads the current entry and not one kept from before the claim.
  const gifts = () => Object.values(ActivityData.instance.actList[Halls.newYearWheel]?.goodsMap ?? {});
  const [first] = game.find(Milestones).gifts.cells;
  await game.tap(first);
  expect(gifts()).toEqual([1]);
  ShowRwPanel.instance.hide();
  await game.tap(first);
  // The second tap leaves the count at 1: a gift already taken isn't paid again.
  expect(gifts()).toEqual([1]);
});

test('a rebate pays the same gift once a day, and its packs are sold for three days', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.rebates[0], '[gold:-1:10000]');
  await game.open(UI_ID_TIMEHUODONG, 19);
  const [pack] = ShopDefinition.instance.getShopBuyType(Halls.rebates[0]);
  await game.tap('300');
  // Goes past the button, so a second claim is sent on the same day even while the button rests.
  const claim = () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdRwEvent({ pack }));
  for (const day of [1, 2]) {
    await game.tap('领取');
    claim();
    await game.pass(300);
    // Two claims were made today but only one counts: the total is 1 on the first day and 2 on the
    // second.
    expect(JieRiRBHdData.instance.rewardList[pack.id]).toBe(day);
    ShowRwPanel.instance.hide();
    // The button rests until the next day.
    expect(game.texts()).toContain('已领取');
    await game.midnight();
    await game.open(UI_ID_TIMEHUODONG, 19);
  }
  // Packs are sold for three days. The button then says so.
  for (let day = 3; day <= 4; day++) await game.midnight();
  // Four midnights have passed by now, two in the claiming loop and two just above, so the three
  // days of sale are over.
  await game.open(UI_ID_TIMEHUODONG, 19);
  game.toasts();
  await game.tap('800');
  expect(game.toasts()).toEqual(['购买时间已过']);
});

test('crackers drive the beast off, and ten beasts open a chest', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang3:-1:40]');
  await game.open(UI_ID_YEARSHOU, 0);
  expect(YearShouData.instance.hp).toBe(3000);
  await game.tap('烟花');
  const { btn2 } = game.find(YearShouPanel);
  // Reads the stock at each call; a plain constant would stay at the first amount.
  const left = () => RoleData.instance.hd_paozhang3;
  expect(left()).toBe(39);
  // The button rests after a throw and is free again after the pass of 500 below.
  expect(btn2.enabled).toBe(false);
  expect(YearShouData.instance.hp).toBeLessThan(3000);
  await game.pass(500);
  // A finger that leaves the button throws no cracker.
  await game.drag(btn2, { x: 320, y: 300 });
  expect(left()).toBe(39);
  expect(btn2.enabled).toBe(true);
  // Players see a new beast before the next cracker flies.
  while (RoleData.instance.hd_paozhang3) {
    // Holding the button throws cracker after cracker. If a beast fell during the hold, the
    // throwing must have stopped there, so the next beast still has its full 3000. The loop ends
    // when the crackers run out.
    const before = YearShouData.instance.jshNum;
    await game.hold('烟花', 4000);
    if (YearShouData.instance.jshNum > before) expect(YearShouData.instance.hp).toBe(3000);
  }
  await game.tap('烟花');
  expect(game.toasts().at(-1)).toBe('爆竹不够了');
  expect(YearShouData.instance.jshNum).toBeGreaterThanOrEqual(10);
  ShowRwPanel.instance.hide();
  await game.pass(1000);
  const [chest] = game.find(YearShouPanel).boxes.cells;
  // Sorting, which drawing does by itself, puts the chest in front of the runners.
  chest.parent!.sortChildren();
  await game.tap(chest);
  ShowRwPanel.instance.hide();
  chest.parent!.sortChildren();
  await game.tap(chest);
  // The chest was tapped twice, but its id is noted once.
  expect(YearShouData.instance.rewardIds.length).toBe(1);
});

test('the damage of a cracker is not shown over the next window', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang1:-1:3]');
  await game.open(UI_ID_YEARSHOU, 0);
  // The middle part is optional because a hit may be critical: both 伤害 -120 and 伤害 暴击 -240 match.
  const told = () => game.texts().filter((text) => /^伤害 (暴击 )?-\d+$/.test(text));
  await game.tap('小爆竹');
  expect(told()).toHaveLength(1);
  // No time passes between the throw and this tap, so the damage is still on the screen when the
  // window changes.
  await game.tap('背包');
  expect(told()).toEqual([]);
});

test('on a slow connection, no cracker flies at a new beast before the player has seen it', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang3:-1:40]');
  await game.open(UI_ID_YEARSHOU, 0);
  // Set only after the window is open, so just the throws suffer from the slow answers.
  game.device.delay = 400;
  game.toasts();
  while (RoleData.instance.hd_paozhang3) {
    const before = YearShouData.instance.jshNum;
    await game.hold('烟花', 9000);
    // Lets late answers arrive before the beast's health is read.
    await game.pass(1000);
    if (YearShouData.instance.jshNum > before) expect(YearShouData.instance.hp).toBe(3000);
  }
  // This toast would mean that a throw was asked for with no cracker left, as can happen when the
  // client trusts a count that is out of date.
  expect(game.toasts()).not.toContain('材料不足');
});

test('a climber turns a card, fights, and gets slips for the victory and for a sweep', async () => {
  const game = await play({ account: 'day14' });
  await start(game, Halls.climbing);
  await game.open(UI_ID_CHINAHUODONG, 0);
  await game.pass(1500);
  const slips = () => ChinaHdData.instance.hd_gold1;
  const before = slips();
  await game.tap(game.find(ChinaHdPanel).render0.fight);
  await game.tap('img4');
  await game.pass(1000);
  expect(game.findAll(ChinaLuckPanel)).toHaveLength(1);
  // Looks for the result every 500, at most 600 times, so a fight that never ends fails the test
  // instead of hanging it.
  for (let k = 0; k < 600 && !game.findAll(WarResult).length; k++) await game.pass(500);
  expect(game.findAll(ChinaLuckPanel)).toEqual([]);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(2000);
  expect(ChinaHdData.instance.level).toBe(2);
  const won = slips();
  expect(won).toBeGreaterThan(before);
  // The news of the climbed layer has taken no taps. So the first tap after it counts.
  const { btn } = game.find(ChinaHdPanel).render0;
  while (game.findAll(ChinaOffPanel).length) await game.pass(50);
  // Taps the place and not the button, so anything still lying over it would catch the tap.
  await game.tap(centreOf(btn));
  expect(slips()).toBeGreaterThan(won);
  expect(ChinaHdData.instance.triesLeft).toBe(3);
});

test('the news of a climbed layer don’t lie over the next tab', async () => {
  const game = await play({ account: 'day14' });
  await game.open(UI_ID_CHINAHUODONG, 0);
  // Shown directly, which spares the test a whole fight.
  ChinaOffPanel.instance.show(6, 7);
  await game.pass(500);
  expect(game.findAll(ChinaOffPanel)).toHaveLength(1);
  await game.tap('福签兑换');
  expect(game.findAll(ChinaOffPanel)).toEqual([]);
});

test('the hill shows five layers at a time, and players can sweep the last one below them if it is in view', async () => {
  const game = await play({ account: 'day14' });
  // Each row holds the layer to climb, the first layer shown and those that can be swept. Layer 5
  // belongs to 1 to 5, so 4 can be swept. Layer 6 opens the group 6 to 10, and 5 is out of view.
  // At 7, layer 6 can be swept.
  for (const [layer, first, swept] of [
    [5, 1, [4]],
    [6, 6, []],
    [7, 6, [6]],
  ] as const) {
    sendLine(`hill|${layer}`);
    await game.open(UI_ID_CHINAHUODONG, 0);
    await game.pass(1500);
    const shown = game.findAll(ChinaRender);
    expect(shown[0].data).toBe(first);
    expect(shown.filter(({ btn }) => btn.visible).map(({ data }) => data)).toEqual(swept);
    expect(shown.filter(({ fight }) => fight.visible).map(({ data }) => data)).toEqual([layer]);
  }
  // The game is still at layer 7 from the last row, so this is the button of layer 6.
  await game.tap(game.findAll(ChinaRender).find(({ btn }) => btn.visible)!.btn);
  await game.pass(1000);
  // All further taps can be in the same place.
  const { sweepBtn } = game.find(ChinaSaoDangPanle);
  const place = centreOf(sweepBtn);
  while (!sweepBtn.refuses) await game.tap(place);
  expect(ChinaHdData.instance.triesLeft).toBe(0);
});

test('a card of the hill that the server has refused lies face down again, and the popup can be left', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.climbing);
  await game.open(UI_ID_CHINAHUODONG, 0);
  await game.pass(1500);
  await game.tap(game.find(ChinaHdPanel).render0.fight);
  const panel = game.find(ChinaLuckPanel);
  // Every request is refused from here until the function is replaced, which must happen before
  // the later steps need the server again.
  game.device.refuse = () => 7;
  await game.tap('img4');
  await game.pass(1000);
  game.device.refuse = () => undefined;
  expect(panel.img4.source).toContain('.back');
  await game.tap(panel.btn);
  expect(game.findAll(ChinaLuckPanel)).toEqual([]);
  // The feast ends while the player looks at the hill.
  await start(game, '');
  expect(game.findAll(ChinaHdPanel)).toHaveLength(1);
});

test('new guests of the beach replace the old ones in every lane', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.beach);
  await game.open(UI_ID_SUMMERHDONG, 0);
  // Places five apart share a lane: 1, 6 and 11 all give 0, and 5 gives 4. Sorting makes the order
  // in the list irrelevant.
  const lanes = () => SummerHdData.instance.list.map(({ location }) => (location - 1) % 5).sort();
  expect(lanes()).toEqual([0, 1, 2, 3, 4]);
  // A copy, in case the list itself is changed. The guests are later compared as objects, so a new
  // guest at an old place counts as new.
  const before = [...SummerHdData.instance.list];
  await game.pass(MINUTE);
  expect(lanes()).toEqual([0, 1, 2, 3, 4]);
  expect(SummerHdData.instance.list.filter((guest) => before.includes(guest))).toEqual([]);
});

test('caught guests of the beach leave a token, chests open once, and new guests can be called for gold', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.beach, '[gold:-1:1000]');
  const [LEFT, CHEST] = [11, 9];
  const endTime = Date.now() + 1_000_000;
  // Put into the server's record before the window opens, so that the chest comes with the first
  // view of the beach.
  recordOf<{ guests: object[] }>(game.player, Halls.beach)!.guests.push({ groupID: CHEST, location: LEFT, endTime });
  await game.open(UI_ID_SUMMERHDONG, 0);
  const its = SummerHdData.instance;
  const chest = game.findAll(SummerHdRender).find(({ guest }) => guest.location === LEFT)!;
  chest.parent!.sortChildren();
  await game.tap(chest);
  expect(its.hd_item2).toBe(3);
  expect(its.list.filter(({ location }) => location === LEFT)).toEqual([]);
  ShowRwPanel.instance.hide();

  // Read after the chest is opened, so that only the call for new guests can explain the loss.
  const gold = RoleData.instance.gold;
  await game.tap('换一批');
  await game.tap('确定');
  const { refreshBtn } = game.find(SummerHdPanel1);
  expect(RoleData.instance.gold).toBeLessThan(gold);
  expect(refreshBtn.enabled).toBe(false);
  await game.pass(4000);
  expect(refreshBtn.enabled).toBe(true);

  const [runner] = game.findAll(SummerHdRender);
  await game.tap(centreOf(runner));
  for (let k = 0; k < 600 && !game.findAll(WarResult).length; k++) await game.pass(500);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(2000);
  expect(its.hd_zhuanpan).toBe(1);
  // Only the fight has used up a try; the chest and the new guests cost none of the three.
  expect(game.texts()).toEqual(expect.arrayContaining(['剩余次数 2/3']));
});

test('runners go on when a try has come back', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.beach);
  useAttempts(game.player, Attempts.summer);
  // Counted on the server's own clock. The try comes back after 5 seconds, well within the 7 that
  // pass below.
  recordOf<{ restAt: number }>(game.player, Halls.beach)!.restAt = game.player.world.now() + 5 * SECOND;
  await game.open(UI_ID_SUMMERHDONG, 0);
  expect(game.texts()).toContain('剩余次数 2/3');
  const runners = [...SummerHdData.instance.list];
  await game.pass(7 * SECOND);
  expect(game.texts()).toContain('剩余次数 3/3');
  // Some runners may leave by themselves in that time, so not all need to remain. A beach built
  // anew would keep none of these objects.
  expect(SummerHdData.instance.list.filter((guest) => runners.includes(guest)).length).toBeGreaterThan(3);
});
