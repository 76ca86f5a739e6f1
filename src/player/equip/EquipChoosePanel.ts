/*
 * Lists the pieces a hero could wear in one slot and asks for the chosen one to be put on. `show`
 * takes the pieces from `EquipData` and fills the list, whose rows are drawn by
 * `EquipChooseRender`. The rows find the hero through the panel's single instance, so `hid` must
 * be set before the list is filled. Nothing changes hands here: `choose` only sends an event.
 */
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { PICKER_ROW, Picker, picker, showWearer, wearer } from '../../widgets/bags/Picker';
import { tint } from '../../widgets/goods/itemCells';
import { RoleData } from '../RoleData';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnEvent } from './EquipEvents';

const EquipChooseRenderSkin = skin(
  'EquipChooseRenderSkin',
  PICKER_ROW,
  card('ground', {}),
  part<EquipPic, { glows: boolean }>(EquipPic)('equip', { x: 14, y: 4, scaleX: 0.86, scaleY: 0.86, glows: false }),
  label('nameLb', { look: 'onPaper', x: 118, y: 14, width: 190, fit: true }),
  label('title', { look: 'noteOnPaper', x: 118, y: 48, width: 190, fit: true }),
  label('zdl', { look: 'noteOnPaper', x: 118, y: 76, width: 190, fit: true }),
  wearer('wearer', 'quality', 'pic', 'lv'),
  button('btn', { x: 408, y: 25, width: 132 }),
  label('worn', { look: 'gainOnPaper', x: 408, y: 42, width: 132, align: 'center', fit: true }),
);

/** A piece that can be put on, and its present wearer. */
export class EquipChooseRender extends skinned(ListRenderer<Piece>, EquipChooseRenderSkin) {
  protected override childrenCreated(): void {
    this.btn.text = getLanguage(1001170 /* 穿戴 */);
    this.worn.text = getLanguage(1001163 /* 已穿戴 */);
  }

  /**
   * Button, label, card and wearer are set on every refresh, for either case, so a cell that gets
   * another piece keeps nothing of the last one.
   */
  protected refresh(): void {
    const piece = this.data;
    this.equip.data = piece;
    this.nameLb.text = piece.name;
    tint(this.nameLb, piece.quality);
    this.title.text = piece.title;
    this.zdl.text = `${getLanguage(1003234 /* 战力 */)} ${powerText(piece.getZdl())}`;
    // With `hid` 12, a piece whose `belongPid` is 12 gets the "worn" label and the chosen card.
    // One with 0 or 15 gets the button and the open card.
    const isOwn = piece.belongPid === EquipChoosePanel.instance.hid;
    this.btn.visible = !isOwn;
    this.worn.visible = isOwn;
    this.ground.source = isOwn ? cards.chosen : cards.open;
    showWearer(this.wearer, isOwn ? undefined : RoleData.instance.getHero(piece.belongPid));
  }
}

const EquipChoosePanelSkin = skin(
  'EquipChoosePanelSkin',
  SCREEN,
  picker(() => EquipChooseRender, 1001712 /* 选择装备 */, 1001736 /* 换下的装备会回到… */),
);

/** Lets the player choose what a hero wears in a slot: `EquipChoosePanel.instance.show(0, slot, hero)`. */
export class EquipChoosePanel extends skinned(Picker<Piece>, EquipChoosePanelSkin) {
  static get instance(): EquipChoosePanel {
    return single(EquipChoosePanel);
  }

  protected override lift = 40;
  /** The hero who will wear the piece. Later calls of `show` may leave the hero out. */
  hid = 0;

  /** Callers may name a grade, but the list shows pieces of all grades. */
  override show(_quality: number, slot = -1, hero = 0): void {
    if (hero > 0) this.hid = hero;
    // The worn piece comes first in this list, so a hero with nothing else to choose from still
    // gets a list of one.
    const pieces = hero > 0 ? EquipData.instance.getOnEquips(slot, hero) : [];
    if (!pieces.length) {
      ErrorCode.addLanguage(getLanguage(1002718 /* 没有可以穿戴的装… */));
      return;
    }
    // Comes after the check for an empty list, so that without pieces the player sees just the
    // message and no empty window.
    super.show();
    this.fill(pieces);
  }

  protected choose({ id }: Piece): void {
    // The piece's `belongPid` changes later, when the reply to this request reaches `putOn` in the
    // equipment commands.
    MvcEventDispatcher.dispatch(CORE, new EquipOnEvent({ eid: id, hid: this.hid }));
  }
}
