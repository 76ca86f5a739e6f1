/*
 * Paints the full-height scene for a newly won hero. All colours are mixed from the one colour of
 * the grade, and the light, rings, clouds and floor are placed by the two shared constants, so
 * moving either keeps its parts together. The pieces are joined from back to front, with confetti
 * last, over everything.
 */
import { dark, GOLD, INK, light, mix } from './brush/colour';
import { dot, line, oval, pen, solid } from './brush/ink';
import { band, glow, HEIGHT, rays, WIDTH } from './brush/light';
import { at, list, over, pair } from './brush/place';
import { grades } from './kit/cells';
import { confetto, strewn } from './land/air';
import { cloud, starlight } from './land/sky';

/** Height of the hero's feet, and the middle and radius of the light behind the hero. */
const FOOT = 1010;
/**
 * The outer ring adds 34 to the radius and reaches about 305 from the middle, which still fits
 * half the width.
 */
const HEART = { x: WIDTH / 2, y: 730, r: 270 };

/** The hall in which a new hero appears, in the colour of the grade. Rarer heroes get more confetti. */
export function honour(grade: number): string {
  const color = grades[grade];
  // Dark and bright ends of the grade's colour; the backdrop, the rays and the haze are mixed from
  // these.
  const [night, day] = [mix(color, '#2a1248', 0.68), light(color, 0.5)];
  const { x, y, r } = HEART;
  const haze = { color: mix(day, '#ffffff', 0.45), shade: mix(color, '#ffffff', 0.4) };
  // The clouds open a group that the next entry closes, so these two must stay neighbours. The
  // floor bulges to y 995 in the middle, and its lines start at 1120, below the platform. Confetti
  // begins at grade 5 with 14 pieces and reaches 56 at grade 8; free gives the hero's surroundings
  // to strewn.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">${over(
    band(0, HEIGHT, night, mix(night, color, 0.55), mix(color, day, 0.4), mix(night, color, 0.4)),
    starlight(grade + 2, 50, 700),
    rays(x, y, 1000, day, 0.42, 20),
    glow(x, y, r * 1.7, '#fffbe8', 0.75),
    dot(x, y, r, mix(day, '#fffdf0', 0.7), { width: 0 }),
    [r + 18, r + 34].map(
      (ring, k) => `<circle cx="${x}" cy="${y}" r="${ring}" fill="none" ${pen(k ? 3 : 7, day)} opacity=".8"/>`,
    ),
    pair(264, 0, at(0, FOOT - 20, cloud(4, 110, haze))).replace(/^/, `<g transform="translate(${x} 0)">`),
    '</g>',
    solid(
      `M-10 ${HEIGHT}V${FOOT + 10}Q${x} ${FOOT - 40} 650 ${FOOT + 10}V${HEIGHT}Z`,
      dark(mix(color, '#5a2c3c', 0.5), 0.2),
      { width: 4 },
    ),
    oval(x, FOOT + 30, 262, 56, dark(color, 0.5), pen(4)),
    oval(x, FOOT + 12, 262, 56, color, pen(4)),
    oval(x, FOOT + 12, 218, 43, 'none', pen(4, GOLD)),
    oval(x, FOOT + 12, 170, 30, mix(color, '#ffffff', 0.3)),
    line(list(9, (k) => `M${k * 92 - 50} ${FOOT + 110}L${k * 150 - 280} ${HEIGHT}`).join(''), mix(night, INK, 0.3), 4),
    strewn(grade, Math.max(0, grade - 4) * 14, confetto, {
      from: 140,
      to: 980,
      size: [0.7, 1.3],
      free: [x, y, 190, 260],
    }),
  )}</svg>`;
}
