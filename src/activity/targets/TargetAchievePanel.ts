/*
 * Shows the achievements of one tab as a list, with the level, its points and a chest above them.
 * TargetData holds the state, and the panel redraws when its counters go up: tasks, level and red
 * dots each have their own. Opening the panel asks for the level again. Taps send events, and the
 * commands that answer them change TargetData, which leads back to the panel.
 */
import { Chests } from '../../config/chests';
import { getRewards } from '../../config/formats/rewards';
import { Common } from '../../core/Common';
import { CORE, UI_ID_TARGET } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { filledBy, GAP, HEADER, PADDING, paper, prints, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { group, image, label, progressBar } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { setProps, skin, skinned } from '../../engine/skin';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { awardCell, tint } from '../../widgets/goods/itemCells';
import { tabStrip } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { ACHIEVEMENT } from './rules';
import { TargetData } from './TargetData';
import { TargetAchieveBoxEvent, TargetAchieveEvent, TargetTaskTakeEvent } from './TargetEvents';
import { PicturedRow } from './TaskRow';
import { TaskBoxDefinition, type TaskVo } from './tables';

/**
 * The order matters: a name's index, plus one, is the `tabs` value by which achievements are
 * picked, and it also picks the red dot in `showNotes`.
 */
const names = [1002520 /* 征程 */, 1002521 /* 英雄 */, 1002522 /* 装备 */, 1002523 /* 竞技 */];

class TargetTaskRender extends PicturedRow {
  protected press(isDone: boolean): void {
    const { taskId: id, guide } = this.data;
    if (isDone) MvcEventDispatcher.dispatch(CORE, new TargetTaskTakeEvent({ id, typee: ACHIEVEMENT }));
    else visit(guide);
  }
}

const PAPER_TOP = 414;
/** The rows share the paper's height. Higher screens have more rows. */
const AROUND = PAPER_TOP + TABS + 2 * PADDING;
/**
 * Aims at rows of about 170. If 700 remain below the fixed parts, 700 / 170 rounds to 4 rows. It
 * is a function so that the stage height is read when a row is made, not when the module loads.
 */
const height = () => filledBy(Math.round((Common.instance.stageHeight - AROUND) / 170), AROUND);

const TargetAchievePanelSkin = skin(
  'TargetAchievePanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '206_cup_png', y: HEADER - 12, width: 640, height: 250, touchEnabled: false }),
  label('level', { look: 'title', size: 44, x: 268, y: 142 }),
  label('total', { look: 'value', x: 268, y: 204, width: 220, fit: true }),
  progressBar('bar', { x: 266, y: 248, width: 346, height: 38 }),
  group(
    'box',
    { x: 504, y: 122, width: 104, height: 108 },
    awardCell('chest', { x: 4, y: 4, scaleX: 1.06, scaleY: 1.06 }),
  ),
  label('nameLb', { look: 'count', size: 18, x: 486, y: 226, width: 140, align: 'center', fit: true }),
  tabStrip('strip', { x: 12, y: 340 }),
  paper({ top: PAPER_TOP, bottom: TABS }),
  scrollList('taskBar', 'tasks', {
    foot: prints.camp,
    left: 28,
    right: 28,
    top: PAPER_TOP + PADDING,
    bottom: TABS + PADDING,
    itemRenderer: () => setProps(new TargetTaskRender(), { height: height() }),
    layout: column({ vgap: GAP }),
  }),
);

/** Achievements in four groups, and the level that they raise. Each level has a chest. */
export class TargetAchievePanel extends skinned(UIPanel, TargetAchievePanelSkin) {
  /**
   * One array for all tabs; `setTask` empties and refills it in place.
   */
  private readonly shownTasks: TaskVo[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    const targets = TargetData.instance;
    this.strip.tabs = names.map((name, idx) => ({ idx, txt: name }));
    this.strip.on('choose', (tab: number) => this.showTab(tab));
    this.box.on(TAP, () => this.openChest());
    // A change of tasks redraws the tab that is open, which also takes the list back to its top.
    this.watch(targets, ['taskUpdate'], () => this.showTab(this.curIdx));
    this.display(targets, ['achieveInfoChange'], this.showLevel);
    this.watch(targets, ['noteChange'], this.showNotes);
  }

  override show(): void {
    // Setting the strip's index marks the tab; the call after it fills the list and sets `curIdx`,
    // on which later task changes rely.
    this.strip.curIdx = 0;
    this.showTab(0);
    super.show();
    // The reply raises `achieveInfoChange`, and with that `showLevel` runs on fresh values.
    MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetAchieveEvent());
  }

  private showTab(tab: number): void {
    this.curIdx = tab;
    // Tabs count from 0 here and from 1 in the table, so tab 2 shows the tasks whose `tabs` is 3.
    TargetData.instance.setTask(this.shownTasks, ACHIEVEMENT, tab + 1);
    this.tasks.dataProvider = this.shownTasks;
    this.taskBar.scrollV = 0;
    this.showNotes();
  }

  private showNotes(): void {
    const { canNote30, canNote31, canNote32, canNote33 } = TargetData.instance;
    const notes = [canNote30, canNote31, canNote32, canNote33];
    // The dot is found by the cell's own index, not by its place among the cells.
    for (const cell of this.strip.cells) cell.show(notes[cell.data.idx]);
  }

  /**
   * The bar belongs to the present level, but the chest to the lowest level that wasn't claimed.
   * At level 5 with chests 1 and 2 claimed, the bar counts towards the goal of level 5 while chest
   * 3 is shown and glows.
   */
  private showLevel(): void {
    const { achieveLv, achieve, totalAchieve, levelGoal, isLevelDue } = TargetData.instance;
    this.level.text = `LV.${achieveLv}`;
    this.total.text = `${getLanguage(1002519 /* 成就点 */)} ${totalAchieve}`;
    assign(this.bar, { maximum: levelGoal, value: achieve, text: `${achieve}/${levelGoal}` });
    // Only the first of the goods is pictured; a tap on a chest that isn't due shows the whole
    // reward.
    const [prize] = getRewards(this.reward);
    this.chest.data = prize;
    this.nameLb.text = prize?.name;
    // Without a reward there is no prize to take the quality from, and the whole box is hidden
    // below.
    if (prize) tint(this.nameLb, prize.quality);
    this.box.visible = !!this.reward;
    UIUtil.showMcFlash(this.box, isLevelDue ? 'lqtx' : '', { name: 'due', x: 52, y: 52 });
  }

  /** Reward of the lowest level whose chest is closed. Empty after the last one. */
  private get reward(): string {
    return TaskBoxDefinition.instance.getVo(TargetData.instance.getNowAchieveBox(), Chests.achievements).reward;
  }

  private openChest(): void {
    const targets = TargetData.instance;
    // The level itself is the id of its chest, and the claim sends it as such.
    const id = targets.getNowAchieveBox();
    if (targets.isLevelDue) MvcEventDispatcher.dispatch(UI_ID_TARGET, new TargetAchieveBoxEvent({ id }));
    else ShowRwPanel.instance.show(this.reward, { title: getLanguage(1002517 /* 奖励预览 */), isPreview: true });
  }
}
