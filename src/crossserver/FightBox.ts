import { TaskBoxDefinition, type TaskBoxVo } from '../activity/targets/tables';
import { getLanguage } from '../core/text/LanguageManager';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { image, label } from '../engine/kit';
import { part, skin, skinned, View } from '../engine/skin';
import { ShowRwPanel } from '../widgets/dialogs/ShowRwPanel';

const FightBoxSkin = skin(
  'FightBoxSkin',
  { width: 206, height: 84 },
  image('reward', { width: 84, height: 84 }),
  label('rewardLb', { look: 'noteOnPaper', left: 90, right: 0, y: 30, fit: true }),
);

/**
 * The next box for a number of fights in a day: `this.box.show(BOXES, fights, taken)`. A tap shows what is in the box.
 * Once the box can be opened, a tap emits 'take' with the box's level.
 */
class FightBox extends skinned(View, FightBoxSkin) {
  /** The box that can be opened now, or else the next one. */
  private box?: TaskBoxVo;
  private isDue = false;

  protected override childrenCreated(): void {
    this.reward.touchEnabled = true;
    this.reward.on(TAP, () => {
      const { box, isDue } = this;
      if (!box) return;
      if (isDue) this.emit('take', box.level);
      else ShowRwPanel.instance.show(box.reward, { title: getLanguage(1002517 /* 奖励预览 */), isPreview: true });
    });
  }

  /** `type` is one of `Chests`. */
  show(type: number, fights: number, taken: readonly number[]): void {
    this.box = TaskBoxDefinition.instance.next(type, taken);
    const { box } = this;
    this.isDue = !!box && box.value <= fights;
    this.reward.source = box ? 'ui_json.ui_box3' : 'ui_json.ui_box3s1';
    this.rewardLb.text = box ? getLanguage(1005226 /* 挑战 … */, fights, box.value) : getLanguage(1004202 /* 已领取 */);
    // While a reward waits, its clip takes the picture's place.
    const due = UIUtil.showMc(this.reward, this.isDue ? 'bboxmc3' : '', { name: 'due', x: 42, y: 44 });
    due?.whenThere(() => {
      this.reward.source = undefined;
    });
  }
}
export const fightBox = part(FightBox);
