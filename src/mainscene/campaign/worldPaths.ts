/**
 * Places of the thirty cities on the map of the world. The middle of a city is `STAND` pixels further right and down.
 */
export const cityPoints: readonly (readonly [x: number, y: number])[] = [
  [572, 493],
  [466, 576],
  [748, 556],
  [946, 606],
  [843, 697],
  [748, 776],
  [883, 891],
  [1201, 324],
  [1033, 390],
  [1262, 439],
  [1165, 591],
  [1436, 827],
  [1312, 742],
  [1193, 797],
  [246, 852],
  [326, 766],
  [465, 686],
  [305, 645],
  [-12, 843],
  [116, 753],
  [248, 546],
  [30, 630],
  [742, 341],
  [963, 253],
  [779, 217],
  [959, 148],
  [453, 251],
  [303, 419],
  [219, 283],
  [0, 353],
];
/** The country of a city. Four countries have seven cities each, and the last one has two. */
export const countryOf = (city: number): number => Math.min(4, Math.floor(city / 7));
export const STAND = 73;
export const WORLD_WIDTH = 1600;
