import { dark, GOLD, light } from '../brush/colour';
import { document } from '../brush/document';
import { line, oval, pen, rect } from '../brush/ink';
import { write } from '../brush/lettering';
import { HEIGHT, rays, WIDTH } from '../brush/light';
import { at, over, turned } from '../brush/place';
import { fields } from '../fields/fields';
import { ground, windowSheet } from '../make';

// Cards of bosses, each with light of its own, and the ground behind them.

const SCENE = [266, 152];

/** The background of a boss's card, dark for bosses that the player can't fight. */
const scene = (color: string, isLit = true) => {
  const [width, height] = SCENE;
  return {
    width,
    height,
    body: over(
      rect(0, 0, width, height, 0, color),
      isLit ? rays(width / 2, 96, 240, light(color, 0.75), 0.8, 14) : '',
      rect(0, 112, width, 40, 0, dark(color, 0.3)),
      line(`M0 112H${width}`, dark(color, 0.55), 3),
      oval(width / 2, 138, 88, 11, dark(color, 0.6), 'opacity=".5"'),
    ),
  };
};

const name = over(rect(3, 3, 214, 38, 8, '#5f2418', pen(3)), rect(8, 8, 204, 28, 5, '#742e1e', pen(1.5, GOLD)));
const stamp = turned(
  -8,
  rect(-60, -22, 120, 44, 6, 'none', pen(4, '#d8402c')),
  write('已击败', 0, -1, 30, { to: 'middle', color: '#d8402c', ink: 0 }),
);

/** An empty battlefield. `shade` darkens it, from 0 to 1. */
const field = (map: number, shade: number) =>
  document(
    WIDTH,
    HEIGHT,
    over(
      fields[map].map((layer) => layer()),
      rect(0, 0, WIDTH, HEIGHT, 0, '#2a1040', `opacity="${shade}"`),
    ),
  );

export default [
  windowSheet('207', {
    scene0: scene('#f0a24a'),
    scene1: scene('#b98ad8'),
    scene2: scene('#8fc87a'),
    scene3: scene('#7ab8d8'),
    sceneOff: scene('#9d95b8', false),
    name: { width: 220, height: 44, body: name },
    beaten: { width: 132, height: 66, body: at(66, 33, stamp) },
  }),
  ground('207_bg1_jpg', field(0, 0.35), { groups: ['207'] }),
  ground('207_bg2_jpg', field(1, 0)),
];
