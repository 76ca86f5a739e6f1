import { image } from '../../engine/kit';
import { each, part, skin, skinned, View } from '../../engine/skin';

const STAR_COUNT = 5;
const STAR_SIZE = 24;
const STAR_DISTANCE = 22;
/** The number of the picture for missing stars. */
const UNLIT_TIER = 6;

const StarRowSkin = skin(
  'StarRowSkin',
  { width: STAR_DISTANCE * (STAR_COUNT - 1) + STAR_SIZE, height: STAR_SIZE, touchEnabled: false },
  each('star', STAR_COUNT, (k) => image({ x: k * STAR_DISTANCE, width: STAR_SIZE, height: STAR_SIZE })),
);

/**
 * The stars of a hero or a piece. Five make a tier, and each tier has its colour. `starRow('stars', { x: 326, y: 260
 * })`
 */
class StarRow extends skinned(View, StarRowSkin) {
  show(count: number): void {
    const tier = Math.floor((count - 1) / STAR_COUNT);
    const lit = count && (count % STAR_COUNT || STAR_COUNT);
    for (let k = 0; k < STAR_COUNT; k++) this[`star${k}`].source = `ui_json.ui_7${k < lit ? tier : UNLIT_TIER}`;
  }
}
export const starRow = part(StarRow);
