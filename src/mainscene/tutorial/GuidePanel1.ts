import { type Container, Graphics, type PointData, Rectangle } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_HOME, SCENE_ID_MAIN } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { Dialog } from '../../core/ui/Dialog';
import { WayOut } from '../../core/ui/popup';
import { SceneManager } from '../../core/ui/SceneManager';
import { SCREEN } from '../../core/ui/style';
import { UIComponent } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { assign } from '../../engine/assign';
import { type Component, draw, TAP, type Touch } from '../../engine/component';
import { area, group } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { isFaint, meaning, openWindow, partAt, targetOf, visibleFrame } from './aims';
import { FIRST_OF_FUNCTIONS, GuideData } from './GuideData';
import { Hand } from './Hand';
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
/** Seconds for which a line stays. */
const READING_SECONDS = 8;
/** Milliseconds until a popup and its rows no longer move. */
const SETTLING_TIME = 450;
/** How many times the guide checks whether its target has come. */
const MOST_LOOKS = 100;
/** Milliseconds between two of these checks. */
const CHECK_INTERVAL = 100;
const [POINTING, TRACKING] = ['pointing', 'tracking'];
/** Alpha of the shade beside the light, where taps do nothing. */
const SHADE_ALPHA = 0.3;
/** Alpha of that shade just after a tap there. */
const TAPPED_SHADE = 0.6;
/** Milliseconds in which the shade appears. */
const FADING_TIME = 200;
/** Milliseconds in which the shade goes back to normal after a tap. */
const TAPPED_TIME = 900;
/** After so many taps beside the light the player can skip at once, because the light may have lost its target. */
const TAPS_ASTRAY = 4;

/**
 * The part of the tutorial that blocks all but one place. A figure speaks first. After that only taps in the light
 * reach the parts below.
 */
export class GuidePanel1 extends skinned(StoryPanel, GuidePanel1Skin) {
  static get instance(): GuidePanel1 {
    return single(GuidePanel1);
  }

  /** The present step. */
  vo?: GuideVo;
  private dark = new Graphics();
  private hand = new Hand(1);
  private animation?: MovieClip;
  /** Hints how to close popups, which the tutorial has hidden. */
  private readonly shut: WayOut[] = [];
  /** Whether the code is looking for the part below the bands. */
  private isLooking = false;
  /** How often the player has tapped beside the light of this step. */
  private astray = 0;

  constructor() {
    super();
    BindUtil.bindSetter((step) => (step && !step.isHint ? this.play(step) : this.hide()), GuideData.instance, 'step');
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    draw(this.around, this.dark);
    this.around.addChild(this.hand);
    for (const name of bands) this.openBand(this[name]);
    Stage.instance.on(TAP, ({ target }: Touch) => this.accept(target));
  }

  /** Lets a band catch all taps, except on parts that the player may also use. */
  private openBand(band: Component): void {
    const isOn = band.containsPoint.bind(band);
    band.containsPoint = (point) => !this.isLooking && isOn(point) && !this.lets(band.toGlobal(point));
  }
  private lets(at: PointData): boolean {
    this.isLooking = true;
    const part = partAt(at);
    this.isLooking = false;
    return !!part && (isFree(part) || doesToo(part, this.vo));
  }

  /** Ends the step if the player has tapped another part that does the same. */
  private accept(part: Container): void {
    const { step } = GuideData.instance;
    if (step && (step.isHint || this.around.visible) && doesToo(part, step)) GuideData.instance.completeGuide(step);
  }

  play(step: GuideVo): void {
    super.show();
    this.astray = 0;
    this.vo = step;
    this.offerSkip(step);
    this.clear();
    const line = step.animation
      ? undefined
      : StoryDefinition.instance.getVo(step.story_id, GuideData.instance.duihuaNum);
    if (step.animation) this.act(step);
    else if (line) this.say(line);
    else this.showTarget(step);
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
    for (const name of [POINTING, TRACKING]) this.callOff(name);
    for (const exit of this.shut.splice(0)) exit.visible = true;
    if (!this.hasParts) return;
    this.around.visible = false;
    stopTweens(this.dark);
    this.hand.rest();
    this.animation?.destroy();
    this.animation = undefined;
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
    this.animation.useFun(() => GuideData.instance.completeGuide(step));
  }

  /** Shows the light on the step's target. A step without a place leaves the whole screen to the player. */
  private showTarget(step: GuideVo): void {
    const { xy, xy_size, direction } = step;
    expectSpeakers(talksBehind(step));
    if (!xy) return;
    leaveCity(step);
    const target = targetOf(step);
    this.around.visible = true;
    const [width, height] = xy_size.split(';').map(Number);
    const part = new Rectangle(target.x - width / 2, target.y - height / 2, width, height);
    this.shine(part);
    this.hand.visible = this.dark.visible = false;
    const light = (part: Rectangle) => {
      this.hand.visible = this.dark.visible = true;
      this.dark.alpha = 0;
      this.shutWaysOut();
      this.after(HAND_DELAY, () => this.point(part, direction === MIRRORED), POINTING);
    };
    this.whenSeen(target, () => {
      if (!meaning()) light(part);
      else this.after(SETTLING_TIME, () => this.track(light, part), POINTING);
    });
  }

  /**
   * Lets the light follow its target, which may still load or move for long on slow devices. If it doesn't come, the
   * light shines on its usual place.
   */
  private track(light: (part: Rectangle) => void, usual: Rectangle, looks = MOST_LOOKS, before?: Rectangle): void {
    const part = visibleFrame(meaning()?.()) ?? before ?? (looks ? undefined : usual);
    if (part && (part.x !== before?.x || part.y !== before.y)) light(this.shine(part));
    this.after(CHECK_INTERVAL, () => this.track(light, usual, Math.max(0, looks - 1), part), TRACKING);
  }

  private point(part: Rectangle, isMirrored: boolean): void {
    tween(this.dark).to({ alpha: this.shade }, FADING_TIME);
    this.hand.tap(part, isMirrored);
  }

  /** Hides the hints how to close popups, because only taps in the light count. */
  private shutWaysOut(): void {
    const visit = (part: Container) => {
      if (part instanceof WayOut && part.visible) this.shut.push(part);
      else if (part.visible) part.children.forEach(visit);
    };
    visit(Stage.instance);
    for (const exit of this.shut) exit.visible = false;
  }

  /** Waits until players can see the target, as a button may still fade in. */
  private whenSeen(target: PointData, then: () => void, looks = MOST_LOOKS): void {
    if (looks && isFaint(target)) this.after(CHECK_INTERVAL, () => this.whenSeen(target, then, looks - 1), POINTING);
    else then();
  }

  /** Places the light, and the four bands around it that catch all taps. */
  private shine(part: Rectangle): Rectangle {
    const { left, top, right, bottom, width, height } = part;
    const stage = Stage.instance;
    assign(this.bg1, { x: 0, y: 0, width: stage.width, height: top });
    assign(this.bg2, { x: 0, y: top, width: left, height });
    assign(this.bg4, { x: right, y: top, width: stage.width - right, height });
    assign(this.bg5, { x: 0, y: bottom, width: stage.width, height: stage.height - bottom });
    this.dark.clear().rect(0, 0, stage.width, stage.height).fill(0).roundRect(left, top, width, height, 16).cut();
    this.hand.rest();
    this.hand.shine(part);
    return part;
  }

  /** Answers a tap beside the light with a darker shade, so that players notice the light. */
  private darken(): void {
    this.dark.alpha = TAPPED_SHADE;
    stopTweens(this.dark);
    tween(this.dark).to({ alpha: this.shade }, TAPPED_TIME);
  }
  /** Alpha of the shade. There is none over a victory, or over a popup, which has a shade of its own. */
  private get shade(): number {
    const isLit = SceneManager.instance.isFighting || UIManager.instance.hasPopup;
    return isLit ? 0 : SHADE_ALPHA;
  }

  protected goOn(): void {
    GuideData.instance.duihuaNum++;
    if (this.vo) this.play(this.vo);
  }

  /** Players have more time here, because no fight waits and the lines explain the game. */
  protected override patienceFor(): number {
    return READING_SECONDS;
  }

  protected tapped(target: Component): void {
    if (bands.some((name) => target === this[name])) {
      this.darken();
      if (++this.astray >= TAPS_ASTRAY) this.btn.visible = true;
      return;
    }
    RoleData.instance.guidePanelBol = false;
    if (target === this.btn) this.skip();
    else if (this.isTalking) this.goOn();
  }

  private skip(): void {
    const guide = GuideData.instance;
    if (this.vo) guide.comGuideSeries(this.vo.group);
    guide.guideId = 0;
  }
}

/** The talks that come next, in this group and the one after it. */
function talksBehind({ group }: GuideVo): number[] {
  const steps = [group, group + 1].flatMap((one) => Object.values(GuideDefinition.instance.getAll(one)));
  return steps.flatMap(({ state, story_id }) => (state ? [] : story_id));
}

/** The views that a part belongs to, from the innermost outwards. */
function* viewsOf(part: Container): Generator<UIComponent> {
  for (let at: Container | null = part; at; at = at.parent) if (at instanceof UIComponent) yield at;
}
const isIn = (part: Container, whole: unknown): boolean =>
  part === whole || (!!part.parent && isIn(part.parent, whole));

const isFree = (part: Container): boolean =>
  [...viewsOf(part)].some(({ guided }) => guided.free && isIn(part, guided.free()));

/** Whether a tap on this part does what the step asks for, although the step points at another one. */
function doesToo(part: Container, step: GuideVo | undefined): boolean {
  return [...viewsOf(part)].some((view) =>
    Object.entries(view.guided.also ?? {}).some(
      ([name, steps]) =>
        steps.some(([group, number]) => group === step?.group && number === step.step) &&
        isIn(part, view.partNamed(name)),
    ),
  );
}

/** Leads from the city to the main screen, where the story goes on. */
function leaveCity({ group }: GuideVo): void {
  const scenes = SceneManager.instance;
  if (group < FIRST_OF_FUNCTIONS && !openWindow() && scenes.nowSceneId === SCENE_ID_HOME)
    scenes.showScene(SCENE_ID_MAIN);
}
