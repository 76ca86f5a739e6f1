/*
 * Shows the details of one fight and leads on to fighting or sweeping it. `show` stores the fight
 * and fills the dialog, and the buttons then work on this stored fight. A fight that isn't won
 * offers a single button, which checks the player's level and the order of fights before
 * GauntletChain takes over. A won fight offers two sweeps instead, and these go to
 * GgzjSaoDangPanle with the number of times.
 */
import { Attempts } from '../../config/attempts';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { divider, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { GgzjGongJRender, GgzjGongJRender1 } from '../../widgets/modes/GgzjGongJRender';
import { GauntletChain } from './GauntletChain';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjSaoDangPanle } from './GgzjSaoDangPanle';
import { GgzjBattleDefinition, type GgzjBattleVo } from './tables';

const Refusals = { chapter: 100208 /* 主公等级还不够，… */ } as const;

const GgzjGongJPanelSkin = skin(
  'GgzjGongJPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 524, title: 'title', close: 'closeBtn' },
    label('stageLb', { look: 'noteOnPaper', size: 24, y: 44, left: 200, right: 200, align: 'center' }),
    strip('bar', 'foes', {
      x: 54,
      y: 82,
      width: 476,
      height: 126,
      gap: 4,
      itemRenderer: () => GgzjGongJRender,
    }),
    divider({ y: 214, width: 520 }),
    label('title2', { look: 'onPaper', y: 238, left: 180, right: 180, align: 'center', textId: 1006107 /* 可能获… */ }),
    strip('bar0', 'rewards', { x: 79, y: 274, width: 426, height: 126, itemRenderer: () => GgzjGongJRender1 }),
    button('fightBtn', { centerX: 0, bottom: 26, width: 220, height: 72, textId: 1002005 /* 挑战 */ }),
    button('sweepOnceBtn', {
      x: 40,
      bottom: 26,
      width: 236,
      height: 72,
      kind: 'second',
      textId: 1006103 /* 扫荡一次 */,
    }),
    button('sweepAllBtn', { x: 308, bottom: 26, width: 236, height: 72, textId: 1006104 /* 全部扫荡 */ }),
  ),
);

/** Shows a fight's enemies and rewards before it begins. If the player has won the fight before, it can be swept. */
export class GgzjGongJPanel extends skinned(Dialog, GgzjGongJPanelSkin) {
  static get instance(): GgzjGongJPanel {
    return single(GgzjGongJPanel);
  }

  protected override closeParts = ['sweepOnceBtn', 'sweepAllBtn', 'fightBtn'];
  /**
   * Set by `show`, so the buttons have no fight to work on before the first call.
   */
  private fight!: GgzjBattleVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.rewards.on(TAP, showTappedItem);
    this.fightBtn.on(TAP, () => this.begin());
    this.sweepOnceBtn.on(TAP, () => this.sweep(1));
    // The number is read at the tap, not when the dialog opens, so sweeps bought or used in
    // between count.
    this.sweepAllBtn.on(TAP, () => this.sweep(VipData.instance.getLastTime(Attempts.gauntlet)));
  }

  override show(fight: GgzjBattleVo): void {
    super.show();
    this.fight = fight;
    const gauntlet = GgzjBattleData.instance;
    const isWon = gauntlet.isWon(fight.id);
    this.title.text = fight.stage_name;
    this.stageLb.text = gauntlet.labelOf(fight.id);
    this.foes.dataProvider = gauntlet.getmonsterGroup(fight);
    this.rewards.dataProvider = getRewards(fight.battle_reward);
    // The fight button sits in the middle of the same row and would overlap the two sweep buttons,
    // so either it or the pair is visible.
    this.sweepOnceBtn.visible = this.sweepAllBtn.visible = isWon;
    this.fightBtn.visible = !isWon;
    tellFeatures('guideStep', Guides.gauntlet, 2);
  }

  /**
   * Tells the player the first reason that applies. If the chapter's first fight needs level 30
   * and this one 34, a player of level 28 hears that the chapter is closed, and one of level 32
   * that this fight needs more. From level 34 on, the fight must also be the next one, because
   * fights can't be skipped.
   */
  private begin(): void {
    const { id, chapter, lord_level } = this.fight;
    const { level } = RoleData.instance;
    const [first] = GgzjBattleDefinition.instance.getType(chapter);
    if (level < first.lord_level) ErrorCode.addCode(Refusals.chapter);
    else if (level < lord_level) ErrorCode.addCode(Codes.level);
    else if (id !== GgzjBattleData.instance.level) ErrorCode.addCode(Codes.order);
    else {
      GuideData.instance.rest(Guides.gauntlet);
      GauntletChain.instance.begin(id);
    }
  }

  /**
   * `times` is 1 or everything that is left. With no sweeps left, the second button passes 0, and
   * the check here keeps the popup from opening for it. The dialog sends no request itself.
   */
  private sweep(times: number): void {
    if (VipData.instance.getLastTime(Attempts.gauntlet) > 0) GgzjSaoDangPanle.instance.show(this.fight, times);
    else ErrorCode.addCode(Codes.noSweeps);
  }
}
