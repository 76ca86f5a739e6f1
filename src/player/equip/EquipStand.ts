/*
 * Draws one piece of equipment in the middle of a fixed stage, with four gem sockets beside it and
 * a resonance badge below. The skin lays everything out once, and showEquip refills it for each
 * choice of piece, tab, tier and socket. It settles the visibility of the groups first, because
 * the size of the piece depends on it, then hands the gems and the badge to two private methods.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { redDot, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label } from '../../engine/kit';
import { each, skin, skinned, View } from '../../engine/skin';
import { frameOf, iconOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import type { Piece } from './EquipData';
import { GEMS, gemsOf, STARS } from './EquipGrowth';
import { EquipjewelDefinition } from './tables';

const quiet = { touchEnabled: false };
const STAND = { width: 640, height: 272 };
/** Middle of the gate in which the piece stands. The piece is smaller when gems stand around it. */
const PIECE_MIDDLE = { x: 320, y: 124 };
const PIECE_SIZE = 148;
const SIZE_AMONG_GEMS = 124;
const FRAME = { width: 90, height: 90 };
const SOCKET = { width: 76, height: 76 };
/**
 * Sockets count from 0 here: 0 and 1 form the left column, 2 and 3 the right one. For k = 3 this
 * gives x 462 and y 26 + 112 = 138.
 */
const socketAt = (k: number) => ({ x: k < 2 ? 102 : 462, y: 26 + (k % 2) * 112 });
const pillAt = (k: number) => ({ x: socketAt(k).x - 4, y: socketAt(k).y + 68, width: 84, height: 30 });

const EquipStandSkin = skin(
  'EquipStandSkin',
  { ...STAND, touchThrough: true },
  image('bg', { source: '208bg_jpg', x: 0, y: PIECE_MIDDLE.y - 389, ...quiet }),
  group('equipGroup', STAND, group('card', FRAME, image('frame', FRAME), image('pic', FRAME))),
  well({ x: 190, y: -4, width: 260, height: 42 }),
  image('quality', { x: 178, y: -10, width: 52, height: 52, ...quiet }),
  label('nameLb', { look: 'heading', size: 24, x: 232, y: 0, width: 196, align: 'center', fit: true }),
  group(
    'jewelGroup',
    STAND,
    image('jewelSelect', { source: '208_json.chosen', width: 100, height: 100, ...quiet }),
    each('socket', 4, (k) => image({ source: '208_json.socket', ...socketAt(k), ...SOCKET })),
    each('jewel', 4, (k) => image({ x: socketAt(k).x + 13, y: socketAt(k).y + 12, width: 50, height: 50, ...quiet })),
    ...[0, 1, 2, 3].map((k) => well({ ...pillAt(k), ...quiet })),
    each('jewelLv', 4, (k) =>
      label({ look: 'count', ...pillAt(k), align: 'center', verticalAlign: 'middle', ...quiet }),
    ),
    each('jewelNote', 4, (k) =>
      redDot('note', { right: undefined, top: undefined, x: socketAt(k).x + 58, y: socketAt(k).y - 4 }),
    ),
  ),
  group(
    'badge',
    { x: 245, y: 218, width: 150, height: 44, touchChildren: false, touchThrough: false },
    image('badgePic', { width: 150, height: 44 }),
    label('badgeLb', { look: 'count', x: 14, y: 9, width: 122, align: 'center', fit: true }),
  ),
);

const NO_PIECE = 0x72df36;

/** The chosen piece on a pedestal, with its gems beside it, and the resonance of all four pieces. */
export class EquipStand extends skinned(View, EquipStandSkin) {
  /** `tier` is the level of resonance, and `socket` the chosen socket. */
  showEquip(piece: Piece | undefined, tab: number, tier: number, socket: number): void {
    const quality = piece?.quality ?? 0;
    this.equipGroup.visible = !!piece;
    this.jewelGroup.visible = !!piece && tab === GEMS;
    this.nameLb.text = piece?.name ?? getLanguage(1001711 /* 点此前往打造装备 */);
    if (piece) tint(this.nameLb, quality);
    else this.nameLb.color = NO_PIECE;
    this.quality.source = piece && `ui_json.ui_q${quality}`;
    this.frame.source = piece && frameOf(quality);
    this.pic.source = piece && iconOf(piece);
    // Reads the visibility set above, so jewelGroup must be settled first. Among gems the scale is
    // 124 / 90, about 1.38, and the corner lies at 320 - 62 = 258 and 124 - 62 = 62, which keeps
    // the middle in place.
    const size = this.jewelGroup.visible ? SIZE_AMONG_GEMS : PIECE_SIZE;
    this.card.scale.set(size / FRAME.width);
    this.card.position.set(PIECE_MIDDLE.x - size / 2, PIECE_MIDDLE.y - size / 2);
    showGlow(this.card, ownGlow, quality);
    if (piece) this.showGems(piece, socket);
    // The badge gives way just when a piece is shown on the tab of stars; without a piece it stays
    // on that tab too.
    this.showBadge(tier, !piece || tab !== STARS);
  }

  private showGems(piece: Piece, socket: number): void {
    gemsOf(piece).forEach((level, k) => {
      const gem = this[`jewel${k}`];
      gem.source = EquipjewelDefinition.instance.getPic(k + 1, level);
      gem.alpha = level > 0 ? 1 : 0.35;
      this[`jewelLv${k}`].text = `LV.${level}`;
    });
    // The chosen socket counts from 1, socketAt from 0. The marker is 100 wide and a socket 76, so
    // 12 on each side centres it: socket 3 lies at 462, 26 and its marker at 450, 14.
    const { x, y } = socketAt(socket - 1);
    this.jewelSelect.position.set(x - 12, y - 12);
  }

  private showBadge(tier: number, isShown: boolean): void {
    this.badge.visible = isShown;
    this.badgePic.source = `208_json.208_${tier > 0 ? 3 : 4}`;
    this.badgeLb.text = tier > 0 ? tier + getLanguage(1001705 /* 级共鸣 */) : getLanguage(1001710 /* 尚无共鸣 */);
    // A light is named only while the badge is visible and the tier is above 0.
    const light = isShown && tier > 0 ? 'gongm' : '';
    UIUtil.showMcFlash(this, light, { name: 'resonance', x: 320, y: 240, index: 1 });
  }
}
