import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label, list } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { UnitDefinition } from '../../player/hero/tables';
import { Companies, friendOf } from './rules';
import { type Guest, SummerHdData } from './SummerHdData';
import { GuestRow } from './SummerHdPanel';
import { SummerHdDefinition, type SummerHdVo } from './tables';

const SummerHdGuestPanelSkin = skin(
  'SummerHdGuestPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 340, title: 'title' },
    list('list', { x: 16, y: 56, width: 552, height: 116, itemRenderer: () => GuestRow }),
    label('companyLb', { look: 'onPaper', x: 28, y: 186, width: 528, align: 'center', fit: true }),
    button('fightBtn', { centerX: 0, y: 232, width: 220, height: 72, kind: 'main', textId: 1001801 /* 挑战 */ }),
  ),
);

const nameOf = ({ monster_model }: SummerHdVo): string =>
  UnitDefinition.instance.getMonsterModel(monster_model)?.name ?? '';

/** Shows who comes along with a runner and what he leaves, before the player spends a try on the fight. The runner waits as long as this is open. */
export class SummerHdGuestPanel extends skinned(Dialog, SummerHdGuestPanelSkin) {
  static get instance(): SummerHdGuestPanel {
    return single(SummerHdGuestPanel);
  }

  private guest?: Guest;
  private fight?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.fightBtn.on(TAP, () => {
      const { fight } = this;
      this.hide();
      fight?.();
    });
    // Another guest may have come to the runner's place, for example after a break of the connection.
    this.watch(SummerHdData.instance, ['update'], () => {
      if (!SummerHdData.instance.list.some((guest) => this.holds(guest))) this.hide();
    });
  }

  override show(guest: Guest, fight: () => void): void {
    this.guest = guest;
    this.fight = fight;
    super.show();
    this.title.text = nameOf(guest);
    this.list.dataProvider = [guest];
    const friend = nameOf(SummerHdDefinition.instance.getVo(friendOf(guest.groupID)));
    this.companyLb.text = getLanguage(1019420 /* 这回带着家里人一… */ + (guest.company ?? Companies.family), friend);
  }

  /** Whether the player is looking at this guest. */
  holds({ location, groupID }: Guest): boolean {
    return !!this.parent && location === this.guest?.location && groupID === this.guest.groupID;
  }
}
