import { ConfigManager } from '../../config/loading/ConfigManager';
import { EquipjewelDefinition } from '../../config/tables/equipGrowth';
import { getLanguage } from '../../core/text/LanguageManager';
import { redDot, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label } from '../../engine/kit';
import { each, skin, skinned, View } from '../../engine/skin';
import { frameOf, iconOf, ownGlow, showGlow } from '../../widgets/itemCells';
import type { Piece } from './EquipData';
import { GEMS, gemsOf, STARS } from './EquipGrowth';

const quiet = { touchEnabled: false };
const SIZE = { width: 640, height: 272 };
const ICON = { x: 265, y: 66, width: 110, height: 110 };
const SOCKET = { width: 64, height: 64 };
const socketAt = (k: number) => ({ x: k < 2 ? 118 : 458, y: 44 + (k % 2) * 100 });
const below = (k: number) => ({ x: socketAt(k).x - 18, y: socketAt(k).y + 70, width: 100 });

export const EquipStandSkin = skin(
  'EquipStandSkin',
  { ...SIZE, touchThrough: true },
  image('bg', { x: -110, y: -479, width: 860, height: 860, ...quiet }),
  well({ x: 190, y: 6, width: 260, height: 42 }),
  label('nameLb', { look: 'heading', size: 24, x: 204, y: 10, width: 232, align: 'center', fit: true }),
  group(
    'equipGroup',
    SIZE,
    image({ source: 'kit_json.rays', x: 210, y: 11, width: 220, height: 220, ...quiet }),
    image('quality', ICON),
    image('pic', ICON),
  ),
  group(
    'jewelGroup',
    SIZE,
    each('socket', 4, (k) => image({ source: 'kit_json.slot', ...socketAt(k), ...SOCKET })),
    each('jewel', 4, (k) => image({ ...socketAt(k), ...SOCKET, ...quiet })),
    image('jewelSelect', { source: 'kit_json.selected', width: 82, height: 82, ...quiet }),
    each('jewelLv', 4, (k) => label({ look: 'count', ...below(k), align: 'center', ...quiet })),
    each('jewelNote', 4, (k) =>
      redDot('note', { right: undefined, top: undefined, x: socketAt(k).x + 50, y: socketAt(k).y - 6 }),
    ),
  ),
  group(
    'badge',
    { x: 245, y: 206, width: 150, height: 44, touchChildren: false, touchThrough: false },
    image('badgePic', { width: 150, height: 44 }),
    label('badgeLb', { look: 'count', x: 14, y: 9, width: 122, align: 'center', fit: true }),
  ),
);

const NO_PIECE = 0x72df36;
/** Grade whose light falls on the pedestal while nothing stands there. */
const EMPTY = 5;

/** The chosen piece over a pedestal, with its gems at its sides, and the resonance of all four. */
export class EquipStand extends skinned(View, EquipStandSkin) {
  /** `tier` is the level of resonance, `socket` the chosen one. */
  showEquip(piece: Piece | undefined, tab: number, tier: number, socket: number): void {
    const quality = piece?.quality ?? 0;
    this.bg.source = `203_bg${quality || EMPTY}_jpg`;
    this.equipGroup.visible = !!piece;
    this.jewelGroup.visible = !!piece && tab === GEMS;
    this.nameLb.text = piece?.name ?? getLanguage(1001711);
    this.nameLb.color = piece ? ConfigManager.instance.getColor(quality) : NO_PIECE;
    this.quality.source = frameOf(quality);
    this.pic.source = piece && iconOf(piece);
    showGlow(this.equipGroup, { ...ownGlow, x: ICON.x + 55, y: ICON.y + 55, index: 3 }, quality);
    if (piece) this.showGems(piece, socket);
    this.showBadge(tier, !piece || tab !== STARS);
  }

  private showGems(piece: Piece, socket: number): void {
    gemsOf(piece).forEach((level, k) => {
      const gem = this[`jewel${k}`];
      gem.source = EquipjewelDefinition.instance.getPic(k + 1, level);
      gem.alpha = level > 0 ? 1 : 0.35;
      this[`jewelLv${k}`].text = `LV.${level}`;
    });
    const { x, y } = socketAt(socket - 1);
    this.jewelSelect.position.set(x - 9, y - 9);
  }

  private showBadge(tier: number, isShown: boolean): void {
    this.badge.visible = isShown;
    this.badgePic.source = `208_json.208_${tier > 0 ? 3 : 4}`;
    this.badgeLb.text = tier > 0 ? tier + getLanguage(1001705) : getLanguage(1001710);
    const light = isShown && tier > 0 ? 'gongm' : '';
    UIUtil.showMcFlash(this, light, { name: 'resonance', x: 320, y: 228, index: 3 });
  }
}
