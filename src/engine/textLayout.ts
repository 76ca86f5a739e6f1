import { CanvasTextMetrics, Color, type ColorSource, TextStyle } from 'pixi.js';
import { theme } from './theme';

/** All looks of a piece of text. */
export interface Letters {
  size: number;
  color: ColorSource;
  bold: boolean;
  /** Pixels of the outline that show outside the letters. */
  stroke: number;
  strokeColor: ColorSource;
  /** Font that is tried before the theme's. */
  font?: string;
}

/** A piece of text with its own looks. Looks that it doesn't name are those of the label. */
export interface Run extends Partial<Letters> {
  text: string;
  underline?: boolean;
  /** The text that the label emits with 'link' when the player taps this piece. */
  link?: string;
}

/** A part of a run that lies on one line. */
interface Piece {
  run: Run;
  text: string;
  letters: Letters;
  style: TextStyle;
  x: number;
  width: number;
}

export interface Line {
  pieces: Piece[];
  /** Looks of the label that the line belongs to. */
  base: Letters;
  y: number;
  width: number;
  height: number;
  /** Pixels from the top of the line to the foot of its letters. */
  ascent: number;
}

const styles = new Map<string, TextStyle>();

/**
 * Returns the style for these looks. Equal looks share one style, so that equal texts share one picture. With `pieces`,
 * it is the style of a line with pieces of different looks.
 */
export function styleOf(letters: Letters, pieces: Piece[] = []): TextStyle {
  const key = [theme.font, ...[letters, ...pieces.map((piece) => piece.letters)].map(keyOf)].join();
  let style = styles.get(key);
  if (!style) {
    const families = [letters.font, theme.font ?? 'sans-serif'].filter(Boolean).join(', ');
    style = new TextStyle({ ...optionsOf(letters), fontFamily: families });
    if (pieces.length)
      style.tagStyles = Object.fromEntries(pieces.map((piece, k) => [TAG + k, optionsOf(piece.letters)]));
    // A destroyed text would destroy its style, too, which others still use.
    style.destroy = () => {};
    styles.set(key, style);
  }
  return style;
}

/** Draws all texts again after a font has been loaded. Until then, they lacked the letters of that font. */
export function redrawTexts(): void {
  for (const style of styles.values()) style.update();
}

/** Forgets all styles. Each style keeps the texts that use it in memory, and with them the whole client. */
export function resetStyles(): void {
  for (const style of styles.values()) style.removeAllListeners();
  styles.clear();
}

const keyOf = ({ size, color, bold, stroke, strokeColor, font }: Letters): string =>
  `${size} ${color} ${bold} ${stroke} ${strokeColor} ${font}`;

const optionsOf = ({ size, color, bold, stroke, strokeColor }: Letters) => ({
  fontSize: size,
  fill: colorOf(color),
  fontWeight: bold ? ('bold' as const) : ('normal' as const),
  stroke: { color: colorOf(strokeColor), width: stroke * 2, join: 'round' as const },
});

/**
 * Turns a colour into a number. Colours may come from tables and texts as "0xrrggbb". Extra digits are cut off, and
 * anything unreadable becomes white.
 */
function colorOf(color: ColorSource): ColorSource {
  const digits = typeof color === 'string' && /^(?:#|0x)([\da-f]{6,})$/i.exec(color)?.[1];
  if (digits) return Number.parseInt(digits.slice(0, 6), 16);
  try {
    return new Color(color).toNumber();
  } catch {
    return 0xffffff;
  }
}

/** Begins the names of the styles inside one text. It is a character that no text contains. */
const TAG = '\ue000';

/** The text of a line in the display library's notation for several styles. */
export const tagged = (pieces: Piece[]): string =>
  pieces.map(({ text }, k) => `<${TAG}${k}>${text.replaceAll(TAG, '')}</${TAG}${k}>`).join('');

/** How far letters reach above their base line, as a fraction of their size. */
const ASCENT = 0.94;
/** How far letters reach below their base line, as a fraction of their size. */
const DESCENT = 0.2825;

/**
 * Makes the display library use fixed heights for letters instead of measuring them. The letters it measures are not in
 * the game's font, so a phone would search its own fonts for long, and phones would differ.
 */
export function learnLetters(): void {
  CanvasTextMetrics.measureFont = (font) => {
    const size = Number.parseFloat(/[\d.]+(?=px)/.exec(font)![0]);
    const [ascent, descent] = [Math.round(ASCENT * size), Math.round(DESCENT * size)];
    return { ascent, descent, fontSize: ascent + descent };
  };
}

const measure = (text: string, style: TextStyle) => CanvasTextMetrics.measureText(text, style, undefined, false);

const fonts = new WeakMap<TextStyle, ReturnType<typeof measure>['fontProperties']>();

/** How far the letters of a style reach above and below their base line. Texts ask often, so the answer is kept. */
export function fontOf(style: TextStyle) {
  const font = fonts.get(style) ?? measure('', style).fontProperties;
  fonts.set(style, font);
  return font;
}

/** The number that begins a paragraph of a list. The paragraph's other lines are indented by its width. */
const number = /^(?:[一二三四五六七八九十]+[　、]|\d+\. )/;

/** Breaks pieces of text into lines, at most `width` wide. */
export const layOut = (
  runs: readonly Run[],
  base: Letters,
  spacing: number,
  width = Number.POSITIVE_INFINITY,
): Line[] => stacked(linesOf(runs, base, width), base, spacing);

function linesOf(runs: readonly Run[], base: Letters, width: number): Piece[][] {
  const lines: Piece[][] = [[]];
  let x = 0;
  /** Where the lines of the present paragraph begin. */
  let indent = 0;
  const atStart = () => !lines.at(-1)!.length;
  const turn = () => {
    lines.push([]);
    x = indent;
  };
  const set = (run: Run, paragraph: string, following: readonly Run[]) => {
    const letters = lettersOf(base, run);
    const style = styleOf(letters);
    const marker = atStart() && number.exec(paragraph);
    if (marker) indent = measure(marker[0], style).maxLineWidth;
    for (let rest = paragraph; rest; ) {
      const count = lengthOnLine(rest, following, style, width - x, atStart());
      const text = count < rest.length ? rest.slice(0, count).trimEnd() : rest;
      if (count) {
        const piece = { run, text, letters, style, x, width: measure(text, style).maxLineWidth };
        lines.at(-1)!.push(piece);
        x += piece.width;
      }
      rest = count < rest.length ? rest.slice(count).replace(/^ +/, '') : '';
      if (rest) turn();
    }
  };
  for (const [at, run] of runs.entries()) {
    const paragraphs = run.text.split(newLine);
    for (const [k, paragraph] of paragraphs.entries()) {
      if (k > 0) {
        indent = 0;
        turn();
      }
      set(run, paragraph, k < paragraphs.length - 1 ? [] : runs.slice(at + 1));
    }
  }
  return lines;
}

/** How many characters fit on the present line. At least two characters go to the last line. */
function lengthOnLine(
  text: string,
  following: readonly Run[],
  style: TextStyle,
  room: number,
  atStart: boolean,
): number {
  const count = breakAt(text, style, room, atStart);
  if (count >= text.length) return count;
  const [left] = [text.slice(count), ...following.map((run) => run.text)].join('').split(newLine, 1);
  return alone.test(left) ? breakBefore(text, count - 1) || (atStart ? count : 0) : count;
}

/** Places the lines below each other. Each is as high as its largest letters. */
function stacked(lines: Piece[][], base: Letters, spacing: number): Line[] {
  const baseFont = fontOf(styleOf(base));
  let y = 0;
  return lines.map((pieces) => {
    const fonts = [baseFont, ...pieces.map(({ style }) => fontOf(style))];
    const ascent = Math.max(...fonts.map((font) => font.ascent));
    const height = ascent + Math.max(...fonts.map((font) => font.descent));
    const last = pieces.at(-1);
    const line = { pieces, base, y, width: last ? last.x + last.width : 0, height, ascent };
    y += height + spacing;
    return line;
  });
}

/** Lays out centred text. If possible, lines end where clauses end. Otherwise all lines are about equally long. */
export function layOutEvenly(runs: readonly Run[], base: Letters, spacing: number, width: number): Line[] {
  let lines = layOut(runs, base, spacing, width);
  const paragraphs = runs.flatMap(({ text }) => text.split(newLine).slice(1)).length + 1;
  if (lines.length === paragraphs) return lines;
  if (paragraphs === 1) {
    const clauses = layOut(parted(runs, lines.length), base, spacing, width);
    if (clauses.length === lines.length) return clauses;
  }
  for (let [narrow, wide] = [width / 3, width]; wide - narrow > base.size / 2; ) {
    const middle = (narrow + wide) / 2;
    const tried = layOut(runs, base, spacing, middle);
    if (tried.length > lines.length) narrow = middle;
    else [wide, lines] = [middle, tried];
  }
  return lines;
}

/** Most length of a line of whole clauses, as a multiple of the average line. */
const LONGER = 1.4;

/**
 * Breaks a text into `count` lines of whole clauses, with the longest line as short as possible. Returns an empty list
 * if that line would still be too long.
 */
function parted(runs: readonly Run[], count: number): Run[] {
  const text = runs.map((run) => run.text).join('');
  const ends = [...text.matchAll(/[，。！？；：][）》」』】”’]*/g)].map(({ index, 0: mark }) => index + mark.length);
  ends.push(text.length);
  const usual = text.length / count;
  const longest = Math.max(...ends.map((end, k) => end - (ends[k - 1] ?? 0)));
  for (let room = Math.max(longest, Math.ceil(usual)); room <= LONGER * usual; room++) {
    const breaks = fill(ends, room);
    if (breaks.length === count - 1) return broken(runs, breaks);
  }
  return [];
}

/** Returns where lines end if each takes as many whole clauses as fit into `room` characters. */
function fill(ends: readonly number[], room: number): number[] {
  const breaks: number[] = [];
  let last = 0;
  for (const end of ends) {
    if (end - (breaks.at(-1) ?? 0) > room) breaks.push(last);
    last = end;
  }
  return breaks;
}

function broken(runs: readonly Run[], breaks: readonly number[]): Run[] {
  let start = 0;
  return runs.map((run) => {
    const from = start;
    start += run.text.length;
    const inRun = breaks.filter((at) => at > from && at <= start).map((at) => at - from);
    const parts = [0, ...inRun].map((at, k) => run.text.slice(at, inRun[k]));
    return { ...run, text: parts.join('\n') };
  });
}

/** How many characters go on this line. 0 if the text should begin on the next one. */
function breakAt(text: string, style: TextStyle, room: number, atStart: boolean): number {
  // Letters are at least a fifth of their size wide. This limits how many can fit.
  const most = Math.min(text.length, Math.ceil((Math.max(room, 0) / style.fontSize) * 5) + 1);
  const fits = (count: number) => measure(text.slice(0, count), style).maxLineWidth < room + 0.5;
  if (most === text.length && fits(most)) return most;
  let fitting = 0;
  for (let beyond = most; beyond - fitting > 1; ) {
    const middle = (fitting + beyond) >> 1;
    if (fits(middle)) fitting = middle;
    else beyond = middle;
  }
  const count = breakBefore(text, fitting);
  if (count) return count;
  // A closing mark at the beginning of a run stays on the line of the run before it, even if it sticks out.
  return atStart ? Math.max(fitting, 1) : closing.includes(text[0]) ? 1 : 0;
}

/** The last place up to `last` where a line may end. 0 if there is none. */
function breakBefore(text: string, last: number): number {
  for (let count = last; count > 0; count--) if (!together.test(text.slice(count - 1, count + 2))) return count;
  return 0;
}

const newLine = /\r\n|\r|\n/;
const closing = '，。、！？；：）》」』】”’…％,.!?;:)]}%';
/**
 * Pairs that stay on one line: letters of a word or number, a value and its "+", a bracket or mark and the text beside
 * it, and both halves of one character.
 */
const together =
  /^(?:[!-~\u00c0-\u024f]{2}|[^ ][^ ]?\+|[（《「『【“‘([{].|.[，。、！？；：）》」』】”’…％\udc00-\udfff])/;

/** Text that shouldn't stand alone on the last line of a paragraph: one character, with marks behind it. */
const alone = /^ ?[^!-~][，。、！？；：）》」』】”’…％]*$/;

const lettersOf = (
  base: Letters,
  { size = base.size, color = base.color, bold = base.bold, stroke = base.stroke, strokeColor = base.strokeColor }: Run,
): Letters => ({ size, color, bold, stroke, strokeColor, font: base.font });
