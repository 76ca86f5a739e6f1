import { windowSheet } from '../make';

const INK = '#3a1a10';

/** Of the tutorial: more is to be said; a bubble, and what it belongs to. */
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
    bubble: {
      width: 56,
      height: 56,
      borders: 22,
      body: `<rect x="2" y="2" width="52" height="52" rx="16" fill="#fffaee" stroke="${INK}" stroke-width="4"/>`,
    },
    tail: {
      width: 40,
      height: 26,
      body: `<path d="M4 0L20 22L36 0z" fill="#fffaee"/><path d="M4 1L20 22L36 1" fill="none" stroke="${INK}" stroke-width="4" stroke-linejoin="round"/>`,
    },
  }),
];
