/*
 * Plays the hero window on a simulated device against the server's own code. `start` prepares a
 * player on the server, opens the window at one tab and returns the server's record of the first
 * hero. A test then taps on the client side and checks both that record and the texts on the
 * screen, so the two have to agree. Where a test changes server data during play, it lets the
 * client know with `sendTold` or begins again with a restart. The helpers after `start` choose a
 * tab or a head, refuse requests and count sounds.
 */
import { expect, test, vi } from 'vitest';
import { grant, held } from '../../../server/core/goods';
import { rows } from '../../../server/core/tables';
import { addHero, type Hero, heroes, lineUp, sendHero } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { PowerChange } from '../../core/anim/PowerChange';
import { CORE, UI_ID_FORMATION, UI_ID_ROLE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { UIManager } from '../../core/ui/UIManager';
import { resources } from '../../engine/resources';
import { ChooseRoleRender } from '../../widgets/heroes/ChooseRolePanel';
import { picturesOf } from '../../widgets/heroes/HeroStand';
import { RolePic3 } from '../../widgets/heroes/heroCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { TabRender } from '../../widgets/TabRender';
import { FormationOnEvent } from '../lineUp/FormationEvents';
import { RoleData } from '../RoleData';
import { newHero } from './HeroVo';
import { RoleAdvancedPanel } from './RoleAdvancedPanel';
import { RoleModule } from './RoleModule';
import { RoleRefiningPanel } from './RoleRefiningPanel';
import { RoleStarPanel } from './RoleStarPanel';
import { RoleUpPanel } from './RoleUpPanel';

/**
 * Item ids for the texts of goods: `[item:101:900]` grants 900 of the pills that an advance
 * consumes. The stones pay for tries for a star.
 */
const [PILL, STONE] = [101, 102];
/**
 * Indexes into the list of `TabRender`, so they have to follow the order in which the window
 * builds its tabs.
 */
const [UP, ADVANCE, REFINE, STAR] = [0, 1, 2, 3];

interface Scene {
  /** Growth of the first hero of the line-up. */
  hero?: Partial<Hero>;
  /**
   * Goods as `grant` reads them, each written `[kind:id:count]`, with -1 as the id for `hero_exp`.
   * An empty text grants nothing.
   */
  goods?: string;
  /** Heroes outside the line-up, by their kinds. */
  spare?: number[];
  tab?: number;
}

/**
 * All growth and goods are in place before play begins, so the client loads the finished state.
 * The returned hero is the server's record and not the client's copy: its fields change when the
 * server accepts a request, which is why tests can use it to tell a real success from a mere
 * change on the screen.
 */
async function start({ hero: growth = {}, goods = '', spare = [], tab = UP }: Scene = {}) {
  const game = await play({
    prepare(player) {
      Object.assign(player, { level: 100, dungeonId: 300 });
      // Written straight onto the record, without costs or checks. Fields that the scene leaves
      // out keep the values they had.
      Object.assign(lineUp(player)[0], growth);
      for (const heroId of spare) addHero(player, heroId);
      // Without these points no question about beasts comes up.
      player.resources.lord_points = 0;
      if (goods) grant(player, goods);
    },
  });
  await game.open(UI_ID_ROLE);
  await choose(game, tab);
  // Opening the window and choosing a tab may already make sounds. Emptying the list here lets
  // `successes` count from the test's own first tap.
  game.device.heard.length = 0;
  return { game, hero: lineUp(game.player)[0] };
}
test('the first hero’s pictures are loaded before the window opens, and it opens even while they wake up', async () => {
  const game = await play({ account: 'day7' });
  await game.pass(5000);
  const [hero] = RoleData.instance.onHeroList;
  expect(picturesOf(hero).filter((key) => !resources.isLoaded(key))).toEqual([]);
  // Pretends that no picture is ready. No time passes between the call and the check after it, so
  // the check fails if opening waits for pictures.
  const awake = vi.spyOn(resources, 'isLoaded').mockReturnValue(false);
  UIManager.instance.showUI(UI_ID_ROLE);
  expect(UIManager.instance.hasModule(UI_ID_ROLE)).toBe(true);
  // The spy sits on the shared `resources`. Left in place, it would go on telling everything after
  // it that nothing is loaded.
  awake.mockRestore();
});

const choose = (game: Game, tab: number) => game.tap(game.findAll(TabRender)[tab]);
/**
 * Heads count from 0 and places in the line-up from 1, so `head(game, 3)` belongs to place 4.
 */
const head = (game: Game, k: number) => game.find(RoleModule).heros.cellsOf(RolePic3)[k];
/** Answers every request of training with a refusal. */
const refuse = (game: Game, code = 1358) => {
  // Other ids give undefined and go through, so the rest of the game keeps working. The refusal
  // lasts until a test sets `refuse` again.
  game.device.refuse = (id) => (id >= 1201 && id <= 1204 ? code : undefined);
};
const successes = (game: Game) => game.device.heard.filter(({ file }) => file.startsWith('lv')).length;

test('the window shows how much power a tap has added', async () => {
  const { game } = await start({ goods: '[hero_exp:-1:9000]' });
  // Read before the tap, because the tap changes the power in `RoleData`, and the shown gain has
  // to equal the difference.
  const before = RoleData.instance.power;
  await game.tap(game.find(RoleUpPanel).raiseBtn);
  expect(game.find(PowerChange).gain.text).toBe(`+${RoleData.instance.power - before}`);
  await game.pass(2000);
  expect(game.findAll(PowerChange)).toEqual([]);
});

test('levels cost experience, and all values on the screen follow', async () => {
  const { game, hero } = await start({ goods: '[hero_exp:-1:9000]' });
  const panel = game.find(RoleUpPanel);
  // Kept before the tap replaces it. After the level it has to come back as the present value,
  // which proves that the preview told the truth.
  const next = panel.atk.next.text;
  await game.tap(panel.raiseBtn);
  await game.pass(600);
  expect(hero.level).toBe(2);
  expect(panel.step.now.text).toBe('LV.2');
  expect(panel.step.next.text).toBe('LV.3');
  expect(panel.atk.now.text).toEqual(next);
  expect(successes(game)).toBe(1);
  // One tap adds ten levels, from 2 to 12.
  await game.tap(panel.raiseTenBtn);
  expect(hero.level).toBe(12);
  expect(panel.step.now.text).toBe('LV.12');
  expect(head(game, 0).lv.text).toBe('12');
  expect(panel.exp.text).toMatch(new RegExp(`^${held(game.player, 'hero_exp')}/`));
});

test('a refused level plays no sound of success, and the player is told why', async () => {
  // The hero already has the level of the player, 100, so that limit is what stops him. The 30
  // stages rule out that he waits for an advance instead.
  const { game, hero } = await start({ hero: { level: 100, stages: 30 } });
  const panel = game.find(RoleUpPanel);
  expect(panel.raiseDot.visible).toBe(false);
  expect(panel.raiseTenDot.visible).toBe(false);
  await game.tap(panel.raiseBtn);
  expect(game.toasts()).toEqual(['主公等级不足，过关和挂机都长经验']);
  expect(successes(game)).toBe(0);
  expect(hero.level).toBe(100);
  expect(panel.step.now.text).toBe('LV.100');
});

test('goods that arrive while a hero is trained count at once', async () => {
  const { game, hero } = await start({ tab: REFINE });
  const { refineBtn } = game.find(RoleRefiningPanel);
  await game.tap(refineBtn);
  expect(hero.atkLtCnt).toBe(0);
  expect(game.toasts()).toEqual(['材料不足']);
  // Grants the price from the first row of the table. The tap after it succeeds only if the open
  // window counts the new goods.
  grant(game.player, rows<{ consume: string }>('hero_exe_formula').find(1)!.consume);
  game.player.sendTold();
  await game.pass(300);
  await game.tap(refineBtn);
  expect(hero.atkLtCnt).toBe(1);

  await choose(game, UP);
  const had = held(game.player, 'hero_exp');
  grant(game.player, '[hero_exp:-1:7]');
  game.player.sendTold();
  await game.pass(300);
  expect(game.find(RoleUpPanel).exp.text).toMatch(new RegExp(`^${had + 7}/`));
});

test('an advance has its red dot as soon as there is a hero whom it can consume', async () => {
  const { game, hero } = await start({ hero: { stages: 14 }, goods: `[item:${PILL}:900]`, tab: ADVANCE });
  const { btnNote, addPic } = game.find(RoleAdvancedPanel);
  expect(btnNote.visible).toBe(false);
  expect(addPic.visible).toBe(false);
  // Makes sure of the example: the hero's own quality is not among those that he can consume. The
  // dot that lights up below is therefore due to the newcomer, hero 1002.
  const { quality, eat_quality } = newHero(hero.heroId);
  expect(eat_quality).not.toContain(String(quality));
  addHero(game.player, 1002);
  game.player.sendTold();
  await game.pass(500);
  expect(btnNote.visible).toBe(true);
  expect(addPic.visible).toBe(true);
});

test('the window says when levels wait for an advance, and when the last one is reached', async () => {
  const { game } = await start({ hero: { level: 40, stages: 2 } });
  const panel = game.find(RoleUpPanel);
  expect(panel.waitsFor.text).toBe('英雄突破到3阶后可以继续升级');
  expect(panel.raiseBtn.visible).toBe(false);
  const [, last] = lineUp(game.player);
  // The second hero gets this growth directly, since a player of level 100 could not raise anyone
  // to 200. The restart makes the client load it.
  Object.assign(last, { level: 200, stages: 30 });
  await game.restart();
  await game.open(UI_ID_ROLE);
  await game.tap(head(game, 1));
  const { growth, noteMax, atk, step } = game.find(RoleUpPanel);
  expect(growth.visible).toBe(false);
  expect(noteMax.visible).toBe(true);
  expect(atk.arrow.visible).toBe(false);
  expect(step.next.text).toBe('');
});

test('an advance consumes the hero whom the player has picked, even if the window shows another one by then', async () => {
  const { game, hero } = await start({
    hero: { stages: 14 },
    goods: `[item:${PILL}:900]`,
    spare: [1002, 1003, 1005],
    tab: ADVANCE,
  });
  const panel = game.find(RoleAdvancedPanel);
  // A hero outside the line-up has 0 as `teamPos`. The list is read from the server anew at each
  // call, so it shows who is left after the advance.
  const spare = () => [...heroes(game.player).values()].filter(({ teamPos }) => !teamPos).map(({ heroId }) => heroId);
  await game.tap('addBtn');
  const rows = game.findAll(ChooseRoleRender);
  // Takes the last row, so that the pick can be told from a default that takes the first one.
  const picked = rows.at(-1)!.data;
  await game.tap(rows.at(-1)!.btn);
  // When something comes into the bag, the panel shows the hero again.
  grant(game.player, `[item:${PILL}:1]`);
  game.player.sendTold();
  await game.pass(100);
  expect(panel.addPic.source).toBe(`${picked.pic}_png`);

  const [, other] = lineUp(game.player);
  await game.tap('btn');
  expect(game.texts()).toContain('突破会用掉选好的英雄，确定要突破吗？');
  // Meanwhile the two heroes change places, and the window shows the other one.
  [hero.teamPos, other.teamPos] = [other.teamPos, hero.teamPos];
  // The places were exchanged on the records alone. Both heroes have to be sent, or the client
  // would still show the old order when the question is answered.
  for (const each of [hero, other]) sendHero(game.player, each);
  game.player.sendTold();
  await game.tap('确定');
  // The advance goes to the hero for whom the question was asked, from 14 to 15, and not to the
  // one now shown in his place. Of the three spare heroes two remain, and the picked one is gone.
  expect(hero.stages).toBe(15);
  expect(other.stages).toBe(0);
  expect(spare().includes(picked.heroId)).toBe(false);
  expect(spare()).toHaveLength(2);
});

// Each scene lacks just what its name says. The first has no pills granted, and the second has 900
// of them but no spare hero.
test.each([
  ['pills', { hero: { stages: 3 } }, '材料不足'],
  ['a hero', { hero: { stages: 14 }, goods: `[item:${PILL}:900]` }, '没有可以消耗的英雄'],
])('an advance that lacks %s is refused before the server is asked', async (_, scene, reason) => {
  const { game, hero } = await start({ ...scene, tab: ADVANCE });
  await game.tap('btn');
  expect(game.toasts()).toEqual([reason]);
  expect(hero.stages).toEqual(scene.hero.stages);
});

test('training raises the values in turn, up to the limit of the player’s level', async () => {
  const { game, hero } = await start({
    goods: some({ bodyTonic: 100, trainingPill: 1000, herb: 100, redHerb: 100, purpleHerb: 100, goldenHerb: 100 }),
    hero: { atkLtCnt: 4, defLtCnt: 3, mdefLtCnt: 3, hpLtCnt: 3 },
    tab: REFINE,
  });
  const panel = game.find(RoleRefiningPanel);
  const counts = () => [hero.atkLtCnt, hero.defLtCnt, hero.mdefLtCnt, hero.hpLtCnt];
  // The lowest count goes first, and among equal ones the earliest in the order of `counts`. One
  // step turns 4, 3, 3, 3 into 4, 4, 3, 3. Ten more bring the sum from 14 to 24, which is 6 for
  // each value.
  await game.tap(panel.refineBtn);
  expect(counts()).toEqual([4, 4, 3, 3]);
  // A step adds 8 to this value here: 4 steps read as 32, and 6 steps as 48 further down.
  expect(panel.lb1.text).toBe('物防+32');
  await game.tap(panel.refineTenBtn);
  expect(counts()).toEqual([6, 6, 6, 6]);
  refuse(game);
  await game.tap(panel.refineBtn);
  expect(counts()).toEqual([6, 6, 6, 6]);
  // Two taps succeeded. The one for ten steps makes a single sound, and the refused one makes
  // none.
  expect(successes(game)).toBe(2);
  expect(panel.lb1.text).toBe('物防+48');

  // With 900 in each value, a player of level 100 can train no further, so the window names the
  // level that allows more.
  Object.assign(hero, { atkLtCnt: 900, defLtCnt: 900, mdefLtCnt: 900, hpLtCnt: 900 });
  await game.restart();
  await game.open(UI_ID_ROLE);
  await choose(game, REFINE);
  expect(game.texts()).toContain('主公达到110级后可以继续培养');
});

test('tries for a star go on until the player stops them or the star is reached', async () => {
  const { game, hero } = await start({ hero: { star: 3 }, goods: `[item:${STONE}:500]`, tab: STAR });
  const panel = game.find(RoleStarPanel);
  await game.tap('btn');
  await game.pass(500);
  expect(panel.btn.text).toBe('停止');
  await game.tap('btn');
  // Read after the second tap, which stops the run. If it differs one second later, tries are
  // still being sent.
  const { starExp } = hero;
  expect(starExp).toBeGreaterThan(1);
  await game.pass(1000);
  expect(hero.starExp).toEqual(starExp);
  expect(panel.btn.text).toBe('升星');
  expect(panel.luck.text.split('/')[0]).toEqual(String(starExp));
  await game.tap('btn');
  // Time enough for the run to reach the star by itself. The progress then begins again at 0, and
  // the one sound belongs to the star, not to the tries.
  await game.pass(15_000);
  expect(hero.star).toBe(4);
  expect(hero.starExp).toBe(0);
  expect(panel.step.now.text).toBe('4星');
  expect(panel.btn.text).toBe('升星');
  expect(successes(game)).toBe(1);
});

test('a refused try for a star ends the run, and the next tap begins another one', async () => {
  const { game, hero } = await start({ hero: { star: 3 }, goods: `[item:${STONE}:3]`, tab: STAR });
  refuse(game);
  await game.tap('btn');
  expect(game.toasts()).toEqual(['材料不足']);
  game.device.refuse = () => undefined;
  // The same button starts and stops a run. If the refusal had not ended the first run, this tap
  // would stop it and no stone would be spent.
  await game.tap('btn');
  await game.pass(2000);
  // Three stones pay for three tries of 1 each, and the run ends by itself when they are gone.
  expect(hero.starExp).toBe(3);
  expect(held(game.player, 'item', STONE)).toBe(0);
  expect(game.find(RoleStarPanel).btn.text).toBe('升星');
});

test('red dots lead to possible steps, and go out after them', async () => {
  const { game, hero } = await start({ hero: { stages: 5 } });
  // The four tabs in the order of the constants above, then the head of the first hero, whose dot
  // goes out together with that of the levels.
  const dots = () =>
    [...game.findAll(TabRender).map(({ dot }) => dot), head(game, 0).note].map(({ visible }) => visible);
  expect(dots()).toEqual([true, false, false, false, true]);
  const { raiseBtn, raiseDot } = game.find(RoleUpPanel);
  // Taps as long as the window promises another level. A dot that stayed lit without a possible
  // level would keep this loop from ending.
  while (raiseDot.visible) await game.tap(raiseBtn);
  expect(dots()).toEqual([false, false, false, false, false]);
  expect(hero.level).toBeGreaterThan(5);
});

test('a free place in the line-up can be filled, and a hero can be replaced', async () => {
  const { game } = await start({ spare: [1002, 1003] });
  const shown = () => game.find(RoleModule).stand.nameLb.text;
  await game.tap(head(game, 3));
  const [first, second] = game.findAll(ChooseRoleRender);
  // Both are kept before the first one joins. The other is later found by his id, because his row
  // may have moved in the new list.
  const [joined, waits] = [first.data, second.data];
  await game.tap(first.btn);
  expect(shown()).toBe(joined.name);
  expect(lineUp(game.player).at(-1)).toMatchObject({ heroId: joined.heroId, teamPos: 4 });
  await game.tap('changeBtn');
  await game.tap(game.findAll(ChooseRoleRender).find(({ data }) => data.id === waits.id)!.btn);
  expect(shown()).toBe(waits.name);
});

test('after a refused change of the line-up, the window still shows the same hero', async () => {
  const { game } = await start({ spare: [1002], goods: '[hero_exp:-1:9000]', hero: { stages: 5 } });
  const { text } = game.find(RoleModule).stand.nameLb;
  // Refuses only the request that changes the line-up, so the level after it still succeeds.
  game.device.refuse = (id) => (id === 1700 ? 5 : undefined);
  await game.tap(head(game, 3));
  await game.tap(game.find(ChooseRoleRender).btn);
  await game.tap(game.find(RoleUpPanel).raiseBtn);
  expect(game.find(RoleModule).stand.nameLb.text).toEqual(text);
  // The level went to the hero who is shown. The refused change has therefore left no trace in
  // whom the window trains.
  expect(head(game, 0).lv.text).toBe('2');
  // The window still begins with the same hero, though another one has joined while it was closed.
  game.device.refuse = () => undefined;
  await game.open(UI_ID_FORMATION);
  const [{ id }] = RoleData.instance.bagHeroList;
  // Fills the free fourth place while another window is open, so the hero window has to keep its
  // hero without seeing the change happen.
  MvcEventDispatcher.dispatch(CORE, new FormationOnEvent({ heroPid: id, toId: 4 }));
  await game.open(UI_ID_ROLE);
  expect(lineUp(game.player)).toHaveLength(4);
  expect(game.find(RoleModule).stand.nameLb.text).toEqual(text);
});

test('the details of a hero show growth, skills, and which talents are still to come', async () => {
  const { game } = await start({ hero: { level: 30, stages: 7, star: 3, awakenLv: 12 } });
  await game.tap('note');
  const { value0, value2, value4, add0, strikeText, tlb0, tlb1, tlb2, tlb01, tlb02, list0, list2 } = game.find(RoleTip);
  expect(value0.text).toBe('等级：30');
  expect(value2.text).toBe('突破：7');
  expect(value4.text).toBe('觉醒：2重2段');
  expect(add0.text).toMatch(/^攻击：\d+$/);
  expect(strikeText.text).toMatch(/：.*\d+%/);
  // The colours of talents that the hero has and of those still ahead.
  const [reached, ahead] = [0xc43205, 0x643200];
  expect([tlb0, tlb1, tlb2, tlb01, tlb02].map(({ color }) => color)).toEqual([reached, reached, ahead, reached, ahead]);
  expect(list0.cells).toHaveLength(4);
  expect(list2.cells).toHaveLength(6);
  await game.tap('closeBtn');
  expect(game.findAll(RoleTip)).toEqual([]);
});

test('the details of a hero whom the player does not own show no equipment', async () => {
  // Puts a piece into the bag that no hero wears. The details must not take it for a piece of the
  // hero made by `newHero`, so all four places stay undefined.
  const { game } = await start({ goods: '[equip:30141:1]' });
  RoleTip.instance.show(newHero(1002));
  expect(game.find(RoleTip).list0.cells.map(({ data }) => data)).toEqual(Array(4).fill(undefined));
});
