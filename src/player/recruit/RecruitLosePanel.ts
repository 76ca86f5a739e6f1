import type { IItemDisplay } from '../../config/formats/display';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeHint, cover, inMiddle, popupFrame } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Dialog } from '../../widgets/dialogs/Dialog';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, rewardCell } from '../../widgets/itemCells';

export const RecruitLosePanelSkin = skin(
  'RecruitLosePanelSkin',
  { width: 640, height: 1136 },
  cover(),
  inMiddle(
    1136,
    popupFrame(
      'panel',
      { y: 360, width: 480, height: 270, title: 'title' },
      label('note', { look: 'onPaper', x: 40, y: 200, width: 400, align: 'center', fit: true }),
      closeHint('lb'),
    ),
    rewardCell('cell', { x: 275, y: 446 }),
  ),
);

/** A guest of the tavern has declined: shows the bottles that come back. */
export class RecruitLosePanel extends skinned(Dialog, RecruitLosePanelSkin) {
  static get instance(): RecruitLosePanel {
    return single(RecruitLosePanel);
  }

  protected override lift = 60;
  protected override texts = { title: 1002931, lb: 1000160 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, ({ target }: Touch) => {
      if (closest(target, BossRWRender)) ShowRewardPanel.instance.show(this.cell.data);
      else this.hide();
    });
  }

  override show(reward: IItemDisplay): void {
    super.show();
    this.cell.data = reward;
    // Part of a single bottle is none.
    this.cell.visible = reward.num > 0;
    this.note.text = reward.num > 0 ? getLanguage(1002932) : '对方婉言谢绝，桂花酿也喝光了。';
  }
}
