import { getRewards } from '../../config/formats/rewards';
import { UI_ID_CHINAHUODONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, GAP, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { column, row } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { fitRows } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { ChinaHdData } from './ChinaHdData';
import { ChinaHdRWEvent } from './ChinaHdEvents';

const ROW = { width: 552, height: 128 };
/** Height up to which the paper grows with its rows; more rows scroll. */
const ROWS = 4 * (ROW.height + GAP);

class Sweep extends skinned(
  ListRenderer<{ num: number; rewards: string }>,
  skin(
    'ChinaSaoDangRenderSkin',
    ROW,
    card({}),
    label('lb', { look: 'onPaper', x: 18, y: 46, width: 100, fit: true }),
    scrollList('bar', 'list', {
      x: 124,
      y: 18,
      width: 412,
      height: 96,
      itemRenderer: () => BossRWRender,
      layout: row({ hgap: GAP }),
    }),
  ),
) {
  protected refresh(): void {
    this.lb.text = getLanguage(1005816 /* 第{0}次 */, this.data.num);
    this.list.dataProvider = getRewards(this.data.rewards);
  }
}

const ChinaSaoDangPanleSkin = skin(
  'ChinaSaoDangPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: ROWS + 200, textId: 1005805 /* 扫荡 */, close: 'btn' },
    scrollList('bar', 'list', {
      x: PADDING,
      y: 60,
      width: ROW.width,
      height: ROWS,
      itemRenderer: () => Sweep,
      layout: column({ vgap: GAP }),
    }),
    label('lb', { look: 'onPaper', x: 28, bottom: 48, width: 240, fit: true }),
    button('btn0', { right: 28, bottom: 28, width: 200, kind: 'claim', textId: 1005805 /* 扫荡 */ }),
  ),
);

/** Sweeps the highest layer, once when it opens and once with each tap. */
export class ChinaSaoDangPanle extends skinned(Dialog, ChinaSaoDangPanleSkin) {
  static get instance(): ChinaSaoDangPanle {
    return single(ChinaSaoDangPanle);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn0.on(TAP, () => this.sweep());
    this.list.on(TAP, showTappedItem);
    this.watch(ChinaHdData.instance, ['saodupdate'], () => this.update());
  }

  override show(): void {
    super.show();
    ChinaHdData.instance.rewardList = [];
    this.update();
    this.sweep();
  }

  private sweep(): void {
    if (ChinaHdData.instance.triesLeft <= 0) ErrorCode.addCode(Codes.noAttempts);
    else MvcEventDispatcher.dispatch(UI_ID_CHINAHUODONG, new ChinaHdRWEvent());
  }

  private update(): void {
    const { rewardList, triesLeft } = ChinaHdData.instance;
    fitRows(this, rewardList.length, ROW.height + GAP, ROWS);
    this.list.dataProvider = rewardList.map((rewards, k) => ({ num: k + 1, rewards }));
    this.bar.scrollV = Math.max(0, this.list.height - this.bar.height);
    this.lb.text = getLanguage(1005835 /* 剩余次数：{0} */, triesLeft);
  }
}
