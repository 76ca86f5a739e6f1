/*
 * Offers the chest on the player's cell, with its price in keys and the rewards that it may hold.
 * `show` looks up the cell by `nowIdx` and fills the window from its `consume` and `drop_id`. The
 * open button sends `DestinyResultEvent`, whose command marks the event on the cell as over and
 * shows what was won.
 */
import { entriesOf } from '../../../config/formats/entries';
import { getRewards } from '../../../config/formats/rewards';
import { Items } from '../../../config/items';
import { DropDefinition } from '../../../config/tables/DropDefinition';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { getLanguage } from '../../../core/text/LanguageManager';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { SCREEN, well } from '../../../core/ui/style';
import { TAP } from '../../../engine/component';
import { button, image, label } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { strip } from '../../../widgets/blocks';
import { showTappedItem } from '../../../widgets/dialogs/ShowRewardPanel';
import { ShowRwPanel } from '../../../widgets/dialogs/ShowRwPanel';
import { ItemRender } from '../../../widgets/goods/itemCells';
import { costLine } from '../../../widgets/goods/price';
import { YewaiDestinyDefinition } from '../tables';
import { YewaiData } from '../YewaiData';
import { DestinyResultEvent } from '../YewaiEvents';

const DestinyBoxPanelSkin = skin(
  'DestinyBoxPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 506, textId: 1007303 /* 命途宝箱 */, close: 'btn0' },
    image('bg', { centerX: 0, y: 46, width: 112, height: 106 }),
    well(
      'plate',
      { x: 212, y: 156, width: 160, height: 32 },
      label('nameLb', { look: 'body', size: 20, left: 8, right: 8, y: 5, align: 'center' }),
    ),
    costLine('cost', { x: 232, y: 192, width: 140 }),
    label({ look: 'noteOnPaper', y: 238, left: 32, right: 32, align: 'center', textId: 1007313 /* 箱中的奖励 */ }),
    strip('bar', 'list', { x: 20, y: 262, width: 544, height: 146, padding: 14, itemRenderer: () => ItemRender }),
    button('openBtn', { centerX: 0, bottom: 26, width: 240, height: 72, textId: 1007304 /* 打开 */ }),
  ),
);

/** A chest on the player's cell, which a key opens. A player without a key walks on. */
export class DestinyBoxPanel extends skinned(Dialog, DestinyBoxPanelSkin) {
  static get instance(): DestinyBoxPanel {
    return single(DestinyBoxPanel);
  }

  /**
   * The rewards of the chest shown last. The tap handler on the picture is set up once but reads
   * this field at each tap, so it follows the chest when the single window is used again.
   */
  private drop = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, showTappedItem);
    this.bg.on(TAP, () =>
      ShowRwPanel.instance.show(this.drop, {
        title: getLanguage(1002517 /* 奖励预览 */),
        note: getLanguage(1007312 /* 随机得到其中一份 */),
        isPreview: true,
      }),
    );
    // The window closes without waiting for the answer. The rewards appear later, when
    // `DestinyResultCommand` gets its reply.
    this.openBtn.on(TAP, () => {
      MvcEventDispatcher.dispatch(UI_ID_YEWAI, new DestinyResultEvent());
      this.hide();
    });
  }

  /**
   * `nowIdx` must already be the cell with the chest, because price and rewards both come from its
   * row.
   */
  override show(): void {
    super.show();
    const { consume, drop_id } = YewaiDestinyDefinition.instance.getVo(YewaiData.instance.nowIdx);
    this.cost.show(consume, true);
    // Takes the item id from the first entry of the price, so `consume` needs at least one.
    // `Number` makes the strict comparison work if the id comes as text. Any key other than the
    // copper one gets the look and name of the golden one.
    const [[, key]] = entriesOf(consume);
    const isCopper = Number(key) === Items.copperKey;
    this.bg.source = isCopper ? '217_json.woodenChest' : '217_json.chest';
    this.nameLb.text = getLanguage(isCopper ? 1007307 /* 铜钥匙 */ : 1007308 /* 金钥匙 */);
    this.nameLb.color = isCopper ? 0x00deff : 0xffd800;
    this.drop = DropDefinition.instance.getVo(drop_id).client_reward;
    this.list.dataProvider = getRewards(this.drop);
  }
}
