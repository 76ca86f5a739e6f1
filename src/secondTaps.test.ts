/*
 * Checks what quick extra taps do in the running game. The cases in `ways` tap a button once and
 * then tap the same place again, where something else has appeared, and the open views and the
 * sound must stay as they were. The cases in `deeds` are played twice in fresh games, with one tap
 * and with three, and must end the same. A last test makes sure that a button for repeated use
 * still counts each tap.
 */
import { expect, test } from 'vitest';
import { grant } from '../server/core/goods';
import { lineUp } from '../server/player/heroes';
import { type Game, play } from '../test/game';
import { Touches } from '../test/touch';
import { WarResult } from './battle/results/WarResult';
import { Shops } from './config/shops';
import { Common } from './core/Common';
import { UI_ID_GUAJIXIANGQ, UI_ID_RECRUIT, UI_ID_ROLE } from './core/constants';
import { SoundManager } from './core/sound/SoundManager';
import { SceneManager } from './core/ui/SceneManager';
import { UIComponent } from './core/ui/UIComponent';
import type { Component } from './engine/component';
import { findPart } from './engine/sight';
import { Stage } from './engine/stage';
import { GuaJiXQModule } from './mainscene/campaign/GuaJiXQModule';
import { GuajiXQPanel } from './mainscene/campaign/GuajiXQPanel';
import { MainScenePanel } from './mainscene/MainScenePanel';
import { RoleUpPanel } from './player/hero/RoleUpPanel';
import { RoleData } from './player/RoleData';
import { RecruitDrawPanel } from './player/recruit/RecruitDrawPanel';
import { RecruitPanel } from './player/recruit/RecruitPanel';
import { RecruitShopPanel, RecruitShopRender } from './widgets/goods/RecruitShopPanel';
import { TopUi1Module } from './widgets/TopUi1Module';

/** Each case returns a button. After a tap on it, another button is at the same place. */
const ways: Record<string, (game: Game) => Promise<Component>> = {
  async 'confirming a drawn hero, above the bottom bar'(game) {
    await game.open(UI_ID_RECRUIT);
    await game.tap(game.find(RecruitPanel).recruitBtn);
    // The confirming button belongs to the panel that shows the drawn hero, so time has to pass
    // before it can be looked up.
    await game.pass(2700);
    return game.find(RecruitDrawPanel).btnConfirm;
  },
  async 'choosing goods, beside the popup that opens'(game) {
    // The points are granted on the server's player, and the restart lets the client begin with
    // them.
    grant(game.player, '[hero_point:-1:9000]');
    await game.restart();
    await game.open(UI_ID_RECRUIT);
    RecruitShopPanel.instance.show(Shops.recruits);
    await game.pass(1500);
    return game.findAll(RecruitShopRender).at(-1)!.btn;
  },
  async 'going home, above the sound button'(game) {
    await game.open(UI_ID_RECRUIT);
    return game.find(TopUi1Module).mainBtn;
  },
};

/** Names of all open views without those that fade, and whether the sound is on. */
const state = () => {
  const { uiLayer, popLayer } = Common.instance;
  const popups = Stage.instance.children.filter((part) => part instanceof UIComponent && part.isPopup);
  // A view that takes no input any more is left out, as it would make the result depend on how far
  // its fading has come.
  const views = [...uiLayer.children, ...popLayer.children, ...popups].filter(({ eventMode }) => eventMode !== 'none');
  // The sound is part of the state because a tap on its button would not change the list of views.
  return [...views.map((each) => each.constructor.name), SoundManager.instance.bgState];
};

test.each(Object.entries(ways))('a second quick tap presses nothing that has just appeared: %s', async (_, way) => {
  const game = await play();
  const button = await way(game);
  // Has to be read before the first tap, after which the button may be gone.
  const place = game.placeOf(button)!;
  await game.tap(button);
  await game.pass(50);
  // Taken after the first tap, so that only effects of the second one count as a difference.
  const before = state();
  await game.tap({ x: place.x + 20, y: place.y + 10 });
  await game.pass(1500);
  expect(state()).toEqual(before);
});

interface Deed {
  /**
   * Used as both the campaign position and the level of the player.
   */
  stage: number;
  button(game: Game): string | Component | Promise<string | Component>;
  /** What must be the same after three taps as after one. By default, this is everything in `owned`. */
  result?: () => unknown;
}

/** The open views and scene, and what the player has. */
const owned = (): unknown[] => {
  // Read anew at each call, so the values are those of the game that is running.
  const { gold, copper, power, heroList } = RoleData.instance;
  return [...state(), SceneManager.instance.nowSceneId, gold, copper, power, heroList.length];
};
const screen = (game: Game) => game.find(MainScenePanel);
const freeDraw = async (game: Game): Promise<Component> => {
  await game.open(UI_ID_RECRUIT);
  return game.find(RecruitPanel).recruitBtn;
};
/** Buttons that new players tap most. */
const deeds: Record<string, Deed> = {
  'the next fight': { stage: 3, button: (game) => screen(game).fireBtn },
  'a reward that is replaced by the next task': { stage: 2, button: (game) => screen(game).taskGroup },
  'automatic fights': {
    stage: 6,
    button: (game) => screen(game).autoBtn,
    result: () => RoleData.instance.autoFight,
  },
  'a free draw': { stage: 3, button: freeDraw },
  'the map with a reward': { stage: 11, button: (game) => game.find(GuajiXQPanel) },
  'a hero who joins as a city reward': {
    stage: 11,
    async button(game) {
      await game.open(UI_ID_GUAJIXIANGQ);
      return game.find(GuaJiXQModule).group;
    },
  },
  'leaving the result of a fight': {
    stage: 3,
    async button(game) {
      await game.tap(screen(game).fireBtn);
      // The fight takes as long as it needs, so time passes in steps until its result is there.
      while (!game.findAll(WarResult).length) await game.pass(500);
      return game.find(WarResult).exitBtn;
    },
  },
};

test.each(Object.entries(deeds))(
  'three quick taps do the same as one: %s',
  async (_, { stage, button, result = owned }) => {
    const results: unknown[] = [];
    // The first round has no pauses and so taps once. The second taps three times, with 150
    // between the taps.
    for (const pauses of [[], [150, 150]]) {
      // Each round starts a new game with the same preparation, so the number of taps is the only
      // intended difference.
      const game = await play({
        prepare(player) {
          Object.assign(player, { dungeonId: stage, level: stage });
          grant(player, '[hero_exp:-1:3000]');
        },
      });
      const finger = new Touches(Stage.instance);
      // Looks for a point where a touch really reaches the button. The later taps use the same
      // point, whatever lies there by then.
      const place = findPart(await button(game), (at) => finger.hit(at));
      await game.pass(1000);
      finger.tap(place);
      for (const pause of pauses) {
        await game.pass(pause);
        finger.tap(place);
      }
      await game.pass(2500);
      // Has to be read before the next round, as the shared instances then belong to another game.
      results.push(result());
    }
    expect(results[1]).toEqual(results[0]);
  },
);

test('a button that is meant for repeated taps counts each quick tap', async () => {
  const game = await play({ account: 'day2' });
  await game.open(UI_ID_ROLE);
  await game.pass(200);
  // Adds up the levels on the server, so a tap counts only if the server has carried it out,
  // whichever hero the window shows.
  const levels = () => lineUp(game.player).reduce((sum, hero) => sum + hero.level, 0);
  const before = levels();
  const place = game.placeOf(game.find(RoleUpPanel).raiseBtn)!;
  for (let k = 0; k < 3; k++) await game.tap(place);
  // Exactly three: fewer would mean that a quick tap was swallowed.
  expect(levels()).toBe(before + 3);
});
