import { Functions } from '../config/functions';
import { Guides } from '../config/guides';
import { allFromFeatures, fromFeatures, isOpen, tellFeatures } from '../core/feature';
import { Lesson } from '../core/lessons';
import { getLanguage } from '../core/text/LanguageManager';
import { type ButtonId, Buttons, type MainButton } from '../core/ui/places';
import { lacquer } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { group, image, label } from '../engine/kit';
import { guard } from '../engine/report';
import { bundle, type SkinNode } from '../engine/skin';
import { type SceneSign, sceneSign } from '../widgets/SceneSign';
import { follow } from '../widgets/visit';
import type { MainScenePanel } from './MainScenePanel';
import { GuideData } from './tutorial/GuideData';

const BUTTON_DISTANCE = 79;
const BUTTON_SIZE = 84;
const HALF_BUTTON = BUTTON_SIZE / 2;
/** Place of the first button in the row above the bottom bar. */
const ROW_X = 477;
/** Place of the first button in the group that folds out. */
const FOLD_X = 531;
/** Vertical middles of both rows, on a screen of the least height. The tutorial points there. */
const [ROW_Y, FOLD_Y] = [966, 856];

type Place = readonly [id: ButtonId, gate: number, text?: number];
/** The row from right to left, with the functions that open its buttons. */
const row: Place[] = [
  [Buttons.shop, Functions.shop, 1002700 /* 商店 */],
  [Buttons.forge, Functions.furnace, 1003200 /* 炼炉 */],
  [Buttons.beasts, Functions.beasts, 1004000 /* 圣兽 */],
  [Buttons.awakening, Functions.awakening, 1004900 /* 觉醒 */],
  [Buttons.lineUp, Functions.lineUp, 1001200 /* 布阵 */],
  [Buttons.formations, Functions.formations, 1001204 /* 阵法 */],
  [Buttons.weapons, Functions.weapons, 1003100 /* 神兵 */],
];
const fold: Place[] = [
  [Buttons.pets, Functions.pets, 1005700 /* 灵宠 */],
  [Buttons.treasures, Functions.treasures, 1005100 /* 宝物 */],
  [Buttons.lifeStars, Functions.lifeStars, 1003400 /* 命星 */],
];
/** Buttons at the right edge, from above. A tap on one that isn't open yet tells when it opens. */
const column: Place[] = [
  [Buttons.mail, Functions.mail],
  [Buttons.friends, 0],
  [Buttons.chat, 0],
  [Buttons.notice, Functions.notice],
];
const all = [...row, ...fold, ...column];
/** Buttons whose red dots also show on the button that opens the group. */
const behindMore = [Buttons.friends, Buttons.lifeStars, Buttons.treasures, Buttons.pets] as const;

const sign = <N extends string>(name: N, x: number, y: number): SkinNode<Record<N, SceneSign>> =>
  sceneSign(name, { up: `2_json.${name}`, x, y, width: BUTTON_SIZE, height: BUTTON_SIZE });

/** Scale of the buttons at the right edge. They are smaller, to leave attention to the fight. */
const ASIDE = 0.84;
const aside = <N extends string>(name: N, k: number, textId: number) =>
  sceneSign(name, {
    up: `2_json.${name}`,
    textId,
    x: 565,
    y: 420 + 80 * k,
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    scaleX: ASIDE,
    scaleY: ASIDE,
  });

export const columnParts = bundle(
  aside(Buttons.mail, 0, 1011411 /* 邮件 */),
  aside(Buttons.friends, 1, 1011412 /* 好友 */),
  aside(Buttons.chat, 2, 1011413 /* 聊天 */),
  aside(Buttons.notice, 3, 1011414 /* 公告 */),
);

/** Vertical places count from the upper edge of the screen's lower part, which is at 540. */
export const rowParts = bundle(
  sign(Buttons.weapons, 3, 384),
  sign(Buttons.formations, 82, 384),
  sign(Buttons.lineUp, 161, 384),
  sign(Buttons.awakening, 240, 384),
  sign(Buttons.beasts, 319, 384),
  sign(Buttons.forge, 398, 384),
  sign(Buttons.shop, 477, 384),
  sign(Buttons.more, 556, 384),
  group(
    'group',
    { y: 268, visible: false },
    image('img', { source: 'kit_json.lacquer', x: 516, width: 108, height: 100 }),
    sign(Buttons.lifeStars, FOLD_X, 6),
    sign(Buttons.treasures, FOLD_X, 6),
    sign(Buttons.pets, FOLD_X, 6),
  ),
);

/** A blessing that one player has won for everybody. */
export const blessingParts = bundle(
  sceneSign('addPic', {
    up: '2_json.addPic',
    textId: 1011415 /* 祝福 */,
    x: 0,
    y: 452,
    width: BUTTON_SIZE,
    height: BUTTON_SIZE,
    visible: false,
  }),
  lacquer(
    'addGroup',
    { x: 84, y: 452, width: 240, height: 72, visible: false },
    label('addLb', { look: 'note', left: 12, right: 12, top: 0, bottom: 2, verticalAlign: 'middle' }),
  ),
);

/** The buttons around the fight. Features say which buttons there are, and this class places them. */
export class MainButtons {
  private endWords?: () => void;

  constructor(private screen: MainScenePanel) {
    for (const [id, , text] of all) {
      if (text) screen[id].text = getLanguage(text);
      screen[id].on(TAP, () => this.open(id));
    }
    screen[Buttons.more].text = getLanguage(1001006 /* 更多 */);
    screen[Buttons.more].on(TAP, (tap) => {
      tap.stopPropagation();
      this.toggle();
    });
    screen.addPic.on(TAP, (tap) => {
      tap.stopPropagation();
      this.say();
    });
  }

  /** Places the buttons that the player has. */
  setBtns(): void {
    const { screen } = this;
    const guide = GuideData.instance;
    this.layOut(row, ROW_X);
    this.layOut(fold, FOLD_X);
    const shown = fold.filter(([id]) => screen[id].visible).length;
    screen.img.x = FOLD_X - 15 - BUTTON_DISTANCE * Math.max(0, shown - 1);
    screen.img.width = 624 - screen.img.x;
    for (const [id, gate] of column) screen[id].visible = this.stands(id, gate);
    screen.addPic.visible = this.stands('addPic', 0);
    guide.btnPos = ([Buttons.weapons, Buttons.formations, Buttons.awakening, Buttons.beasts] as const).map((id) => [
      screen[id].x + HALF_BUTTON,
      ROW_Y,
    ]);
    guide.btnPos1 = ([Buttons.pets, Buttons.treasures, Buttons.lifeStars] as const).map((id) => [
      screen[id].x + HALF_BUTTON,
      FOLD_Y,
    ]);
  }

  /** Updates all red dots. */
  setNotes(): void {
    const { screen } = this;
    this.setBtns();
    for (const [id] of all) {
      const unread = this.ask(id, 'unread') ?? 0;
      screen[id].count = unread;
      screen[id].note.visible = screen[id].visible && !unread && !!this.ask(id, 'note');
    }
    screen[Buttons.more].note.visible = behindMore.some((id) => screen[id].note.visible);
    this.showCall();
    this.showBargain();
  }

  /**
   * Shows a bubble when a player asks for help in the chat. The bubble belongs to the button on its right, and leads
   * there as well.
   */
  private showCall(): void {
    const { grpTop, [Buttons.chat]: chat } = this.screen;
    const clip = chat.visible && this.ask(Buttons.chat, 'calls') ? 'bosstishi' : '';
    const bubble = UIUtil.showMc(grpTop, clip, { name: 'call', x: chat.x - 20, y: chat.y + 12 });
    if (!bubble || bubble.touchEnabled) return;
    bubble.touchEnabled = true;
    bubble.scale.set(-0.6, 0.6);
    bubble.on(TAP, () => this.open(Buttons.chat));
  }

  /** Closes the group after any tap, and ends the words beside it. */
  close(): void {
    this.screen.group.visible = this.screen.addGroup.visible = false;
    this.endWords?.();
    this.showBargain();
  }

  private open(id: ButtonId): void {
    const { way } = fromFeatures('buttons', id) ?? {};
    if (way) follow(way);
  }

  private layOut(places: Place[], first: number): void {
    let x = first;
    for (const [id, gate] of places) {
      const button = this.screen[id];
      button.x = x;
      button.visible = this.stands(id, gate);
      if (button.visible) x -= BUTTON_DISTANCE;
    }
  }

  private stands(id: ButtonId, gate: number): boolean {
    return isOpen(gate) && allFromFeatures('buttons', id).length > 0 && this.ask(id, 'isShown') !== false;
  }
  private ask<K extends keyof MainButton>(id: ButtonId, what: K) {
    const button = fromFeatures('buttons', id);
    return guard(`${id}.${what}`, () => (button?.[what] as (() => any) | undefined)?.());
  }

  private toggle(): void {
    const { group } = this.screen;
    group.visible = !group.visible;
    this.showBargain();
    for (const lesson of [Guides.pets, Guides.treasures, Guides.lifeStars])
      tellFeatures('guideStep', lesson, 1, Lesson.ends);
  }

  /** Shows an arrow on a button behind which something costs less, or on the button that leads to it. */
  private showBargain(): void {
    const { grpBot, group, [Buttons.more]: more, [Buttons.lifeStars]: lifeStars } = this.screen;
    const clip = lifeStars.visible && this.ask(Buttons.lifeStars, 'bargain') ? 'huodongAdd' : '';
    const place = { name: 'bargain', animation: 'dianji', scale: 0.7 };
    UIUtil.showMc(group, group.visible ? clip : '', { ...place, x: lifeStars.x + 15, y: 24 });
    UIUtil.showMc(grpBot, group.visible ? '' : clip, { ...place, x: more.x + 13, y: more.y + 16 });
  }

  private say(): void {
    const { addGroup, addLb, addPic } = this.screen;
    this.endWords?.();
    const show = () => {
      const words = this.ask('addPic', 'says');
      addLb.text = words;
      addGroup.visible = !!words;
      if (words) return;
      addPic.visible = false;
      this.endWords?.();
    };
    this.endWords = this.screen.tick(show);
    show();
  }
}
