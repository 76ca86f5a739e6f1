import { getRewards } from '../../config/formats/rewards';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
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
import { LordDefinition } from '../../player/tables';
import { GuaJiRwChxEvent, GuaJiRwLqEvent1 } from './GuaJiEvents';
import { GuaJiRwPanel1 } from './GuaJiRwPanel1';
import { getTotal, idleSteps, idleTimeText, quickClaimsUsed } from './idleRates';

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
      label('lblCon0', { look: 'onPaper', size: 26 }),
      label('lblLv', { look: 'warningOnPaper', size: 26 }),
    ),
    group(
      'grpHow',
      { left: 0, right: 0, y: 106, height: 28 },
      label('lblCon1', { look: 'noteOnPaper' }),
      label('lblCon2', { look: 'gainOnPaper', size: 20 }),
    ),
    group(
      'grpFun0',
      { x: 24, y: 150, width: 260, height: 240 },
      paperInner({ x: 0, width: 260, height: 240 }),
      image({ source: 'lord_exp_png', x: 80, y: 12, width: 100, height: 100, touchEnabled: false }),
      label('lblEndtime', { look: 'onPaper', size: 22, y: 118, ...centered }),
      button('lblCon4', { kind: 'claim', centerX: 0, y: 158, width: 180 }),
    ),
    group(
      'grpFun1',
      { x: 300, y: 150, width: 260, height: 240 },
      paperInner({ x: 0, width: 260, height: 240 }),
      image({ source: '2_json.wait', x: 80, y: 12, width: 100, height: 100, touchEnabled: false }),
      label('lblTimes', { look: 'onPaper', size: 22, y: 118, ...centered }),
      button('lblCon3', { kind: 'second', centerX: 0, y: 158, width: 180 }),
    ),
  ),
);

/** The next boss wants a higher level: idle time brings it. */
export class GuaJiPopTips extends skinned(UIPop, GuaJiPopTipsSkin) {
  static get instance(): GuaJiPopTips {
    return single(GuaJiPopTips);
  }

  /** That the boss asks for. */
  private level = 0;
  /** What had come in when the server was last asked what it is. */
  private asked = -1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [k, id] of [1001043, 1001044, 1001045, 1000167, 1000166].entries()) {
      this[`lblCon${k as 0 | 1 | 2 | 3 | 4}`].text = getLanguage(id);
    }
    this.lblCon4.on(TAP, () => this.claim());
    this.lblCon3.on(TAP, () => {
      this.hide();
      GuaJiRwPanel1.instance.show();
    });
  }

  protected override init(level: number): void {
    this.level = level;
    this.asked = -1;
    this.lblLv.text = getLanguage(1001047 /* {0}级 */, level);
    UIUtil.showEff_ArrangeComponet(0, 10, this.lblCon0, this.lblLv);
    const used = quickClaimsUsed();
    this.lblTimes.text =
      used === undefined ? getLanguage(1001037) : getLanguage(1001046, getTotal() - used, getTotal());
    this.subTime();
    this.tick(() => this.subTime());
  }

  private subTime(): void {
    if (idleSteps() !== this.asked) {
      this.asked = idleSteps();
      MvcEventDispatcher.dispatch(CORE, new GuaJiRwChxEvent());
    }
    this.lblEndtime.text = getLanguage(1001023 /* 挂机 {0} */, idleTimeText());
    const missing = missingFor(this.level);
    this.lblCon2.text =
      missing > 0 ? getLanguage(1001050 /* 还差{0}点。 */, missing) : getLanguage(1001045 /* 领了便升级！ */);
    UIUtil.showEff_ArrangeComponet(0, 10, this.lblCon1, this.lblCon2);
  }

  private claim(): void {
    if (getRewards(RoleData.instance.guajiReward).length) MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent1());
    else ErrorCode.addCode(NOTHING_YET);
  }
}

/** The experience up to a level that the player doesn't have, and that doesn't wait to be claimed either. */
function missingFor(wanted: number): number {
  const { level, exp, guajiReward } = RoleData.instance;
  const waiting = getRewards(guajiReward).find((record) => record instanceof GoodsVo && record.coding === 'lord_exp');
  let missing = -exp - (waiting?.num ?? 0);
  for (let k = level; k < wanted; k++) missing += LordDefinition.instance.find(k)?.exp ?? 0;
  return missing;
}
