/*
 * Draws a chevron pointing down as strokes laid over each other: a dark outline, amber inside it,
 * and a thin yellow highlight one unit higher.
 */
import { windowSheet } from '../make';

/**
 * The second pass gives this outline no width, so it can't cover the amber.
 */
const INK = '#3a1a10';

/** The arrow of the tutorial. It shows that more text follows. */
export default [
  windowSheet('guide', {
    next: {
      width: 44,
      height: 34,
      body: ['M8 10L22 23L36 10', 'M8 9L22 22L36 9']
        .flatMap((way, k) => [
          `<path d="${way}" fill="none" stroke="${INK}" stroke-width="${k ? 0 : 15}" stroke-linecap="round" stroke-linejoin="round"/>`,
          `<path d="${way}" fill="none" stroke="${k ? '#ffe27a' : '#e89a1e'}" stroke-width="${k ? 4 : 9}" stroke-linecap="round" stroke-linejoin="round"/>`,
        ])
        .join(''),
    },
  }),
];
