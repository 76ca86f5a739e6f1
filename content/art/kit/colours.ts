export { BROWN, CREAM, SOFT } from '../brush/colour';

export const PAPER = '#fbeccb';
export const LACQUER = '#5a2418';
export const RED = '#d94a2e';
export const GREEN = '#4fa63c';
export const BLUE = '#3f86c8';
export const AMBER = '#f0a92e';
export const JADE = '#2f8a80';
export const SUN = '#ffe08a';
export const GAIN = '#7fe04a';
/** Fills bars, such as those of experience and health. */
export const DONE = '#6fc83e';
