/*
 * Drives the window, popup, dialog and scene managers through a running game and checks what ends
 * up on the stage. Before each test, a new game starts, and a small feature with its own windows,
 * popups and a scene is put in front of the registered ones. The tests then open views by id, let
 * time pass or tap, and read the display tree, `Module.curIdx` and the recorded refusals. `game`,
 * `refusals` and `note` are shared but replaced before each test, so the counts in them start from
 * nothing.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { type Game, play, takeErrors } from '../../../test/game';
import { Component } from '../../engine/component';
import { label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { walk } from '../../engine/sight';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { GuideManager } from '../../widgets/GuideManager';
import { Module } from '../../widgets/Module';
import { RankPop } from '../../widgets/ranks/RankPop';
import { RewardTiers } from '../../widgets/ranks/RewardTiers';
import type { TabRecord } from '../../widgets/TabRender';
import { Common } from '../Common';
import { SCENE_ID_WAR, UI_ID_BACKPACK } from '../constants';
import { feature, features, setFeatures } from '../feature';
import { Data } from '../mvc/data';
import { SoundManager } from '../sound/SoundManager';
import { Dialog } from './Dialog';
import { PopUpManager } from './PopUpManager';
import { cover, popup } from './popup';
import { Scene } from './Scene';
import { SceneManager } from './SceneManager';
import { closeButton } from './style';
import { UIComponent, UIPanel } from './UIComponent';
import { UIManager } from './UIManager';
import { UIPop } from './UIPop';

const PanelSkin = skin('PanelSkin', { width: 640, height: 1136, touchThrough: true }, label('name', { y: 300 }));
class Panel extends skinned(UIPanel, PanelSkin) {
  seconds = 0;
  constructor(private text: string) {
    super();
  }
  override show(): void {
    super.show();
    this.name.text = this.text;
    // Counts while the panel is shown. The tab test relies on this stopping when the window
    // closes: the count has to stay at 3 however long the test waits afterwards.
    this.tick(() => this.seconds++);
  }
}

class Heroes extends Module {
  override title = 'wz_json.03';
  /**
   * Each `idx` is the position of its panel in `PanelList`. The second tab has `fun: 99`, the one
   * number that `isOpen` below refuses, so it is the locked tab.
   */
  override dataList: TabRecord[] = [
    { idx: 0, txt: 1000002 },
    { idx: 1, txt: 1000003, fun: 99 },
    { idx: 2, txt: 1000166 },
  ];
  override PanelList = [new Panel('first'), new Panel('second'), new Panel('third')];
}
class Bag extends Module {
  override title = 'wz_json.06';
}
/**
 * Differs from `Bag` in that it is built with the id '279'. That is the case in which a window is
 * not kept for good. A class of its own lets `game.find` pick it out.
 */
class Brief extends Module {
  override title = 'wz_json.06';
}

/**
 * The names given here are how the parts are reached later: `head` as a field in `init`,
 * `btnClose` as the target of a tap.
 */
const PopSkin = skin(
  'PopSkin',
  { width: 640, height: 1136 },
  popup('panel', { size: 'small', height: 300, title: 'head', close: 'btnClose' }),
);
class Pop extends skinned(UIPop, PopSkin) {
  protected override init(): void {
    this.head.text = 'reward';
  }
}

const NoteSkin = skin('NoteSkin', { width: 640, height: 1136 }, cover(), closeButton('btn', { x: 300, y: 600 }));
class Note extends skinned(Dialog, NoteSkin) {
  /**
   * A tap on a part listed here closes the dialog. The back key test taps `btn` and expects `left`
   * to go up by one.
   */
  override closeParts = ['btn'];
  left = 0;
  protected override closed(): void {
    this.left++;
  }
}

/**
 * Same look and behaviour as `Note` except for the flag, so that a difference between the two in a
 * test comes from `isNews` alone.
 */
class News extends Note {
  protected override isNews = true;
}

class Home extends Scene {}

let game: Game;
let refusals: number[];
let note: Note;
/**
 * Looks the manager up at each call. A constant would read `UIManager.instance` while the module
 * loads, before `play` has started a game.
 */
const ui = () => UIManager.instance;

beforeEach(async () => {
  game = await play();
  refusals = [];
  note = new Note();
  // The ids matter to the tests: 216 sits behind the closed gate 99, and 902 and 903 both give a
  // `Pop`, so that two of them can be open at once.
  const mine = feature({
    windows: {
      203: { view: () => new Heroes() },
      205: { view: () => new Bag() },
      216: { view: () => new Bag(), gate: 99 },
      279: { view: () => new Brief('279') },
    },
    scenes: { 5: { view: () => new Home(), topBar: false, bottomBar: false } },
    popups: { 902: () => new Pop(), 903: () => new Pop() },
    isOpen(fun, tells) {
      // Records every number asked about with `tells`, open or not. An expected `[99]` therefore
      // also shows that the player was told once and about nothing else.
      if (tells) refusals.push(fun);
      return fun !== 99;
    },
  });
  setFeatures([mine, ...features()]);
  // The windows of this test don't exist in the pack. Empty groups let them open without pictures.
  const groups = Object.keys({ ...mine.windows, ...mine.popups }).map((name) => ({ name, keys: '' }));
  // The groups are named 203, 205, 216, 279, 902 and 903. Scene 5 gets none here; the test of the
  // late scene adds one itself.
  resources.addConfig({ groups, resources: [] }, 'resource/');
});

test('a window is created once and shown again later, and hides the scene below it', () => {
  ui().showUI('203');
  const first = game.find(Heroes);
  expect(SceneManager.instance.sceneVisible).toBe(false);
  ui().showUI('205');
  expect(ui().hasModule('203')).toBe(true);
  ui().hideUI('205');
  expect(SceneManager.instance.sceneVisible).toBe(true);
  ui().hideAll();
  expect(ui().hasModule('203')).toBe(false);
  ui().showUI('203');
  // `toBe` compares identity. `hasModule` was false a moment ago, so it tells whether a window is
  // open, not whether its object still exists.
  expect(game.find(Heroes)).toBe(first);
});

test('a link opens a window on its tab, or a single panel above the open window', () => {
  const panels: string[] = [];
  // Puts an action in front for 225, so the link '1,225' runs a function instead of opening a
  // window. That is why 203 has to stay open below.
  setFeatures([{ actions: { 225: () => panels.push('chat') } }, ...features()]);
  GuideManager.show('1,203,2');
  GuideManager.show('1,225');
  expect(Module.curIdx).toBe(2);
  expect(panels).toEqual(['chat']);
  expect(ui().hasModule('203')).toBe(true);
  // The second part of a link names the window or action and the optional third the tab. An
  // unknown target, an empty one, another first part and an empty link must all be refused.
  expect(['1,203,2', '1,225', '1,999', '1,', '3,1', ''].filter(GuideManager.leads)).toEqual(['1,203,2', '1,225']);
});

test('a window behind a closed gate does not open, and the player is told why', () => {
  ui().showUI('216');
  expect(ui().hasModule('216')).toBe(false);
  expect(SceneManager.instance.sceneVisible).toBe(true);
  expect(refusals).toEqual([99]);
});

test('a window waits for its pictures behind the loading screen, and opens also when one fails', async () => {
  // Gives window 205 a group with a file that cannot be loaded, in place of the empty group from
  // `beforeEach`.
  const groups = [{ name: '205', keys: 'lost_json' }];
  resources.addConfig({ groups, resources: [{ name: 'lost_json', type: 'json', url: 'lost.json' }] }, 'resource/');
  ui().showUI('205');
  // Checked before any time passes, while the file is still pending. After the wait, the window
  // must be open although the load failed, with exactly one error reported.
  expect(ui().hasModule('205')).toBe(false);
  expect(game.texts()).toContain('加载中');
  await game.pass(100);
  expect(ui().hasModule('205')).toBe(true);
  expect(game.texts()).not.toContain('加载中');
  expect(takeErrors()).toEqual([expect.stringContaining('resource lost_json')]);
});

test('a window with an id of its own is created anew after half a minute', async () => {
  const seen = new Set<Module>();
  // The first window is hidden for 29 s and comes back as the same object. The next pause of 31 s
  // exceeds the limit, so the third round creates a second object. The set thus holds 2, and the
  // last pause does not affect it.
  for (const pause of [29_000, 31_000, 100]) {
    ui().showUI('279');
    seen.add(game.find(Brief));
    ui().hideUI('279');
    await game.pass(pause);
  }
  expect(seen.size).toBe(2);
});

test('tabs change panels, a locked one changes nothing, and the header closes the window', async () => {
  // There is no tab 7. A stale index like this must make the window open on its first panel.
  Module.curIdx = 7;
  ui().showUI('203');
  expect(game.texts()).toContain('first');
  await game.tap('领取');
  expect(game.texts()).toContain('third');
  await game.tap('取消');
  expect(Module.curIdx).toBe(2);
  expect(refusals).toEqual([99]);
  // Opens the locked panel directly. The gate is checked when a tab is tapped, not in `showPanel`,
  // so callers of this method get past it.
  game.find(Heroes).showPanel(1);
  expect(Module.curIdx).toBe(1);
  expect(game.texts()).toContain('second');
  const panel = game.find(Panel);
  await game.pass(3000);
  await game.tap('backBtn');
  expect(panel.seconds).toBe(3);
  await game.pass(3000);
  expect(panel.seconds).toBe(3);
  expect(ui().hasModule('203')).toBe(false);
  expect(SceneManager.instance.sceneVisible).toBe(true);
});

test('a popup opens above everything, and closes by a tap on its shade or its button', async () => {
  PopUpManager.instance.showPopUp('902');
  const pop = game.find(Pop);
  expect(pop.alpha).toBe(0.5);
  await game.pass(250);
  expect(pop.alpha).toBe(1);
  expect(pop.x).toBe(0);
  expect(pop.scale.x).toBe(1);
  expect(game.texts()).toContain('reward');
  expect(Common.instance.popLayer.children).toEqual([pop]);
  // The middle of the 640 by 1136 screen lies on the panel, not on the shade, so this tap must not
  // close the popup.
  await game.tap({ x: 320, y: 568 });
  expect(pop.parent).toBeTruthy();
  for (const place of [{ x: 20, y: 1100 }, 'btnClose']) {
    // In the first round the popup is still open, so this also covers showing it twice: the layer
    // must be empty after one close. In both rounds the popup stays attached just after the tap,
    // because it fades out first.
    PopUpManager.instance.showPopUp('902');
    await game.pass(350);
    await game.tap(place);
    expect(pop.parent).toBeTruthy();
    await game.pass(400);
    expect(Common.instance.popLayer.children).toEqual([]);
  }
});

test('a closing popup goes on fading while a window opens, and can be shown again', async () => {
  PopUpManager.instance.showPopUp('902');
  const pop = game.find(Pop);
  await game.pass(250);
  await game.tap('btnClose');
  ui().showUI('205');
  // The precision of 1 accepts a difference below 0.05. The popup must be about half faded here,
  // neither removed nor reset by the window that opened.
  expect(pop.alpha).toBeCloseTo(0.5, 1);
  await game.pass(250);
  expect(pop.parent).toBeNull();
  PopUpManager.instance.showPopUp('902');
  await game.pass(250);
  expect(pop.alpha).toBe(1);
  expect(game.texts()).toContain('reward');
});

test('a popup that opens right after another one lies above both shades', async () => {
  PopUpManager.instance.showPopUp('902');
  await game.pass(100);
  PopUpManager.instance.showPopUp('903');
  // Later children are drawn above earlier ones. The second popup brings a separate shade that
  // lies between the two. It is still there 120 ms after that popup opened and gone after 240 ms,
  // when each popup's own first child must be drawn.
  const [first, shade, second] = Common.instance.popLayer.children;
  expect([first, second].map((pop) => pop instanceof Pop)).toEqual([true, true]);
  await game.pass(120);
  expect(Common.instance.popLayer.children).toEqual([first, shade, second]);
  await game.pass(120);
  expect(Common.instance.popLayer.children).toEqual([first, second]);
  expect([first, second].map(({ children }) => children[0].renderable)).toEqual([true, true]);
});

test('popups that open by themselves come one after the other, and never while a window is open', async () => {
  const manager = PopUpManager.instance;
  const news = new News();
  const shown: string[] = [];
  const showNews = () => {
    shown.push('news');
    news.show();
  };
  ui().showUI('203');
  // `showNews` is queued twice but expected once: the final order is news, nothing, last. The
  // queue waits while a window is open and while the news is on screen, then runs the entries that
  // show nothing straight on.
  for (const show of [showNews, () => shown.push('nothing'), showNews, () => shown.push('last')]) {
    manager.showInTurn(show);
  }
  await game.pass(2000);
  expect(shown).toEqual([]);
  ui().hideAll();
  await game.pass(2000);
  expect(shown).toEqual(['news']);
  news.hide();
  await game.pass(2000);
  // `splice(0)` returns the list and empties it, so the last check sees only what comes after
  // `forgetNews`, which must drop the waiting entry.
  expect(shown.splice(0)).toEqual(['news', 'nothing', 'last']);
  manager.showInTurn(showNews);
  manager.forgetNews();
  await game.pass(2000);
  expect(shown).toEqual([]);
});

test('the back key closes one dialog, window or scene at a time', async () => {
  SceneManager.instance.showScene('5');
  ui().showUI('203');
  note.show();
  const closed = () => [note.left, ui().hasModule('203'), SceneManager.instance.nowSceneId];
  // `hasOtherModule` does more than ask: it closes the topmost view and returns whether there was
  // one. It has to stand before `closed()`, as the elements are evaluated in order and the state
  // must be read after the closing. The rows close the note, then window 203, then scene 5, which
  // gives way to scene 2.
  expect([ui().hasOtherModule(), ...closed()]).toEqual([true, 1, true, '5']);
  expect([ui().hasOtherModule(), ...closed()]).toEqual([true, 1, false, '5']);
  expect([ui().hasOtherModule(), ...closed()]).toEqual([true, 1, false, '2']);
  expect(ui().hasOtherModule()).toBe(false);
  note.show();
  await game.tap('btn');
  expect(note.left).toBe(2);
  PopUpManager.instance.showPopUp('902');
  expect(ui().hasOtherModule()).toBe(true);
  await game.pass(500);
  expect(game.findAll(Pop)).toHaveLength(0);
  expect(ui().hasOtherModule()).toBe(false);
});

test('the back key and a lost connection close all kinds of popups', async () => {
  const popups = [RankPop, RewardTiers, Note].map((Popup) => new Popup());
  // Adds the popups to the stage directly, without a manager, so closing them cannot depend on how
  // they were opened.
  const showAll = () => popups.map((popup) => Stage.instance.addChild(popup));
  const open = () => popups.filter(({ parent }) => parent).length;
  showAll();
  expect(popups.map(() => [ui().hasOtherModule(), open()])).toEqual([2, 1, 0].map((left) => [true, left]));
  showAll();
  game.cut();
  await game.pass(100);
  expect(open()).toBe(0);
});

test('the tutorial covers everything but popups with news', () => {
  const overlay = new Component();
  const news = new News();
  for (const panel of [news, note]) panel.show();
  Dialog.addGuide(overlay);
  // `news` was shown first and would lie lowest by order of opening. It must end up above the
  // overlay, while `note` goes below it.
  expect(Stage.instance.children.slice(-3)).toEqual([note, overlay, news]);
});

test('only one scene is shown at a time, and each is kept for later', async () => {
  const scenes = () => Common.instance.sceneLayer.children;
  const [main] = scenes();
  SceneManager.instance.showScene('5');
  await game.pass(100);
  expect(scenes()).toHaveLength(1);
  expect(scenes()[0]).toBeInstanceOf(Home);
  SceneManager.instance.showLastScene();
  expect(scenes()).toEqual([main]);
  SceneManager.instance.showScene('4');
  expect(scenes()).toEqual([]);
});

test('a fight has its own music', async () => {
  // The spy is set after the game has started, so music from the start is not counted. It also
  // replaces the method, so nothing is played.
  const played = vi.spyOn(SoundManager.instance, 'playBg').mockReturnValue();
  setFeatures([
    feature({ scenes: { [SCENE_ID_WAR]: { view: () => new Home(), topBar: false, bottomBar: false } } }),
    ...features(),
  ]);
  for (const scene of [SCENE_ID_WAR, '5']) {
    SceneManager.instance.showScene(scene);
    await game.pass(100);
  }
  expect(played.mock.calls.flat()).toEqual(['snd1_mp3', 'snd0_mp3']);
});

test('a scene that loads late is not shown if another one was opened meanwhile', async () => {
  const groups = [{ name: '5', keys: 'lost_json' }];
  resources.addConfig({ groups, resources: [{ name: 'lost_json', type: 'json', url: 'lost.json' }] }, 'resource/');
  const [main] = Common.instance.sceneLayer.children;
  SceneManager.instance.showScene('5');
  // Asks for another scene while the file of scene 5 is still loading. When that load ends, it
  // must not replace the scene chosen later.
  SceneManager.instance.showScene('2');
  await game.pass(100);
  expect(Common.instance.sceneLayer.children).toEqual([main]);
  expect(takeErrors()).toHaveLength(1);
  // Asked for again with nothing else in between, scene 5 must appear even though its file is
  // lost.
  SceneManager.instance.showScene('5');
  await game.pass(100);
  expect(Common.instance.sceneLayer.children[0]).toBeInstanceOf(Home);
  takeErrors();
});

test('views follow the height of the screen', () => {
  ui().showUI('203');
  Stage.instance.setScreenSize(640, 1336);
  // Read after the resize, since destructuring copies the numbers. The screen grew by 200 to 1336,
  // and the tab list must end at 1198, which is 138 above the bottom.
  const { height, tabList } = game.find(Heroes);
  expect(height).toBe(1336);
  expect(game.find(Panel).height).toBe(1336);
  expect(tabList.y + tabList.height).toBe(1198);
});

test('views that were hidden while the screen changed fit it when they are shown again', async () => {
  const heights = () =>
    [...walk(Stage.instance)].filter((view) => view instanceof UIComponent).map(({ height }) => height);
  const places = ['231', '105', '210', '5', '6', '2'];
  // Opens each place once at the old height, so that it exists and is hidden when the size
  // changes.
  for (const place of places) await game.open(place);
  await game.open(UI_ID_BACKPACK);
  Stage.instance.setScreenSize(640, 1336);
  for (const place of places) {
    await game.open(place);
    const shown = heights();
    // Forces every shown view to fit again. If the heights change now, the view had not been
    // fitted when it was shown. `place` names the failing one in the message.
    Stage.instance.emit('resize');
    expect(shown, place).toEqual(heights());
  }
});

test('a view that fails to fit the screen does not keep the others from it', () => {
  ui().showUI('203');
  vi.spyOn(game.find(Panel), 'onResizePanel').mockImplementation(() => {
    throw new Error('no room');
  });
  // The dialog is shown after the panel whose resize throws, and must still reach the new height.
  // The error is reported, not swallowed.
  note.show();
  Stage.instance.setScreenSize(640, 1336);
  expect(note.height).toBe(1336);
  expect(takeErrors()).toEqual([expect.stringContaining('no room')]);
});

test('a view calls its display methods each time it is shown, and at every change while it is shown', () => {
  class Purse extends Data.with({ copper: 1, gold: 1 }) {}
  const purse = new Purse();
  const heard: string[] = [];
  class Counter extends skinned(UIPanel, PanelSkin) {
    private unit = '';
    protected override childrenCreated(): void {
      super.childrenCreated();
      // `count` is registered for two fields, yet one showing must call it once. It is passed
      // unbound and reads `this.unit`, so it relies on `display` calling it with the view as
      // `this`.
      this.display(purse, ['copper'], this.count);
      this.display(purse, ['gold'], this.count);
      this.watch(purse, ['gold'], () => heard.push('gold'));
    }
    override show(unit: string): void {
      // Set before `super.show()`, because showing calls the display methods, and `count` needs
      // the new unit by then.
      this.unit = unit;
      super.show();
    }
    private count(): void {
      heard.push(`${purse.copper + purse.gold} ${this.unit}`);
    }
  }
  const counter = new Counter();
  const take = () => heard.splice(0);
  Stage.instance.addChild(counter);
  counter.show('coins');
  expect(take()).toEqual(['2 coins']);
  purse.copper++;
  expect(take()).toEqual(['3 coins']);
  counter.hide();
  purse.gold++;
  expect(take()).toEqual([]);
  Stage.instance.addChild(counter);
  counter.show('pieces');
  // Copper and gold are both 2 by now, which makes 4. The watcher stayed silent at the first
  // showing, but here it reports the change of gold that happened while the view was hidden.
  expect(take()).toEqual(['4 pieces', 'gold']);
});
