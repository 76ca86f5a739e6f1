/*
 * Shows a total power and up to three headed lists of sums in one popup. `show` turns the lines of
 * each list into texts with `lineOf`, hides the groups that end up empty, stacks the others from
 * top to bottom, and finally fits the panel's height to them.
 */
import type { Attribute } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, filling, GAP, heading, PADDING, powerWell, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { button, group, label, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';

/** A list of sums, with a heading. */
interface Totals {
  /** The heading, or its id. */
  title: string | number;
  /** Attributes, or finished texts. Attributes with the value 0 are left out. */
  lines: readonly (Attribute | string)[];
}

const LINE_SIZE = { width: 272, height: 44 };
/**
 * The literal types let `show` build part names such as `group0` that the skin is known to have.
 * Each number needs its `sums` in the skin, and totals after the third aren't shown.
 */
const GROUPS = [0, 1, 2] as const;

const TotalLineSkin = skin(
  'TotalLineSkin',
  { ...LINE_SIZE, touchEnabled: false, touchChildren: false },
  card({}),
  label('text', {
    look: 'onPaper',
    ...filling(12),
  }),
);
class TotalLine extends skinned(ListRenderer<string>, TotalLineSkin) {
  protected refresh(): void {
    this.text.text = this.data;
  }
}

const sums = <K extends 0 | 1 | 2>(k: K) =>
  group(
    `group${k}`,
    { width: 584 },
    heading(`tetle${k}`, { y: 0, width: 360 }),
    list(`list${k}`, {
      x: PADDING,
      y: 42,
      layout: tile({ cnum: 2, hgap: GAP, vgap: GAP }),
      itemRenderer: () => TotalLine,
    }),
  );

const TotalsPopSkin = skin(
  'TotalsPopSkin',
  SCREEN,
  popup(
    'panel',
    { height: 400, title: 'title', close: 'backBtn' },
    powerWell('zdl', { y: 52, width: 220 }),
    bundle(sums(0), sums(1), sums(2)),
    button('btn', { centerX: 0, bottom: 32, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/**
 * Shows what several things give together: `TotalsPop.instance.show(title, power, [{ title: 1003109, lines: attributes
 * }])`.
 */
export class TotalsPop extends skinned(Dialog, TotalsPopSkin) {
  static get instance(): TotalsPop {
    return single(TotalsPop);
  }

  protected override closeParts = ['btn'];
  protected override lift = 60;

  override show(title: string | number, power: number, totals: readonly Totals[]): void {
    super.show();
    this.title.text = getLanguage(title);
    this.zdl.text = powerText(Math.floor(power));
    let y = 108;
    for (const k of GROUPS) {
      // A missing entry in `totals` gives no lines, just like one whose attributes are all 0, so
      // its group is hidden.
      const lines = totals[k]?.lines.flatMap(lineOf) ?? [];
      const group = this[`group${k}`];
      group.visible = lines.length > 0;
      if (!group.visible) continue;
      this[`tetle${k}`].text = getLanguage(totals[k].title);
      this[`list${k}`].dataProvider = lines;
      group.y = y;
      // The 42 is where the list starts within its group. Lines stand in two columns, so 5 lines
      // take 3 rows. Hidden groups skip this step, and the next one moves up into their place.
      y += 42 + Math.ceil(lines.length / 2) * (LINE_SIZE.height + GAP) + GAP;
    }
    // Leaves room for the button under the last group. With no groups at all, the height is 108 +
    // 112 = 220.
    this.panel.height = y + 112;
  }
}

/**
 * Returns an array so that `flatMap` can drop a line: `[]` adds nothing. Values below 0 are left
 * out as well as 0.
 */
const lineOf = (line: Attribute | string): string[] => {
  if (typeof line === 'string') return [line];
  return line[1] > 0 ? [AttributeDefinition.instance.getNameAtt1(...line)] : [];
};
