/*
 * Holds the three boss panels behind one row of tabs and keeps the marks on these tabs up to date.
 * Tabs, panels and notes are matched by position alone, so a change to one order has to be made in
 * the others too. The notes are worked out anew whenever a panel is shown and whenever
 * HongDianData updates.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { Functions } from '../../config/functions';
import { Periods } from '../../config/periods';
import { isOpen } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SCREEN } from '../../core/ui/style';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { TabRender, TabRender2 } from '../../widgets/TabRender';
import { BossData } from './BossData';
import { BossWordPanle } from './BossWordPanle';
import { PeopleBossPanel } from './PeopleBossPanel';
import { SingleBossPanel } from './SingleBossPanel';

const [OPEN, WORLD] = [1, 2];

const BossModuleSkin = skin(
  'BossModuleSkin',
  SCREEN,
  image('backdrop', { centerX: 0, centerY: 0, touchEnabled: false }),
);

/** The window of all bosses: the player's own ones, those in the open, and the world boss. */
export class BossModule extends skinned(Module, BossModuleSkin) {
  override title = 'wz_json.29' /* 首领 */;
  /**
   * The text ids must follow one another: idx 0 to 2 give 1001812 to 1001814.
   */
  override dataList = [Functions.soloBosses, Functions.openBosses, Functions.worldBoss].map((fun, idx) => ({
    idx,
    txt: 1001812 /* 个人首领… */ + idx,
    fun,
  }));
  override PanelList = [new SingleBossPanel(), new PeopleBossPanel(), new BossWordPanle()];
  protected override tabRenderer = TabRender2;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(HongDianData.instance, ['update'], this.showNotes);
  }

  override showPanel(index?: number): void {
    super.showPanel(index, 2);
    // Goes by Module.curIdx, as the caller may leave out index.
    this.backdrop.source = Module.curIdx === WORLD ? '207_bg2_jpg' : '207_bg1_jpg';
    this.showNotes();
  }

  private showNotes(): void {
    const bosses = BossData.instance;
    // One entry for each tab, in tab order. The first has no isOpen test here.
    const notes = [
      bosses.getBossBol(),
      bosses.count > 0 && isOpen(Functions.openBosses),
      bosses.setNote1() && isOpen(Functions.worldBoss),
    ];
    const tabs = this.tabList.cellsOf(TabRender);
    for (const [k, tab] of tabs.entries()) tab.show(notes[k]);
    tabs[OPEN]?.showBonus(HdAddData.instance.getState(Periods.bosses));
  }
}
