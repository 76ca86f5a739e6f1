import { grades, vertical } from './materials';
import {
  beside,
  birds,
  brushes,
  cloud,
  disc,
  ground,
  hall,
  landscape,
  lantern,
  mist,
  pagoda,
  pine,
  range,
  sky,
  stars,
  WIDTH,
} from './scenery';

// The large pictures behind scenes and windows.

const dusk = { roof: '#3b1c2c', rim: '#ffb36b', wall: '#5a2a33', window: '#ffd98a' };
const day = { roof: '#2d5a60', rim: '#f0d292', wall: '#a8482f', window: '#5c2717' };

/** First picture of all: dawn over the mountains. */
export const dawn = landscape(
  sky('#2a2350', '#5b3a6e', '#a8566b', '#e88a5a', '#ffd08a', '#ffe3b0', '#ffe3b0'),
  stars(3, 60, 260),
  disc(430, 520, 58, '#fff3cf', '#ffd98a'),
  cloud(120, 330, 0.75, '#d9817a', '#ffc9a0'),
  cloud(520, 250, 0.55, '#8a4d73', '#d98a8a'),
  range(11, { y: 700, rise: 230, peaks: 4, color: '#b0697a', mist: '#ffd9a8', lit: '#e8a088' }),
  mist(12, 720, '#ffe6bf', 0.75),
  range(21, { y: 800, rise: 260, peaks: 3, color: '#7c4262', mist: '#f5b48c', lit: '#c47a74' }),
  pagoda(152, 700, 0.85, 5, dusk),
  mist(22, 830, '#ffd9ae', 0.8),
  birds(5, 270, 420, 5, '#4a2440'),
  hall(452, 905, 0.85, dusk),
  range(33, { y: 985, rise: 150, peaks: 3, color: '#4a2848', mist: '#c9766c', lit: '#8a4a5e' }),
  mist(32, 1010, '#f2a988', 0.55),
  range(41, { y: 1150, rise: 130, peaks: 4, color: '#2b1733', mist: '#5c2c44' }),
  pine(6, 60, 1250, 1.5, '#1b0e22', '#6b3348'),
  pine(8, 596, 1270, 1.25, '#1b0e22', '#6b3348'),
  range(51, { y: 1290, rise: 70, peaks: 3, color: '#150b1a', mist: '#150b1a' }),
);

/** The same morning for screens that are wider than the game: what lies to both sides of it. */
export const wideDawn = `<svg xmlns="http://www.w3.org/2000/svg" width="1920" height="1080" viewBox="0 130 1920 1080"><defs>${brushes}</defs>
${beside(3, sky('#2a2350', '#5b3a6e', '#a8566b', '#e88a5a', '#ffd08a', '#ffe3b0', '#ffe3b0'), stars(3, 60, 330))}
${disc(1390, 520, 62, '#fff3cf', '#ffd98a')}${cloud(330, 350, 1, '#d9817a', '#ffc9a0')}${cloud(1620, 270, 0.8, '#8a4d73', '#d98a8a')}${cloud(820, 260, 0.6, '#8a4d73', '#d98a8a')}
${beside(
  3,
  range(11, { y: 700, rise: 230, peaks: 4, color: '#b0697a', mist: '#ffd9a8', lit: '#e8a088' }),
  mist(12, 720, '#ffe6bf', 0.75),
  range(21, { y: 800, rise: 260, peaks: 3, color: '#7c4262', mist: '#f5b48c', lit: '#c47a74' }),
)}
${pagoda(420, 720, 0.95, 5, dusk)}${hall(1560, 830, 0.9, dusk)}${birds(5, 1180, 400, 6, '#4a2440')}
${beside(
  3,
  mist(22, 830, '#ffd9ae', 0.8),
  range(33, { y: 985, rise: 150, peaks: 3, color: '#4a2848', mist: '#c9766c', lit: '#8a4a5e' }),
  mist(32, 1010, '#f2a988', 0.55),
  range(41, { y: 1150, rise: 130, peaks: 4, color: '#2b1733', mist: '#5c2c44' }),
)}
${pine(6, 120, 1200, 1.5, '#1b0e22', '#6b3348')}${pine(8, 1810, 1210, 1.6, '#1b0e22', '#6b3348')}</svg>`;

/** The main city by day; the upper half is town, the lower half the ground that figures stand on. */
export const town = landscape(
  sky('#4f9fd0', '#8cc9e4', '#c9e9ea', '#f6ecc8', '#f6ecc8', '#f6ecc8'),
  disc(130, 190, 44, '#fffbe0', '#fff3b8'),
  cloud(460, 170, 1, '#ffffff', '#b9dcea'),
  cloud(250, 290, 0.6, '#f4fbff', '#b9dcea'),
  range(17, { y: 470, rise: 190, peaks: 4, color: '#7fb0b8', mist: '#e6efdc', lit: '#a9cfcb' }),
  mist(18, 470, '#ffffff', 0.7),
  range(27, { y: 540, rise: 130, peaks: 3, color: '#5a9183', mist: '#c3d9b4', lit: '#82b296' }),
  pagoda(110, 560, 1.05, 5, day),
  hall(520, 560, 0.75, day),
  hall(320, 585, 1.15, day),
  birds(9, 330, 250, 4, '#3c6a78'),
  '<path d="M0 566H640V600H0Z" fill="#d9c9a0"/><path d="M0 566H640M0 580H640" stroke="#a88a5c" stroke-width="4"/><path d="M20 566V600M100 566V600M180 566V600M460 566V600M540 566V600M620 566V600" stroke="#a88a5c" stroke-width="6"/>',
  ground(19, { y: 596, far: '#c3cf86', near: '#557a35', lit: '#f2eeb0', tuft: '#4d7a30' }),
  '<path d="M268 600H372C400 700 330 790 400 930S380 1200 470 1336H70C110 1180 250 1080 230 930S290 720 268 600Z" fill="#e8d5a0" opacity=".8" filter="url(#hand)"/><path d="M372 604C398 700 330 790 398 930S380 1200 466 1336" fill="none" stroke="#a88a5c" stroke-width="5" opacity=".5" filter="url(#hand)"/>',
  pine(26, 590, 720, 0.9, '#2e5b3c', '#8fbf6a'),
  pine(28, 40, 740, 1, '#2e5b3c', '#8fbf6a'),
);

/** Dark wood behind every window. */
export const backdrop = landscape(
  `<pattern id="weave" width="48" height="48" patternUnits="userSpaceOnUse"><path d="M24 4 44 24 24 44 4 24ZM24 14 34 24 24 34 14 24Z" fill="none" stroke="#ffcf8a" stroke-opacity=".05" stroke-width="2"/><path d="M0 0 4 4M48 0 44 4M0 48 4 44M48 48 44 44" stroke="#ffcf8a" stroke-opacity=".05" stroke-width="2"/></pattern>
<radialGradient id="room" cx=".5" cy=".36" r=".8"><stop offset="0" stop-color="#6b3523"/><stop offset=".55" stop-color="#43201a"/><stop offset="1" stop-color="#1f0e0b"/></radialGradient>
<rect width="640" height="1336" fill="url(#room)"/><rect width="640" height="1336" fill="url(#weave)"/>`,
);

/** Light of a grade on a round stage, whose middle is at `foot`: what a hero is shown on. */
export const honour = (grade: number, height: number, foot = height * 0.83): string => {
  const [deep, light] = grades[grade];
  const beams = Array.from(
    { length: 9 },
    (_, k) => `<path transform="rotate(${k * 22.5 - 90} 320 ${foot})" d="M320 ${foot}L286 ${foot - 980}H354Z"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${height}"><defs>${brushes}${vertical('wall', '#17101c', deep, '#17101c')}
<radialGradient id="halo" gradientUnits="userSpaceOnUse" cx="320" cy="${foot - 170}" r="430"><stop offset="0" stop-color="${light}" stop-opacity=".75"/><stop offset=".5" stop-color="${light}" stop-opacity=".22"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>
<linearGradient id="beam" gradientUnits="userSpaceOnUse" x2="0" y1="${foot}" y2="${foot - 900}"><stop offset="0" stop-color="#fffbe0" stop-opacity=".34"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></linearGradient></defs>
<rect width="${WIDTH}" height="${height}" fill="url(#wall)"/><g fill="url(#beam)">${beams.join('')}</g><rect width="${WIDTH}" height="${height}" fill="url(#halo)"/>
${cloud(96, foot - 40, 0.9, deep, light)}${cloud(560, foot - 66, 0.75, deep, light)}
<ellipse cx="320" cy="${foot + 24}" rx="262" ry="58" fill="#120a10" opacity=".6"/><ellipse cx="320" cy="${foot + 12}" rx="250" ry="52" fill="${deep}" stroke="#f0c777" stroke-width="4"/><ellipse cx="320" cy="${foot}" rx="250" ry="52" fill="#3b2a2c" stroke="#f0c777" stroke-width="4"/><ellipse cx="320" cy="${foot}" rx="206" ry="40" fill="none" stroke="${light}" stroke-width="3" opacity=".8"/><ellipse cx="320" cy="${foot}" rx="150" ry="28" fill="${light}" opacity=".28"/></svg>`;
};

/** Where heroes are called: a circle of signs under the sky. */
const altar = (high: string[], far: string, haze: string, near: string, light: string): string => {
  const signs = Array.from(
    { length: 12 },
    (_, k) => `<path transform="rotate(${k * 30}) translate(0 -196)" d="M0 -13 12 0 0 13 -12 0Z" fill="${light}"/>`,
  );
  return landscape(
    sky(...high),
    stars(71, 110, 640),
    disc(320, 430, 74, '#fffbe8', light),
    cloud(110, 360, 0.8, far, haze),
    cloud(540, 300, 0.65, far, haze),
    range(72, { y: 720, rise: 240, peaks: 4, color: far, mist: haze, lit: haze }),
    mist(73, 745, haze, 0.5),
    range(74, { y: 830, rise: 110, peaks: 3, color: near, mist: near }),
    `<rect y="880" width="640" height="456" fill="${near}"/><ellipse cx="320" cy="1010" rx="290" ry="112" fill="#000" opacity=".3"/>
<g transform="translate(320 1000) scale(1 .36)"><circle r="270" fill="${light}" opacity=".14"/><g fill="none" stroke="${light}"><circle r="268" stroke-width="8"/><circle r="236" stroke-width="3"/><circle r="150" stroke-width="6"/><path d="M0 -236 204 118H-204ZM0 236 204 -118H-204Z" stroke-width="5"/></g>${signs.join('')}<circle r="90" fill="${light}" opacity=".5"/></g>
<linearGradient id="pillar" x2="0" y2="1"><stop offset="0" stop-color="${light}" stop-opacity="0"/><stop offset="1" stop-color="${light}" stop-opacity=".34"/></linearGradient><path d="M200 990 250 330H390L440 990Z" fill="url(#pillar)"/><path d="M268 990 292 330H348L372 990Z" fill="url(#pillar)"/>`,
    pine(76, 44, 1090, 1.1, '#120d1e', far),
    pine(77, 600, 1110, 1.2, '#120d1e', far),
  );
};
export const moonAltar = altar(
  ['#101a3c', '#27407a', '#5a86b8', '#9cc4d9', '#9cc4d9', '#9cc4d9'],
  '#456a9c',
  '#a9cbe0',
  '#1a2748',
  '#9fe0ff',
);
export const sunAltar = altar(
  ['#2b1238', '#6b2a52', '#c05a48', '#f0a868', '#f0a868', '#f0a868'],
  '#9c4a56',
  '#f2b88a',
  '#3a1a2c',
  '#ffd36b',
);

/** An evening in the tavern. */
export const tavern = landscape(
  `${vertical('planks', '#5c3020', '#7a4228', '#3c1c14')}<rect width="640" height="1336" fill="url(#planks)"/>`,
  Array.from(
    { length: 9 },
    (_, k) => `<path d="M${k * 80} 0V900" stroke="#2b130c" stroke-width="3" opacity=".5"/>`,
  ).join(''),
  // A round window with the moon behind its lattice.
  '<circle cx="320" cy="420" r="176" fill="#1c2455"/><circle cx="380" cy="350" r="40" fill="#fffbe8"/><circle cx="380" cy="350" r="90" fill="#cdd6ff" opacity=".2"/><path d="M160 490Q230 400 300 470T480 480Q490 560 320 596 190 580 160 490Z" fill="#2d2c60"/>',
  '<g fill="none" stroke="#3a1a10" stroke-width="9"><path d="M320 244V596M144 420H496M196 296 444 544M444 296 196 544"/><circle cx="320" cy="420" r="62" fill="#1c2455"/></g><circle cx="320" cy="420" r="178" fill="none" stroke="#c9973f" stroke-width="12"/><circle cx="320" cy="420" r="188" fill="none" stroke="#2b130c" stroke-width="8"/>',
  // Shelves with jars to both sides.
  [24, 520]
    .map((x) =>
      [330, 460, 590]
        .map(
          (y, row) =>
            `<rect x="${x - 10}" y="${y}" width="116" height="12" fill="#c08a4a"/><rect x="${x - 10}" y="${y + 12}" width="116" height="6" fill="#2b130c" opacity=".6"/>${[0, 1, 2].map((k) => `<g transform="translate(${x + 14 + k * 34} ${y})"><path d="M-9 -44H9L7 -38Q17 -30 14 -12L11 0H-11L-14 -12Q-17 -30 -7 -38Z" fill="${['#8f3a26', '#3f6a6b', '#a8803c'][(k + row) % 3]}"/><rect x="-11" y="-50" width="22" height="8" rx="3" fill="#d94a30"/><path d="M-8 -24H8" stroke="#f0d292" stroke-width="7"/></g>`).join('')}`,
        )
        .join(''),
    )
    .join(''),
  '<path d="M0 0H640V70Q320 120 0 70Z" fill="#2b130c"/><path d="M0 70Q320 120 640 70" fill="none" stroke="#c9973f" stroke-width="6"/>',
  lantern(110, 180, 1.6),
  lantern(530, 180, 1.6),
  // The table.
  `${vertical('table', '#a8683a', '#5c3020')}<ellipse cx="320" cy="1010" rx="420" ry="70" fill="#000" opacity=".3"/><rect y="900" width="640" height="436" fill="url(#table)"/><rect y="894" width="640" height="14" fill="#d99a55"/><path d="M0 990H640M0 1100H640M0 1230H640" stroke="#3c1c14" stroke-width="4" opacity=".4"/>`,
);
