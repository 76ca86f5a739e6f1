/*
 * Plays the equipment windows against a server created inside the test, from putting pieces on to
 * growth, resonance and a broken connection. Each test calls start, which prepares a player and
 * opens the window, then taps as a player would. The server's pieces come back from start, while
 * EquipData and the panels hold the client's view, so many tests compare the two sides. A test
 * that edits server pieces directly restarts the game before it looks at the client again.
 */
import { expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { seeded } from '../../../server/core/seeded';
import { lineUp } from '../../../server/player/heroes';
import { addPiece, equipment, type Piece } from '../../../server/player/pieces';
import { createServer } from '../../../server/server';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { UI_ID_EQUIP, UI_ID_LIANLU, UI_ID_ROLE } from '../../core/constants';
import { UIManager } from '../../core/ui/UIManager';
import { TabRender } from '../../widgets/TabRender';
import { RoleData } from '../RoleData';
import { EquipBtnRender } from './EquipCells';
import { EquipChoosePanel, EquipChooseRender } from './EquipChoosePanel';
import { EquipData } from './EquipData';
import { EquipGetPanel } from './EquipGetPanel';
import { EquipMessagePanel } from './EquipMessagePanel';
import { EquipMinPanel } from './EquipMinPanel';
import { EquipPanel } from './EquipPanel';
import { EquipStand } from './EquipStand';

/** A set that fits the first hero: weapon, armour, helmet, boots. */
const set = [60611, 60612, 60613, 60614];
/**
 * Enough for the growth tests to pay their steps: 900000 copper, 90000 iron and 900 of each item
 * from 301 to 306. Tests about refusals or offers pass their own goods instead.
 */
const riches = `[copper:-1:900000];[iron:-1:90000];${[301, 302, 303, 304, 305, 306].map((id) => `[item:${id}:900]`).join(';')}`;

interface Scene {
  /** Kinds of pieces that the first hero of the line-up wears. */
  worn?: number[];
  /**
   * Merged into every worn piece, so all of them start with the same levels.
   */
  growth?: Partial<Piece>;
  goods?: string;
  random?: () => number;
  stage?: number;
}

/**
 * The returned pieces are the server's own objects, so a test sees their new levels after a tap
 * without fetching them again. The seeded random source keeps runs repeatable unless a test passes
 * its own.
 */
async function start({ worn = set, growth = {}, goods = riches, random = seeded(1), stage = 300 }: Scene = {}) {
  let pieces: Piece[] = [];
  const game = await play({
    server: createServer({ random, log: (line, error) => error && console.error(line, error) }),
    prepare(player) {
      Object.assign(player, { level: 60, dungeonId: stage });
      grant(player, goods);
      const [hero] = lineUp(player);
      // The owner is the first hero of the line-up. Growth is spread last, so it wins over
      // whatever addPiece has set.
      pieces = worn.map((itemId) => Object.assign(addPiece(player, itemId), { belongPid: hero.id, ...growth }));
    },
  });
  const [hero] = lineUp(game.player);
  await game.open(UI_ID_EQUIP);
  return { game, hero, pieces };
}

/**
 * Grants goods in the middle of a game. The grant changes the server's player, so the news has to
 * be sent and some time has to pass before the client can be checked.
 */
const give = async (game: Game, goods: string) => {
  grant(game.player, goods);
  game.player.world.sendTold();
  await game.pass(100);
};
const held = (game: Game) => game.player.resources;
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);

test.each([
  ['is closed', 5, UI_ID_EQUIP],
  ['is open', 300, UI_ID_LIANLU],
])('the link of a hero without equipment leads to the forge, which %s', async (_, stage, window) => {
  const { game } = await start({ worn: [], stage });
  // Reading the toasts also clears them, so the count at the end covers just the tap on the link.
  game.toasts();
  const { nameLb } = game.find(EquipStand);
  expect(nameLb.text).toBe('点此前往打造装备');
  await game.tap(nameLb);
  expect(UIManager.instance.hasModule(window)).toBe(true);
  expect(game.toasts()).toHaveLength(window === UI_ID_EQUIP ? 1 : 0);
});

test('after a hero was undressed, one tap puts everything back on', async () => {
  // No other goods are granted, so the two pieces taken off are the ones that can come back.
  const { game, hero } = await start({ worn: [30141, 30142], goods: '' });
  // Sorting a copy makes the comparison independent of order, and leaves the list of EquipData as
  // it is.
  const worn = () => EquipData.instance.getEquipByHeroId(hero.id).toSorted();
  const before = worn();
  await game.open(UI_ID_ROLE);
  await game.tap('一键卸下');
  expect(worn()).toEqual([]);
  await game.tap('一键穿戴');
  expect(worn()).toEqual(before);
});

test('a piece of equipment can be put on, replaced and taken off', async () => {
  const { game, hero } = await start({ worn: [], goods: '[equip:30141:1];[equip:60611:1];[equip:60621:1]' });
  // worn reads the server and onShow the buttons of the window, so a change has to arrive on both
  // sides.
  const worn = () => [...equipment(game.player).values()].filter(({ belongPid }) => belongPid === hero.id);
  const onShow = () => game.findAll(EquipBtnRender).map(({ data }) => data?.itemId);

  await game.tap('addPic1');
  expect(game.toasts()).toEqual(['没有可以穿戴的装备，首领和宝箱里有']);
  await game.tap('addPic0');
  // The list begins with the best piece. Pieces for other kinds of heroes are missing.
  const rows = game.findAll(EquipChooseRender);
  expect(rows.map(({ data }) => data.itemId)).toEqual([60611, 30141]);
  // Takes the weaker piece on purpose, so that a better one is left for the replacement below.
  await game.tap(rows[1].btn);
  expect(worn().map(({ itemId }) => itemId)).toEqual([30141]);
  expect(onShow()).toEqual([30141, undefined, undefined, undefined]);

  await game.open(UI_ID_ROLE);
  await game.tap('equip0');
  await game.tap('更换');
  expect(game.texts()).toContain('已穿戴');
  await game.tap('穿戴');
  expect(worn().map(({ itemId }) => itemId)).toEqual([60611]);
  await game.tap('equip0');
  await game.tap('卸下');
  expect(worn()).toEqual([]);
  // Both 30141 and 60611 are free again here, and the single tap has to pick the better one.
  await game.tap('一键穿戴');
  expect(worn().map(({ itemId }) => itemId)).toEqual([60611]);
});

test('a piece that another hero wears is exchanged for the one that it replaces', async () => {
  const { game, pieces } = await start({ worn: [30141], goods: '[equip:40141:1]' });
  const [, other] = lineUp(game.player);
  const [better] = [...equipment(game.player).values()].filter(({ itemId }) => itemId === 40141);
  Object.assign(better, { belongPid: other.id, enhanceLv: 31, refiningLv: 12, startLv: 7 });
  // The owner and levels were written straight into the server's piece, so the client needs a
  // fresh start to learn of them.
  await game.restart();
  EquipChoosePanel.instance.show(0, 1, pieces[0].belongPid);
  const row = game.findAll(EquipChooseRender)[1];
  expect(row.wearer.visible).toBe(true);
  expect(row.lv.text).toBe('lv.1');
  expect(game.texts()).toEqual(expect.arrayContaining(['31', '+12', '7']));
  // Kept before the tap, because the exchange overwrites belongPid of this piece with the other
  // hero.
  const hero = pieces[0].belongPid;
  await game.tap(row.btn);
  expect(better.belongPid).toEqual(hero);
  expect(pieces[0].belongPid).toEqual(other.id);
  const { onEquipList } = EquipData.instance;
  expect(onEquipList.map(({ id, belongPid }) => [id, belongPid])).toEqual([
    [better.id, hero],
    [pieces[0].id, other.id],
  ]);
});

test.each([
  { k: 0, one: '强化', all: '一键强化', now: 'Lv.9', next: 'Lv.10', level: ({ enhanceLv }: Piece) => enhanceLv },
  { k: 1, one: '精炼', all: '一键精炼', now: 'Lv.9', next: 'Lv.10', level: ({ refiningLv }: Piece) => refiningLv },
  {
    k: 2,
    one: '强化',
    all: '一键强化',
    now: 'Lv.9',
    next: 'Lv.10',
    // Entry 0 of the string belongs to no socket, so the gem of the first socket is entry 1.
    level: ({ jewels }: Piece) => Number(jewels.split(';')[1]),
  },
])('pieces grow one by one and all together ($one, tab $k)', async ({ k, one, all, now, next, level }) => {
  // Every way of growth starts at 9, so one table of expectations serves all three tabs.
  const { game, pieces } = await start({ growth: { enhanceLv: 9, refiningLv: 9, jewels: '0;9;9;9;9' } });
  if (k) await tab(game, k);
  const panel = game.find(EquipPanel);
  expect(panel.level.now.text).toEqual(now);
  await game.tap(panel.growBtn);
  expect(panel.growBtn.text).toEqual(one);
  expect(panel.level.now.text).toEqual(next);
  // The single button raises the first piece alone; the other three stay at 9 until the button for
  // all is tapped.
  expect(pieces.map(level)).toEqual([10, 9, 9, 9]);
  await game.tap(panel.growAllBtn);
  const levels = pieces.map(level);
  expect(panel.growAllBtn.text).toEqual(all);
  expect(Math.min(...levels)).toBeGreaterThan(9);
  // The client may list the pieces in another order, so both sides are sorted. The default sort
  // compares as text, which does no harm since both sides use it.
  expect(EquipData.instance.onEquipList.map((piece) => level(piece)).sort()).toEqual([...levels].sort());
});

test('a step of enhancing brings exactly the value that was shown, and more power', async () => {
  const { game, pieces } = await start({ growth: { enhanceLv: 44 } });
  const piece = EquipData.instance.getEquip(pieces[2].id)!;
  const before = piece.getZdl();
  await game.tap('equip2');
  const { growBtn, firstGain } = game.find(EquipPanel);
  // The value promised for level 45 is noted while the piece is still at 44. After the step the
  // same text must stand as the present value.
  expect(firstGain.next.text).toBe('物防：+567');
  await game.tap(growBtn);
  await game.pass(1500);
  expect(firstGain.now.text).toBe('物防：+567');
  expect(piece.getZdl()).toBeGreaterThan(before);
});

test('ten quick taps pay once for each step', async () => {
  const { game, pieces } = await start();
  const before = held(game).copper;
  const { growBtn } = game.find(EquipPanel);
  for (let tap = 0; tap < 10; tap++) {
    // Emits the event directly, with short pauses, so that taps can arrive while an earlier step
    // is still under way.
    growBtn.emit('pointertap', { target: growBtn } as never);
    await game.pass(50);
  }
  await game.pass(200);
  const { enhanceLv } = pieces[0];
  // More than one step must succeed, but fewer than ten, so some taps bring no step.
  expect(enhanceLv).toBeGreaterThan(1);
  expect(enhanceLv).toBeLessThan(10);
  // Each step costs 160 times the level that it leads to.
  expect(before - held(game).copper).toBe((160 * enhanceLv * (enhanceLv + 1)) / 2);
  expect(EquipData.instance.getEquip(pieces[0].id)!.enhanceLv).toEqual(enhanceLv);
  expect(RoleData.instance.copper).toEqual(held(game).copper);
});

test('a new star has the chance that the window shows', async () => {
  // The server's random source reads this variable at each call, so the test can change the
  // outcome midway. With a chance of 90%, 0.99 fails and 0.5 succeeds.
  let chance = 0.99;
  const { game, pieces } = await start({ growth: { startLv: 2 }, random: () => chance });
  await tab(game, 3);
  const panel = game.find(EquipPanel);
  expect(panel.chance.text).toBe('成功率：90%');
  await game.tap('升星');
  expect(pieces[0].startLv).toBe(2);
  expect(panel.level.now.text).toBe('Lv.2');
  expect(game.toasts()).toEqual(['升星失败，星纹铁完好无损']);
  chance = 0.5;
  await game.tap('升星');
  expect(pieces[0].startLv).toBe(3);
  expect(panel.level.now.text).toBe('Lv.3');
  expect(game.toasts()).toContain('升星成功');
});

test('a step that is not possible is refused with its reason, and changes nothing', async () => {
  // The player has level 60, so enhancing ends at 120, twice that level. Gem level 80 and star 8
  // are the highest.
  const growth = { enhanceLv: 120, refiningLv: 5, jewels: '0;80;0;0;0', startLv: 8 };
  // These goods replace the riches, so refining from level 5 is refused for want of material.
  const { game, pieces } = await start({ growth, goods: some({ attackGem: 5 }) });
  const panel = game.find(EquipPanel);
  await game.tap(panel.growBtn);
  expect(game.toasts()).toEqual(['强化等级不能超过主公等级的两倍']);
  await tab(game, 1);
  await game.tap(panel.growBtn);
  expect(game.toasts()).toHaveLength(1);
  await tab(game, 2);
  // The gem has its highest level, so there is no button.
  expect(panel.maxNote.visible).toBe(true);
  expect(panel.next.visible).toBe(false);
  await tab(game, 3);
  expect(panel.level.now.text).toBe('Lv.8');
  expect(panel.maxNote.visible).toBe(true);
  // Checks the server's piece and then the client's copy, as a refused step must leave both
  // untouched.
  expect(pieces[0]).toMatchObject(growth);
  expect(EquipData.instance.getEquip(pieces[0].id)).toMatchObject(growth);
});

test('after the last level of a gem the next socket is chosen', async () => {
  const { game, pieces } = await start({ growth: { jewels: '0;80;80;5;79' } });
  await tab(game, 2);
  const panel = game.find(EquipPanel);
  // The names of sockets count from 0, so this is the fourth one, with the gem at 79. Its step to
  // 80 leaves the third socket, at 5, as the sole one that can still grow, and the window moves
  // there.
  await game.tap('socket3');
  expect(panel.level.next.text).toBe('Lv.80/80');
  await game.tap(panel.growBtn);
  expect(pieces[0].jewels).toBe('0;80;80;5;80');
  expect(panel.level.now.text).toBe('Lv.5');
});

// The lowest of four pieces decides: 9 gives no tier, 10 gives tier 1 and 220 gives tier 22, each
// tier worth 5%. Three pieces do not resonate, even at level 50.
test.each([
  { levels: [9, 25, 31, 40], badge: '尚无共鸣', shown: ['尚未激活共鸣', '1级共鸣', '+5%'] },
  { levels: [10, 25, 31, 40], badge: '1级共鸣', shown: ['当前1级共鸣', '2级共鸣', '+5%', '+10%'] },
  { levels: [220, 220, 220, 220], badge: '22级共鸣', shown: ['当前22级共鸣', '共鸣已达到最高等级', '+110%'] },
  { levels: [50, 50, 50], badge: '尚无共鸣', shown: ['尚未激活共鸣'] },
])('pieces at the levels $levels resonate as "$badge"', async ({ levels, badge, shown }) => {
  const { game, pieces } = await start({ worn: set.slice(0, levels.length) });
  for (const [k, enhanceLv] of levels.entries()) pieces[k].enhanceLv = enhanceLv;
  // The levels were set on the server after the client had loaded, so the game starts anew and the
  // window is opened again.
  await game.restart();
  await game.open(UI_ID_EQUIP);
  expect(game.find(EquipStand).badgeLb.text).toBe(badge);
  await game.tap('badge');
  expect(game.texts()).toEqual(expect.arrayContaining(shown));
  const { present, notLb, coming } = game.find(EquipMinPanel);
  const [isNone, isTop] = [badge === '尚无共鸣', levels[0] === 220];
  expect(present.visible).toEqual(!isNone);
  expect(notLb.visible).toEqual(isNone);
  expect(coming.visible).toEqual(!isTop);
});

test('the details of a piece mark which pieces of its set are worn, and what they bring', async () => {
  const { game, pieces } = await start({ worn: [60611, 60613], goods: '[equip:60612:1]' });
  const panel = EquipMessagePanel.instance;
  // A visible imgBg marks a piece of the set that is not worn. With weapon and helmet on, the
  // second and fourth are visible.
  const marks = () => [panel.imgBg1, panel.imgBg2, panel.imgBg3, panel.imgBg4].map(({ visible }) => visible);
  const active = () => [panel.suit0, panel.suit1, panel.suit2].map(({ color }) => color === 0x006162);
  panel.show(EquipData.instance.getEquip(pieces[0].id)!);
  expect(marks()).toEqual([false, true, false, true]);
  expect(active()).toEqual([true, false, false]);
  // The piece in the bag has no wearer, so no piece of its set counts as worn and no bonus is
  // active.
  panel.show(EquipData.instance.bagEquipList[0]);
  expect(marks()).toEqual([true, true, true, true]);
  expect(active()).toEqual([false, false, false]);
  await game.tap('确定');
  expect(panel.parent).toBeNull();
});

test('better pieces are offered one after another, as long as nobody wears them', async () => {
  const { game, hero } = await start({ worn: [30141, 30142, 30143, 30144], goods: '' });
  await give(game, '[equip:40141:1];[equip:40142:1];[equip:40143:1];[equip:30141:1]');
  const offer = () => game.findAll(EquipGetPanel)[0]?.nameLb.text;
  // The names are noted now, because pieces leave the bag as they are put on and the positions
  // would shift.
  const names = EquipData.instance.bagEquipList.map(({ name }) => name);
  expect(offer()).toBe(names[0]);
  await game.tap(game.find(EquipGetPanel).btn);
  expect(EquipData.instance.getHeroEquip(hero.id, 1)!.itemId).toBe(40141);
  expect(offer()).toBe(names[1]);
  await game.tap('roleBtn');
  expect(offer()).toBe(names[1]);
  // The last is for another hero.
  await game.tap('一键穿戴');
  expect(offer()).toBe(names[3]);
  // The last offer is not accepted; it disappears by itself after a while.
  await game.pass(5000);
  expect(offer()).toBeUndefined();
});

test('after the connection breaks during a step, the window shows what the server has', async () => {
  const { game, pieces } = await start();
  const panel = game.find(EquipPanel);
  panel.growBtn.emit('pointertap', { target: panel.growBtn } as never);
  // The step is cut off on its way, so the test does not assume whether the server carried it out.
  // It compares the window with whatever level and copper the server has.
  game.cut();
  await game.pass(3000);
  game.restore();
  await game.pass(8000);
  await game.open(UI_ID_EQUIP);
  expect(panel.level.now.text).toBe(`Lv.${pieces[0].enhanceLv}`);
  expect(RoleData.instance.copper).toBe(held(game).copper);
  const before = pieces[0].enhanceLv;
  // One more tap must bring exactly one level, which shows that the window works again and repeats
  // no earlier step.
  await game.tap(panel.growBtn);
  expect(pieces[0].enhanceLv).toEqual(before + 1);
  expect(panel.level.now.text).toBe(`Lv.${before + 1}`);
});
