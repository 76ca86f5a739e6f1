import { GOLD } from './brush/colour';
import { filters } from './brush/document';
import { flat, line, solid } from './brush/ink';
import { band, WIDTH } from './brush/light';
import { at, mirrored, over } from './brush/place';
import { lit } from './vista';

/** Size of the podium's picture, which reaches from the header to the list of the ranking. */
export const PODIUM: [width: number, height: number] = [WIDTH, 472];

const step = (x: number, y: number, w: number, color: string) =>
  at(x, y, [
    solid(`M${-w / 2} 0 H${w / 2} V200 H${-w / 2}z`, color, { shade: 8, width: 4 }),
    solid(`M${-w / 2 - 8} -8 H${w / 2 + 8} V10 H${-w / 2 - 8}z`, GOLD, { shade: 4, width: 4 }),
  ]);

const curtain = solid('M320 84 V330 Q300 250 236 210 Q190 160 180 84z', '#8a2020', { shade: 8, width: 3.5 });

/** The podium for the first three of a ranking, between two curtains. */
export const podium = `<svg xmlns="http://www.w3.org/2000/svg" width="${PODIUM[0]}" height="${PODIUM[1]}" viewBox="0 84 ${PODIUM.join(' ')}"><defs>${filters}</defs>${over(
  band(84, PODIUM[1], '#7a2a24', '#a8402c'),
  [60, 580].map((x) => [
    solid(`M${x - 24} 90 H${x + 24} V560 H${x - 24}z`, '#c8442c', { shade: 10, width: 4 }),
    line(`M${x - 24} 150 h48 M${x - 24} 166 h48`, GOLD, 5),
  ]),
  flat('M230 84 H410 L540 560 H100z', '#fff3c0', 0, 'opacity=".2"'),
  at(320, 0, mirrored(curtain)),
  lit(128, 150, 0.8),
  lit(512, 150, 0.8),
  step(128, 412, 172, '#9a3a28'),
  step(512, 436, 172, '#9a3a28'),
  step(320, 368, 196, '#c8442c'),
)}</svg>`;
