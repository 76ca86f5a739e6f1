/*
 * Plays whole games on prepared accounts to check that the advice on growth keeps its promises.
 * Most tests read `RoleData.instance.power`, follow a step or tap it, let game time pass, and
 * compare the difference with the gain that was shown. Some change heroes or goods directly on the
 * server's side first, so the client has to be told, or restarted, before it is asked for advice.
 * `take` carries out a step through the real buttons, with `decide` answering the question about
 * shared materials.
 */
import { expect, test } from 'vitest';
import { grant } from '../../server/core/goods';
import { addHero, heroes } from '../../server/player/heroes';
import { claimTasks } from '../../test/claimTasks';
import { type Game, play } from '../../test/game';
import { some } from '../../test/goods';
import type { MovieClip } from '../core/anim/MovieClip';
import { SCENE_ID_MAIN, UI_ID_FORMATION } from '../core/constants';
import { features, tellFeatures } from '../core/feature';
import type { GrowthStep } from '../core/hooks';
import { UIManager } from '../core/ui/UIManager';
import type { Component } from '../engine/component';
import { walk } from '../engine/sight';
import { Stage } from '../engine/stage';
import { BaoWuChooseRender } from '../growth/treasures/BaoWuChoosePanel';
import { MainScenePanel } from '../mainscene/MainScenePanel';
import { TeamUpPanel } from '../player/hero/TeamUpPanel';
import { UnitDefinition } from '../player/hero/tables';
import { choosePlace } from '../player/lineUp/choosePlace';
import { RoleData } from '../player/RoleData';
import { bestStep } from './bestStep';
import { Alert } from './dialogs/Alert';
import { ChoiceCard, ChoicePanel } from './dialogs/ChoicePanel';
import { ChooseRoleRender } from './heroes/ChooseRolePanel';
import { Runners } from './modes/Runners';
import { follow } from './visit';

const STAR_STONES = some({ starStone: 600 });

/**
 * Asks the features anew on each call, so the result fits the present state of the game. Steps
 * without a gain are left out, as they promise no power to compare.
 */
const steps = (): GrowthStep[] =>
  features()
    .flatMap((feature) => feature.steps?.() ?? [])
    .filter(({ gain = 0 }) => gain > 0);
/** The button that the last followed step has lit. */
const shining = () =>
  [...walk(Stage.instance)].find(({ label }) => label === 'pointer')?.parent as Component | undefined;

/** Closes the question about materials that only one can get: shares them, or keeps them. */
async function decide(game: Game): Promise<void> {
  // Without a parent the panel isn't open, and nothing is tapped. So `take` can call this after
  // every tap.
  const { parent, otherBtn } = ChoicePanel.instance;
  if (parent) await game.tap(otherBtn.visible ? otherBtn : { x: 320, y: 40 });
}

/** Follows a step, and taps the lit button until it can't do any more. */
async function take(game: Game, { says, pic, way }: GrowthStep): Promise<void> {
  follow(way);
  await game.pass(1000);
  await decide(game);
  // Here following the step has opened the panel of the team's growth, and there is no button left
  // to tap.
  if (TeamUpPanel.instance.parent) {
    TeamUpPanel.instance.hide();
    return;
  }
  // Compares `says` and `pic` instead of the objects, because `steps` collects the steps again
  // each time.
  const isThere = () => steps().some((step) => step.says === says && step.pic === pic);
  const button = shining();
  // Some steps are already done once they are followed.
  if (!button && !isThere()) return;
  // The step is still on offer but nothing is lit, so the way led to the wrong place. Failing here
  // names the step, which a later mismatch in power wouldn't.
  if (!button) throw new Error(`no button shines for ${says}`);
  // The limit of 100 taps keeps a step that never goes away from looping forever.
  for (let taps = 0; taps < 100 && isThere(); taps++) {
    await game.tap(button);
    if (Alert.instance.parent) await game.tap(Alert.instance.sureBtn);
    await decide(game);
    // A star takes several tries.
    if (says.endsWith('升星')) await game.pass(3000);
    // For treasures, the lit button only leads to a choice. Other steps go on with the next tap.
    if (!says.endsWith('宝物')) continue;
    // Rows whose treasure has a `belongPid` are left out. Of the rest, the one with the highest
    // `getZdl()` is taken, and one choice finishes the step.
    const free = game.findAll(BaoWuChooseRender).filter(({ btn, data }) => btn.visible && !data.belongPid);
    await game.tap(free.sort((a, b) => b.data.getZdl() - a.data.getZdl())[0].btn);
    break;
  }
  UIManager.instance.defList();
  UIManager.instance.hideAll();
  await game.pass(300);
}

test.each([
  ['day7', [/^全队提升/, /^圣兽潮龙升级/, /换命星$/, /戴宝物$/]],
  ['veteran', [/升星$/, /星升级$/, /^圣兽..升级/, /^强化.*令/, /^精炼.*令/]],
])('a step of growth brings exactly the power that it shows, for %s', async (account, kinds) => {
  const game = await play({ account });
  // The goods are added on the server's side. The client hears of them through `sendTold`, and the
  // pause lets that arrive before the first call of `steps`.
  grant(game.player, STAR_STONES);
  game.player.world.sendTold();
  await game.pass(200);
  for (const kind of kinds) {
    // Looked up again for every kind, since the step taken before can change the gains of the
    // others. `before` is read anew for the same reason.
    const step = steps().find(({ says }) => kind.test(says));
    if (!step) throw new Error(`nothing like ${kind} among ${steps().map(({ says }) => says)}`);
    const before = RoleData.instance.power;
    await take(game, step);
    expect(RoleData.instance.power - before, step.says).toEqual(step.gain);
  }
});

test.each(['day14', 'day30', 'veteran'])(
  'a tap on the advised step brings the power that was promised, and nothing of it is left to do, for %s',
  async (account) => {
    const game = await play({ account });
    await game.pass(1500);
    await claimTasks(game);
    const { stepGroup, stepName, stepGain } = game.find(MainScenePanel);
    // Takes the first run of digits from the text, so '+1234' becomes 1234.
    const [said, promised] = [stepName.text, Number(/\d+/.exec(stepGain.text))];
    const before = RoleData.instance.power;
    await game.tap(stepGroup);
    await decide(game);
    await game.pass(1000);
    const gained = RoleData.instance.power - before;
    expect(said).toBe('全队提升');
    // Unlike the test above, this allows a small difference: the ratio may be off by less than
    // 0.05. For a promise of 1000, a gain of 960 passes and one of 940 fails.
    expect(gained / promised).toBeCloseTo(1, 1);
    expect(UIManager.instance.hasWindow).toBe(false);
    TeamUpPanel.instance.hide();
    await game.pass(1500);
    // A hidden group counts as an empty text, which passes: having no advice left is fine, too.
    expect(stepGroup.visible ? stepName.text : '').not.toMatch(/全队提升|培养|激活/);
  },
);

/** Gives the player a hero from outside the line-up. */
async function join(game: Game, name: string) {
  const { heroId } = UnitDefinition.instance.getHeroList().find((hero) => hero.name === name)!;
  // This is the server's own hero, not the client's copy, so tests can read `teamPos` and `level`
  // from it later to see what the server did.
  const newcomer = addHero(game.player, heroId);
  game.player.world.sendTold();
  await game.pass(1000);
  return newcomer;
}

test('a newcomer who will be stronger is recommended, and takes over the place and growth of another hero', async () => {
  const game = await play({ account: 'day2' });
  const newcomer = await join(game, '酒酿');
  const step = bestStep()!;
  expect(step.says).toMatch(/^酒酿接任.+/);
  expect(game.find(MainScenePanel).btn5.note.visible).toBe(true);

  const before = RoleData.instance.power;
  follow(step.way);
  await game.pass(1000);
  expect(heroes(game.player).get(newcomer.id)!.teamPos).toBeGreaterThan(0);
  // The promised gain is for the whole team, so it already takes into account the power lost with
  // the replaced hero.
  expect(RoleData.instance.power - before).toEqual(step.gain);
  expect(game.toasts().join()).toMatch(/^酒酿接任.*，战力\+\d+$/);
});

test('a newcomer can join without taking over the growth of the old hero', async () => {
  const game = await play({ account: 'day2' });
  const newcomer = await join(game, '酒酿');
  const [, old] = RoleData.instance.onHeroList;
  tellFeatures('showAutoFight', game.find(MainScenePanel));
  choosePlace(old.teamPos, old.heroId);
  await game.pass(500);
  await game.tap('succeeds');
  const row = game.findAll(ChooseRoleRender).find(({ data }) => data.id === newcomer.id)!;
  // The row shows two powers: that of the hero alone, and the one that he would have in this place without the other
  // hero's growth.
  const [, alone, , now] = row.power.runs.map(({ text }) => Number(text));
  // The first power in the row has to match the hero as he is, before he takes any place.
  expect(alone).toBe(RoleData.instance.getHero(newcomer.id)!.fighting);
  await game.tap(row.btn);
  // The new hero is weaker, so a question comes first.
  expect(newcomer.teamPos).toBe(0);
  // The tap alone must not change the line-up. Only the answer to this question does.
  expect(game.texts()).toContainEqual(expect.stringMatching(/^酒酿在这个位置比/));
  await game.tap('确定');
  await game.pass(500);
  // Both levels stay as they were, which shows that no growth was passed on. After a takeover they
  // would differ.
  expect(newcomer.level).toBe(1);
  expect(RoleData.instance.getHero(newcomer.id)!.fighting).toEqual(now);
  expect(heroes(game.player).get(old.id)!.level).toBe(old.level);
  // The new hero is one of the heroes who run between automatic fights.
  const runners = game.find(Runners).children.map((clip) => (clip as MovieClip).res);
  expect(runners).toContain(RoleData.instance.getHero(newcomer.id)!.pic);
});

test('for a free place, the advice names the hero whom the list recommends, even if another one is stronger now', async () => {
  const game = await play({ account: 'day2' });
  const team = heroes(game.player);
  // Removing a hero who has a place makes that place free, so the advice is about filling it and
  // not about replacing someone.
  const leaver = [...team.values()].find(({ teamPos, heroId }) => teamPos > 0 && heroId > 1)!;
  team.delete(leaver.id);
  const trained = await join(game, '绯尾');
  // Raising only this hero makes him the stronger one for now, while the other newcomer keeps the
  // level he joined with.
  trained.level = game.player.level;
  const newcomer = await join(game, '酒酿');
  await game.restart();
  const [before, now] = [trained, newcomer].map(({ id }) => RoleData.instance.getHero(id)!.fighting);
  // Makes sure that the setup works. If the recommended hero were also the stronger one, the test
  // would prove nothing.
  expect(before).toBeGreaterThan(now);
  const step = bestStep()!;
  follow(step.way);
  await game.pass(1000);
  expect(step.says).toBe('让酒酿上阵');
  expect(newcomer.teamPos).toBeGreaterThan(0);
});

test('a tap on a place in the line-up shows the heroes who could stand there, or says when it opens', async () => {
  const game = await play({ account: 'day2' });
  await join(game, '酒酿');
  await game.open(UI_ID_FORMATION);
  await game.tap('dragUnit1');
  expect(game.findAll(ChooseRoleRender).length).toBeGreaterThan(0);
  UIManager.instance.defList();
  await game.tap('dragUnit7');
  await game.tap('dragUnit11');
  // The toasts come from `dragUnit7` and `dragUnit11`, in this order. The first says that six
  // heroes at most can stand in the rows and that dragging one there changes places, the second
  // that the place opens after stage 40.
  expect(game.toasts()).toEqual(['前排后排最多站六人，把英雄拖到这里可以换位置', '岚京第40关后开放']);
});

test('the best way to grow has a red dot until the player has been there, and again on the next day', async () => {
  const game = await play({ account: 'day7' });
  await game.pass(2000);
  // Uses up the advice about heroes, until the best step lies behind another button of the main
  // scene.
  while (bestStep()!.at === 'heroes') await take(game, bestStep()!);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1000);
  const { btn31, btn40, btn8 } = game.find(MainScenePanel);
  const calling = () => [btn40, btn31, btn8].map(({ note }) => note.visible);
  expect(bestStep()!.at).toBe('btn40');
  // Only the button of the best step may call at first, though the other two lead to ways to grow
  // as well.
  expect(calling()).toEqual([true, false, false]);
  await game.tap(btn40);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1000);
  // From now on, other ways to grow may call, too.
  expect(btn40.note.visible).toBe(false);
  tellFeatures('newDay');
  await game.pass(1000);
  expect(btn40.note.visible).toBe(true);
});

test('if goods could be spent in several ways, the player chooses one, and gets the gain that was shown', async () => {
  // Steps with `asks` would open a choice, so the loop stops at the first of them. That one is
  // left for the tap below.
  const game = await play({ account: 'day7' });
  // Takes all steps that need no decision.
  while (!bestStep()!.asks) await take(game, bestStep()!);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1000);
  await claimTasks(game);
  await game.tap(game.find(MainScenePanel).stepGroup);
  const gains = game.findAll(ChoiceCard).map(({ data }) => data.gain);
  expect(gains.length).toBeGreaterThan(1);
  // `toSorted` returns a copy. Sorting `gains` in place would compare the array with itself and
  // pass in any order.
  expect(gains).toEqual(gains.toSorted((a, b) => b - a));
  // Takes the second card on purpose: with the first one, the test couldn't tell the player's
  // choice from simply getting the highest gain.
  const [, second] = game.findAll(ChoiceCard);
  const { gain } = second.data;
  const before = RoleData.instance.power;
  await game.tap(second);
  await game.pass(1000);
  expect(RoleData.instance.power - before).toEqual(gain);
});
