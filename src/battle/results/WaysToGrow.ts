import { Functions } from '../../config/functions';
import { isOpen, mayEnter } from '../../core/feature';
import { paperInner, redDot } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, image } from '../../engine/kit';
import { bundle, part, skin, skinned, View } from '../../engine/skin';
import { EquipData } from '../../player/equip/EquipData';
import { RoleData } from '../../player/RoleData';
import { RecruitData } from '../../player/recruit/RecruitData';

/** The function that has to be open for each way. The ways stand side by side, in the order of `growthWindows`. */
const gates = { 1: Functions.heroes, 2: Functions.enhancing, 3: Functions.recruitment } as const;
type Place = keyof typeof gates;
const places = [1, 2, 3] as const;

const way = <P extends Place>(place: P, picture: string, textId: number) => {
  const x = 200 * (place - 1);
  return bundle(
    paperInner({ x, width: 184, height: 204 }),
    image({ source: `102_json.${picture}`, x: x + 42, y: 14, touchEnabled: false }),
    button(`btn${place}`, { x: x + 12, y: 128, width: 160, textId }, redDot(`dot${place}`)),
  );
};

const WaysToGrowSkin = skin(
  'WaysToGrowSkin',
  { width: 584, height: 204, touchThrough: true },
  way(1, 'role', 1001100 /* 英雄升级 */),
  way(2, 'equip', 1001700 /* 强化装备 */),
  way(3, 'recruit', 1002900 /* 招募英雄 */),
);

/** The windows where a defeated player can grow stronger. */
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

  show(): void {
    const helps = { 1: RoleData.instance.canNote, 2: EquipData.instance.canNote, 3: RecruitData.instance.canNote };
    for (const place of places) {
      const button = this[`btn${place}`];
      button.locked = !isOpen(gates[place]);
      button.kind = helps[place] ? 'claim' : 'second';
      this[`dot${place}`].visible = helps[place];
    }
  }
}
export const waysToGrow = part(WaysToGrow);
