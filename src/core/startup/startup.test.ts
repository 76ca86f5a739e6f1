/*
 * Starts the whole game on a simulated device and checks the way from the loaded page to the first
 * screens. Tests that need other files or another page wrap the device's functions and then call
 * `game.restart()`, so that a new start uses them. The results are read from the shared instances
 * and from what the app was told.
 */
import { expect, test, vi } from 'vitest';
import { play, takeErrors } from '../../../test/game';
import { resources } from '../../engine/resources';
import { Stage } from '../../engine/stage';
import { RoleData } from '../../player/RoleData';
import { Common } from '../Common';
import { HongDianData } from '../redDots/HongDianData';
import { LoadingComponent, LoadingData, showLoading } from '../ui/LoadingComponent';
import { SceneManager } from '../ui/SceneManager';
import { Main } from './Main';
import { SignIn } from './SignIn';

const tens = [10, 20, 30, 40, 50, 60, 70, 80, 90, 100];

test('the game starts on the main screen, and reports its progress to the app', async () => {
  const game = await play();
  expect(SceneManager.instance.nowSceneId).toBe('2');
  expect(RoleData.instance.nickName).not.toBe('');
  // StartUp calls `startGame` after `loadComplete`, and only where `Main.isCWE` holds.
  expect(game.device.told).toEqual(['loadStart', ...tens.map((n) => `loadPro_${n}`), 'loadComplete', 'startGame']);
  // The picture comes first although the layers were added before it, because `preload` inserts it
  // at index 0.
  expect(Stage.instance.children.map(({ label }) => label)).toEqual(['GameBg', 'sceneLayer', 'uiLayer', 'popLayer']);
});

/**
 * Starts the game while the first `misses` reads of a file fail. Returns how often the player was offered to try again.
 */
async function startWithout(file: string, misses = Number.POSITIVE_INFINITY): Promise<number> {
  const game = await play({ signsIn: false });
  const { device } = game;
  const { bytes } = device.files;
  const page = device.page.bind(device);
  let offers = 0;
  device.page = (account) => {
    const made = page(account);
    made.functions.offerRetry = () => offers++;
    return made;
  };
  device.files.bytes = async (url) => {
    // Only reads of this file use up a miss. With 2 misses, the first two reads fail and the third
    // succeeds; infinity never runs out.
    if (url.includes(file) && misses-- > 0) throw new Error('no network');
    return bytes(url);
  };
  await game.restart();
  await game.pass(12_000);
  // `runGame` reports an error when it gives up, so errors are expected here.
  takeErrors();
  return offers;
}

const files = ['default.res.json', 'config.json', 'preload1.bin', 'data1.zip'];
test.each(files)(
  'the game starts late if %s fails to load twice, and offers a retry if it never loads',
  async (file) => {
    expect(await startWithout(file, 2)).toBe(0);
    // Without signing in, the game stays at scene 1. The signed-in player of the first test
    // reaches scene 2.
    expect(SceneManager.instance.nowSceneId).toBe('1');
    expect(await startWithout(file)).toBe(1);
    expect(SceneManager.instance.nowSceneId).toBeUndefined();
  },
);

test('the loading bar shows the progress of the group that was reported last', async () => {
  const game = await play({ signsIn: false });
  const screen = LoadingComponent.instance;
  const data = LoadingData.instance;
  showLoading(0);
  data.tell(0);
  data.tell(0.5);
  await game.pass(126);
  // A precision of -1 accepts a difference below 5 pixels.
  expect(screen.bar.width).toBeCloseTo(126, -1);
  await game.pass(150);
  expect([screen.bar.width, screen.percent.text]).toEqual([252, '加载中 50%']);
  data.tell(0.25);
  // Half is 252 pixels, so a quarter is 126. The bar takes time to grow but falls back at once,
  // without `game.pass`.
  expect([screen.bar.width, screen.percent.text]).toEqual([126, '加载中 25%']);
});

test('the loading screen replaces the page only when all its pictures are there', async () => {
  const game = await play({ signsIn: false });
  globalThis.page!.functions.showWay = () => {};
  Stage.instance.isSeen = false;
  // Bound before the spy is set, so that the mock can ask the real method without calling itself.
  const isLoaded = resources.isLoaded.bind(resources);
  const look = vi
    .spyOn(resources, 'isLoaded')
    .mockImplementation((keys) => !keys.includes('bg1_jpg') && isLoaded(keys));
  const screen = LoadingComponent.instance;
  screen.hide();
  screen.state = 0;
  screen.show();
  await game.pass(4000);
  expect(screen.parent).toBeNull();
  look.mockRestore();
  // No second `show()` is needed: the waiting screen notices by itself that the pictures are
  // there.
  await game.pass(200);
  expect(screen.parent).toBe(Stage.instance);
});

test('the way into the game does not load the picture of the first loading screen', async () => {
  const game = await play({ learns: true });
  const { device } = game;
  const page = device.page.bind(device);
  device.page = (account) => {
    const made = page(account);
    made.functions.showWay = () => {};
    return made;
  };
  await game.restart();
  // Shows that loading got this far, so the next check can't pass just because nothing was loaded.
  expect(resources.needed).toContain('assets/group/2.bin');
  expect(resources.needed).not.toContain('assets/0img/load/bg1.jpg');
});

test('the loading bar is empty while the client signs in', async () => {
  const game = await play();
  SignIn.instance.startLogin();
  expect(LoadingComponent.instance.bar.width).toBe(0);
  expect(game.texts().filter((text) => text.includes('%'))).toEqual([]);
});

test('addresses of files carry the versions of the page and of the configuration', async () => {
  // Must be set before the start, as `runGame` reads it once and keeps the value.
  globalThis.versionId = 'build';
  const game = await play();
  expect(resources.address('a')).toBe('a?v=build');
  const { bytes } = game.device.files;
  const changed = (config: Uint8Array) =>
    Buffer.from(JSON.stringify({ ...JSON.parse(Buffer.from(config).toString()), versionId: '-7' }));
  game.device.files.bytes = async (url) => (url.includes('/config.json') ? changed(await bytes(url)) : bytes(url));
  await game.restart();
  globalThis.versionId = undefined;
  // The page's version was kept from the start, so clearing the global changes nothing here. The
  // two parts are joined directly: "build" and "-7" give "build-7".
  expect(resources.address('a')).toBe('a?v=build-7');
});

test('a new login loads the page again, and keeps nothing of the old state', async () => {
  const game = await play();
  const { pid } = RoleData.instance;
  RoleData.instance.power = 7;
  HongDianData.instance.addHongdian(4);
  SignIn.instance.refresh();
  // Checked before any time passes: `refresh` clears the player's data at once, not only when the
  // page loads again.
  expect(RoleData.instance.power).toBe(0);
  expect(HongDianData.instance.hongDianList).toEqual([]);
  await game.pass(100);
  // One comes from `play()` and one from the reload.
  expect(game.device.told.filter((text) => text === 'loadComplete')).toHaveLength(2);
  expect(RoleData.instance.pid).toBe(pid);
});

test('the stage gets a height that fits the screen', async () => {
  await play();
  const stage = Stage.instance;
  const common = Common.instance;
  // Columns: screen width and height, then the expected stage height and `panelNum`. The stage is
  // 640 wide, so 360 x 720 gives 720 * 640 / 360 = 1280, which is 144 above the least height of
  // 1136. The last two screens would give 1408 and 960, outside the range, so the height stays
  // 1136 and nothing is left over.
  for (const [width, height, stageHeight, panelNum] of [
    [320, 568, 1136, 0],
    [360, 720, 1280, 144],
    [640, 1336, 1336, 200],
    [500, 1100, 1136, 0],
    [600, 900, 1136, 0],
  ]) {
    stage.setScreenSize(width, height);
    expect(common.stageHeight).toEqual(stageHeight);
    expect(common.panelNum).toEqual(panelNum);
  }
});

test('the client reads its channel from the login or the page, as a number or a text', async () => {
  await play();
  expect(Main.isDAV).toBe(false);
  expect(Main.is_solt).toBe(false);
  expect(Main.showGold).toBe(true);
  expect(Main.rmbRate).toBe(1);
  // A text on purpose: `VERSION` turns it into the number 333, which is `PF_ZEB`.
  Main.loginVars.pf = '333';
  globalThis.sysdata = { system: 'iOS 17', screenWidth: 390, screenHeight: 844 };
  expect(Main.isZEBType).toBe(true);
  expect(Main.is_sh).toBe(true);
  expect(Main.showGold).toBe(false);
  expect(Main.rmbRate).toBe(10);
  globalThis.sysdata = undefined;
  // This number matches no channel in Main, so the following results come from the page's value
  // alone.
  Main.loginVars.pf = 20083;
  globalThis.pf = '10213';
  expect(Main.isDAVApp).toBe(true);
  expect(Main.isDAV).toBe(true);
  expect(Main.isZEBType).toBe(false);
  // Globals outlive the test, so the channel is taken back.
  globalThis.pf = undefined;
});
