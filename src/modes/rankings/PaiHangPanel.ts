/*
 * Draws one ranking: the first player on a pedestal, the list below, and a strip with the player's
 * own rank, the worship reward and the worship button. `showBoard` takes everything but the board
 * number from PaiHangData, so the data there must already belong to that board. A tap on a player
 * goes through `look`, and a tap on the button only dispatches a request. The buttons change
 * places when `showWorship` is called afterwards.
 */
import { getRewards } from '../../config/formats/rewards';
import { Common } from '../../core/Common';
import { UI_ID_RANK } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, lacquer, moreBelow, paper, rowList, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { part, skin, skinned } from '../../engine/skin';
import { iconOf } from '../../widgets/goods/itemCells';
import { type BillVo, PaiHangData } from './PaiHangData';
import { PaiHangLevelEvent } from './PaiHangEvents';
import { type Billed, PaiHangLevelRender, PaiHangLevelRender1 } from './PaiHangLevelRender';
import { PaiHangDefinition } from './tables';

const OWN_HEIGHT = 94;
/** Top of the paper with the list. The first player's pedestal is above it. */
const BOARD_TOP = 524;
/** Number of rows that fit on the paper. */
const ROWS = 6;
const thanks = { y: 29, width: 36, height: 36, touchEnabled: false } as const;

const PaiHangPanelSkin = skin(
  'PaiHangPanelSkin',
  { ...SCREEN, touchThrough: true },
  inMiddle(1136, part(PaiHangLevelRender1)('first', { x: 140, y: 124 })),
  paper(
    'sheet',
    { top: BOARD_TOP, bottom: TABS + OWN_HEIGHT },
    rowList('bar', 'list', {
      top: 14,
      bottom: 14,
      itemRenderer: () => PaiHangLevelRender,
      layout: column({ vgap: 5 }),
    }),
    moreBelow('moreMark'),
  ),
  lacquer(
    { bottom: TABS + 2, height: OWN_HEIGHT - 6 },
    label('ownPlace', { look: 'heading', size: 24, x: 20, y: 12, width: 220, fit: true }),
    label('lb1', { look: 'note', x: 20, y: 48, width: 200, textId: 1003514 /* 膜拜榜首可得 */, fit: true }),
    image('firstGain', { x: 232, ...thanks }),
    label('firstCount', { look: 'count', x: 272, y: 35, width: 66, fit: true }),
    image('secondGain', { x: 342, ...thanks }),
    label('secondCount', { look: 'count', x: 382, y: 35, width: 66, fit: true }),
    button('thankBtn', { x: 458, y: 12, width: 144, textId: 1003512 /* 膜拜 */ }),
    button('thankedBtn', { x: 458, y: 12, width: 144, textId: 1003524 /* 已膜拜 */ }),
  ),
);

/**
 * `show` can be a boolean or a number. True and 1 pass, while false, 0 and a missing value don't,
 * because Number(undefined) is NaN and no comparison with NaN holds.
 */
const isShown = ({ show }: BillVo): boolean => show === true || Number(show) > 0;

/** A ranking, with its first player, the others, and the player's own rank. */
export class PaiHangPanel extends skinned(UIPanel, PaiHangPanelSkin) {
  private board = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // This button only tells that the worship is done. It lies in the same place as `thankBtn`,
    // and `showWorship` shows one of the two.
    this.thankedBtn.enabled = false;
    this.first.data = undefined;
    this.first.on(TAP, () => this.look(this.first.data));
    // A tap between the rows finds no row, and `look` ignores the undefined that results.
    this.list.on(TAP, ({ target }: Touch) => this.look(closest(target, PaiHangLevelRender)?.data));
    this.thankBtn.on(TAP, () => {
      if (PaiHangData.instance.getBool(this.board)) return;
      MvcEventDispatcher.dispatch(UI_ID_RANK, new PaiHangLevelEvent({ num: this.board }));
    });
  }

  override onResizePanel(): void {
    super.onResizePanel();
    // The pedestal is laid out around the middle of a stage 1136 high, so the paper has to move by
    // half of the additional height. On a stage of 1336 its top is 524 + 100 = 624.
    this.sheet.pin({ top: BOARD_TOP + (Common.instance.stageHeight - 1136) / 2 });
  }

  showBoard(board: number): void {
    const rankings = PaiHangData.instance;
    const { fristList, list, myPaiMing, reward } = rankings;
    // This must come before `showWorship`, which reads the board from the field.
    this.board = board;
    this.showWorship();
    // An empty ranking gives undefined here, which takes the last board's first player off the
    // pedestal.
    this.first.data = fristList[0] && [board, fristList[0]];
    this.list.dataProvider = list.map((player): Billed => [board, player]);
    // All boards share this list, so a new one has to start from the top again.
    this.bar.scrollV = 0;
    this.moreMark.visible = list.length > ROWS;
    // “我的名次” “未上榜”
    this.ownPlace.text = getLanguage(1003513) + (myPaiMing > 0 ? myPaiMing : getLanguage(1003525));
    // A negative `reward` is looked up as 0, so -3 and 0 show the same gains.
    const gains = getRewards(PaiHangDefinition.instance.getVo(Math.max(0, reward)).reward);
    for (const [k, [icon, count]] of [
      [this.firstGain, this.firstCount] as const,
      [this.secondGain, this.secondCount] as const,
    ].entries()) {
      // With fewer than two gains, `gains[k]` is undefined. It is still assigned, so that an icon
      // or count from the last board isn't kept.
      icon.source = gains[k] && iconOf(gains[k]);
      count.text = gains[k] && AutoUtil.getNumberStr(gains[k].num);
    }
  }

  /** Shows whether the player has worshipped the first player today. */
  showWorship(): void {
    this.thankedBtn.visible = PaiHangData.instance.getBool(this.board);
    this.thankBtn.visible = !this.thankedBtn.visible;
  }

  private look(billed: Billed | undefined): void {
    if (billed && isShown(billed[1])) tellFeatures('showPlayer', Number(billed[1].pid));
  }
}
