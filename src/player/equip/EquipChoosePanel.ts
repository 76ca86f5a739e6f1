import { ConfigManager } from '../../config/loading/ConfigManager';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { paperInner } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { part, skin, skinned } from '../../engine/skin';
import { setHero } from '../../widgets/heroCells';
import { PICKER_ROW, Picker, picker } from '../../widgets/Picker';
import { RoleData } from '../RoleData';
import { EquipPic } from './EquipCells';
import { EquipData, type Piece } from './EquipData';
import { EquipOnEvent } from './EquipEvents';

export const EquipChooseRenderSkin = skin(
  'EquipChooseRenderSkin',
  PICKER_ROW,
  paperInner({ x: 0, ...PICKER_ROW }),
  part(EquipPic)('equip', { x: 10, y: 7, scaleX: 0.92, scaleY: 0.92 }),
  label('nameLb', { look: 'body', x: 112, y: 12, width: 190, fit: true }),
  label('title', { look: 'noteOnPaper', size: 18, x: 112, y: 43, width: 190, fit: true }),
  label('zdl', { look: 'onPaper', size: 20, x: 112, y: 68, width: 190, fit: true }),
  group(
    'wearer',
    { x: 310, y: 10, touchChildren: false },
    image('quality', { width: 66, height: 66 }),
    image('pic', { width: 66, height: 66 }),
    label('lv', { look: 'count', size: 16, x: -4, y: 66, width: 74, align: 'center', fit: true }),
  ),
  button('btn', { x: 394, y: 24, width: 126, height: 56 }),
  label('note0', { look: 'gainOnPaper', x: 394, y: 38, width: 126, align: 'center', fit: true }),
);

/** A piece that can be put on, and who wears it now. */
export class EquipChooseRender extends skinned(ListRenderer<Piece>, EquipChooseRenderSkin) {
  protected override childrenCreated(): void {
    this.btn.text = getLanguage(1001170);
    this.note0.text = getLanguage(1001163);
  }

  protected refresh(): void {
    const piece = this.data;
    this.equip.data = piece;
    this.nameLb.text = piece.name;
    this.nameLb.color = ConfigManager.instance.getColor(piece.quality);
    this.title.text = piece.title;
    this.zdl.text = `${getLanguage(1003234)} ${AutoUtil.getNumberStr(piece.getZdl(), true)}`;
    const isOwn = piece.belongPid === EquipChoosePanel.instance.hid;
    this.btn.visible = !isOwn;
    this.note0.visible = isOwn;
    const hero = isOwn ? undefined : RoleData.instance.getHero(piece.belongPid);
    this.wearer.visible = !!hero;
    if (!hero) return;
    setHero(undefined, this.quality, hero);
    this.pic.source = `${hero.pic}_png`;
    this.lv.text = `lv.${hero.level}`;
  }
}

export const EquipChoosePanelSkin = skin(
  'EquipChoosePanelSkin',
  { width: 640, height: 1136 },
  picker(() => EquipChooseRender),
  label('lb', { look: 'note', left: 0, right: 0, centerY: 448, align: 'center', touchEnabled: false }),
);

const NOTHING = 1002718;

/** Lets the player choose what a hero wears in a slot: `EquipChoosePanel.instance.show(0, slot, hero)`. */
export class EquipChoosePanel extends skinned(Picker<Piece>, EquipChoosePanelSkin) {
  static get instance(): EquipChoosePanel {
    return single(EquipChoosePanel);
  }

  protected override lift = 40;
  protected override texts = { title: 1001712, lb: 1001736 };
  /** Whom it is for; it stays until the next showing. */
  hid = 0;

  /** Callers may name a grade; the list has them all. */
  override show(_quality: number, slot = -1, hero = 0): void {
    if (hero > 0) this.hid = hero;
    const pieces = hero > 0 ? EquipData.instance.getOnEquips(slot, hero) : [];
    if (!pieces.length) {
      ErrorCode.addLanguage(getLanguage(NOTHING));
      return;
    }
    super.show();
    this.fill(pieces);
  }

  protected choose({ id }: Piece): void {
    MvcEventDispatcher.dispatch(CORE, new EquipOnEvent(id, this.hid));
  }
}
