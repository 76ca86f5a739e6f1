import { getRewards } from '../../config/formats/rewards';
import { UI_ID_HDRANKING } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { cellWith } from '../../core/ui/ListRenderer';
import {
  cards,
  clockWell,
  downTo,
  GAP,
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
import { area, group, image, label } from '../../engine/kit';
import { each, part, setProps, skin, skinned, View } from '../../engine/skin';
import { setGrey } from '../../engine/tone';
import { SECOND } from '../../engine/units';
import { UnitDefinition } from '../../player/hero/tables';
import { RoleData } from '../../player/RoleData';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { ABOVE_TABS } from '../../widgets/events/EventPanel';
import { TabWindow } from '../../widgets/events/TabWindow';
import { Tag } from '../../widgets/goods/Tag';
import { showFigure } from '../../widgets/heroes/figure';
import { Module } from '../../widgets/Module';
import { PictureTab } from '../../widgets/PictureTab';
import { ownRank, type Ranked, rankMark } from '../../widgets/ranks/RankRow';
import { tierOf } from '../../widgets/ranks/RewardTiers';
import { HDRankingEvent } from './ActivityEvents';
import { HDRankingData, isOver, opensOn } from './HDRankingData';
import { boardIndex, HDRankingPanle, RANKED_ROW, rankedRow, valueText } from './HDRankingPanle';
import { type HDRankingVo, HDRankRewardDefinition, type HDRankRewardVo } from './tables';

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
    setGrey(this.pic, later > 0 || isOver(board));
    this.nameLb.text = board.name;
    // “{0}开启” “已结束”
    this.when.text = later ? getLanguage(1004327, dayName(later)) : isOver(board) ? getLanguage(1004325) : '';
    this.choose(boardIndex(board) === Module.curIdx);
  }
}

/** Place of a player's feet on a block of the podium. */
const FEET = { x: 56, y: 134, room: 156, scale: 0.8 };
/** Place of the prize: in the middle of a free place, or beside the player who has the place. */
const [ALONE, BESIDE] = [
  { x: 26, y: 22, width: 108, height: 108 },
  { x: 100, y: 74, width: 64, height: 64 },
];

/** A block of the podium with its prize, and the player who has won it or would win it now. */
class PrizePlace extends skinned(
  View,
  skin(
    'HDRankFristRenderSkin',
    { width: 160, height: 236, touchChildren: false },
    group('figure', { width: 160, height: 140 }),
    image('pic', ALONE),
    label('count', { look: 'count', x: 20, y: 110, width: 146, align: 'right' }),
    rankMark('mark', { x: 102, y: 14 }),
    // Covers the number that is painted on the block.
    plaque('nameLb', { x: -6, y: 136, width: 172 }),
  ),
) {
  /** The prize about which a tap tells more. */
  prize = getRewards('')[0];

  show({ extra_reward, pic_type, pic, name, condition }: HDRankRewardVo): void {
    const isClip = pic_type === 2;
    [this.prize] = getRewards(extra_reward);
    const place = tierOf({ condition, reward: '' }).first;
    const holder = HDRankingData.instance.getDrist(place);
    const figure = showFigure(this.figure, UnitDefinition.instance.find(holder?.pictureId ?? -1), FEET);
    setProps(this.pic, figure ? BESIDE : ALONE);
    this.pic.source = isClip ? undefined : `${pic}_png`;
    UIUtil.showMc(this, isClip ? pic : '', { name: 'clip', x: 80, y: 130 });
    this.count.text = this.prize?.num > 1 ? `x${this.prize.num}` : '';
    this.mark.show(place);
    this.nameLb.text = holder?.name ?? name;
  }
}
const prizePlace = part(PrizePlace);

interface Prize {
  board: HDRankingVo;
  tier: HDRankRewardVo;
  isOwn: boolean;
}

/** All prizes of a ranking. One is marked as the player's own. */
function prizesOf(board: HDRankingVo): Prize[] {
  const { list, myPaiMing } = HDRankingData.instance;
  const isRanked = list.some(({ rank }) => rank === myPaiMing);
  return HDRankRewardDefinition.instance.getListVo(board.id).map((tier) => {
    const { first, last } = tierOf(tier);
    return { board, tier, isOwn: isRanked && first <= myPaiMing && myPaiMing <= last };
  });
}

/** Top of the link to the whole list: without a note, and with one below it. */
const WAY = { alone: 36, aboveNote: 18 };

/** A prize with the player who holds its place, or with the link to the whole list. */
class TierRow extends cellWith(
  skin(
    'HDRankingRenderSkin',
    RANKED_ROW,
    rankedRow,
    // “查看排行”
    label('way', { look: 'noteOnPaper', color: '#1f5a94', x: 94, width: 160, underline: true, textId: 1004317 }),
  ),
)<Prize> {
  protected override childrenCreated(): void {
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
    const { board, tier, isOwn } = this.data;
    const { first, last, reward } = tierOf(tier);
    const { holder } = this;
    this.ground.source = isOwn ? cards.chosen : cards.open;
    this.mark.show(first, last);
    this.way.visible = !holder;
    this.way.y = isOwn ? WAY.aboveNote : WAY.alone;
    this.nameLb.text = holder?.name;
    this.value.look = holder ? 'noteOnPaper' : 'gainOnPaper';
    this.value.text = holder ? valueText(board, holder.value) : isOwn ? getLanguage(1004329 /* 你的奖励 */) : '';
    this.gifts.dataProvider = getRewards(reward);
  }
}

/** The player's own place. */
function ownPlace(board: HDRankingVo): Ranked {
  const { list, myPaiMing } = HDRankingData.instance;
  const { nickName: name, pictureId: picture } = RoleData.instance;
  const ownRow = list.find(({ rank }) => rank === myPaiMing);
  if (!ownRow) return { rank: 0, name, note: getLanguage(1004316 /* 未上榜 */), value: '', picture };
  return { rank: ownRow.rank, name, value: valueText(board, ownRow.value), picture };
}

/** Top of the paper, which covers the podium's foot. */
const PAPER_TOP = 436;
/** Places of the blocks: the first in the middle, then left and right. Each is lower than the one before. */
const places = [
  [240, 172],
  [48, 216],
  [432, 240],
];

const OWN_MARGINS = { left: 8, right: 8, bottom: 14 } as const;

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
    rowList('bar', 'list', { top: PADDING, bottom: 112, itemRenderer: () => TierRow }),
    moreBelow('moreMark', { bottom: 104 }),
    ownRank('own', OWN_MARGINS),
    area('all', { ...OWN_MARGINS, height: 92 }),
  ),
);

/** A ranking: what it counts, its prizes, and the players who lead. */
class HDRankingPanel extends skinned(UIPanel, HDRankingPanelSkin) {
  private board?: HDRankingVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // A tap shows the whole list with the player's neighbours.
    this.all.on(TAP, () => this.board && HDRankingPanle.instance.show(this.board));
    this.podium.on(TAP, ({ target }: Touch) => {
      const prize = closest(target, PrizePlace)?.prize;
      if (prize) ShowRewardPanel.instance.show(prize);
    });
  }

  /** `ended` is called if the ranking ends while the player looks at it. */
  showBoard(board: HDRankingVo, ended: () => void): void {
    const prizes = prizesOf(board);
    this.intro.text = board.intro;
    for (const [k, place] of [this.place0, this.place1, this.place2].entries()) place.show(prizes[k].tier);
    this.list.dataProvider = prizes;
    // The first three also stand on the podium, so the list begins at the player's own prize.
    this.bar.scrollV =
      Math.max(
        0,
        prizes.findIndex(({ isOwn }) => isOwn),
      ) *
      (RANKED_ROW.height + GAP);
    this.moreMark.visible = this.list.height > this.bar.height;
    this.board = board;
    this.own.show(ownPlace(board));
    const left = HDRankingData.instance.getTime(board);
    stopCountdown(this.time);
    this.time.text = getLanguage(1004325 /* 已结束 */);
    if (left > 0) countDown(this.time, ServerClock.instance.mvcTime + left * SECOND, { done: ended });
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
    this.panel.showBoard(board, () => this.showPanel());
  }
}
