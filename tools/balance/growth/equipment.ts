import { rows } from '../../../server/core/tables';
import type { Worn } from '../../../server/player/strength';
import type { RowOf } from '../../../src/config/loading/table';
import type { EquipjewelVo, EquipReiningVo, EquipUpVo, EquipVo } from '../../../src/player/equip/tables';
import type { Growth } from '../parts';
import { raise } from '../team';
import type { Walker } from '../walker';

const pieces = rows<RowOf<typeof EquipVo>>('equip');
const enhancing = rows<RowOf<typeof EquipUpVo>>('equip_level', 'type', 'quality');
const refining = rows<RowOf<typeof EquipReiningVo>>('equip_refine', 'type', 'quality');
const gems = rows<RowOf<typeof EquipjewelVo>>('equip_gem', 'gem');

const [REFINING, GEMS] = [13, 14];
const SOCKETS = [1, 2, 3, 4];

const levelsOf = ({ jewels }: Worn): number[] => jewels.split(';').map(Number);

const tracks = { enhanceLv: ['level_max', enhancing], refiningLv: ['refine_max', refining] } as const;

const improve =
  ({ bag }: Walker, track: keyof typeof tracks) =>
  (piece: Worn): boolean => {
    const [most, prices] = tracks[track];
    const row = pieces.find(piece.itemId)!;
    const { cost } = prices.find(row.type!, row.quality!)!;
    const rises = piece[track] < row[most]! && bag.pay(cost, piece[track] + 1);
    if (rises) piece[track]++;
    return rises;
  };

const polish =
  ({ bag }: Walker) =>
  ({ piece, socket }: { piece: Worn; socket: number }): boolean => {
    const all = levelsOf(piece);
    const { gem_max } = pieces.find(piece.itemId)!;
    const rises = all[socket] < gem_max! && bag.pay(gems.find(socket)!.cost, all[socket] + 1);
    if (rises) piece.jewels = all.with(socket, all[socket] + 1).join(';');
    return rises;
  };

/** What heroes wear, its levels, refining and gems. */
export default {
  isFine: true,
  grow(walker) {
    const worn = walker.team.members.flatMap(({ worn }) => Object.values(worn));
    const sockets = worn.flatMap((piece) => SOCKETS.map((socket) => ({ piece, socket })));
    raise(worn, ({ enhanceLv }) => enhanceLv, improve(walker, 'enhanceLv'));
    if (walker.isOpen(REFINING)) raise(worn, ({ refiningLv }) => refiningLv, improve(walker, 'refiningLv'));
    if (walker.isOpen(GEMS)) raise(sockets, ({ piece, socket }) => levelsOf(piece)[socket], polish(walker));
  },
  without: ({ growth }) => ({ growth, worn: [] }),
} satisfies Growth;
