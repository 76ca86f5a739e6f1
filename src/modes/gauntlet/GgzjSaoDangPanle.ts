import { getRewards } from '../../config/formats/rewards';
import { UI_ID_GGZJBATTLE } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, rowList, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import type { Scroller } from '../../engine/scroller';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { VipData } from '../../shop/vip/VipData';
import { fitRows } from '../../widgets/blocks';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { GgzjBattleData, SWEEPS } from './GgzjBattleData';
import { GgzjBattleSaoDangEvent } from './GgzjBattleEvents';
import type { GgzjBattleVo } from './tables';

/** Between one sweep of many and the next. */
const PACE = 600;
/** Until a new row has its place. */
const SOON = 60;
const ROW = { width: 552, height: 142 };
const GAP = 8;
/** So high they grow before they scroll. */
const ROWS = 4 * (ROW.height + GAP);

interface Sweep {
  /** From 1. */
  number: number;
  fight: GgzjBattleVo;
}

export const GgzjSaoDangRenderSkin = skin(
  'GgzjSaoDangRenderSkin',
  ROW,
  card({}),
  label('lb', { look: 'onPaper', x: 18, y: 8, width: 300 }),
  list('list', { x: 18, y: 44, itemRenderer: () => BossRWRender, layout: row({ hgap: 16 }) }),
);

/** What one sweep has given. */
export class GgzjSaoDangRender extends skinned(ListRenderer<Sweep>, GgzjSaoDangRenderSkin) {
  protected refresh(): void {
    const { number, fight } = this.data;
    this.lb.text = getLanguage(1006116, number);
    this.list.dataProvider = getRewards(fight.battle_reward);
  }
}

export const GgzjSaoDangPanleSkin = skin(
  'GgzjSaoDangPanleSkin',
  SCREEN,
  popup(
    'panel',
    { height: ROWS + 174, textId: 1006105, close: 'closeBtn' },
    rowList('bar', 'list', { y: 52, height: ROWS, itemRenderer: () => GgzjSaoDangRender }),
    button('btn0', { centerX: 0, bottom: 28, width: 216, textId: 1000002 }),
    button('btn1', { x: 56, bottom: 28, width: 216, kind: 'second', textId: 1000002 }),
    button('btn2', { x: 312, bottom: 28, width: 216, textId: 1006106 }),
  ),
);

/** Sweeps a won fight, once or several times, and shows what each time has brought. */
export class GgzjSaoDangPanle extends skinned(Dialog, GgzjSaoDangPanleSkin) {
  static get instance(): GgzjSaoDangPanle {
    return single(GgzjSaoDangPanle);
  }

  protected override closeParts = ['btn0', 'btn1'];
  private fight!: GgzjBattleVo;
  private shown: Sweep[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    this.btn2.on(TAP, () => this.sweep(1));
    BindUtil.bindSetter(() => this.parent && this.confirm(), GgzjBattleData.instance, 'saodangUpdate');
  }

  override show(fight: GgzjBattleVo, times: number): void {
    super.show();
    this.fight = fight;
    this.shown = [];
    this.showRows();
    this.bar.scrollV = 0;
    this.offer();
    this.forget();
    this.sweep(times);
  }

  private sweep(times: number): void {
    MvcEventDispatcher.dispatch(UI_ID_GGZJBATTLE, new GgzjBattleSaoDangEvent({ lv: this.fight.id, num: times }));
  }

  /** The server has swept. */
  private confirm(): void {
    const gauntlet = GgzjBattleData.instance;
    const done = gauntlet.saodangNum - gauntlet.saodangNum1;
    gauntlet.saodangNum1 = gauntlet.saodangNum;
    if (done === 1) {
      this.add();
      if (VipData.instance.getLastTime(SWEEPS) > 0) this.offer(this.btn1, this.btn2);
      else this.offer(this.btn0);
    } else if (done > 1) {
      this.shown = [];
      this.after(PACE, () => this.reveal(done), 'reveal');
    }
  }

  /** One after the other. */
  private reveal(left: number): void {
    if (left) {
      this.add();
      this.after(PACE, () => this.reveal(left - 1), 'reveal');
    } else this.offer(this.btn0);
  }

  private add(): void {
    this.shown.push({ number: this.shown.length + 1, fight: this.fight });
    this.showRows();
    const end = this.shown.length * (ROW.height + GAP) - this.bar.height;
    if (end > 0) this.after(SOON, () => tween<Scroller>(this.bar).to({ scrollV: end }, 20), 'scroll');
  }

  private showRows(): void {
    fitRows(this, this.shown.length, ROW.height + GAP, ROWS);
    this.list.dataProvider = [...this.shown];
  }

  /** What can be done now. */
  private offer(...buttons: object[]): void {
    for (const button of [this.btn0, this.btn1, this.btn2]) button.visible = buttons.includes(button);
  }

  private forget(): void {
    Object.assign(GgzjBattleData.instance, { saodangNum: 0, saodangNum1: 0 });
  }

  protected override closed(): void {
    this.clearTimeout();
    this.forget();
    GgzjBattleData.instance.cdChange++;
  }
}
