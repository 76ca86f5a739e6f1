import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { GAP, moreBelow, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { Button } from '../../engine/button';
import { type Component, closest, TAP, type Touch } from '../../engine/component';
import { type Image, image } from '../../engine/image';
import { group } from '../../engine/kit';
import { type Label, label } from '../../engine/label';
import { column } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { type SkinNode, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { setHero } from '../heroes/heroCells';

/** The usual number of rows in view. */
const MOST_ROWS = 7;
/** With fewer rows than this, the popup doesn't get any lower. */
const LEAST_ROWS = 3;
/** Height of the parts above and below the rows. */
const EDGES_HEIGHT = 84;
/** Height of the line above the rows, if there is one. */
const NOTE_HEIGHT = 30;
/** Height of the buttons below the rows, if there are any. */
const BUTTONS_HEIGHT = 80;
export const PICKER_ROW = { width: 552, height: 114 };
const heightOf = (rows: number): number => rows * (PICKER_ROW.height + GAP) - GAP;

/** A popup with room for `rows` rows. `foot` are the parts below them. */
export const pickerFrame = <const C extends readonly SkinNode<any>[]>(
  itemRenderer: ItemRenderer | undefined,
  textId: number | undefined,
  rows: number,
  ...foot: C
) =>
  popup(
    'panel',
    {
      height: heightOf(rows) + EDGES_HEIGHT + (foot.length && BUTTONS_HEIGHT),
      title: 'title',
      textId,
      close: 'closeBtn',
    },
    scrollList('bar', 'list', {
      x: PADDING,
      y: 48,
      width: PICKER_ROW.width,
      height: heightOf(rows),
      layout: column({ vgap: GAP }),
      itemRenderer,
    }),
    moreBelow('moreMark'),
    ...foot,
  );

/** The skin of a popup with rows to choose from: `skin('…Skin', SCREEN, picker(() => ChooseRoleRender, 1001133))`. */
export const picker = <const C extends readonly SkinNode<any>[]>(
  itemRenderer?: ItemRenderer,
  textId?: number,
  noteId?: number,
  ...foot: C
) =>
  pickerFrame(
    itemRenderer,
    textId,
    MOST_ROWS,
    label('said', { look: 'noteOnPaper', left: 60, right: 60, y: 46, align: 'center', fit: true, textId: noteId }),
    ...foot,
  );

/** A text in the place of a row's button. It tells why the thing can't be chosen. */
export const unfitNote = <N extends string>(name: N, textId: number) =>
  label(name, { look: 'noteOnPaper', x: 392, y: 42, width: 148, align: 'center', fit: true, textId });

/**
 * The part of a row that shows which hero wears the thing. The names are for the whole part, the frame, the portrait
 * and the level.
 */
export const wearer = <W extends string, F extends string, P extends string, L extends string>(
  whole: W,
  frame: F,
  portrait: P,
  level: L,
) =>
  group(
    whole,
    { x: 318, y: 14, touchChildren: false },
    image(frame, { width: 66, height: 66 }),
    image(portrait, { width: 66, height: 66 }),
    label(level, { look: 'count', size: 18, x: -4, y: 66, width: 74, align: 'center', fit: true }),
  );

export function showWearer(whole: Component, hero: HeroVo | undefined): void {
  whole.visible = !!hero;
  if (!hero) return;
  const [frame, portrait, level] = whole.children as unknown as [Image, Image, Label];
  setHero(undefined, frame, hero);
  portrait.source = `${hero.pic}_png`;
  level.text = `lv.${hero.level}`;
}

/**
 * Base of the popups that let players choose one thing. A tap on a row's button chooses that row and closes the popup.
 * `fill` shows the rows, and `choose` gets the `data` of the chosen one.
 */
export abstract class Picker<T> extends skinned(Dialog, skin('PickerSkin', SCREEN, picker())) {
  protected override lift = 90;
  /** The most rows in view. If there are more, an arrow shows it. If there are fewer, the popup is lower. */
  protected mostRows = MOST_ROWS;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.on(TAP, this.picked, this);
  }

  protected abstract choose(row: T): void;

  protected fill(rows: T[]): void {
    this.bar.y = 48 + (this.said.text ? NOTE_HEIGHT : 0);
    this.bar.height = heightOf(Math.min(Math.max(rows.length, LEAST_ROWS), this.mostRows));
    this.panel.height = this.bar.y + this.bar.height + EDGES_HEIGHT - 48;
    this.list.dataProvider = rows;
    this.bar.scrollV = 0;
    this.moreMark.visible = rows.length > this.mostRows;
  }

  private picked({ target }: Touch): void {
    const row = closest(target, Button) && closest(target, ListRenderer);
    if (!row) return;
    this.hide();
    this.choose(row.data as T);
  }
}
