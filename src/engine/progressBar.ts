import { Component, closest } from './component';
import { Image } from './image';
import { Label } from './label';
import { part } from './skin';
import { Stage } from './stage';
import { type ProgressColor, theme } from './theme';
import { type Chain, ease, tween } from './tween';

/** Pixels between the edge of the track and the fill. */
const RIM = 3;
/** Milliseconds that a bar takes to fill. */
const FILL_TIME = 260;

/** Shows how far a value has come to its maximum, with a text on it where one is set. */
class ProgressBar extends Component {
  readonly caption = new Label();
  #track = new Image();
  #fill = new Image();
  #value = 0;
  #maximum = 100;
  #level = 0;
  #rising?: Chain<ProgressBar>;

  constructor() {
    super();
    this.touchChildren = false;
    this.#track.pin({ percentWidth: 100, percentHeight: 100 });
    this.#fill.pin({ left: RIM, top: RIM, bottom: RIM });
    this.caption.pin({ left: 0, right: 0, top: 0, bottom: 0 });
    this.caption.setLooks({ look: 'count', align: 'center', verticalAlign: 'middle', fit: true });
    this.addChild(this.#track, this.#fill, this.caption);
    this.#track.source = theme.progress?.track;
    this.fill = 'gold';
  }

  get value(): number {
    return this.#value;
  }
  set value(value: number) {
    this.#value = value;
    this.#flow();
  }
  get maximum(): number {
    return this.#maximum;
  }
  set maximum(maximum: number) {
    this.#maximum = maximum;
    this.#flow();
  }

  /** A colour of the theme, or the key of a picture. */
  set fill(fill: ProgressColor | (string & {})) {
    this.#fill.source = theme.progress?.fills[fill as ProgressColor] ?? (fill.includes('_') ? fill : undefined);
  }

  get text(): string {
    return this.caption.text;
  }
  set text(text: string | number | null | undefined) {
    this.caption.text = text;
  }

  /** Which part of it is filled at the moment. */
  get level(): number {
    return this.#level;
  }
  set level(level: number) {
    this.#level = level;
    this.resized();
  }

  /** Fills the bar up to its value where it is seen; it never runs back. */
  #flow(): void {
    const level = this.#maximum > 0 ? Math.min(Math.max(this.#value / this.#maximum, 0), 1) : 0;
    this.#rising?.stop();
    if (level > this.#level && closest(this, Stage)) {
      this.#rising = tween<ProgressBar>(this).to({ level }, FILL_TIME, ease.quadOut);
    } else this.level = level;
  }

  protected override resized(): void {
    this.#fill.visible = this.#level > 0;
    this.#fill.width = this.#level * (this.width - 2 * RIM);
    super.resized();
  }
}

interface ProgressProps {
  value?: number;
  maximum?: number;
  fill?: ProgressColor | (string & {});
  text?: string | number;
}

export const progressBar = part<ProgressBar, ProgressProps>(ProgressBar);
