/*
 * Makes the player's city in two parts: one complete SVG for the wide backdrop, and a table of
 * separate buildings, each a body of 190 by 190. The buildings share small helpers for ground,
 * flags and rocks, and take halls, pagodas, pines and boats from the scenery. All of it is put
 * together once, when the module loads. The backdrop brings its own definitions, while the
 * buildings only refer to paints by id and need those from the sheet that holds them.
 */
import type { Picture } from '../../tools/pack/sheet';
import { icon } from './materials';
import {
  beside,
  boat,
  brushes,
  cloud,
  disc,
  glow,
  ground,
  HEIGHT,
  hall,
  mist,
  pagoda,
  pine,
  range,
  sky,
} from './scenery';

// The player's city: a wide picture that is dragged sideways, and the buildings that stand in it.

/** The city is seen through a window of 640 and moves half as fast as the finger. */
export const HOME_WIDTH = 820;

/**
 * Sets of colours that are handed whole to hall and pagoda. Both buildings of the backdrop use
 * teal, while the medicine, siege, tower and crossServer sites use green, red, blue and violet, so
 * they stand out from the distance.
 */
const roofs = {
  teal: { roof: '#2d5a60', rim: '#f0d292', wall: '#a8482f', window: '#ffdf9a' },
  red: { roof: '#a83222', rim: '#ffd98a', wall: '#e9d3a4', window: '#7a2c18' },
  blue: { roof: '#2f5f9c', rim: '#e6f2ff', wall: '#dfe6ee', window: '#33507a' },
  green: { roof: '#3f7a3a', rim: '#f0e3a0', wall: '#d9b98a', window: '#5a3a1c' },
  violet: { roof: '#5d3a86', rim: '#ffd9ff', wall: '#c9b0d9', window: '#3c2258' },
  dark: { roof: '#3a3440', rim: '#ff9a5c', wall: '#5c4a4a', window: '#ff8a3c' },
};

/**
 * Painted from back to front: sky, ranges, distant buildings, ground, river, roads, bridge, pines.
 * The width leaves 180 to drag beyond the window of 640, which takes 360 of the finger's way. The
 * river runs from -10 to 830, so the ends of its shape lie outside the picture. One road stops at
 * y 880 and goes on at 1010; the bridge from 876 to 1016 closes that gap and overlaps both ends,
 * so it has to come after river and roads. If the river's course changes, move the bridge and the
 * road ends with it.
 */
export const home = `<svg xmlns="http://www.w3.org/2000/svg" width="${HOME_WIDTH}" height="${HEIGHT}"><defs>${brushes}${glow}</defs>
${beside(2, sky('#3f93c9', '#86c9e6', '#d6eff0', '#fbeec6', '#fbeec6', '#fbeec6'))}
${disc(610, 170, 46, '#fffbe0', '#fff3b8')}${cloud(180, 190, 0.95, '#ffffff', '#b9dcea')}${cloud(420, 260, 0.6, '#f4fbff', '#b9dcea')}${cloud(760, 330, 0.7, '#ffffff', '#b9dcea')}
${beside(
  2,
  range(81, { y: 430, rise: 200, peaks: 4, color: '#86b4bf', mist: '#eaf3e2', lit: '#b3d6d4' }),
  mist(82, 440, '#ffffff', 0.7),
  range(83, { y: 500, rise: 120, peaks: 3, color: '#5c9686', mist: '#c9dfb8', lit: '#8abb9c' }),
)}
${pagoda(90, 520, 0.6, 5, roofs.teal)}${hall(700, 520, 0.5, roofs.teal)}
${beside(2, ground(84, { y: 500, far: '#c9d68e', near: '#5b8238', lit: '#f5f0b8', tuft: '#4f7d32' }))}
<path d="M-10 905C160 850 250 960 420 915S690 850 830 930V1010C690 940 560 1010 420 1000S150 945 -10 1000Z" fill="#5fb0d0"/><path d="M-10 905C160 850 250 960 420 915S690 850 830 930" fill="none" stroke="#f2f8e0" stroke-width="7" opacity=".7"/><path d="M60 945H190M330 968H470M610 930H740M200 925H260" stroke="#e6fbff" stroke-width="4" opacity=".6"/>
<path d="M380 560C430 690 330 760 400 880M400 1010C470 1120 360 1210 430 1336M60 720C220 690 260 780 372 770M398 700C520 660 640 760 800 700M20 1150C180 1100 300 1180 410 1150S660 1090 810 1150" fill="none" stroke="#ead9a8" stroke-width="30" stroke-linecap="round" opacity=".85"/>
<path d="M372 876H430V1016H372Z" fill="#a8683a"/><path d="M372 876V1016M430 876V1016" stroke="#5c3020" stroke-width="8"/>
${pine(85, 30, 640, 0.6, '#2e5b3c', '#8fbf6a')}${pine(86, 560, 620, 0.55, '#2e5b3c', '#8fbf6a')}${pine(87, 790, 850, 0.8, '#2e5b3c', '#8fbf6a')}${pine(88, 250, 1120, 0.9, '#2e5b3c', '#8fbf6a')}${pine(89, 600, 1290, 1, '#2e5b3c', '#8fbf6a')}</svg>`;

/**
 * The ground that site draws is centred on x 95 and reaches down to y 186, just inside this
 * square. Its soil covers y 136 to 178, so a body whose foot is near y 150 to 158 seems to stand
 * on it. Bodies are drawn after the ground and aren't clipped here, so they have to keep within
 * the square themselves.
 */
const BASE = { width: 190, height: 190 };
/** A building on its own piece of ground. */
const site = (body: string, soil = '#8fae58'): Picture => ({
  ...BASE,
  body: `<ellipse cx="95" cy="164" rx="90" ry="22" fill="#3c4a20" opacity=".35"/><ellipse cx="95" cy="157" rx="86" ry="21" fill="${soil}"/><ellipse cx="95" cy="154" rx="78" ry="17" fill="#fff7c0" opacity=".25"/>${body}`,
});
/**
 * The point x, y is the foot of the pole, which rises 64. The cloth is 40 wide and 36 high, with a
 * notch that cuts in to x + 32. The icon of 28 starts at x + 4 and so ends right at the notch. For
 * x 28 and y 126, the cloth covers 28 to 68 and 62 to 98. The paint is the bare id of a gradient;
 * the url around it is added here.
 */
const flag = (x: number, y: number, name: string, paint: string): string =>
  `<path d="M${x} ${y}V${y - 64}" stroke="#5c3020" stroke-width="4"/><path d="M${x} ${y - 64}H${x + 40}L${x + 32} ${y - 46} ${x + 40} ${y - 28}H${x}Z" fill="url(#${paint})" stroke="#ffe0a0" stroke-width="2"/>${icon(name, x + 4, y - 60, 28)}`;
/**
 * The rock grows upwards from the middle of its base, so x, y is where it touches the ground. At
 * 95, 158 and scale 1.25 it spans x 20 to 172.5 and its top is at y 28, which still fits a
 * building's square. The pale creases start at the two peaks of the outline and need the same
 * transform, or they would slip off them. Stroke widths grow with the scale too.
 */
const rock = (x: number, y: number, s: number, color: string): string =>
  `<path transform="translate(${x} ${y}) scale(${s})" d="M-60 0-46-48-22-84 2-70 20-104 44-58 62 0Z" fill="${color}" stroke="#2a1608" stroke-width="2"/><path transform="translate(${x} ${y}) scale(${s})" d="M-22-84-34-40-20 0M20-104 8-50 22 0" stroke="#fff" stroke-opacity=".25" stroke-width="5" fill="none"/>`;

/** By the name that the scene's buttons have, without their "Btn". */
export const buildings: Record<string, Picture> = {
  boss: site(
    `${rock(95, 158, 1.25, '#7a5a58')}<path d="M66 158Q66 104 95 104T124 158Z" fill="#1c0f14"/>${icon('dragon-head', 62, 86, 66, 'url(#main)')}`,
    '#a08a6a',
  ),
  medicine: site(
    `${hall(95, 140, 0.66, roofs.green, false)}${icon('herbs-bundle', 18, 122, 40, 'url(#claim)')}${icon('herbs-bundle', 134, 122, 40, 'url(#claim)')}`,
  ),
  copy: site(
    `${rock(95, 156, 1.1, '#6a6390')}<circle cx="95" cy="116" r="37" fill="#241a4a"/>${icon('magic-portal', 57, 78, 76, 'url(#violet)')}`,
    '#9a94b0',
  ),
  boat: site(
    `${boat(98, 138, 0.95, '#7a3f22', '#ffe0a0')}<path d="M70 104V36L126 84 70 92Z" fill="#fff3d5" stroke="#a8482f" stroke-width="4"/>`,
    '#5fb0d0',
  ),
  arena: site(
    `<ellipse cx="95" cy="140" rx="74" ry="24" fill="#a8683a"/><ellipse cx="95" cy="130" rx="74" ry="24" fill="#f0d292" stroke="#8a4a22" stroke-width="4"/><ellipse cx="95" cy="130" rx="52" ry="15" fill="#d94a30" opacity=".75"/>${flag(28, 126, 'crossed-swords', 'main')}${flag(122, 126, 'crossed-swords', 'second')}${icon('trophy', 66, 62, 58, 'url(#goldText)')}`,
  ),
  siege: site(`${hall(95, 150, 0.8, roofs.red)}`, '#d9c48a'),
  quartet: site(
    `<path d="M24 152V84H40V72H56V84H72V72H88V84H102V72H118V84H134V72H150V84H166V152Z" fill="#a89a8a" stroke="#4a3a30" stroke-width="3"/><path d="M74 152V122Q95 98 116 122V152Z" fill="#4a2a1c"/><path d="M30 104H66M124 104H160M34 124H62M128 124H156" stroke="#7a6a5c" stroke-width="4"/>${flag(92, 76, 'siege-tower', 'main')}`,
    '#c9b58a',
  ),
  field: site(
    `${pine(91, 52, 152, 0.55, '#2e5b3c', '#8fbf6a')}${pine(92, 146, 150, 0.5, '#2e5b3c', '#8fbf6a')}${icon('forest-camp', 62, 92, 66, 'url(#pay)')}`,
  ),
  tower: site(pagoda(95, 152, 0.82, 5, roofs.blue), '#b0b8c0'),
  expedition: site(
    `${rock(58, 152, 0.75, '#8a6a58')}${rock(140, 154, 0.7, '#7a5a4c')}${icon('dungeon-gate', 54, 66, 84, 'url(#steel)')}`,
    '#b0a07a',
  ),
  crossServer: site(
    `${hall(95, 150, 0.62, roofs.violet)}<circle cx="95" cy="40" r="28" fill="url(#second)" stroke="url(#gold)" stroke-width="4"/>${icon('world', 73, 18, 44)}`,
    '#b9a8c9',
  ),
};

/**
 * The same definitions that the backdrop embeds, for use with the buildings, which have no SVG
 * element of their own.
 */
export const homePaints = glow;
