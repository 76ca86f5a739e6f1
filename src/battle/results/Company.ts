import { MovieClip } from '../../core/anim/MovieClip';
import { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { setProps } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { type HurtTotal, WarData } from '../WarData';

type Place = [x: number, y: number, size: number];
/** The best stands in front, the others beside and behind. Later ones lie above earlier ones. */
const winners: Place[] = [
  [320, 590, 1.3],
  [204, 574, 1.14],
  [436, 574, 1.14],
  [104, 558, 1],
  [536, 558, 1],
];
const losers: Place[] = [
  [290, 578, 1.36],
  [446, 562, -1.1],
];

const POSITIONS = 7;
/** Of a fight that nobody watched, the line-up stands for those who fought. */
const lineUp = () =>
  Array.from({ length: POSITIONS }, (_, k) => RoleData.instance.getFightUnit(k + 1)?.pic ?? '').filter(Boolean);

const best = ({ hurt }: HurtTotal, { hurt: other }: HurtTotal) => other - hurt;

/** What they stand on. */
const grounds = {
  true: { source: '102_json.stage', x: 36, y: 526 },
  false: { source: '102_json.dusk', x: 70, y: 378 },
};

/** Those who fought for the player: they jump for joy, or hang their heads. */
export class Company extends Component {
  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  show(won: boolean): void {
    this.clear();
    const own = Object.values(WarData.instance.hurtList).filter(({ camp }) => camp === 0);
    const pics = own.length ? own.sort(best).map(({ pic }) => pic) : lineUp();
    setProps(this.addChild(new Image()), grounds[`${won}`]);
    const places = (won ? winners : losers).slice(0, pics.length);
    for (const [k, [x, y, size]] of [...places.entries()].reverse()) {
      const figure = this.addChild(new MovieClip(pics[k]));
      figure.position.set(x, y);
      figure.scale.set(size, Math.abs(size));
      // Who jumps together looks drilled.
      figure.gotoAndPlay(won ? 'shengli' : 'shoushang', (k * 0.37) % 1, 0);
    }
  }

  clear(): void {
    for (const part of [...this.children]) part.destroy();
  }
}
