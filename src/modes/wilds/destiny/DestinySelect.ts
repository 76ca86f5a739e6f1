/*
 * Shows one die for each face with the number the player owns, and lets the player move by one of
 * them. The counts come from `BagData` and are drawn again when its `update` rises. Tapping a die
 * that the player has sends `DestinySelectEvent`, whose command then starts the walk.
 */
import { Items } from '../../../config/items';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { paperInner, SCREEN } from '../../../core/ui/style';
import { TAP } from '../../../engine/component';
import { button, label } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { each, skin, skinned } from '../../../engine/skin';
import { BagData } from '../../../player/bag/BagData';
import { DestinySelectEvent } from '../YewaiEvents';
import { FACES } from './rules';

/**
 * Top left corner of a field, three to a row. For `k` 4 that is column 1 and row 1, so x is 28 +
 * 158 = 186 and y is 56 + 152 = 208.
 */
const at = (k: number) => ({ x: 28 + (k % 3) * 158, y: 56 + Math.floor(k / 3) * 152 });

const DestinySelectSkin = skin(
  'DestinySelectSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 462, textId: 1007301 /* 选点 */, close: 'btn0' },
    each('ground', FACES, (k) => paperInner({ ...at(k), width: 148, height: 144 })),
    each('disc', FACES, (k) =>
      button('disc', {
        kind: 'plain',
        up: `217_json.die${k + 1}`,
        x: at(k).x + 26,
        y: at(k).y + 10,
        width: 96,
        height: 96,
      }),
    ),
    each('count', FACES, (k) =>
      label('count', { look: 'onPaper', x: at(k).x, y: at(k).y + 108, width: 148, align: 'center' }),
    ),
    button('btn1', { centerX: 0, bottom: 28, width: 216, kind: 'second', textId: 1001218 /* 确定 */ }),
  ),
);

/** Lets the player choose the face of a die. */
export class DestinySelect extends skinned(Dialog, DestinySelectSkin) {
  static get instance(): DestinySelect {
    return single(DestinySelect);
  }

  /**
   * This button only closes the window. The choice is made by tapping a die.
   */
  protected override closeParts = ['btn1'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (let face = 1; face <= FACES; face++) this[`disc${face - 1}`].on(TAP, () => this.choose(face));
    this.display(BagData.instance, ['update'], this.refresh);
  }

  /**
   * Parts count from 0 but faces from 1, hence `k + 1`: `count0` shows the item `Items.die + 1`.
   */
  private refresh(): void {
    for (let k = 0; k < FACES; k++) this[`count${k}`].text = `x${BagData.instance.getCount(Items.die + k + 1)}`;
  }

  /**
   * Without such a die the player gets a message and the window stays open for another choice.
   */
  private choose(face: number): void {
    if (BagData.instance.getCount(Items.die + face) <= 0) {
      ErrorCode.addCode(Codes.noMaterial);
      return;
    }
    MvcEventDispatcher.dispatch(UI_ID_YEWAI, new DestinySelectEvent({ idx: face }));
    this.hide();
  }
}
