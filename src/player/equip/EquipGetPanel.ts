import { CORE, UI_ID_BACKPACK, UI_ID_EQUIP } from '../../core/constants';
import { BindUtil } from '../../core/mvc/data';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { UIManager } from '../../core/ui/UIManager';
import { AutoUtil } from '../../core/util/AutoUtil';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { isLeading } from '../../mainscene/tutorial/lessons';
import { CornerNotice, NOTICE, noticeFrame } from '../../widgets/CornerNotice';
import { tint } from '../../widgets/goods/itemCells';
import { RoleData } from '../RoleData';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnAllEvent, EquipOnEvent } from './EquipEvents';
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

/** Offers new pieces to heroes who gain by them. One tap puts all of them on. */
export class EquipGetPanel extends skinned(CornerNotice<Offer>, EquipGetPanelSkin) {
  static get instance(): EquipGetPanel {
    return single(EquipGetPanel);
  }

  override readonly isPopup = true;
  protected readonly time = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.text = getLanguage(1002015 /* 穿戴 */);
    // Many pieces may change at once. The offers are then checked only once.
    const look = () => this.after(0, () => this.dropStale(), 'stale');
    BindUtil.bindSetter(look, EquipData.instance, 'update', this);
  }

  override show(vo: Piece | undefined, hid: number): void {
    if (vo && hid) this.add({ vo, hid });
  }

  /** Whether the offer still holds. By now, the piece may be worn or gone, or the hero may have something as good. */
  protected override isDue(offer: Offer): boolean {
    return EquipData.instance.checkEquip(offer.vo.id) && gainByWearing([offer.vo], offer.hid) > 0;
  }

  /**
   * Offers show over the bag, and on the main screen while nothing else leads the player. Other windows need their
   * room.
   */
  protected override get isWelcome(): boolean {
    const { top } = UIManager.instance;
    return top ? top === UI_ID_BACKPACK : !isLeading();
  }

  protected tell(...offers: Offer[]): void {
    const outfits = outfitsOf(offers.filter((offer) => this.isDue(offer)));
    const gain = outfits.reduce((sum, { hid, pieces }) => sum + gainByWearing(pieces, hid), 0);
    const pieces = outfits.flatMap(({ pieces }) => pieces);
    const [best] = pieces;
    this.title.text = getLanguage(1008708 /* 战力+{0} */, AutoUtil.getNumberStr1(gain));
    this.equip.data = best;
    const { name } = RoleData.instance.getHero(outfits[0].hid)!;
    if (outfits.length > 1) this.nameLb.text = getLanguage(1017001 /* {0}人穿{1}… */, outfits.length, pieces.length);
    else if (pieces.length > 1) this.nameLb.text = getLanguage(1017000 /* {0}穿{1}件 */, name, pieces.length);
    else this.nameLb.text = getLanguage(1016300 /* {0}穿{1} */, name, best.name);
    tint(this.nameLb, best.quality);
  }

  protected follow(...offers: Offer[]): void {
    for (const { hid, pieces } of outfitsOf(offers.filter((offer) => this.isDue(offer)))) {
      const equipts = pieces.map(({ id }) => id);
      if (equipts.length > 1) MvcEventDispatcher.dispatch(UI_ID_EQUIP, new EquipOnAllEvent({ equipts, hid }));
      else MvcEventDispatcher.dispatch(CORE, new EquipOnEvent({ eid: equipts[0], hid }));
    }
  }
}

/** The pieces that each hero puts on: for each slot the offered piece that brings most. */
function outfitsOf(offers: Offer[]): { hid: number; pieces: Piece[] }[] {
  return [...new Set(offers.map(({ hid }) => hid))].map((hid) => {
    const pieces = offers.filter((offer) => offer.hid === hid).map(({ vo }) => vo);
    const gains = new Map(pieces.map((piece) => [piece, gainByWearing([piece], hid)]));
    pieces.sort((a, b) => gains.get(b)! - gains.get(a)!);
    return { hid, pieces: pieces.filter(({ type }, k) => pieces.findIndex((piece) => piece.type === type) === k) };
  });
}
