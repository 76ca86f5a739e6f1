import { image } from '../../engine/kit';
import { each, part, skin, skinned, View } from '../../engine/skin';

const STARS = 5;
const SIZE = 24;
const STAR_DISTANCE = 22;
/** Picture of stars that are not reached yet. */
const UNLIT_TIER = 6;

const StarRowSkin = skin(
  'StarRowSkin',
  { width: STAR_DISTANCE * (STARS - 1) + SIZE, height: SIZE, touchEnabled: false },
  each('star', STARS, (k) => image({ x: k * STAR_DISTANCE, width: SIZE, height: SIZE })),
);

/** Stars of a hero or piece: five make a tier, whose colour they have. `starRow('stars', { x: 326, y: 260 })` */
class StarRow extends skinned(View, StarRowSkin) {
  show(count: number): void {
    const tier = Math.floor((count - 1) / STARS);
    const lit = count && (count % STARS || STARS);
    for (let k = 0; k < STARS; k++) this[`star${k}`].source = `ui_json.ui_7${k < lit ? tier : UNLIT_TIER}`;
  }
}
export const starRow = part(StarRow);
