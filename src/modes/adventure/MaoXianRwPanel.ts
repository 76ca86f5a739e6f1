/*
 * Shows what a kind of pet brings, with one strip of rewards for a catch and one for an escape.
 * `show` takes the pet's id, reads both reward texts from its table row and fills the strips, so a
 * later call on the shared instance replaces both lists. Taps on items in either strip go to the
 * same handler.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { getRewards } from '../../config/formats/rewards';
import { Periods } from '../../config/periods';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShenChongDefinition, ShenChongVo } from '../../growth/pets/tables';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';

const rewards = { x: 20, width: 544, height: 122, padding: 14, gap: 20, itemRenderer: () => BossRWRender } as const;

const MaoXianRwPanelSkin = skin(
  'MaoXianRwPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 492, textId: 1005632 /* 捕捉奖励 */, close: 'btn' },
    label('lb0', { look: 'noteOnPaper', y: 48, left: 32, right: 32, align: 'center', textId: 1005636 /* 捉到或逃… */ }),
    heading('lb', { y: 78, textId: 1005633 /* 捕捉成功 */ }),
    strip('bar', 'caught', { y: 114, ...rewards }),
    heading('lb1', { y: 236, textId: 1005634 /* 被它逃走 */ }),
    strip('bar0', 'consolation', { y: 272, ...rewards }),
    button('btn1', { centerX: 0, bottom: 28, width: 216, textId: 1005635 /* 知道了 */ }),
  ),
);

/** Shows the reward for catching a pet, and the consolation if the pet escapes. */
export class MaoXianRwPanel extends skinned(Dialog, MaoXianRwPanelSkin) {
  static get instance(): MaoXianRwPanel {
    return single(MaoXianRwPanel);
  }

  protected override lift = 60;
  protected override closeParts = ['btn1'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Bound here and not in `show`, which runs for each opening and would bind the handler again.
    for (const list of [this.caught, this.consolation]) list.on(TAP, showTappedItem);
  }

  override show(pet: number): void {
    super.show();
    const { win_reward, lose_reward } = ShenChongDefinition.instance.getVo(pet);
    const caught = getRewards(win_reward);
    // During the adventure's period a catch counts double: a pet with `num` 1 is shown as 2. Other
    // goods and the consolation keep their amounts. Inside the loop, `pet` is a reward and hides
    // the id of the same name.
    if (HdAddData.instance.getState(Periods.adventure))
      for (const pet of caught) if (pet instanceof ShenChongVo) pet.num *= 2;
    this.caught.dataProvider = caught;
    this.consolation.dataProvider = getRewards(lose_reward);
  }
}
