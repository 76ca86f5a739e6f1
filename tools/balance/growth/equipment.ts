/*
 * Spends the bag on the equipment that the team wears: first levels, then refining, then gems. All
 * three draw on the same bag, so earlier steps have the first claim on it. The worn pieces
 * themselves are changed, so there is no separate record here.
 */
import { type Row, rows } from '../../../server/core/tables';
import { pieceRules } from '../../../server/player/equipmentGrowth';
import type { Worn } from '../../../server/player/strength';
import { Functions } from '../../../src/config/functions';
import { SOCKETS } from '../../../src/player/equip/rules';
import type { EquipVo } from '../../../src/player/equip/tables';
import type { Growth } from '../parts';
import { raise } from '../team';

const pieceRows = rows<Row<typeof EquipVo>>('equip');
const pieceRowOf = ({ itemId }: Worn) => pieceRows.find(itemId)!;

/**
 * The gem levels of a piece are one string with a number for each socket: "2;0;1" becomes [2, 0,
 * 1].
 */
const gemsOf = ({ jewels }: Worn): number[] => jewels.split(';').map(Number);

/** Levels, refining and gems of equipment. */
export default {
  isFine: true,
  grow(walker) {
    const { bag, level } = walker;
    const worn = walker.team.members.flatMap(({ worn }) => Object.values(worn));
    const sockets = worn.flatMap((piece) => SOCKETS.map((socket) => ({ piece, socket })));
    raise(
      worn,
      ({ enhanceLv }) => enhanceLv,
      (piece) => {
        const rises = bag.take(pieceRules.enhancing(pieceRowOf(piece), piece.enhanceLv, level));
        if (rises) piece.enhanceLv++;
        return rises;
      },
    );
    // Refining and gems have conditions of their own, while levels are raised whenever this part
    // grows.
    if (walker.isOpen(Functions.refining))
      raise(
        worn,
        ({ refiningLv }) => refiningLv,
        (piece) => {
          const rises = bag.take(pieceRules.refining(pieceRowOf(piece), piece.refiningLv));
          if (rises) piece.refiningLv++;
          return rises;
        },
      );
    if (walker.isOpen(Functions.gems))
      raise(
        sockets,
        ({ piece, socket }) => gemsOf(piece)[socket],
        ({ piece, socket }) => {
          // Read anew at each step, as the step before may have replaced the string. Raising
          // socket 1 of "2;0;1" stores "2;1;1".
          const levels = gemsOf(piece);
          const rises = bag.take(pieceRules.gem(pieceRowOf(piece), levels[socket], socket));
          if (rises) piece.jewels = levels.with(socket, levels[socket] + 1).join(';');
          return rises;
        },
      );
  },
  without: ({ growth }) => ({ growth, worn: [] }),
} satisfies Growth;
