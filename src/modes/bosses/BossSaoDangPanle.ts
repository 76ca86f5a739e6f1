import { getRewards } from '../../config/formats/rewards';
import { UI_ID_BOSS } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { rowList, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { MOST_SWEPT_HEIGHT, SweptRow, showSwept } from '../../widgets/modes/SweptRow';
import { BossData, bossUnit } from './BossData';
import { BossMopInfoEvent } from './BossEvents';
import type { SingleBossVo } from './tables';

/** Milliseconds between two bosses. */
const BOSS_DELAY = 600;

/** The rewards of a swept boss, for all tries together. */
export class BossSaoDangRender extends SweptRow<{ boss: SingleBossVo; times: number }> {
  protected refresh(): void {
    const { boss, times } = this.data;
    this.showRewards(bossUnit(boss.monster_group).name, getRewards(boss.reward, times));
  }
}

const BossSaoDangPanleSkin = skin(
  'BossSaoDangPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: MOST_SWEPT_HEIGHT + 168, textId: 1001835 /* 扫荡 */, close: 'btn' },
    rowList('bar', 'list', { y: 52, height: MOST_SWEPT_HEIGHT, itemRenderer: () => BossSaoDangRender }),
    label('goesOn', {
      look: 'noteOnPaper',
      size: 24,
      left: 20,
      right: 20,
      bottom: 48,
      align: 'center',
      textId: 1001834 /* 正在扫荡… */,
    }),
    button('doneBtn', { centerX: 0, bottom: 28, width: 216, textId: 1000002 /* 确定 */ }),
  ),
);

/**
 * Sweeps one boss after another and shows their rewards. A player who closes the popup keeps the tries for the other
 * bosses.
 */
export class BossSaoDangPanle extends skinned(Dialog, BossSaoDangPanleSkin) {
  static get instance(): BossSaoDangPanle {
    return single(BossSaoDangPanle);
  }

  protected override closeParts = ['doneBtn'];
  private bosses: SingleBossVo[] = [];
  /** Bosses that were swept, and how many tries each took. */
  private done: { boss: SingleBossVo; times: number }[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    BindUtil.bindSetter(this.reveal, BossData.instance, 'singleOneMopupdate', this);
  }

  override show(bosses: SingleBossVo[] | undefined): void {
    if (!bosses) return;
    super.show();
    this.bosses = [...bosses];
    this.done = [];
    showSwept(this, this.done, this.bosses.length);
    this.goesOn.visible = true;
    this.doneBtn.visible = false;
    this.after(BOSS_DELAY, () => this.next(0), 'next');
  }

  private next(at: number): void {
    const boss = this.bosses[at];
    this.goesOn.visible = !!boss;
    this.doneBtn.visible = !boss;
    if (!boss) return;
    MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossMopInfoEvent({ id: boss.id, refresh: false }));
    this.after(BOSS_DELAY, () => this.next(at + 1), 'next');
  }

  /** Called when the server has swept a boss. */
  private reveal(): void {
    const bosses = BossData.instance;
    const boss = this.bosses.find(({ id }) => id === bosses.swept);
    if (boss) this.done.push({ boss, times: boss.num ?? 0 });
    bosses.useUp(bosses.swept);
    if (this.parent) showSwept(this, this.done, this.bosses.length);
    // The player closed the popup before the last answer came.
    else this.closed();
  }

  protected override closed(): void {
    BossData.instance.singleupdate++;
  }
}
