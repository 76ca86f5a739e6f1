/** Colour of every outline. */
export const INK = '#2a1408';

export const line = (width = 5, color = INK): string =>
  `stroke="${color}" stroke-width="${width}" stroke-linejoin="round" stroke-linecap="round"`;

/** A closed shape with an outline. */
export const shape = (d: string, fill: string, width = 5): string => `<path d="${d}" fill="${fill}" ${line(width)}/>`;

/** An open stroke. */
export const stroke = (d: string, color: string, width: number, more = ''): string =>
  `<path d="${d}" fill="none" ${line(width, color)} ${more}/>`;

export const dot = (x: number, y: number, r: number, fill: string, width = 4): string =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${width ? line(width) : ''}/>`;

export const at = (svg: string, x: number, y: number, turn = 0, scaleX = 1, scaleY = scaleX): string =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scaleX} ${scaleY})">${svg}</g>`;

export const mirrored = (svg: string): string => `<g transform="scale(-1 1)">${svg}</g>`;

const channels = (color: string): number[] => [1, 3, 5].map((i) => Number.parseInt(color.slice(i, i + 2), 16));

export function mix(color: string, other: string, part: number): string {
  const theirs = channels(other);
  const mixed = channels(color).map((c, i) => Math.round(c + (theirs[i] - c) * part));
  return `#${mixed.map((c) => c.toString(16).padStart(2, '0')).join('')}`;
}

/** Shade leans to violet and light to warm white: that keeps flat colours alive. */
export const dark = (color: string, part = 0.32): string => mix(color, '#2a1040', part);
export const light = (color: string, part = 0.35): string => mix(color, '#fff6dc', part);

/** A shape with its shadow along the lower right edge, as light from the upper left gives it. */
export function cel(d: string, fill: string, width = 5, shadow = 7): string {
  const id = `s${hash(d).toString(36)}`;
  return (
    `<clipPath id="${id}"><path d="${d}"/></clipPath><path d="${d}" fill="${dark(fill)}"/>` +
    `<g clip-path="url(#${id})"><path d="${d}" fill="${fill}" transform="translate(${-shadow} ${-shadow * 0.8})"/></g>` +
    `<path d="${d}" fill="none" ${line(width)}/>`
  );
}

function hash(text: string): number {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return hash >>> 0;
}

/** Repeatable picks: the same words give the same choice for ever. */
export function dice(seed: string): () => number {
  let state = hash(seed);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let t = Math.imul(state ^ (state >>> 15), 1 | state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  };
}
