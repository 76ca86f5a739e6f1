import { entriesOf } from '../../config/formats/entries';
import { passedLevel } from '../../config/succession';
import type { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import type { Piece } from './EquipData';
import { canWear, cutFor } from './rules';
import { EquipDefinition, EquipReiningDefinition, EquipUpDefinition } from './tables';

/** Whether the piece has no growth yet. Only such a piece can inherit. */
export const isPlain = ({ enhanceLv, refiningLv, startLv, jewels }: Piece): boolean =>
  !(enhanceLv || refiningLv || startLv || /[1-9]/.test(jewels));

const unitOf = (price: string | undefined): number => Number(entriesOf(price)[0]?.[2] ?? 0);

/** A copy of `piece` with the growth that it inherits when it replaces `worn`. */
export function heirTo(worn: Piece | undefined, piece: Piece): Piece {
  if (!worn || !isPlain(piece)) return piece;
  const heir: Piece = Object.create(piece);
  const passed = (table: typeof EquipUpDefinition | typeof EquipReiningDefinition, level: number, most: number) => {
    const [from, to] = [worn, piece].map(({ type, quality }) => unitOf(table.instance.find(type, quality)?.cost));
    return passedLevel({ unit: from, level }, to, most);
  };
  heir.enhanceLv = passed(EquipUpDefinition, worn.enhanceLv, Math.min(piece.level_max, RoleData.instance.level * 2));
  heir.refiningLv = passed(EquipReiningDefinition, worn.refiningLv, piece.refine_max);
  const cut = worn.jewels.split(';').map((level, socket) => (socket ? Math.min(Number(level), piece.gem_max) : 0));
  heir.jewels = cut.join(';');
  heir.setZdl();
  return heir;
}

/** A copy of the piece that fits another hero, with the same growth. Returns the piece itself if it fits already. */
export function recut(piece: Piece, hero: HeroVo): Piece {
  const row = canWear(piece, hero) ? undefined : cutFor(piece, hero, EquipDefinition.instance.inFileOrder);
  if (!row) return piece;
  const { id, belongPid, enhanceLv, refiningLv, startLv, jewels } = piece;
  const growth = { id, belongPid, enhanceLv, refiningLv, startLv, jewels };
  const heir = Object.assign(EquipDefinition.instance.getVo(row.itemId) as Piece, growth);
  heir.setZdl();
  return heir;
}
