import { Graphics } from 'pixi.js';
import { MovieClip } from '../../core/anim/MovieClip';
import { SoundManager } from '../../core/sound/SoundManager';
import { getReplaceString } from '../../core/text/LanguageManager';
import { cover } from '../../core/ui/popup';
import { paper, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { type Component, draw, TAP, type Touch } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { bundle, skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { GuideData } from './GuideData';
import { StoryDefinition, type StoryVo } from './tables';

const SCENE_HEIGHT = 1136;
/** Pixels by which the speaker stands higher if the channel covers the lower edge of the screen. */
const LIFT = 140;
const BOX = { y: 874, height: 146 };
const ARROW_Y = 98;
/** Places of the arrow and of the speaker, for each side. */
export const LEFT = { type: 1, arrow: 548, x: 160 };
const RIGHT = { arrow: 73, x: 500 };
/** Speakers stand behind the box, which hides them below the waist. */
const FEET_Y = 980;
const USUAL_SCALE = 1;
/** Most height of a speaker in pixels. Very tall foes are drawn smaller here. */
const MOST_HEIGHT = 560;
/** Place and scale of a speaker whose step names a place. */
const OWN_PLACE = { x: 330, y: 100, scale: 0.9 };
const LINE_SECONDS = 5;
const DIM_ALPHA = 0.6;
const LIT_COLOR = '#e95664';
const MOST_WORDS = 6;

const plate = <I extends string, L extends string>(ribbon: I, name: L, x: number) =>
  bundle(
    image(ribbon, { source: 'kit_json.ribbon', x, y: 840, width: 250, height: 62 }),
    label(name, { look: 'body', size: 24, x: x + 61, y: 848, width: 128, height: 36, align: 'center', fit: true }),
  );

/** The parts of a talk: a dark screen, a box for the words, and a speaker behind it. */
export const story = bundle(
  cover('bg'),
  group(
    'viewgroup',
    { left: 0, right: 0, centerY: 0, height: SCENE_HEIGHT },
    paper(
      BOX,
      richLabel('content', { look: 'onPaper', size: 28, left: 32, right: 32, top: 46, height: 84 }),
      image('jiantou', { source: 'guide_json.next', y: ARROW_Y }),
    ),
    plate('img', 'nameLb', 22),
    plate('img0', 'nameLb0', 368),
  ),
  // This button covers the header's last one, which players don't need during a talk.
  button('btn', { kind: 'second', textId: 1011402 /* 跳过 */, x: 564, y: 16, width: 74, height: 60 }),
);

/** Base of the panels with talks. The next line comes after a tap, or by itself after a while. */
export abstract class StoryPanel extends skinned(UIPanel, skin('StoryPanelSkin', SCREEN, story)) {
  private speaker?: MovieClip;
  /** The area in which the speaker is visible. Luggage would otherwise stand out beside the box. */
  private aboveBox!: Graphics;
  private endTick = () => {};

  constructor() {
    super();
    this.touchThrough = true;
    // Reading sends no request, so taps needn't wait for an answer.
    this.neverRests = true;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bg.alpha = DIM_ALPHA;
    this.aboveBox = draw(this.viewgroup, new Graphics().rect(0, 0, 640, BOX.y + 20).fill(0xffffff));
    if (globalThis.isOrnPfWidth) this.viewgroup.pin({ centerY: -LIFT });
    tween<Image>(this.jiantou)
      .to({ y: ARROW_Y + 6 }, 400)
      .to({ y: ARROW_Y }, 400)
      .forever();
    this.on(TAP, ({ target }: Touch) => this.tapped(target as Component));
  }

  protected abstract tapped(target: Component): void;
  /** Shows the next line, or what follows the last one. */
  protected abstract next(): void;

  /** Whether the speaker is a foe, and looks like one. */
  protected isFoe(_line: StoryVo): boolean {
    return false;
  }

  protected get isTalking(): boolean {
    return this.bg.visible;
  }

  protected say(line: StoryVo): void {
    this.bg.visible = this.viewgroup.visible = true;
    this.speak(line.voice);
    this.place(line);
    const isLeft = line.type === LEFT.type;
    this.img.visible = this.nameLb.visible = isLeft;
    this.img0.visible = this.nameLb0.visible = !isLeft;
    this.nameLb.text = this.nameLb0.text = line.npc_name || RoleData.instance.nickName;
    this.jiantou.x = (isLeft ? LEFT : RIGHT).arrow;
    this.content.markup = textOf(line);
    let left = LINE_SECONDS;
    this.endTick = this.tick(() => {
      if (--left < 0) this.next();
    });
  }

  /** Ends the talk. */
  protected fallSilent(): void {
    this.endTick();
    // Without a talk there is nothing to hide. This also keeps the start from building the panel.
    if (!this.hasParts) return;
    this.bg.visible = this.viewgroup.visible = false;
    this.speaker?.removeFromParent();
  }

  override hide(): void {
    this.fallSilent();
    this.speaker?.destroy();
    this.speaker = undefined;
    this.speak('');
    super.hide();
  }

  private place(line: StoryVo): void {
    const { npc_pic, npc_xy, type, reverse } = line;
    const figure = figureOf(npc_pic);
    if (this.speaker?.res !== figure) {
      this.speaker?.destroy();
      this.speaker = new MovieClip(figure);
      this.speaker.limit(MOST_HEIGHT);
    }
    this.speaker.scowl(this.isFoe(line));
    const [x, y] = npc_xy.split(';').map(Number);
    const scale = npc_xy ? OWN_PLACE.scale : USUAL_SCALE;
    this.speaker.scale.set(reverse === 1 ? -scale : scale, scale);
    if (npc_xy) this.speaker.position.set(x + OWN_PLACE.x, y + OWN_PLACE.y);
    else this.speaker.position.set((type === LEFT.type ? LEFT : RIGHT).x, FEET_Y);
    this.speaker.mask = this.aboveBox;
    this.viewgroup.addChildAt(this.speaker, 0);
  }

  /** Plays a line's voice, in place of the last one. */
  private speak(voice: string): void {
    const guide = GuideData.instance;
    if (guide.soundStr) SoundManager.instance.clearSound(guide.soundStr);
    guide.soundStr = voice && `${voice}_mp3`;
    if (voice) SoundManager.instance.play(guide.soundStr);
  }
}

/** Name of the speaker's figure, in the size of the heroes' window. */
const figureOf = (speaker: string): string => `${speaker}_l`;

/** Loads the next speakers early, so that nobody talks without a figure. */
export function expectSpeakers(dialogues: readonly number[]): void {
  const lines = StoryDefinition.instance.rows.filter(({ story_id }) => dialogues.includes(story_id));
  for (const speaker of new Set(lines.map(({ npc_pic }) => npc_pic))) MovieClip.loadLater(figureOf(speaker));
}

/** The markup of a line, with the words put into their places. */
function textOf({ content, txt_colour }: StoryVo): string {
  const words = txt_colour.split(';');
  const lit = Array.from({ length: MOST_WORDS }, (_, k) => `<font color="${LIT_COLOR}">${words[k] ?? ''}</font>`);
  return getReplaceString(content, ...lit).replaceAll('[br]', '\n');
}
