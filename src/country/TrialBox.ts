/*
 * Shows the reward box of a trial foe as closed, due or taken, and handles taps on it. show()
 * stores the foe and draws the state. The tap handler is attached once and reads the stored foe,
 * so the same box can be given another foe later.
 */
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { image } from '../engine/kit';
import { part, skin, skinned, View } from '../engine/skin';
import { ShowRwPanel } from '../widgets/dialogs/ShowRwPanel';
import { CountryData } from './CountryData';
import { CountryTrialBossAwardEvent } from './CountryEvents';
import type { CountryTrialVo } from './tables';

const BOX_SIZE = 80;

const TrialBoxSkin = skin(
  'TrialBoxSkin',
  { width: BOX_SIZE, height: BOX_SIZE, touchChildren: false },
  image('box', { width: BOX_SIZE, height: BOX_SIZE }),
);

/** The box of a foe. A tap opens it once the foe is beaten. Before that, a tap shows what is in it. */
export class TrialBox extends skinned(View, TrialBoxSkin) {
  /**
   * Unset until show() has run, and the tap handler relies on it.
   */
  private foe!: CountryTrialVo;

  protected override childrenCreated(): void {
    this.on(TAP, () => {
      const { id, reward_box } = this.foe;
      // Asked again at the tap, since the state may have changed after the box was drawn. A box
      // that was already taken isn't due either, so it shows the preview too.
      const isDue = CountryData.instance.trial.isBoxDue(id);
      if (isDue) MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryTrialBossAwardEvent({ id }));
      else ShowRwPanel.instance.show(reward_box, { title: getLanguage(1002517 /* 奖励预览 */), isPreview: true });
    });
  }

  show(foe: CountryTrialVo): void {
    this.foe = foe;
    const { trial } = CountryData.instance;
    const isDue = trial.isBoxDue(foe.id);
    // An earlier show() may have hidden the picture behind the animation, so it is brought back
    // before anything else.
    this.box.visible = true;
    this.box.source = trial.isBoxTaken(foe.id) ? 'ui_json.ui_box3s1' : 'ui_json.ui_box3';
    const due = UIUtil.showMc(this, isDue ? 'bboxmc3' : '', {
      name: 'due',
      x: BOX_SIZE / 2,
      y: BOX_SIZE / 2,
      scale: 0.9,
    });
    // The picture stays until the animation is there, so the place doesn't look empty in between.
    // A box that isn't due keeps its picture.
    due?.whenThere(() => {
      this.box.visible = false;
    });
  }
}
export const trialBox = part(TrialBox);
