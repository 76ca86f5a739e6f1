/*
 * Shows the players of one opening ranking in a dialog, and supplies the row layout, the board
 * index and the score text that the window's prize rows use as well. `show` takes the list and the
 * player's own place from `HDRankingData`, which holds one ranking at a time, so the board passed
 * in has to be the one whose data came last. Each row gets the board together with the place,
 * because the look of the score and the reward depend on both.
 */
import { getRewards } from '../../config/formats/rewards';
import { tellFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { cellWith } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, rowList, SCREEN } from '../../core/ui/style';
import { AutoUtil, powerText } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { strip } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, small } from '../../widgets/goods/itemCells';
import { rankMark } from '../../widgets/ranks/RankRow';
import { HDRankingData, type RankPloyInfo } from './HDRankingData';
import type { HDRankingVo } from './tables';

/** Rankings by power. Their numbers have the sign of power. */
const POWERS = [2, 3, 6];
/**
 * Ids count up from here, so board 101 has index 0 and board 103 has index 2, which is among the
 * rankings by power.
 */
const FIRST_BOARD = 101;
export const boardIndex = ({ id }: HDRankingVo): number => id - FIRST_BOARD;

/** Writes a player's score in a ranking. */
export const valueText = (board: HDRankingVo, value: number): string =>
  getLanguage(1004318 /* {0}级… */ + boardIndex(board), AutoUtil.getNumberStr(value));

/** A place, the player who holds it, and its rewards. */
export const rankedRow = bundle(
  card('ground'),
  rankMark('mark', { x: 4, centerY: -1, width: 84 }),
  label('nameLb', { look: 'onPaper', x: 94, y: 18, width: 226, fit: true }),
  label('value', { look: 'noteOnPaper', x: 94, y: 56, width: 226, fit: true }),
  strip('bar', 'gifts', { x: 326, y: 14, width: 246, height: 78, gap: 8, itemRenderer: small(BossRWRender, 0.8) }),
);
export const RANKED_ROW = { width: 584, height: 104 };

const HDRankPaiHRenderSkin = skin(
  'HDRankPaiHRenderSkin',
  RANKED_ROW,
  rankedRow,
  image('swords', { source: 'ui_json.ui_7', x: 92, y: 50, touchEnabled: false }),
);

class PlaceRow extends cellWith(HDRankPaiHRenderSkin)<{ board: HDRankingVo; place: RankPloyInfo }> {
  protected override childrenCreated(): void {
    this.gifts.on(TAP, showTappedItem);
    // The place is read at the tap, not when the row is built, so the link follows the data that
    // the row shows now.
    this.nameLb.on(TAP, () => tellFeatures('showPlayer', Number(this.data.place.pid)));
  }

  protected refresh(): void {
    const { board, place } = this.data;
    const isPower = POWERS.includes(boardIndex(board));
    this.mark.show(place.rank);
    this.nameLb.text = place.name;
    this.swords.visible = isPower;
    // The swords begin at x 92 and would cover the score, so it moves right to stand beside them.
    // Both cases set x, since a row can be filled again.
    this.value.x = isPower ? 134 : 94;
    this.value.text = isPower ? powerText(place.value) : valueText(board, place.value);
    this.gifts.dataProvider = getRewards(HDRankingData.instance.getPaiMingReward(board, place.rank));
  }
}

const HDRankingPanleSkin = skin(
  'HDRankingPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: 844, title: 'title', size: 'large', close: 'btn' },
    label('ownPlace', { look: 'onPaper', left: 24, right: 24, y: 50, align: 'center', fit: true }),
    rowList('bar', 'list', { y: 88, height: 736, itemRenderer: () => PlaceRow }),
  ),
);

/** The whole list of one opening ranking: `HDRankingPanle.instance.show(board)`. */
export class HDRankingPanle extends skinned(Dialog, HDRankingPanleSkin) {
  static get instance(): HDRankingPanle {
    return single(HDRankingPanle);
  }

  override show(board: HDRankingVo): void {
    super.show();
    const { list, myPaiMing } = HDRankingData.instance;
    // The names lie directly before the title's pattern: index 6 gives 1004306, and 1004307 is the
    // pattern itself, so an index of 7 would no longer find a name.
    this.title.text = getLanguage(1004307 /* {0}排行 */, getLanguage(1004300 /* 等级榜… */ + boardIndex(board)));
    // “我的名次：” “未上榜”
    this.ownPlace.text = getLanguage(1004315) + (myPaiMing > 0 ? myPaiMing : getLanguage(1004316));
    this.list.dataProvider = list.map((place) => ({ board, place }));
    // The dialog is one shared instance, so without this it could open where the last list was
    // left.
    this.bar.scrollV = 0;
  }
}
