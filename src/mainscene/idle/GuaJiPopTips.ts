import { TargetData } from '../../activity/targets/TargetData';
import { TargetTaskTakeEvent } from '../../activity/targets/TargetEvents';
import { getRewards } from '../../config/formats/rewards';
import { GoodsVo } from '../../config/tables/GoodsDefinition';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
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
      label('lblCon0 as levelCaption', { look: 'onPaper', size: 24 }),
      label('lblLv', { look: 'warningOnPaper', size: 24 }),
    ),
    group(
      'grpHow',
      { left: 0, right: 0, y: 106, height: 28 },
      label('lblCon1 as hint', { look: 'noteOnPaper' }),
      label('lblCon2 as levelIn', { look: 'gainOnPaper', size: 20 }),
    ),
    group(
      'grpFun0',
      { x: 24, y: 150, width: 260, height: 240 },
      paperInner({ x: 0, width: 260, height: 240 }),
      image({ source: 'lord_exp_png', x: 80, y: 12, width: 100, height: 100, touchEnabled: false }),
      label('lblEndtime', { look: 'onPaper', size: 24, y: 118, ...centered }),
      button('lblCon4 as claimBtn', { kind: 'claim', centerX: 0, y: 158, width: 180 }),
    ),
    group(
      'grpFun1',
      { x: 300, y: 150, width: 260, height: 240 },
      paperInner({ x: 0, width: 260, height: 240 }),
      image('wayPic', { x: 80, y: 12, width: 100, height: 100, touchEnabled: false }),
      label('lblTimes', { look: 'onPaper', size: 24, y: 118, ...centered }),
      button('lblCon3 as taskBtn', { kind: 'second', centerX: 0, y: 158, width: 180 }),
    ),
  ),
);

/**
 * The next boss needs a higher level. Players get experience for that in idle time, and from tasks whose rewards they
 * can claim.
 */
export class GuaJiPopTips extends skinned(UIPop, GuaJiPopTipsSkin) {
  static get instance(): GuaJiPopTips {
    return single(GuaJiPopTips);
  }

  /** The level that the boss asks for. */
  private level = 0;
  /** The step of idle time at which the server was last asked. */
  private asked = -1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.levelCaption.text = getLanguage(1001043 /* 下一关需要主公 */);
    this.claimBtn.text = getLanguage(1000166 /* 领取 */);
    this.claimBtn.on(TAP, () => MvcEventDispatcher.dispatch(CORE, new GuaJiRwLqEvent1()));
    this.taskBtn.on(TAP, () => this.goOn());
    this.watch(TargetData.instance, ['taskUpdate'], this.showWay);
    this.watch(RoleData.instance, ['quickChange'], () => {
      this.showWay();
      this.showTime();
    });
  }

  protected override init(level: number): void {
    this.level = level;
    this.asked = -1;
    this.lblLv.text = getLanguage(1001047 /* {0}级 */, level);
    UIUtil.showEff_ArrangeComponet(0, 10, this.levelCaption, this.lblLv);
    this.showWay();
    this.showTime();
    // The rewards that were claimed here may have raised the level enough.
    this.tick(() => (RoleData.instance.level < this.level ? this.showTime() : this.hide()));
  }

  /** Shows what else helps: a task that is done, or an hour of idle time at once. */
  private showWay(): void {
    const { raisingTask: task } = TargetData.instance;
    this.wayPic.source = task ? '2_json.task' : '2_json.wait';
    this.taskBtn.text = getLanguage(task ? 1000166 /* 领取 */ : 1000167 /* 前往 */);
    this.hint.text = getLanguage(task ? 1009848 /* 任务奖励里有主公… */ : 1001044 /* 挂机就能得到主公… */);
    const used = quickClaimsUsed();
    if (task) this.lblTimes.text = task.name;
    else if (used === undefined) this.lblTimes.text = getLanguage(1001037 /* 快速挂机 */);
    else this.lblTimes.text = getLanguage(1001046 /* 快速挂机 {0}… */, getTotal() - used, getTotal());
  }

  private goOn(): void {
    const { raisingTask: task } = TargetData.instance;
    if (task) {
      MvcEventDispatcher.dispatch(CORE, new TargetTaskTakeEvent({ id: task.taskId, typee: task.taskType }));
      return;
    }
    this.hide();
    GuaJiRwPanel1.instance.show();
  }

  private showTime(): void {
    if (idleSteps() !== this.asked) {
      this.asked = idleSteps();
      MvcEventDispatcher.dispatch(CORE, new GuaJiRwChxEvent());
    }
    this.lblEndtime.text = getLanguage(1001023 /* 挂机 {0} */, idleTimeText());
    this.claimBtn.enabled = getRewards(RoleData.instance.guajiReward).length > 0;
    const missing = missingFor(this.level);
    this.levelIn.text =
      missing > waitingExp()
        ? getLanguage(1001050 /* 还差{0}点。 */, missing)
        : getLanguage(1001045 /* 领了便升级！ */);
    UIUtil.showEff_ArrangeComponet(0, 10, this.hint, this.levelIn);
  }
}

/** The experience that the player lacks for a level. */
function missingFor(wanted: number): number {
  const { level, exp } = RoleData.instance;
  let missing = -exp;
  for (let k = level; k < wanted; k++) missing += LordDefinition.instance.find(k)?.exp ?? 0;
  return missing;
}

/** The experience in the idle rewards that the player can claim. */
const waitingExp = (): number =>
  getRewards(RoleData.instance.guajiReward).find((record): record is GoodsVo => {
    return record instanceof GoodsVo && record.coding === 'lord_exp';
  })?.num ?? 0;
