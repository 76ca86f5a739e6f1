/*
 * Shows the red envelope dialog with up to two tabs: seven daily envelopes with payouts from a
 * balance, and a daily sum for a victory. Both tabs share one set of controls, which `update`
 * arranges anew from `HemlaData` and the chosen tab. Opening the dialog or choosing a tab sends a
 * question and draws what is known already; the reply raises a counter in the data, and the
 * watches draw again. Signing and payouts are checked against the same data before their question
 * is sent.
 */
import { inColor } from '../../config/formats/logValues';
import { Functions } from '../../config/functions';
import { UI_ID_HEMLAHB, UI_ID_HUODONG } from '../../core/constants';
import { mayEnter } from '../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays } from '../../core/time/countdown';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { cover } from '../../core/ui/popup';
import { linkButton } from '../../core/ui/SignButton';
import { clockWell, closeButton, lacquer, paper, redDot, SCREEN, scrollList } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, richLabel } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { tabStrip } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { ActivityData } from '../hub/ActivityData';
import { TimeHdData } from '../timed/TimeHdData';
import { HemlaData, HemlaNews, yuan } from './HemlaData';
import { HemlaPanel, HemlaPanel4 } from './HemlaPanels';
import { HemlaEvent, HemlaEvent1, HemlaFlEvent, HemlaTxEvent, HemlaTxEvent1 } from './PackEvents';

/** Kinds of events: the seven days, and money for victories. */
const EVENT_KINDS = [62, 63];
/**
 * The tab's index is added to this: 0 gives the seven days, 1 the money for victories.
 */
const NAMES = 1007600 /* 红包七日 */;
const CLOCK = { before: 1007604 /* 时限： */, days: 1007605 /* {0}天{1}小… */, over: 1007606 /* 已结束 */ };
const RULES_TEXT = 1007619 /* 1. 活动期间，… */;
const [NOT_YET, NOT_ENOUGH, NO_VICTORY] = [100227 /* 这个红包… */, 100248 /* 余额还不… */, 100230 /* 今天还没… */];

/** Texts for players who haven't come far enough in the campaign for a payout, by its stage. */
const TOO_EARLY = [1007628 /* 征程再往前走，才… */, 1007632 /* 征程再往前走，才… */, 1007633 /* 征程再往前走，才… */];

const state = () => HemlaData.instance;
const send = (question: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_HEMLAHB, question);

export const isEnvelopesOn = (): boolean => EVENT_KINDS.some((kind) => TimeHdData.instance.getBol1(kind));

/** Signs on the days that open another payout. */
const payouts: Record<number, string> = { 1: 'keTiXian', 3: 'keTiXian', 7: 'QuanETiXian' };

/** An envelope on the string. */
class Envelope extends skinned(
  ListRenderer<number>,
  skin(
    'HemlaRender1Skin',
    { width: 136, height: 172, touchChildren: false },
    image('bg', { width: 136, height: 172 }),
    label('lb', { look: 'body', size: 24, y: 31, width: 136, align: 'center', fit: true }),
  ),
) {
  /**
   * The look depends on the shared state as well as on the day. With only day 1 signed and `day1`
   * at 3, envelope 1 is opened, 2 is missed, 3 is closed and flashes, and 4 is just closed.
   */
  protected refresh(): void {
    const { qdaoDays, day1, canSign } = state();
    const day = this.data;
    const isOpen = qdaoDays.includes(day);
    const isToday = day === day1 && canSign;
    this.bg.source = `262_json.${isOpen ? 'opened' : day < day1 ? 'missed' : 'closed'}`;
    this.lb.text = getLanguage(1007610 /* 第一天;第二天;… */).split(';')[day - 1];
    UIUtil.showMcFlash(this, isToday ? 'xuanzhong' : '', { name: 'today', x: 68, y: 86, scale: 1.2 });
    UIUtil.showMc(this, payouts[day] ?? '', { name: 'payout', x: 92, y: 10 });
  }
}

class Line extends skinned(
  ListRenderer<string>,
  skin(
    'HemlaRenderSkin',
    { width: 260, height: 32 },
    richLabel('news', { look: 'body', size: 20, width: 260, fit: true }),
  ),
) {
  protected refresh(): void {
    // The name goes into markup, so its own markup characters have to be escaped, or they would be
    // read as formatting.
    this.news.markup = getLanguage(1007616 /* {0}刚刚提现 */, inColor('#00ff30', `${escapeMarkup(this.data)} `));
  }
}

const envelopes = { itemRenderer: () => Envelope, layout: row({ hgap: 10 }) };

const HemlaModuleSkin = skin(
  'HemlaModuleSkin',
  SCREEN,
  cover(),
  group(
    'panel',
    { centerX: 0, centerY: -10, width: 624, height: 900 },
    lacquer({ x: 0, width: 624, height: 840 }),
    image('bg', { source: '262_json.bg', x: 12, y: 12, width: 600, height: 816, touchEnabled: false }),
    label('title', { look: 'title', size: 48, y: 30, width: 624, align: 'center' }),
    clockWell('time', { x: 202, y: 96, width: 220 }),
    linkButton('ruleBtn', { right: 30, y: 92, width: 120, textId: 1007603 /* 活动规则 */ }),
    group(
      'week',
      { width: 624, height: 400, y: 146, touchThrough: true },
      list('firstDays', { x: 98, y: 0, ...envelopes }),
      list('lastDays', { x: 25, y: 186, ...envelopes }),
    ),
    image('envelope', { x: 222, y: 152, width: 180, height: 228, touchEnabled: false }),
    label('say', { look: 'body', y: 400, x: 60, width: 504, align: 'center' }),
    linkButton('more', { x: 212, y: 452, width: 200, look: 'gain', textId: 1007602 /* 看看别的活动 */ }),
    paper(
      { x: 22, y: 540, width: 580, height: 276 },
      // “红包余额”
      label('balance', { look: 'noteOnPaper', x: 20, y: 36, width: 250, align: 'center', textId: 1007627 }),
      label('money', { look: 'headingOnPaper', size: 40, x: 20, y: 76, width: 250, align: 'center', fit: true }),
      button('btn', { x: 30, y: 168, width: 230, height: 76, kind: 'main' }, redDot('pic')),
      lacquer(
        { x: 288, y: 20, width: 274, height: 236 },
        scrollList('bar0', 'winners', {
          x: 12,
          y: 14,
          width: 252,
          height: 207,
          itemRenderer: () => Line,
          layout: column({ vgap: 3 }),
        }),
      ),
    ),
    tabStrip('tabs', { x: 4, y: 836 }),
    closeButton('back', { right: -4, top: -20 }),
  ),
);

/** Seven envelopes on two strings, and the money that was in them. */
export class HemlaModule extends skinned(Dialog, HemlaModuleSkin) {
  static get instance(): HemlaModule {
    return single(HemlaModule);
  }

  protected override shade = '';
  protected override closeParts = ['back'];
  protected override lift = 120;
  protected override isNews = true;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(state(), ['update', 'update1'], this.update);
    // Runs when the envelopes' data arrive, not those for victories. After signing, `canSign` is
    // false, so the offer doesn't come back.
    this.watch(state(), ['update'], () => this.isWeek && state().canSign && HemlaPanel4.instance.show());
    // `setMoney` goes through 0 so that the same amount twice still counts as a change; that 0 is
    // skipped here.
    this.watch(HemlaNews.instance, ['money'], () => HemlaNews.instance.money && HemlaPanel.instance.show());
    this.tabs.on('choose', () => this.ask());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(RULES_TEXT, 0, getLanguage(1007603 /* 活动规则 */)));
    this.week.on(TAP, this.open, this);
    this.more.on(TAP, () => {
      // Checked before hiding, so the dialog stays open if the player can't enter the exchange.
      if (!mayEnter(Functions.pointsExchange)) return;
      this.hide();
      visit(`1,${UI_ID_HUODONG},2`);
    });
    this.btn.on(TAP, () => (this.isWeek ? this.payOut() : this.payVictory()));
  }

  override show(): void {
    // Each tab keeps the index of its kind even when it is the only one. If just the victory event
    // runs, `curIdx` becomes 1, and `isWeek` and `hall` still point to the right event.
    const live = EVENT_KINDS.flatMap((kind, idx) =>
      TimeHdData.instance.getBol1(kind) ? [{ idx, txt: NAMES + idx }] : [],
    );
    // With no event running there is no first tab to choose, so the dialog stays closed.
    if (!live.length) return;
    super.show();
    this.tabs.tabs = live;
    // Has to be set before `ask`, which picks its question by the tab.
    this.tabs.curIdx = live[0].idx;
    this.ask();
  }

  private get isWeek(): boolean {
    return this.tabs.curIdx === 0;
  }

  /**
   * Key of the chosen event in `actList`, where `update` finds its end time.
   */
  private get hall(): number {
    return TimeHdData.instance.getBol(EVENT_KINDS[this.tabs.curIdx]);
  }

  private ask(): void {
    send(this.isWeek ? new HemlaEvent() : new HemlaFlEvent());
    // Draws at once with the data at hand, so the tab doesn't wait for the reply.
    this.update();
  }

  private update(): void {
    const { isWeek } = this;
    const data = state();
    const { hall } = this;
    this.title.text = getLanguage(NAMES + this.tabs.curIdx);
    this.week.visible = isWeek;
    this.envelope.visible = !isWeek;
    this.envelope.source = `262_json.${data.qianTixian ? 'opened' : 'closed'}`;
    this.say.text = isWeek ? '' : getLanguage(1007608 /* 今天打赢一关，就… */);
    this.more.visible = !isWeek && Main.showGold;
    // The day numbers stay the same while the look of the envelopes changes, so fresh arrays are
    // given to draw the cells again.
    this.firstDays.dataProvider = [1, 2, 3];
    this.lastDays.dataProvider = [4, 5, 6, 7];
    this.winners.dataProvider = isWeek ? data.nameList : data.nameList1;
    this.balance.visible = isWeek;
    // The balance is kept in cents: 1234 is shown as 12.34.
    this.money.text = isWeek ? getLanguage(1007613 /* {0}元 */, yuan(data.qianNum)) : '';
    this.btn.y = isWeek ? 168 : 100;
    // Looser than the red dot below: in the week the button works while another payout is possible
    // at all, so that a tap can tell what is lacking.
    this.btn.enabled = isWeek ? data.mayPay : !data.qianTixian;
    this.btn.text = getLanguage(isWeek && data.payout?.isPaid ? 1007630 /* 已提现 */ : 1007631 /* 提现 */);
    this.pic.visible = isWeek ? data.canPay : !data.qianTixian && data.isWon;
    countDays(this.time, ActivityData.instance.actList[hall]?.endTime, CLOCK);
  }

  /** Opens today's envelope. Later ones have to wait for their day. */
  private open({ target }: Touch): void {
    const day = closest(target, Envelope)?.data;
    if (!day) return;
    // With `day1` at 3, a tap on 3 signs if that is still open, 5 gives the message, and 2 does
    // nothing.
    if (day === state().day1 && state().canSign) send(new HemlaEvent1());
    else if (day > state().day1) ErrorCode.addCode(NOT_YET);
  }

  private payOut(): void {
    const { payout, qianNum } = state();
    if (!payout) return;
    // Checks the same conditions as `canPay`, one after the other, to choose the message. With 300
    // cents and a payout of 500, the balance is reported even if the campaign's stage is too low
    // as well.
    if (payout.isPaid || qianNum < payout.money) ErrorCode.addCode(NOT_ENOUGH);
    else if (RoleData.instance.dungeonId < payout.goal) ErrorCode.addCode(0, getLanguage(TOO_EARLY[payout.stage - 1]));
    else send(new HemlaTxEvent());
  }

  private payVictory(): void {
    // The day goes along because the reply's handler looks up the amount by it.
    if (state().isWon) send(new HemlaTxEvent1({ num: state().day2 }));
    else ErrorCode.addCode(NO_VICTORY);
  }
}
