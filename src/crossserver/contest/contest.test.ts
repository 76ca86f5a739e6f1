/*
 * Plays the contest through its real windows: a client signs in, console lines move the final or
 * the seats to a phase, and game.pass lets time run. Checks read both the texts on screen and
 * CrossServiceData, so they cover the path from server to view. Most tests start with visit, which
 * opens the window on a given tab. The test of fight keys is the exception: it fills a
 * CrossServiceData of its own and needs no game.
 */
import { expect, test } from 'vitest';
import { held } from '../../../server/core/goods';
import { BareClient } from '../../../test/bareClient';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { MainSkillRender } from '../../battle/hud/MainSkillRender';
import { WarScene } from '../../battle/WarScene';
import { Items } from '../../config/items';
import { sendLine } from '../../console/ConsoleEvents';
import { UI_ID_CROSSSERVICE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { MINUTE } from '../../engine/units';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShopRow } from '../../widgets/goods/ShopRow';
import { ShownTab } from '../../widgets/TabRender';
import { CrossSelectPanel } from './CrossSelectPanel';
import { CrossServiceData } from './CrossServiceData';
import { CrossFinalPanel } from './final/CrossFinalPanel';
import { CrossGuessPanel } from './final/CrossGuessPanel';
import { CrossGuessPanel1 } from './final/CrossGuessPanel1';
import { DuelSign } from './final/DuelSign';
import { CrossAllChaEvent } from './SeatEvents';
import { CrossAllChangePanel } from './seats/CrossAllChangePanel';
import { CrossAllRoleRener } from './seats/CrossAllRoleRener';
import { LikeButton } from './seats/rankedClimbers';
import { SeatMap } from './seats/SeatMap';
import { SeatRanking } from './seats/SeatRanking';

/** Template of the letter that pays for the bets. */
const BETS = 142;
/**
 * Read anew at each call, so expectations see the data as it is at that moment.
 */
const contest = () => CrossServiceData.instance;

/**
 * The console line goes out before the window opens, with 200 ms for it to take effect. The tab
 * must also be chosen before opening, since the window is meant to start on it.
 */
async function visit(tab: number, line?: string): Promise<Game> {
  const game = await play({ account: 'veteran' });
  if (line) sendLine(line);
  await game.pass(200);
  ShownTab.instance.curIdx = tab;
  await game.open(UI_ID_CROSSSERVICE);
  await game.pass(500);
  return game;
}

test('a drawn opponent is fought, even if the player has left the page meanwhile', async () => {
  const game = await visit(0);
  const panel = game.find(CrossSelectPanel);
  expect(panel.placing.text).toBe('名次：未上榜');
  expect(panel.count.text).toBe('剩余次数：10');
  expect(panel.box.rewardLb.text).toBe('挑战 0/2');
  await game.tap(panel.challegeBtn);
  // After 1800 ms the opponent's name is shown but the fight hasn't begun, which leaves time to
  // change to the shop. The fight must then start within the next 2000 ms.
  await game.pass(1800);
  expect(panel.nameLb.text).toBe(contest().energyInfo.name);
  await game.tap('商店');
  expect(game.findAll(ShopRow).length).toBeGreaterThan(6);
  await game.pass(2000);
  expect(game.findAll(WarScene)).toHaveLength(1);
  await leaveFight(game);
  // The shop was the last tab, yet leaving the fight leads back to the preliminary, as the wayBack
  // of that war says.
  expect(game.find(CrossSelectPanel).score.text).toBe(`积分 ${contest().score}`);
  expect(contest().challengeNum).toBe(9);
  expect(contest().score).toBeGreaterThan(0);
  await game.tap('排行');
  await game.pass(300);
  // The ranking writes the score without a space after the label, unlike the panel's own text, so
  // this matches the row in the popup.
  expect(game.texts()).toContain(`积分${contest().score}`);
});

test('players bet on one side of a duel in the final, watch the fight, and see the champion at the end', async () => {
  const game = await visit(1, 'final|1');
  // Counted before the bet, as the check further down looks at the difference and not at a fixed
  // stock.
  const tickets = held(game.player, 'item', Items.betTicket);
  const panel = game.find(CrossFinalPanel);
  expect(panel.stage.text).toMatch(/^首轮上半场\(竞猜 0[23]:/);
  expect([1, 4, 8].map((seat) => contest().getVoByPos(seat)?.pos)).toEqual([1, 4, 8]);
  const signs = game.findAll(DuelSign);
  // In this phase only the four duels of the first half of round one have signs, and their keys
  // all end in 1.
  expect(signs.map(({ key }) => key.at(-1))).toEqual(['1', '1', '1', '1']);
  await game.tap(signs[0]);
  await game.pass(300);
  const popup = game.find(CrossGuessPanel);
  // While bets are open the fight can't be watched yet; after the countdown the two buttons change
  // roles.
  expect(popup.watchBtn.enabled).toBe(false);
  expect(popup.guessBtn1.enabled).toBe(true);
  await game.tap(popup.guessBtn0);
  // One tap here brings the bet to 2 tickets, the number expected both in the popup's text and as
  // missing from the player's goods.
  await game.tap('addBtn');
  await game.tap('btn');
  await game.pass(300);
  expect(popup.guessMy.text).toBe('我投了2张');
  // A bet on one side closes the other side, while the chosen side stays open for more, which the
  // next tap on guessBtn0 relies on.
  expect(popup.guessBtn1.enabled).toBe(false);
  expect(game.toasts()).toEqual(['竞猜成功']);
  expect(tickets - held(game.player, 'item', Items.betTicket)).toBe(2);

  // The fight begins by itself when the countdown ends, also while the popup of bets is open.
  await game.tap(popup.guessBtn0);
  expect(game.findAll(CrossGuessPanel1)).toHaveLength(1);
  // The countdown showed 02 or 03 minutes at the start, so this wait carries the test beyond its
  // end. The small bet window must close by itself, while the popup below it stays and changes to
  // the fight.
  await game.pass(3 * MINUTE);
  expect(game.findAll(CrossGuessPanel1)).toEqual([]);
  expect(popup.round.text).toBe('本场对战');
  expect(popup.watchBtn.enabled).toBe(true);
  expect(popup.guessBtn0.enabled).toBe(false);
  await game.tap(popup.watchBtn);
  await game.pass(1500);
  expect(game.findAll(WarScene)).toHaveLength(1);
  await leaveFight(game);
  expect(game.findAll(CrossFinalPanel)).toHaveLength(1);

  // Jumps to the end of the final, so that the bets are paid and a champion is known.
  sendLine('final|6');
  await game.pass(500);
  await game.open(UI_ID_CROSSSERVICE);
  await game.pass(500);
  const letters = game.ask('WAR_EMAIL', {}) as { emailTempletId: number }[];
  // Two tickets were staked, but they are paid for in one letter.
  expect(letters.filter(({ emailTempletId }) => emailTempletId === BETS)).toHaveLength(1);
  // Sixteen players halve four times (8, 4, 2, 1), so only the champion has four victories.
  const champion = contest().playerInfo.find(({ winTime }) => winTime === 4)!;
  expect(panel.campionLb.text).toEqual(champion.name);
  expect(panel.stage.text).toBe('已结束');
  // All duels of the bracket now have a sign: 8 + 4 + 2 + 1 = 15.
  expect(game.findAll(DuelSign)).toHaveLength(15);
});

test('after a lost connection, the final is shown in the phase that it has reached by then', async () => {
  const game = await visit(1, 'final|1');
  await game.tap(game.findAll(DuelSign)[0]);
  await game.pass(300);
  expect(game.find(CrossGuessPanel).timeLeft.text).toMatch(/^截止 0\d:/);
  // The client hears nothing while the server goes on from bets to the fight, so after the
  // reconnection its popup would show an outdated phase.
  game.cut();
  await game.pass(3 * MINUTE);
  game.restore();
  await game.pass(3000);
  // The popup for bets must be gone, and the window opened afresh has to show the fight and not a
  // countdown for bets.
  expect(game.findAll(CrossGuessPanel)).toEqual([]);
  ShownTab.instance.curIdx = 1;
  await game.open(UI_ID_CROSSSERVICE);
  await game.pass(500);
  expect(game.find(CrossFinalPanel).stage.text).toMatch(/^首轮上半场\(对战 /);
});

test('a player takes a free seat, fights for a better one, and likes the last holders', async () => {
  const game = await visit(2, 'seats|3');
  const map = game.find(SeatMap);
  const cards = () => game.findAll(CrossAllRoleRener);
  // The map shows 12 of the 24 seats at a time, so a seat may be on the page that isn't shown.
  expect(cards()).toHaveLength(12);
  expect(map.seat.text).toBe('我的席位 暂无');
  expect(map.turned.text).toBe('已翻开 0/24');
  const rank = await takeFreeSeat(game);
  expect(map.seat.text).toBe(`我的席位 ${rank}`);
  expect(map.turned.text).toBe('已翻开 1/24');
  await fightForBetter(game, rank);
  expect(game.findAll(SeatMap)).toHaveLength(1);
  expect(cards()).toHaveLength(12);

  // Moves the seats on to the phase in which the last holders are ranked and can be liked.
  sendLine('seats|1');
  await game.pass(1000);
  // Depending on how the fight ended, a panel about the changed seat may cover the page; a tap
  // near the bottom closes it.
  if (game.findAll(CrossAllChangePanel).length) await game.tap({ x: 320, y: 1100 });
  await likeHolders(game);
});

/**
 * Returns the rank of the seat taken, which fightForBetter needs to find a better one.
 */
async function takeFreeSeat(game: Game): Promise<number> {
  const map = game.find(SeatMap);
  const cards = () => game.findAll(CrossAllRoleRener);
  // A seat without a pid is free. The loop ends only if rightBtn leads to such a seat, so the map
  // must have at least one.
  while (!cards().some(({ data }) => !data.pid)) await game.tap(map.rightBtn);
  const free = cards().find(({ data }) => !data.pid)!;
  const rank = free.data.rank!;
  await game.tap(free);
  // Leaves time for the card to turn and the answer to come before the new place is checked.
  await game.pass(1200);
  expect(game.find(CrossAllChangePanel).now.text).toBe(`第${rank}名`);
  expect(contest().loc).toEqual(rank);
  await game.tap({ x: 320, y: 1100 });
  return rank;
}

async function fightForBetter(game: Game, rank: number): Promise<void> {
  const map = game.find(SeatMap);
  const cards = () => game.findAll(CrossAllRoleRener);
  // A smaller rank is a better seat. The holder must not be in a battle, and at rank 1 there would
  // be nobody to find. This local name hides the imported function held.
  const held = contest().roleList.find((role) => role.pid && role.rank! < rank && !role.battle)!;
  // Seats with lo above 12 are on the right page: lo 15 needs rightBtn, lo 3 needs leftBtn.
  // Nothing is tapped if the card is already in view.
  if (!cards().some(({ data }) => data.lo === held.lo)) await game.tap(held.lo! > 12 ? map.rightBtn : map.leftBtn);
  await game.tap(cards().find(({ data }) => data.lo === held.lo)!);
  // Attacking ends the protection, so the player is asked.
  await game.tap(game.find(Alert).sureBtn);
  await game.pass(2500);
  expect(game.findAll(WarScene)).toHaveLength(1);
  // Players decide when their beasts strike, even against another player.
  await game.tap(game.findAll(MainSkillRender)[0]);
  // The toast shows that the tap reached the skill and was turned down only for lack of energy.
  expect(game.toasts()).toEqual(['主公的能量不足']);
  await leaveFight(game);
}

/** Gives the three likes of a day, and takes the reward for them. */
async function likeHolders(game: Game): Promise<void> {
  const ranking = game.find(SeatRanking);
  const likes = () => game.findAll(LikeButton).filter(({ enabled }) => enabled);
  // The buttons are looked up again for each like, because one that has been used is disabled and
  // drops out, which makes the next one the first.
  for (let k = 0; k < 3; k++) await game.tap(likes()[0]);
  expect(ranking.btn.text).toBe('3/3');
  expect(ranking.lq.visible).toBe(false);
  // Takes away the toasts of the first three likes, so that the check below sees only that of the
  // fourth.
  game.toasts();
  // Further buttons stay enabled after the third like; the refusal comes as a toast.
  await game.tap(likes()[0]);
  expect(game.toasts()).toEqual(['今天的赞已经送完了']);
  await game.tap(ranking.cell);
  await game.pass(300);
  expect(ranking.lq.visible).toBe(true);
  expect(game.texts()).toEqual(expect.arrayContaining(['获得奖励']));
}

test.each([0, 400])(
  'a seat is taken without a fight when its holder leaves it while the card turns (%i ms)',
  async (delay) => {
    const game = await visit(2, 'seats|3');
    const other = new BareClient(game.server);
    other.signIn('veteran2');
    // Sorted from the largest rank down, so seat is the worst free one and better the next: ranks
    // 17, 22 and 20 give 22 and 20. The other player can therefore move up from the first to the
    // second.
    const [seat, better] = contest()
      .roleList.filter(({ pid }) => !pid)
      .sort((a, b) => b.rank! - a.rank!);
    other.request('CROSS_ALL_CHAXUN');
    other.request('CROSS_ALL_ZHANDONG', { lo: seat.lo! });
    // The holder is safe for a minute.
    await game.pass(65_000);
    if (seat.lo! > 12) await game.tap(game.find(SeatMap).rightBtn);
    // Set only now, so that the preparation runs at normal speed and just the race below is
    // delayed.
    game.device.delay = delay;
    await game.tap(game.findAll(CrossAllRoleRener).find(({ data }) => data.lo === seat.lo)!);
    // The holder leaves after the player's tap, and the seats are asked for again at once. The
    // client may thus learn that the seat is free before or after it has asked for the fight,
    // depending on the delay.
    other.request('CROSS_ALL_ZHANDONG', { lo: better.lo! });
    MvcEventDispatcher.dispatch(UI_ID_CROSSSERVICE, new CrossAllChaEvent());
    await game.pass(4000);
    expect(contest().loc).toEqual(seat.rank);
    // No fight may be left on screen: the player has the seat and is back at the map.
    expect(game.findAll(WarScene)).toEqual([]);
    expect(game.findAll(SeatMap)).toHaveLength(1);
  },
);

test('at midnight, an open window of the contest renews the likes, and shows the final to come', async () => {
  const game = await visit(2);
  const likes = game.findAll(LikeButton).slice(0, 3);
  for (const like of likes) await game.tap(like);
  const shown = [game.find(SeatRanking).btn.text];
  // Stops five seconds before midnight and then lets ten pass, so the change of day happens while
  // the window is open.
  const midnight = async () => {
    await game.awayUntil('23:59:55');
    await game.pass(10_000);
  };
  await midnight();
  shown.push(game.find(SeatRanking).btn.text);
  await game.tap('决赛');
  shown.push(game.find(CrossFinalPanel).stage.text);
  await midnight();
  shown.push(game.find(CrossFinalPanel).stage.text);
  // The texts in order: all likes given, likes renewed after the first midnight, the final over on
  // that day, and after the second midnight a final that hasn't begun.
  expect(shown).toEqual(['3/3', '0/3', '已结束', '尚未开始']);
});

test('the key of a fight in the final names the players who have won their way there', () => {
  const data = new CrossServiceData();
  // The pid is 100 plus the position, so the players can be read straight from the keys: 101 sits
  // at position 1.
  const seat = (pos: number, winTime: number) => ({ pid: 100 + pos, pos, winTime }) as never;
  // Position 2 is listed before 1 to show that the order of the list doesn't matter.
  data.playerInfo = [seat(2, 0), seat(1, 1), seat(3, 1), seat(4, 0), seat(9, 0), seat(10, 0), seat(11, 0)];
  // Duel 0 of round 1 pairs positions 1 and 2. Duel 4 pairs 9 and 10 in the second half, hence the
  // ending 2. Duel 5 lacks position 12 and has no key. In round 2, duel 0 pairs the winners 101
  // and 103, while duel 2 has no key because none of 9 to 12 has won.
  const keys = [data.getPids(0, 1), data.getPids(4, 1), data.getPids(5, 1), data.getPids(0, 2), data.getPids(2, 2)];
  expect(keys).toEqual(['101-102-1', '109-110-2', undefined, '101-103-3', undefined]);
});

test('the bracket draws no line beyond the last fight, however many victories the server reports', async () => {
  const game = await visit(1, 'final|6');
  const panel = game.find(CrossFinalPanel);
  const ways = () => panel.won.children.length;
  const before = ways();
  contest().playerInfo.find(({ winTime }) => winTime === 4)!.winTime = 40;
  // Changing a player alone isn't noticed; raising finalUpdate makes the panel draw again.
  contest().finalUpdate++;
  await game.pass(50);
  // Guards the comparison below, which would also hold if no line had ever been drawn.
  expect(before).toBeGreaterThan(0);
  expect(ways()).toEqual(before);
});

test('the last duel has no sign from its end until its winner is known', async () => {
  const game = await visit(1, 'final|6');
  const signs = () => game.findAll(DuelSign).length;
  expect(signs()).toBe(15);
  // With three victories the champion is again just a finalist, so the last duel is undecided and
  // 14 of the 15 signs remain.
  contest().playerInfo.find(({ winTime }) => winTime === 4)!.winTime = 3;
  contest().finalUpdate++;
  await game.pass(50);
  expect(signs()).toBe(14);
});
