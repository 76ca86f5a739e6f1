/*
 * Plays the bag window through taps and holds, and compares what the client shows with what the
 * server's bag contains. `start` gives every test a fresh game whose bag holds just the goods it
 * names, so whole bags can be compared exactly. `held` reads the server's side, while `cells`,
 * `dots` and the panels show the client's, and several tests check both because the two can
 * differ. Messages are used up by reading them, so each call of `toasts` returns those since the
 * last one.
 */
import { expect, test } from 'vitest';
import { attemptsLeft, countAttempts } from '../../../server/core/attempts';
import { grant } from '../../../server/core/goods';
import { bag } from '../../../server/player/bag';
import { addHero } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { Attempts } from '../../config/attempts';
import { UI_ID_BACKPACK, UI_ID_ROLE } from '../../core/constants';
import { UIManager } from '../../core/ui/UIManager';
import { ArenaData } from '../../modes/arena/ArenaData';
import { VipData } from '../../shop/vip/VipData';
import { ChipPanel, PromptPanel } from '../../widgets/bags/PromptPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { GoodRender1 } from '../../widgets/goods/itemCells';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { BagData } from './BagData';
import { BagModule } from './BagModule';
import { BagRwPanel, BagRwRender } from './BagRwPanel';

const [PILL, SCROLL, GEM_BOX, ADVANCE_PILL, HERB, TOKEN] = [111, 112, 115, 101, 201, 105];

async function start(goods: string) {
  const game = await play({
    prepare(player) {
      // Everything the new player starts with is removed before the grant, as the expectations
      // list complete contents.
      for (const held of Object.values(bag(player))) held.clear();
      player.dungeonId = 300;
      grant(player, goods);
    },
  });
  await game.open(UI_ID_BACKPACK);
  return game;
}
/**
 * Amounts on the server by item id, whatever the client believes at that moment.
 */
const held = (game: Game, kind: 'item' | 'chip' = 'item') =>
  Object.fromEntries([...bag(game.player)[kind].values()].map(({ itemId, num }) => [itemId, num]));
const cells = (game: Game) => game.findAll(GoodRender1);
const tapItem = (game: Game, name: string) => game.tap(cells(game).find(({ data }) => data.name === name)!);
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);
const dots = (game: Game) => game.findAll(TabRender).map(({ dot }) => dot.visible);

test('each tab of the bag shows its own things, and those that can be used come first', async () => {
  const game = await start(`[item:${TOKEN}:3];[item:${PILL}:1];[chip:300107:10];[chip:300306:2];[equip:30141:1]`);
  addHero(game.player, 1009);
  // The hero was added directly to the server's player after the client had started, so the game
  // is restarted to load it.
  await game.restart();
  await game.open(UI_ID_BACKPACK);
  const seen = [];
  for (let k = 0; k < 4; k++) {
    await tab(game, k);
    seen.push([
      game.find(BagModule).room.text,
      ...cells(game).map(({ data, pic2 }) => data.name + (pic2.visible ? '!' : '')),
    ]);
  }
  // The pill was granted after the token but comes first, as it can be used. Ten pieces of the
  // first fragment are enough to combine and two of the other are not, so only the first is
  // marked.
  expect(seen).toEqual([
    ['2/400', '历练丹!', '招募令'],
    ['1/400', '柳不才'],
    ['1/400', expect.any(String)],
    ['2/400', '点将令碎片!', '星纹铁碎片'],
  ]);
  expect(dots(game)).toEqual([true, false, false, true]);
});

test('a player can choose how many of an item to use, and its red dot goes out', async () => {
  const game = await start(`[item:${SCROLL}:5]`);
  await tapItem(game, '招贤榜');
  const { stepper } = PromptPanel.instance;
  await game.tap('addBtn');
  // The popup opens with the whole stack selected, so one more tap on plus stays at 5.
  expect(stepper.value).toBe(5);
  expect(game.texts()).toContain('招募令');
  await game.tap('delBtn');
  await game.hold('delBtn', 1000);
  // Even a long hold stops at 1, since using none makes no sense.
  expect(stepper.value).toBe(1);
  await game.tap('addBtn');
  await game.tap('useBtn');
  expect(PromptPanel.instance.parent).toBeNull();
  // One tap on plus made it 2, and each scroll brings 10 tokens: 3 scrolls are left and 20 tokens
  // arrive.
  expect(held(game)).toEqual({ [SCROLL]: 3, [TOKEN]: 20 });
  expect(game.toasts()).toEqual(['获得 招募令 x20']);
  await tapItem(game, '招贤榜');
  await game.tap('useBtn');
  // No amount is picked this time, so all 3 scrolls go, and 20 tokens become 50.
  expect(held(game)).toEqual({ [TOKEN]: 50 });
  expect(dots(game)).toEqual([false, false, false, false]);
  expect(cells(game).map(({ count }) => count.text)).toEqual(['x50']);
});

test('a token for the arena gives one more attempt, and lights the red dot there again', async () => {
  const game = await start('[item:12107:1]');
  // Uses up every attempt that is left, so that the red dot has a reason to be out before the
  // token is used.
  countAttempts(game.player, Attempts.arena, attemptsLeft(game.player, Attempts.arena));
  VipData.instance.reqNum([Attempts.arena]);
  await game.pass(1500);
  expect(ArenaData.instance.canNote1).toBe(false);
  await tapItem(game, '比武令');
  await game.tap(PromptPanel.instance.useBtn);
  await game.pass(1500);
  expect(game.toasts()).toContain('比武令 使用成功');
  // The use of a token makes the client ask for the number of attempts again, and the dot follows
  // from that answer.
  expect(ArenaData.instance.canNote1).toBe(true);
});

test('a player can choose goods from boxes, but no more than there are boxes', async () => {
  const game = await start(`[item:${GEM_BOX}:3]`);
  await tapItem(game, '任选宝玉');
  await game.tap('useBtn');
  const [first, , third] = game.findAll(BagRwRender);
  // Confirming with nothing chosen only shows a message. The panel stays open and the boxes are
  // untouched.
  await game.tap(BagRwPanel.instance.btn);
  expect(game.toasts()).toEqual(['请选择奖励']);
  expect(held(game)).toEqual({ [GEM_BOX]: 3 });

  await game.tap(first.addBtn);
  await game.hold(third.addBtn, 2000);
  // All 3 boxes are spoken for by now, 1 here and 2 by the hold on the third cell, so this tap
  // changes nothing.
  await game.tap(first.addBtn);
  expect(first.count.text).toBe('1');
  expect(third.count.text).toBe('2');
  expect(BagRwPanel.instance.chosen.text).toBe('已选择 3/3');
  await game.tap(third.delBtn);
  await game.tap(BagRwPanel.instance.btn);
  // After one piece was taken back, two boxes are opened and the third is kept. Each opened box
  // gives 20.
  expect(held(game)).toEqual({ [GEM_BOX]: 1, 302: 20, 304: 20 });
  // Only a popup shows the rewards.
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  // The earlier message was read above, so an empty list means that the rewards raised none of
  // their own.
  expect(game.toasts()).toEqual([]);
  expect(BagData.instance).toMatchObject({ xuanzhongMax: 0, xuanzhongNums: {} });
});

test.each([
  [ADVANCE_PILL, '突破丹', 1],
  [HERB, '青灵草', 2],
])('item %i, %s, leads to the tab that takes it', async (id, name, tab) => {
  const game = await start(`[item:${id}:1]`);
  await tapItem(game, name);
  await game.tap('useBtn');
  expect(UIManager.instance.hasModule(UI_ID_ROLE)).toBe(true);
  // The last column of the table is the index of the tab in the window that opens.
  expect(Module.curIdx).toBe(tab);
});

test('fragments can be combined one kind at a time or all together', async () => {
  // One combination takes 10 of either of the first two kinds, so 25 make two with 5 over, and 11
  // make one with 1 over. Three of the last kind are too few.
  const game = await start('[chip:300107:25];[chip:300306:11];[chip:300701:3]');
  await tab(game, 3);
  await tapItem(game, '通灵石碎片');
  // A fragment that is short of its requirement offers no button to combine it.
  expect(ChipPanel.instance.useBtn.visible).toBe(false);
  await game.tap('btn3');
  await tapItem(game, '点将令碎片');
  await game.tap('合成');
  expect(held(game, 'chip')[300107]).toBe(15);
  expect(held(game)).toEqual({ 107: 1 });
  // Discards the messages of the single combination before the combined one is checked.
  game.toasts();
  await game.tap('一键合成');
  // One of the first kind was already made, so 15 drop to 5 and 11 to 1, while the incomplete kind
  // is left alone.
  expect(held(game, 'chip')).toEqual({ 300107: 5, 300306: 1, 300701: 3 });
  expect(held(game)).toEqual({ 107: 2, 306: 1 });
  expect(game.toasts().at(-1)).toBe('合成成功');
  expect(dots(game)[3]).toBe(false);
  await game.tap('一键合成');
  expect(game.toasts()).toEqual(['没有可以合成的碎片']);
});

test('after a refusal or a lost connection, the bag shows what the server has', async () => {
  const game = await start(`[item:${SCROLL}:5]`);
  const use = async () => {
    await tapItem(game, '招贤榜');
    await game.tap('useBtn');
  };
  // This is the server's own record, so changing its number goes unnoticed by the client.
  const scrolls = bag(game.player).item.get(SCROLL)!;
  // The server has fewer than the client believes.
  scrolls.num = 4;
  await use();
  expect(game.toasts()).toEqual(['材料不足']);
  expect(held(game)).toEqual({ [SCROLL]: 4 });
  // The refusal leaves the client's number as it was. Only the reconnection below brings the real
  // one.
  expect(BagData.instance.getCount(SCROLL)).toBe(5);

  game.cut();
  game.restore();
  await game.pass(2000);
  await game.open(UI_ID_BACKPACK);
  await use();
  // This time the connection is lost right after the use, and the client has to learn the outcome
  // by loading the bag again.
  game.cut();
  game.restore();
  await game.pass(2000);
  await game.open(UI_ID_BACKPACK);
  // Four scrolls at 10 tokens each make 40, so the use counted exactly once.
  expect(held(game)).toEqual({ [TOKEN]: 40 });
  expect(cells(game).map(({ count }) => count.text)).toEqual(['x40']);
});
