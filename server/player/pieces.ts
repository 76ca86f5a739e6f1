import type { EquipInfoEvent } from '../../src/player/equip/EquipEvents';
import type { EquipVo } from '../../src/player/equip/tables';
import { type Feature, slice } from '../core/feature';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';

// The heroes' values need this file. So it knows nothing of heroes, and equipment.ts puts pieces on and takes them off.

/** Push that adds pieces to the client's equipment, or replaces them there. */
const EQUIPMENT: Push<EquipInfoEvent> = 6003;

/** What differs between two pieces of one kind. The rest is in their row. */
export interface Piece {
  id: number;
  itemId: number;
  /** The hero who wears it, or 0. */
  belongPid: number;
  enhanceLv: number;
  refiningLv: number;
  startLv: number;
  /** Gem levels of sockets 1 to 4, after a first field without a meaning. */
  jewels: string;
}

const pieceRows = rows<Row<typeof EquipVo>>('equip');
export const pieceRowOf = ({ itemId }: Piece) => pieceRows.find(itemId)!;

/** Every piece of a player, by its own id. */
export const equipment = slice('equipment.equipment', () => new Map<number, Piece>());
/** Kinds of pieces that the player has ever had. */
export const piecesMet = slice('equipment.piecesMet', () => new Set<number>());

export function pieceOf(player: Player, id: number): Piece {
  const piece = equipment(player).get(id);
  if (!piece) throw new Refusal(Codes.missing);
  return piece;
}
export const wornBy = (player: Player, hero: number): Piece[] =>
  [...equipment(player).values()].filter(({ belongPid }) => belongPid === hero);

export function addPiece(player: Player, itemId: number): Piece {
  const id = player.world.nextId();
  const piece = { id, itemId, belongPid: 0, enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' };
  equipment(player).set(id, piece);
  piecesMet(player).add(itemId);
  sendPiece(player, piece);
  return piece;
}

export const sendPiece = (player: Player, piece: Piece): void => player.pushLater(EQUIPMENT, piece, piece.id);

export const piecesFeature = {
  goods: {
    equip: {
      exists: (itemId) => pieceRows.find(itemId) !== undefined,
      // Pieces can't be a price here: the request has to say which ones it takes.
      held: () => 0,
      isSingle: true,
      add(player, itemId, count) {
        for (let k = 0; k < count; k++) addPiece(player, itemId);
      },
    },
  },
  entered: (player) => player.push(EQUIPMENT, [...equipment(player).values()]),
} satisfies Feature;
