import type { Picture } from '../../tools/pack/sheet';
import { INK, icon, text } from './materials';

/** A wide button, 4 of whose height are its shade; pressed, it sinks into that. */
function wide(paint: string, state: 'up' | 'down' = 'up'): Picture {
  const y = state === 'up' ? 2 : 5;
  const shine = state === 'up' ? 0.24 : 0.1;
  return {
    width: 76,
    height: 62,
    borders: { left: 32, right: 32, top: 28, bottom: 30 },
    body: `<rect x="1" y="7" width="74" height="54" rx="23" fill="#1a0d06" opacity=".55"/>
<rect x="2" y="${y}" width="72" height="54" rx="22" fill="url(#${paint})" stroke="url(#gold)" stroke-width="3.5"/>
<rect x="5" y="${y + 3}" width="66" height="48" rx="19" fill="none" stroke="#000" stroke-opacity=".22" stroke-width="1.5"/>
<rect x="11" y="${y + 5}" width="54" height="20" rx="10" fill="#fff" opacity="${shine}"/>`,
  };
}

/** A round button with a sign or an icon on it. */
const round = (size: number, sign: string, paint = 'main'): Picture => {
  const c = size / 2;
  return {
    width: size,
    height: size,
    body: `<circle cx="${c}" cy="${c + 1}" r="${c - 1}" fill="#1a0d06" opacity=".6"/><circle cx="${c}" cy="${c - 1}" r="${c - 3}" fill="url(#${paint})" stroke="url(#gold)" stroke-width="3"/><path d="M${c * 0.45} ${c * 0.72}A${c * 0.66} ${c * 0.66} 0 0 1 ${c * 1.55} ${c * 0.72}" fill="none" stroke="#fff" stroke-opacity=".35" stroke-width="3" stroke-linecap="round"/>${sign}`,
  };
};
const stroke = (path: string, width = 7): string =>
  `<path d="${path}" fill="none" stroke="${INK}" stroke-opacity=".55" stroke-width="${width + 4}" stroke-linecap="round" stroke-linejoin="round"/><path d="${path}" fill="none" stroke="#fff7e0" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

const tab = (on: boolean): Picture => ({
  width: 84,
  height: 64,
  borders: { left: 26, right: 26, top: 26, bottom: 12 },
  body: `<path d="M2 70V20Q2 2 20 2H64Q82 2 82 20V70Z" fill="url(#${on ? 'parchment' : 'lacquer'})" stroke="url(#gold)" stroke-width="3.5"/><path d="M8 64V22Q8 8 22 8H62Q76 8 76 22V64" fill="none" stroke="${on ? '#b58b4c' : '#e9b75a'}" stroke-opacity="${on ? 0.6 : 0.25}" stroke-width="1.5"/>${on ? '' : '<path d="M4 62H80" stroke="#000" stroke-opacity=".4" stroke-width="5"/>'}`,
});

const star = (fill: string, edge: string): string =>
  `<path d="M17 2.5 21.6 12.2 32 13.6 24.4 21 26.3 31.5 17 26.4 7.7 31.5 9.6 21 2 13.6 12.4 12.2Z" fill="${fill}" stroke="${edge}" stroke-width="2" stroke-linejoin="round"/>`;

export const buttons: Record<string, Picture> = {
  main: wide('main'),
  mainDown: wide('main', 'down'),
  claim: wide('claim'),
  claimDown: wide('claim', 'down'),
  second: wide('second'),
  secondDown: wide('second', 'down'),
  pay: wide('pay'),
  payDown: wide('pay', 'down'),
  buttonOff: wide('steel'),
  tab: tab(false),
  tabOn: tab(true),
  back: round(60, stroke('M36 17 22 30 36 42')),
  close: round(52, stroke('M18 17 34 33M34 17 18 33', 6)),
  home: round(60, icon('castle', 12, 10, 36)),
  help: round(52, text('?', 26, 37, 32, { at: 'middle', width: 5 }), 'second'),
  plus: round(40, stroke('M20 11V27M12 19H28', 5), 'claim'),
  minus: round(40, stroke('M12 19H28', 5), 'second'),
  left: round(52, stroke('M30 15 19 25 30 35', 6), 'pay'),
  right: round(52, stroke('M22 15 33 25 22 35', 6), 'pay'),
  soundOn: round(52, icon('speaker', 9, 8, 34), 'second'),
  soundOff: round(52, icon('speaker-off', 9, 8, 34), 'steel'),
};

export const marks: Record<string, Picture> = {
  dot: {
    width: 24,
    height: 24,
    body: '<circle cx="12" cy="13" r="10.5" fill="#000" opacity=".3"/><circle cx="12" cy="12" r="9.5" fill="#ff3b2f" stroke="#fff" stroke-width="2.5"/><ellipse cx="12" cy="8.5" rx="5" ry="2.8" fill="#fff" opacity=".45"/>',
  },
  checkOff: {
    width: 40,
    height: 40,
    body: '<rect x="3" y="3" width="34" height="34" rx="9" fill="#2b1a10" fill-opacity=".75" stroke="url(#gold)" stroke-width="3"/>',
  },
  checkOn: {
    width: 40,
    height: 40,
    body: `<rect x="3" y="3" width="34" height="34" rx="9" fill="#2b1a10" fill-opacity=".75" stroke="url(#gold)" stroke-width="3"/><path d="M10 20 18 28 31 10" fill="none" stroke="${INK}" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/><path d="M10 20 18 28 31 10" fill="none" stroke="#8ee04a" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>`,
  },
  star: { width: 34, height: 34, body: star('url(#goldText)', '#8a4a10') },
  starOff: { width: 34, height: 34, body: star('#5d4c38', '#33261a') },
  lock: { width: 44, height: 44, body: icon('padlock', 2, 2, 40) },
  add: {
    width: 44,
    height: 44,
    body: `<path d="M22 8V36M8 22H36" stroke="${INK}" stroke-width="13" stroke-linecap="round"/><path d="M22 8V36M8 22H36" stroke="#ffe08a" stroke-width="8" stroke-linecap="round"/>`,
  },
  /** Ticked off. */
  hook: {
    width: 60,
    height: 52,
    body: `<path d="M9 27 24 42 51 9" fill="none" stroke="${INK}" stroke-width="16" stroke-linecap="round" stroke-linejoin="round"/><path d="M9 27 24 42 51 9" fill="none" stroke="url(#claim)" stroke-width="10" stroke-linecap="round" stroke-linejoin="round"/>`,
  },
  /** A seal over what was taken already. */
  claimed: {
    width: 96,
    height: 70,
    body: `<g transform="rotate(-14 48 35)"><rect x="7" y="14" width="82" height="42" rx="8" fill="#fff3e0" fill-opacity=".8" stroke="#c23a22" stroke-width="4"/><rect x="12" y="19" width="72" height="32" rx="4" fill="none" stroke="#c23a22" stroke-width="1.5"/>${text('已领取', 48, 43, 22, { at: 'middle', fill: '#c23a22', width: 0 })}</g>`,
  },
  /** Can be raised now. */
  raise: {
    width: 36,
    height: 40,
    body: `<path d="M18 3 33 19H25V37H11V19H3Z" fill="url(#claim)" stroke="#fff" stroke-width="2.5" stroke-linejoin="round"/>`,
  },
  /** A short word in the corner of a cell or button. */
  badgeRed: badge('main'),
  badgeGreen: badge('claim'),
  badgeBlue: badge('second'),
  /** Light behind a gain, to be drawn larger than it is. */
  rays: { width: 120, height: 120, body: rays() },
};

function badge(paint: string): Picture {
  return {
    width: 44,
    height: 28,
    borders: { left: 14, right: 14, top: 10, bottom: 10 },
    body: `<path d="M3 2H38Q42 2 42 6V14Q42 26 30 26H7Q3 26 3 22Z" fill="url(#${paint})" stroke="#fff0b8" stroke-width="2"/>`,
  };
}

function rays(): string {
  const beams = Array.from({ length: 12 }, (_, k) => `<path transform="rotate(${k * 30} 60 60)" d="M60 60 53 1H67Z"/>`);
  return `<radialGradient id="beam" gradientUnits="userSpaceOnUse" cx="60" cy="60" r="59"><stop offset="0" stop-color="#fff3b8"/><stop offset=".45" stop-color="#ffd65c" stop-opacity=".5"/><stop offset="1" stop-color="#ffb52e" stop-opacity="0"/></radialGradient><g fill="url(#beam)">${beams.join('')}<circle cx="60" cy="60" r="59" opacity=".5"/></g>`;
}
