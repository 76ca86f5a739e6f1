import type { Attribute } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import type { IItemDisplay } from '../../core/hooks';
import { card } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import type { Button } from '../../engine/button';
import type { Image } from '../../engine/image';
import { image, label, richLabel } from '../../engine/kit';
import type { Looks } from '../../engine/label';
import type { RichLabel } from '../../engine/richLabel';
import { bundle, part, skin, skinned, View } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { showHeld } from '../goods/heldCounts';
import { frameOf, iconOf } from '../goods/itemCells';

// Parts of panels that raise something: the present level, the next level, and the price.

const middle = { top: 0, bottom: 2, verticalAlign: 'middle', fit: true } as const;
const next = { source: 'kit_json.next', centerY: 0, width: 28, height: 20 } as const;

const StepLineSkin = skin(
  'StepLineSkin',
  { width: 584, height: 42, touchEnabled: false, touchChildren: false },
  label('now', middle),
  image('arrow', { ...next, centerX: 0 }),
  label('next', middle),
);
/** Pixels for the arrow and the space on both sides. */
const ARROW_ROOM = 28;

/** The present level or value and the next one, in the middle of a panel: `this.level.show('80级', '81级')`. */
export class StepLine extends skinned(View, StepLineSkin) {
  protected override childrenCreated(): void {
    this.setLooks({ look: 'headingOnPaper' }, { look: 'headingOnPaper', color: '#28721a' });
  }

  /** Sets the looks of both texts. */
  setLooks(now: Partial<Looks>, next: Partial<Looks>): void {
    this.now.setLooks(now);
    this.next.setLooks({ align: 'left', ...next });
  }

  /** Without `next`, the present value stands alone. */
  show(now: string | number, next?: string | number): void {
    this.now.text = now;
    this.showNext(next);
  }

  showNext(next?: string | number): void {
    const isLast = next === undefined;
    const half = this.width / 2;
    this.next.text = next;
    this.arrow.visible = !isLast;
    this.now.align = isLast ? 'center' : 'right';
    this.now.width = isLast ? this.width : half - ARROW_ROOM;
    assign(this.next, { x: half + ARROW_ROOM, width: half - ARROW_ROOM });
  }
}
export const stepLine = part(StepLine);

const ValueBoxSkin = skin(
  'ValueBoxSkin',
  { width: 284, height: 44, touchEnabled: false, touchChildren: false },
  card({}),
  label('caption', { look: 'noteOnPaper', x: 14, width: 76, ...middle }),
  label('now', { look: 'onPaper', x: 66, align: 'right', ...middle }),
  image('arrow', { ...next, x: 158, width: 24 }),
  label('next', { look: 'gainOnPaper', right: 14, align: 'right', ...middle }),
);

/** A value and what it will be after the next step: `valueBox('atk', { ...share(2), y: 60, attribute: 'att' })`. */
export class ValueBox extends skinned(View, ValueBoxSkin) {
  /** The key of the attribute that the box names. */
  attribute = '';

  protected override childrenCreated(): void {
    if (this.attribute) this.caption.text = `${AttributeDefinition.instance.getName(this.attribute)}:`;
  }

  show(now: string | number, next?: string | number): void {
    this.now.text = now;
    this.showNext(next);
  }

  /** Shows the next value. Without one, the present value stands at the right end. */
  showNext(next?: string | number): void {
    this.place(next, next === undefined ? 14 : 134, 80);
    this.arrow.visible = next !== undefined;
  }

  /** Shows an additional gain instead of the next value, such as "+14". */
  showGain(now: string | number, gain: string | number): void {
    this.now.text = now;
    this.place(gain, 100, 80);
    this.arrow.visible = false;
  }

  /** Shows an attribute, and its value after the next step. Without an attribute the box is hidden. */
  showAttribute([key, value]: Attribute | [], next?: number): void {
    this.visible = key !== undefined;
    if (key === undefined) return;
    const shown = (value: number) => AttributeDefinition.instance.getValue1(key, value);
    this.caption.text = `${AttributeDefinition.instance.getName(key)}:`;
    this.show(shown(value!), next === undefined ? undefined : shown(next));
  }

  private place(next: string | number | undefined, end: number, width: number): void {
    this.next.text = next;
    this.next.width = width;
    this.now.width = this.width - end - this.now.x;
  }
}
export const valueBox = part<ValueBox, { attribute?: string }>(ValueBox);

/** Place of the amount, from the corner of the cell. */
type CountPlace = { x: number; y: number; width?: number; align?: 'left' | 'center' };

/** A price: a frame, a picture and an amount, each with its name. */
export const costCell = <B extends string, P extends string, C extends string>(
  frame: B,
  picture: P,
  count: C,
  {
    x = 0,
    y = 0,
    size = 64,
    countAt = { x: 72, y: 18 },
  }: { x?: number; y?: number; size?: number; countAt?: CountPlace },
) =>
  bundle(
    image(frame, { x, y, width: size, height: size }),
    image(picture, { x, y, width: size, height: size }),
    richLabel(count, {
      look: 'onPaper',
      width: 130,
      fit: true,
      touchEnabled: false,
      ...countAt,
      x: x + countAt.x,
      y: y + countAt.y,
    }),
  );

/** Fills a cell that `costCell` has made. Returns whether the player has enough for the `buttons`. */
export function showCost(
  item: IItemDisplay,
  [frame, picture, count]: readonly [Image, Image, RichLabel],
  short = false,
  ...buttons: Button[]
): boolean {
  frame.source = frameOf(item.quality);
  picture.source = iconOf(item);
  return showHeld(count, item, [short], buttons);
}

/** Plays an effect over a hero who was just trained. Only the next panel that shows the hero plays it. */
export function celebrateGrowth(): void {
  const role = RoleData.instance;
  if (!role.isUp) return;
  role.isUp = false;
  EffectUtil.showEft('hero_level_up_mc', 320, role.effPosy, { scaleX: 1.8, scaleY: 1.8 });
}
