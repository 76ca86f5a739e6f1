/*
 * A small popup with a single text about the country bonus, whose number comes from the tuning
 * table.
 */
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { button, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';

const RoleCountryPanelSkin = skin(
  'RoleCountryPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 300, textId: 1001222 /* 国家加成 */, close: 'btn0', hint: 'lb1' },
    richLabel('intro', { look: 'onPaper', x: 40, y: 64, width: 440, align: 'center', lineSpacing: 8 }),
    button('btn', { centerX: 0, bottom: 34, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** Tells what heroes of the same country add to each other. */
export class RoleCountryPanel extends skinned(Dialog, RoleCountryPanelSkin) {
  static get instance(): RoleCountryPanel {
    return single(RoleCountryPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 60;

  /**
   * The text is the same for all heroes, so it is filled in once, when the parts are made, and not
   * at each `show`.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    // The number carries its own colour tag, so the whole text has to be set as `markup`. A tuned
    // value of 10 would give a red "10%".
    const bonus = `<font color="#c8301a">${tunedText(Tuning.countryBonus)}%</font>`;
    this.intro.markup = getLanguage(1001224 /* 前排和后排不少于… */, bonus);
  }
}
