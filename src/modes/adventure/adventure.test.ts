/*
 * Plays the adventure through its real panels against a server in the same process, and compares
 * what the player sees with the state on both sides. Most tests call `start` to reach the board,
 * then tap cells by id and let game time pass until walks, dialogs and answers are done. Some
 * tests change client or server state directly to set up a rare case. Where only one side is
 * changed, the other keeps its own view until something is sent.
 */
import { expect, test } from 'vitest';
import { held, pay } from '../../../server/core/goods';
import { adventureFeature, boardOf } from '../../../server/modes/adventure';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { TaskBoxDefinition } from '../../activity/targets/tables';
import { UI_ID_BOSS, UI_ID_YEWAI } from '../../core/constants';
import { MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { MaoXianBuyPanel } from '../../widgets/dialogs/MaoXianBuyPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ShownTab, TabRender } from '../../widgets/TabRender';
import { MaoXianBZHPanel } from './MaoXianBZHPanel';
import { MaoXianData } from './MaoXianData';
import { MaoXianGJPanel } from './MaoXianGJPanel';
import { MaoXianPanel } from './MaoXianPanel';
import { MaoXianRender1 } from './MaoXianRender1';
import { DONE, Kinds, OPEN, SEEN, staying } from './rules';

/**
 * Opens the board as a player would, by the tab in the wilds' window. A floor is set through the
 * server's console before the window opens, so the first board that is shown is already the right
 * one. Without a floor, the account's own is kept.
 */
async function start(floor?: number): Promise<Game> {
  const game = await play({ account: 'veteran' });
  if (floor) adventureFeature.console!.floor(game.player, String(floor));
  ShownTab.instance.curIdx = 0;
  await game.open(UI_ID_YEWAI);
  await game.tap(game.findAll(TabRender).find(({ btn }) => btn.text === '探险')!);
  await game.pass(500);
  return game;
}
const board = () => MaoXianData.instance;
/**
 * The cells are found in the reverse order of their ids: id 34 has index 0, and id 0 has index 34.
 */
const cellOf = (game: Game, id: number) => game.findAll(MaoXianRender1)[34 - id];
/** Id of an open cell with content of this kind. */
const waiting = (kind: number) =>
  Object.values(board().mapInfo).find((cell) => cell?.eventType === kind && board().stateOf(cell.id) === OPEN)!.id;

test('the neighbours of a cell lie on the board, and are not open yet', () => {
  const adventure = new MaoXianData();
  // The four corners of a board with 5 columns. Cell 4 ends its row, so 5 is not its neighbour
  // although the number follows; only 3 and 9 are.
  expect([0, 4, 34, 30].map((cell) => adventure.getZhouwuId(cell))).toEqual([
    [1, 5],
    [3, 9],
    [33, 29],
    [31, 25],
  ]);
  // This method counts diagonal neighbours too. Cell 12 lies in the middle and has eight; 10 and
  // 14 lie at the left and right edges and have five.
  expect([12, 10, 14].map((cell) => adventure.getZhouwuId1(cell))).toEqual([
    [13, 11, 17, 7, 16, 18, 6, 8],
    [11, 15, 5, 16, 6],
    [13, 19, 9, 18, 8],
  ]);
  // Of the neighbours 13, 11, 17 and 7, the open 13 and the finished 17 drop out. A cell that a
  // probe has shown still counts, and so does 7, which has no entry.
  adventure.gezixiaox = { 11: SEEN, 13: OPEN, 17: DONE };
  expect(adventure.getZhouwuId(12)).toEqual([11, 7]);
});

test('the figure walks from cell to cell, and each opens the way to the next', async () => {
  const game = await start();
  const panel = game.find(MaoXianPanel);
  // On Thursdays, players can have more energy than usual.
  expect(panel.floor.text).toBe('第1层');
  expect(panel.energy.text).toBe('体力 150/150');
  expect(panel.backBtn.enabled).toBe(false);
  // A cell in the last row, too far for the first step. The remainder is 0 to 4, so the id lies
  // between 34 and 30; a remainder of 2 gives 32.
  const far = 34 - (board().anNiu1 % 5);
  await game.tap(cellOf(game, far));
  expect(game.toasts()).toEqual(['这里还走不到']);
  // Walks to an empty cell, if there is one. Each walk opens the cells around it.
  for (let walks = 1; walks <= 4; walks++) {
    // Cells without content sort first. If all have some, the first of them is taken, and the loop
    // must then cope with whatever opens.
    const [next] = [...board().reachable].sort((a, b) => (board().mapInfo[a] ? 1 : 0) - (board().mapInfo[b] ? 1 : 0));
    await game.tap(cellOf(game, next));
    // A tap on another cell during the walk has no effect.
    await game.tap(cellOf(game, [...board().reachable].at(-1)!));
    await game.pass(3500);
    // An empty cell has no kind and counts as 0, which is not in `staying`, so it ends as DONE.
    expect(board().stateOf(next)).toBe(staying.includes(board().mapInfo[next]?.eventType ?? 0) ? OPEN : DONE);
    // Content may have opened a dialog, which would cover the cells for the next walk.
    for (const popup of [MaoXianGJPanel, MaoXianBZHPanel]) popup.instance.hide();
    // Cancel comes first, so that a question with both buttons is declined. The texts are read
    // again before the second one, which then closes a plain message.
    for (const text of ['取消', '确定']) if (game.texts().includes(text)) await game.tap(text);
  }
  // Compared with the server's amount, so the test need not know what these walks have cost.
  expect(panel.energy.text).toBe(`体力 ${held(game.player, 'energy')}/150`);
  const uncovered = board().getchushNum();
  // After a restart the client has to get the board from the server again, so an equal number
  // shows that the walks were stored there.
  await game.restart();
  await game.pass(1500);
  expect(board().getchushNum()).toBe(uncovered);
});

test('quick taps send the figure to a cell only once, even if the answer is late', async () => {
  const game = await start();
  // Holds the answers back, so that several taps fall between the request and its answer.
  game.device.delay = 300;
  const [next] = board().reachable;
  // This empties the cell.
  delete board().mapInfo[next];
  // The server has its own copy of the board. Both must be emptied, or the two sides would
  // disagree about what the walk finds.
  delete boardOf(game.player).cells[next];
  // The place is fixed before the first tap, so all ten taps hit the same spot whatever the figure
  // does meanwhile.
  const { x, y } = game.placeOf(cellOf(game, next))!;
  const energy = held(game.player, 'energy');
  // These taps come before the answer, during the walk, and right after it.
  for (let k = 0; k < 10; k++) await game.tap({ x, y });
  expect(game.toasts()).toEqual([]);
  expect(board().stateOf(next)).toEqual(DONE);
  // One walk costs 5, so a second accepted tap would show up here as a larger loss.
  expect(energy - held(game.player, 'energy')).toBe(5);
});

test('a player who leaves on the way to a chest is still shown its contents, once', async () => {
  const game = await start();
  const { id: eventId } = TaskBoxDefinition.instance.rows.find(({ reward }) => reward)!;
  // The round with leaving comes last, because it ends in another window and the board would not
  // be there for a further tap.
  for (const leaves of [false, true]) {
    const [next] = board().reachable;
    // The chest is put on the client's board only; the server's cell stays as it was.
    board().mapInfo[next] = { id: next, eventType: Kinds.box, eventId };
    await game.tap(cellOf(game, next));
    if (leaves) await game.open(UI_ID_BOSS);
    await game.pass(6000);
    // Exactly one in both rounds: the contents are neither lost by leaving nor shown twice. The
    // check after the tap makes sure that no second dialog was waiting behind the first.
    expect(game.findAll(ShowRwPanel)).toHaveLength(1);
    await game.tap('确定');
    expect(game.findAll(ShowRwPanel)).toHaveLength(0);
  }
});

test('a pet is caught or escapes, weak foes flee at once, and a beaten guard opens the next floor', async () => {
  const game = await start(3);
  const panel = game.find(MaoXianPanel);
  const pet = waiting(Kinds.pet);
  await game.tap(cellOf(game, pet));
  const { pro } = game.find(MaoXianBZHPanel).chance.text.match(/(?<pro>\d+)/)!.groups!;
  // The better offer doubles the chance but stops at 100: 30 becomes 60, and 70 becomes 100.
  expect(game.find(MaoXianBZHPanel).doubleChance.text).toBe(`成功率 ${Math.min(100, 2 * Number(pro))}%`);
  await game.tap(game.find(MaoXianBZHPanel).doubleBtn);
  await game.pass(2000);
  // The throw may end either way, so only what holds for both is checked: one item in the list,
  // and a finished cell.
  expect(game.find(MaoXianBZHPanel).list.cells).toHaveLength(1);
  expect(board().stateOf(pet)).toEqual(DONE);
  await game.tap('知道了');

  const weak = waiting(Kinds.weak);
  await game.tap(cellOf(game, weak));
  await game.tap('击退');
  await game.pass(300);
  expect(game.texts()).toContain('获得奖励');
  expect(board().stateOf(weak)).toEqual(DONE);
  await game.tap('确定');

  await game.tap(cellOf(game, waiting(Kinds.guard)));
  await game.tap('开战');
  await leaveFight(game);
  expect(game.find(MaoXianPanel).floor.text).toBe('第4层');
  // The new floor starts with a single uncovered cell.
  expect(board().getchushNum()).toBe(1);
  await game.tap(panel.backBtn);
  await game.tap('确定');
  await game.pass(500);
  expect(panel.floor.text).toBe('第3层');
  expect(panel.energy.text).toBe('体力 140/150');
});

test('a player who leaves a pet during the throw does not see its result at the next pet', async () => {
  const game = await start(6);
  // Needs a floor where two pets can be reached from the start.
  const [first, second] = Object.values(board().mapInfo).filter(
    (cell) => cell?.eventType === Kinds.pet && board().stateOf(cell.id) === OPEN,
  );
  await game.tap(cellOf(game, first!.id));
  const popup = game.find(MaoXianBZHPanel);
  game.device.lag = 40;
  await game.tap(popup.tryBtn);
  // Closes the popup before the result has been shown. The same popup object serves the next pet,
  // so anything left over from this throw would appear there.
  popup.hide();
  await game.pass(1500);
  await game.tap(cellOf(game, second!.id));
  await game.pass(2000);
  // The throw still counts for the first pet, although its popup was closed.
  expect(board().stateOf(first!.id)).toEqual(DONE);
  expect(popup.outcome.visible).toBe(false);
  expect(popup.offers.visible).toBe(true);
});

test('energy can be bought in portions, and comes back by itself', async () => {
  const game = await start();
  const panel = game.find(MaoXianPanel);
  // Takes 147 of 150 points, which leaves 3: less than the 5 that a walk costs.
  pay(game.player, '[energy:-1:147]');
  // The amount was changed directly on the server, so the client has to be told before the panel
  // can show it.
  game.player.world.sendTold();
  await game.pass(200);
  expect(panel.energy.text).toBe('体力 3/150');
  expect(panel.time.text).toBe('(06:00)');
  await game.tap(cellOf(game, [...board().reachable][0]));
  expect(game.toasts()).toEqual(['体力不足']);
  await game.tap(panel.btn);
  const shop = game.find(MaoXianBuyPanel);
  await game.tap(shop.stepper.addBtn);
  expect(shop.amountLb.text).toBe('获得40点体力');
  expect(shop.countLb1.count.text).toBe('150');
  const { gold } = RoleData.instance;
  // One less than the price of 150, on the client only. The purchase then leads to a question, and
  // declining it must leave the shop open.
  RoleData.instance.gold = 149;
  await game.tap(shop.buyBtn);
  await game.tap('取消');
  expect(shop.parent).not.toBeNull();
  RoleData.instance.gold = gold;
  await game.tap(shop.buyBtn);
  await game.pass(300);
  // The 3 points that were left, plus the 40 bought.
  expect(panel.energy.text).toBe('体力 43/150');
  expect(held(game.player, 'energy')).toBe(43);
  // One point comes back every six minutes; the two extra seconds leave room for the timer and the
  // answer.
  await game.pass(6 * MINUTE + 2000);
  expect(panel.energy.text).toBe('体力 44/150');
});

test('energy also comes back to a player who has not seen the board yet', async () => {
  // Does not use `start`, which would open the wilds' window. Without that window the client
  // counts the points itself and does not ask the server.
  const game = await play({ account: 'veteran' });
  pay(game.player, '[energy:-1:147]');
  game.player.world.sendTold();
  await game.pass(200);
  expect(board().tilinum).toBe(3);
  await game.pass(12 * MINUTE + 2000);
  // Twelve minutes bring two points: 3 becomes 5.
  expect(board().tilinum).toBe(5);
  // What is above the limit stays, such as after a bonus period.
  board().tilinum = 200;
  await game.pass(6 * MINUTE);
  expect(board().tilinum).toBe(200);
});
