import { Functions } from '../../config/functions';
import { fromFeatures, isOpen, mayEnter } from '../../core/feature';
import type { GrowthStep } from '../../core/hooks';
import { paperInner, redDot } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { bundle, part, skin, skinned, View } from '../../engine/skin';
import { growthWindows } from '../exit';
import { stepCard } from './StepCard';

/** The function that has to be open for each way. The ways stand side by side, in the order of `growthWindows`. */
const gates = { 1: Functions.heroes, 2: Functions.enhancing, 3: Functions.recruitment } as const;
type Place = keyof typeof gates;
const places = [1, 2, 3] as const;

const WAY_WIDTH = 184;
/** How high each way is, and how large its picture: smaller below the step that helps most. */
const looks = {
  alone: { height: 204, picture: 100, top: 14 },
  belowStep: { height: 148, picture: 66, top: 6 },
};
/** Height of the advised step, with the room below it. */
const STEP_HEIGHT = 92;

const way = <P extends Place>(place: P, picture: string, textId: number) => {
  const x = 200 * (place - 1);
  return bundle(
    paperInner(`way${place}`, { x, width: WAY_WIDTH }),
    image(`sign${place}`, { source: `102_json.${picture}`, touchEnabled: false }),
    button(`btn${place}`, { x: x + 12, width: 160, textId }, redDot(`dot${place}`)),
  );
};

const WaysToGrowSkin = skin(
  'WaysToGrowSkin',
  { width: 584, touchThrough: true },
  stepCard('step', {}),
  group(
    'ways',
    {},
    way(1, 'role', 1001100 /* 英雄升级 */),
    way(2, 'equip', 1001700 /* 强化装备 */),
    way(3, 'recruit', 1002900 /* 招募英雄 */),
  ),
);

/**
 * What a defeated player can do to win: the step that helps most now, and below it the ways to all others, if the fight
 * `hasWays`.
 */
class WaysToGrow extends skinned(View, WaysToGrowSkin) {
  /** Called with the way that the player has chosen. */
  chosen?: (place: Place) => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const place of places) {
      this[`btn${place}`].on(TAP, () => {
        if (mayEnter(gates[place])) this.chosen?.(place);
      });
    }
  }

  /** `missing` is the power that the player's team lacked. */
  show(step: GrowthStep | undefined, missing: number, hasWays: boolean): void {
    const { height, picture, top } = looks[step ? 'belowStep' : 'alone'];
    this.step.show(step, missing);
    this.ways.y = step ? STEP_HEIGHT : 0;
    this.ways.visible = hasWays;
    this.height = hasWays ? this.ways.y + height : this.step.height;
    for (const place of places) {
      const [ground, sign, button] = [this[`way${place}`], this[`sign${place}`], this[`btn${place}`]];
      ground.height = height;
      assign(sign, { x: ground.x + (WAY_WIDTH - picture) / 2, y: top, width: picture, height: picture });
      button.y = height - 76;
      button.locked = !isOpen(gates[place]);
      const helps = !!fromFeatures('windows', growthWindows[place])?.calls?.();
      this[`dot${place}`].visible = helps;
      // A green button helps now. Below the step that helps most, only that step has one.
      button.kind = helps && !step ? 'claim' : 'second';
    }
  }
}
export const waysToGrow = part(WaysToGrow);
