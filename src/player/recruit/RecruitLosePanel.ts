/*
 * Tells the player that a guest has declined and shows the returned bottles, if there are some, in
 * a single reward cell. The caller passes the reward to show, which fills the cell and picks the
 * matching text.
 */
import type { IItemDisplay } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, rewardCell } from '../../widgets/goods/itemCells';

const RecruitLosePanelSkin = skin(
  'RecruitLosePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 250, textId: 1002931 /* 缘分未到 */, hint: 'lb' },
    rewardCell('cell', { x: 215, y: 64 }),
    label('note', { look: 'onPaper', x: 40, y: 182, width: 440, align: 'center', fit: true }),
  ),
);

/** Shows that a guest has declined, and how many bottles the player gets back. */
export class RecruitLosePanel extends skinned(Dialog, RecruitLosePanelSkin) {
  static get instance(): RecruitLosePanel {
    return single(RecruitLosePanel);
  }

  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // One listener on the whole dialog serves both cases: a tap within the reward cell opens its
    // details, and a tap elsewhere closes the dialog.
    this.on(TAP, ({ target }: Touch) => {
      if (closest(target, BossRWRender)) ShowRewardPanel.instance.show(this.cell.data);
      else this.hide();
    });
  }

  override show(reward: IItemDisplay): void {
    super.show();
    this.cell.data = reward;
    // The number is rounded down, so for a single bottle nothing comes back.
    this.cell.visible = reward.num > 0;
    // Uses the same test as the cell's visibility, so the text speaks of returned bottles exactly
    // when the cell is there to show them.
    this.note.text = getLanguage(reward.num > 0 ? 1002932 /* 对方婉言谢绝，退… */ : 1011423 /* 对方婉言谢绝，桂… */);
  }
}
