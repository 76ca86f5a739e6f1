import { getRewards } from '../../config/formats/rewards';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { flyRewards } from '../../core/anim/flyRewards';
import { Dialog } from '../../core/ui/Dialog';
import { band } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { label } from '../../engine/kit';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, ItemCell } from '../../widgets/goods/itemCells';

const gift = () => getRewards(tunedText(Tuning.welcomeGift));

/** The row is a little smaller than usual, so that all gifts are visible at once. */
const GIFTS = { x: 10, y: 106, width: 660, height: 90, scaleX: 0.94, scaleY: 0.94 };

const NewGiftPanelSkin = skin(
  'NewGiftPanelSkin',
  SCREEN,
  band(
    'panel',
    { height: 226, textId: 1009819 /* 迎新礼包 */ },
    label({ look: 'body', textId: 1009820 /* 路远，辛苦了。盘… */, left: 30, right: 30, y: 54, align: 'center' }),
    strip('bar', 'list', { ...GIFTS, gap: 24, itemRenderer: () => BossRWRender }),
  ),
);

/** Shows the gift that a new player finds in the luggage. */
export class NewGiftPanel extends skinned(Dialog, NewGiftPanelSkin) {
  static get instance(): NewGiftPanel {
    return single(NewGiftPanel);
  }

  override readonly isQuestion = true;
  private whenSeen = () => {};

  /** Whether the player has seen the gift on this device. */
  get isSeen(): boolean {
    return platform.storage.get(this.key) !== undefined;
  }
  private get key(): string {
    return `NewGift${RoleData.instance.pid}`;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, (tap: Touch) => {
      if (closest(tap.target, ItemCell)) showTappedItem(tap);
      else if (this.parent) this.dismiss();
    });
  }

  override show(whenSeen = () => {}): void {
    this.whenSeen = whenSeen;
    super.show();
    this.list.dataProvider = gift();
  }

  /** A tap anywhere takes the gift, except a tap on an item. */
  protected override dismiss(): void {
    flyRewards(gift());
    super.dismiss();
  }

  protected override closed(): void {
    platform.storage.set(this.key, '1');
    this.whenSeen();
  }
}
