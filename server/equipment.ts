import type { RowOf } from '../src/config/loading/table';
import type { EquipVo } from '../src/config/tables/EquipDefinition';
import { type Feature, slice } from './feature';
import { tellTotal } from './goods';
import type { Player } from './player';
import { rows } from './tables';

/** Push that adds pieces to the client's equipment, or replaces them there. */
const EQUIPMENT = 6003;

/** What is a player's own about a piece of equipment; the rest is the piece's row. */
export interface Piece {
  id: number;
  itemId: number;
  /** The hero who wears it, or 0. */
  belongPid: number;
  enhanceLv: number;
  refiningLv: number;
  startLv: number;
  /** Gem levels of sockets 1 to 4, after a first field that means nothing. */
  jewels: string;
}

const pieceRows = rows<RowOf<typeof EquipVo>>('equip');

/** Every piece, by its own id. */
export const equipment = slice(() => new Map<number, Piece>());

export function addPiece(player: Player, itemId: number): Piece {
  const id = player.world.nextId();
  const piece = { id, itemId, belongPid: 0, enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' };
  equipment(player).set(id, piece);
  tellPiece(player, piece);
  return piece;
}

export const tellPiece = (player: Player, piece: Piece): void => player.tell(EQUIPMENT, piece);

export function removePiece(player: Player, { id, itemId }: Piece): void {
  equipment(player).delete(id);
  tellTotal(player, { type: 'equip', pid: id, itemId, number: 0 });
}

export const equipmentFeature: Feature = {
  goods: {
    equip: {
      exists: (itemId) => pieceRows.find(itemId) !== undefined,
      // A price in pieces names which ones: their own requests take them.
      held: () => 0,
      add(player, itemId, count) {
        for (let k = 0; k < count; k++) addPiece(player, itemId);
      },
    },
  },
  entered: (player) => player.push(EQUIPMENT, [...equipment(player).values()]),
};
