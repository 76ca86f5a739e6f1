import { Rectangle } from 'pixi.js';
import { growFromMiddle } from '../../core/anim/motion';
import { Common } from '../../core/Common';
import { SCENE_ID_MAIN } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { ErrorCodeUnit } from '../../core/text/ErrorCodeUnit';
import { Dialog } from '../../core/ui/Dialog';
import { LoadManager } from '../../core/ui/LoadManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { bubble, SCREEN } from '../../core/ui/style';
import { UIComponent, UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { assign } from '../../engine/assign';
import { boxOf, covered } from '../../engine/box';
import { clock } from '../../engine/clock';
import { image, richLabel } from '../../engine/kit';
import { takenPlaces } from '../../engine/sight';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { isFaint, isOff, meaning, meantBy, openWindow, placeNow, targetOf, visibleFrame } from './aims';
import { GuideData, passedWith } from './GuideData';
import { Hand } from './Hand';
import { pointOut } from './lessons';
import { textOf } from './StoryPanel';
import { type GuideVo, StoryDefinition } from './tables';

type Spot = [x: number, y: number];

/** Size of the bubble with the words. */
const WORDS = { width: 316, height: 84 };
const PADDING = 14;
/** The speaker's face, at the tip of the bubble. */
const SPEAKER = { x: -38, y: 66, width: 66, height: 66, touchEnabled: false };
/** Pixels by which the face stands out below the bubble, and on its left. */
const FACE_BELOW = SPEAKER.y + SPEAKER.height - WORDS.height;
const FACE_ASIDE = -SPEAKER.x;
/** Least pixels between the words and the edges of the screen. */
const EDGE = 8;
/** Height of the header, which the words must not cover. */
const HEADER_HEIGHT = 84;
/** Pixels between the words and the part that they are about. */
const GAP = 14;
/** Height of the area with the main screen's lower buttons. Words about them stand above the fight. */
const BUTTONS_HEIGHT = 416;
/**
 * Places in the sky for words about buttons of the main screen: between the icons and the small map, or below one row of
 * icons or two.
 */
const SKY_SPOTS: Spot[] = [
  [112, 112],
  [112, 206],
  [112, 290],
];
/** Additional distances that the words try in windows, so as to cover nothing. */
const DETOURS = Array.from({ length: 16 }, (_, k) => 40 * k);

const GuideHintSkin = skin(
  'GuideHintSkin',
  SCREEN,
  bubble(
    'bubble',
    { ...WORDS, visible: false },
    richLabel('words', {
      look: 'onPaper',
      size: 22,
      x: PADDING,
      y: 8,
      width: WORDS.width - 2 * PADDING,
      height: WORDS.height - 22,
      align: 'center',
      verticalAlign: 'middle',
    }),
    image({ source: 'ui_53', ...SPEAKER }),
    image('speaker', SPEAKER),
  ),
);

const HAND_SCALE = 0.6;
/** Pixels that the hand takes beside the part at which it points. */
const HAND_REACH = 70;
/** Milliseconds between two looks at the screen. */
const CHECK_INTERVAL = 150;
/** Milliseconds until a new screen no longer moves. */
const SETTLING_TIME = 450;
/**
 * Milliseconds within which a new window gets its data from the server. Until then the hand looks for its place again
 * and again, so as not to cover that data.
 */
const ANSWER_TIME = 1500;
/**
 * After this many looks the player has really gone back to the main screen, and isn't just on the way to another
 * window.
 */
const PASSING_CHECKS = 2;
/** Milliseconds for which players can read a line. */
const READING_TIME = 3500;
/** Milliseconds for which the hand points at one thing on the main screen. After that it points at the next fight. */
const POINTING_TIME = 16_000;
/**
 * If a target is missing for so many milliseconds, it won't come back, because the player has already done this step in
 * another way.
 */
const GONE_TIME = 4000;
const GROWING_TIME = 250;

/** The part of the tutorial that blocks nothing: a small hand, and the words of a companion about its target. */
export class GuideHint extends skinned(UIComponent, GuideHintSkin) {
  static get instance(): GuideHint {
    return single(GuideHint);
  }

  private hand?: Hand;
  private beganAt = 0;
  /** Milliseconds for which the player has seen the hint. */
  private seen = 0;
  /** Milliseconds for which there was nothing to point at. */
  private missed = 0;
  /** The popup, window or scene to which the target belongs. */
  private place?: unknown;
  private step?: GuideVo;
  /** The step before, if it has led from one window to another. */
  private before?: { step: GuideVo; place: unknown };
  private target = new Rectangle();
  /** Since when the target stands there. */
  private targetAt = 0;
  /** The step for which the words were placed. */
  private placedFor?: GuideVo;
  private said = '';
  /** For how many looks the player has been back on the main screen. */
  private home = 0;

  constructor() {
    super();
    assign(this, { touchEnabled: false, touchChildren: false, touchThrough: true });
    BindUtil.bindSetter((step) => (step?.isHint ? this.play(step) : this.hide()), GuideData.instance, 'step');
  }

  private play(step: GuideVo): void {
    super.show();
    const { step: last, place } = this;
    this.before = last?.group === step.group && place !== SCENE_ID_MAIN ? { step: last, place } : undefined;
    this.step = step;
    this.beganAt = clock.now;
    this.seen = this.missed = this.home = 0;
    // Groups begin on the main screen, even if something covers it now, or with the result of a fight.
    this.place = step.step === 1 && !SceneManager.instance.isFighting ? SCENE_ID_MAIN : undefined;
    this.hideParts();
    Dialog.addGuide(this);
    this.repeat(CHECK_INTERVAL, () => this.look(step));
  }

  override hide(): void {
    this.hand?.destroy();
    this.hand = undefined;
    GuideData.instance.isPointing = false;
    super.hide();
  }

  private look(step: GuideVo): void {
    if (isTold()) this.bubble.visible = false;
    const isMoving = UIManager.instance.isOpening || LoadManager.instance.isLoading;
    if (isMoving || clock.now < this.beganAt + SETTLING_TIME) return;
    const place = placeNow();
    // News about the last step may still cover the target.
    if (this.place === undefined && aimOf(step)) this.place = place;
    const { place: own = openWindow() ?? SceneManager.instance.nowSceneId } = this;
    this.home = place === SCENE_ID_MAIN && own !== SCENE_ID_MAIN ? this.home + 1 : 0;
    // The target may have gone with what the player has just done.
    const done = place === own ? passedWith(step.group, step.step) : undefined;
    if (this.home > PASSING_CHECKS) {
      GuideData.instance.comeHome();
      pointOut();
    } else if (done) GuideData.instance.completeGuide(undefined, step.group, done);
    else if (place === own && !isFaint(targetOf(step))) this.point(step);
    // The player has closed the window that the last step has opened.
    else if (this.before && this.before.place === place) this.pointAt(aimOf(this.before.step), this.before.step);
    else this.hideParts();
  }

  private point(step: GuideVo): void {
    const target = aimOf(step);
    this.seen += CHECK_INTERVAL;
    this.missed = target ? 0 : this.missed + CHECK_INTERVAL;
    const isSeen = step.step === 1 && this.seen > POINTING_TIME;
    if (this.missed <= GONE_TIME && !isSeen) {
      this.pointAt(target, step);
      return;
    }
    GuideData.instance.stepAside();
    if (step.step > 1) GuideData.instance.passOver(step.group);
    pointOut();
  }

  private pointAt(target: Rectangle | undefined, step: GuideVo): void {
    if (!target) {
      this.hideParts();
      return;
    }
    if (!this.hand?.visible || !isSame(target, this.target)) this.targetAt = clock.now;
    if (clock.now < this.targetAt + ANSWER_TIME) this.showHand(target, step);
    this.target = target;
    this.showWords(step);
  }

  private showHand(target: Rectangle, step: GuideVo): void {
    this.hand ??= this.addChild(new Hand(HAND_SCALE));
    this.hand.visible = GuideData.instance.isPointing = true;
    this.hand.shine(target);
    this.placeWords(target, this.hand.tap(target), step);
  }

  /**
   * Places the words. For buttons of the main screen they stand in the sky. In windows they stand above or below their
   * target, as near as possible without covering anything. Words that can be read stay where they are.
   */
  private placeWords(target: Rectangle, isHandAbove: boolean, step: GuideVo): void {
    const { width, height } = Stage.instance;
    const { bubble } = this;
    const wasShown = bubble.visible;
    const isSaid = wasShown && this.placedFor === step;
    this.placedFor = step;
    bubble.visible = false;
    const taken = [...takenPlaces(), boxOf(target)];
    bubble.visible = wasShown;
    const hidden = ([x, y]: Spot) =>
      covered([x, y, x + WORDS.width, y + WORDS.height], taken) +
      covered([x + SPEAKER.x, y + SPEAKER.y, x, y + SPEAKER.y + SPEAKER.height], taken);
    const isButton = this.place === SCENE_ID_MAIN && target.top > height - BUTTONS_HEIGHT;
    if (isSaid && (isButton || !hidden([bubble.x, bubble.y]))) return;
    const [above, below] = [
      target.top - (isHandAbove ? HAND_REACH : 0),
      target.bottom + (isHandAbove ? 0 : HAND_REACH),
    ];
    const highest = above - GAP - WORDS.height - FACE_BELOW;
    const middle = target.x + (target.width - WORDS.width) / 2;
    const x = Math.min(Math.max(middle, EDGE + FACE_ASIDE), width - WORDS.width - EDGE);
    const beside: Spot[] = DETOURS.flatMap((far) => [[x, highest - far] as Spot, [x, below + GAP + far] as Spot]);
    const isOn = ([, y]: Spot) => y >= HEADER_HEIGHT && y + WORDS.height + FACE_BELOW <= height - EDGE;
    const spots = isButton ? SKY_SPOTS : beside.filter(isOn);
    const costs = spots.map(hidden);
    bubble.position.set(...(spots[costs.indexOf(Math.min(...costs))] ?? SKY_SPOTS[0]));
  }

  /** Shows one line after the other. The last one stays. */
  private showWords({ story_id }: GuideVo): void {
    const lines = StoryDefinition.instance.rows.filter((line) => line.story_id === story_id);
    const line = lines[Math.min(Math.floor(this.seen / READING_TIME), lines.length - 1)];
    const words = line ? `<b>${line.npc_name}：</b>${textOf(line)}` : '';
    this.bubble.visible = !!words && !isTold();
    if (words === this.said) return;
    this.said = this.words.markup = words;
    this.speaker.source = line && `${line.npc_pic}_png`;
    growFromMiddle(this.bubble, 0.6, { ms: GROWING_TIME });
  }

  private hideParts(): void {
    if (this.hand) this.hand.visible = false;
    GuideData.instance.isPointing = false;
    if (this.hasParts) this.bubble.visible = false;
  }
}

/**
 * Whether a card of a victory or a new level, or a toast of the main screen, is in the sky, where the words would cover
 * it.
 */
const isTold = (): boolean =>
  (ErrorCodeUnit.idx > 0 && placeNow() === SCENE_ID_MAIN) ||
  [Common.instance.popLayer, Stage.instance].some(({ children }) =>
    children.some((part) => part instanceof UIPanel && part.touchThrough && part.visible),
  );

/** The frame of the step's target, if players can tap it now. */
function aimOf(step: GuideVo): Rectangle | undefined {
  const means = step.step > 1 ? meaning() : undefined;
  const part = means ? means() : meantBy(step);
  return part && !isOff(part) ? visibleFrame(part) : undefined;
}

const isSame = (a: Rectangle, b: Rectangle): boolean =>
  Math.hypot(a.x - b.x, a.y - b.y, a.width - b.width, a.height - b.height) < 2;
