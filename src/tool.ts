import { type Container, EventBoundary, Sprite } from 'pixi.js';
import { MapBgPanel } from './battle/stage/MapBgPanel';
import { WarUnit } from './battle/stage/WarUnit';
import { WarData } from './battle/WarData';
import { Clip } from './core/anim/Clip';
import { Common } from './core/Common';
import { SCENE_ID_LOGIN, SCENE_ID_MAIN, UI_ID_BOTTOM_UI, UI_ID_TOP_UI } from './core/constants';
import { features, isOpen } from './core/feature';
import { SocketService } from './core/net/SocketService';
import { Dialog } from './core/ui/Dialog';
import { LoadingComponent } from './core/ui/LoadingComponent';
import { LoadManager } from './core/ui/LoadManager';
import { PopUpManager } from './core/ui/PopUpManager';
import { SceneManager } from './core/ui/SceneManager';
import { UIManager } from './core/ui/UIManager';
import { clock } from './engine/clock';
import { Image } from './engine/image';
import { Picture } from './engine/picture';
import { missingSoFar } from './engine/report';
import { resources } from './engine/resources';
import { findPart, smallTexts, unevenTexts } from './engine/sight';
import { Stage } from './engine/stage';
import { startGame } from './login/connect';
import { LoginData } from './login/LoginData';
import { GuajiXQPanel } from './mainscene/campaign/GuajiXQPanel';
import { MainScenePanel } from './mainscene/MainScenePanel';
import type { TabWindow } from './widgets/events/TabWindow';
import type { Module } from './widgets/Module';
import { ShownTab } from './widgets/TabRender';

// Functions for programs that try out the game. The page loads them only if its address asks for it.

/** Most milliseconds to wait for an answer. */
const MOST_WAIT = 3000;

/** The functions that tests and the browser run use. */
export const createTool = (): NonNullable<Window['game']> => ({
  ready,
  open,
  tabs,
  placeOf(part) {
    const stage = Stage.instance;
    const { x, y } = findPart(part, (at) => new EventBoundary(stage).hitTest(at.x, at.y));
    // The page has bars beside a canvas that doesn't fill it.
    const { left, top } = document.querySelector('canvas')!.getBoundingClientRect();
    return { x: left + x * stage.zoom, y: top + y * stage.zoom };
  },
  oddTexts: () => [...smallTexts(Stage.instance), ...unevenTexts(Stage.instance)],
  settle,
  ids: () => [...new Set((['scenes', 'windows', 'actions', 'popups'] as const).flatMap(idsOf))],
  files() {
    const files = [...resources.needed];
    resources.needed.clear();
    return files;
  },
  problems: problemsSince(new Set()),
});

async function ready(): Promise<number> {
  const scene = SceneManager.instance;
  await until(() => scene.nowSceneId === SCENE_ID_MAIN || (scene.nowSceneId === SCENE_ID_LOGIN && isQuiet()), 2);
  if (scene.nowSceneId === SCENE_ID_LOGIN && LoginData.instance.curVo) startGame();
  let isOver = false;
  const seen = until(() => isOver || isPlayable(), 2);
  const quiet = await until(() => scene.nowSceneId === SCENE_ID_MAIN && isQuiet());
  isOver = true;
  return Math.min(await seen, quiet);
}

async function open(place: string): Promise<number> {
  const scenes = idsOf('scenes');
  // The fight on the main screen would go on behind a window and load its own figures.
  const war = WarData.instance;
  war.pause = !scenes.includes(place);
  if (war.pause) await settle();
  else war.pauseChange++;
  resources.needed.clear();
  const began = performance.now();
  const [id, tab] = /^\d+\.\d+$/.test(place) ? place.split('.') : [place];
  if (tab) ShownTab.instance.curIdx = Number(tab);
  UIManager.instance.defList();
  UIManager.instance.hideAll();
  // This also closes questions, which otherwise stay until they are answered.
  for (const panel of [...Stage.instance.children]) if (panel instanceof Dialog) panel.removeFromParent();
  if (scenes.includes(id)) SceneManager.instance.showScene(id);
  else if (idsOf('windows').includes(id) || idsOf('actions').includes(id)) UIManager.instance.showUI(id);
  else PopUpManager.instance.showPopUp(id);
  return (await settle()) - began;
}

/** Ids of the other tabs in the open window. */
function tabs(): string[] {
  const shown = Common.instance.uiLayer.children.findLast(isModule);
  const id = idsOf('windows').find((id) => shown && UIManager.instance.windowOf(id) === shown);
  if (!shown || !id) return [];
  // In windows of events, the tabs are in a list of their own.
  const events = 'tabs' in shown ? (shown as TabWindow).tabs.dataProvider.source : [];
  const tabs = shown.tabList.visible ? (shown.dataList ?? []).filter(({ txt, fun }) => txt && isOpen(fun)) : events;
  return tabs.filter(({ idx }) => idx > 0).map(({ idx }) => `${id}.${idx}`);
}

/** Returns a function that reports each problem only once. */
const problemsSince = (reported: Set<string>) => async (): Promise<string[]> => {
  // Requests that were sent a moment ago may still get their answers.
  const start = clock.now;
  const net = SocketService.instance;
  await until(() => net.unanswered.length === 0 || clock.now - start > MOST_WAIT, 1);
  const unanswered = net.unanswered.map((id) => `no answer to request ${id}`);
  const problems = [...missingSoFar(), ...unanswered].filter((line) => !reported.has(line));
  for (const line of problems) reported.add(line);
  return problems;
};

// `instanceof` would need the code of windows, which may not be loaded yet.
const isModule = (window: object): window is Module => 'dataList' in window;

const idsOf = (table: 'scenes' | 'windows' | 'actions' | 'popups'): string[] =>
  features().flatMap((feature) => Object.keys(feature[table] ?? {}));

const isQuiet = (): boolean =>
  !resources.isLoading && !LoadManager.instance.isLoading && SocketService.instance.unanswered.length === 0;

/** Whether the player sees the whole main screen with its ground, team, buttons and map, and can tap them. */
function isPlayable(): boolean {
  const stage = Stage.instance;
  if (SceneManager.instance.nowSceneId !== SCENE_ID_MAIN || LoadingComponent.instance.parent || stage.rests())
    return false;
  // A picture of the last scene may still fade out above this one.
  if (Common.instance.sceneLayer.children.some((part) => part instanceof Sprite)) return false;
  const parts = [...shownParts(stage)];
  const team = parts.filter((part) => part instanceof WarUnit && part.vo?.camp === 0);
  const screen = parts.find((part) => part instanceof MainScenePanel);
  const bars = [UI_ID_TOP_UI, UI_ID_BOTTOM_UI].map((id) => UIManager.instance.windowOf(id));
  // The map comes last.
  const map = parts.find((part) => part instanceof GuajiXQPanel);
  if (!team.length || !screen || !map || !bars.every((bar) => bar?.parent)) return false;
  return [MapBgPanel.instance, ...team, screen.grpTop, screen.grpBot, ...bars].every((part) => isWhole(part!));
}

function* shownParts(root: Container): Generator<Container> {
  if (!root.visible || !root.renderable || root.alpha === 0) return;
  yield root;
  for (const child of root.children) yield* shownParts(child);
}

/** Whether a part's own picture isn't loaded or decoded yet. */
function isAwaited(part: Container): boolean {
  if (part instanceof Clip) return part.children.length === 0;
  if (part instanceof Image && part.isAwaited) return true;
  const source = part instanceof Image || part instanceof Sprite ? part.texture.source : undefined;
  return source instanceof Picture && source.sleeps;
}

/** Whether all pictures that a part shows are loaded and decoded. */
const isWhole = (part: Container): boolean => ![...shownParts(part)].some(isAwaited);

function settle(): Promise<number> {
  const start = clock.now;
  return until(() => isQuiet() || clock.now - start > MOST_WAIT);
}

/** Settles when the condition has been true for `long` frames in a row. Returns when it was first true and drawn. */
function until(condition: () => boolean, long = 10): Promise<number> {
  return new Promise((resolve) => {
    let frames = 0;
    let drawn = 0;
    const end = clock.onFrame(() => {
      frames = condition() ? frames + 1 : 0;
      if (frames === 2) drawn ||= performance.now();
      if (frames < long) return;
      end();
      resolve(drawn);
    });
  });
}
