/*
 * Paints one picture of a shop: a wall of planks, two columns of shelves, lamps and an awning.
 * Shelf and lamp return markup already placed in the picture's coordinates, and street stacks it
 * from back to front.
 */
import { inked, line, rect, solid } from '../brush/ink';
import { glow } from '../brush/light';
import { at, list, over } from '../brush/place';
import { type PictureName, pictures } from '../kit/pictures';
import { windowSheet } from '../make';
import { hungLantern } from '../things/yard';

// The shop's shelves below an awning. High screens show more of them.

const WIDTH = 640;
const HEIGHT = 390;
/**
 * Boards centred on 52 and 588 span -42 to 146 and 494 to 682, so their outer ends run off the
 * picture.
 */
const BOARD = 188;

/**
 * Wares sit 52 apart, starting 52 left of the middle, so exactly three are centred on a board.
 */
const shelf = (x: number, y: number, ...wares: PictureName[]) =>
  over(
    solid(`M${x - BOARD / 2} ${y} h${BOARD} v12 h${-BOARD}z`, '#c98a4c', { shade: 3 }),
    wares.map((name, k) => at(x - 52 + k * 52, y - 24, inked(pictures[name]), 0.54)),
  );

const lamp = (x: number) => over(glow(x, 66, 60, '#ffd27a', 0.55), at(x, 36, hungLantern(), 0.72));

/**
 * The awning comes last, to hang over lamps and planks. Its eight panels of 80 fill the width of
 * 640, so a new width needs another count.
 */
const street = over(
  rect(0, 0, WIDTH, HEIGHT, 0, '#7a4226'),
  line(list(9, (k) => `M${k * 80} 0V${HEIGHT}`).join(''), '#5a2c18', 3),
  glow(320, 130, 240, '#ffca7a', 0.4),
  shelf(52, 106, 'book', 'wine', 'growPill'),
  shelf(52, 186, 'redJade', 'recruitOrder', 'woodChest'),
  shelf(52, 266, 'boots', 'drum', 'tonic'),
  shelf(52, 346, 'growPill', 'starStone', 'gift'),
  shelf(588, 106, 'gift', 'starStone', 'book'),
  shelf(588, 186, 'breakPill', 'jadeChest', 'wine'),
  shelf(588, 266, 'greenJade', 'lantern', 'helmet'),
  shelf(588, 346, 'woodChest', 'redJade', 'tonic'),
  lamp(190),
  lamp(450),
  list(8, (k) => solid(`M${k * 80} 0h80V34q-40 28 -80 0z`, k % 2 ? '#fff3d5' : '#3a9a8c', { shade: 5 })),
);

export default [windowSheet('216', { street: { width: WIDTH, height: HEIGHT, body: street } })];
