import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { setProps, skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';
import { MovieClip } from '../anim/MovieClip';
import { Common } from '../Common';
import { Data } from '../mvc/data';
import { getConfig } from '../startup/config';
import { Main } from '../startup/Main';
import { getLanguage } from '../text/LanguageManager';
import { inMiddle, SCREEN, veil } from './style';
import { UIPanel } from './UIComponent';

/** Progress of the group that was reported last. `update` rises at each step. */
export class LoadingData extends Data.with({ update: 0 }) {
  static get instance(): LoadingData {
    return single(LoadingData);
  }

  override readonly outlivesPlayer = true;
  /** From 0 to 1. */
  progress = 0;

  tell(progress: number): void {
    this.progress = progress;
    Main.startFun('showWay', progress);
    this.update++;
  }
}

/** 0: the first loading, with a picture, a bar and tips. 1: loading during the game. 2: connecting and signing in. */
type LoadingState = 0 | 1 | 2;

/** Id of the first tip's text, and the number of tips. */
const FIRST_TIP = 2000000;
const TIPS = 11;

/** Milliseconds for which the page's own loading picture stays. After that, this screen shows tips to read. */
const TIPS_DELAY = 2500;
/** Pictures that must be loaded before this screen can appear, and the milliseconds between two checks. */
const PICTURES = ['bg1_jpg', 'logo_png', 'kit_json'];
const CHECK_INTERVAL = 100;

const BAR_WIDTH = 504;
const BAR = { x: 68, y: 968 };

const LoadingComponentSkin = skin(
  'LoadingComponentSkin',
  { ...SCREEN, touchThrough: true },
  image('imgBg'),
  inMiddle(
    1136,
    image('logo', { source: 'logo_png', centerX: 0, y: 86 }),
    image('track', {
      source: 'kit_json.track',
      x: BAR.x - 4,
      y: BAR.y - 4,
      width: BAR_WIDTH + 8,
      height: 26,
    }),
    image('bar', { source: 'kit_json.fillGold', ...BAR, width: BAR_WIDTH, height: 18 }),
    label('percent', { look: 'value', centerX: 0, y: BAR.y + 36 }),
    image('noteBg', { source: 'kit_json.pill', x: 40, y: BAR.y + 88, width: 560, height: 44 }),
    label('tip', { look: 'note', x: 56, width: 528, y: BAR.y + 98, align: 'center', fit: true }),
    group('waiting', { ...SCREEN, touchThrough: true }, veil('waitingFor', { y: 554 })),
  ),
);

/** Covers everything while resources are loaded or the client connects. */
export class LoadingComponent extends skinned(UIPanel, LoadingComponentSkin) {
  static get instance(): LoadingComponent {
    return single(LoadingComponent);
  }

  state: LoadingState = 0;
  /** A dialog that must stay above the loading screen. */
  cover?: Component;

  /** The ball that rolls at the end of the bar. */
  private spinner = new MovieClip('zhuanqiu');
  /** When this screen replaces the page's own picture. */
  private dueAt?: number;
  private due = 0;
  /** Seconds for which tips were shown. */
  private tipSeconds = 0;
  /** A running figure. It is made after the first loading, as its files come with that. */
  private runner?: MovieClip;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.grpMid.addChild(this.spinner);
    this.tip.text = firstLoad();
    this.filled = LoadingData.instance.progress;
    this.hear(LoadingData.instance, ['update'], () => this.progressHandler());
  }

  override show(): void {
    const isFirst = this.state === 0;
    if (isFirst && (Main.is_sh || this.isOnPage)) return;
    Stage.instance.addChild(this);
    if (this.cover?.parent) Stage.instance.addChild(this.cover);
    this.y = globalThis.isOrnPfWidth ? -60 : 0;
    super.show();
    for (const part of [this.imgBg, this.logo, this.track, this.bar, this.noteBg, this.tip, this.spinner])
      part.visible = isFirst;
    this.waiting.visible = !isFirst;
    // This picture only belongs to the first loading. It isn't needed, and not loaded, while the client connects.
    if (isFirst) this.imgBg.source = 'bg1_jpg';
    if (!isFirst) this.runner ??= this.waiting.addChild(setProps(new MovieClip('loadMc'), { x: 320, y: 513 }));
    this.waitingFor.text = getConfig(this.state === 1 ? 'lan9' : 'lan10');
    this.progressHandler();
    // The number appears with the next progress.
    this.percent.visible = false;
    if (isFirst) this.showTips();
  }

  override hide(): void {
    clock.cancel(this.due);
    super.hide();
  }

  private get isOnPage(): boolean {
    if (Stage.instance.isSeen || !globalThis.page?.functions.showWay) return false;
    this.dueAt ??= clock.now + TIPS_DELAY;
    clock.cancel(this.due);
    const left = this.dueAt - clock.now;
    if (left <= 0) {
      if (resources.isLoaded(PICTURES)) return false;
      void resources.load(PICTURES, 'now', { once: true, ahead: true });
    }
    this.due = clock.after(Math.max(left, CHECK_INTERVAL), () => this.show());
    return true;
  }

  /** Filled part of the bar, 0 to 1. This also moves the ball and sets the text. */
  get filled(): number {
    return this.bar.width / BAR_WIDTH;
  }
  set filled(part: number) {
    this.bar.width = BAR_WIDTH * part;
    this.spinner.position.set(BAR.x + this.bar.width, BAR.y - 2);
    this.percent.text = `${getConfig('lan9') ?? '游戏加载中'} ${Math.floor(100 * part)}%`;
  }

  private progressHandler(): void {
    if (this.state !== 0) return;
    const { progress } = LoadingData.instance;
    if (Main.VERSION(Main.PF_KAV)) {
      if (progress === 0) Main.startFun('arriveLoadingZeroLog');
      if (progress === 1) Main.startFun('arriveLoadingFinishLog');
    }
    this.percent.visible = true;
    stopTweens(this);
    // The bar grows by a pixel each millisecond. Each group begins with an empty one.
    if (progress <= this.filled) this.filled = progress;
    else tween<{ filled: number }>(this).to({ filled: progress }, BAR_WIDTH * (progress - this.filled));
  }

  /** Shows a new tip every three seconds, as soon as the texts are loaded. */
  private showTips(): void {
    const tip = () => {
      if (this.tipSeconds++ % 3 === 0 && Common.instance.hasInit)
        this.tip.text = getLanguage(FIRST_TIP + Math.floor(TIPS * Math.random()));
    };
    tip();
    this.tick(tip);
  }
}

/** Shows the screen with an empty bar. */
export function showLoading(state: LoadingState): void {
  LoadingData.instance.progress = 0;
  LoadingComponent.instance.state = state;
  LoadingComponent.instance.show();
}

function firstLoad(): string {
  if (globalThis.language === 'zh-TW') return '如果你是第一次加載，文件可能較大，請耐心等候！';
  if (Main.is_ELO) return 'Dung lượng tải lần đầu khá lớn, vui lòng đợi!';
  if (Main.is_nak) return '初めてのデータ読み込みに時間が少々掛かります。しばらくお待ちください！';
  return '如果你是第一次加载，文件可能较大，请耐心等候！';
}
