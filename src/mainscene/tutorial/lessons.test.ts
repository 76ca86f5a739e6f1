import { expect, test } from 'vitest';
import { lessons, type Step } from '../../../content/tables/guide_main';
import { grant } from '../../../server/core/goods';
import { ripen, sendIdleRewards } from '../../../server/mainscene/idleRewards';
import { addHero, lineUp, removeHero, sendHero } from '../../../server/player/heroes';
import { addPiece, equipment, sendPiece } from '../../../server/player/pieces';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { Pupil, type Spot } from '../../../test/lessons';
import { Newcomer } from '../../../test/newcomer';
import { HuoDongData } from '../../activity/chance/HuoDongData';
import { cityRewardWaits, nextCityReward } from '../../activity/targets/TargetData';
import { GM } from '../../console/GM';
import { CORE, SCENE_ID_MAIN, UI_ID_EQUIP, UI_ID_RECRUIT } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SocketService } from '../../core/net/SocketService';
import { EquipData } from '../../player/equip/EquipData';
import { EquipOnAllEvent } from '../../player/equip/EquipEvents';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';
import { RecruitHeroInfoEvent } from '../../player/recruit/RecruitEvents';
import { PER_BOTTLE } from '../../player/recruit/rules';
import { TargetBattleDrawEvent } from '../campaign/GuaJiXQEvents';
import { GuideDefinition } from './tables';

/** Last lesson of the story, which the first stages tell. */
const LAST_OF_STORY = 107;
const END = '107.5';

/** A stage at which all functions with lessons are open. */
const STAGE = 300;
/** A hero of grade 6, who awakens. */
const GREAT_HERO = 1067;
const GREAT_PIECES = [30141, 30142, 30143, 30144];
const TRAINED_LEVEL = 60;
/** Advances with which heroes of that level can go on. */
const TRAINED_STAGES = 6;
/** Prices of the first breakthrough, office, weapon and beast. */
const MEANS = some({
  advancePill: 100,
  gongxun: 10_000_000,
  firstSeal: 1,
  lord_points: 100000,
  normalToken: 10,
  liqueur: 30,
});
const later = Object.entries(lessons)
  .map(([group]) => Number(group))
  .filter((group) => group > LAST_OF_STORY);

/** Gives the player what lessons need, and what players would have at that point. */
function ripenAll({ player }: Game): void {
  ripen(player);
  sendIdleRewards(player);
  grant(player, MEANS);
  const [, hero] = lineUp(player);
  removeHero(player, hero);
  const great = Object.assign(addHero(player, GREAT_HERO, hero.teamPos), { stages: 10 });
  sendHero(player, great);
  for (const piece of equipment(player).values()) piece.belongPid = 0;
  for (const { id } of lineUp(player)) for (const piece of GREAT_PIECES) addPiece(player, piece).belongPid = id;
  for (const piece of equipment(player).values()) sendPiece(player, piece);
  // Some lessons only go on after a fight that is won.
  for (const hero of lineUp(player)) Object.assign(hero, { level: TRAINED_LEVEL, stages: TRAINED_STAGES });
}

async function learnAll(height: number): Promise<{ steps: string[]; spots: Record<string, Spot> }> {
  const game = await play({ height, account: 'pupil', learns: true });
  const pupil = new Pupil(game);
  const steps = await pupil.play(END);
  // An advert would cover one of the lessons.
  HuoDongData.instance.huodongArr.push(1);
  GM.addOther('lord_exp', -1, 300000);
  await game.pass(200);
  GM.gk(STAGE);
  await game.pass(500);
  ripenAll(game);
  game.player.world.sendTold();
  await game.pass(200);
  for (const group of later) {
    // Some lessons end in a window.
    await game.open(SCENE_ID_MAIN);
    steps.push(...(await pupil.learn(group)));
    expect(GuideDefinition.instance.isGuideComplete(group), `lesson ${group} is over`).toBe(true);
  }
  return { steps, spots: pupil.spots };
}

/** The light may miss its target by this many pixels, which players don't notice. */
const LEEWAY = 12;

/** Pixels that parts move down on a screen 200 pixels higher, by `screen`: not at all, all of it, or half of it. */
const MOVES = [0, 200, 100];

/** Whether a light that has moved down with the screen still covers a part, which may have grown. */
const holds = (part: Spot, lit: Spot, moved: number) =>
  part.x - LEEWAY <= lit.x &&
  part.y - LEEWAY <= lit.y + moved &&
  part.x + part.width + LEEWAY >= lit.x + lit.width &&
  part.y + part.height + LEEWAY >= lit.y + moved + lit.height;

/** Keeps a step's present place if it is still good enough. */
function placed(id: string, step: Step, short: Spot, long: Spot): Step {
  const { x, y, width, height } = short;
  const screen = MOVES.findIndex((moved) => holds(long, short, moved));
  expect(screen, `${id}: ${JSON.stringify([short, long])}`).toBeGreaterThanOrEqual(0);
  const now = { target: step.target, xy: `${x + width / 2};${y + height / 2}`, xy_size: `${width};${height}`, screen };
  const numbersOf = ({ xy, xy_size }: Step) => `${xy};${xy_size}`.split(';').map(Number);
  // Buttons of the main screen make room for each other, and the light follows them.
  const from = step.target.startsWith('MainScenePanel.btn') ? 1 : 0;
  const isNear = numbersOf(now).every((number, k) => k < from || Math.abs(number - numbersOf(step)[k]) <= LEEWAY);
  return isNear && step.screen === screen ? step : now;
}

test('the light leads through every lesson, and the files of the lessons hold its places', async () => {
  const [short, long] = [await learnAll(1136), await learnAll(1336)];
  const all = Object.entries(lessons).flatMap(([group, lesson]) =>
    lesson.steps.flatMap(({ target }, k) => (target ? `${group}.${k + 1}` : [])),
  );
  expect([short.steps, long.steps].map(String)).toEqual([all, all].map(String));
  for (const [group, lesson] of Object.entries(lessons)) {
    const steps = lesson.steps.map((step, k) => {
      const id = `${group}.${k + 1}`;
      return step.target ? placed(id, step, short.spots[id], long.spots[id]) : step;
    });
    const text = `${JSON.stringify({ ...lesson, steps }, null, 2)}\n`;
    await expect(text).toMatchFileSnapshot(`../../../content/lessons/${group}.json`);
  }
});

test.each([
  ['102.1', '105.1'],
  ['105.3', '106.1'],
])('a player who closes the page after step %s goes on at step %s', async (last, next) => {
  const game = await play({ account: 'pupil', learns: true });
  await new Pupil(game).play(last);
  await game.restart();
  const steps = await new Pupil(game).play(END);
  expect(steps[0]).toEqual(next);
});

test.each([
  ['101.1', '102.1'],
  ['104.2', '105.1'],
])('a player who loses the connection after step %s goes on at step %s', async (last, next) => {
  const game = await play({ account: 'pupil', learns: true });
  await new Pupil(game).play(last);
  game.cut();
  await game.pass(2500);
  game.restore();
  await game.pass(2500);
  const steps = await new Pupil(game).play(END);
  expect(steps[0]).toEqual(next);
});

test('a player who presses the back key stays in the lesson’s window', async () => {
  const game = await play({ account: 'pupil', learns: true });
  await new Pupil(game).play('103.1');
  globalThis.page!.callbacks.onBackPressed();
  const steps = await new Pupil(game).play(END);
  expect(steps[0]).toBe('103.2');
});

/** What players do before a lesson that could then wait for ever. */
const detours = {
  /** Makes the team so strong that no foe can hurt it. */
  async isStrong({ player }: Game) {
    for (const hero of lineUp(player)) {
      hero.level = TRAINED_LEVEL;
      sendHero(player, hero);
    }
  },
  /** Offers the tavern's guest all the drinks that he wants. */
  async befriendsTheGuest(game: Game) {
    grant(game.player, some({ liqueur: 100 }));
    const { heroId, totalIntimacy } = RecruitData.instance.guest!;
    SocketService.instance.send(RmList.RECRUIT_DRINK, { heroId, itemCnt: totalIntimacy / PER_BOTTLE });
    await game.pass(200);
    MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitHeroInfoEvent());
  },
  /** Gives all equipment to another hero than the leader. */
  async dressesAnother(_game: Game) {
    const { id } = RoleData.instance.getHeroByPos(2)!;
    const equipts = EquipData.instance.getBetterEquips(id);
    MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOnAllEvent({ equipts, hid: id }));
  },
  /** Claims the city rewards that are there, so that only that of the next stage waits. */
  async claimsRewards(game: Game) {
    while (cityRewardWaits()) {
      MvcEventDispatcher.dispatch(CORE, new TargetBattleDrawEvent({ id: nextCityReward()!.id }));
      await game.pass(200);
    }
    await game.tap('btn1');
  },
  /** Takes the day's free hour of idle rewards, which the lesson at stage 7 is about. */
  async takesTheFreeHour(game: Game) {
    game.ask('GUAJI_RWKSLQ');
  },
};

test.each<[keyof typeof detours, number]>([
  ['isStrong', 2],
  ['befriendsTheGuest', 4],
  ['dressesAnother', 6],
  ['takesTheFreeHour', 6],
])('a player who %s at stage %i is led on', async (detour, stage) => {
  const game = await play({ account: 'pupil', learns: true });
  const newcomer = new Newcomer(game);
  await newcomer.play(() => RoleData.instance.dungeonId === stage);
  await detours[detour](game);
  await game.pass(500);
  await newcomer.play(() => RoleData.instance.dungeonId > 7);
  expect(RoleData.instance.dungeonId).toBe(game.player.dungeonId);
});

/** Signs in a player who knows the first lessons, with a team that wins the present stage. */
async function playFrom(stage: number): Promise<Game> {
  const trained = stage < 100 ? { level: TRAINED_LEVEL, stages: TRAINED_STAGES } : { level: 300, stages: 30 };
  return play({
    account: 'pupil',
    prepare(player) {
      Object.assign(player, { dungeonId: stage, level: 80 });
      addHero(player, 1017, 4);
      for (const hero of lineUp(player)) Object.assign(hero, trained);
    },
  });
}

test.each<[lesson: number, stage: number, detour?: keyof typeof detours]>([
  [109, 18],
  [110, 46],
  [111, 15],
  [111, 15, 'claimsRewards'],
  [113, 102],
  [114, 40],
  [120, 140, 'claimsRewards'],
  [122, 200],
])('lesson %i can be done after stage %i', async (lesson, stage, detour) => {
  const game = await playFrom(stage);
  GuideDefinition.instance.delGuide(lesson);
  if (detour) await detours[detour](game);
  await new Newcomer(game).play(() => GuideDefinition.instance.isGuideComplete(lesson));
  expect(game.player.dungeonId).toBe(stage + 1);
});

test('the second lesson about the tavern is left out if the guest already knows the player', async () => {
  const game = await playFrom(40);
  GuideDefinition.instance.delGuide(114);
  await detours.befriendsTheGuest(game);
  await game.pass(500);
  await new Newcomer(game).play(() => RoleData.instance.dungeonId > 41);
  expect(GuideDefinition.instance.isGuideStepComplete(114, 1)).toBe(false);
});
