import { Color, type Container } from 'pixi.js';
import { assign } from './assign';
import { clock } from './clock';
import { Component, TAP } from './component';
import { Image } from './image';
import { Label } from './label';
import { part } from './skin';
import { Stage } from './stage';
import { theme } from './theme';

const RIM = 14;

interface InputProps {
  text?: string;
  /** Text in the empty field. */
  prompt?: string;
  /** Id of the prompt's text, in place of `prompt`. */
  textId?: number;
  /** Most characters. 0 means no limit. */
  maxChars?: number;
  /** Allowed characters, such as "0-9X". Empty allows all. */
  restrict?: string;
  multiline?: boolean;
  editable?: boolean;
}

/**
 * A field to write in. While the player edits it, an input element of the page lies over it, so that phones show their
 * keyboard. Each change emits 'change'.
 */
export class TextInput extends Component implements InputProps {
  readonly caption = new Label();
  maxChars = 0;
  restrict = '';
  editable = true;
  private promptLabel = new Label();
  private isMultiline = false;
  private field?: HTMLInputElement | HTMLTextAreaElement;

  constructor() {
    super();
    this.touchChildren = false;
    this.neverRests = true;
    const picture = new Image().pin({ percentWidth: 100, percentHeight: 100 });
    picture.source = theme.input?.picture;
    this.addChild(picture, this.promptLabel, this.caption);
    for (const label of [this.promptLabel, this.caption])
      label.pin({ left: RIM, right: RIM, top: RIM / 2, bottom: RIM / 2 });
    this.caption.look = theme.input?.text ?? 'body';
    this.promptLabel.look = theme.input?.prompt ?? 'note';
    this.multiline = false;
    this.on(TAP, () => this.focus());
  }

  get text(): string {
    return this.caption.text;
  }
  set text(text: string) {
    this.caption.text = text;
    this.promptLabel.visible = !text;
    if (this.field && this.field.value !== text) this.field.value = text;
  }

  get prompt(): string {
    return this.promptLabel.text;
  }
  set prompt(prompt: string) {
    this.promptLabel.text = prompt;
  }
  set textId(id: number) {
    this.promptLabel.textId = id;
  }

  get multiline(): boolean {
    return this.isMultiline;
  }
  set multiline(multiline: boolean) {
    this.isMultiline = multiline;
    const looks = { fit: !multiline, verticalAlign: multiline ? 'top' : 'middle' } as const;
    for (const label of [this.promptLabel, this.caption]) label.setLooks(looks);
  }

  /** Writes a text character by character, as a player does. For tests. */
  type(text: string): void {
    for (const sign of text) if (this.editable) this.write(this.text + sign);
  }

  /** Starts editing. Phones show their keyboard only if this happens in a tap. */
  focus(): void {
    if (!this.editable || this.field || typeof document === 'undefined') return;
    const field = document.createElement(this.isMultiline ? 'textarea' : 'input');
    this.field = field;
    field.value = this.text;
    const { color, bold } = this.caption;
    assign(field.style, {
      position: 'fixed',
      boxSizing: 'border-box',
      margin: '0',
      border: '0',
      outline: '0',
      resize: 'none',
      background: 'none',
      userSelect: 'text',
      webkitUserSelect: 'text',
      fontFamily: theme.font,
      fontWeight: bold ? 'bold' : 'normal',
      color: new Color(color).toHex(),
    });
    const take = () => this.write(field.value);
    // While the player composes a Chinese word, its letters aren't part of the text yet.
    field.addEventListener('input', (event) => (event as InputEvent).isComposing || take());
    field.addEventListener('compositionend', take);
    field.addEventListener('keydown', (event) => {
      if ((event as KeyboardEvent).key === 'Enter' && !this.isMultiline) field.blur();
    });
    const stop = clock.onFrame(() => this.follow(field));
    field.addEventListener('blur', () => {
      stop();
      field.remove();
      this.field = undefined;
      this.caption.visible = true;
    });
    document.body.append(field);
    this.follow(field);
    this.caption.visible = false;
    field.focus();
  }

  blur(): void {
    this.field?.blur();
  }

  private write(written: string): void {
    const allowed = this.restrict ? written.replace(new RegExp(`[^${this.restrict}]`, 'gu'), '') : written;
    const text = this.maxChars ? [...allowed].slice(0, this.maxChars).join('') : allowed;
    const changed = text !== this.text;
    this.text = text;
    if (changed) this.emit('change', text);
  }

  /** Keeps the input element exactly over this field. If the field has disappeared, editing ends. */
  private follow(field: HTMLElement): void {
    let top: Container = this;
    while (top.visible && top.parent) top = top.parent;
    const canvas = document.querySelector('canvas');
    if (top !== Stage.instance || !canvas) {
      field.blur();
      return;
    }
    const { left, top: above, width } = canvas.getBoundingClientRect();
    const zoom = width / Stage.instance.width;
    const from = this.caption.toGlobal({ x: 0, y: 0 });
    const to = this.caption.toGlobal({ x: this.caption.width, y: this.caption.height });
    const scale = (zoom * (to.x - from.x)) / this.caption.width;
    assign(field.style, {
      left: `${left + from.x * zoom}px`,
      top: `${above + from.y * zoom}px`,
      width: `${(to.x - from.x) * zoom}px`,
      height: `${(to.y - from.y) * zoom}px`,
      fontSize: `${this.caption.size * scale}px`,
    });
  }
}

export const textInput = part<TextInput, InputProps>(TextInput);
