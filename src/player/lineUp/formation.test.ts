/*
 * Plays the line-up window against a game server within the test and checks that both agree on
 * where heroes stand. `start` changes the player on the server's side and then opens the window,
 * while drags and taps go through the client. `standing` reads the server's line-up and `shown`
 * the figures on the screen, both keyed by place, so that they can be compared directly. The last
 * two tests leave the places alone and deal with formations: their price, their use and refused
 * requests.
 */
import { expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { addHero, lineUp } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { Touches } from '../../../test/touch';
import { CORE, UI_ID_FORMATION } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Stage } from '../../engine/stage';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { FIGURE_SCALE, FigurePlace } from '../../widgets/heroes/FigurePlace';
import { BagData } from '../bag/BagData';
import { FormationData } from './FormationData';
import { TacticalInfoEvent } from './FormationEvents';
import { FormationtactRender } from './FormationModulPanel';
import { FormationtacticalPanel } from './FormationtacticalPanel';

/**
 * The item that pays for raising a formation.
 */
const MATERIAL = 311;

/** `more` puts heroes into places of the line-up, by their kinds. A new player has three in front. */
async function start({
  more = {},
  stage = 150,
  goods = '',
}: {
  more?: Record<number, number>;
  stage?: number;
  goods?: string;
} = {}) {
  const game = await play({
    prepare(player) {
      player.dungeonId = stage;
      for (const [place, heroId] of Object.entries(more)) addHero(player, heroId, Number(place));
      if (goods) grant(player, goods);
    },
  });
  await game.open(UI_ID_FORMATION);
  return game;
}
const standing = (game: Game) =>
  Object.fromEntries(lineUp(game.player).map(({ teamPos, heroId }) => [teamPos, heroId]));
/**
 * The first eight letters of a label are `dragUnit`, so `dragUnit10` becomes place 10. Places
 * without a hero are left out, as the server's line-up doesn't list them either.
 */
const shown = (game: Game) =>
  Object.fromEntries(game.findAll(FigurePlace).flatMap(({ label, vo }) => (vo ? [[label.slice(8), vo.heroId]] : [])));
/** Whether every figure stands on the mat of its place, as before any drag. */
const areAtRest = (game: Game) =>
  game
    .findAll(FigurePlace)
    .every(({ pic, vo, bg }) => !vo || (pic?.parent === bg.parent && pic.x === 88 && pic.scaleX === FIGURE_SCALE));

test('heroes can be dragged to free places, and change places with others', async () => {
  const game = await start({ more: { 8: 1002 } });
  expect(shown(game)).toEqual({ 1: 1, 2: 1001, 3: 1004, 8: 1002 });
  // Hero 1 goes to the free place 5. Then 1002 from place 8 and 1001 from place 2 change places,
  // and at last hero 1 moves on from 5 to 9.
  await game.drag('dragUnit1', 'dragUnit5');
  await game.drag('dragUnit8', 'dragUnit2');
  await game.drag('dragUnit5', 'dragUnit9');
  await game.pass(400);
  expect(standing(game)).toEqual({ 9: 1, 8: 1001, 3: 1004, 2: 1002 });
  expect(shown(game)).toEqual(standing(game));
  expect(areAtRest(game)).toBe(true);
  expect(game.toasts()).toEqual([]);
});

/**
 * With the three heroes whom a new player has, places 4 to 6 make six in front. The hero in 8
 * would be the seventh if he came to 7, so only the limit refuses him, not the place.
 */
const full = { 4: 1005, 5: 1006, 6: 1007, 8: 1002 };
test.each([
  ['a place that is not open', {}, '1', 'dragUnit10', ['茶马驿第40关后开放']],
  ['a free place in front where six stand already', { more: full }, '8', 'dragUnit7', ['上阵的位置已满']],
  ['its own place', {}, '1', { x: 580, y: 410 }, []],
  ['no place', {}, '1', { x: 320, y: 1080 }, []],
])('a hero does not stay on %s', async (_, scene, from, to, said) => {
  const game = await start(scene);
  const before = standing(game);
  await game.drag(`dragUnit${from}`, to);
  await game.pass(400);
  expect(standing(game)).toEqual(before);
  expect(shown(game)).toEqual(before);
  expect(areAtRest(game)).toBe(true);
  expect(game.toasts()).toEqual(said);
});

test('at least one hero stays in front', async () => {
  const game = await start();
  await game.drag('dragUnit1', 'dragUnit8');
  await game.drag('dragUnit2', 'dragUnit9');
  // Only one hero is left in front now. Dropping him on the taken place 8 is still allowed,
  // because hero 1 comes back to place 3 in exchange.
  await game.drag('dragUnit3', 'dragUnit8');
  expect(standing(game)).toEqual({ 8: 1004, 9: 1001, 3: 1 });
  await game.drag('dragUnit8', 'dragUnit11');
  expect(game.toasts()).toEqual(['岚京第40关后开放']);
});

test('a dragged figure follows the finger, and the mat below it lights up', async () => {
  const game = await start();
  const [from, to] = [0, 3].map((k) => game.findAll(FigurePlace).find(({ label }) => label === `dragUnit${k + 1}`)!);
  const touches = new Touches(Stage.instance);
  const hand = from.toGlobal({ x: 80, y: 0 });
  const feet = () => from.pic!.toGlobal({ x: 0, y: 0 });
  // Measured before the touch, so that a jump of the figure when it is picked up would also fail
  // the comparison below.
  const begin = feet();
  const target = to.toGlobal({ x: 60, y: 10 });
  touches.down(hand);
  await game.pass(200);
  touches.move(target);
  expect([feet().x - begin.x, feet().y - begin.y].map(Math.round)).toEqual(
    [target.x - hand.x, target.y - hand.y].map(Math.round),
  );
  // Only the mat under the finger is lit, not the one that the figure came from.
  expect(from.bg.source).toBe('204_json.204_18');
  expect(to.bg.source).toBe('204_json.204_19');
  touches.up(target);
  expect(to.bg.source).toBe('204_json.204_18');
});

test('after a refused or unanswered move, a hero stands where the server has him', async () => {
  const game = await start();
  const before = standing(game);
  // The client still takes the place for open.
  game.player.dungeonId = 20;
  await game.drag('dragUnit1', 'dragUnit8');
  await game.pass(400);
  expect(shown(game)).toEqual(before);
  expect(areAtRest(game)).toBe(true);
  expect(game.toasts()).toHaveLength(1);

  await game.drag('dragUnit1', 'dragUnit4', 100);
  // The connection is cut right after the drag, so the move may or may not have reached the
  // server. That is why the window is compared below with what the server has now, and not with
  // `before`.
  game.cut();
  await game.pass(3000);
  game.restore();
  await game.pass(3000);
  await game.open(UI_ID_FORMATION);
  expect(shown(game)).toEqual(standing(game));
  expect(areAtRest(game)).toBe(true);
  // Dragging must still work after the lost answer.
  await game.drag('dragUnit2', 'dragUnit7');
  await game.pass(400);
  expect(standing(game)[7]).toBe(1001);
  expect(areAtRest(game)).toBe(true);
});

test('a formation can be raised for its price, and used', async () => {
  const game = await start({ goods: `[item:${MATERIAL}:4]` });
  await game.tap('btn');
  const levels = () =>
    game
      .findAll(FormationtactRender)
      .map(({ level }) => level.text)
      .slice(0, 4);
  const detail = game.find(FormationtacticalPanel);
  expect(levels()).toEqual(['0阶1级', '0阶1级', '0阶1级', '0阶0级']);
  expect(detail.lb0.now.text).toBe('+4');
  expect(detail.costCount.text).toBe('4/1');

  // Three steps cost 1, 2 and 3, and the player can pay two. At the third, a popup shows where to get more.
  for (let k = 0; k < 3; k++) await game.tap('升级');
  GetFromPanel.instance.hide();
  // The steps for 1 and 2 are paid from the four items, which leaves one, too few for the third.
  // So the level goes from 1 to 3 and the bonus from 4 to 12, with two messages of success.
  expect(levels()[0]).toBe('0阶3级');
  expect(detail.lb0.now.text).toBe('+12');
  expect(BagData.instance.getCount(MATERIAL)).toBe(1);
  expect(game.toasts()).toEqual(['阵法提升成功', '阵法提升成功']);

  await game.tap(game.findAll(FormationtactRender)[1]);
  expect(detail.nameLb.text).toBe('飞羽阵');
  await game.tap('peidai');
  expect(game.findAll(FormationtactRender).map(({ inUse }) => inUse.visible)).toContain(true);
  expect(game.texts()).toContain('使用中');

  // The fifth formation can't be chosen: the tap brings a message, and the details stay with the
  // second one.
  await game.tap(game.findAll(FormationtactRender)[4]);
  expect(game.toasts()).toHaveLength(1);
  expect(detail.nameLb.text).toBe('飞羽阵');
});

test('a refusal changes no formation, and a level goes to the formation that was paid for', async () => {
  const game = await start({ goods: `[item:${MATERIAL}:4]` });
  await game.tap('btn');
  const cells = () => game.findAll(FormationtactRender);
  const levels = () => cells().map(({ level }) => level.text);
  const before = levels();
  await game.tap(cells()[1]);
  // Only requests with these two ids are answered with 5. Others pass as usual, so the level can
  // still be raised further down.
  game.device.refuse = (id) => (id === 1703 || id === 1705 ? 5 : undefined);
  await game.tap('peidai');
  MvcEventDispatcher.dispatch(CORE, new TacticalInfoEvent());
  await game.pass(200);
  expect(levels()).toEqual(before);
  // The list is asked for a second time here, and neither the refusal nor the repeated request may
  // add entries to it.
  expect(FormationData.instance.list0.length).toEqual(before.length);

  // A tap on another formation does nothing until the server has answered the first request.
  game.device.lag = 30;
  await game.tap('升级');
  await game.tap(cells()[0]);
  await game.pass(1000);
  // The second formation was chosen when the step was paid for, so it alone goes from level 1 to
  // 2. The tap on the first one came while the answer was under way, and the details still show
  // the second.
  expect(levels().slice(0, 2)).toEqual(['0阶1级', '0阶2级']);
  expect(game.find(FormationtacticalPanel).curLb.now.text).toBe('0阶2级');
});
