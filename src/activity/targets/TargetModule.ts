/*
 * Holds five tabs in one window and keeps the notes on them up to date. A tab's place in the list
 * ties together its entry in `dataList`, its panel in `PanelList` and its flag in `noteChange()`,
 * so all three must keep the same order. `create()` settles on a tab through the shared
 * `Module.curIdx`, `showPanel()` reports to the lessons, and changes in `TargetData` or
 * `HongDianData` set the notes again.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { isOpen, tellFeatures } from '../../core/feature';
import { Lesson } from '../../core/lessons';
import { HongDianData } from '../../core/redDots/HongDianData';
import { TABS } from '../../core/ui/style';
import type { Guided } from '../../core/ui/UIComponent';
import { Module } from '../../widgets/Module';
import { TabRender, TabRender1 } from '../../widgets/TabRender';
import { HDZaiXianPanel } from '../online/HDZaiXianPanel';
import { TargetAchievePanel } from './TargetAchievePanel';
import { TargetDailyPanel } from './TargetDailyPanel';
import { TargetData } from './TargetData';
import { TargetOfficePanel } from './TargetOfficePanel';
import { TargetTitlePanel } from './TargetTitlePanel';

/** Lessons that lead into this window: the first task, and the first office. */
const LESSONS: readonly number[] = [Guides.dailyTasks, Guides.office];

/** The player's targets: tasks, rewards for time online, achievements, the office and titles. */
export class TargetModule extends Module {
  override title = 'wz_json.02' /* 历练 */;
  protected override tabRenderer = TabRender1;
  override guided: Guided = {
    tab: [[Guides.office, 1]],
    leave: [
      [Guides.dailyTasks, 2],
      [Guides.office, 4],
    ],
  };
  /**
   * Text ids run on from 1002501 in the order of the tabs, so the fourth entry, with `idx` 3, gets
   * 1002504. Moving an entry changes its text too.
   */
  override dataList = [
    Functions.dailyTasks,
    Functions.targets,
    Functions.achievements,
    Functions.office,
    Functions.titles,
  ].map((fun, idx) => ({
    idx,
    txt: 1002501 /* 日常… */ + idx,
    fun,
  }));
  override PanelList = [
    new TargetDailyPanel(),
    new HDZaiXianPanel(TABS),
    new TargetAchievePanel(),
    new TargetOfficePanel(),
    new TargetTitlePanel(),
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(TargetData.instance, ['noteChange'], this.noteChange);
    this.display(HongDianData.instance, ['update'], this.noteChange);
  }

  override create(): void {
    // The first tabs open later than the window, so another tab may have to be shown.
    const asked = this.dataList[Module.curIdx];
    // Takes the first open tab in list order, or 0 if none is open. It must come before
    // `super.create()`, so that the window is built with the tab that was settled on.
    if (!isOpen(asked?.fun)) Module.curIdx = this.dataList.find(({ fun }) => isOpen(fun))?.idx ?? 0;
    super.create();
  }

  override showPanel(index?: number): void {
    for (const lesson of LESSONS) tellFeatures('guideStep', lesson, 1, Lesson.ends);
    super.showPanel(index);
  }

  private noteChange(): void {
    const targets = TargetData.instance;
    // One flag for each tab, found by the tab's `idx`. The titles have no note, hence the fixed
    // false.
    const notes = [targets.noteDaily, targets.noteOnline, targets.canNote3, targets.canNote4, false];
    for (const tab of this.tabList.cellsOf(TabRender)) tab.show(notes[tab.data.idx]);
  }
}
