/*
 * Builds the window of timed tasks: a banner head, a scrolling list and a foot with the button
 * that exchanges the tasks for others. Opening it dispatches TimetaskEvent, and update redraws
 * head, list and foot from TimetaskData and ActivityData, whose update fields it is tied to. The
 * button leads through one question, or two if the change costs gold, before TimetaskShXEvent goes
 * out. The panel keeps no copy of tasks or prices, so each redraw and each question reads them
 * anew.
 */
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_TIMETASK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { BOTTOM_BAR, GAP, lacquer, paper, prints, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { BELOW_BANNER, eventHead, showHead } from '../../widgets/events/EventPanel';
import { Module } from '../../widgets/Module';
import { ActivityData } from '../hub/ActivityData';
import { TimetaskData } from './TimetaskData';
import { TimetaskEvent, TimetaskShXEvent } from './TimetaskEvents';
import { TimetaskRender } from './TimetaskRender';

const FOOT_HEIGHT = 108;
/**
 * Room kept free below the list: the bottom bar, the foot, and one gap on either side of the foot.
 */
const LIST_FOOT = BOTTOM_BAR + FOOT_HEIGHT + 2 * GAP;

const TimetaskPanelSkin = skin(
  'TimetaskPanelSkin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  paper({ top: BELOW_BANNER, bottom: LIST_FOOT }),
  scrollList('bar', 'list', {
    foot: prints.port,
    left: 28,
    right: 28,
    top: BELOW_BANNER + 12,
    bottom: LIST_FOOT + 12,
    itemRenderer: () => TimetaskRender,
    layout: column({ vgap: 4 }),
  }),
  lacquer(
    'foot',
    { bottom: BOTTOM_BAR + GAP, height: FOOT_HEIGHT },
    label('news', { look: 'note', x: 24, width: 350, fit: true, textId: 1005905 /* 新的委托每天零点… */ }),
    label('free', { look: 'gain', size: 20, x: 24, y: 58, width: 350, fit: true }),
    button('refresh', { x: 408, y: 22, width: 188, height: 64, kind: 'second' }),
  ),
);

class TimetaskPanel extends skinned(UIPanel, TimetaskPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.refresh.on(TAP, () => this.change());
    this.display(TimetaskData.instance, ['update'], this.update);
    this.display(ActivityData.instance, ['update'], this.update);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_TIMETASK, new TimetaskEvent());
  }

  /**
   * Not cut off at zero, so callers test for more than 0. With 3 free changes and a vipNum of 1, 2
   * are left.
   */
  private get freeLeft(): number {
    return tuned(Tuning.freeTaskChanges) - TimetaskData.instance.vipNum;
  }

  private update(): void {
    const { titles, rewardIds } = TimetaskData.instance;
    showHead(this, Halls.timedTasks, 'timedTasks');
    this.timeGround.visible = true;
    // “{0}天{1}小时” “已结束”
    countDays(this.time, ActivityData.instance.actList[Halls.timedTasks]?.endTime, { days: 1005908, over: 1005910 });
    this.list.dataProvider = titles;
    // Compares lengths alone, so it relies on rewardIds holding ids of the present tasks without
    // duplicates. With no tasks at all, 0 equals 0 and the button is disabled too.
    const canChange = titles.length !== rewardIds.length;
    const isFree = this.freeLeft > 0;
    // The coin and the price appear only when a tap would really cost gold: no free change is left
    // and there is still something to change.
    const hasPrice = !isFree && canChange;
    this.refresh.enabled = canChange;
    this.refresh.icon = hasPrice ? 'gold_png' : undefined;
    this.refresh.text = getLanguage(1005903 /* 换一批 */) + (hasPrice ? ` ${tuned(Tuning.taskChange)}` : '');
    this.free.text = isFree && canChange ? getLanguage(1005907 /* 还可免费换{0}… */, this.freeLeft) : '';
    // Without a second line, the text stands beside the middle of the button.
    this.news.y = this.free.text ? 22 : 42;
  }

  /** Asks for other tasks, if the player agrees. If that costs gold, there is a second question. */
  private change(): void {
    // Joins the ids to a string, such as 3,7,9, because two arrays with equal contents would not
    // compare as equal. The order of the tasks counts too.
    const tasks = () => TimetaskData.instance.titles.map(({ id }) => id).join();
    const asked = tasks();
    const isFree = this.freeLeft > 0;
    // The question is for these tasks and this price. Midnight may bring other tasks, and after the last free change
    // the next one costs gold.
    const ask = (text: string, sure: () => void) => {
      const holds = () => tasks() === asked && this.freeLeft > 0 === isFree;
      Alert.instance.show(() => (holds() ? text : undefined), sure);
    };
    // Both questions use the tasks and the isFree noted at the tap, so the second one is still
    // bound to what the player saw before the first.
    const change = () =>
      ask(getLanguage(1005911 /* 还没完成的委托会… */), () =>
        MvcEventDispatcher.dispatch(UI_ID_TIMETASK, new TimetaskShXEvent()),
      );
    // The order matters: a disabled button ends it before the gold is looked at, and a free change
    // skips the gold check. Gold equal to the price is enough.
    if (!this.refresh.enabled) return;
    if (isFree) change();
    else if (RoleData.instance.gold < tuned(Tuning.taskChange)) ErrorCode.addCode(Codes.needsGold);
    else ask(getLanguage(1005909 /* 花费{0}元宝，… */, tuned(Tuning.taskChange)), change);
  }
}

/** Tasks with a time limit. */
export class TimetaskModule extends Module {
  override title = 'wz_json.02' /* 历练 */;
  override PanelList = [new TimetaskPanel()];
}
