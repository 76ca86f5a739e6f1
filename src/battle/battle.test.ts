/*
 * Runs the client against the server's battle code and checks how fights end: watched, skipped,
 * left, cut off or replaced by another one. A test gets its game from `atStage`, begins a fight by
 * setting the kind on `WarData` and then showing the war scene or dispatching `WarInfoEvent`, and
 * lets time pass in small steps until a condition holds. Progress is read on both sides, because
 * client and server each keep their own copy of it. The last tests measure the idle fight and the
 * loading of figures instead of an outcome.
 */
import type { Container } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { isFighting } from '../../server/battle/battles';
import { type Game, play } from '../../test/game';
import { getRewards } from '../config/formats/rewards';
import { NewsKinds } from '../config/news';
import { Wars, WarType } from '../config/wars';
import { McFactory } from '../core/anim/Clip';
import { CORE, SCENE_ID_HOME, SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_TONGQUETAI } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { SceneManager } from '../core/ui/SceneManager';
import { clock } from '../engine/clock';
import { resources } from '../engine/resources';
import { walk } from '../engine/sight';
import { Stage } from '../engine/stage';
import { MINUTE } from '../engine/units';
import { GuidePanel2 } from '../mainscene/tutorial/GuidePanel2';
import { TowerData } from '../modes/tower/TowerData';
import { TowerModule } from '../modes/tower/TowerModule';
import { RoleData } from '../player/RoleData';
import { iconOf } from '../widgets/goods/itemCells';
import { GetGameTishiPanel } from '../widgets/log/GetGameTishiPanel';
import { Records } from './records';
import { WarResult } from './results/WarResult';
import { WarUnit } from './stage/WarUnit';
import { WarData } from './WarData';
import { WarExitEvent, WarInfoEvent } from './WarEvents';

// Vitest allows five seconds by default, too few for fights that are played out. The last test
// overrides this with ten minutes of its own.
vi.setConfig({ testTimeout: 2 * MINUTE });
/** A stage at which all controls are open, and which the veteran wins. */
const STAGE = 402;
/** A fight that lasts until it can be skipped, or left. */
const LONG_FIGHT = 702;
/** A stage that begins with a talk. */
const GATE = 720;

/** Lets time pass until `isSo` returns true. */
async function until(game: Game, what: string, isSo: () => boolean, patience = 2 * MINUTE): Promise<void> {
  // The condition is tested before any time passes, so a state that already holds costs nothing.
  // It is tested again after each step of 100 ms, and conditions with side effects, such as
  // `isOver` below, rely on being called that often.
  for (let waited = 0; !isSo(); waited += 100) {
    // The limit is checked after the condition, and only a greater value fails. With a patience of
    // 1000, the condition is still tested at 1000 and at 1100, and the error comes at 1100. The
    // texts on the screen are added to show where the game got stuck.
    if (waited > patience) throw new Error(`not so: ${what}; shown are ${game.texts().join(', ')}`);
    await game.pass(100);
  }
}

const isMain = () => SceneManager.instance.nowSceneId === SCENE_ID_MAIN;
/**
 * Returns a function, so that it can be handed to `until` as it is. To get the answer at once,
 * call it twice: `hasResult(game)()`.
 */
const hasResult = (game: Game) => () => game.findAll(WarResult).length > 0;
/** The player's progress, as the client and the server know it. */
const progress = (game: Game) => ({
  client: RoleData.instance.dungeonId,
  server: game.player.dungeonId,
  copper: game.player.resources.copper,
});

/** Begins the fight for the present stage, as the main screen does. */
function challenge(): void {
  // Has to come before the scene is shown: `WarScene.create` copies the kind from `WarData` and
  // asks the server for a fight of the present kind.
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
}

/** Begins a fight, and waits until both sides are on the field. */
async function fight(game: Game): Promise<void> {
  challenge();
  await until(game, 'both sides stand', () => game.findAll(WarUnit).length > 6);
}

/** Shows a notice during the fight, and follows it. */
async function followNotice(game: Game): Promise<void> {
  // The notice needs a moment to appear before its button can be tapped. Following it leads away
  // from the fight without ending it, so the server still counts the player as fighting.
  GetGameTishiPanel.instance.show(0, NewsKinds.garden);
  await game.pass(1000);
  await game.tap('前往');
}

async function atStage(stage: number, account = 'veteran'): Promise<Game> {
  const game = await play({ account });
  // Client and server each hold the stage, and both have to be moved. If only one were set, the
  // two values that `progress` returns would differ from the start.
  game.player.dungeonId = RoleData.instance.dungeonId = stage;
  return game;
}

test('a won stage counts once, and leads back to the main screen', async () => {
  const game = await atStage(STAGE);
  await fight(game);
  await until(game, 'it is decided', () => WarData.instance.warEnd);
  // The rewards are read when the playback ends, a moment before the result window opens. One
  // second later the window must still be absent while the icons of all gifts are loaded, so that
  // it opens with its pictures ready.
  const gifts = getRewards(WarData.instance.resultData!.rewards);
  await game.pass(1000);
  expect(gifts.length).toBeGreaterThan(2);
  expect(hasResult(game)()).toBe(false);
  expect(gifts.filter((gift) => !resources.isLoaded(iconOf(gift)))).toEqual([]);
  await until(game, 'the result is shown', hasResult(game));
  expect(WarData.instance.warResult).toBe(true);
  await until(game, 'the main screen is back', isMain);
  expect(progress(game)).toMatchObject({ client: STAGE + 1, server: STAGE + 1 });
  // The idle fight goes on.
  await until(game, 'heroes stand', () => game.findAll(WarUnit).length > 0);
  expect(WarData.instance.warType).toBe(WarType.TYPE0);
});

test('a player who leaves when the server has decided the fight goes straight back, and has won', async () => {
  const game = await atStage(STAGE);
  const leaveDecided = async () => {
    // `resultData` is there as soon as the server's decision is known, while `warEnd` stays false
    // until the playback is over. The test leaves in between these two moments.
    await until(game, 'the end is on its way', () => !!WarData.instance.resultData);
    expect(WarData.instance.warEnd).toBe(false);
    MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
    // The short patience is part of the check: the way back may not take the time that the rest of
    // the playback or a result window would need.
    await until(game, 'the main screen is back', isMain, 1000);
    await game.pass(3000);
    expect(hasResult(game)()).toBe(false);
  };
  challenge();
  await leaveDecided();
  expect(progress(game)).toMatchObject({ client: STAGE + 1, server: STAGE + 1 });

  await game.open(UI_ID_TONGQUETAI);
  // The next floor is one above the highest one won. It is given as `warMode`, and after the
  // victory the tower's level must be equal to it.
  const floor = TowerData.instance.myTower!.level + 1;
  TowerData.instance.startNum = floor;
  Object.assign(WarData.instance, { warType: Wars.tower, warMode: floor });
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await leaveDecided();
  // The fight was started from the tower's window, so leaving it must bring that window back, and
  // exactly once.
  expect(game.findAll(TowerModule)).toHaveLength(1);
  expect(TowerData.instance.myTower!.level).toBe(floor);
});

test.each<[how: string, delay: number, hear: (game: Game) => Promise<void>]>([
  ['tapped away', 0, (game) => game.tap('content')],
  ['tapped away over a slow line', 300, (game) => game.tap('content')],
  ['heard to its end', 0, (game) => game.pass(100)],
])('after a talk that is %s, the fight begins at once, and its rounds keep their pace', async (_, delay, hear) => {
  const game = await atStage(GATE);
  const battle = WarData.instance;
  game.device.delay = delay;
  challenge();
  await until(game, 'they talk', () => game.findAll(GuidePanel2).length > 0);
  await game.pass(2500);
  const rounds: number[] = [];
  let left = battle.totalTime;
  // Besides telling whether the fight is over, this notes the moment at which the remaining time
  // drops, which marks a new round. It therefore has to be called all the time, during the talk as
  // well as after it.
  const isOver = () => {
    if (battle.totalTime < left) rounds.push(Date.now());
    left = battle.totalTime;
    return battle.warEnd;
  };
  let last = 0;
  // `isOver` stands in the step of the loop, so it runs after each tap or pause. When the talk has
  // closed, `last` holds the moment just before the action that closed it, and the first round is
  // measured from there.
  for (; game.findAll(GuidePanel2).length; isOver()) {
    last = Date.now();
    await hear(game);
  }
  await until(game, 'it is over', isOver, MINUTE);
  expect(rounds[0] - last).toBeLessThan(1000);
  expect(rounds.length).toBeGreaterThan(5);
  // `slice(1)` shifts the list by one, so `rounds[k]` is the round before `at`. Rounds noted at 0,
  // 1000 and 2100 give gaps of 1000 and 1100. A round lasts 1000 ms, and 950 leaves a little room.
  expect(Math.min(...rounds.slice(1).map((at, k) => at - rounds[k]))).toBeGreaterThanOrEqual(950);
  await until(game, 'the result is shown', hasResult(game), 5000);
});

test('a skipped fight has the same outcome as a watched one', async () => {
  const fight = async (start: (game: Game) => Promise<void>) => {
    const game = await atStage(LONG_FIGHT);
    await start(game);
    await until(game, 'the result is shown', hasResult(game));
    await until(game, 'it is closed', () => !hasResult(game)() && isMain());
    return progress(game);
  };
  const watched = await fight(async () => challenge());
  // No scene is shown here; the request to skip goes out from the main screen.
  const skipped = await fight(async () => {
    WarData.instance.warType = WarType.TYPE1;
    // A second tap while the first is on its way.
    for (let taps = 0; taps < 2; taps++) MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
  });
  const ended = await fight(async (game) => {
    challenge();
    await game.pass(5000);
    await game.tap('passBtn');
  });
  expect(watched.client).toBe(LONG_FIGHT + 1);
  // The whole of `progress` is compared, copper included. A second tap that was paid again would
  // show here, even if the stage had gone up only once.
  expect(skipped).toEqual(watched);
  expect(ended).toEqual(watched);
});

test('a fight that is left, cut off or started twice ends on a screen that works', async () => {
  const game = await atStage(LONG_FIGHT);
  const leaves = [
    async () => MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent()),
    async () => {
      game.cut();
      await game.pass(3000);
      game.restore();
    },
  ];
  // Two stages and two ways to leave make four rounds in the same game, so the stage is set anew
  // each time. `LONG_FIGHT` comes last because the double start after the loops builds on the
  // stage that is left behind.
  for (const stage of [GATE, LONG_FIGHT]) {
    for (const leave of leaves) {
      game.player.dungeonId = RoleData.instance.dungeonId = stage;
      challenge();
      await game.pass(4000);
      expect(game.findAll(GuidePanel2).length > 0).toBe(stage === GATE);
      await leave();
      await until(game, 'the main screen is back', isMain);
      // Gives a late result or talk the time to turn up on the main screen, where neither may
      // appear.
      await game.pass(5000);
      expect([...game.findAll(WarResult), ...game.findAll(GuidePanel2)]).toEqual([]);
      expect(progress(game)).toMatchObject({ client: stage, server: stage });
    }
  }
  // Both calls come without a pause, so the second one meets a fight that is just starting. The
  // stage may still rise by one only, from 702 to 703.
  for (let taps = 0; taps < 2; taps++) challenge();
  await until(game, 'the result is shown', hasResult(game));
  expect(progress(game)).toMatchObject({ client: LONG_FIGHT + 1, server: LONG_FIGHT + 1 });
});

test('a player who leaves with two taps, and starts a new fight at once, stays in the new one', async () => {
  const game = await atStage(STAGE);
  game.device.delay = 150;
  await fight(game);
  // With a slow line, the second tap comes while the first exit may still be under way. Neither
  // the repeated exit nor a late answer to it may end the fight that begins next.
  for (let taps = 0; taps < 2; taps++) {
    MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
    await game.pass(200);
  }
  await until(game, 'the main screen is back', isMain, 5000);
  challenge();
  await game.pass(3000);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_WAR);
  expect(WarData.instance.warType).toEqual(WarType.TYPE1);
  expect(isFighting(game.player)).toBe(true);
});

test('a fight that the player has left by a notice ends on the main screen, and another one can begin', async () => {
  const game = await atStage(STAGE);
  await fight(game);
  await followNotice(game);
  expect(isFighting(game.player)).toBe(true);
  await game.tap('征程');
  expect(isMain()).toBe(true);
  // `WarScene.reset` sends the exit if the fight is still on. Without it the server would keep the
  // old fight, and the next `challenge` would meet it.
  expect(isFighting(game.player)).toBe(false);
  challenge();
  await game.pass(3000);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_WAR);
  expect(game.toasts()).toEqual([]);
});

test.each([
  ['watched', false],
  ['skipped', true],
])('another fight that is %s, and starts in a window above the first one, ends the first one', async (_, isauto) => {
  const game = await atStage(LONG_FIGHT);
  await fight(game);
  await followNotice(game);
  // Only the request changes here. `WarScene` still remembers the campaign fight as the one shown,
  // and `isAnother` finds the difference by comparing the two.
  Object.assign(WarData.instance, { warType: Wars.tower, warMode: TowerData.instance.nextFloor });
  if (isauto) MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto }));
  else SceneManager.instance.showScene(SCENE_ID_WAR);
  await until(game, 'the result is shown', hasResult(game));
  expect(game.toasts()).toEqual([]);
  // The campaign fight was given up and the tower doesn't count as a stage, so both sides must
  // still be at 702.
  expect(progress(game)).toMatchObject({ client: LONG_FIGHT, server: LONG_FIGHT });
  expect(isFighting(game.player)).toBe(false);
});

test('a player who has left a fight by a notice still gets the victory', async () => {
  const game = await atStage(LONG_FIGHT);
  await fight(game);
  await followNotice(game);
  await until(game, 'the end is on its way', () => !!WarData.instance.resultData);
  expect(WarData.instance.warEnd).toBe(false);
  // The scene is closed before the playback has ended. `WarScene.reset` puts the values of the
  // shown fight back for `endUnseen`, so that the victory counts for the right fight.
  await game.tap('征程');
  expect(isMain()).toBe(true);
  expect(progress(game)).toMatchObject({ client: LONG_FIGHT + 1, server: LONG_FIGHT + 1 });
});

test('a skipped fight that is refused, or never reaches the server, does not stop the idle fight', async () => {
  const game = await atStage(STAGE);
  const skip = () => {
    WarData.instance.warType = WarType.TYPE1;
    MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
  };
  const foesFall = async () => {
    // Keeps the count from before the wait. The condition has to read `WarData.instance` again, as
    // this copy doesn't change.
    const { dropChange } = WarData.instance;
    await until(game, 'a foe falls', () => WarData.instance.dropChange > dropChange, MINUTE / 2);
  };
  await foesFall();
  // Lowers the level on the server only. The client still goes by the old one, sends the request,
  // and gets the refusal whose text is expected below.
  game.player.level = 1;
  skip();
  await foesFall();
  expect(game.toasts()).toEqual(['主公等级不足，过关和挂机都长经验']);
  // Without a connection the request isn't sent at all.
  game.cut();
  skip();
  await foesFall();
});

test('a fight with fourteen new figures loads at most twenty files', async () => {
  const game = await atStage(STAGE);
  // By now the files that windows need have loaded.
  await game.pass(9000);
  const asked: string[] = [];
  // Keeps the original function before it is replaced, so that the replacement can note each
  // address and still load the file.
  const { bytes } = resources.files;
  resources.files.bytes = (url) => {
    asked.push(url);
    return bytes(url);
  };
  challenge();
  // Eleven heroes, 1010 to 1020, join the fight as fighters 50 to 60, in rows from 1 to 4. At
  // least three more figures have to come from the fight itself to make fourteen.
  const heroes = Array.from({ length: 11 }, (_, k) => 1010 + k);
  const addFighters = heroes.map((heroId, k) => {
    return { type: 1, heroId, fid: 50 + k, camp: 1, x: 7, y: 1 + 0.3 * k, curHp: 1, maxHp: 1 } as const;
  });
  game.hear('WarUpdateEvent', { type: Records.round, addFighters });
  await game.pass(2500);
  expect(asked.filter((url) => /(?:hero|monster)\d+_tex\.bin/.test(url)).length).toBeGreaterThanOrEqual(14);
  // Effects of blows load when the blows fall.
  expect(asked.filter((url) => !/\d_\d\.bin/.test(url)).length).toBeLessThanOrEqual(20);
});

test('the idle fight does not wait for pictures that were unloaded from the graphics card', async () => {
  const game = await atStage(STAGE);
  await game.open(SCENE_ID_HOME);
  // Has to be bound before the spy is set; otherwise the replacement would end up calling itself.
  const isLoaded = resources.isLoaded.bind(resources);
  const asleep = vi
    .spyOn(resources, 'isLoaded')
    .mockImplementation((key) => !/_tex_json$/.test(String(key)) && isLoaded(key));
  await game.open(SCENE_ID_MAIN);
  await game.pass(1000);
  // Restored before the check, so that a failure leaves no spy behind for the next test.
  asleep.mockRestore();
  expect(game.findAll(WarUnit).length).toBeGreaterThan(5);
});

test('forty minutes of the idle fight leave no more objects and timers behind than ten minutes', async () => {
  const game = await atStage(STAGE);
  // With this, the same number of coins falls each time.
  Math.random = () => 0.5;
  const { timers } = clock as unknown as { timers: Map<number, unknown> };
  const { running } = McFactory.instance as unknown as { running: Set<unknown> };
  /** The highest counts during a loop of the fight. */
  const most = async () => {
    // Keeps the peak of each count over 600 steps of 100 ms, which is one minute. A single sample
    // would depend on which effects happen to run at that moment.
    const counts = { objects: 0, timers: 0, clips: 0, queue: 0 };
    for (let k = 0; k < 600; k++) {
      await game.pass(100);
      const now = {
        objects: [...walk(Stage.instance as Container)].length,
        timers: timers.size,
        clips: running.size,
        queue: WarData.instance.hangupList1.length,
      };
      for (const key of Object.keys(now) as (keyof typeof now)[]) counts[key] = Math.max(counts[key], now[key]);
    }
    return counts;
  };
  const run = (minutes: number) => {
    // 1200 ticks of 50 ms make a minute. The clock is driven directly here, without `game.pass`.
    for (let k = 0; k < minutes * 1200; k++) clock.tick(50);
  };
  // A tip runs across the screen every ten minutes. Both measurements are timed to include one.
  run(9.5);
  const early = await most();
  // The first measurement covers the minutes from 9.5 to 10.5. With 29 more, the second one covers
  // 39.5 to 40.5, so both have a multiple of ten in their middle.
  run(29);
  const late = await most();
  expect(game.findAll(WarUnit).length).toBeGreaterThan(0);
  // Effects overlap by chance. If each of some 75 loops left something behind, the difference would be far larger.
  for (const [key, count] of Object.entries(early)) expect(late[key as keyof typeof late]).toBeLessThan(count + 25);
}, 600_000);
