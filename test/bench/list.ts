/*
 * Times a `List` of 500 cells at 60 scroll positions against a plain pixi.js container with the
 * same rows. Both sides draw with one renderer, so `openScreen` has to finish first: it makes that
 * renderer and loads the resources from which `rowByHand` takes its textures. The cells and rows
 * exist before `compare` begins, so building them isn't measured.
 */
import { Container, NineSliceSprite, Sprite, Text } from 'pixi.js';
import { clock } from '../../src/engine/clock';
import { image } from '../../src/engine/image';
import { column, label } from '../../src/engine/kit';
import { List } from '../../src/engine/list';
import { resources } from '../../src/engine/resources';
import { Scroller } from '../../src/engine/scroller';
import { skin, skinned, View } from '../../src/engine/skin';
import { Stage } from '../../src/engine/stage';
import { compare } from './compare';
import { draw, HEIGHT, openScreen, WIDTH } from './screen';

const ITEM_COUNT = 500;
const ROW_HEIGHT = 112;
const FRAME_COUNT = 60;
const SCROLL_STEP = 23;

const names = Array.from({ length: ITEM_COUNT }, (_, k) => `第${k + 1}件宝物`);
const background = { width: 600, height: 108 };
const icon = { x: 10, y: 6, width: 96, height: 96 };
const name = { x: 124, y: 16 };
const count = { x: 124, y: 60 };
const letters = { fontSize: 26, fill: '#ffffff', stroke: { color: '#1a0f0b', width: 4 } };

const CellSkin = skin(
  'CellSkin',
  { width: 600, height: 108 },
  image({ source: 'kit_json.well', ...background }),
  image({ source: 'kit_json.slot', ...icon }),
  label('nameLb', { ...name, size: 26, color: '#ffffff', stroke: 2, strokeColor: '#1a0f0b' }),
  label('count', { ...count, size: 26, color: '#ffffff', stroke: 2, strokeColor: '#1a0f0b' }),
);

class Cell extends skinned(View, CellSkin) {
  /**
   * The item is only an index: 0 shows the name `第1件宝物` and the count 0.
   */
  set data(k: number) {
    this.nameLb.text = names[k];
    this.count.text = k;
  }
}

/** Time of a frame while a list of cells scrolls. It is compared with the same sprites and texts, placed by hand. */
export async function scrollList(): Promise<number> {
  const renderer = await openScreen();
  const scroller = new Scroller();
  const list = new List();
  Object.assign(scroller, { width: WIDTH, height: HEIGHT, viewport: list });
  // Cells are 108 high, so a gap of 112 - 108 = 4 puts them 112 apart, as in `rowByHand`.
  Object.assign(list, {
    itemRenderer: Cell,
    layout: column({ vgap: ROW_HEIGHT - 108 }),
    dataProvider: names.map((_, k) => k),
  });
  const stage = Stage.instance;
  stage.addChild(scroller);
  // Ticks the clock by hand until the list has a cell for each item. The loop has no other end, so
  // it relies on the list making all 500.
  while (list.cells.length < ITEM_COUNT) clock.tick(16);

  const rows = names.map(rowByHand);
  const byHand = new Container();
  byHand.addChild(...rows);

  // The two lists take turns in every frame, so that other work of the machine slows both.
  let [mine, other] = [0, 0];
  return compare(
    () => {
      // Goes from 0 to 59 * 23 = 1357 in steps of one frame, then jumps back to 0.
      scroller.scrollV = (mine++ % FRAME_COUNT) * SCROLL_STEP;
      clock.tick(16);
      draw(renderer, stage);
    },
    () => {
      byHand.y = -(other++ % FRAME_COUNT) * SCROLL_STEP;
      // Hides rows outside the screen. At the start rows 0 to 10 show, as row 10 lies at 1120 <
      // 1136. Once `byHand.y` is -115, row 0 is hidden.
      for (const row of rows) row.visible = row.y + byHand.y > -ROW_HEIGHT && row.y + byHand.y < HEIGHT;
      draw(renderer, byHand);
    },
    10 * FRAME_COUNT,
  );
}

function rowByHand(text: string, k: number): Container {
  const row = new Container({ y: k * ROW_HEIGHT });
  const texture = (key: string) => resources.get(key);
  row.addChild(
    new NineSliceSprite({ texture: texture('kit_json.well'), ...background }),
    new Sprite({ texture: texture('kit_json.slot'), ...icon }),
    new Text({ text, style: letters, ...name }),
    new Text({ text: k, style: letters, ...count }),
  );
  return row;
}
