/*
 * Announces a higher step on the ladder with the emblem of that step in front of a flashing light.
 * The look and the effect are set up once, while show puts in the step and its stars each time.
 */
import { Dialog } from '../../core/ui/Dialog';
import { band } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { group } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { stepPic } from './ArenaStepPic';

/**
 * The light comes before the emblem, so the effect is drawn behind it.
 */
const ArenaStepUpPanelSkin = skin(
  'ArenaStepUpPanelSkin',
  SCREEN,
  band(
    'panel',
    { height: 300, textId: 1002327 /* 段位提升 */, close: 'btn' },
    group('light', { centerX: 0, y: 120 }),
    stepPic('emblem', { centerX: 0, y: 74, scaleX: 1.2, scaleY: 1.2 }),
  ),
);

/** Tells the player about reaching a higher step on the ladder. */
export class ArenaStepUpPanel extends skinned(Dialog, ArenaStepUpPanelSkin) {
  static get instance(): ArenaStepUpPanel {
    return single(ArenaStepUpPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.emblem.look = 'body';
    UIUtil.showMcFlash(this.light, 'gongchengbazhai', { scale: 1.3 });
    // A tap anywhere on the dialog closes it, not just one on the button.
    this.on(TAP, () => this.hide());
  }

  override show(gradingId: number, star: number): void {
    super.show();
    this.emblem.setData(gradingId, star);
  }
}
