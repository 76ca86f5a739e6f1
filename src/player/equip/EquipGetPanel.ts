import { ConfigManager } from '../../config/loading/ConfigManager';
import { CORE } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { CornerNotice, NOTICE, noticeFrame } from '../../widgets/CornerNotice';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnEvent } from './EquipEvents';

export const EquipGetPanelSkin = skin(
  'EquipGetPanelSkin',
  NOTICE,
  noticeFrame,
  part(EquipPic)('equip', { x: 14, y: 56 }),
  label('nameLb', { x: 124, y: 66, width: 186, fit: true }),
);

interface Offer {
  hid: number;
  vo: Piece;
}

/** Offers new pieces to heroes who wear nothing as good, one after another. */
export class EquipGetPanel extends skinned(CornerNotice<Offer>, EquipGetPanelSkin) {
  static get instance(): EquipGetPanel {
    return single(EquipGetPanel);
  }

  protected readonly time = 5000;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title.text = getLanguage(1002014);
    this.btn.text = getLanguage(1002015);
    BindUtil.bindSetter(this.dropStale, EquipData.instance, 'update', this);
  }

  override show(vo: Piece | undefined, hid: number): void {
    if (vo && hid) this.add({ vo, hid });
  }

  /** It may be worn or gone by now. */
  protected override isDue({ vo }: Offer): boolean {
    return EquipData.instance.checkEquip(vo.id);
  }

  protected tell({ vo }: Offer): void {
    this.equip.data = vo;
    this.nameLb.text = vo.name;
    this.nameLb.color = ConfigManager.instance.getColor(vo.quality);
  }

  protected follow({ vo, hid }: Offer): void {
    MvcEventDispatcher.dispatch(CORE, new EquipOnEvent(vo.id, hid));
  }
}
