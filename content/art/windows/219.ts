import { dark, GOLD, INK, light } from '../brush/colour';
import { dot, inside, line, pen, rect, solid } from '../brush/ink';
import { glow, rays } from '../brush/light';
import { at, over } from '../brush/place';
import { box } from '../brush/shape';
import { grades } from '../kit/cells';
import { starMark, UNREACHED } from '../kit/marks';
import { windowSheet } from '../make';

const star = (color?: string) => ({ width: 34, height: 34, body: starMark(17, 17, 30, color) });

/** The card of a weapon that has gained a star. */
function card(grade: number) {
  const color = grades[grade];
  const [width, height] = [184, 236];
  return {
    width,
    height,
    body: over(
      rect(3, 3, width - 6, height - 6, 16, GOLD, pen(5)),
      rect(13, 13, width - 26, height - 26, 9, dark(color, 0.15), pen(3)),
      inside(
        box(15, 15, width - 30, height - 30, 8),
        rays(width / 2, 100, 190, light(color, 0.5), 0.55, 12),
        glow(width / 2, 100, 96, light(color, 0.7), 0.8),
      ),
      line(`M20 8H${width - 20}`, light(GOLD, 0.7), 3),
      rect(46, 186, 92, 34, 17, '#3a1a12', pen(3)),
    ),
  };
}

export default [
  windowSheet('219', {
    '219_9': star(UNREACHED),
    '219_11': star(),
    '219_12': star('#ff8a3a'),
    '219_8': star('#f25ac0'),
    /** A disc with the number of times that the player has refined a weapon. */
    refined: { width: 28, height: 28, body: dot(14, 14, 12, '#7a4ac0', { width: 3 }) },
    /** An arrow from the old stars to the new ones. */
    img: {
      width: 68,
      height: 64,
      body: at(34, 32, solid('M-30 -11H-2V-28L32 0L-2 28V11H-30Z', '#ffd24a', { shade: 6, width: 5, ink: INK })),
    },
    ...Object.fromEntries([4, 5, 6, 7].map((grade) => [`card${grade}`, card(grade)])),
  }),
];
