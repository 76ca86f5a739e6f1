/*
 * The window around the arena's tabs, with their backdrop, their notes and the tutorial's steps.
 * The arena and the ladder have their panels here, while the expedition's tab gets its backdrop
 * from the features. `Module.curIdx` holds the chosen tab and is shared by all modules, so it is
 * read after the base class has switched.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { RedDots } from '../../config/redDots';
import { UI_ID_ARENA } from '../../core/constants';
import { fromFeatures, tellFeatures } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SCREEN } from '../../core/ui/style';
import { image } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { CopyData } from '../expedition/CopyData';
import { ArenaData } from './ArenaData';
import { ArenaPanel } from './ArenaPanel';
import { ArenaStepPanel } from './ArenaStepPanel';

/** Lessons of the tutorial that lead through this window. */
const lessons: readonly number[] = [Guides.arena, Guides.ladder, Guides.expedition];

const ArenaModuleSkin = skin(
  'ArenaModuleSkin',
  SCREEN,
  image('ground', { centerX: 0, centerY: 0, touchEnabled: false }),
);

/** The arena, the ladder, and the way to the expedition. */
export class ArenaModule extends skinned(Module, ArenaModuleSkin) {
  protected override tabsOf = UI_ID_ARENA;
  override title = 'wz_json.32' /* 竞技 */;
  override dataList = [
    { idx: 0, txt: 1002300 /* 竞技场 */, fun: Functions.arena },
    { idx: 1, txt: 1002301 /* 天梯 */, fun: Functions.ladder },
    { idx: 2, txt: 1002022 /* 荣耀远征 */, fun: Functions.expedition },
  ];
  /**
   * In the order of `idx` above; the third tab has no entry.
   */
  override PanelList = [new ArenaPanel(), new ArenaStepPanel()];

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Attempts that are used up or added change the notes on the tabs.
    this.watch(ArenaData.instance, ['countUpdate'], this.showNotes);
  }

  override create(): void {
    super.create();
    HongDianData.instance.delHongdian(RedDots.arenaNews);
    this.after(100, () => this.showNotes(), 'notes');
  }

  override showPanel(index = Module.curIdx): void {
    for (const lesson of lessons) tellFeatures('guideStep', lesson, 1);
    super.showPanel(index, 2);
    // There are two backdrops, so index 2 gives undefined and the feature that owns the tab is
    // asked instead.
    const backdrop = [`${UI_ID_ARENA}_bg2_jpg`, `${UI_ID_ARENA}_bg3_jpg`][Module.curIdx];
    this.ground.source = backdrop ?? fromFeatures('tabs', `${UI_ID_ARENA}.${Module.curIdx}`)?.background;
    // The arena's own lesson is left out, because its second step is a tap on an opponent in
    // `ArenaPanel`. Any tab but the first completes this step for the other two.
    if (Module.curIdx !== 0) for (const lesson of lessons.slice(1)) tellFeatures('guideStep', lesson, 2);
  }

  private showNotes(): void {
    const { canNote1, canNote2 } = ArenaData.instance;
    // Ordered by `idx`. The tabs look up their note by their own `idx` and not by their place in
    // the row.
    const notes = [canNote1, canNote2, CopyData.instance.canNoteGlory];
    for (const tab of this.tabList.cellsOf(TabRender)) tab.show(notes[tab.data.idx]);
  }
}
