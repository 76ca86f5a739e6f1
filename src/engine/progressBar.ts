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

/** Shows how close a value is to its maximum. A text can lie on the bar. */
class ProgressBar extends Component {
  readonly caption = new Label();
  private track = new Image();
  private bar = new Image();
  private reached = 0;
  private most = 100;
  private filled = 0;
  private rising?: Chain<ProgressBar>;

  constructor() {
    super();
    this.touchChildren = false;
    this.track.pin({ percentWidth: 100, percentHeight: 100 });
    this.bar.pin({ left: RIM, top: RIM, bottom: RIM });
    this.caption.pin({ left: 0, right: 0, top: 0, bottom: 0 });
    this.caption.setLooks({ look: 'count', align: 'center', verticalAlign: 'middle', fit: true });
    this.addChild(this.track, this.bar, this.caption);
    this.track.source = theme.progress?.track;
    this.fill = 'gold';
  }

  get value(): number {
    return this.reached;
  }
  set value(value: number) {
    this.reached = value;
    this.flow();
  }
  get maximum(): number {
    return this.most;
  }
  set maximum(maximum: number) {
    this.most = maximum;
    this.flow();
  }

  /** A colour name of the theme, or the key of a picture. */
  set fill(fill: ProgressColor | (string & {})) {
    this.bar.source = theme.progress?.fills[fill as ProgressColor] ?? (fill.includes('_') ? fill : undefined);
  }

  get text(): string {
    return this.caption.text;
  }
  set text(text: string | number | null | undefined) {
    this.caption.text = text;
  }

  /** The filled part of the bar at the moment, 0 to 1. */
  get level(): number {
    return this.filled;
  }
  set level(level: number) {
    this.filled = level;
    this.resized();
  }

  /** Lets the bar grow to its value if it is on the screen. A lower value is shown at once. */
  private flow(): void {
    const level = this.most > 0 ? Math.min(Math.max(this.reached / this.most, 0), 1) : 0;
    this.rising?.stop();
    if (level > this.filled && closest(this, Stage)) {
      this.rising = tween<ProgressBar>(this).to({ level }, FILL_TIME, ease.quadOut);
    } else this.level = level;
  }

  protected override resized(): void {
    this.bar.visible = this.filled > 0;
    this.bar.width = this.filled * (this.width - 2 * RIM);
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
