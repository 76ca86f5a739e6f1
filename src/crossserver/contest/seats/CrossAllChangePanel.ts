/*
 * Shows the player's former and new place side by side when CrossServiceData reports a change of
 * place. Both numbers are read once in show, so an open dialog keeps its texts until it is shown
 * again.
 */
import { getLanguage } from '../../../core/text/LanguageManager';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { SCREEN } from '../../../core/ui/style';
import { TAP } from '../../../engine/component';
import { image, label } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { CrossServiceData, UNRANKED } from '../CrossServiceData';

const place = { y: 112, width: 170, align: 'center', fit: true } as const;

const CrossAllChangePanelSkin = skin(
  'CrossAllChangePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 220, textId: 1007426 /* 席位变动 */ },
    // “你的名次有了变化”
    label({ look: 'noteOnPaper', left: 24, right: 24, y: 62, align: 'center', fit: true, textId: 1007427 }),
    label('last', { look: 'onPaper', x: 48, ...place }),
    image({ source: 'kit_json.next', centerX: 0, y: 116, touchEnabled: false }),
    label('now', { look: 'headingOnPaper', x: 302, ...place }),
  ),
);

/** Tells players that their place on the mountain has changed. */
export class CrossAllChangePanel extends skinned(Dialog, CrossAllChangePanelSkin) {
  static get instance(): CrossAllChangePanel {
    return single(CrossAllChangePanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The popup is built without a close button, so a tap on the dialog itself closes it.
    this.on(TAP, () => this.hide());
  }

  override show(): void {
    super.show();
    const { lastRank, loc } = CrossServiceData.instance;
    // Rank 0 means no place and gives the UNRANKED text. A player who goes from 0 to 5 sees that
    // text on the left and place 5 on the right.
    const text = (rank: number) => (rank ? getLanguage(1007428 /* 第{0}名 */, rank) : UNRANKED);
    this.last.text = text(lastRank);
    this.now.text = text(loc);
  }
}
