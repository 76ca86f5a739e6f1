import type { Attribute } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, footPrint, lacquer, leftButton, PADDING, rightButton, scrollList } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, label, list } from '../../engine/kit';
import { row, tile } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { part, skin, skinned, View } from '../../engine/skin';
import { type HeroVo, newHero } from '../../player/hero/HeroVo';
import { RolePic, setHero } from '../../widgets/heroes/heroCells';
import { stepStrip } from '../../widgets/heroes/heroStrip';
import { SingleRoleData } from './SingleRoleData';
import type { HeroEntry } from './SingleRoleVo';

// Parts for the tabs of a profile.

/** Place and size of a tab's content in the profile. */
export const SHEET = { x: PADDING, y: 296, width: 584, height: 680, touchThrough: true } as const;

/** A pale landscape at the foot of a tab. */
export const print = image({ ...footPrint, bottom: 2, alpha: 0.5 });

/** A name with a value, or only a text. */
export type Line = readonly [name: string, value?: string];

const middle = { top: 0, bottom: 2, verticalAlign: 'middle', fit: true } as const;

const SingleLineRenderSkin = skin(
  'SingleLineRenderSkin',
  { width: 189, height: 38, touchEnabled: false, touchChildren: false },
  card({}),
  label('nameLb', { look: 'noteOnPaper', x: 12, width: 98, ...middle }),
  label('value', { look: 'onPaper', size: 20, right: 12, width: 68, align: 'right', ...middle }),
);

class SingleLineRender extends skinned(ListRenderer<Line>, SingleLineRenderSkin) {
  protected refresh(): void {
    const [name, value] = this.data;
    this.nameLb.width = value === undefined ? 165 : 98;
    this.nameLb.text = name;
    this.value.width = this.width - 30 - this.nameLb.textWidth;
    this.value.text = value;
  }
}
/** A line for a main value. It is larger than the others. */
class MainLineRender extends SingleLineRender {
  protected override childrenCreated(): void {
    super.childrenCreated();
    assign(this, { width: 288, height: 46 });
    this.value.setLooks({ size: 24 });
  }
}
/** A list of main values in two columns. */
export const mainLines = <N extends string>(name: N, y: number) =>
  list(name, { y, itemRenderer: () => MainLineRender, layout: tile({ cnum: 2, hgap: 8, vgap: 6 }) });
/** A list of values in three columns. */
export const valueLines = <N extends string>(name: N, y: number) =>
  list(name, { y, itemRenderer: () => SingleLineRender, layout: tile({ cnum: 3, hgap: 8, vgap: 6 }) });

/** Turns attributes into lines with a name and a value. Attributes of 0 are left out. */
export const linesOf = (attributes: readonly Attribute[], sign = ''): Line[] =>
  attributes.filter(([, value]) => value > 0).map((pair) => lineOf(pair, sign));

export function lineOf([key, value]: Attribute, sign = ''): Line {
  const table = AttributeDefinition.instance;
  const name = table.getName(key);
  return [name, sign + table.getNameAtt1(key, value).slice(name.length + 1)];
}

/** Turns a hero of the profile into the kind of record that cells show. */
export function heroOf({ heroInfo }: HeroEntry, place: number): HeroVo {
  const { heroPid: id, heroid, level, star, stage: stages, awakenLv } = heroInfo;
  return Object.assign(newHero(heroid), { id, level, star, stages, awakenLv, teamPos: place });
}

class Head extends RolePic {
  protected override isChosen(): boolean {
    return this.data.id === SingleRoleData.instance.anniuNum;
  }
}

const SingleRoleRenderSkin = skin(
  'SingleRoleRenderSkin',
  { width: 104, height: 130, touchChildren: false },
  part(Head)('head', { x: 3, y: 0 }),
  label('nameLb', { look: 'count', x: 2, y: 103, width: 100, align: 'center', fit: true }),
);

/** A hero in the strip. */
export class SingleRoleRender extends skinned(ListRenderer<HeroVo>, SingleRoleRenderSkin) {
  protected refresh(): void {
    this.head.data = this.data;
    setHero(this.nameLb, undefined, this.data);
    // There is no room for the title of an awakened hero.
    this.nameLb.text = this.data.name;
  }
  mark(chosen: number): void {
    this.head.select.visible = this.data.id === chosen;
  }
}

/** Pixels from one cell of the strip to the next. */
const CELL_DISTANCE = 108;
const CELLS_IN_VIEW = 5;
/** With up to this many cells, the strip has no arrows. */
const CELLS_WITHOUT_ARROWS = 4;

const SingleStripSkin = skin(
  'SingleStripSkin',
  { width: 584, height: 140, touchThrough: true },
  lacquer({ left: 0, right: 0, top: 0, bottom: 0 }),
  scrollList('bar', 'list', { x: 24, y: 6, width: 536, height: 130, layout: row({ hgap: CELL_DISTANCE - 104 }) }),
  leftButton('leftBtn', { x: -12, y: 46, width: 40, height: 40 }),
  rightButton('rightBtn', { x: 556, y: 46, width: 40, height: 40 }),
);

interface Marked extends ListRenderer<{ id: number }> {
  mark(chosen: number): void;
}

/** A strip of heroes or weapons. It emits 'choose' when the player taps one. */
export class SingleStrip extends skinned(View, SingleStripSkin) {
  protected override childrenCreated(): void {
    this.bar.bars = false;
    this.leftBtn.on(TAP, () => this.step(-1));
    this.rightBtn.on(TAP, () => this.step(1));
    this.list.on(TAP, ({ target }: Touch) => {
      const shown = closest(target, ListRenderer<{ id: number }>)?.data;
      const players = SingleRoleData.instance;
      if (!shown || shown.id === players.anniuNum) return;
      players.anniuNum = shown.id;
      this.mark();
      this.emit('choose', shown.id);
    });
  }

  set itemRenderer(renderer: ItemRenderer) {
    this.list.itemRenderer = renderer;
  }

  /** Fills the strip and selects the first one. */
  fill(all: { id: number }[]): void {
    SingleRoleData.instance.anniuNum = all[0]?.id ?? 0;
    this.list.dataProvider = all;
    this.bar.scrollH = 0;
    this.leftBtn.visible = this.rightBtn.visible = all.length > CELLS_WITHOUT_ARROWS;
    this.mark();
  }

  private mark(): void {
    for (const cell of this.list.cells) (cell as unknown as Marked).mark(SingleRoleData.instance.anniuNum);
  }
  private step(by: 1 | -1): void {
    stepStrip(this.bar, by, Math.max(0, this.list.dataProvider.length - CELLS_IN_VIEW), CELL_DISTANCE);
  }
}
export const profileStrip = part<SingleStrip, { itemRenderer: ItemRenderer }>(SingleStrip);

/** Base of the profile's tabs. `update` draws the present profile. */
export abstract class Sheet extends View {
  abstract update(): void;
}
