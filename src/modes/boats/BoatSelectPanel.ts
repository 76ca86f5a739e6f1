/*
 * Offers the boats of the player's waters and turns a tap into a request to send one out. Opening
 * the dialog filters the boat table by `boatlv`, and each row becomes a card. A tap on a card's
 * button goes to `choose`, which starts the boat at once or asks about the price first. The start
 * leaves as a `BoatStartEvent` through the dispatcher; gold is only read here, not taken.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { getRewards } from '../../config/formats/rewards';
import { GRADES } from '../../config/grades';
import { Guides } from '../../config/guides';
import { Periods } from '../../config/periods';
import { UI_ID_BOAT } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { GoldAlertPanel } from '../../widgets/dialogs/GoldAlertPanel';
import { GradeCard } from '../../widgets/modes/GradeCard';
import { gradeOf } from '../../widgets/modes/grades';
import { BoatData } from './BoatData';
import { BoatStartEvent } from './BoatEvents';
import { BoatDefinition, type BoatVo } from './tables';

/** Key of the picture for a boat's grade. */
export const sceneOf = (type: number): string => `209_json.209_1${2 + gradeOf(type)}`;

/** A boat that the player can send out. */
export class BoatSelectRender extends GradeCard<BoatVo> {
  protected refresh(): void {
    const { type, name, price, fire_times, base_reward: reward } = this.data;
    const isSafe = gradeOf(type) === GRADES;
    this.showOffer({
      type,
      name,
      price,
      reward,
      gives: getLanguage(1002226 /* 报酬 */),
      scene: sceneOf(type),
      note: isSafe ? getLanguage(1002220 /* 没有人敢来打劫 */) : getLanguage(1002219 /* 途中可能被劫{0… */, fire_times),
      act: getLanguage(1002221 /* 出发 */),
      bonus: HdAddData.instance.getState1(Periods.boats),
    });
  }
}

const BoatSelectPanelSkin = skin(
  'BoatSelectPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 814, textId: 1002236 /* 选一条船 */, close: 'closeBtn' },
    list('list', { x: 16, y: 48, layout: tile({ cnum: 2, hgap: 8, vgap: 8 }), itemRenderer: () => BoatSelectRender }),
  ),
);

/** Shows the four boats for the player's waters. */
export class BoatSelectPanel extends skinned(Dialog, BoatSelectPanelSkin) {
  static get instance(): BoatSelectPanel {
    return single(BoatSelectPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // One listener serves the whole list. `closest` finds the card around the touched part, and
    // only its button counts, so a tap on the picture or the text starts nothing.
    this.list.on(TAP, ({ target }: Touch) => {
      const card = closest(target, BoatSelectRender);
      if (card && target === card.btn) this.choose(card.data);
    });
  }

  override show(): void {
    super.show();
    const { boatlv } = BoatData.instance;
    // Filtered at each opening, because `boatlv` can change between two visits. At level 2 only
    // rows with `level_escort` 2 remain.
    this.list.dataProvider = BoatDefinition.instance.rows.filter(({ level_escort }) => level_escort === boatlv);
    tellFeatures('guideStep', Guides.boats, 2);
  }

  private choose({ type: id, price }: BoatVo): void {
    const [cost] = getRewards(price);
    // Kept as a function because it runs either right away or later, when the player agrees in the
    // price dialog.
    const start = () => {
      MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatStartEvent({ id }));
      this.hide();
    };
    // A boat without a price skips the question. Gold equal to the price is enough: with 50 gold,
    // a price of 50 still asks.
    if (cost && cost.num <= RoleData.instance.gold) {
      GoldAlertPanel.instance.show(() => cost.num, start, getLanguage(1002240 /* 用来雇下这条船 */));
      return;
    }
    // If the gold isn't enough, the server refuses and the player is told so.
    start();
    // Not reached when the price dialog opens, since that branch returns first.
    tellFeatures('guideStep', Guides.boats, 3);
  }
}
