import { type ColorSource, Sprite, Text, Texture } from 'pixi.js';
import { assign } from './assign';
import { Component, draw } from './component';
import { part } from './skin';
import { fontOf, type Letters, type Line, layOut, layOutEvenly, type Run, styleOf, tagged } from './textLayout';
import { type TextLook, theme } from './theme';
import { words } from './words';

export interface Looks extends Letters {
  /** Text style of the theme. Looks that are set beside `look` replace those of the style. */
  look: TextLook;
  /** Pixels between lines, in addition to their height. */
  lineSpacing: number;
  align: 'left' | 'center' | 'right';
  verticalAlign: 'top' | 'middle' | 'bottom';
  underline: boolean;
  /** Whether a text that is too wide gets narrower letters, and then smaller ones, instead of a second line. */
  fit: boolean;
}

/**
 * Least width of letters in a text that has to fit, as a fraction of the usual width. Players don't notice narrower
 * letters, but they do notice smaller ones.
 */
const NARROWEST = 0.85;

const plain: Looks = {
  look: 'body',
  size: 20,
  color: '#ffffff',
  bold: false,
  stroke: 0,
  strokeColor: '#000000',
  font: undefined,
  lineSpacing: 0,
  align: 'left',
  verticalAlign: 'top',
  underline: false,
  fit: false,
};

function themeLooks(name: TextLook): Partial<Looks> {
  const look = theme.texts?.[name];
  if (!look) return {};
  const { size, color, bold, stroke, strokeWidth, font } = look;
  return { size, color, bold, stroke: strokeWidth, strokeColor: stroke, font };
}

export interface Label extends Looks {}

/** Text that wraps at the label's own width. Without such a width, the label is as wide as its longest line. */
// biome-ignore lint/suspicious/noUnsafeDeclarationMerging: the looks are accessors, defined first thing in the class
export class Label extends Component {
  static {
    for (const key of Object.keys(plain) as (keyof Looks)[]) {
      Object.defineProperty(this.prototype, key, {
        get(this: Label) {
          return this.looks[key];
        },
        set(this: Label, value) {
          this.setLooks({ [key]: value });
        },
      });
    }
  }

  /** The text that was set, if it was plain. */
  private plainText? = '';
  private shownRuns: readonly Run[] = [];
  private ownLooks: Partial<Looks> = {};
  private allLooks?: Looks;
  private lines: Line[] = [];
  /** Width of the letters, as a fraction of the usual width. */
  private narrow = 1;
  private texts: Text[] = [];
  private underlines: Sprite[] = [];

  get text(): string {
    return this.plainText ?? this.shownRuns.map(({ text }) => text).join('');
  }
  /** Shows a text or a number. A missing value shows nothing. */
  set text(value: string | number | null | undefined) {
    const text = String(value ?? '');
    if (text === this.plainText) return;
    this.runs = text ? [{ text }] : [];
    this.plainText = text;
  }

  set textId(id: number) {
    this.text = words.of(id);
  }

  protected get runs(): readonly Run[] {
    return this.shownRuns;
  }
  protected set runs(runs: readonly Run[]) {
    this.plainText = undefined;
    this.shownRuns = runs;
    this.resized();
  }

  /** The looks in use. Looks that are set on the label replace the theme's. */
  get looks(): Readonly<Looks> {
    return (this.allLooks ??= { ...plain, ...themeLooks(this.ownLooks.look ?? plain.look), ...this.ownLooks });
  }

  setLooks(looks: Partial<Looks>): void {
    const known: Record<string, unknown> = this.ownLooks;
    const all = Object.entries(looks);
    // Cells set the same looks each time that they show an item.
    if (all.every(([key, value]) => known[key] === value)) return;
    // The looks are kept even if the theme has the same ones now, as the label may get another style of the theme
    // later.
    const isSame = all.every(([key, value]) => this.looks[key as keyof Looks] === value);
    assign(known, looks);
    if (isSame) return;
    this.allLooks = undefined;
    this.resized();
  }

  /** Width of the text, known as soon as the text is set. */
  get textWidth(): number {
    return this.narrow * Math.max(0, ...this.lines.map(({ width }) => width));
  }
  get textHeight(): number {
    const last = this.lines.at(-1);
    return last ? last.y + last.height : 0;
  }

  /** The run at a place in the label. */
  protected runAt(x: number, y: number): Run | undefined {
    for (const line of this.lines) {
      const at = this.placeOfLine(line, this.looks);
      if (y < at.y || y >= at.y + line.height) continue;
      const along = (x - at.x) / this.narrow;
      return line.pieces.find((piece) => along >= piece.x && along < piece.x + piece.width)?.run;
    }
    return undefined;
  }

  protected override contentSize() {
    return { width: this.textWidth, height: this.textHeight };
  }

  protected override resized(): void {
    if (this.shownRuns.length || this.lines.length) this.setLines();
    super.resized();
  }

  private setLines(): void {
    const { looks } = this;
    const runs = this.shownRuns;
    const room = this.hasOwnWidth ? this.width : Number.POSITIVE_INFINITY;
    const set = looks.align === 'center' ? layOutEvenly : layOut;
    this.narrow = 1;
    this.lines = runs.length ? set(runs, looks, looks.lineSpacing, looks.fit ? Number.POSITIVE_INFINITY : room) : [];
    if (looks.fit && this.textWidth > room) {
      const share = room / this.textWidth;
      if (share < NARROWEST) {
        const shrink = (size: number) => Math.floor((size * share) / NARROWEST);
        const smaller = runs.map((run) => ({ ...run, size: shrink(run.size ?? looks.size) }));
        this.lines = layOut(smaller, { ...looks, size: shrink(looks.size) }, looks.lineSpacing);
      }
      this.narrow = Math.min(1, room / this.textWidth);
    }
    for (const rule of this.underlines.splice(0)) rule.destroy();
    const lines = this.lines.filter(({ pieces }) => pieces.length);
    for (const view of this.texts.splice(lines.length)) view.destroy();
    for (const [k, line] of lines.entries()) this.drawLine(line, k, looks);
  }

  private drawLine(line: Line, k: number, looks: Looks): void {
    const { pieces, ascent } = line;
    const at = this.placeOfLine(line, looks);
    const [first, ...others] = pieces;
    const style = others.length ? styleOf({ ...line.base, stroke: 0 }, pieces) : first.style;
    const view = (this.texts[k] ??= draw(this, new Text({ style })));
    if (view.style !== style) view.style = style;
    view.text = others.length ? tagged(pieces) : first.text;
    // The display library draws the text with a margin as wide as the widest outline.
    const outline = Math.max(first.letters.stroke, ...others.map(({ letters }) => letters.stroke));
    view.scale.x = this.narrow;
    view.position.set(
      at.x + (first.x - outline) * this.narrow,
      at.y - outline + (others.length ? 0 : ascent - fontOf(style).ascent),
    );
    for (const { run, letters, style, x, width } of pieces) {
      if (!(run.underline ?? looks.underline)) continue;
      const rule = draw(this, new Sprite({ texture: Texture.WHITE, tint: style.fill as ColorSource }));
      rule.setSize(width * this.narrow, Math.max(1, letters.size / 16));
      rule.position.set(at.x + x * this.narrow, at.y + ascent + letters.size / 9);
      this.underlines.push(rule);
    }
  }

  private placeOfLine(line: Line, { align, verticalAlign }: Looks): { x: number; y: number } {
    const right = this.width - line.width * this.narrow;
    const bottom = this.height - this.textHeight;
    return {
      x: Math.round(align === 'left' ? 0 : align === 'right' ? right : right / 2),
      y: Math.round(line.y + (verticalAlign === 'top' ? 0 : verticalAlign === 'bottom' ? bottom : bottom / 2)),
    };
  }
}

export interface TextProps extends Partial<Looks> {
  text?: string | number;
  /** Id of a text that never changes. */
  textId?: number;
}
export const label = part<Label, TextProps>(Label);
