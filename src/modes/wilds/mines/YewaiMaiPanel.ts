/*
 * Offers the mines of one level for gold and starts the one whose button is tapped. On opening,
 * the table is filtered by the level in YewaiData, and YewaiMaiRender draws the rows. A tap caught
 * on the list leads back to its row, whose price decides whether digging starts at once, after a
 * question about gold, or not at all. Starting means sending the mine's id in a YewaiPickEvent and
 * closing the dialog.
 */
import { getRewards } from '../../../config/formats/rewards';
import { UI_ID_YEWAI } from '../../../core/constants';
import { MvcEventDispatcher } from '../../../core/mvc/events';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { getLanguage } from '../../../core/text/LanguageManager';
import { Dialog } from '../../../core/ui/Dialog';
import { popup } from '../../../core/ui/popup';
import { SCREEN } from '../../../core/ui/style';
import { closest, TAP, type Touch } from '../../../engine/component';
import { list } from '../../../engine/kit';
import { tile } from '../../../engine/layouts';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { RoleData } from '../../../player/RoleData';
import { GoldAlertPanel } from '../../../widgets/dialogs/GoldAlertPanel';
import { YewaiDefinition, type YewaiVo } from '../tables';
import { YewaiData } from '../YewaiData';
import { YewaiPickEvent } from '../YewaiEvents';
import { YewaiMaiRender } from './YewaiMaiRender';

const YewaiMaiPanelSkin = skin(
  'YewaiMaiPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 814, textId: 1002812 /* 选矿 */, close: 'closeBtn' },
    list('list', {
      x: 16,
      y: 48,
      layout: tile({ cnum: 2, hgap: 8, vgap: 8 }),
      itemRenderer: () => YewaiMaiRender,
    }),
  ),
);

/** Lets the player buy a mine on the deepest level that is open. */
export class YewaiMaiPanel extends skinned(Dialog, YewaiMaiPanelSkin) {
  static get instance(): YewaiMaiPanel {
    return single(YewaiMaiPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // One listener on the list serves its rows, whichever mines they show. The tap must hit the
    // button itself, so a tap elsewhere on a card buys nothing.
    this.list.on(TAP, ({ target }: Touch) => {
      const mine = closest(target, YewaiMaiRender);
      if (mine && target === mine.btn) this.choose(mine.data);
    });
  }

  override show(): void {
    super.show();
    const { level } = YewaiData.instance;
    // The dialog is a single instance, so the rows are chosen again at each opening and follow a
    // level that has changed since.
    this.list.dataProvider = YewaiDefinition.instance.rows.filter(({ level_mine }) => level_mine === level);
  }

  private choose({ id: mine, price }: YewaiVo): void {
    // Only the first entry of the price counts. Without an entry, `cost` is undefined and the mine
    // is dug without a question. Gold that equals the price is enough.
    const [cost] = getRewards(price);
    const dig = () => {
      MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiPickEvent({ mine }));
      this.hide();
    };
    if (!cost) dig();
    else if (cost.num <= RoleData.instance.gold)
      GoldAlertPanel.instance.show(() => cost.num, dig, getLanguage(1002836 /* 用来买下这处矿脉 */));
    else {
      this.hide();
      ErrorCode.addCode(Codes.tooDear);
    }
  }
}
