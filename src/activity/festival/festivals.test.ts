import { expect, test } from 'vitest';
import { returnOf } from '../../../server/activity/calendar';
import { recordOf } from '../../../server/activity/events';
import { countAttempts } from '../../../server/core/attempts';
import { held, pay } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { WarResult } from '../../battle/results/WarResult';
import { WarScene } from '../../battle/WarScene';
import { Attempts } from '../../config/attempts';
import { HallKinds, Halls } from '../../config/halls';
import { Items } from '../../config/items';
import { sendLine } from '../../console/ConsoleEvents';
import { MovieClip } from '../../core/anim/MovieClip';
import {
  UI_ID_BACKPACK,
  UI_ID_CHINAHUODONG,
  UI_ID_HUODONG,
  UI_ID_JIERIHD,
  UI_ID_SUMMERHDONG,
  UI_ID_TIMEHUODONG,
  UI_ID_YEARSHOU,
} from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { UIManager } from '../../core/ui/UIManager';
import { centreOf } from '../../engine/sight';
import { DAY, HOUR, MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { RecruitDrawPanel } from '../../player/recruit/RecruitDrawPanel';
import { ShopDefinition } from '../../shop/tables';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { Milestones } from '../../widgets/events/Milestones';
import { BarterRow, isAffordable, SaleRow } from '../../widgets/events/SaleRow';
import { GoodRender2 } from '../../widgets/goods/itemCells';
import { PictureTab } from '../../widgets/PictureTab';
import { ActivityData } from '../hub/ActivityData';
import { Huodong2 } from '../hub/LuckyRing';
import { noteOf, offered } from '../hub/OfferedData';
import { ChinaHdData } from './ChinaHdData';
import { ChinaHdPanel, ChinaRender } from './ChinaHdPanel';
import { ChinaLuckPanel } from './ChinaLuckPanel';
import { ChinaOffPanel } from './ChinaOffPanel';
import { ChinaSaoDangPanle } from './ChinaSaoDangPanle';
import { LuckCard } from './GoodLuckCards';
import { GoodLuckData } from './GoodLuckData';
import { JieRiDrawEvent } from './JieRiEvents';
import { JieRiHd1 } from './JieRiHd1';
import { JieRiHd2 } from './JieRiHd2';
import { JieRiRBHdData } from './JieRiRBHdData';
import { JieRiRBHdRwEvent } from './JieRiRBHdEvents';
import { climbersLuck } from './rules';
import { SummerHdData } from './SummerHdData';
import { SummerHdPanel1, SummerHdRender } from './SummerHdPanel1';
import { heroOf } from './saving';
import { JieRitaskDefinition } from './tables';
import { YearShouData } from './YearShouData';
import { YearShouPanel } from './YearShouPanel';

const start = async (game: Game, hall: number | string, ...goods: string[]) => {
  for (const line of [`event|${hall}`, ...goods.map((one) => `addItem|${one}`)]) {
    sendLine(line);
    await game.pass(300);
  }
  ShowRwPanel.instance.hide();
};

test('a rare prize is announced, and its popup leads to the place where it is used', async () => {
  const game = await play({ account: 'day30' });
  await start(game, Halls.luckyWheel);
  await game.open(UI_ID_TIMEHUODONG, 9);
  ActivityData.instance.actList[Halls.luckyWheel]!.cnt = 0;
  const { ring } = game.find(Huodong2);
  const told = async (prize: string) => {
    const [won] = ShopDefinition.instance.getShopBuyType(56).filter(({ reward }) => reward.startsWith(prize));
    ring.stopAt([won.id]);
    await game.pass(9000);
    const texts = game.texts();
    return ['抽中稀有', '拿去用'].map((text) => texts.includes(text));
  };
  expect(await told('[copper:')).toEqual([false, false]);
  ShowRwPanel.instance.hide();
  expect(await told(`[item:${Items.starTicket}:`)).toEqual([true, true]);
  await game.tap('拿去用');
  await game.pass(1000);
  expect(game.texts()).toContain('占星');
});

test('ten cards bring ten prizes, and a paid card can still be turned after a restart', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.luckCards, '[gold:-1:100000]');
  await game.open(UI_ID_TIMEHUODONG, 7);
  await game.tap('免费抽一次');
  // The paid card can still be turned after a restart.
  await game.restart();
  await game.open(UI_ID_TIMEHUODONG, 7);
  await game.pass(500);
  for (let turned = 0; turned < 10; turned++) {
    if (turned) await game.tap('再抽一次');
    const back = game.findAll(LuckCard).find(({ back }) => back.visible)!;
    await game.tap(back);
    // A player who goes back while the card turns sees the prize, too.
    if (turned === 1) UIManager.instance.hasOtherModule();
    await game.pass(1500);
    expect(GoodLuckData.instance.of(HallKinds.cards)).toMatchObject({ drawNum: 0, rewardNum: turned + 1 });
    expect(ShowRwPanel.instance.parent).toBeTruthy();
    ShowRwPanel.instance.hide();
  }
  game.toasts();
  await game.tap('再抽一次');
  expect(game.toasts()).toEqual(['奖品已经抽完']);
});

test('each day brings a free card, even to a player who is online at midnight, and other cards cost gold', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.luckCards);
  await game.open('247.7');
  const turnFree = async () => {
    const { gold } = RoleData.instance;
    await game.tap('免费抽一次');
    await game.tap(game.findAll(LuckCard).find(({ back }) => back.visible)!);
    await game.pass(1500);
    ShowRwPanel.instance.hide();
    expect(game.texts()).toEqual(expect.arrayContaining(['再抽一次', '明天还能免费玩一次。']));
    expect(RoleData.instance.gold).toBe(gold);
  };
  await turnFree();
  await game.awayUntil('23:59:55');
  await game.pass(10_000);
  await turnFree();
  const { gold } = RoleData.instance;
  await game.tap('再抽一次');
  await game.pass(500);
  expect(RoleData.instance.gold).toBeLessThan(gold);
});

test('cards of an event that has ended disappear with the next tap', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.luckCards);
  await game.open(UI_ID_TIMEHUODONG, 7);
  await game.tap('免费抽一次');
  expect(game.findAll(LuckCard).length).toBe(10);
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
  const { gold } = RoleData.instance;
  await game.tap('免费转1次');
  expect(ActivityData.instance.actList[Halls.newYearWheel]?.useCnt).toBe(1);
  expect(RoleData.instance.gold).toEqual(gold);
  expect(ShowRwPanel.instance.parent).toBeFalsy();
  game.toasts();
  await game.open(UI_ID_BACKPACK);
  await game.pass(500);
  expect(game.toasts()).toEqual([expect.stringMatching(/^获得 .+ x\d+$/)]);
  await game.pass(8000);
  expect(ShowRwPanel.instance.parent).toBeFalsy();
  const spin = new JieRiDrawEvent({ kind: HallKinds.newYearWheel, hall: Halls.newYearWheel });
  for (let k = 1; k < 10; k++) {
    MvcEventDispatcher.dispatch(UI_ID_JIERIHD, spin);
    await game.pass(300);
  }
  await game.open(UI_ID_JIERIHD, 0);
  await game.pass(9000);
  ShowRwPanel.instance.hide();
  const gifts = () => Object.values(ActivityData.instance.actList[Halls.newYearWheel]?.goodsMap ?? {});
  const [first] = game.find(Milestones).gifts.cells;
  await game.tap(first);
  expect(gifts()).toEqual([1]);
  ShowRwPanel.instance.hide();
  await game.tap(first);
  expect(gifts()).toEqual([1]);
  expect(game.texts()).toContain('转1次');
  await game.midnight();
  expect(game.texts()).toContain('免费转1次');

  // The second of two quick taps does nothing. A later tap ends the spin.
  ShowRwPanel.instance.hide();
  const { btn } = game.find(JieRiHd1);
  const isTold = [];
  for (const wait of [0, 300, 1200]) {
    await game.pass(wait);
    await game.tap(btn);
    isTold.push(!!ShowRwPanel.instance.parent);
  }
  expect(isTold).toEqual([false, false, true]);
});

test('finishing a festival’s daily tasks brings another spin, which can begin in the popup of the last prize', async () => {
  const game = await play({ account: 'day14' });
  await start(game, '82+113');
  const tasks = recordOf<{ sc: Record<string, number> }>(game.player, Halls.festivalErrands)!;
  for (const { id } of JieRitaskDefinition.instance.getAll(Halls.festivalErrands)) tasks.sc[id] = 1000;
  tasks.sc.seconds = 100_000;
  await game.restart();
  await game.open(UI_ID_JIERIHD, 6);
  await game.tap('一键领取');
  await game.pass(3000);
  ShowRwPanel.instance.hide();
  await game.open(UI_ID_JIERIHD, 3);
  await game.tap('免费转1次');
  await game.pass(1000);
  await game.tap('马上停');
  await game.tap(ShowRwPanel.instance.moreBtn);
  await game.pass(9000);
  expect(ActivityData.instance.actList[Halls.lanternWheel]).toMatchObject({ cnt: 0, useCnt: 2 });
  expect(ShowRwPanel.instance.parent).toBeTruthy();
});

test('a rebate pays the same gift once a day, and at midnight the next one in the open window', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.rebates[0], '[gold:-1:10000]');
  await game.open(UI_ID_TIMEHUODONG, 19);
  const [pack] = ShopDefinition.instance.getShopBuyType(Halls.rebates[0]);
  await game.tap('300');
  const claim = () => MvcEventDispatcher.dispatch(UI_ID_TIMEHUODONG, new JieRiRBHdRwEvent({ pack }));
  for (const day of [1, 2]) {
    await game.tap('领取');
    claim();
    await game.pass(300);
    expect(JieRiRBHdData.instance.rewardList[pack.id]).toBe(day);
    ShowRwPanel.instance.hide();
    await game.midnight();
  }
});

test('crackers drive the beast off, and ten beasts open a chest', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang3:-1:40]');
  await game.open(UI_ID_YEARSHOU, 0);
  expect(YearShouData.instance.hp).toBe(3000);
  await game.tap('烟花');
  const { btn2 } = game.find(YearShouPanel);
  const left = () => RoleData.instance.hd_paozhang3;
  expect(left()).toBe(39);
  expect(btn2.enabled).toBe(false);
  expect(YearShouData.instance.hp).toBeLessThan(3000);
  await game.pass(500);
  // A finger that leaves the button throws no cracker.
  await game.drag(btn2, { x: 320, y: 300 });
  expect(left()).toBe(39);
  expect(btn2.enabled).toBe(true);
  // Players see a new beast before the next cracker flies.
  while (RoleData.instance.hd_paozhang3) {
    const before = YearShouData.instance.jshNum;
    await game.hold('烟花', 4000);
    if (YearShouData.instance.jshNum > before) expect(YearShouData.instance.hp).toBe(3000);
  }
  await game.tap('烟花');
  expect(game.toasts().at(-1)).toBe('爆竹不够了');
  game.find(GetFromPanel).hide();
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
  expect(YearShouData.instance.rewardIds.length).toBe(1);
});

test('one tap throws all crackers, beast after beast, until the player stops or none is left', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang1:-1:3];[hd_paozhang2:-1:1];[hd_paozhang3:-1:6]');
  const crackers = () => {
    const { hd_paozhang1, hd_paozhang2, hd_paozhang3 } = RoleData.instance;
    return hd_paozhang1 + hd_paozhang2 + hd_paozhang3;
  };
  await game.open(UI_ID_YEARSHOU, 0);
  await game.tap('全部扔出');
  // The first beast fears the crackers of the middle size.
  expect(YearShouData.instance.shangHnum1).toBe(600);
  await game.pass(1000);
  await game.tap('停手');
  const left = crackers();
  expect(left).toBeGreaterThan(3);
  await game.pass(2000);
  expect(crackers()).toBe(left);
  await game.tap('全部扔出');
  await game.pass(12_000);
  expect(crackers()).toBe(0);
  expect(YearShouData.instance.jshNum).toBeGreaterThanOrEqual(2);
  // The beasts that were driven off are gone, and the next one stands in their place.
  const beasts = game.find(YearShouPanel).street.children.filter((child) => child instanceof MovieClip);
  expect(beasts.map(({ x }) => x)).toEqual([236]);
  expect(game.toasts()).not.toContain('爆竹不够了');
  await game.tap('去拿爆竹');
  expect(game.toasts()).toEqual([]);
  expect(game.find(GetFromPanel).note.text).toMatch(/大小爆竹.*哪样任务都行.*烟花.*宝箱/s);
  expect(game.find(GetFromPanel).list.cells.length).toBe(1);
});

test('the window shows which crackers a beast fears, and these do it twice the damage', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang1:-1:40]', '[hd_paozhang2:-1:10]');
  await game.open(UI_ID_YEARSHOU, 0);
  const beast = YearShouData.instance;
  const damageOf = async (cracker: string) => {
    await game.pass(1000);
    await game.tap(cracker);
    return beast.shangHnum1;
  };
  game.toasts();
  expect(game.texts()).toContain('大爆竹！');
  expect(await damageOf('小爆竹')).toBe(100);
  expect(game.toasts()).toEqual(['今日首扔有礼：小爆竹+4 大爆竹+1']);
  expect(await damageOf('大爆竹')).toBe(600);
  expect(game.texts()).toContain('暴击 -600');
  await game.pass(1000);
  await game.hold('大爆竹', 3500);
  await game.pass(1000);
  expect(game.texts()).toContain('小爆竹！');
  expect(await damageOf('小爆竹')).toBe(200);
  // Only chests have fireworks.
  await game.pass(1000);
  await game.tap('烟花');
  expect(game.find(GetFromPanel).note.text).toContain('宝箱');
});

test('the damage of a cracker is not shown over the next window', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang1:-1:3]');
  await game.open(UI_ID_YEARSHOU, 0);
  const told = () => game.texts().filter((text) => /^(暴击 )?-\d+$/.test(text));
  await game.tap('小爆竹');
  expect(told()).toHaveLength(1);
  await game.tap('背包');
  expect(told()).toEqual([]);
});

test('missing lanterns lead to the tasks that bring them, in the same window', async () => {
  const game = await play({ account: 'day14' });
  await start(game, '84+113');
  await game.open(UI_ID_JIERIHD, 2);
  const row = game.findAll(BarterRow)[0];
  await game.tap(row.costs.cells[0]);
  await game.tap(game.find(GetFromPanel).list.cells[0]);
  await game.pass(500);
  expect(game.find(JieRiHd2).hall).toBe(113);
  // The tasks lead to the places where players do them, such as the arena.
  await game.tap('前往');
  await game.pass(500);
  expect(game.texts()).toContain('荣耀远征');
});

test('on a slow connection, no cracker flies at a new beast before the player has seen it', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.yearBeast, '[hd_paozhang3:-1:40]');
  await game.open(UI_ID_YEARSHOU, 0);
  game.device.delay = 400;
  game.toasts();
  while (RoleData.instance.hd_paozhang3) {
    const before = YearShouData.instance.jshNum;
    await game.hold('烟花', 9000);
    await game.pass(1000);
    if (YearShouData.instance.jshNum > before) expect(YearShouData.instance.hp).toBe(3000);
  }
  expect(game.toasts()).not.toContain('材料不足');
});

test.each(['day2', 'day14', 'day30'])(
  '%s gets the slips that the hill promises, for a victory and for a sweep',
  async (account) => {
    const game = await play({ account });
    await start(game, Halls.climbing);
    await game.open(UI_ID_HUODONG, 10);
    await game.pass(1500);
    const tabs = () => game.findAll(PictureTab).map(({ nameLb }) => nameLb.text);
    const before = tabs();
    expect(before).toContain('砸金蛋');
    const [, promised] = game.find(ChinaHdPanel).how.text.match(/登第1层得福签(\d+)/)!;
    const slips = ChinaHdData.instance.hd_gold1;
    await game.tap(game.find(ChinaHdPanel).render0.fight);
    await game.tap('img4');
    // The player can read the card for a while before going on.
    await game.pass(3000);
    expect(game.findAll(ChinaLuckPanel)).toHaveLength(1);
    await game.tap('img4');
    expect(game.findAll(ChinaLuckPanel)).toEqual([]);
    for (let k = 0; k < 600 && !game.findAll(WarResult).length; k++) await game.pass(500);
    await game.tap(game.find(WarResult).exitBtn);
    await game.pass(2000);
    expect(ChinaHdData.instance.level).toBe(2);
    expect(tabs()).toEqual(before);
    const { hd_gold1: won, pzNum } = ChinaHdData.instance;
    expect(won).toBe(slips + Number(promised) * (climbersLuck[pzNum].slips ?? 1));
    // The news of the climbed layer has taken no taps. So the first tap after it counts.
    const { btn } = game.find(ChinaHdPanel).render0;
    while (game.findAll(ChinaOffPanel).length) await game.pass(50);
    const [, swept] = game.find(ChinaHdPanel).how.text.match(/扫荡得(\d+)/)!;
    await game.tap(centreOf(btn));
    expect(ChinaHdData.instance.hd_gold1).toBe(won + Number(swept));
    expect(ChinaHdData.instance.triesLeft).toBe(3);
  },
);

test('the news of a climbed layer don’t lie over the next tab', async () => {
  const game = await play({ account: 'day14' });
  await game.open(UI_ID_CHINAHUODONG, 0);
  ChinaOffPanel.instance.show(6, 7);
  await game.pass(500);
  expect(game.findAll(ChinaOffPanel)).toHaveLength(1);
  await game.tap('福签兑换');
  expect(game.findAll(ChinaOffPanel)).toEqual([]);
});

test('a player who is stuck at a layer of the hill can always sweep the one below, and sees the slips that it brings', async () => {
  const game = await play({ account: 'day14' });
  for (const layer of [5, 6, 7, 11]) {
    sendLine(`hill|${layer}`);
    await game.open(UI_ID_CHINAHUODONG, 0);
    await game.pass(1500);
    const shown = game.findAll(ChinaRender);
    expect(shown.filter(({ btn }) => btn.visible).map(({ data }) => data)).toEqual([layer - 1]);
    expect(shown.filter(({ fight }) => fight.visible).map(({ data }) => data)).toEqual([layer]);
  }
  const { goal } = game.find(ChinaHdPanel);
  const held = () => Number(/\d+/.exec(goal.slips.text));
  const before = held();
  await game.tap(game.findAll(ChinaRender).find(({ btn }) => btn.visible)!.btn);
  await game.pass(1000);
  expect(held()).toBeGreaterThan(before);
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
  game.device.refuse = () => 7;
  await game.tap('img4');
  await game.pass(1000);
  game.device.refuse = () => undefined;
  expect(panel.img4).toMatchObject({ source: expect.stringContaining('.back'), alpha: 1 });
  await game.tap(panel.btn);
  expect(game.findAll(ChinaLuckPanel)).toEqual([]);
});

test('new guests of the beach replace the old ones in every lane', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.beach);
  await game.open(UI_ID_SUMMERHDONG, 0);
  const lanes = () => SummerHdData.instance.list.map(({ location }) => (location - 1) % 5).sort();
  expect(lanes()).toEqual([0, 1, 2, 3, 4]);
  const before = [...SummerHdData.instance.list];
  await game.away(4 * MINUTE);
  await game.pass(1000);
  expect(lanes()).toEqual([0, 1, 2, 3, 4]);
  expect(SummerHdData.instance.list.filter((guest) => before.includes(guest))).toEqual([]);
});

test('caught guests of the beach leave a token, chests open once, and new guests can be called for gold', async () => {
  const game = await play({ account: 'veteran' });
  await start(game, Halls.beach, '[gold:-1:1000]');
  const [LEFT, CHEST] = [11, 9];
  const endTime = Date.now() + 1_000_000;
  recordOf<{ guests: object[] }>(game.player, Halls.beach)!.guests.push({ groupID: CHEST, location: LEFT, endTime });
  await game.open(UI_ID_SUMMERHDONG, 0);
  const its = SummerHdData.instance;
  const chest = game.findAll(SummerHdRender).find(({ guest }) => guest.location === LEFT)!;
  await game.tap(centreOf(chest));
  expect(its.hd_item2).toBe(3);
  expect(its.list.filter(({ location }) => location === LEFT)).toEqual([]);
  ShowRwPanel.instance.hide();

  const gold = RoleData.instance.gold;
  await game.tap('换一批');
  await game.tap('确定');
  const { refreshBtn } = game.find(SummerHdPanel1);
  expect(RoleData.instance.gold).toBeLessThan(gold);
  expect(refreshBtn.enabled).toBe(false);
  await game.pass(4000);
  expect(refreshBtn.enabled).toBe(true);

  // A tap beside a runner means him, too. He stands still while the player reads what he leaves.
  const [runner] = game.findAll(SummerHdRender);
  const { x, y } = centreOf(runner);
  await game.tap({ x: x + 50, y: y + 40 });
  const stands = runner.x;
  await game.pass(25_000);
  expect(game.findAll(WarScene)).toEqual([]);
  expect(its.list).toContain(runner.guest);
  expect(runner.x).toBeCloseTo(stands, 0);
  await game.tap('挑战');
  for (let k = 0; k < 600 && !game.findAll(WarResult).length; k++) await game.pass(500);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(2000);
  expect(its.hd_zhuanpan).toBe(1);
  expect(game.texts()).toEqual(expect.arrayContaining(['剩余次数 2/3']));
});

test('while attempts on the hill are left, the events window opens there and marks its tab', async () => {
  const game = await play({ account: 'day14' });
  await start(game, Halls.climbing);
  const calls = () => game.findAll(PictureTab).find(({ nameLb }) => nameLb.text === '层层登高')!.pic1.visible;
  const visit = async () => {
    await game.tap('活动');
    await game.pass(500);
    const seen = [!!game.findAll(ChinaHdPanel).length, calls()];
    UIManager.instance.hideAll();
    await game.pass(300);
    return seen;
  };
  expect(await visit()).toEqual([true, true]);
  expect(await visit()).toEqual([true, true]);
  countAttempts(game.player, Attempts.climbing, ChinaHdData.instance.triesLeft);
  await game.restart();
  await game.pass(500);
  expect((await visit())[1]).toBe(false);
});

test('a festival’s hero can be exchanged for lanterns, and each row tells in how many days there are enough', async () => {
  const game = await play({ account: 'day7' });
  await start(game, '84+85', some({ lantern: 60 }));
  await game.open(UI_ID_JIERIHD, 2);
  const rows = () => game.findAll(BarterRow);
  const [hero, small] = rows();
  // A day's tasks bring 35 lanterns.
  expect([hero.soon.text, small.soon.text]).toEqual(['今天能攒够', '']);
  // This gift delays the hero, so the game asks first.
  await game.tap(small.btn);
  expect(game.texts()).toContain('会让酒酿晚1天来，还换吗？');
  expect(hero.soon.text).toBe('今天能攒够');
  await game.tap('确定');
  expect(hero.soon.text).toBe('再1天攒够');
  sendLine(`addItem|${some({ lantern: 90 })}`);
  await game.pass(300);
  await game.tap(hero.btn);
  await game.pass(4000);
  expect(game.find(RecruitDrawPanel).nameLb.text).toBe('酒酿');
});

test.each([
  ['day2', '丹翎', '再2天攒够'],
  ['day14', '晓风', '再1天攒够'],
])(
  '%s reads on the hill how soon the slips are enough for %s, and finds the hero there',
  async (account, name, soon) => {
    const game = await play({ account });
    await game.open(UI_ID_CHINAHUODONG, 0);
    await game.pass(1500);
    const { goal } = game.find(ChinaHdPanel);
    expect([goal.nameLb.text, goal.soon.text]).toEqual([name, soon]);
    const wanted = heroOf(Halls.climbing)!.id;
    sendLine(`addItem|${some({ hd_gold1: 1800 })}`);
    await game.tap(goal);
    await game.pass(1000);
    await game.tap(game.findAll(SaleRow)[0].btn);
    // There is only one of the hero, so nobody asks how many.
    expect(game.texts()).not.toContain('数量');
    await game.tap(game.find(ShopUsePanel).btn);
    await game.pass(4000);
    expect(game.find(RecruitDrawPanel).nameLb.text).toBe(name);
    expect(heroOf(Halls.climbing)?.id).not.toBe(wanted);
  },
);

test('the shells’ exchange tells which guest of the beach to catch for a hero, and in how many days he can come', async () => {
  const game = await play({ account: 'day30' });
  await game.open(UI_ID_SUMMERHDONG, 2);
  const [hero] = game.findAll(BarterRow);
  // Each catch brings one of the rarest shells. On earlier evenings the player has caught two.
  expect(hero.soon.text).toBe('捉寒火苗，再1天攒够');
  // The last hour of the event: shells are kept until it returns.
  ActivityData.instance.actList[hero.data.shop_id]!.endTime = Date.now() + HOUR;
  ActivityData.instance.update++;
  await game.pass(300);
  expect(hero.soon.text).toMatch(/^捉寒火苗，[1-9]\d*天后接着攒$/);
  sendLine(`addItem|${some({ hd_item4: 12 })}`);
  await game.pass(300);
  expect(isAffordable(hero.data)).toBe(false);
  sendLine(`addItem|${some({ hd_item5: 6 })}`);
  await game.pass(300);
  await game.tap(hero.btn);
  await game.pass(4000);
  expect(game.find(RecruitDrawPanel).nameLb.text).toBe('雷渊');
});

test('no red dot calls to spend what the event’s hero costs, until the hero can come', async () => {
  const game = await play({ account: 'day30' });
  const calls = () => offered(UI_ID_SUMMERHDONG).some((tab) => tab.idx === 2 && noteOf(tab));
  const get = async (goods: Parameters<typeof some>[0]) => {
    sendLine(`addItem|${some(goods)}`);
    await game.pass(300);
  };
  await game.open(UI_ID_SUMMERHDONG, 2);
  // The hero needs both shells, and another exchange would take them.
  await get({ hd_item4: 3, hd_item5: 2 });
  expect(calls()).toBe(false);
  // He doesn't need this kind.
  await get({ hd_item1: 6 });
  expect(calls()).toBe(true);
  await game.tap(game.findAll(BarterRow).find(({ btn }) => btn.visible)!.btn);
  await game.pass(500);
  expect(calls()).toBe(false);
  await get({ hd_item4: 16, hd_item5: 8 });
  expect(calls()).toBe(true);
});

test('the purchase window tells if the hill’s hero comes later for so many goods', async () => {
  const game = await play({ account: 'day2' });
  await game.open(UI_ID_CHINAHUODONG, 1);
  sendLine(`addItem|${some({ hd_gold1: 599 })}`);
  await game.pass(300);
  const shown = async (name: string) => {
    await game.tap(game.findAll(SaleRow).find(({ caption }) => caption.text === name)!.btn);
    const { doubtLb, stepper } = game.find(ShopUsePanel);
    const texts = [1, 5].map((count) => {
      stepper.value = count;
      stepper.emit('change', count);
      return doubtLb.text;
    });
    game.find(ShopUsePanel).hide();
    return texts;
  };
  expect(await shown('突破丹')).toEqual(['', '会让丹翎晚1天来，还换吗？']);
});

test('who can’t save enough for a feast’s hero reads when lanterns buy her again', async () => {
  const game = await play({ account: 'day30' });
  pay(game.player, some({ lantern: held(game.player, 'item', Items.lantern) }));
  await game.open(UI_ID_JIERIHD, 2);
  const [hero] = game.findAll(BarterRow);
  const days = (returnOf(game.player.zone, hero.data.shop_id)! - Date.now()) / DAY;
  expect(hero.soon.text).toBe(`${Math.ceil(days)}天后接着攒`);
});
