/*
 * Offers two daily rewards for one floor, of which the player can take one. `show` fills both
 * lists from the floor's row, and the price from the tuning. The free button claims at once, while
 * the paid one first goes through a gold check and the alert. Both paths end in `claim`, which
 * dispatches the choice as `pid` and closes the dialog.
 */
import { getRewards } from '../../config/formats/rewards';
import { some } from '../../config/items';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { paperInner, SCREEN } from '../../core/ui/style';
import { TAP, type Touch } from '../../engine/component';
import { button, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { strip } from '../../widgets/blocks';
import { Alert } from '../../widgets/dialogs/Alert';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { PlainAward } from '../../widgets/goods/itemCells';
import { costLine } from '../../widgets/goods/price';
import { TowerMeiTEvent } from './TowerEvents';
import { TowerDefinition } from './tables';

/**
 * Makes one reward row: a sheet of paper with a strip of items 4 pixels inside its top and bottom
 * edges. With y = 84 the strip runs from 88 to 202, on paper from 84 to 206. The type parameters
 * keep the literal names, so that the skin has typed parts such as `freeGoods`.
 */
const form = <B extends string, L extends string>(y: number, bar: B, list: L) =>
  bundle(
    paperInner({ y, height: 122 }),
    strip(bar, list, { x: 24, y: y + 4, width: 360, height: 114, padding: 12, itemRenderer: () => PlainAward }),
  );

const TowerRwLQPanelSkin = skin(
  'TowerRwLQPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 470, textId: 1003318 /* 每日奖励 */, close: 'btn' },
    richLabel('floorLb', { look: 'noteOnPaper', y: 48, left: 24, right: 24, align: 'center' }),
    form(84, 'bar', 'freeGoods'),
    button('freeBtn', { x: 394, y: 115, width: 162, kind: 'claim', textId: 1003322 /* 免费领取 */ }),
    form(220, 'bar0', 'paidGoods'),
    costLine('cost', { x: 424, y: 228 }),
    button('paidBtn', { x: 394, y: 272, width: 162, kind: 'second', textId: 1003323 /* 元宝领取 */ }),
    button('btn1', { centerX: 0, bottom: 28, width: 216, textId: 1000002 /* 确定 */ }),
  ),
);

/** The daily reward for the player's progress. A larger one costs gold. */
export class TowerMriRwPanel extends skinned(Dialog, TowerRwLQPanelSkin) {
  static get instance(): TowerMriRwPanel {
    return single(TowerMriRwPanel);
  }

  protected override closeParts = ['btn1'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const list of [this.freeGoods, this.paidGoods]) list.on(TAP, (tap: Touch) => showTappedItem(tap));
    this.freeBtn.on(TAP, () => this.claim(1));
    this.paidBtn.on(TAP, () => this.buy());
  }

  /**
   * Floor 0 means there is no progress to reward. The dialog then stays closed, and no row is
   * looked up.
   */
  override show(floor: number): void {
    if (!floor) return;
    super.show();
    const { daily_reward, gold_reward } = TowerDefinition.instance.getVo(floor);
    // “昨日登上第” “层，两份奖励任选其一”
    this.floorLb.markup = `${getLanguage(1003319)} <font color="#c8301a">${floor}</font> ${getLanguage(1003320)}`;
    this.freeGoods.dataProvider = getRewards(daily_reward);
    this.paidGoods.dataProvider = getRewards(gold_reward);
    this.cost.show(some({ gold: tuned(Tuning.towerSecondReward) }));
  }

  /**
   * The dialog closes in either case, even if the gold doesn't suffice. The alert gets the claim
   * as a callback, so `claim` must not depend on this dialog still being open; its own `hide` may
   * run a second time.
   */
  private buy(): void {
    if (RoleData.instance.isGoldEnough(tuned(Tuning.towerSecondReward)))
      Alert.instance.showGoldTip(
        () => tuned(Tuning.towerSecondReward),
        () => this.claim(2),
      );
    this.hide();
  }

  private claim(form: 1 | 2): void {
    MvcEventDispatcher.dispatch(UI_ID_TONGQUETAI, new TowerMeiTEvent({ pid: form }));
    this.hide();
  }
}
