/*
 * Tells a player whose level is too low for the next boss how to gain experience, and offers two
 * ways: claiming the idle rewards here, or going on to the idle window for a quick claim. `init`
 * receives the needed level, fills in the texts and starts a tick that keeps the idle time
 * current. A claim leaves as an event, and the reply is handled by its command.
 */
import { getRewards } from '../../config/formats/rewards';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { popup } from '../../core/ui/popup';
import { paperInner, SCREEN } from '../../core/ui/style';
import { UIPop } from '../../core/ui/UIPop';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { GuaJiRwLqEvent1 } from './GuaJiEvents';
import { GuaJiRwPanel1 } from './GuaJiRwPanel1';
import { getTotal, idleTimeText, quickClaimsUsed } from './idleRates';

const NOTHING_YET = 100275 /* 还没有攒下收益，… */;

const centered = { left: 10, right: 10, align: 'center', fit: true } as const;

const GuaJiPopTipsSkin = skin(
  'GuaJiPopTipsSkin',
  SCREEN,
  popup(
    'panel',
    { height: 420, textId: 1001041 /* 等级不足 */ },
    group(
      'grpLv',
      { left: 0, right: 0, y: 62, height: 34 },
      label('levelCaption', { look: 'onPaper', size: 24 }),
      label('lblLv', { look: 'warningOnPaper', size: 24 }),
    ),
    group(
      'grpHow',
      { left: 0, right: 0, y: 106, height: 28 },
      label('hint', { look: 'noteOnPaper' }),
      label('levelIn', { look: 'gainOnPaper', size: 20 }),
    ),
    group(
      'grpFun0',
      { x: 24, y: 150, width: 260, height: 240 },
      paperInner({ x: 0, width: 260, height: 240 }),
      image({ source: 'lord_exp_png', x: 80, y: 12, width: 100, height: 100, touchEnabled: false }),
      label('lblEndtime', { look: 'onPaper', size: 24, y: 118, ...centered }),
      button('claimBtn', { kind: 'claim', centerX: 0, y: 158, width: 180 }),
    ),
    group(
      'grpFun1',
      { x: 300, y: 150, width: 260, height: 240 },
      paperInner({ x: 0, width: 260, height: 240 }),
      image({ source: '2_json.wait', x: 80, y: 12, width: 100, height: 100, touchEnabled: false }),
      label('lblTimes', { look: 'onPaper', size: 24, y: 118, ...centered }),
      button('quickBtn', { kind: 'second', centerX: 0, y: 158, width: 180 }),
    ),
  ),
);

/** The next boss needs a higher level. Players get experience for that in idle time. */
export class GuaJiPopTips extends skinned(UIPop, GuaJiPopTipsSkin) {
  static get instance(): GuaJiPopTips {
    return single(GuaJiPopTips);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // “下一关需要主公” “挂机就能得到主公经验，” “领了便长进！” “前往” “领取”
    const texts = { levelCaption: 1001043, hint: 1001044, levelIn: 1001045, quickBtn: 1000167, claimBtn: 1000166 };
    // The keys are names of parts in the skin, so a part that is renamed there has to be renamed
    // here too. The cast is needed because Object.entries widens the keys to string.
    for (const [name, id] of Object.entries(texts)) this[name as keyof typeof texts].text = getLanguage(id);
    // This pair is arranged once, as its texts stay the same. The pair with the level is arranged
    // in `init`, because the level can differ with each opening.
    UIUtil.showEff_ArrangeComponet(0, 10, this.hint, this.levelIn);
    // The listeners are on the groups, and taps on the buttons inside reach them too.
    this.grpFun0.on(TAP, () => this.claim());
    this.grpFun1.on(TAP, () => {
      this.hide();
      GuaJiRwPanel1.instance.show();
    });
  }

  protected override init(level: number): void {
    this.lblLv.text = getLanguage(1001047 /* {0}级 */, level);
    UIUtil.showEff_ArrangeComponet(0, 10, this.levelCaption, this.lblLv);
    const used = quickClaimsUsed();
    // Without a count the label keeps the text that it has. With 1 of 3 claims used it gets the
    // numbers 2 and 3.
    if (used !== undefined)
      this.lblTimes.text = getLanguage(1001046 /* 快速挂机 {0}… */, getTotal() - used, getTotal());
    // Draws the time at once, so that the label doesn't have to wait for the first tick.
    this.showTime();
    this.tick(() => this.showTime());
  }

  private showTime(): void {
    this.lblEndtime.text = getLanguage(1001023 /* 挂机 {0} */, idleTimeText());
  }

  private claim(): void {
    // The parsed rewards decide, not the string, so a text that yields no reward counts as an
    // empty chest. Neither branch hides the popup.
    if (getRewards(RoleData.instance.guajiReward).length) MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent1());
    else ErrorCode.addCode(NOTHING_YET);
  }
}
