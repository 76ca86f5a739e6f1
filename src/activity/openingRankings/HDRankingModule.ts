import { getRewards } from '../../config/formats/rewards';
import { HDRankRewardDefinition, type HDRankRewardVo } from '../../config/tables/HDRankRewardDefinition';
import { UI_ID_HDRANKING } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { TimeUtil } from '../../core/time/TimeUtil';
import { cellWith } from '../../core/ui/ListRenderer';
import {
  clockWell,
  downTo,
  HEADER,
  MARGIN,
  moreBelow,
  PADDING,
  paper,
  plaque,
  rowList,
  SCREEN,
  vista,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { each, part, setProps, skin, skinned, View } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { SECOND } from '../../engine/units';
import { MarksOfDay } from '../../player/roleFields';
import { ShowRewardPanel, showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { TabWindow } from '../../widgets/events/TabWindow';
import { Tag } from '../../widgets/goods/Tag';
import { Module } from '../../widgets/Module';
import { PictureTab } from '../../widgets/PictureTab';
import { rankMark } from '../../widgets/ranks/RankRow';
import { tierOf } from '../../widgets/ranks/RewardTiers';
import { lookedAt } from '../hub/OfferedData';
import { HDRankingData, isOver, opensOn } from './HDRankingData';
import { HDRankingEvent } from './HDRankingEvents';
import { boardIndex, HDRankingPanle, RANKED_ROW, rankedRow, valueText } from './HDRankingPanle';
import type { HDRankingVo } from './tables';

/** The name of a day of the game server. */
const dayName = (day: number): string => getLanguage(1004326 /* 第一天;第二天;… */).split(';')[day - 1];

class BoardTab extends PictureTab {
  /** On the picture of a ranking that doesn't run: the day on which it begins, or that it is over. */
  private readonly when = new Tag();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(setProps(this.when, { x: 8, y: 64, width: 88, height: 26 }));
  }

  refresh(): void {
    const board: HDRankingVo = this.data;
    const later = opensOn(board);
    this.pic.source = `230_json.230_${boardIndex(board)}`;
    setGrey(this.pic, later > 0);
    this.nameLb.text = board.name;
    // “{0}开启” “已结束”
    this.when.text = later ? getLanguage(1004327, dayName(later)) : isOver(board) ? getLanguage(1004325) : '';
    this.choose(boardIndex(board) === Module.curIdx);
  }
}

/** A prize on its block of the podium. */
class PrizePlace extends skinned(
  View,
  skin(
    'HDRankFristRenderSkin',
    { width: 160, height: 236, touchChildren: false },
    image('pic', { x: 26, y: 22, width: 108, height: 108 }),
    label('count', { look: 'count', x: 20, y: 98, width: 124, align: 'right' }),
    rankMark('mark', { x: -4, y: 0 }),
    // Covers the number that is painted on the block.
    plaque('nameLb', { x: 8, y: 136, width: 144 }),
  ),
) {
  /** The prize about which a tap tells more. */
  prize = getRewards('')[0];

  show({ extra_reward, pic_type, pic, name, condition }: HDRankRewardVo): void {
    const isClip = pic_type === 2;
    [this.prize] = getRewards(extra_reward);
    this.pic.source = isClip ? undefined : `${pic}_png`;
    UIUtil.showMcFlash(this, 'bossMc', { x: 80, y: 76, index: 0 });
    UIUtil.showMc(this, isClip ? pic : '', { name: 'clip', x: 80, y: 130 });
    this.count.text = this.prize?.num > 1 ? `x${this.prize.num}` : '';
    this.mark.show(tierOf({ condition, reward: '' }).first);
    this.nameLb.text = name;
  }
}
const prizePlace = part(PrizePlace);

/** A prize with the player who holds its place, or with the link to the whole list. */
class TierRow extends cellWith(
  skin(
    'HDRankingRenderSkin',
    RANKED_ROW,
    rankedRow,
    // “查看排行”
    label('way', { look: 'noteOnPaper', color: '#1f5a94', x: 94, y: 36, width: 160, underline: true, textId: 1004317 }),
  ),
)<{ board: HDRankingVo; tier: HDRankRewardVo }> {
  protected override childrenCreated(): void {
    this.gifts.on(TAP, showTappedItem);
    this.way.on(TAP, () => HDRankingPanle.instance.show(this.data.board));
    this.nameLb.on(TAP, () => {
      const holder = this.holder;
      if (holder) tellFeatures('showPlayer', Number(holder.pid));
    });
  }

  /** The player at this place, if only one player can have it. */
  private get holder() {
    const { first, last } = tierOf(this.data.tier);
    return first === last && first <= 3 ? HDRankingData.instance.getDrist(first) : undefined;
  }

  protected refresh(): void {
    const { board, tier } = this.data;
    const { first, last, reward } = tierOf(tier);
    const { holder } = this;
    this.mark.show(first, last);
    this.way.visible = !holder;
    this.nameLb.text = holder?.name;
    this.value.text = holder && valueText(board, holder.value);
    this.gifts.dataProvider = getRewards(reward);
  }
}

/** Top of the paper, which covers the podium's foot. */
const PAPER_TOP = 436;
/** Places of the blocks: the first in the middle, then left and right. Each is lower than the one before. */
const places = [
  [240, 172],
  [48, 216],
  [432, 240],
];

const HDRankingPanelSkin = skin(
  'HDRankingPanelSkin',
  { ...SCREEN, touchThrough: true },
  vista(downTo(PAPER_TOP, 20), image({ source: 'podium_jpg' })),
  label('intro', { look: 'body', y: HEADER + 8, width: 640, align: 'center' }),
  clockWell('time', { x: MARGIN, y: HEADER + 44, width: 170 }),
  group(
    'podium',
    { width: 640, height: PAPER_TOP },
    each('place', 3, (k) => prizePlace('place', { x: places[k][0], y: places[k][1] })),
  ),
  paper(
    { top: PAPER_TOP, bottom: ABOVE_TABS },
    rowList('bar', 'list', { top: PADDING, bottom: PADDING, itemRenderer: () => TierRow }),
    moreBelow('moreMark'),
  ),
);

/** A ranking: what it counts, its prizes, and the players who lead. */
class HDRankingPanel extends skinned(UIPanel, HDRankingPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.podium.on(TAP, ({ target }: Touch) => {
      const prize = closest(target, PrizePlace)?.prize;
      if (prize) ShowRewardPanel.instance.show(prize);
    });
  }

  /** `ended` is called if the ranking ends while the player looks at it. */
  showBoard(board: HDRankingVo, ended: () => void): void {
    const tiers = HDRankRewardDefinition.instance.getListVo(board.id);
    this.intro.text = board.intro;
    for (const [k, place] of [this.place0, this.place1, this.place2].entries()) place.show(tiers[k]);
    this.list.dataProvider = tiers.map((tier) => ({ board, tier }));
    this.moreMark.visible = this.list.height > this.bar.height;
    const left = HDRankingData.instance.getTime(board);
    stopCountdown(this.time);
    this.time.text = getLanguage(1004325 /* 已结束 */);
    if (left <= 0) return;
    countDown(this.time, ServerClock.instance.mvcTime + left * SECOND, { text: TimeUtil.formatDays, done: ended });
  }
}

/** The rankings of a game server's first days. */
export class HDRankingModule extends TabWindow {
  override title = 'wz_json.16' /* 冲榜 */;
  protected tab = () => BoardTab;
  private readonly panel = new HDRankingPanel();
  override PanelList = [this.panel];
  private boards: HDRankingVo[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabs.on(TAP, ({ target }: Touch) => {
      const board: HDRankingVo | undefined = closest(target, BoardTab)?.data;
      if (board) this.choose(board);
    });
    this.watch(HDRankingData.instance, ['update'], this.showBoard);
  }

  /** First shows the ranking that ends soonest. */
  override showPanel(): void {
    this.boards = HDRankingData.instance.panfuan();
    this.putPanel(this.panel);
    this.ask(this.boards[0]);
    this.showTabs(this.boards);
  }

  private choose(board: HDRankingVo): void {
    const later = opensOn(board);
    if (later) ErrorCode.addCode(0, getLanguage(1004328 /* {0}开启，敬请… */, dayName(later)));
    else if (boardIndex(board) !== Module.curIdx) {
      this.ask(board);
      for (const tab of this.tabs.cellsOf(BoardTab)) tab.refresh();
    }
  }

  private ask(board: HDRankingVo): void {
    Module.curIdx = boardIndex(board);
    HDRankingData.instance.chosen = board.id;
    MvcEventDispatcher.dispatch(UI_ID_HDRANKING, new HDRankingEvent({ num: board.id }));
  }

  private showBoard(): void {
    // After midnight another ranking may end soonest, and has to stand first.
    if (HDRankingData.instance.panfuan().some(({ id }, k) => id !== this.boards[k]?.id)) {
      this.showPanel();
      return;
    }
    const board = this.boards.find((board) => boardIndex(board) === Module.curIdx);
    if (!board) return;
    lookedAt(MarksOfDay.openingRankings);
    this.panel.showBoard(board, () => this.showPanel());
  }
}
