import { Picture } from '../../engine/picture';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { fadeScene } from '../anim/motion';
import { Common } from '../Common';
import {
  SCENE_ID_COUNTRY,
  SCENE_ID_HOME,
  SCENE_ID_LOGIN,
  SCENE_ID_MAIN,
  SCENE_ID_WAR,
  UI_ID_BOTTOM_UI,
  UI_ID_TOP_UI,
} from '../constants';
import { fromFeatures } from '../feature';
import { HongDianData } from '../redDots/HongDianData';
import { SoundManager } from '../sound/SoundManager';
import { LoadManager } from './LoadManager';
import type { Scene } from './Scene';
import { UIManager } from './UIManager';

/** Scenes whose code is loaded at the start. The code of all others is loaded together with the windows. */
const early = [SCENE_ID_LOGIN, SCENE_ID_MAIN, SCENE_ID_WAR];

/** Shows one scene at a time, with its bars and its music. */
export class SceneManager {
  static get instance(): SceneManager {
    return single(SceneManager);
  }

  /** Whether no window covers the scene. */
  sceneVisible = true;
  nowSceneId?: string;
  lastSceneId?: string;
  private sceneList = new Map<string, Scene>();
  private nowScene?: Scene;

  constructor() {
    UIManager.instance.ground = this;
  }

  /** Whether the player sees a fight, or its result. */
  get isFighting(): boolean {
    return this.nowSceneId === SCENE_ID_WAR;
  }

  showScene(id: string): void {
    if (early.includes(id)) this.enter(id);
    else LoadManager.instance.loadViews(id, () => this.enter(id));
  }

  private enter(id: string): void {
    UIManager.instance.hideAll();
    if (id !== this.nowSceneId) this.lastSceneId = this.nowSceneId;
    else if (!this.nowScene?.isAnother) return;
    this.nowSceneId = id;
    // The scene also shows pictures that don't belong to its group, such as icons. They may sleep, too.
    const known = this.sceneList.get(id);
    if (resources.hasCome(id)) void resources.load(id);
    if (known) void Picture.wakeIn(known);
    if (this.nowScene?.parent) fadeScene();
    this.hideOtherScene();
    const scene = known ?? fromFeatures('scenes', id)?.view();
    if (!scene) return;
    this.nowScene = scene;
    this.showNowScene();
    if (known) this.attach(id, scene);
    // Another scene may be open when these pictures are loaded.
    else LoadManager.instance.loadGroup(id, () => id === this.nowSceneId && this.attach(id, scene));
  }

  hideScene(id: string): void {
    const scene = this.sceneList.get(id);
    if (!scene) return;
    if (fromFeatures('scenes', id)?.fresh) this.sceneList.delete(id);
    scene.reset();
    scene.removeFromParent();
  }

  hideOtherScene(): void {
    for (const [id, scene] of [...this.sceneList]) if (scene.parent) this.hideScene(id);
  }

  /** Shows the scene again after a window has closed. */
  showNowScene(): void {
    Picture.keep();
    if (this.nowScene) this.nowScene.visible = true;
    if (!this.sceneVisible) HongDianData.instance.refreshSoon();
    this.sceneVisible = true;
  }
  hideNowScene(): void {
    if (this.sceneVisible) Picture.keep(this.nowScene);
    if (this.nowScene) this.nowScene.visible = false;
    this.sceneVisible = false;
  }

  leaveScene(): boolean {
    const isBeside = [SCENE_ID_HOME, SCENE_ID_COUNTRY].includes(this.nowSceneId!);
    if (isBeside) this.showScene(SCENE_ID_MAIN);
    return isBeside;
  }

  /** Returns to the previous scene. After a fight this is the main scene. */
  showLastScene(): void {
    const { lastSceneId } = this;
    this.showScene(!lastSceneId || lastSceneId === SCENE_ID_WAR ? SCENE_ID_MAIN : lastSceneId);
  }

  private attach(id: string, scene: Scene): void {
    this.sceneList.set(id, scene);
    // A picture of the last scene may still fade out above this one.
    Common.instance.sceneLayer.addChildAt(scene, 0);
    this.showUi(id);
    scene.create();
    SoundManager.instance.playBg(id === SCENE_ID_WAR ? 'snd1_mp3' : 'snd0_mp3');
  }

  /** Shows the bars that belong to the scene and hides the others. */
  private showUi(id: string): void {
    const { topBar, bottomBar } = fromFeatures('scenes', id)!;
    const show = (bar: string, shown: boolean) =>
      shown ? UIManager.instance.showUI(bar) : UIManager.instance.hideUI(bar);
    show(UI_ID_BOTTOM_UI, bottomBar);
    show(UI_ID_TOP_UI, typeof topBar === 'function' ? topBar() : topBar);
  }
}
