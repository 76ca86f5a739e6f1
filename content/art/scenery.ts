// Functions that draw landscapes. Each returns a piece of SVG in stage units, and its seed decides the shape.

export const WIDTH = 640;
/** The height of the tallest stage. Lower ones cut off the same amount above and below. */
export const HEIGHT = 1336;

/** Random numbers from 0 to 1. The same seed always gives the same ones. */
export function dice(seed: number): () => number {
  // The factor carries neighbouring seeds far apart. Seed 0 works too, since each call adds a
  // constant before it mixes.
  let state = seed * 2654435761;
  // Each generator owns its state, so callers can't disturb one another. Within one function the
  // order of the calls matters: an extra roll shifts all later values and so changes the drawing.
  return () => {
    // The steps are those of mulberry32. `| 0` and `Math.imul` hold the numbers to 32 bits, where
    // plain products would lose their low bits.
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    // `>>> 0` makes the number unsigned before the division by 2 to the power of 32. The result
    // can be 0 but never 1.
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}
/**
 * Keeps the SVG text short. Opacities pass through it as well and so move in steps of 0.1: 0.38
 * becomes 0.4.
 */
const r1 = (n: number): number => Math.round(n * 10) / 10;

/** Filters for soft light, for haze, and for edges that look drawn by hand. */
const brushes = `<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="14"/></filter>
<filter id="haze" x="-30%" y="-60%" width="160%" height="220%"><feGaussianBlur stdDeviation="22 9"/></filter>
<filter id="hand" x="-5%" y="-5%" width="110%" height="110%"><feTurbulence type="fractalNoise" baseFrequency=".035" numOctaves="3" seed="4"/><feDisplacementMap in="SourceGraphic" scale="9" xChannelSelector="R" yChannelSelector="G"/></filter>`;

/**
 * The stops are spread evenly, three colours at 0, 50 and 100%. It needs at least two, as one
 * would divide 0 by 0.
 */
export const sky = (...stops: string[]): string =>
  `<linearGradient id="sky" x2="0" y2="1">${stops.map((color, k) => `<stop offset="${r1((100 * k) / (stops.length - 1))}%" stop-color="${color}"/>`).join('')}</linearGradient><rect width="${WIDTH}" height="${HEIGHT}" fill="url(#sky)"/>`;

/** The sun or moon, with its light. */
export const disc = (x: number, y: number, r: number, color: string, light: string): string =>
  `<radialGradient id="light${x}"><stop offset="0" stop-color="${light}" stop-opacity=".85"/><stop offset=".35" stop-color="${light}" stop-opacity=".35"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient><circle cx="${x}" cy="${y}" r="${r * 4.6}" fill="url(#light${x})"/><circle cx="${x}" cy="${y}" r="${r}" fill="${color}"/>`;

export function stars(seed: number, count: number, to: number): string {
  const roll = dice(seed);
  return Array.from({ length: count }, () => {
    // Cubing the roll makes small stars common: about half of them stay below a radius of 0.73,
    // while the largest come near 2.3.
    const r = 0.5 + roll() ** 3 * 1.8;
    return `<circle cx="${r1(roll() * WIDTH)}" cy="${r1(roll() * to)}" r="${r1(r)}" fill="#fff6dc" opacity="${r1(0.3 + roll() * 0.6)}"/>`;
  }).join('');
}

interface Range {
  /** Height of the mountains' foot, and how far the peaks rise above it. */
  y: number;
  rise: number;
  /** Number of peaks across the width. Many make hills, few make mountains. */
  peaks: number;
  color: string;
  /** The colour into which the mountains fade at their foot. */
  mist: string;
  /** The colour of slopes that face the light. */
  lit?: string;
}

/** A mountain range of steep, rounded peaks whose foot lies in mist. It repeats without a seam. */
export function range(seed: number, { y, rise, peaks, color, mist, lit }: Range): string {
  const roll = dice(seed);
  const step = WIDTH / peaks;
  // Each peak stays in its own slot: with four peaks the slots are 160 wide and the first top lies
  // between 24 and 136. This keeps the peaks from all bunching up at one side.
  const once = Array.from({ length: peaks }, (_, k) => ({
    x: (k + 0.5 + (roll() - 0.5) * 0.7) * step,
    height: rise * (0.4 + 0.6 * roll()),
    width: step * (0.55 + 0.5 * roll()),
  }));
  // Copies one width to the left and right let a peak near one edge reach in at the other, which
  // hides the seam.
  const tops = [-WIDTH, 0, WIDTH].flatMap((shift) => once.map((top) => ({ ...top, x: top.x + shift })));
  // One wave per width. Its multiples below have to be whole numbers, or the ripple would break at
  // the seam.
  const turn = (2 * Math.PI) / WIDTH;
  const heightAt = (x: number): number => {
    let height = 0;
    for (const top of tops) {
      const d = Math.abs(x - top.x) / top.width;
      // The highest peak wins; adding them up would pile overlapping peaks into one hump. At a
      // distance of one `width` a peak still has 18% of its height.
      height = Math.max(height, top.height * Math.exp(-(d ** 1.55) * 1.7));
    }
    return height + rise * (Math.sin(x * turn * 11 + seed) * 0.018 + Math.sin(x * turn * 27 + seed * 3) * 0.012);
  };
  const line: string[] = [];
  // The outline runs 24 units past both edges, so the `hand` filter, which shifts points by up to
  // 4.5, can't bare a strip at the side.
  for (let x = -24; x <= WIDTH + 24; x += 8) line.push(`${x} ${r1(y - heightAt(x))}`);
  const foot = y + rise * 0.5;
  // The seed names the gradient, so two ranges in one picture need different seeds, or both take
  // the colours of the first.
  const id = `range${seed}`;
  const slopes = tops.flatMap(({ x, height, width }) => {
    if (!lit || x < -width || x > WIDTH + width) return [];
    const top = y - heightAt(x) + 4;
    const reach = width * 0.6;
    return [0, 1, 2].map((k) => {
      const start = top + k * height * 0.16;
      return `<path d="M${r1(x - k * 3)} ${r1(start)}Q${r1(x - reach * 0.35)} ${r1(start + height * 0.2)} ${r1(x - reach * (0.55 + 0.15 * k))} ${r1(start + height * 0.52)}Q${r1(x - reach * 0.2)} ${r1(start + height * 0.34)} ${r1(x - k * 3)} ${r1(start)}Z" fill="${lit}" opacity="${r1(0.5 - k * 0.12)}"/>`;
    });
  });
  // User space units tie the fade to the heights given. With y 600 and rise 200 it runs from 400
  // to 700: the plain colour holds to 565 and turns into mist below.
  return `<linearGradient id="${id}" gradientUnits="userSpaceOnUse" x2="0" y1="${y - rise}" y2="${foot}"><stop offset="0" stop-color="${color}"/><stop offset=".55" stop-color="${color}"/><stop offset="1" stop-color="${mist}"/></linearGradient>
<g filter="url(#hand)"><path d="M-24 ${foot + 400}L${line.join('L')}L${WIDTH + 24} ${foot + 400}Z" fill="url(#${id})"/>${slopes.join('')}</g>`;
}

/** Drifting banks of mist. */
export function mist(seed: number, y: number, color: string, opacity = 0.6): string {
  const roll = dice(seed);
  const banks = Array.from(
    { length: 6 },
    () =>
      `<ellipse cx="${r1(roll() * WIDTH)}" cy="${r1(y + (roll() - 0.5) * 50)}" rx="${r1(110 + roll() * 160)}" ry="${r1(9 + roll() * 16)}"/>`,
  );
  // Opacity on the group, not on the ellipses, keeps overlaps from showing as denser patches. The
  // `haze` filter is defined by `landscape`.
  return `<g fill="${color}" opacity="${opacity}" filter="url(#haze)">${banks.join('')}</g>`;
}

/** A cloud of round tufts with a flat lower edge. */
export function cloud(x: number, y: number, size: number, color: string, edge: string): string {
  // Each entry is x, y and radius. No circle reaches below 24, the lower edge of the bar drawn
  // with them; a bigger tuft would spoil the flat underside.
  const tufts = [
    [-62, 2, 22],
    [-34, -12, 30],
    [4, -24, 38],
    [42, -10, 30],
    [72, 3, 20],
  ];
  const body = tufts.map(([cx, cy, r]) => `<circle cx="${cx}" cy="${cy}" r="${r}"/>`).join('');
  const curls = tufts
    .slice(1, 4)
    .map(([cx, cy, r]) => {
      const s = r * 0.62;
      return `<path d="M${r1(cx - s)} ${r1(cy + s * 0.4)}A${r1(s)} ${r1(s)} 0 1 1 ${r1(cx + s * 0.5)} ${r1(cy + s * 0.75)}A${r1(s * 0.6)} ${r1(s * 0.6)} 0 0 1 ${r1(cx - s * 0.1)} ${r1(cy - s * 0.1)}"/>`;
    })
    .join('');
  return `<g transform="translate(${x} ${y}) scale(${size})"><g fill="${color}">${body}<rect x="-96" y="2" width="192" height="22" rx="11"/></g><g fill="none" stroke="${edge}" stroke-width="3" stroke-linecap="round" opacity=".7">${curls}<path d="M-70 24H-10M20 24H84"/></g></g>`;
}

interface Building {
  roof: string;
  /** The lit edge of the roof. */
  rim: string;
  wall: string;
  window: string;
}

/** A roof with curved eaves, `half` wide to each side. Its ridge lies at y 0, its eaves below. */
const roof = (half: number, top: number, height: number, { roof, rim }: Building): string =>
  `<path d="M${-top} 0Q${-half * 0.62} ${height * 0.62} ${-half} ${height * 0.72}Q${-half - 7} ${height * 0.66} ${-half - 9} ${height * 0.46}Q${-half - 6} ${height} ${-half + 6} ${height}H${half - 6}Q${half + 6} ${height} ${half + 9} ${height * 0.46}Q${half + 7} ${height * 0.66} ${half} ${height * 0.72}Q${half * 0.62} ${height * 0.62} ${top} 0Z" fill="${roof}"/><path d="M${-half + 2} ${height - 1.5}H${half - 2}" stroke="${rim}" stroke-width="2"/><path d="M${-top} 0Q${-half * 0.62} ${height * 0.62} ${-half} ${height * 0.72}" fill="none" stroke="${rim}" stroke-width="1.6" opacity=".8"/>`;

/** A tower of several floors. Its foot is at x, y. */
export function pagoda(x: number, y: number, size: number, floors: number, look: Building): string {
  const parts: string[] = [];
  let foot = 0;
  for (let k = 0; k < floors; k++) {
    // Floors narrow by equal steps: with four, `half` is 46, 39.5, 33 and 26.5. The top one stays
    // wider than 20 whatever the count.
    const half = 46 - k * (26 / floors);
    const wall = 26 - k * 1.5;
    const body = half * 0.68;
    // A window is 12 lower than its wall, which loses 1.5 per floor, so more than ten floors would
    // give a negative height.
    const windows = [-0.55, 0, 0.55].map(
      (place) =>
        `<rect x="${r1(place * body - 5)}" y="${r1(foot - wall + 7)}" width="10" height="${r1(wall - 12)}" rx="1.5" fill="${look.window}"/>`,
    );
    parts.push(
      `<rect x="${-body}" y="${foot - wall}" width="${2 * body}" height="${wall}" fill="${look.wall}"/>${windows.join('')}<path d="M${-body - 6} ${foot - 2}H${body + 6}" stroke="${look.rim}" stroke-width="2.5" opacity=".75"/>`,
      `<g transform="translate(0 ${foot - wall - 20})">${roof(half, half * 0.42, 24, look)}</g>`,
    );
    // The next wall starts 14 above this one, 6 below the roof's ridge, and is painted over it.
    // That joins the floors: the first roof spans y -46 to -22 and the second floor stands at -40.
    foot -= wall + 14;
  }
  parts.push(
    `<path d="M0 ${foot - 34}L3 ${foot - 6}H-3Z" fill="${look.rim}"/><circle cy="${foot - 16}" r="3.5" fill="${look.rim}"/>`,
  );
  return `<g transform="translate(${x} ${y}) scale(${size})">${parts.join('')}</g>`;
}

/** A broad hall with one or two roofs. */
export function hall(x: number, y: number, size: number, look: Building, double = true): string {
  const posts = [-78, -47, -16, 16, 47, 78].map(
    (px) => `<rect x="${px - 3}" y="-40" width="6" height="40" fill="${look.rim}" opacity=".55"/>`,
  );
  const windows = [-62, -31, 0, 31, 62].map(
    (px) => `<rect x="${px - 10}" y="-33" width="20" height="26" rx="2" fill="${look.window}"/>`,
  );
  // The upper storey comes before the lower roof in the text, so that roof covers its foot at y
  // -60. The lower ridge widens from 52 to 62 to carry this wall, which is 52 to each side.
  const upper = double
    ? `<rect x="-52" y="-84" width="104" height="24" fill="${look.wall}"/>${[-34, -12, 12, 34].map((px) => `<rect x="${px - 7}" y="-80" width="14" height="14" fill="${look.window}"/>`).join('')}<g transform="translate(0 -120)">${roof(80, 44, 40, look)}</g>`
    : '';
  return `<g transform="translate(${x} ${y}) scale(${size})"><rect x="-88" y="-42" width="176" height="42" fill="${look.wall}"/>${windows.join('')}${posts.join('')}${upper}<g transform="translate(0 -76)">${roof(112, double ? 62 : 52, 38, look)}</g><path d="M-104 0H104L112 12H-112Z" fill="${look.rim}" opacity=".5"/></g>`;
}

/** A pine with flat layers of needles, leaning to one side. */
export function pine(seed: number, x: number, y: number, size: number, color: string, lit: string): string {
  const roll = dice(seed);
  // Seven pads, 24 apart, alternate left and right while the swing shrinks by 4 and the centre
  // drifts 5 to the right. The last lies near x 20, close to the trunk's end at 24, so trunk and
  // pads lean together.
  const pads = Array.from({ length: 7 }, (_, k) => {
    const py = -60 - k * 24;
    const px = (k % 2 ? 1 : -1) * (34 - k * 4) + k * 5 + (roll() - 0.5) * 12;
    const w = 58 - k * 5 + roll() * 14;
    return `<path d="M${r1(px - w)} ${py}Q${r1(px - w * 0.7)} ${py - 20} ${r1(px - w * 0.2)} ${py - 17}Q${r1(px + w * 0.2)} ${py - 30} ${r1(px + w * 0.6)} ${py - 14}Q${r1(px + w)} ${py - 12} ${r1(px + w)} ${py}Q${r1(px)} ${py + 11} ${r1(px - w)} ${py}Z" fill="${color}"/><path d="M${r1(px - w * 0.75)} ${py - 9}Q${r1(px - w * 0.2)} ${py - 20} ${r1(px + w * 0.5)} ${py - 11}" stroke="${lit}" stroke-width="4" fill="none" stroke-linecap="round" opacity=".55"/>`;
  });
  return `<g transform="translate(${x} ${y}) scale(${size})"><ellipse cx="4" cy="2" rx="46" ry="8" fill="#000" opacity=".18"/><path d="M-9 2Q-2 -50 -8 -90Q0 -140 24 -214" fill="none" stroke="${color}" stroke-width="13"/><path d="M-4 -70L-38 -84M4 -110L40 -130" stroke="${color}" stroke-width="7"/>${pads.join('')}</g>`;
}

/**
 * The halo takes its fill from the gradient in `glow`, so a lantern has to be drawn inside
 * `landscape` or beside that gradient.
 */
export const lantern = (x: number, y: number, size: number): string =>
  `<g transform="translate(${x} ${y}) scale(${size})"><circle r="44" fill="url(#glow)"/><path d="M0 -30V-17" stroke="#3a1d0c" stroke-width="2"/><ellipse rx="15" ry="14" fill="#e5482d"/><ellipse rx="8" ry="14" fill="#ff9a4d"/><path d="M-8 -14H8M-8 14H8" stroke="#ffd98a" stroke-width="4"/><path d="M0 16V30" stroke="#ffb52e" stroke-width="3"/></g>`;
export const glow = `<radialGradient id="glow"><stop offset="0" stop-color="#ffcf6b" stop-opacity=".8"/><stop offset="1" stop-color="#ff9a2e" stop-opacity="0"/></radialGradient>`;

export function birds(seed: number, x: number, y: number, count: number, color: string): string {
  const roll = dice(seed);
  return Array.from({ length: count }, (_, k) => {
    const s = 0.6 + roll() * 0.6;
    return `<path transform="translate(${r1(x + k * 26 + roll() * 12)} ${r1(y - k * 9 + roll() * 22)}) scale(${r1(s)})" d="M-17 -4Q-8 -13 0 0Q9 -14 19 -6Q9 -8 1 5Q-7 -6 -17 -4Z" fill="${color}"/>`;
  }).join('');
}

/** Still water from y downwards, with bands of light on it. */
export function water(seed: number, y: number, color: string, deep: string, light: string, glint = WIDTH / 2): string {
  const roll = dice(seed);
  const bands = Array.from({ length: 46 }, (_, k) => {
    // The gaps between the bands widen towards the viewer: from y + 6 and y + 9.4 for the first
    // two to about y + 523 for the last. Water below that stays plain.
    const by = y + 6 + k ** 1.32 * 3.4;
    const spread = 40 + k * 6;
    return `<rect x="${r1(glint + (roll() - 0.5) * spread * 2 - 40)}" y="${r1(by)}" width="${r1(30 + roll() * 60 + k)}" height="${r1(1.2 + k * 0.08)}" rx="2" opacity="${r1(0.55 - k * 0.008)}"/>`;
  });
  return `<linearGradient id="water${seed}" x2="0" y2="1"><stop offset="0" stop-color="${color}"/><stop offset="1" stop-color="${deep}"/></linearGradient><rect y="${y}" width="${WIDTH}" height="${HEIGHT - y}" fill="url(#water${seed})"/><g fill="${light}">${bands.join('')}</g>`;
}

/**
 * Needs colours as `#` and six digits. Share 0 gives `from` and 1 gives `to`; beyond that range a
 * channel could leave 0 to 255. Half of `#000000` and `#ffffff` is `#808080`.
 */
const mix = (from: string, to: string, share: number): string => {
  const part = (color: string, k: number) => Number.parseInt(color.slice(1 + 2 * k, 3 + 2 * k), 16);
  const one = (k: number) => Math.round(part(from, k) * (1 - share) + part(to, k) * share);
  return `#${[0, 1, 2].map((k) => one(k).toString(16).padStart(2, '0')).join('')}`;
};

interface Land {
  y: number;
  far: string;
  near: string;
  /** The colour of the light along each hill. */
  lit: string;
  tuft: string;
}

/**
 * Open ground from y down to the lower edge of the picture: hills that get larger towards the viewer, with grass and
 * stones.
 */
export function ground(seed: number, { y, far, near, lit, tuft }: Land): string {
  const roll = dice(seed);
  const folds = Array.from({ length: 6 }, (_, k) => {
    const depth = k / 6;
    // The exponent crowds the folds at the horizon. With y 700 the second starts at 747 and the
    // last at 1188.
    const top = r1(y + depth ** 1.45 * (HEIGHT - y));
    const swell = 6 + depth * 26;
    const sway = (roll() - 0.5) * 2 * swell;
    // The edge has the same height at x 0 and 640, so copies set side by side by `beside` join.
    const edge = `M0 ${top}C160 ${r1(top - swell - sway)} 200 ${r1(top + sway)} 320 ${r1(top - swell * 0.3)}S540 ${r1(top + swell + sway)} 640 ${top}`;
    return `<path d="${edge}V${HEIGHT}H0Z" fill="${mix(far, near, depth * 1.1)}"/><path d="${edge}" fill="none" stroke="${lit}" stroke-width="${r1(2 + depth * 7)}" opacity=".35"/>`;
  });
  const things = Array.from({ length: 75 }, () => {
    const depth = roll();
    const gy = y + 14 + depth ** 1.35 * (HEIGHT - y - 20);
    const gx = 16 + roll() * (WIDTH - 32);
    const s = 0.45 + depth * 1.35;
    const kind = roll();
    // One roll picks the kind: about 66% tufts of four blades, 14% stones and 20% patches of
    // light.
    if (kind < 0.66) {
      const blade = (dx: number, h: number) =>
        `M${r1(gx + (dx - 3) * s)} ${r1(gy)}Q${r1(gx + dx * 0.8 * s)} ${r1(gy - h * 0.6 * s)} ${r1(gx + dx * 1.5 * s)} ${r1(gy - h * s)}Q${r1(gx + (dx + 2) * s)} ${r1(gy - h * 0.5 * s)} ${r1(gx + (dx + 3) * s)} ${r1(gy)}Z`;
      return `<path d="${blade(-8, 11)}${blade(-2, 18)}${blade(4, 15)}${blade(9, 9)}" fill="${tuft}" opacity=".8"/>`;
    }
    if (kind < 0.8) {
      return `<g transform="translate(${r1(gx)} ${r1(gy)}) scale(${r1(s)})"><ellipse cy="1" rx="17" ry="4" fill="${near}" opacity=".6"/><path d="M-14 0Q-13 -10 -3 -12Q9 -13 14 0Z" fill="${mix(far, '#8f8a80', 0.6)}"/><path d="M-9 -5Q-6 -10 1 -10" stroke="${lit}" stroke-width="2" fill="none" opacity=".7"/></g>`;
    }
    return `<ellipse cx="${r1(gx)}" cy="${r1(gy)}" rx="${r1(40 * s)}" ry="${r1(5 * s)}" fill="${lit}" opacity=".2"/>`;
  });
  return folds.join('') + things.join('');
}

/** Puts copies of each layer side by side. All copies of a layer lie below the next layer. */
export const beside = (times: number, ...layers: string[]): string =>
  layers
    .flatMap((layer) => Array.from({ length: times }, (_, k) => `<g transform="translate(${k * WIDTH})">${layer}</g>`))
    .join('');

/**
 * Defines the filters and the lantern's gradient that other functions refer to by id, so their
 * pieces need it around them. The parts are painted in the order given.
 */
export const landscape = (...parts: string[]): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}"><defs>${brushes}${glow}</defs>${parts.join('\n')}</svg>`;
