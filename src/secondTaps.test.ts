import { expect, test } from 'vitest';
import { grant } from '../server/core/goods';
import { lineUp } from '../server/player/heroes';
import { type Game, play } from '../test/game';
import { Shops } from './config/shops';
import { Common } from './core/Common';
import { UI_ID_RECRUIT, UI_ID_ROLE } from './core/constants';
import { SoundManager } from './core/sound/SoundManager';
import { UIComponent } from './core/ui/UIComponent';
import type { Component } from './engine/component';
import { Stage } from './engine/stage';
import { RoleUpPanel } from './player/hero/RoleUpPanel';
import { RecruitDrawPanel } from './player/recruit/RecruitDrawPanel';
import { RecruitPanel } from './player/recruit/RecruitPanel';
import { RecruitShopPanel, RecruitShopRender } from './player/recruit/RecruitShopPanel';
import { TopUi1Module } from './widgets/TopUi1Module';

/** Each brings the player to a button behind which something else stands at the same place. */
const ways: Record<string, (game: Game) => Promise<Component>> = {
  async 'agreeing to a drawn hero, above the bar'(game) {
    await game.open(UI_ID_RECRUIT);
    await game.tap(game.find(RecruitPanel).recruitBtn);
    await game.pass(2700);
    return game.find(RecruitDrawPanel).btnConfirm;
  },
  async 'choosing what to buy, beside the popup that asks'(game) {
    grant(game.player, '[hero_point:-1:9000]');
    await game.restart();
    await game.open(UI_ID_RECRUIT);
    RecruitShopPanel.instance.show(Shops.recruits);
    await game.pass(1500);
    return game.findAll(RecruitShopRender).at(-1)!.btn;
  },
  async 'going home, above the button that mutes'(game) {
    await game.open(UI_ID_RECRUIT);
    return game.find(TopUi1Module).mainBtn;
  },
};

/** What is open, and heard. */
const state = () => {
  const { uiLayer, popLayer } = Common.instance;
  const popups = Stage.instance.children.filter((part) => part instanceof UIComponent && part.isPopup);
  const views = [...uiLayer.children, ...popLayer.children, ...popups].map((each) => each.constructor.name);
  return [...views, SoundManager.instance.bgState];
};

test.each(Object.entries(ways))('hasty fingers tap twice: %s', async (_, way) => {
  const game = await play();
  const button = await way(game);
  const place = game.placeOf(button)!;
  await game.tap(button);
  await game.pass(250);
  const before = state();
  await game.tap({ x: place.x + 20, y: place.y + 10 });
  await game.pass(1500);
  expect(state()).toEqual(before);
});

test('what is tapped again and again stays as quick as the finger', async () => {
  const game = await play({ account: 'day2' });
  await game.open(UI_ID_ROLE);
  const levels = () => lineUp(game.player).reduce((sum, hero) => sum + hero.level, 0);
  const before = levels();
  const place = game.placeOf(game.find(RoleUpPanel).raiseBtn)!;
  for (let k = 0; k < 3; k++) await game.tap(place);
  expect(levels()).toBe(before + 3);
});
