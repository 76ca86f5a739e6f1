/*
 * Shows a calendar of days to sign, with chests above it on a bar that fills with the number of
 * signed days. Opening the panel dispatches QianDaoEvent, and a change of qianDaoupdate in
 * WelfareData makes update refill both lists and the bar. What a day looks like and what a tap on
 * it does both follow from stateOf, so the two agree. Taps on days go to sign and taps on chests
 * to open; these dispatch events or show rewards, and leave the data itself alone.
 */
import { getRewards } from '../../config/formats/rewards';
import { tuned } from '../../config/loading/ConfigDefinition';
import { RedDots } from '../../config/redDots';
import { Tuning } from '../../config/tuning';
import { UI_ID_WELFARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, HEADER, lacquer, PADDING, paper, SCREEN, scrollList } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, label, list, progressBar, row, tile } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ABOVE_TABS, bannerAbove, eventWords } from '../../widgets/events/EventPanel';
import { awardCell, tint } from '../../widgets/goods/itemCells';
import { tag } from '../../widgets/goods/Tag';
import type { EveryDayRewardVo, EveryDayVo } from './tables';
import { WelfareData } from './WelfareData';
import { QianDaoEvent, QianDaoLQEvent, QianDaoRWLQEvent } from './WelfareEvents';

/**
 * Fetches the data at each use, so nothing is read from it while the module loads.
 */
const welfare = () => WelfareData.instance;

/** Pixels between two gifts above the bar. */
const GIFT_DISTANCE = 108;
/**
 * Left end of the bar. The chests start half a step further right, so the first one's middle is at
 * 25 + 54 + 54 = 133, exactly one step of 108 along the bar.
 */
const FIRST_DAY_X = 25;
/**
 * Five days of 112 with four gaps of 6 take 584 pixels, which fits the list's width of 588. A
 * sixth would not.
 */
const DAYS_IN_ROW = 5;
const DAY_HEIGHT = 128;
const GAP = 6;

/** Place of the text below a chest: the days that it needs, or the name of what the player has got. */
const below = { size: 20, y: 77, width: GIFT_DISTANCE, align: 'center', fit: true } as const;

/**
 * A gift above the bar. Its two labels lie on the same spot, so refresh fills just one: the days
 * needed before it is claimed, the prize's name after.
 */
class Chest extends skinned(
  ListRenderer<EveryDayRewardVo>,
  skin(
    'ChestSkin',
    { width: GIFT_DISTANCE, height: 108, touchChildren: false },
    awardCell('cell', { x: 19, y: 2, scaleX: 0.76, scaleY: 0.76 }),
    image('linq', { source: 'kit_json.hook', x: 30, y: 12, width: 48, height: 48 }),
    label('dayLb', { look: 'value', ...below }),
    label('nameLb', { look: 'value', ...below }),
  ),
) {
  protected refresh(): void {
    const { id, day, reward } = this.data;
    // Shows the first reward alone, and relies on there being one, as its name and quality are
    // read below.
    const [prize] = getRewards(reward);
    this.cell.data = prize;
    this.linq.visible = welfare().signReward.includes(id);
    this.dayLb.text = this.linq.visible ? '' : getLanguage(1004708 /* {0}天 */, day);
    this.nameLb.text = this.linq.visible ? prize.name : '';
    tint(this.nameLb, prize.quality);
    UIUtil.showMcFlash(this, welfare().isChestDue(this.data) ? 'lqtx' : '', { name: 'due', x: 54, y: 37, scale: 0.76 });
  }
}

type DayState = 'signed' | 'missed' | 'today' | 'later';
/**
 * Signed is tested first, because a signed day can also lie in the past or be today. Otherwise the
 * distance decides: with a signDay of 10, day 8 is missed, 10 is today and 12 comes later.
 */
function stateOf(day: EveryDayVo): DayState {
  if (welfare().signSet.includes(day.id)) return 'signed';
  const away = welfare().dayOf(day) - welfare().signDay;
  return away < 0 ? 'missed' : away ? 'later' : 'today';
}

/**
 * There is no entry for later days, so a look-up must leave that state out, as Day does.
 */
const words = {
  signed: 1004734 /* 已签 */,
  missed: 1004735 /* 补签 */,
  today: 1004736 /* 签到 */,
};

/**
 * A day of the calendar with its reward. Touches go to the cell as a whole, and the panel finds
 * the day from there.
 */
class Day extends skinned(
  ListRenderer<EveryDayVo>,
  skin(
    'QianDaoRenderSkin',
    { width: 112, height: DAY_HEIGHT, touchChildren: false },
    card('ground'),
    awardCell('cell', { x: 17, y: 8, scaleX: 0.86, scaleY: 0.86 }),
    image('hook', { source: 'kit_json.hook', x: 30, y: 20, width: 52, height: 52 }),
    label('word', { look: 'noteOnPaper', size: 20, x: 4, y: 92, width: 104, align: 'center', fit: true }),
    tag('vip', { x: 42, y: 0, width: 70, height: 28 }),
  ),
) {
  protected refresh(): void {
    const state = stateOf(this.data);
    const { vip, reward } = this.data;
    [this.cell.data] = getRewards(reward);
    this.cell.alpha = state === 'signed' ? 0.5 : 1;
    // Signed and missed days share the finished card, and the hook and the word below tell them
    // apart.
    this.ground.source = state === 'today' ? cards.chosen : state === 'later' ? cards.open : cards.done;
    this.hook.visible = state === 'signed';
    this.word.look = state === 'missed' ? 'warningOnPaper' : state === 'today' ? 'gainOnPaper' : 'noteOnPaper';
    this.word.text = state === 'later' ? '' : getLanguage(words[state]);
    this.vip.text = vip ? getLanguage(1004737 /* V{0}双倍 */, vip) : '';
    const index = this.getChildIndex(this.vip);
    UIUtil.showMcFlash(this, state === 'today' ? 'xuanzhong' : '', { name: 'today', x: 56, y: 48, scale: 0.88, index });
  }
}

/**
 * Top of the board with the chests. The banner ends here, and the paper with the days starts 158
 * further down, 14 below the board's height of 144.
 */
const BOARD_TOP = HEADER + 138;

const QianDaoPanelSkin = skin(
  'QianDaoPanelSkin',
  { ...SCREEN, touchThrough: true },
  bannerAbove(BOARD_TOP),
  eventWords,
  lacquer(
    { y: BOARD_TOP, height: 144 },
    progressBar('rate', { x: FIRST_DAY_X, y: 120, width: 5 * GIFT_DISTANCE, height: 16 }),
    list('chests', { x: FIRST_DAY_X + GIFT_DISTANCE / 2, y: 14, itemRenderer: () => Chest, layout: row({ hgap: 0 }) }),
  ),
  paper(
    { top: BOARD_TOP + 158, bottom: ABOVE_TABS },
    scrollList('bar', 'list', {
      x: PADDING,
      top: PADDING,
      bottom: PADDING,
      width: 588,
      itemRenderer: () => Day,
      layout: tile({ cnum: DAYS_IN_ROW, hgap: GAP, vgap: GAP }),
    }),
  ),
);

/** A calendar of thirty days to sign. Today is free, and a missed day costs gold. */
export class QianDaoPanel extends skinned(UIPanel, QianDaoPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.banner.source = 'banner_signIn_png';
    this.timeGround.visible = false;
    this.display(welfare(), ['qianDaoupdate'], this.update);
    // One listener on each list serves all its cells, so refilling the lists needs no new
    // listeners.
    this.list.on(TAP, this.sign, this);
    this.chests.on(TAP, this.open, this);
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_WELFARE, new QianDaoEvent());
  }

  private update(): void {
    const { days, chests, signSet } = welfare();
    const count = signSet.length;
    this.say.text = getLanguage(1004707 /* 已签{0}天 */, count);
    this.list.dataProvider = days;
    this.chests.dataProvider = chests;
    // All chests have the same distance on the bar, however many days are between them.
    const chest = chests.findIndex(({ day }) => count < day);
    // Days needed for the chest before. For the first chest, or when none is left to reach, the
    // index is outside the array and this becomes 0.
    const last = chests[chest - 1]?.day ?? 0;
    // Counts in chests: those passed, plus the part of the way to the next. With chests at 3 and 7
    // days, 5 signed days give 1 + 2 / 4 = 1.5. Past the last chest the bar is full. The chests
    // must be in ascending order of days.
    const value = chest < 0 ? chests.length : chest + (count - last) / (chests[chest].day - last);
    assign(this.rate, { maximum: chests.length, value, text: '' });
    // Takes the red dot away as soon as nothing is left to sign.
    if (!welfare().isSignDue()) HongDianData.instance.delHongdian(RedDots.signIn);
  }

  private sign({ target }: Touch): void {
    const day = closest(target, Day)?.data;
    // Ignores taps beside the days, and those made before there is a calendar.
    if (!day || !welfare().hasCalendar) return;
    const state = stateOf(day);
    const price = tuned(Tuning.missedDay);
    const sign = () => MvcEventDispatcher.dispatch(UI_ID_WELFARE, new QianDaoLQEvent({ num: day.id }));
    // Works out the state again when called, so if the day has stopped being missed by then, there
    // is no text to ask with.
    const question = () => (stateOf(day) === 'missed' ? getLanguage(1004840 /* 花费{0}元宝，… */, price) : undefined);
    // Today is signed without a question. Signed and later days just show their reward, so the
    // gold check and the question are reached by missed days alone.
    if (state === 'today') sign();
    else if (state !== 'missed') ShowRewardPanel.instance.show(getRewards(day.reward)[0]);
    else if (RoleData.instance.gold < price) ErrorCode.addCode(Codes.needsGold);
    else Alert.instance.show(question, sign);
  }

  /**
   * A claimed chest does nothing, a due one is claimed, and one still out of reach shows its
   * contents as a preview.
   */
  private open({ target }: Touch): void {
    const chest = closest(target, Chest)?.data;
    if (!chest || welfare().signReward.includes(chest.id)) return;
    if (welfare().isChestDue(chest)) {
      MvcEventDispatcher.dispatch(UI_ID_WELFARE, new QianDaoRWLQEvent({ num: chest.id }));
    } else ShowRwPanel.instance.show(chest.reward, { title: getLanguage(1004716 /* 签到奖励 */), isPreview: true });
  }
}
