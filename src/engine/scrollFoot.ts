import { Component } from './component';
import { cropViews } from './crop';
import { Image } from './image';

/** How far the picture takes to come out of the ground. */
const HAZE = 48;

/** A picture at the foot of a view, seen below the content alone: nothing of it looks through between cells. */
export class ScrollFoot extends Component {
  readonly picture = Object.assign(new Image(), { touchEnabled: false }).pin({ centerX: 0, bottom: 0 });
  /** Lets the picture begin as softly as the view's lower edge ends. */
  readonly haze = Object.assign(new Image(), { touchEnabled: false, height: HAZE, scaleY: -1, y: HAZE });

  constructor() {
    super();
    this.touchEnabled = false;
    const [begin, end] = cropViews(this);
    for (const child of [begin, this.picture, this.haze.pin({ left: 0, right: 0 }), end]) this.addChild(child);
  }
}
