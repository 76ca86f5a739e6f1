/*
 * Plays the awakening window through the game's own interface. A test usually begins with `start`,
 * which prepares the player, opens the window and hands back the hero and a counter for goods. The
 * test then taps buttons and compares what the player reads (toasts, texts) with what the player's
 * record holds (steps, jades, heroes). Changes made directly to the player while a game runs are
 * followed by a restart or by `sendTold` before the next taps rely on them.
 */
import { expect, test } from 'vitest';
import { grant, held } from '../../../server/core/goods';
import { rows } from '../../../server/core/tables';
import { addHero, battleValues, type Hero, heroes, heroRowOf, lineUp, sendHero } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { UI_ID_HEROAWAKEN, UI_ID_ROLE } from '../../core/constants';
import { UIManager } from '../../core/ui/UIManager';
import { Alert } from '../../widgets/dialogs/Alert';
import { RolePic } from '../../widgets/heroes/heroCells';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { valuesIn } from './AwakenTab';
import { ChooseRoleAwakenRender } from './ChooseRoleAwakenPanel';
import { RoleAwakenDWPanel } from './RoleAwakenDWPanel';
import { RoleAwakenJXPanel } from './RoleAwakenJXPanel';
import { RoleAwakenModule } from './RoleAwakenModule';
import { RoleAwakenPanel, RoleAwakenPanel1 } from './RoleAwakenPanel';
import { RoleAwakenZhHPanel } from './RoleAwakenZhHPanel';
import { HeroAwakenSoarDefinition } from './tables';

/**
 * Item id of the jades that fit all heroes. Tests compare its count before and after, so they
 * don't depend on what the player held at the start.
 */
const ANY = 701;

const heroRows = rows<{ id: number; quality: number; awaken?: number }>('hero_list').all;

/** A game with a hero of grade 6 in the line-up, `own` jades of that hero, and `stones` jades that fit all heroes. */
async function start(growth: Partial<Hero>, own = 0, stones = 0, goods = '') {
  const game = await play({
    prepare(player) {
      player.dungeonId = 700;
      // Takes the first row of grade 6 that names a jade in `awaken`. The tests need such a row in
      // the tables, since the result is used unchecked.
      const { id: heroId } = heroRows.find(({ quality, awaken }) => quality === 6 && awaken)!;
      // The second hero of the line-up makes room: he is deleted and the new hero gets his
      // `teamPos`, so that two heroes never share a place.
      const [, place] = lineUp(player);
      heroes(player).delete(place.id);
      // `growth` comes last and so wins over the default of 40 advances, as in the test that
      // passes `stages: 9`.
      const hero = Object.assign(addHero(player, heroId, place.teamPos), { stages: 40, ...growth });
      const { awaken: jade } = heroRowOf(hero);
      // A count of 0 gives no entry at all. With 1 own jade and 7 stones the joined text is
      // `[item:<jade>:1];[item:701:7]`, followed by `goods` if there are some.
      const counted = (id: number, count: number) => (count ? [`[item:${id}:${count}]`] : []);
      grant(player, [...counted(jade!, own), ...counted(ANY, stones), ...(goods ? [goods] : [])].join(';'));
    },
  });
  // Taken from the running game, not from `prepare`. The tests rely on the added hero being the
  // last of the line-up.
  const hero = lineUp(game.player).at(-1)!;
  const { awaken: jade } = heroRowOf(hero);
  const count = (id: number) => held(game.player, 'item', id);
  await game.open(UI_ID_HEROAWAKEN);
  // Throws away the toasts raised so far, so that a test can compare the whole list with what its
  // own taps caused.
  game.toasts();
  return { game, hero, jade: jade!, count };
}
/**
 * Tabs count from 0: the tests use 1 for soaring and 2 for exchanging jades, while awakening shows
 * without a tap.
 */
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender)[k]);

test('a hero awakens step by step, and uses the jades of others only if the player agrees', async () => {
  // Step 4 lies within a layer and uses up item 801. Step 5 fills the first layer and costs three
  // jades: the single own one and two of the seven others.
  const { game, hero, jade, count } = await start({ awakenLv: 3 }, 1, 7, some({ incense: 2 }));
  const { btn, istrue } = game.find(RoleAwakenJXPanel);
  const others = count(ANY);
  await game.tap(btn);
  expect(hero.awakenLv).toBe(4);
  expect(count(801)).toBe(0);
  expect(RoleAwakenPanel.instance.parent).toBeNull();

  await game.pass(300);
  await game.tap(btn);
  // One own jade is too few for step 5. While the box is unticked the others don't count, so the
  // tap changes nothing and only raises the toast.
  expect(hero.awakenLv).toBe(4);
  expect(game.toasts()).toEqual(['魂玉不足']);
  await game.tap(istrue);
  await game.tap(btn);
  expect(hero.awakenLv).toBe(5);
  expect(count(jade)).toBe(0);
  expect(others - count(ANY)).toBe(2);
  // The player's consent holds for one awakening: the tick is gone afterwards and has to be set
  // again.
  expect(istrue.selected).toBe(false);
  await game.pass(1000);
  expect(game.texts()).toContain('第1重圆满: 普攻威力+1%');
});

test('awakening uses the hero’s own jades first, even if others are allowed', async () => {
  // Step 5 again costs three jades, which the hero's own cover exactly. The ticked box must
  // therefore leave the others untouched.
  const { game, hero, count } = await start({ awakenLv: 4 }, 3, 5);
  const others = count(ANY);
  await game.tap(game.find(RoleAwakenJXPanel).istrue);
  await game.tap(game.find(RoleAwakenJXPanel).btn);
  expect(hero.awakenLv).toBe(5);
  expect(count(ANY)).toEqual(others);
});

test('a hero who has advanced too little can’t awaken, and neither can heroes of low grades', async () => {
  // Nine advances are one short of the ten that the text in the window asks for.
  const { game, hero } = await start({ awakenLv: 10, stages: 9 });
  expect(game.texts()).toContain('还差一点：英雄需突破至10阶');
  expect(game.find(RoleAwakenJXPanel).price.visible).toBe(false);
  // The first head belongs to a hero of too low a grade. Tapping him must raise the toast and
  // leave the selection on the hero who can awaken.
  await game.tap(game.findAll(RolePic)[0]);
  expect(game.toasts()).toEqual(['红色以上品质的英雄才能觉醒']);
  expect(game.findAll(RolePic).find(({ select }) => select.visible)?.data.id).toEqual(hero.id);
  await game.tap('去突破英雄');
  expect([UIManager.instance.hasModule(UI_ID_ROLE), Module.curIdx]).toEqual([true, 0]);
});

test('the strip shows the first hero who can awaken, even if he stands far back', async () => {
  const { game, hero } = await start({ teamPos: 7 });
  const others = heroRows.filter(({ quality }) => quality === 3);
  // Fills places 2 to 6 with five different heroes of grade 3, so that the hero at place 7 is
  // pushed beyond the visible part of the strip.
  for (const teamPos of [2, 3, 4, 5, 6]) addHero(game.player, others[teamPos].id, teamPos);
  await game.restart();
  await game.open(UI_ID_HEROAWAKEN);
  await game.pass(500);
  const { bar } = game.find(RoleAwakenModule);
  const head = game.findAll(RolePic).find(({ data }) => data.id === hero.id)!;
  // Without scrolling he would be out of sight. The next check subtracts the scroll position and
  // asks that more than half of his head lies left of the strip's right edge.
  expect(head.x).toBeGreaterThan(bar.width);
  expect(head.x - bar.scrollH).toBeLessThan(bar.width - head.width / 2);
});

test('in the strip of heroes, a free place leads to the heroes, and a closed one says when it opens', async () => {
  const { game } = await start({});
  // Less progress than the 700 set by `start`, so that one place in the strip is still closed.
  game.player.dungeonId = 260;
  await game.restart();
  await game.open(UI_ID_HEROAWAKEN);
  const heads = game.findAll(RolePic);
  const free = heads.filter(({ isNull }) => isNull);
  // A closed place has no hero either, so `isNull` is what tells it from a free one. Of the ten
  // heads six are free and one is closed, which leaves three with heroes.
  const closed = heads.filter(({ data, isNull }) => data.id <= 0 && !isNull);
  expect(heads).toHaveLength(10);
  expect(free).toHaveLength(6);
  expect(closed.map(({ lv }) => lv.text)).toEqual([expect.stringMatching(/^\d+关开启$/)]);
  await game.tap(free[0]);
  expect(UIManager.instance.hasModule(UI_ID_ROLE)).toBe(true);
});

test('a player without a hero who can awaken is told so, and the window stays closed', async () => {
  // Has the same progress as in `start` but adds no hero of grade 6, so the window is refused for
  // want of a hero and not for want of progress.
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: 700 }) });
  game.toasts();
  visit(`1,${UI_ID_HEROAWAKEN},0`);
  await game.pass(500);
  expect(game.toasts()).toHaveLength(1);
  expect(UIManager.instance.hasModule(UI_ID_HEROAWAKEN)).toBe(false);
});

test.each([1, 25, 50])('a hero at awakening step %i has the values that the window shows', async (awakenLv) => {
  const { game, hero } = await start({ awakenLv });
  const { att0, att3, noteMax } = game.find(RoleAwakenJXPanel);
  const now = battleValues(game.player, hero);
  // Works on a copy of the hero, so that the one in the game keeps his step. The difference to
  // step 0 is what awakening alone gives.
  const before = battleValues(game.player, Object.assign({ ...hero }, { awakenLv: 0 }));
  expect([att0, att3].map(({ now }) => Number(now.text))).toEqual([now.att - before.att, now.hp - before.hp]);
  // Step 50 is the last, and only there does the note about the end appear.
  expect(noteMax.visible).toBe(awakenLv === 50);
});

test('a hero soars for jades and an untrained hero of the same kind', async () => {
  const { game, hero, jade, count } = await start({ awakenLv: 5 }, 5);
  await tab(game, 1);
  const { btn } = game.find(RoleAwakenDWPanel);
  // Level 2 is enough to count as trained, so this hero can't be used up and the first tap must
  // fail.
  sendHero(game.player, Object.assign(addHero(game.player, hero.heroId), { level: 2 }));
  await game.tap(btn);
  expect(game.toasts()).toEqual(['没有未培养过的同名英雄']);
  expect(hero.soarLv).toBe(0);
  const spare = addHero(game.player, hero.heroId);
  // The spare hero went straight into the player's record, so the client has to hear of him before
  // the button is tapped again.
  game.player.sendTold();
  await game.pass(300);
  await game.tap(btn);
  await game.tap(Alert.instance.sureBtn);
  expect(hero.soarLv).toBe(1);
  expect(heroes(game.player).has(spare.id)).toBe(false);
  expect(count(jade)).toBe(0);
  await game.pass(1000);
  expect(RoleAwakenPanel1.instance.parent).not.toBeNull();
  // The popup shows what the hero has now, and what the next time will have given in all.
  const [now, next] = [1, 2].map((level) => valuesIn(HeroAwakenSoarDefinition.instance.find(6, level)!.effect).att);
  const { att0 } = RoleAwakenPanel1.instance;
  expect([att0.now.text, att0.next.text]).toEqual([String(now), String(next)]);
  await game.tap('确定');
  // Layer 2 with 0 further steps is step 10, at five steps to a layer. The hero stands at step 5,
  // so he can't soar again yet.
  expect(game.texts()).toContain('觉醒到2重0段，才能再次飞升');
});

test('jades can be exchanged for others one at a time or all at once', async () => {
  // Five jades make one new one. Seventeen become 12 after a single exchange, and 2 after
  // exchanging all, which adds two more. Three granted ones then bring the rest to exactly 5, for
  // a fourth.
  const { game, jade, count } = await start({}, 17);
  const others = count(ANY);
  await tab(game, 2);
  const { btn, istrue, slot, list } = game.find(RoleAwakenZhHPanel);
  // The preview lists what the player would gain, followed by what would be left of the chosen
  // jade.
  const shown = () => list.dataProvider.source.map(({ itemId, num }: any) => [itemId, num]);
  await game.tap(btn);
  expect(game.toasts()).toEqual(['请先选择要转换的魂玉']);
  await game.tap(slot);
  await game.tap(game.findAll(ChooseRoleAwakenRender).find(({ data }) => data.itemId === jade)!.btn);
  expect(shown()).toEqual([
    [ANY, 1],
    [jade, 12],
  ]);
  await game.tap(btn);
  expect(count(jade)).toBe(12);
  expect(count(ANY) - others).toBe(1);
  expect(slot.data?.num).toBe(12);
  await game.tap(istrue);
  expect(shown()).toEqual([
    [ANY, 2],
    [jade, 2],
  ]);
  await game.pass(300);
  await game.tap(btn);
  expect(count(jade)).toBe(2);
  expect(count(ANY) - others).toBe(3);
  // Two jades are too few for another exchange, so the place empties itself and the tick goes
  // away.
  expect(slot.data).toBeUndefined();
  expect(istrue.selected).toBe(false);

  // Exactly enough for one new jade.
  grant(game.player, `[item:${jade}:3]`);
  game.player.world.sendTold();
  await game.pass(300);
  await game.tap(slot);
  await game.tap(game.findAll(ChooseRoleAwakenRender).find(({ data }) => data.itemId === jade)!.btn);
  await game.tap(btn);
  expect(count(jade)).toBe(0);
  expect(count(ANY) - others).toBe(4);
});
