/*
 * Shows a job the player has begun, and ends it early or collects its pay. show() fills in what
 * stays fixed for the job, namely title, picture, rewards and length. showTime() redraws the clock
 * and the button as CountryData changes. It looks the job up by trade each time, so a job that
 * finishes while the popup is open turns the button from stopping to claiming.
 */
import { getRewards } from '../config/formats/rewards';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { TimeUtil } from '../core/time/TimeUtil';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { clockWell, heading, SCREEN } from '../core/ui/style';
import { TAP } from '../engine/component';
import { button, image, label, list } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { SECOND } from '../engine/units';
import { strip } from '../widgets/blocks';
import { Alert } from '../widgets/dialogs/Alert';
import { showTappedItem } from '../widgets/dialogs/ShowRewardPanel';
import { GgzjGongJRender1 } from '../widgets/modes/GgzjGongJRender';
import { CountryData, type Job, type Trade } from './CountryData';
import { CountryWorkRwEvent } from './CountryEvents';
import { CountryNumRender, SPANS } from './CountryNumRender';
import { JobState } from './rules';
import { CountryWorkDefinition } from './tables';

/**
 * Base of three text ids: the job's type is added to it, so type 1 uses 1006413.
 */
const TITLE = 1006412 /* 贡献 */;

const CountryWork2PanelSkin = skin(
  'CountryWork2PanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 716, title: 'title', close: 'closeBtn' },
    image('view', { x: 10, y: 10, touchEnabled: false }),
    heading({ y: 194, textId: 1006427 /* 完工报酬 */ }),
    strip('bar', 'rewards', { x: 20, y: 234, width: 544, height: 126, gap: 0, itemRenderer: () => GgzjGongJRender1 }),
    heading({ y: 370, textId: 1006426 /* 工作时长 */ }),
    list('spans', { ...SPANS, itemRenderer: () => CountryNumRender, touchEnabled: false }),
    label('lb1', { look: 'noteOnPaper', x: 24, y: 556, width: 170, fit: true, textId: 1006476 /* 做完才有报酬 */ }),
    label('lb', {
      look: 'noteOnPaper',
      x: 390,
      y: 556,
      width: 170,
      align: 'right',
      fit: true,
      textId: 1006430 /* 第二份工要花元宝 */,
    }),
    clockWell('time', { ground: 'timeGround', centerX: 0, y: 550, width: 182 }),
    button('btn', { centerX: 0, y: 608, width: 236, height: 76 }),
  ),
);

/** A job that is being done: its pay, and how long it still takes. */
export class CountryWork2Panel extends skinned(Dialog, CountryWork2PanelSkin) {
  static get instance(): CountryWork2Panel {
    return single(CountryWork2Panel);
  }

  private trade: Trade = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The clock has to follow both the passing time and news about the job, so several counters
    // lead to showTime().
    this.display(CountryData.instance, ['update', 'workUpdate', 'timeUpdate'], this.showTime);
    this.rewards.on(TAP, showTappedItem);
    this.btn.on(TAP, () => this.end());
  }

  override show(job: Job): void {
    const { type, workId, reward, timereward } = job;
    // showTime() finds its job through this field, so it is set before the popup is shown.
    this.trade = type as Trade;
    this.title.text = getLanguage(TITLE + type);
    this.view.source = `work_json.view${type}`;
    // If reward is empty, the rewards come from timereward.
    this.rewards.dataProvider = getRewards(reward || timereward);
    const offers = CountryWorkDefinition.instance.getList(type);
    // The chosen length is found by workId, as the job doesn't carry an index. The list takes no
    // touches, so the mark can't be moved.
    this.spans.dataProvider = offers.map((offer, idx) => ({ offer, idx, isChosen: offer.workId === workId }));
    super.show();
  }

  /**
   * Looked up at each use and not kept from show(), because the job may have ended or given way to
   * another. It is undefined when the trade has no job.
   */
  private get job(): Job | undefined {
    return CountryData.instance.playerWorkMap[this.trade];
  }

  private showTime(): void {
    const { job } = this;
    // A missing job counts as not running: the clock hides and the button offers the pay.
    const runs = job?.state === JobState.runs;
    this.timeGround.visible = runs;
    this.time.text = runs ? getLanguage(1006465 /* 剩余 */) + TimeUtil.format(job.usetime * SECOND, true) : '';
    this.btn.text = getLanguage(runs ? 1006429 /* 提前收工 */ : 1006419 /* 领取报酬 */);
    this.btn.kind = runs ? 'second' : 'claim';
  }

  private end(): void {
    // Keeps the job as it was at the tap. Without one, the popup closes and nothing is sent.
    const { job, trade } = this;
    this.hide();
    if (!job) return;
    const event = new CountryWorkRwEvent({ workType: trade, param: job.workId });
    const end = () => MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, event);
    // Compares the present job with the one that was tapped. If that job finishes, or a different
    // one takes its place, there is no longer an early end to ask about and the result is
    // undefined.
    const question = () =>
      this.job?.workId === job.workId && this.job.state === JobState.runs
        ? getLanguage(1006428 /* 还没做完，现在收… */)
        : undefined;
    // A running job needs the player's agreement. One that is done is collected at once.
    if (question()) Alert.instance.show(question, end);
    else end();
  }
}
