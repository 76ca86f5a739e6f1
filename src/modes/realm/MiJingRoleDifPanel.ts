/*
 * Opens a dialog with two strips, one for enemies and one for rewards, and fills them from
 * MiJingData. Each opening empties the strips and sends a request for the current posID. The
 * answer isn't handled here: the dialog watches difUpdate and reads the stored results when it
 * changes.
 */
import { getRewards } from '../../config/formats/rewards';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ItemRender } from '../../widgets/goods/itemCells';
import { ask } from './MiJingCommands';
import { MiJingData } from './MiJingData';
import { MiJingDifEvent } from './MiJingEvents';
import { MiJingRolePic3 } from './MiJingRoleCells';

const MiJingRoleDifPanelSkin = skin(
  'MiJingRoleDifPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 546, textId: 1007755 /* 查看敌情 */ },
    heading({ y: 52, textId: 1007754 /* 敌人 */ }),
    strip('bar', 'foes', { x: 20, y: 96, width: 544, height: 136, itemRenderer: () => MiJingRolePic3 }),
    heading({ y: 250, textId: 1007756 /* 战利品 */ }),
    strip('bar0', 'rewards', {
      x: 20,
      y: 286,
      width: 544,
      height: 136,
      padding: 10,
      itemRenderer: () => ItemRender,
    }),
    button('btn', { centerX: 0, bottom: 28, width: 216, textId: 1001218 /* 确定 */ }),
  ),
);

/** Shows the enemies where the walk has ended, with their health and what they guard. */
export class MiJingRoleDifPanel extends skinned(Dialog, MiJingRoleDifPanelSkin) {
  static get instance(): MiJingRoleDifPanel {
    return single(MiJingRoleDifPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 10;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(MiJingData.instance, ['difUpdate'], this.fill);
    this.rewards.on(TAP, showTappedItem);
  }

  override show(): void {
    super.show();
    // Emptied before the request goes out, so that the enemies and rewards of an earlier place
    // don't show while the answer is awaited.
    this.foes.dataProvider = this.rewards.dataProvider = [];
    ask(new MiJingDifEvent({ id: MiJingData.instance.posID }));
  }

  /**
   * The rewards are stored as a string, which getRewards turns into items for the strip. The enemy
   * cells look up their health in bossList by heroId when they draw, so that record must be as
   * recent as bossList1.
   */
  private fill(): void {
    const { bossList1, strReward } = MiJingData.instance;
    this.foes.dataProvider = bossList1;
    this.rewards.dataProvider = getRewards(strReward);
  }
}
