/*
 * Builds the dialog that describes one piece: levels, gains, power and, for a piece of a set, the
 * members and bonuses of that set. The method show stores the piece and isWorn, which the tap
 * handlers read later, and then fills the panel from top to bottom. showValues returns where the
 * gains end, and that y places the set and decides the panel's height. Unless isWorn is set, a
 * single button is left, so a table row without id or wearer can be shown too.
 */
import { getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { cards, filling, heading, paperInner, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label, list, row } from '../../engine/kit';
import { single } from '../../engine/single';
import { bundle, each, skin, skinned } from '../../engine/skin';
import { frameOf, iconOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { EquipRender } from './EquipCells';
import { EquipChoosePanel } from './EquipChoosePanel';
import { EquipData, type Piece } from './EquipData';
import { EquipOffEvent } from './EquipEvents';
import { EquipDefinition, EquipSuitDefinition, type EquipVo } from './tables';

/** The gains stand in rows of two. Below them come the set, if the piece belongs to one, and the buttons. */
const GAINS = { y: 206, step: 52 };
/**
 * Height that the set takes up. The last bonus strip ends at 184 + 2 * 48 + 42 = 322, which leaves
 * 10 below it.
 */
const SET_Y = 332;
const BUTTONS_HEIGHT = 120;

const FRAME = { x: 24, y: 48, width: 90, height: 90 };
/** Levels stand beside the piece's picture, and gains below it, both in two columns. */
const growth = <N extends string>(name: N, k: number) =>
  label(name, { look: 'noteOnPaper', fit: true, x: 134 + (k % 2) * 212, y: 88 + (k >> 1) * 32, width: 200 });
/**
 * Even k goes left and odd k right, two to a row: k = 3 stands at x 296 and y 258. The frame's
 * name carries k so that showValues can hide it by number.
 */
const gain = <N extends string>(name: N, k: number) =>
  paperInner(
    `bg${k}`,
    { x: 20 + (k % 2) * 276, y: GAINS.y + (k >> 1) * GAINS.step, width: 268, height: 44 },
    label(name, { look: 'onPaper', ...filling(12) }),
  );
/** The pieces of a set stand in a row. Those that the hero doesn't wear are dark. */
const MEMBERS = { x: 76, y: 48 };
const GAP = 10;
/**
 * Shades have to keep the step of the list, 104 plus GAP, to stay over their cells. With k = 1 the
 * shade begins at 76 - 7 + 114 = 183.
 */
const shade = <N extends string>(name: N, k: number) =>
  image(name, { source: 'ui_json.dim', x: MEMBERS.x - 7 + k * (104 + GAP), y: MEMBERS.y - 5, width: 98, height: 96 });

const EquipMessagePanelSkin = skin(
  'EquipMessagePanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 500, textId: 1001518 /* 装备详情 */, close: 'btn2' },
    image('quality', FRAME),
    image('pic', FRAME),
    image('suitMark', { source: 'ui_json.suit', x: FRAME.x + 57, y: FRAME.y + 3 }),
    label('nameLb', { look: 'onPaper', x: 134, y: 50, width: 240, fit: true }),
    label('zdl', { look: 'noteOnPaper', x: 384, y: 53, width: 176, align: 'right', fit: true }),
    bundle(growth('enhanced', 0), growth('refined', 1), growth('stars', 2), growth('gems', 3)),
    heading('tetle1', { y: 160, width: 360, textId: 1001520 /* 装备属性 */ }),
    bundle(gain('lb7', 0), gain('lb8', 1), gain('lb9', 2), gain('lb10', 3), gain('lb11', 4)),
    group(
      'suitGroup',
      { width: 584, height: SET_Y },
      heading('suitTitle', { y: 0, width: 360, textId: 1001164 /* 套装效果 */ }),
      list('suitList', {
        ...MEMBERS,
        layout: row({ hgap: GAP }),
        itemRenderer: () => EquipRender,
        touchChildren: false,
      }),
      bundle(shade('imgBg1', 0), shade('imgBg2', 1), shade('imgBg3', 2), shade('imgBg4', 3)),
      each('strip', 3, (k) => paperInner({ x: 20, y: 184 + k * 48, width: 544, height: 42 })),
      each('suit', 3, (k) => label({ look: 'noteOnPaper', x: 36, y: 193 + k * 48, width: 512, fit: true })),
    ),
    button('takeOffBtn', { x: 36, bottom: 32, width: 240, kind: 'second', textId: 1001726 /* 卸下 */ }),
    button('changeBtn', { bottom: 32, width: 240 }),
  ),
);

const ACTIVE_COLOR = 0x006162;
const NOT_YET = 0x6d5015;

/** Shows everything about a piece. Players can take off or replace a piece that a hero wears. */
export class EquipMessagePanel extends skinned(Dialog, EquipMessagePanelSkin) {
  static get instance(): EquipMessagePanel {
    return single(EquipMessagePanel);
  }

  protected override closeParts = ['takeOffBtn', 'changeBtn'];
  private piece!: EquipVo & Partial<Piece>;
  private isWorn = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.takeOffBtn.on(TAP, () => {
      // A row of the table has neither id nor wearer, hence the defaults. The button shows only
      // for a worn piece, whose belongPid names the hero.
      const { id = 0, belongPid = 0 } = this.piece;
      MvcEventDispatcher.dispatch(CORE, new EquipOffEvent({ eid: id, hid: belongPid }));
    });
    this.changeBtn.on(TAP, () => {
      // The piece's type doubles as the slot from 1, which EquipPanel passes as k + 1. For a piece
      // opened elsewhere the button reads 确定, and this handler does nothing.
      if (this.isWorn) EquipChoosePanel.instance.show(0, this.piece.type, this.piece.belongPid);
    });
  }

  /** `isWorn` is true if the panel was opened from the slot of the hero who wears the piece. */
  override show(piece: EquipVo & Partial<Piece>, isWorn = false): void {
    this.piece = piece;
    this.isWorn = isWorn;
    super.show();
    const { name, title, quality, suit_id } = piece;
    this.takeOffBtn.visible = isWorn;
    // Beside the other button, which ends at 36 + 240 = 276, this one begins 32 further right.
    // Alone, it is centred: (584 - 240) / 2 = 172.
    this.changeBtn.x = isWorn ? 308 : 172;
    this.changeBtn.text = getLanguage(isWorn ? 1001725 /* 更换 */ : 1000002 /* 确定 */);
    this.quality.source = frameOf(quality);
    this.pic.source = iconOf(piece);
    this.nameLb.text = `${name} ${title}`;
    tint(this.nameLb, quality);
    showGlow(this.panel, { ...ownGlow, x: FRAME.x + 45, y: FRAME.y + 45, index: 3 }, quality);
    const end = this.showValues(piece);
    this.suitGroup.y = end;
    // The buttons hang from the bottom edge, so the height has to follow the number of gains. With
    // three gains, a piece of a set gets 320 + 332 + 120 = 772, and one without a set 440.
    this.panel.height = end + (suit_id > 0 ? SET_Y : 0) + BUTTONS_HEIGHT;
    this.suitGroup.visible = this.suitMark.visible = suit_id > 0;
    if (suit_id > 0) this.showSet(piece);
  }

  /** Shows levels, gains and power. Returns the y below the last row of gains. */
  private showValues(piece: EquipVo): number {
    const { enhanceLv, refiningLv, startLv, jewels } = piece;
    // Adds up the levels of all entries, so 0;3;2;0;1 gives 6.
    const gems = jewels.split(';').reduce((sum, level) => sum + Number(level), 0);
    this.enhanced.text = getLanguage(1001522 /* 强化等级： */) + enhanceLv;
    this.refined.text = getLanguage(1001523 /* 精炼等级： */) + refiningLv;
    this.stars.text = getLanguage(1001524 /* 星级： */) + startLv;
    this.gems.text = getLanguage(1001525 /* 宝玉等级： */) + gems;
    const gains = piece.getAttributes();
    [this.lb7, this.lb8, this.lb9, this.lb10, this.lb11].forEach((line, k) => {
      // The lookup takes a gain as text, such as [3:120] for key 3 and value 120. Lines beyond the
      // last gain get no text, and their frames are hidden.
      line.text = gains[k] && AttributeDefinition.instance.getNameAttStr1(`[${gains[k].join(':')}]`);
      this.partNamed(`bg${k}`)!.visible = k < gains.length;
    });
    // Pieces from the table have no power yet.
    if (!piece.getZdl()) piece.setZdl();
    this.zdl.text = `${getLanguage(1003234 /* 战力 */)} ${powerText(piece.getZdl())}`;
    // An odd gain still takes a whole row: five gains lead to 206 + 3 * 52 + 10 = 372.
    return GAINS.y + Math.ceil(gains.length / 2) * GAINS.step + GAP;
  }

  private showSet(piece: EquipVo & Partial<Piece>): void {
    const equips = EquipData.instance;
    const count = equips.getSuitCount(piece);
    // The members are read from the row for two pieces. Without such a row the list is empty.
    const members = EquipSuitDefinition.instance.getVo(piece.suit_id, 2)?.suit_equip.split(';') ?? [];
    this.suitList.dataProvider = members.map((id) => EquipDefinition.instance.getVo(Number(id)));
    [this.imgBg1, this.imgBg2, this.imgBg3, this.imgBg4].forEach((shade, k) => {
      // Positions in suitPos count from 1, shades from 0.
      shade.visible = !equips.suitPos.includes(k + 1);
    });
    for (const pieces of [2, 3, 4]) {
      const bonus = EquipSuitDefinition.instance.getVo(piece.suit_id, pieces);
      const gains = getAttributesArray(bonus?.effect).map((gain) => AttributeDefinition.instance.getNameAtt(...gain));
      const line = this[`suit${pieces - 2}`];
      line.text = bonus && [getLanguage(1001727 /* {0}件： */, pieces), ...gains].join(' ');
      // With a count of 3, the bonuses for two and three pieces are lit, and the one for four
      // stays muted.
      line.color = count >= pieces ? ACTIVE_COLOR : NOT_YET;
      const strip = this[`strip${pieces - 2}`];
      strip.source = count >= pieces ? 'kit_json.paperBand' : cards.open;
      strip.visible = !!bonus;
    }
  }
}
