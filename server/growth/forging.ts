import { Functions } from '../../src/config/functions';
import { sumTo } from '../../src/config/growth';
import type { ItemVo } from '../../src/config/tables/ItemDefinition';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { JOINED_GRADE } from '../../src/growth/forge/rules';
import { BLUEPRINT } from '../../src/player/bag/rules';
import { isPlain } from '../../src/player/equip/rules';
import type { EquipVo } from '../../src/player/equip/tables';
import { id, list } from '../core/body';
import { type Feature, request } from '../core/feature';
import { requireOpen } from '../core/gates';
import { exchange, grantQuietly, pay, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { addPiece, type Piece, pieceOf, pieceRowOf, sendPiece } from '../player/pieces';
import { joined, removePiece, spentOn, stepsOf } from './furnaceReturns';

// Makes equipment from blueprints, exchanges blueprints, passes growth from one piece to another, and joins three
// pieces to a better one.

const items = rows<Row<typeof ItemVo>>('item');
const pieceRows = rows<Row<typeof EquipVo>>('equip');

function blueprintOf(itemId: number) {
  const row = items.find(itemId);
  if (row?.type !== BLUEPRINT) throw new Refusal(Codes.missing);
  return row;
}

function freePiece(player: Player, pid: number): Piece {
  const piece = pieceOf(player, pid);
  if (piece.belongPid) throw new Refusal(Codes.missing);
  return piece;
}

/** The pieces that growth passes from and to. Refuses if they don't fit. */
function pairOf(player: Player, from: number, to: number): [source: Piece, target: Piece] {
  const [source, target] = [freePiece(player, from), freePiece(player, to)];
  if (source === target || isPlain(source) || !isPlain(target)) throw new Refusal(Codes.missing);
  return [source, target];
}

const unitOf = (price: string): number => readGoods(price)[0]?.count ?? 0;

/**
 * Passes one kind of growth to another piece: what `from` has cost pays for as many levels as it can at the price of
 * `to`. `rest` are the goods that are left.
 */
function passed(from: { price: string; level: number }, to: { price: string }, most: number) {
  const [spent, unit] = [unitOf(from.price), unitOf(to.price)];
  let level = 0;
  while (unit && level < most && unit * sumTo(level + 1) <= spent * sumTo(from.level)) level++;
  const [goods] = readGoods(from.price);
  const count = spent * sumTo(from.level) - unit * sumTo(level);
  return { level, rest: goods && count > 0 ? writeGoods([{ ...goods, count }]) : '' };
}

function inheritance(player: Player, source: Piece, target: Piece) {
  const [from, to] = [stepsOf(source), stepsOf(target)];
  const { level_max = 0, refine_max = 0, gem_max = 0 } = pieceRowOf(target);
  const enhance = passed(from.enhance, to.enhance, Math.min(level_max, player.level * 2));
  const refine = passed(from.refine, to.refine, refine_max);
  const gems = from.gems.map((gem, k) => passed(gem, to.gems[k], Math.min(gem.level, gem_max)));
  return { enhance, refine, gems, rest: joined([enhance, refine, ...gems].map(({ rest }) => rest)), stars: from.stars };
}

/**
 * Passes all growth from one piece to another that has none. Returns the goods that the player gets for what doesn't
 * fit.
 */
function inherit(player: Player, source: Piece, target: Piece): string {
  const { enhance, refine, gems, rest, stars } = inheritance(player, source, target);
  const jewels = ['0', ...gems.map(({ level }) => level)].join(';');
  assign(target, { enhanceLv: enhance.level, refiningLv: refine.level, jewels });
  assign(source, { enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' });
  for (const piece of [source, target]) sendPiece(player, piece);
  const left = joined([rest, spentOn(stars)]);
  return left && grantQuietly(player, left);
}

export const forgingFeature = {
  requests: {
    /** Makes a piece from a blueprint, with its stage and slot. Chance chooses for which kind of hero it is. */
    EQUIP_DAZAO_ONE: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.furnace);
      const { quality, e_cost = '', e_stage, e_type } = blueprintOf(id);
      const kinds = pieceRows.all.filter(
        (piece) => piece.quality === quality && piece.stage === e_stage && piece.type === e_type,
      );
      pay(player, joined([`[item:${id}:1]`, e_cost]));
      return made(player, player.world.pick(kinds).id);
    }),
    /** Exchanges some blueprints for one of another slot. */
    EQUIP_DUIHUAN_ONE: request({ id1: id, id2: id }, (player, { id1, id2 }) => {
      requireOpen(player, Functions.furnace);
      const [given, wanted] = [blueprintOf(id1), blueprintOf(id2)];
      const isFit =
        wanted.quality === given.quality && wanted.e_stage === given.e_stage && wanted.e_type !== given.e_type;
      if (!isFit) throw new Refusal(Codes.malformed);
      const price = joined([
        `[item:${id1}:${tuned(Tuning.blueprintsForAnother)}]`,
        (given.e_exchange ?? '').split(';')[0],
      ]);
      return player.quietly(() => exchange(player, price, `[item:${id2}:1]`));
    }),
    /** The levels that a piece would get from another. */
    EQUIP_JICHENG_TWO: request({ id1: id, id2: id }, (player, { id1, id2 }) => {
      const { enhance, refine } = inheritance(player, ...pairOf(player, id1, id2));
      return { intenLv: enhance.level, refiningLv: refine.level };
    }),
    /** Passes the growth of one piece to another. What doesn't fit comes back. */
    EQUIP_JICHENG_ONE: request({ id1: id, id2: id }, (player, { id1, id2 }) => {
      requireOpen(player, Functions.furnace);
      const [source, target] = pairOf(player, id1, id2);
      return joined([`[equip:${target.itemId}:1]`, inherit(player, source, target)]);
    }),
    /** Joins three pieces without growth to one of the next stage. */
    WAR_EQUIPSHJIE: request({ equipPids: list(id) }, (player, { equipPids }) => {
      requireOpen(player, Functions.equipmentUpgrade);
      const three = equipPids.map((pid) => freePiece(player, pid));
      const stage = three.length ? pieceRowOf(three[0]).stage : 0;
      const isFit =
        new Set(equipPids).size === 3 &&
        stage < tuned(Tuning.lastPieceStage) &&
        three.every(
          (piece) => isPlain(piece) && pieceRowOf(piece).quality === JOINED_GRADE && pieceRowOf(piece).stage === stage,
        );
      if (!isFit) throw new Refusal(Codes.malformed);
      // One of the three pieces decides the slot of the new one, and one decides for which kind of hero it is.
      const [slot, kind] = [0, 1].map(() => pieceRowOf(player.world.pick(three)));
      const next = pieceRows.all.find(
        (piece) =>
          piece.quality === JOINED_GRADE &&
          piece.stage === stage + 1 &&
          piece.type === slot.type &&
          piece.mold === kind.mold,
      );
      if (!next) throw new Refusal(Codes.missing);
      for (const piece of three) removePiece(player, piece);
      return made(player, next.id);
    }),
  },
} satisfies Feature;

/** Adds a piece without the usual message, as a popup shows it. */
function made(player: Player, itemId: number): string {
  player.quietly(() => addPiece(player, itemId));
  return `[equip:${itemId}:1]`;
}
