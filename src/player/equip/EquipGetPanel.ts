import { ConfigManager } from '../../config/loading/ConfigManager';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeButton, lacquer } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { CornerNotice, NOTICE } from '../../widgets/CornerNotice';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnEvent } from './EquipEvents';

export const EquipGetPanelSkin = skin(
  'EquipGetPanelSkin',
  NOTICE,
  lacquer({ x: 0, ...NOTICE }),
  label('title', { look: 'heading', size: 24, x: 20, y: 14, width: 260, fit: true }),
  part(EquipPic)('equip', { x: 14, y: 56 }),
  label('nameLb', { x: 124, y: 64, width: 186, fit: true }),
  button('btn', { kind: 'claim', x: 186, y: 104, width: 124, height: 54 }),
  closeButton('closeBtn', { x: 286, y: -12 }),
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
    this.closeBtn.on(TAP, this.showNext, this);
    this.btn.on(TAP, this.wear, this);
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

  private wear(): void {
    const { vo, hid } = this.notice!;
    MvcEventDispatcher.dispatch(CORE, new EquipOnEvent(vo.id, hid));
    this.showNext();
  }
}
