import { expect, test } from 'vitest';
import { type Lesson, lessons, type Step } from '../../../content/tables/guide_main';
import { held } from '../../../server/core/goods';
import { ripen } from '../../../server/mainscene/idleRewards';
import { addHero, lineUp, removeHero, tellHero } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { Pupil, type Spot } from '../../../test/lessons';
import { SCENE_ID_MAIN } from '../../core/constants';
import { GM } from '../../widgets/console/GM';

/** Of the story, which the first stages tell. */
const LAST = 107;
const END = '107.5';

/** Of the tavern. */
const DRINK = 106;
/** Where all functions with lessons are open. */
const STAGE = 300;
/** Of grade 6, which awakens. */
const GREAT_HERO = 1067;
const TRAINED = 60;
/** Those whose windows stand. To come into the city is a step of its own, which points at nothing. */
const isArrival = ({ begins }: Lesson, k: number) => begins === 'city' && k === 0;
const whole = Object.entries(lessons).filter(([, lesson]) =>
  lesson.steps.every(({ target }, k) => target || isArrival(lesson, k)),
);
const later = whole.map(([group]) => Number(group)).filter((group) => group > LAST);

/** What lessons find who reach their functions by playing. */
function ripenAll({ player }: Game): void {
  ripen(player);
  const [, hero] = lineUp(player);
  removeHero(player, hero);
  const great = Object.assign(addHero(player, GREAT_HERO, hero.teamPos), { stages: 10 });
  tellHero(player, great);
  // Some lessons go on behind a fight, if it is won.
  for (const hero of lineUp(player)) hero.level = Math.max(hero.level, TRAINED);
}

async function learnAll(height: number): Promise<{ steps: string[]; spots: Record<string, Spot> }> {
  const game = await play({ height, account: 'pupil', learns: true });
  const pupil = new Pupil(game);
  const steps = await pupil.play(END);
  GM.addOther('lord_exp', -1, 300000);
  await game.pass(200);
  GM.gk(STAGE);
  await game.pass(500);
  ripenAll(game);
  await game.pass(200);
  for (const group of later) {
    // Some end in a window.
    await game.open(SCENE_ID_MAIN);
    steps.push(...(await pupil.learn(group)));
  }
  return { steps, spots: pupil.spots };
}

/** Nobody sees that the light is so much off. */
const LEEWAY = 12;

/** The place that a step has stays, while it is good enough. */
function placed(id: string, step: Step, short: Spot, long: Spot): Step {
  const { x, y, width, height } = short;
  const screen = [0, 200, 100].indexOf(long.y - y);
  expect([id, screen, long.x, long.width]).toEqual([id, expect.any(Number), x, width]);
  expect(screen).toBeGreaterThanOrEqual(0);
  const now = { target: step.target, xy: `${x + width / 2};${y + height / 2}`, xy_size: `${width};${height}`, screen };
  const numbersOf = ({ xy, xy_size }: Step) => `${xy};${xy_size}`.split(';').map(Number);
  // Buttons of the main screen make room for each other, and the light follows them.
  const from = step.target.startsWith('MainScenePanel.btn') ? 1 : 0;
  const isNear = numbersOf(now).every((number, k) => k < from || Math.abs(number - numbersOf(step)[k]) <= LEEWAY);
  return isNear && step.screen === screen ? step : now;
}

test('the light leads through every lesson whose windows stand, and its file knows where', async () => {
  const [short, long] = [await learnAll(1136), await learnAll(1336)];
  const all = whole.flatMap(([group, { steps }]) =>
    steps.flatMap(({ target }, k) => (target ? `${group}.${k + 1}` : [])),
  );
  expect([short.steps, long.steps]).toEqual([all, all]);
  for (const [group, lesson] of whole) {
    const steps = lesson.steps.map((step, k) => {
      const id = `${group}.${k + 1}`;
      return step.target ? placed(id, step, short.spots[id], long.spots[id]) : step;
    });
    const text = `${JSON.stringify({ ...lesson, steps }, null, 2)}\n`;
    await expect(text).toMatchFileSnapshot(`../../../content/lessons/${group}.json`);
  }
}, 120_000);

test.each([
  ['102.1', '103.1'],
  ['103.1', '103.1'],
  ['103.2', '104.1'],
  ['103.3', '104.1'],
  ['104.2', '104.1'],
  ['105.1', '105.1'],
  ['106.2', '106.1'],
  ['107.1', '107.1'],
])('who closes the page behind step %s goes on at %s, and learns all that is left', async (last, next) => {
  const game = await play({ account: 'pupil', learns: true });
  await new Pupil(game).play(last);
  await game.restart();
  const steps = await new Pupil(game).play(END);
  expect([steps[0], lineUp(game.player).length, held(game.player, 'item', DRINK)]).toEqual([next, 4, 0]);
});

test.each([
  ['101.1', '102.1'],
  ['102.1', '103.1'],
  ['103.1', '103.1'],
  ['104.2', '104.1'],
  ['105.3', '106.1'],
  ['106.2', '106.1'],
  ['107.1', '107.1'],
])('who loses the link behind step %s, and with it the window, goes on at %s', async (last, next) => {
  const game = await play({ account: 'pupil', learns: true });
  await new Pupil(game).play(last);
  game.cut();
  await game.pass(2500);
  game.restore();
  await game.pass(2500);
  const steps = await new Pupil(game).play(END);
  expect([steps[0], lineUp(game.player).length]).toEqual([next, 4]);
});
