/*
 * Checks the city in a running game that is opened anew for each test. Three houses and one icon
 * of the test replace those of all features, and entering them is recorded in `entered`. Most
 * tests change some state, announce it through `HongDianData`, and then look at the pictures, dots
 * and clips of the houses.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Game, play } from '../../../test/game';
import { HdAddData } from '../../activity/periods/HdAddData';
import { Periods } from '../../config/periods';
import { RedDots } from '../../config/redDots';
import type { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_HOME, SCENE_ID_MAIN, UI_ID_BACKPACK } from '../../core/constants';
import { feature, features, setFeatures } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import type { Building } from '../../core/ui/places';
import { SceneManager } from '../../core/ui/SceneManager';
import { MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { TopIconRender } from '../TopIconRender';
import { CityBuilding } from './CityBuilding';
import { HomePanel } from './HomePanel';
import { Strollers } from './Strollers';

let game: Game;
/** Buildings that the player has entered. */
let entered: string[];
/**
 * Switches the red dots of all three test houses, and the fight in the siege building.
 */
let waits: boolean;
beforeEach(async () => {
  game = await play();
  entered = [];
  waits = false;
  const house = (id: string, more?: Partial<Building>): Building => ({
    way: () => entered.push(id),
    note: () => waits,
    ...more,
  });
  const mine = feature({
    buildings: {
      boss: house('boss'),
      arena: house('arena'),
      siege: house('siege', { fights: () => waits }),
    },
    topIcons: { '2.1': { sign: () => 0, way: () => entered.push('icon') } },
  });
  // The test's buildings take the place of all others.
  setFeatures([...features().map((feature) => ({ ...feature, buildings: {}, topIcons: {} })), mine]);
  // At stage 22 the boss is open, while the arena and the siege are still closed. The tests below
  // depend on this difference.
  Object.assign(RoleData.instance, { dungeonId: 22, level: 60 });
  await game.open(SCENE_ID_HOME);
  // Goes past the 100 ms after which the panel reports the end of the guide step.
  await game.pass(200);
});

const houses = () => game.findAll(CityBuilding);
/**
 * A closed house has "Off" at the end of its picture's name, so this is removed before comparing.
 */
const house = (id: string) => houses().find(({ btn }) => btn.up?.replace('Off', '') === `home_json.${id}`)!;
/** A building's picture, whether its name is visible, and whether it has a red dot. */
const look = (id: string) => [house(id).btn.up, house(id).board.visible, house(id).board.note.visible];

test('the city shows all buildings, and names and locks on those that belong to a feature', async () => {
  expect(houses()).toHaveLength(11);
  expect(look('boss')).toEqual(['home_json.boss', true, false]);
  expect(look('arena')).toEqual(['home_json.arenaOff', true, false]);
  // No feature fills the tower here, so it is scenery: it has no "Off" picture and no visible
  // name.
  expect(look('tower')).toEqual(['home_json.tower', false, false]);
  for (const id of ['boss', 'arena']) await game.tap(house(id).btn);
  expect(entered).toEqual(['boss']);
  // Only the tap on the closed arena gives this message.
  expect(game.toasts().filter((toast) => toast.endsWith('关后开放'))).toHaveLength(1);
  expect(game.placeOf(house('tower').btn)).toBeUndefined();
  await game.tap(house('boss').board.btn);
  expect(entered).toEqual(['boss', 'boss']);
});

test('a building’s red dot is updated when a window closes', async () => {
  waits = true;
  // The panel watches this counter, so raising it refreshes all houses.
  HongDianData.instance.update++;
  const { note } = house('boss').board;
  await game.open(UI_ID_BACKPACK);
  expect(note.visible).toBe(true);
  // No update is announced this time. The closing window itself has to bring the refresh.
  waits = false;
  await game.tap('backBtn');
  expect(note.visible).toBe(false);
});

test('buildings show red dots, bonus periods and wars as soon as these change', async () => {
  waits = true;
  HdAddData.instance.addList = [{ type: Periods.bosses, endTime: Date.now() + MINUTE } as any];
  HongDianData.instance.update++;
  const signs = (id: string) => [!!house(id).board.getChildByLabel('bonus'), !!house(id).getChildByLabel('fight')];
  expect(look('boss')[2]).toBe(true);
  // The arena's `note` returns true as well, but a closed house shows no dot.
  expect(look('arena')[2]).toBe(false);
  expect(signs('boss')).toEqual([true, false]);
  expect(signs('siege')).toEqual([false, false]);
  // A stage far enough to open the arena and the siege, whose signs were held back until now.
  RoleData.instance.dungeonId = 1000;
  HongDianData.instance.update++;
  expect(look('arena')[2]).toBe(true);
  expect(signs('siege')).toEqual([false, true]);
});

test('news from the arena and of the boat calls the player until the end of the next visit', async () => {
  const dots = [RedDots.arenaNews, RedDots.boatRobbed];
  const lit = () => dots.filter((dot) => HongDianData.instance.getState(dot));
  for (const dot of dots) HongDianData.instance.addHongdian(dot);
  await game.pass(1000);
  // The dots must not go out while the player is still in the city.
  expect(lit()).toEqual(dots);
  await game.open(SCENE_ID_MAIN);
  expect(lit()).toEqual([]);
});

test('the city moves in layers, ignores taps while it moves, and looks the same at each visit', async () => {
  const city = game.find(HomePanel);
  const places = () => [city.bar.scrollH, city.streets.x, city.sky.x].map(Math.round);
  // From a scroll of 140: 140 / 4 - 80 = -45 for the streets and 140 / 2 = 70 for the sky.
  expect(places()).toEqual([140, -45, 70]);
  city.bar.scrollH = 999;
  // The scroller stops at 1000 - 640 = 360, which gives 360 / 4 - 80 = 10 and 360 / 2 = 180.
  expect(places()).toEqual([360, 10, 180]);
  await game.tap(house('siege').board.btn);
  expect(entered).toEqual([]);
  // Lets the lock on taps run out, so that the icon takes the next one.
  await game.pass(500);
  await game.tap(game.find(TopIconRender).btn);
  await game.open(SCENE_ID_MAIN);
  expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_MAIN);
  await game.open(SCENE_ID_HOME);
  expect(places()).toEqual([140, -45, 70]);
  expect(entered).toEqual(['icon']);
});

test('heroes of the line-up walk through the city only while the player is there', async () => {
  const { children } = game.find(Strollers);
  // A copy from the first visit, while `children` keeps following the container.
  const figures = [...children];
  const places = () => figures.map(({ x }) => Math.round(x));
  const before = places();
  await game.pass(1000);
  expect(before.length).toBeGreaterThan(0);
  // At 17 ms per pixel even the shortest way, 486 - 418 = 68 pixels, takes 1156 ms, so no hero has
  // walked there and back within this second.
  expect(before.every((x, k) => x !== places()[k])).toBe(true);
  await game.open(SCENE_ID_MAIN);
  const left = places();
  await game.pass(1000);
  expect(places()).toEqual(left);
  await game.open(SCENE_ID_HOME);
  // The second visit must not add figures to those of the first.
  expect(children).toEqual(figures);
  const [hero] = RoleData.instance.figures;
  // With a line-up of one hero, the figures left from the earlier visits have to disappear.
  vi.spyOn(RoleData.instance, 'figures', 'get').mockReturnValue([hero]);
  await game.open(SCENE_ID_MAIN);
  await game.open(SCENE_ID_HOME);
  expect(children.map((figure) => (figure as MovieClip).res)).toEqual([hero]);
});
