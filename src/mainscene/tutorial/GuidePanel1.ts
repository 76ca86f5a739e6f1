import { Graphics, type PointData } from 'pixi.js';
import { WarData } from '../../battle/WarData';
import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { SCENE_ID_MAIN } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { Main } from '../../core/startup/Main';
import { Dialog } from '../../core/ui/Dialog';
import { SceneManager } from '../../core/ui/SceneManager';
import { SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { type Component, draw } from '../../engine/component';
import { area, group } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { GuideData, OPENING } from './GuideData';
import { MIRRORED } from './rules';
import { expectSpeakers, StoryPanel, story } from './StoryPanel';
import { GuideDefinition, type GuideVo, StoryDefinition } from './tables';

const bands = ['bg1', 'bg2', 'bg4', 'bg5'] as const;

const GuidePanel1Skin = skin(
  'GuidePanel1Skin',
  SCREEN,
  group('around', { left: 0, right: 0, top: 0, bottom: 0 }, area('bg1'), area('bg2'), area('bg4'), area('bg5')),
  story,
);

/** Milliseconds until the button to skip a group appears, and the last stage without such a button. */
const SKIP_DELAY = 5000;
const NO_SKIP = 6;
const HAND_DELAY = 500;
/** Height of the hand. At the lower edge of the screen it comes from above. */
const HAND_HEIGHT = 150;
const PULSE_TIME = 600;
/** The step of the opening that ends its fight. The main screen follows. */
const FIGHT_OVER = 8;

/** Rims of light around a target: pixels outwards, width, colour and alpha. The inner rim is also visible on paper. */
const rims: [grow: number, stroke: number, color: number, alpha: number][] = [
  [16, 14, 0xffe27a, 0.22],
  [8, 12, 0xffe27a, 0.42],
  [2, 6, 0xffb428, 1],
];
const CORNER_RADIUS = 16;

/** The part of a screen's extra height by which a target moves down, for each value of `screen`. */
const shares = [0, 1, 0.5];

/** Steps that point at buttons of the main screen. `GuideData` knows where these are. */
const buttons: Record<string, ((guide: GuideData) => [x: number, y: number] | undefined) | undefined> = {
  '124_1': ({ btnPos }) => btnPos[0],
  '125_1': ({ btnPos }) => btnPos[1],
  '131_1': ({ btnPos }) => btnPos[2],
  '133_1': ({ btnPos }) => btnPos[3],
  '134_2': ({ btnPos1 }) => btnPos1[0],
  '135_2': ({ btnPos1 }) => btnPos1[1],
  '137_2': ({ btnPos1 }) => btnPos1[2],
};

/** Shows the present step of the tutorial. A figure speaks first. After that, only taps in the light reach the game. */
export class GuidePanel1 extends skinned(StoryPanel, GuidePanel1Skin) {
  static get instance(): GuidePanel1 {
    return single(GuidePanel1);
  }

  /** The present step. */
  vo?: GuideVo;
  private light = new Graphics();
  private hand?: MovieClip;
  private animation?: MovieClip;

  constructor() {
    super();
    BindUtil.bindSetter((step) => (step ? this.play(step) : this.hide()), GuideData.instance, 'step');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    draw(this.around, this.light);
  }

  play(step: GuideVo): void {
    super.show();
    this.vo = step;
    this.offerSkip(step);
    this.clear();
    const line = step.animation
      ? undefined
      : StoryDefinition.instance.getVo(step.story_id, GuideData.instance.duihuaNum);
    if (step.animation) this.act(step);
    else if (line) this.say(line);
    else this.showShoushiBtn(step);
    Dialog.addGuide(this);
    this.tell(true);
  }

  override hide(): void {
    this.clear();
    super.hide();
    this.tell(false);
  }

  private tell(isShown: boolean): void {
    const guide = GuideData.instance;
    guide.isTrue = isShown;
    guide.isTrueupdate++;
    RoleData.instance.passCnt++;
  }

  private clear(): void {
    this.fallSilent();
    if (!this.hasParts) return;
    this.around.visible = false;
    stopTweens(this.light);
    for (const clip of [this.hand, this.animation]) clip?.destroy();
    this.hand = this.animation = undefined;
  }

  /**
   * Lets players skip the group, except at the first stages. The button appears a little after the first step, and at
   * once for the others.
   */
  private offerSkip({ group }: GuideVo): void {
    this.btn.visible = false;
    if (RoleData.instance.dungeonId <= NO_SKIP) return;
    const guide = GuideData.instance;
    if (guide.guideId1 === group) this.btn.visible = true;
    else {
      guide.guideId1 = group;
      this.after(SKIP_DELAY, () => (this.btn.visible = true));
    }
  }

  /** Plays an animation in place of words and light. The step ends with it. */
  private act(step: GuideVo): void {
    const [x = 320, y = Stage.instance.height / 2] = step.xy ? step.xy.split(';').map(Number) : [];
    this.animation = this.addChild(new MovieClip(step.animation));
    this.animation.position.set(x, y);
    this.animation.gotoAndPlay('daiji', 0, 0);
    this.animation.useFun(() => this.acted(step));
  }

  private acted(step: GuideVo): void {
    GuideData.instance.completeGuide(step);
    if (step.group !== OPENING || step.step !== FIGHT_OVER) return;
    assign(WarData.instance, { hangupList: [], notUpdataHangUp: false, report: undefined, pause: false });
    SceneManager.instance.showScene(SCENE_ID_MAIN);
    Main.sendToApp('passPoint_1');
  }

  /** Points at the step's target. A step without a place leaves the whole screen to the player. */
  private showShoushiBtn(step: GuideVo): void {
    const { xy, xy_size, direction } = step;
    expectSpeakers(talksBehind(step));
    if (!xy) return;
    const target = targetOf(step);
    const [width, height] = xy_size.split(';').map(Number);
    this.around.visible = true;
    this.shine(target, width, height);
    this.after(HAND_DELAY, () => {
      this.hand = this.addChild(new MovieClip(direction === MIRRORED ? 'guide_2' : 'guide_1'));
      this.hand.position.copyFrom(target);
      this.hand.scaleY = target.y > Stage.instance.height - HAND_HEIGHT ? -1 : 1;
      this.hand.gotoAndPlay('daiji', 0, 0);
    });
  }

  /** Places the light, and the four bands around it that catch all taps. */
  private shine({ x, y }: PointData, width: number, height: number): void {
    const [left, top, right, bottom] = [x - width / 2, y - height / 2, x + width / 2, y + height / 2];
    const stage = Stage.instance;
    assign(this.bg1, { x: 0, y: 0, width: stage.width, height: top });
    assign(this.bg2, { x: 0, y: top, width: left, height });
    assign(this.bg4, { x: right, y: top, width: stage.width - right, height });
    assign(this.bg5, { x: 0, y: bottom, width: stage.width, height: stage.height - bottom });
    this.light.clear();
    for (const [grow, stroke, color, alpha] of rims) {
      this.light
        .roundRect(left - grow, top - grow, width + 2 * grow, height + 2 * grow, CORNER_RADIUS + grow)
        .stroke({ width: stroke, color, alpha });
    }
    tween(this.light).to({ alpha: 0.55 }, PULSE_TIME).to({ alpha: 1 }, PULSE_TIME).forever();
  }

  protected next(): void {
    GuideData.instance.duihuaNum++;
    if (this.vo) this.play(this.vo);
  }

  protected tapped(target: Component): void {
    if (bands.some((name) => target === this[name])) return;
    RoleData.instance.guidePanelBol = false;
    if (target === this.btn) this.skip();
    else if (this.isTalking) this.next();
  }

  private skip(): void {
    const guide = GuideData.instance;
    if (this.vo) guide.comGuideSeries(this.vo.group);
    guide.guideId = 0;
  }
}

/** The usual place of a step's target. */
function targetOf({ group, step, xy, screen }: GuideVo): PointData {
  const button = buttons[`${group}_${step}`]?.(GuideData.instance);
  const [x, y] = button ?? xy.split(';').map(Number);
  return { x, y: y + Common.instance.panelNum * shares[button ? 1 : screen] };
}

/** The talks that come next, in this group and the one after it. */
function talksBehind({ group }: GuideVo): number[] {
  const steps = [group, group + 1].flatMap((one) => Object.values(GuideDefinition.instance.getAll(one)));
  return steps.flatMap(({ state, story_id }) => (state ? [] : story_id));
}
