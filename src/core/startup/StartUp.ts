import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { TAP_FIRST, type Touch } from '../../engine/component';
import { Image } from '../../engine/image';
import { insist } from '../../engine/insist';
import { platform } from '../../engine/platform';
import { report } from '../../engine/report';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { theme } from '../../engine/theme';
import { words } from '../../engine/words';
import { EffectUtil } from '../anim/EffectUtil';
import { Common } from '../Common';
import { SCENE_ID_LOGIN, SCENE_ID_MAIN } from '../constants';
import { features, tellFeatures } from '../feature';
import { hasPlayed, prepareLastSight } from '../lastSight';
import { CommonController, CoreController } from '../net/controllers';
import { Reconnection } from '../net/Reconnection';
import { Waiting } from '../net/Waiting';
import { ErrorCode } from '../text/ErrorCode';
import { getLanguage } from '../text/LanguageManager';
import { LoadManager } from '../ui/LoadManager';
import { UIComponent } from '../ui/UIComponent';
import { getConfig, isTestBuild } from './config';
import { Main } from './Main';
import { SignIn } from './SignIn';

/** Starts the client, from the loaded page to the first step of signing in. */
export class StartUp {
  static get instance(): StartUp {
    return single(StartUp);
  }

  /**
   * Settles when everything that a login needs is loaded or has failed. On one channel, the start waits for the page's
   * call of `login`.
   */
  async start(): Promise<void> {
    const callbacks = globalThis.page?.callbacks ?? {};
    if (Main.VERSION(Main.PF_TOM) && !globalThis.isH5) callbacks.login = () => void this.runGame();
    else await this.runGame();
  }

  private async runGame(): Promise<void> {
    for (const feature of features()) assign(globalThis.page?.callbacks ?? {}, feature.callbacks);
    try {
      const version = globalThis.versionId ?? Math.random();
      // The configuration may name another version. It holds for all files that are loaded after it.
      resources.address = (url) => `${url}?v=${version}${getConfig('versionId') ?? ''}`;
      await this.loadResource();
      if (!globalThis.isIphoneX && globalThis.isOrnPfWidth) Stage.instance.setContentSize(640, 960);
      Main.loginVars.os = Main.isIOS ? 2 : 1;
      this.initGame();
      await this.preload();
    } catch (error) {
      report('start', error);
      Main.startFun('offerRetry');
    }
  }

  /** Loads the looks of all parts and the letters. The first screen can't be laid out without them. */
  private async loadResource(): Promise<void> {
    const root = globalThis.resourceSrc ?? 'resource/';
    console.log('加载路径: ', root);
    await insist(() => resources.loadConfig(`${root}${Main.isSolt ? 'default2' : 'default'}.res.json`, root));
    // These groups load while the client waits for the theme and the letters.
    void resources.load('preload1');
    void resources.load('config_json').then(() => resources.load(tables()));
    const bring = async (key: string) => {
      if (!(await resources.load(key, 'now', { once: true, ahead: true }))) throw new Error(`no ${key}`);
    };
    await insist(() => bring('default_thm_json'));
    assign(theme, resources.get('default_thm_json'));
    // The second font has rare letters. It loads together with the windows.
    const [letters] = theme.font!.split(', ');
    await Promise.all([letters, 'kit_json'].map((key) => insist(() => bring(key))));
  }

  private initGame(): void {
    words.of = getLanguage;
    const stage = Stage.instance;
    const { sceneLayer, uiLayer, popLayer } = Common.instance;
    const handlers = features().flatMap(({ controllers = [] }) => controllers);
    for (const each of [CommonController, CoreController, ...handlers]) void each.instance;
    void Reconnection.instance;
    new Waiting();
    this.initSize();
    for (const layer of [sceneLayer, uiLayer, popLayer]) {
      stage.addChild(layer.pin({ percentWidth: 100, percentHeight: 100 }));
    }
    stage.watchActive((active) => {
      Common.instance.active = active;
    });
    stage.on(TAP_FIRST, ({ global }: Touch) => EffectUtil.showEft('dianji', global.x, global.y));
    stage.on('resize', () => this.initSize());
    if (Main.VERSION(Main.PF_TIK) && !String(Main.loginVars.pf).includes('movin')) platform.watchTilt(warnOfTilt());
    Main.startFun('initGame');
  }

  /** Fits the stage and all views to the screen. */
  private initSize(): void {
    const common = Common.instance;
    const stage = Stage.instance;
    stage.fillWidth(common.minHeight, common.maxHeight);
    common.stageHeight = stage.height;
    common.panelNum = stage.scaleMode === 'fixedWidth' ? stage.height - common.minHeight : 0;
    console.log('Stage size:', stage.width, stage.height);
    UIComponent.fitAll(stage);
  }

  private async preload(): Promise<void> {
    console.log('初始化加载资源...');
    const background = Stage.instance.addChildAt(new Image().pin({ centerY: 0 }), 0);
    background.label = 'GameBg';
    Stage.instance.backdrop = background;
    const areDecoded = insist(() => loadGroup('preload1'));
    // The client needn't wait until the pictures are decoded.
    await Promise.race([areDecoded, resources.load('preload1', 'now', { ahead: true })]);
    console.log('初始化加载完成');
    tellFeatures('configured');
    Main.sendToApp('loadStart');
    const read = insist(() => loadGroup(tables()));
    // Every player needs the login screen, and then the main screen.
    void resources.load(SCENE_ID_LOGIN);
    prepareLastSight();
    void resources.load(['ui', SCENE_ID_MAIN], 'soon', { ahead: true });
    // The first screens cover this picture. Returning players pass them so quickly that it can load last.
    void resources.load('bg1_jpg', hasPlayed() ? 'idle' : 'soon').then(() => {
      background.source = 'bg1_jpg';
    });
    await read;
    Main.sendToApp('loadComplete');
    if (Main.isCWE) Main.startFun('startGame');
    const begin = () => {
      Common.instance.hasInit = true;
      SignIn.instance.startLogin();
    };
    clock.after(100, () => void areDecoded.then(begin, () => {}));
    await areDecoded;
  }
}

const tables = (): string => (isTestBuild() ? 'init1' : 'init');

/** Loads a group that the game needs to start. Throws an error if a file is missing. */
async function loadGroup(name: string): Promise<void> {
  await new Promise<void>((done) => LoadManager.instance.loadGroup(name, done));
  if (!resources.isLoaded(name)) throw new Error(`no ${name}`);
}

/** Reminds players to hold the phone upright when they begin to tilt it, but not too often. */
function warnOfTilt(): (degrees: number) => void {
  let quietUntil = 0;
  return (degrees) => {
    const tilt = Math.abs(degrees);
    if (tilt < 3 || tilt > 8 || clock.now < quietUntil) return;
    quietUntil = clock.now + 5000;
    ErrorCode.addLanguage('保持竖屏，会有更好的游戏体验');
  };
}
