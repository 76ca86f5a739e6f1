import type { Picture } from '../../tools/pack/sheet';
import { icon, text } from './materials';
import { birds, cloud, dice, disc, hall, landscape, mist, pagoda, pine, range, sky } from './scenery';

// What the player sees before the game begins.

const far = { roof: '#7d8fa8', rim: '#fff0c8', wall: '#c9a58e', window: '#fff3cf' };
const near = { roof: '#2f6a72', rim: '#ffe6a8', wall: '#b5502f', window: '#6b2a1a' };

/** Light that falls through the morning from behind the mountains. */
const rays = Array.from({ length: 11 }, (_, k) => {
  const angle = k * 17 - 85;
  return `<path transform="rotate(${angle} 320 520)" d="M320 520 ${290 - (k % 3) * 9} -420H${350 + (k % 3) * 9}Z" opacity="${k % 2 ? 0.55 : 1}"/>`;
}).join('');

/** Blossom and grass, larger towards the eye. */
function flowers(): string {
  const roll = dice(71);
  const colors = ['#fff4c2', '#ffd0dc', '#ffffff', '#ffe07a'];
  return Array.from({ length: 90 }, (_, k) => {
    const depth = roll() ** 0.8;
    const [x, y, s] = [roll() * 640, 790 + depth * 540, 0.5 + depth * 1.1].map((n) => Math.round(n * 10) / 10);
    const blades = '<path d="M-7 2Q-6 -8 -11 -15Q-3 -9 -3 2ZM-2 2Q0 -12 2 -21Q5 -9 3 2ZM4 2Q7 -8 13 -13Q9 -5 8 2Z"/>';
    const blossom = k % 2 ? `<circle cx="2" cy="-19" r="4.5" fill="${colors[k % 4]}"/>` : '';
    return `<g transform="translate(${x} ${y}) scale(${s})" fill="#3c6d34" opacity=".8">${blades}${blossom}</g>`;
  }).join('');
}

/** The hill on which the heroes wait, with the path that led them up. */
const hill = `<linearGradient id="meadow" x2="0" y2="1"><stop offset="0" stop-color="#d3dc7e"/><stop offset=".22" stop-color="#8fb552"/><stop offset=".55" stop-color="#47793c"/><stop offset="1" stop-color="#16382b"/></linearGradient>
<path d="M-20 846C60 742 170 672 320 664S580 742 660 846V1336H-20Z" fill="url(#meadow)"/><path d="M-20 846C60 742 170 672 320 664S580 742 660 846" fill="none" stroke="#fffbd0" stroke-width="7" opacity=".7"/>
<path d="M296 668H346C372 740 300 800 352 880S300 1010 420 1120 470 1250 560 1336H60C170 1230 290 1160 236 1060S300 940 262 870 320 740 296 668Z" fill="#f6e2a0" opacity=".72" filter="url(#hand)"/>${flowers()}`;

/** Sunrise over the whole world. */
export const morning = landscape(
  sky('#2a6fae', '#5fa9d0', '#b5dde0', '#ffedc0', '#ffd98a', '#ffd98a', '#ffd98a'),
  `<linearGradient id="ray" gradientUnits="userSpaceOnUse" x1="0" y1="520" x2="0" y2="-300"><stop offset="0" stop-color="#fff6d0" stop-opacity=".5"/><stop offset="1" stop-color="#fff6d0" stop-opacity="0"/></linearGradient><g fill="url(#ray)">${rays}</g>`,
  disc(320, 520, 104, '#fffdf0', '#ffe9a8'),
  cloud(86, 250, 0.9, '#ffffff', '#a9cfe0'),
  cloud(566, 170, 0.7, '#fff9ea', '#b9d6de'),
  birds(9, 440, 250, 5, '#4f7f96'),
  range(61, { y: 640, rise: 170, peaks: 5, color: '#9fc0c8', mist: '#fff0cf', lit: '#d9e0cf' }),
  mist(62, 630, '#fff6de', 0.9),
  pagoda(96, 596, 0.7, 5, far),
  range(63, { y: 730, rise: 200, peaks: 3, color: '#6b9f9c', mist: '#f6ecc4', lit: '#a9cdb0' }),
  pagoda(566, 640, 1.1, 7, near),
  hall(70, 700, 0.66, near),
  mist(64, 730, '#fffaf0', 0.95),
  cloud(60, 770, 1.15, '#ffffff', '#cfe0da'),
  cloud(590, 780, 1.2, '#ffffff', '#cfe0da'),
  mist(65, 800, '#ffffff', 0.8),
  hill,
  pine(67, 22, 930, 1.25, '#23523a', '#9cc46a'),
  pine(68, 624, 950, 1.35, '#1f4a36', '#8fbf6a'),
);

/** A word on a small coloured plate. */
const tag = (word: string, paint: string): Picture => ({
  width: 58,
  height: 32,
  body: `<rect x="2" y="2" width="54" height="28" rx="9" fill="url(#${paint})" stroke="url(#gold)" stroke-width="2.5"/>${text(word, 29, 23, 18, { at: 'middle', width: 3 })}`,
});

const mark = (paint: string, path: string): Picture => ({
  width: 44,
  height: 44,
  body: `<circle cx="22" cy="22" r="19" fill="url(#${paint})" stroke="#2a1608" stroke-width="2.5"/><path d="${path}" fill="none" stroke="#fff7e0" stroke-width="5.5" stroke-linecap="round" stroke-linejoin="round"/>`,
});

export const loginPictures: Record<string, Picture> = {
  // States of game servers: in full swing, new, closed.
  load1: tag('火爆', 'main'),
  load2: tag('新服', 'claim'),
  load3: tag('维护', 'steel'),
  // An identity number that can't be, and one that can.
  '104_3': mark('main', 'M15 15 29 29M29 15 15 29'),
  '104_5': mark('claim', 'M13 23 19 29 31 16'),
  /** Opens the age notice. */
  age_12: {
    width: 66,
    height: 78,
    body: `<rect x="2" y="2" width="62" height="74" rx="10" fill="url(#claim)" stroke="url(#gold)" stroke-width="3"/>${text('12+', 33, 40, 29, { at: 'middle' })}${text('适龄提示', 33, 64, 14, { at: 'middle', width: 2.5 })}`,
  },
  login_notice: {
    width: 60,
    height: 60,
    body: `<circle cx="30" cy="30" r="27" fill="url(#pay)" stroke="url(#gold)" stroke-width="3"/>${icon('megaphone', 11, 11, 38)}`,
  },
};
