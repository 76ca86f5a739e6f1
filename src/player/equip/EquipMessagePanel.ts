import { getAttributesArray } from '../../config/formats/attributes';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EquipDefinition, type EquipVo } from '../../config/tables/EquipDefinition';
import { EquipSuitDefinition } from '../../config/tables/equipGrowth';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, closeButton, cover, paper, paperInner, ribbonTitle } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, list, row } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, each, skin, skinned } from '../../engine/skin';
import { Dialog } from '../../widgets/dialogs/Dialog';
import { frameOf, iconOf, ownGlow, showGlow } from '../../widgets/itemCells';
import { EquipRender } from './EquipCells';
import { EquipChoosePanel } from './EquipChoosePanel';
import { EquipData, type Piece } from './EquipData';
import { EquipOffEvent } from './EquipEvents';

/** With a set there is more to tell. */
const PLAIN = { height: 560, buttons: 446 };
const WITH_SET = { height: 880, buttons: 766 };

const FRAME = { x: 40, y: 60, width: 90, height: 90 };
/** What the piece has grown to, beside its picture, and what it gives, below; both in two columns. */
const growth = <N extends string>(name: N, k: number) =>
  label(name, { look: 'noteOnPaper', fit: true, x: 150 + (k % 2) * 186, y: 92 + (k >> 1) * 32, width: 180 });
const gain = <N extends string>(name: N, k: number) =>
  label(name, { look: 'onPaper', fit: true, x: 72 + (k % 2) * 226, y: 278 + (k >> 1) * 36, width: 210 });
/** Members of a set stand in a row; those that the hero lacks are dark. */
const MEMBERS = { x: 57, y: 52 };
const GAP = 10;
const shade = <N extends string>(name: N, k: number) =>
  image(name, { source: 'ui_json.dim', x: MEMBERS.x + 5 + k * (104 + GAP), y: MEMBERS.y + 5 });

export const EquipMessagePanelSkin = skin(
  'EquipMessagePanelSkin',
  { width: 640, height: 1136 },
  cover(),
  group(
    'panel',
    { width: 560, centerX: 0, centerY: 0 },
    paper({ x: 0, width: 560, top: 0, bottom: 0 }),
    image('quality', FRAME),
    image('pic', FRAME),
    image('suitMark', { source: 'ui_json.suit', x: FRAME.x + 57, y: FRAME.y + 3 }),
    label('nameLb', { look: 'body', size: 24, x: 150, y: 54, width: 370, fit: true }),
    bundle(growth('lb3', 0), growth('lb4', 1), growth('lb5', 2), growth('lb6', 3)),
    bandTitle('tetle1', { y: 172, width: 220 }),
    paperInner({ x: 24, y: 220, width: 512, height: 172 }),
    label('zdl', { look: 'headingOnPaper', size: 24, x: 40, y: 236, width: 480, align: 'center' }),
    bundle(gain('lb7', 0), gain('lb8', 1), gain('lb9', 2), gain('lb10', 3), gain('lb11', 4)),
    group(
      'suitGroup',
      { y: 410, width: 560, height: 326 },
      bandTitle('suitTitle', { y: 0, width: 220 }),
      list('suitList', {
        ...MEMBERS,
        layout: row({ hgap: GAP }),
        itemRenderer: () => EquipRender,
        touchChildren: false,
      }),
      bundle(shade('imgBg1', 0), shade('imgBg2', 1), shade('imgBg3', 2), shade('imgBg4', 3)),
      each('suit', 3, (k) => label({ look: 'onPaper', size: 20, x: 32, y: 192 + k * 40, width: 496, fit: true })),
    ),
    button('btn0', { x: 44, width: 140, kind: 'second' }),
    button('btn1', { width: 140 }),
    ribbonTitle('tetle', { y: -36, width: 380 }),
    closeButton('btn2', { x: 516, y: -14 }),
  ),
);

const ACTIVE = 0x006162;
const AHEAD = 0x6d5015;

/** Tells everything of a piece. What a hero wears can be taken off here, or replaced. */
export class EquipMessagePanel extends skinned(Dialog, EquipMessagePanelSkin) {
  static get instance(): EquipMessagePanel {
    return single(EquipMessagePanel);
  }

  protected override closeParts = ['btn0', 'btn1', 'btn2'];
  protected override texts = { tetle: 1001518, tetle1: 1001520, suitTitle: 1001164, btn0: 1001726 };
  private vo!: EquipVo & Partial<Piece>;
  private isWorn = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn0.on(TAP, () => {
      const { id = 0, belongPid = 0 } = this.vo;
      MvcEventDispatcher.dispatch(CORE, new EquipOffEvent(id, belongPid));
    });
    this.btn1.on(TAP, () => {
      if (this.isWorn) EquipChoosePanel.instance.show(0, this.vo.type, this.vo.belongPid);
    });
  }

  /** `isWorn` where it stands in its hero's slot. */
  override show(piece: EquipVo & Partial<Piece>, isWorn = false): void {
    this.vo = piece;
    this.isWorn = isWorn;
    super.show();
    const { name, title, quality, suit_id } = piece;
    const { height, buttons } = suit_id > 0 ? WITH_SET : PLAIN;
    this.panel.height = height;
    this.btn0.y = this.btn1.y = buttons;
    this.btn0.visible = isWorn;
    this.btn1.x = isWorn ? 376 : 210;
    this.btn1.text = getLanguage(isWorn ? 1001725 : 1000002);
    this.quality.source = frameOf(quality);
    this.pic.source = iconOf(piece);
    this.nameLb.text = `${name} ${title}`;
    this.nameLb.color = ConfigManager.instance.getColor(quality);
    showGlow(this.panel, { ...ownGlow, x: FRAME.x + 45, y: FRAME.y + 45, index: 3 }, quality);
    this.showValues(piece);
    this.suitGroup.visible = this.suitMark.visible = suit_id > 0;
    if (suit_id > 0) this.showSet(piece);
  }

  private showValues(piece: EquipVo): void {
    const { enhanceLv, refiningLv, startLv, jewels } = piece;
    const gems = jewels.split(';').reduce((sum, level) => sum + Number(level), 0);
    this.lb3.text = getLanguage(1001522) + enhanceLv;
    this.lb4.text = getLanguage(1001523) + refiningLv;
    this.lb5.text = getLanguage(1001524) + startLv;
    this.lb6.text = getLanguage(1001525) + gems;
    const gains = piece.getAttributes();
    [this.lb7, this.lb8, this.lb9, this.lb10, this.lb11].forEach((line, k) => {
      line.text = gains[k] && AttributeDefinition.instance.getNameAttStr1(`[${gains[k].join(':')}]`);
    });
    // Those of the table have not been weighed.
    if (!piece.getZdl()) piece.setZdl();
    this.zdl.text = `${getLanguage(1003234)} ${AutoUtil.getNumberStr(piece.getZdl(), true)}`;
  }

  private showSet(piece: EquipVo & Partial<Piece>): void {
    const equips = EquipData.instance;
    const count = equips.getSuitCount(piece);
    const members = EquipSuitDefinition.instance.getVo(piece.suit_id, 2)?.suit_equip.split(';') ?? [];
    this.suitList.dataProvider = members.map((id) => EquipDefinition.instance.getVo(Number(id)));
    [this.imgBg1, this.imgBg2, this.imgBg3, this.imgBg4].forEach((shade, k) => {
      shade.visible = !equips.suitPos.includes(k + 1);
    });
    for (const pieces of [2, 3, 4]) {
      const bonus = EquipSuitDefinition.instance.getVo(piece.suit_id, pieces);
      const gains = getAttributesArray(bonus?.effect).map((gain) => AttributeDefinition.instance.getNameAtt(...gain));
      const line = this[`suit${pieces - 2}`];
      line.text = bonus && [getLanguage(1001727, pieces), ...gains].join(' ');
      line.color = count >= pieces ? ACTIVE : AHEAD;
    }
  }
}
