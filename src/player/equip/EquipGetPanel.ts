/*
 * Offers a single piece in a corner notice and asks to put it on when the player agrees. Calls to
 * show queue an offer, and the hooks isDue, tell and follow serve CornerNotice: the first checks
 * the piece, the second fills in picture and name, and the third sends EquipOnEvent. Updates of
 * EquipData run dropStale on the queue.
 */
import { CORE } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { CornerNotice, NOTICE, noticeFrame } from '../../widgets/CornerNotice';
import { tint } from '../../widgets/goods/itemCells';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnEvent } from './EquipEvents';

const EquipGetPanelSkin = skin(
  'EquipGetPanelSkin',
  NOTICE,
  noticeFrame(
    part<EquipPic, { glows: boolean }>(EquipPic)('equip', { x: 6, y: 6, scaleX: 0.72, scaleY: 0.72, glows: false }),
    label('nameLb', { x: 80, y: 42, width: 124, fit: true }),
  ),
);

/**
 * Keeps the hero's id beside the piece, because a piece that nobody wears can't tell who it is
 * meant for.
 */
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
  protected readonly time = 5000;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title.text = getLanguage(1002014 /* 换件更好的 */);
    this.btn.text = getLanguage(1002015 /* 穿戴 */);
    BindUtil.bindSetter(this.dropStale, EquipData.instance, 'update', this);
  }

  override show(vo: Piece | undefined, hid: number): void {
    // A missing piece or a hero id of 0 adds nothing, so tell and follow can rely on both.
    if (vo && hid) this.add({ vo, hid });
  }

  /** Whether the piece is still there, and nobody wears it. */
  protected override isDue({ vo }: Offer): boolean {
    return EquipData.instance.checkEquip(vo.id);
  }

  protected tell({ vo }: Offer): void {
    this.equip.data = vo;
    this.nameLb.text = vo.name;
    tint(this.nameLb, vo.quality);
  }

  protected follow({ vo, hid }: Offer): void {
    MvcEventDispatcher.dispatch(CORE, new EquipOnEvent({ eid: vo.id, hid }));
  }
}
