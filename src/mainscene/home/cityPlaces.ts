import type { BuildingId } from '../../core/ui/places';

/** Place of a building, and the size of its picture. */
interface CityPlace {
  /** The middle of the building's foot on the front layer, on a screen 1136 high. */
  x: number;
  foot: number;
  scale: number;
  /** Pixels of the picture to each side, above the foot and below it. */
  half: number;
  high: number;
  low: number;
}

/** Buildings from the back of the city to its front. */
export const cityPlaces: Record<BuildingId, CityPlace> = {
  copy: { x: 436, foot: 442, scale: 0.9, half: 102, high: 166, low: 20 },
  tower: { x: 262, foot: 446, scale: 0.86, half: 92, high: 258, low: 28 },
  boss: { x: 628, foot: 452, scale: 0.92, half: 112, high: 174, low: 62 },
  crossServer: { x: 882, foot: 462, scale: 0.95, half: 132, high: 150, low: 42 },
  arena: { x: 752, foot: 614, scale: 0.92, half: 104, high: 144, low: 36 },
  quartet: { x: 290, foot: 626, scale: 0.95, half: 108, high: 132, low: 26 },
  siege: { x: 522, foot: 632, scale: 1, half: 146, high: 180, low: 34 },
  expedition: { x: 744, foot: 786, scale: 0.9, half: 120, high: 152, low: 16 },
  medicine: { x: 272, foot: 788, scale: 0.92, half: 108, high: 138, low: 26 },
  boat: { x: 330, foot: 918, scale: 0.86, half: 110, high: 138, low: 38 },
  field: { x: 700, foot: 948, scale: 0.92, half: 136, high: 168, low: 40 },
};

/** The two layers of the city, which move at different speeds. */
export const NEAR_WIDTH = 1080;
export const FAR_WIDTH = 820;
