/*
 * Plays the window of treasures against the server's own code, then checks the red dots of
 * BaoWuData alone with small tables. The played tests tap through the client and compare what it
 * shows with the server's records. Where a test writes to those records itself, it restarts the
 * game before it opens the window again.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { type Treasure, treasures } from '../../../server/growth/treasures';
import { lineUp } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { setTables } from '../../../test/tables';
import { UI_ID_BAOWU } from '../../core/constants';
import { forgetSingles } from '../../engine/single';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { TabRender } from '../../widgets/TabRender';
import { BaoWuBtnRender, BaoWuRender } from './BaoWuCells';
import { BaoWuChooseRender } from './BaoWuChoosePanel';
import { BaoWuData } from './BaoWuData';
import { BaoWuPic1 } from './BaoWuHChPanel';
import { BaoWuVo } from './tables';

/**
 * Goods are granted while the player is prepared, so they are there before the window opens.
 */
async function start(goods = ''): Promise<Game> {
  const game = await play({
    prepare(player) {
      Object.assign(player, { level: 60, dungeonId: 200 });
      grant(player, goods);
    },
  });
  // Reading the toasts also empties the list. This drops those of the start, so that later checks
  // can compare the whole list.
  game.toasts();
  await game.open(UI_ID_BAOWU);
  return game;
}
/**
 * The server's live objects, not copies: a test can keep one and read its new levels or wearer
 * after each tap.
 */
const owned = (game: Game): Treasure[] => [...treasures(game.player).values()];
/**
 * `k` counts only the tabs whose data has `fun`, so it can differ from the place among all tabs.
 */
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender).filter(({ data }) => data.fun)[k]);
const power = () => RoleData.instance.power;

test('a treasure can be made of fragments, worn, enhanced and refined', async () => {
  const game = await start(some({ glazePowder: 1, inkOfEyes: 70 }));
  expect(game.texts()).toContain('去跨服换宝物');
  await game.tap('baowu0');
  expect(game.toasts()).toEqual(['没有可以佩戴的宝物']);

  await tab(game, 3);
  await game.tap(game.findAll(BaoWuPic1)[1]);
  await game.tap('合成');
  const [board] = owned(game);
  expect(board.itemId).toBe(302);
  expect(game.toasts()).toEqual(['获得 缺角棋盘']);
  await game.tap('合成');
  expect(game.toasts()).toEqual(['碎片还不够，再攒攒']);

  await tab(game, 0);
  // Taken before the treasure is put on, as both the gain and the return to the old power are
  // measured against it.
  const before = power();
  await game.tap('baowu0');
  await game.tap('佩戴');
  expect(board.belongPid).toEqual(lineUp(game.player)[0].id);
  expect(board.position).toBe(1);
  expect(power() - before).toBe(BaoWuData.instance.getBaoWu(board.id)!.getZdl());

  await tab(game, 1);
  // The single glazePowder pays for level 1. The second tap needs twice the price, so it only
  // brings the toast and the level stays 1.
  await game.tap('raiseBtn');
  await game.tap('raiseBtn');
  expect(board.enhanceLv).toBe(1);
  expect(game.toasts()).toEqual(['强化材料不足']);
  await tab(game, 2);
  expect(game.texts()).toContain('精炼0级');
  // Ten steps from level 0 cost 10 * (2 * 0 + 10 + 1) / 2 = 55 times the price, which the 70
  // inkOfEyes cover.
  await game.tap('精炼十次');
  expect(board.castLv).toBe(10);
  expect(game.texts()).toEqual(expect.arrayContaining(['精炼10级']));

  await tab(game, 0);
  await game.tap('baowu0');
  await game.tap('卸下');
  expect(board.belongPid).toBe(0);
  // The gains of the new levels leave together with the treasure, so the power is exactly the old
  // one.
  expect(power()).toEqual(before);
});

test('a hero can take a treasure that another one wears, but only one of each kind', async () => {
  const game = await start('[treasure:301:1];[treasure:302:1];[treasure:501:1]');
  const [stone, board, gavel] = owned(game);
  const [first, second] = lineUp(game.player);
  Object.assign(stone, { belongPid: first.id, position: 1 });
  Object.assign(board, { belongPid: second.id, position: 1 });
  await game.restart();
  await game.open(UI_ID_BAOWU);
  // Names of slots count from 0, so this is slot 2, which is empty. Slot 1 holds 301.
  await game.tap('baowu1');
  const rows = game.findAll(BaoWuChooseRender);
  // The hero's own 301 isn't listed. 501 is unworn but has no button, because the hero already
  // wears one of its kind. 302 can be taken, and its note marks that another hero wears it.
  expect(rows.map(({ data, btn, noteBg }) => [data.baowuId, btn.visible, noteBg.visible])).toEqual([
    [501, false, false],
    [302, true, true],
  ]);
  await game.tap(rows[1].btn);
  expect(board.belongPid).toEqual(first.id);
  expect(board.position).toBe(2);
  expect(gavel.belongPid).toBe(0);
  // The popup about an unworn treasure has no button to take it off.
  await game.tap('背包');
  await game.tap(game.find(BaoWuRender));
  expect(game.texts()).toContain('宝物详情');
  expect(game.texts()).not.toContain('卸下');
});

test('a treasure at its last level has no price, and an empty slot leads to where treasures come from', async () => {
  const game = await start(some({ 'treasure:501': 1, glazePowder: 999 }));
  // Slot 1 stays empty for the last taps of this test. The 999 glazePowder make sure that the
  // price is missing because of the level, not for want of material.
  Object.assign(owned(game)[0], { belongPid: lineUp(game.player)[0].id, position: 2, enhanceLv: 100, castLv: 20 });
  await game.restart();
  await game.open(UI_ID_BAOWU);
  await tab(game, 1);
  // The window begins with the first treasure that the hero wears.
  expect(game.texts()).toEqual(expect.arrayContaining(['10阶0级', '强化已经到顶']));
  await game.tap(game.findAll(BaoWuBtnRender)[0]);
  expect(game.texts()).toContain('去跨服换宝物');
});

test('after a lost connection, the client forgets treasures that the player no longer has', async () => {
  const game = await start('[treasure:501:1]');
  // The array itself is kept and checked again at the end, so clearing must empty it in place. A
  // new array in BaoWuData would leave this one with its treasure.
  const { bagBaowuList } = BaoWuData.instance;
  expect(bagBaowuList).toHaveLength(1);
  treasures(game.player).clear();
  game.cut();
  await game.pass(3000);
  game.restore();
  await game.pass(20_000);
  expect(bagBaowuList).toEqual([]);
  // Goods that are loaded again after the break must not be announced as if they were new.
  expect(game.toasts().filter((toast) => toast.startsWith('获得'))).toEqual([]);
});

describe('red dots', () => {
  beforeEach(() => {
    // BaoWuData and the tables are singles, so without this a test would go on with treasures or
    // rows of the one before.
    forgetSingles();
    setTables({
      game_config: [
        { id: 114, value: '100' },
        { id: 115, value: '20' },
      ],
      treasure_level: [{ quality: 5, level_cost: some({ glazePowder: 2 }), stage_cost: some({ glazeHeart: 5 }) }],
      treasure_refine: [{ quality: 5, cost: some({ inkOfEyes: 5 }) }],
    });
  });

  // Level 9 leads to stage 1 and costs 5 * 1 glazeHeart. Level 19 leads to stage 2 and costs 5 * 2
  // = 10, so 9 are too few. Level 10 leads to level 11 and costs 2 * 11 = 22 glazePowder. At level
  // 100 no amount helps.
  test.each([
    ['a step', 9, { 322: 5 }, true],
    ['the second stage', 19, { 322: 9 }, false],
    ['a step after a stage', 10, { 321: 22 }, true],
    ['the end of its growth', 100, { 321: 999, 322: 999 }, false],
  ])('before %s', (_, level, items, can) => {
    BagData.instance.setStacks(Object.entries(items).map(([id, num]) => ({ id: +id, itemId: +id, num, bagType: 1 })));
    expect(BaoWuData.instance.getLvBol(level, 5)).toBe(can);
    // The tables have no row for grade 6, so there is no price, and a missing price must not count
    // as one that can be paid.
    expect(BaoWuData.instance.getLvBol(level, 6)).toBe(false);
  });

  test('of a free slot are lit only while there is a treasure for it', () => {
    const treasures = BaoWuData.instance;
    // An unworn treasure gets position 0, and a worn one slot 1. The local `treasures` is the
    // client's data and hides the server's function of that name.
    const add = (id: number, type: number, belongPid = 0) =>
      treasures.addVo(Object.assign(new BaoWuVo(), { id, type, belongPid, position: belongPid && 1 }));
    const notes = () => {
      treasures.getFenlBao();
      return [treasures.canWear(7, 1), treasures.canWear(7, 2), treasures.canWear(8, 1)];
    };
    // Hero 7 wears the only treasure. Slot 1 of hero 8 is free but stays dark, as a treasure on
    // another hero doesn't count.
    add(1, 1, 7);
    expect(notes()).toEqual([false, false, false]);
    // A second one of kind 1 lies in the bag. It suits hero 8, but not slot 2 of hero 7, who wears
    // that kind already.
    add(2, 1);
    expect(notes()).toEqual([false, false, true]);
    // Kind 2 is new to hero 7, so slot 2 lights up, while slot 1 stays dark because it is taken.
    add(3, 2);
    expect(notes()).toEqual([false, true, true]);
  });
});
