import type { IItemDisplay } from '../../config/formats/display';
import { DebrisVo } from '../../config/tables/DebrisDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeButton, closeHint, cover, paper, paperInner, ribbonTitle, scrollList } from '../../core/ui/style';
import type { Component } from '../../engine/component';
import type { Image } from '../../engine/image';
import { group, image, label, scroller, tile } from '../../engine/kit';
import type { Label } from '../../engine/label';
import type { List } from '../../engine/list';
import type { Scroller } from '../../engine/scroller';
import { bundle, type SkinNode } from '../../engine/skin';
import { frameOf, type ItemRecord, iconOf, PromptRender, sharedGlow, showGlow } from '../itemCells';
import { ownedOf } from '../owned';
import { Dialog } from './Dialog';

const FRAME = { x: 82, y: 128, width: 90, height: 90 };
/** Of its panel: without contents, with a row of them, with more. */
const heights = [543, 751, 811];
/** Entries in a row. */
const ROW = 4;
/** From the arrow that tells of more contents to the panel's foot. */
const ARROW = 118;

/** The looks of a popup that tells of an item: `skin('…', SCREEN, itemSheet(button('btn1', { bottom: 40 })))`. */
export const itemSheet = <const C extends readonly SkinNode<any>[]>(...buttons: C) =>
  bundle(
    cover(),
    group(
      'panel',
      { width: 640, centerY: 0 },
      paper({ width: 560, top: 0, bottom: 0 }),
      ribbonTitle('tetle', { y: 16, width: 380 }),
      image('itembg', FRAME),
      image('pic', FRAME),
      image('pic1', { source: 'ui_json.chip', x: 85, y: 131 }),
      label('lb0', { look: 'headingOnPaper', x: 194, y: 134, width: 366, fit: true }),
      label('lb1', { look: 'noteOnPaper', x: 194, y: 178, width: 366, fit: true }),
      paperInner(
        { y: 240, width: 516, height: 150 },
        scroller(
          'introBar',
          { x: 16, y: 12, width: 484, height: 126, horizontal: false },
          label('lb2', { look: 'onPaper', width: 484, lineSpacing: 4 }),
        ),
      ),
      image('line', { source: 'kit_json.divider', centerX: 0, y: 396 }),
      scrollList('bar', 'list', {
        x: 88,
        y: 416,
        width: 464,
        itemRenderer: () => PromptRender,
        layout: tile({ cnum: ROW, hgap: 0, vgap: 4 }),
      }),
      image('arrow', { source: 'kit_json.right', angle: 90, centerX: 16, scaleX: 0.6, scaleY: 0.6 }),
      closeButton('btn3', { x: 556, y: -14 }),
      closeHint('lb3'),
      ...buttons,
    ),
  );

/** Base of the popups that tell of an item: what it is, how many the player has, what is in it. */
export abstract class ItemSheet extends Dialog {
  declare readonly panel: Component;
  declare readonly tetle: Label;
  declare readonly itembg: Image;
  declare readonly pic: Image;
  declare readonly pic1: Image;
  declare readonly lb0: Label;
  declare readonly lb1: Label;
  declare readonly lb2: Label;
  declare readonly introBar: Scroller;
  declare readonly line: Image;
  declare readonly bar: Scroller;
  declare readonly list: List;
  declare readonly arrow: Image;
  declare readonly lb3: Label;
  protected override closeParts = ['btn3'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tetle.text = getLanguage(1001519);
    this.lb3.text = getLanguage(1000160);
  }

  /** `room` is what stands above the buttons and takes height of its own. */
  protected tell(item: ItemRecord, contents?: IItemDisplay[], room = 0): void {
    this.itembg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    this.pic1.visible = item instanceof DebrisVo;
    showGlow(this.panel, { ...sharedGlow, x: 127, y: 173, index: 4 }, item.quality);
    this.lb0.text = item.name;
    this.lb1.text = getLanguage(1001509) + ownedOf(item);
    this.lb2.text = (item as { intro?: string }).intro?.replaceAll('[br]', '\n');
    this.introBar.scrollV = 0;
    const hasContents = !!contents?.length;
    const isLong = hasContents && contents.length > ROW;
    this.line.visible = this.bar.visible = hasContents;
    this.arrow.visible = isLong;
    this.arrow.pin({ bottom: ARROW + room });
    this.panel.height = heights[isLong ? 2 : hasContents ? 1 : 0] + room;
    this.bar.height = isLong ? 230 : 177;
    this.bar.scrollV = 0;
    this.list.dataProvider = contents ?? [];
  }
}
