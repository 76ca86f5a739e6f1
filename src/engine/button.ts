import type { PointData, Texture } from 'pixi.js';
import { assign } from './assign';
import { Component, TAP, TOUCH_BEGIN, TOUCH_END, TOUCH_END_OUTSIDE } from './component';
import { Image } from './image';
import { resources } from './resources';
import { RichLabel } from './richLabel';
import { holder } from './skin';
import { renew } from './taps';
import { type ButtonKind, type ButtonLook, type TextLook, theme } from './theme';
import { setGrey } from './tone';
import { ease, stopTweens, tween } from './tween';
import { words } from './words';

/** Least width and height of the area that takes taps, even if the picture is smaller. */
const LEAST_TAP_SIZE = 60;
/** Pixels that a wide button's face sinks when it is pressed. */
const PRESS_DEPTH = 5;
/** Room between icon and text. */
const GAP = 4;
/** Tint of a locked button that has no picture for that state. */
const LOCKED_TINT = 0x8f857c;
const LOCK = { width: 22, height: 26, touchEnabled: false };
/**
 * A button with a face, a text and an icon. Its parts take no taps of their own. Parts that a skin adds, such as a red
 * dot, lie above the face. A disabled button does nothing, but still covers what lies beneath it. Its parent receives
 * the tap.
 */
export class Button extends Component {
  readonly caption = new RichLabel();
  /** All parts that sink when the button is pressed. */
  protected readonly face = new Component();
  protected readonly picture = new Image();
  private iconPicture?: Image;
  private lockPicture?: Image;
  private ownKind: ButtonKind = 'main';
  protected own: Partial<ButtonLook> = {};
  private isEnabled = true;
  private isRefusing = false;
  private isSelected = false;
  private isPressed = false;
  private offer = '';

  constructor() {
    super();
    this.touchChildren = false;
    this.addChild(this.face);
    this.face.addChild(this.picture, this.caption);
    this.arrange();
    this.on(TOUCH_BEGIN, () => this.showPress(true));
    for (const end of [TOUCH_END, TOUCH_END_OUTSIDE, 'removed']) this.on(end, () => this.showPress(false));
    this.refresh();
  }

  get kind(): ButtonKind {
    return this.ownKind;
  }
  set kind(kind: ButtonKind) {
    this.ownKind = kind;
    this.refresh();
  }

  get text(): string {
    return this.caption.text;
  }
  set text(text: string | number | null | undefined) {
    this.caption.text = text;
    this.placeIcon();
    this.compareOffer();
  }
  set textId(id: number) {
    this.text = words.of(id);
  }
  get textSize(): number {
    return this.caption.size;
  }
  set textSize(size: number) {
    this.caption.size = size;
  }

  /** Text style, for a button whose ground doesn't suit the usual text style of its kind. */
  get look(): TextLook {
    return this.caption.look;
  }
  set look(text: TextLook) {
    this.setLooks({ text });
  }

  /** The button's own pictures replace those of its kind. */
  get up(): string | undefined {
    return this.looks.up;
  }
  set up(up: string | undefined) {
    this.setLooks({ up });
  }
  get down(): string | undefined {
    return this.looks.down;
  }
  set down(down: string | undefined) {
    this.setLooks({ down });
  }
  get disabled(): string | undefined {
    return this.looks.disabled;
  }
  set disabled(disabled: string | undefined) {
    this.setLooks({ disabled });
  }

  get upSelected(): string | undefined {
    return this.looks.selected;
  }
  set upSelected(selected: string | undefined) {
    this.setLooks({ selected });
  }

  /** A picture in the middle of the face. With a text, it stands before the text. */
  get icon(): string | undefined {
    return this.iconPicture?.source;
  }
  set icon(key: string | undefined) {
    this.iconPicture ??= this.face.addChildAt(new Image(), 1).pin({ centerX: 0, centerY: 0 });
    this.iconPicture.source = key;
    this.placeIcon();
    this.compareOffer();
  }

  get enabled(): boolean {
    return this.isEnabled;
  }
  set enabled(enabled: boolean) {
    if (enabled === this.isEnabled) return;
    this.isEnabled = enabled;
    this.eventMode = enabled ? 'static' : 'auto';
    this.showPress(false);
    this.refresh();
  }

  /**
   * Whether the button leads to something that isn't open yet. It looks locked but takes taps, so that its listener can
   * say what opens it.
   */
  get locked(): boolean {
    return this.lockPicture?.visible ?? false;
  }
  set locked(locked: boolean) {
    if (locked === this.locked) return;
    this.lockPicture ??= this.addChild(assign(new Image(), { source: theme.lock, ...LOCK })).pin({ right: 6, top: 4 });
    this.lockPicture.visible = locked;
    this.refresh();
  }

  /**
   * Whether the player lacks something that the button needs. It looks disabled but takes taps, so that its listener
   * can say what is missing or where to get it.
   */
  get refuses(): boolean {
    return this.isRefusing;
  }
  set refuses(refuses: boolean) {
    if (refuses === this.isRefusing) return;
    this.isRefusing = refuses;
    this.refresh();
  }

  get selected(): boolean {
    return this.isSelected;
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return;
    this.isSelected = selected;
    this.refresh();
    this.compareOffer();
  }

  override containsPoint({ x, y }: PointData): boolean {
    const [beyondX, beyondY] = [this.width, this.height].map((size) => Math.max(0, LEAST_TAP_SIZE - size) / 2);
    const inside = x >= -beyondX && y >= -beyondY && x < this.width + beyondX && y < this.height + beyondY;
    return this.touchEnabled && inside;
  }

  /**
   * The looks of the button's kind, replaced by its own ones. A button with its own picture takes only the text styles
   * of its kind.
   */
  protected get looks(): Partial<ButtonLook> {
    const kind = theme.buttons?.[this.kind];
    const bare = this.own.up && kind && { text: kind.text, selectedText: kind.selectedText };
    return { ...(bare ?? kind), ...this.own };
  }

  protected setLooks(looks: Partial<ButtonLook>): void {
    // A look that is set to undefined falls back to that of the kind.
    this.own = Object.fromEntries(Object.entries({ ...this.own, ...looks }).filter(([, look]) => look !== undefined));
    this.refresh();
    // The button is as large as its picture, which may come late.
    if (looks.up && !resources.get(looks.up)) resources.load(looks.up).then(() => this.destroyed || this.resized());
  }

  /**
   * Tells taps when the button does something else now. Numbers don't count, as they may change with each tap, for
   * example from level to level. Only those beside an icon do, as they are prices.
   */
  private compareOffer(): void {
    const text = this.icon ? this.icon + this.text : this.text.replace(/\d+/g, '');
    const offer = `${text} ${this.isSelected}`;
    if (offer !== this.offer) renew(this);
    this.offer = offer;
  }

  /** Places the picture and the text on the face. */
  protected arrange(): void {
    this.picture.pin({ percentWidth: 100, percentHeight: 100 });
    this.caption.pin({ left: 8, right: 8, top: 0, bottom: 4 });
    this.caption.setLooks({ align: 'center', verticalAlign: 'middle', fit: true });
  }

  /** Shows the button as its state demands. */
  protected refresh(): void {
    const { up, down, disabled, selected, text = 'button', selectedText = text } = this.looks;
    const isShut = !this.isEnabled || this.locked || this.isRefusing;
    this.picture.source = (isShut ? disabled : (this.isSelected && selected) || (this.isPressed && down)) || up;
    const look = this.isSelected ? selectedText : text;
    if (this.caption.look !== look) this.caption.look = look;
    setGrey(this.face, !this.isEnabled && !disabled);
    // Locked buttons are tinted, not greyed out: a tint costs nothing, and a screen may have many of them.
    this.picture.tint = this.locked && !disabled ? LOCKED_TINT : 0xffffff;
    this.resized();
  }

  protected override contentSize() {
    const { size, up } = this.looks;
    const picture: Texture | undefined = up && resources.get(up);
    return size ? { width: size[0], height: size[1] } : { width: picture?.width ?? 0, height: picture?.height ?? 0 };
  }

  protected override resized(): void {
    const { face, width, height } = this;
    assign(face, { width, height });
    face.pivot.set(width / 2, height / 2);
    face.position.copyFrom(face.pivot);
    super.resized();
    this.placeIcon();
  }

  /** Beside a text, the icon is 1.6 times as high as the letters, and both are centred together. */
  private placeIcon(): void {
    if (!this.iconPicture) return;
    const side = this.text ? this.caption.size * 1.6 : undefined;
    const room = side && this.iconPicture.source ? side + GAP : 0;
    if (side) assign(this.iconPicture, { width: side, height: side });
    // The icon takes room from the text.
    this.caption.pin({ left: 8 + room });
    this.iconPicture.pin({ centerX: -(room && this.caption.textWidth + GAP) / 2 });
  }

  private showPress(pressed: boolean): void {
    if (pressed === this.isPressed) return;
    this.isPressed = pressed;
    this.refresh();
    const [ms, easing] = pressed ? ([50, ease.quadOut] as const) : ([160, ease.backOut] as const);
    // A button with a pressed picture sinks, and its text and icon sink with it. Any other button shrinks.
    const sinks = this.looks.down !== undefined;
    const scale = pressed && !sinks ? 0.93 : 1;
    const depth = pressed && sinks ? -PRESS_DEPTH : 0;
    for (const part of [this.face.scale, this.caption.pivot, this.iconPicture?.pivot]) if (part) stopTweens(part);
    tween(this.face.scale).to({ x: scale, y: scale }, ms, easing);
    for (const part of [this.caption, this.iconPicture]) if (part) tween(part.pivot).to({ y: depth }, ms, easing);
  }
}

/** A button that is on or off. Each tap switches `selected` and emits 'change'. A listener may switch it back. */
export class ToggleButton extends Button {
  constructor() {
    super();
    this.on(TAP, () => {
      this.selected = !this.selected;
      this.emit('change', this.selected);
    });
  }
}

export interface ButtonProps {
  text?: string | number;
  /** Id of a text that never changes. */
  textId?: number;
  kind?: ButtonKind;
  up?: string;
  down?: string;
  disabled?: string;
  icon?: string;
  enabled?: boolean;
  locked?: boolean;
  selected?: boolean;
  upSelected?: string;
  look?: TextLook;
  textSize?: number;
}

export const button = holder<Button, ButtonProps>(Button);
export const toggleButton = holder<ToggleButton, ButtonProps>(ToggleButton);
