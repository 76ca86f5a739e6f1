/*
 * A small popup that explains the bonus for heroes of one country, with the percentage taken from
 * the game settings.
 */
import { ConfigDefinition } from '../../config/loading/ConfigDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeHint, cover, popupFrame } from '../../core/ui/style';
import { button, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Dialog } from '../../widgets/dialogs/Dialog';

export const RoleCountryPanelSkin = skin(
  'RoleCountryPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: 520, height: 290, title: 'title', close: 'btn0' },
    richLabel('lb0', { look: 'onPaper', x: 40, y: 72, width: 440, align: 'center', lineSpacing: 8 }),
    button('btn', { centerX: 0, y: 194, width: 150 }),
    closeHint('lb1'),
  ),
);

/** Game setting: what the bonus is, in percent. */
const BONUS = 217;

/** Tells what heroes of one country add to each other. */
export class RoleCountryPanel extends skinned(Dialog, RoleCountryPanelSkin) {
  static get instance(): RoleCountryPanel {
    return single(RoleCountryPanel);
  }

  /**
   * These names, like the keys of the texts below, must match parts of the skin.
   */
  protected override closeParts = ['btn', 'btn0'];
  protected override lift = 60;
  protected override texts = { title: 1001222, btn: 1000002, lb1: 1000160 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The percent sign and the colour belong to the inserted value, so a setting of 10 appears as
    // a coloured 10%. The text therefore goes to markup of a rich label. The setting is read while
    // the parts are created.
    const bonus = `<font color="#ff5a5a">${ConfigDefinition.instance.getValueById(BONUS)}%</font>`;
    this.lb0.markup = getLanguage(1001224, bonus);
  }
}
