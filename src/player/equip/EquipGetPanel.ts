import { CORE } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { CornerNotice, NOTICE, noticeFrame } from '../../widgets/CornerNotice';
import { tint } from '../../widgets/goods/itemCells';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnEvent } from './EquipEvents';
import { gainByWearing } from './steps';

const EquipGetPanelSkin = skin(
  'EquipGetPanelSkin',
  NOTICE,
  noticeFrame(
    part(EquipPic)('equip', { x: 6, y: 6, scaleX: 0.72, scaleY: 0.72 }),
    label('nameLb', { x: 80, y: 42, width: 152, fit: true }),
  ),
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

  override readonly isPopup = true;
  protected readonly time = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.text = getLanguage(1002015 /* 穿戴 */);
    BindUtil.bindSetter(this.dropStale, EquipData.instance, 'update', this);
  }

  override show(vo: Piece | undefined, hid: number): void {
    if (vo && hid) this.add({ vo, hid });
  }

  /** Whether the offer still holds: the piece may be worn or gone by now, or the hero has something as good. */
  protected override isDue(offer: Offer): boolean {
    return EquipData.instance.checkEquip(offer.vo.id) && gainByWearing([offer.vo], offer.hid) > 0;
  }

  protected tell({ vo, hid }: Offer): void {
    this.title.text = getLanguage(1008708 /* 战力+{0} */, AutoUtil.getNumberStr1(gainByWearing([vo], hid)));
    this.equip.data = vo;
    this.nameLb.text = vo.name;
    tint(this.nameLb, vo.quality);
  }

  protected follow({ vo, hid }: Offer): void {
    MvcEventDispatcher.dispatch(CORE, new EquipOnEvent({ eid: vo.id, hid }));
  }
}
