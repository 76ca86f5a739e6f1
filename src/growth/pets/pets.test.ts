/*
 * Plays the pets' window from tap to result, and compares what the panels show with the pets,
 * items and fragments that the server holds for the same player. `start` prepares that player and
 * opens the window; the power test uses the account `veteran` instead and replaces its pets.
 * Within a test the steps build on each other, as goods get spent and the chosen pet and tab stay,
 * so their order matters.
 */
import { expect, test, vi } from 'vitest';
import { grant } from '../../../server/core/goods';
import { newborn, type Pet, petKinds } from '../../../server/growth/petGrowth';
import { caughtBy, petsOf } from '../../../server/growth/pets';
import { bag } from '../../../server/player/bag';
import { battleValues, lineUp } from '../../../server/player/heroes';
import { fightingOf } from '../../../server/player/strength';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { powerText } from '../../core/util/AutoUtil';
import { ShenChongBagPanel } from '../../widgets/bags/ShenChongBagPanel';
import { ShenChongPanel3 } from '../../widgets/bags/ShenChongPanel3';
import { TotalsPop } from '../../widgets/bags/TotalsPop';
import { Alert } from '../../widgets/dialogs/Alert';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { TabRender } from '../../widgets/TabRender';
import { ShenChongData } from './ShenChongData';
import { ShenChongJNPanel } from './ShenChongJNPanel';
import { ShenChongJNRender } from './ShenChongJNRender';
import { ShenChongMinPanel } from './ShenChongMinPanel';
import { ShenChongPanel1, ShenChongPanel2, zdlOf } from './ShenChongPanel';
import { ShenChongRender, ShenChongRender1 } from './ShenChongRender';

/** Opens the pets' window just after pets have opened. `own` lists pets that the player has, by their ids. */
async function start(goods = '', own: Record<number, Partial<Pet>> = {}): Promise<Game> {
  const game = await play({
    prepare(player) {
      player.dungeonId = 131;
      if (goods) grant(player, goods);
      // Each pet starts as a newborn one, and the test names only the fields that differ.
      for (const [id, pet] of Object.entries(own)) petsOf(player).set(Number(id), { ...newborn(), ...pet });
    },
  });
  await game.open(UI_ID_SHENCHONG);
  return game;
}
/**
 * Tabs go by place from 0: levels, cultivation, skills.
 */
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);
const dots = (game: Game) => game.findAll(TabRender).map(({ dot }) => dot.visible);

test('the first pet can be activated, and gains a level for another one of its kind', async () => {
  const game = await start('[pet:1:1]');
  // The text 2/1 means two owned and one needed. Activation takes the first and the new level
  // takes the second, so `caughtBy` is empty afterwards.
  expect(game.texts()).toEqual(expect.arrayContaining(['哼哼', '激活', '2/1']));
  expect(dots(game)).toEqual([true, false, false]);
  expect(game.findAll(ShenChongRender).map(({ note }) => note.visible)).toEqual([true, false, false, false]);
  await game.tap('激活');
  const power = game.find(ShenChongPanel1).zdl.text;
  await game.tap(game.find(ShenChongPanel1).raiseBtn);
  // The raise gets time to finish before the server's pet is read.
  await game.pass(600);
  expect(petsOf(game.player).get(1)?.level).toBe(2);
  expect(caughtBy(game.player).size).toBe(0);
  expect(Number(game.find(ShenChongPanel1).zdl.text)).toBeGreaterThan(Number(power));
  await game.tap(game.find(ShenChongPanel1).raiseBtn);
  await game.tap(game.findAll(ShenChongRender)[1]);
  await game.tap('激活');
  await game.tap('gmPic');
  // The three toasts answer the last taps in order: raising without another pet of the kind,
  // activating the second pet without an item of it, and asking for inspiration while that pet
  // isn't active.
  expect(game.toasts().slice(-3)).toEqual(['同种灵宠不足', '还没有捉到这只灵宠', '先激活这只灵宠']);
});

test('every tenth step of cultivation gives a pet another shape, and needs a higher level', async () => {
  // Step 8 is followed by an ordinary one, since (8 + 1) % 10 is 9. The step after 9 is an
  // evolution, since (9 + 1) % 10 is 0, and level 4 is too low for it.
  const game = await start(some({ petPill: 99, shapePill: 9 }), { 1: { enhance: 8, level: 4 } });
  await tab(game, 1);
  const panel = game.find(ShenChongPanel2);
  expect(panel.raiseBtn.text).toBe('培养');
  expect(panel.jie.text).toBe('0阶形态');
  await game.tap(panel.raiseBtn);
  expect(panel.raiseBtn.text).toBe('化形');
  expect(panel.tooYoung.text).toBe('需达到5级');
  expect(panel.note.visible).toBe(false);
  await game.tap(panel.raiseBtn);
  expect(game.toasts().at(-1)).toBe('灵宠等级不足');
  // The refusal leaves the pet at step 9.
  expect(petsOf(game.player).get(1)?.enhance).toBe(9);
  // This sets the level directly on the server's pet, not by a tap, so the test leaves the tab and
  // comes back before it goes on.
  petsOf(game.player).get(1)!.level = 5;
  await tab(game, 0);
  await tab(game, 1);
  await game.tap(panel.raiseBtn);
  expect(panel.raiseBtn.text).toBe('培养');
  expect(panel.jie.text).toBe('1阶形态');
  expect(panel.jie0.text).toBe('攻击：1%');
});

test('pets learn, lock and keep skills, and give up a great one only after a question', async () => {
  // Skill 108 in place 0 has level 8, which matters for the question further down. The pet's
  // skills fill five places.
  const game = await start(some({ skillLock: 1, skillDew: 3 }), { 4: { skills: [108, 201, 301, 401, 501] } });
  await game.tap(game.findAll(ShenChongRender)[3]);
  await tab(game, 2);
  const panel = game.find(ShenChongJNPanel);
  const pet = petsOf(game.player).get(4)!;
  const lock = (place: number) => game.tap(game.findAll(ShenChongJNRender)[place].lock);
  expect(panel.keepBtn.visible).toBe(false);
  expect(game.findAll(ShenChongJNRender)[0].lv.text).toBe('Lv8');
  // Three are owned and two needed. The first successful try leaves 3 - 2 = 1, so the last tap of
  // this test is refused.
  expect(panel.cost.text).toBe('3/2');
  await lock(1);
  await lock(2);
  // Locks are places from 0, not ids of skills.
  expect(pet.locks).toEqual([1, 2]);
  // Two locked places need more than the single lock item that was granted, so the try is refused
  // and the shop opens for the missing item.
  await game.tap('洗练');
  expect(game.toasts().at(-1)).toBe('灵锁不足');
  expect(game.find(ShopUsePanel).itemName.text).toBe('灵锁');
  game.find(ShopUsePanel).hide();
  await lock(2);
  await game.tap(panel.learnBtn);
  expect(pet.locks).toEqual([1]);
  expect(pet.offered).toHaveLength(5);
  // Place 1 is locked, so its skill 201 comes back unchanged in the offer.
  expect(pet.offered[1]).toBe(201);
  expect(panel.keepBtn.visible).toBe(true);
  await game.tap(panel.keepBtn);
  // Place 0 isn't locked, so keeping the offer gives up the skill of level 8, and the player has
  // to confirm that.
  expect(game.find(Alert).txt.text).toContain('七级以上');
  await game.tap(game.find(Alert).sureBtn);
  expect(pet.skills).toHaveLength(5);
  // Accepting the offer empties it, which also hides the button to keep it.
  expect(pet.offered).toEqual([]);
  expect(panel.keepBtn.visible).toBe(false);
  await game.tap(panel.learnBtn);
  expect(game.toasts().at(-1)).toBe('洗练露不足');
});

test('one tap combines the fragments of all kinds of pets, and stops after a refusal', async () => {
  const chips = '[chip:500001:45];[chip:500002:30];[chip:500005:20]';
  const game = await start(chips);
  await game.tap('灵宠背包');
  await game.tap('碎片');
  // The bag counts kinds of fragments, not pieces: three kinds fill 3 places, though there are 95
  // pieces.
  expect(game.texts()).toContain('容量： 3/400');
  await game.tap('一键合成');
  // `chipBol` is true as long as the run of combinations goes on. It has to become false both at
  // the end and after a refusal.
  expect(ShenChongData.instance.chipBol).toBe(true);
  await game.pass(1000);
  const caught = () => [...caughtBy(game.player).values()].map(({ itemId, num }) => [itemId, num]);
  expect(caught().toSorted()).toEqual([
    [1, 3],
    [2, 1],
    [5, 1],
  ]);
  expect(ShenChongData.instance.chipBol).toBe(false);
  // The server no longer has the fragments, but the client doesn't know that yet.
  grant(game.player, '[chip:500001:40]');
  // The client hears of the new fragments here, before the server's bag is cleared without a
  // message. In the other order it would have nothing to combine, and no refusal would come.
  game.player.world.sendTold();
  await game.pass(200);
  bag(game.player).chip.clear();
  await game.tap('一键合成');
  expect(ShenChongData.instance.chipBol).toBe(false);
  await game.tap('灵宠');
  await game.tap(game.find(ShenChongBagPanel).list.cells[0]);
  expect(game.find(ShenChongPanel3).btn.text).toBe('获取途径');
  // The spy still lets the real `show` run, and only records its arguments.
  const sources = vi.spyOn(GetFromPanel.prototype, 'show');
  await game.tap('获取途径');
  expect(sources.mock.lastCall?.[0]).toBe('87,2');
});

test('a complete group of pets is inspired by the lowest level among them', async () => {
  // The four pets get the levels 6, 7, 8 and 9. The lowest, 6, decides the group's inspiration,
  // which is at level 2 here, and the hint names 9 as the next goal.
  const game = await start('', Object.fromEntries([1, 2, 3, 4].map((id) => [id, { level: 5 + id }])));
  expect(game.find(ShenChongPanel1).gmPic.text).toBe('2级');
  await game.tap('gmPic');
  expect(game.find(ShenChongMinPanel).hint.text).toContain('9级');
  await game.tap('确定');
  // Choosing the second group also chooses a pet of it, so the panel shows another name.
  await game.tap(game.findAll(ShenChongRender1)[1]);
  expect(game.find(ShenChongPanel1).nameLb.text).toBe('咕嘟');
});

test.each([
  ['first', { level: 1 }],
  ['middle', { level: 15, enhance: 25, skills: [105, 505] }],
  ['last', { level: 30, enhance: 50, skills: [110, 210] }],
])('at the %s levels, pets give ten heroes the power that the window shows', async (_, growth) => {
  const game = await play({ account: 'veteran' });
  const power = () => lineUp(game.player).reduce((sum, hero) => sum + fightingOf(battleValues(game.player, hero)), 0);
  const own = petsOf(game.player);
  // The account's own pets have to go before the first measurement, or their power would count in
  // `before`.
  own.clear();
  const before = power();
  for (const { id } of petKinds.all) own.set(id, { ...newborn(), ...growth });
  await game.open(UI_ID_SHENCHONG);
  await game.tap('灵宠属性');
  // This sum comes from the client's data, while `power` asks the server's rules for battle, so
  // the test holds the two calculations against each other.
  const told = ShenChongData.instance.shenChList.reduce((sum, pet) => sum + zdlOf(pet), 0);
  // The window adds all values up before it rounds the sum.
  const shown = game.find(TotalsPop).zdl.text;
  // Values rounded pet by pet can fall short of the window's sum by up to 1 for each pet, so the
  // text may match either end of that range.
  expect([powerText(told), powerText(told + petKinds.all.length)]).toContain(shown);
  expect(lineUp(game.player)).toHaveLength(10);
  // The rise in power has to be within 0.3% of the promise: for 100000 told, it may differ by less
  // than 300.
  expect(Math.abs((power() - before) / told - 1)).toBeLessThan(0.003);
});
