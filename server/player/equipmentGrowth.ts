/*
 * Raises equipment in levels, refining, gems and stars. Enhancing, refining and each gem socket
 * are a `Track`, whose `rise` charges the price and then adds one step. A single request calls it
 * once, while `riseAll` repeats it over what a hero wears until each track has refused. Stars stay
 * outside this scheme in `star`, as chance decides there and a failed try still costs something.
 * Requests check that the function is open, change the piece and then send the wearer, whose
 * values depend on it. Single requests answer with the new level, and bulk ones push the changed
 * pieces instead.
 */
import { Functions } from '../../src/config/functions';
import { Tuning } from '../../src/config/tuning';
import { pieceRulesBy, SOCKETS } from '../../src/player/equip/rules';
import type { EquipjewelVo, EquipReiningVo, EquipStarVo, EquipUpVo } from '../../src/player/equip/tables';
import { id, oneOf } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request } from '../core/feature';
import { requireOpen } from '../core/gates';
import { charge, held, pay, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tunedText } from '../core/tables';
import { sendWearer } from './equipment';
import { heroOf } from './heroes';
import { type Piece, pieceOf, pieceRowOf, sendPiece, wornBy } from './pieces';

// Enhancing, refining, gems and stars. A step costs the price of its row, multiplied by the level that it leads to.

export const pieceRules = pieceRulesBy({
  enhancing: rows<Row<typeof EquipUpVo>>('equip_level', 'type', 'quality').find,
  refining: rows<Row<typeof EquipReiningVo>>('equip_refine', 'type', 'quality').find,
  gems: rows<Row<typeof EquipjewelVo>>('equip_gem', 'gem').find,
});
const pieceStars = rows<Row<typeof EquipStarVo>>('equip_star', 'type', 'quality', 'stage');

const Refusals = { starred: 1503 /* 装备已升到最高星… */, failed: 100309 /* 升星失败，星纹铁… */ } as const;

/** One way in which a piece grows. The caller calls `countDeed`, once for all steps. */
interface Track {
  level(piece: Piece): number;
  /**
   * Takes one step or throws a `Refusal` and leaves the level as it was. `riseAll` relies on both.
   */
  rise(player: Player, piece: Piece): void;
}

const gemsOf = ({ jewels }: Piece): number[] => jewels.split(';').map(Number);

const enhance: Track = {
  level: ({ enhanceLv }) => enhanceLv,
  rise(player, piece) {
    charge(player, pieceRules.enhancing(pieceRowOf(piece), piece.enhanceLv, player.level));
    piece.enhanceLv++;
  },
};
const refine: Track = {
  level: ({ refiningLv }) => refiningLv,
  rise(player, piece) {
    charge(player, pieceRules.refining(pieceRowOf(piece), piece.refiningLv));
    piece.refiningLv++;
  },
};
const cut = (socket: number): Track => ({
  level: (piece) => gemsOf(piece)[socket],
  rise(player, piece) {
    const levels = gemsOf(piece);
    // The price follows from the level before the step, so this has to run before the increment.
    charge(player, pieceRules.gem(pieceRowOf(piece), levels[socket], socket));
    levels[socket]++;
    // `gemsOf` builds a new array on each call, so the change counts only once it is written back:
    // raising socket 1 of `2;0;1` stores `2;1;1`.
    piece.jewels = levels.join(';');
  },
});

/** Tries to give a piece the next star. If that fails, only the metal is lost. */
function star(player: Player, piece: Piece): void {
  const { type, quality, stage, star_max } = pieceRowOf(piece);
  if (piece.startLv >= star_max) throw new Refusal(Refusals.starred);
  const { cost, cost2 } = pieceStars.find(type, quality, stage) ?? {};
  const [metal, rest] = [cost, cost2].map((price) => readGoods(price ?? '').slice(0, 1));
  // A percentage, picked by the stars that the piece has now: from `90;60;30`, a piece with one
  // star gets 60.
  const chance = Number(tunedText(Tuning.pieceStarChances).split(';')[piece.startLv]);
  const next = piece.startLv + 1;
  // If one material is short, nothing is paid: `pay` refuses.
  const short = [...metal, ...rest].find(({ coding, id, count }) => held(player, coding, id) < count * next);
  // A shortage takes the same branch as success, so that `pay` sees the full price and refuses
  // before the star is set. With a count of 5 and the third star ahead, 15 are needed. No random
  // number is drawn then.
  if (short || player.world.random() * 100 < chance) {
    pay(player, writeGoods([...metal, ...rest]), next);
    piece.startLv = next;
    return;
  }
  // Paid before the throw, which ends the request. The star count stays, and the material from
  // `cost2` isn't touched.
  pay(player, writeGoods(metal), next);
  throw new Refusal(Refusals.failed);
}

/** Takes every step that the player can pay for what a hero wears, the lowest level first. Returns their number. */
function riseAll(player: Player, hero: number, tracks: Track[]): number {
  const worn = wornBy(player, heroOf(player, hero).id);
  // One entry for each pair of piece and track, so that one socket can run out of steps while
  // others of the same piece go on.
  const open = worn.flatMap((piece) => tracks.map((track) => ({ piece, track })));
  const risen = new Set<Piece>();
  let steps = 0;
  let reason: Refusal | undefined;
  while (open.length) {
    // Sorted again in each round, because the last step changed a level. From levels 1 and 3, the
    // first piece rises to 3 before the second can get a turn.
    open.sort((a, b) => a.track.level(a.piece) - b.track.level(b.piece));
    const [{ piece, track }] = open;
    try {
      track.rise(player, piece);
      risen.add(piece);
      steps++;
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      // The first refusal is kept, to be the answer if no step succeeds at all.
      reason ??= error;
      // Drops the pair that was just refused, which is still at the head. Each round thus either
      // raises a level or shortens the list.
      open.shift();
    }
  }
  // Without any refusal, the list was empty from the start: the hero wears nothing.
  if (!risen.size) throw reason ?? new Refusal(Codes.missing);
  for (const piece of risen) sendPiece(player, piece);
  sendWearer(player, hero);
  return steps;
}

export const equipmentGrowthFeature = {
  requests: {
    EQUIP_UP: request({ equiptPid: id }, (player, { equiptPid }) => {
      requireOpen(player, Functions.enhancing);
      const piece = pieceOf(player, equiptPid);
      enhance.rise(player, piece);
      countDeed(player, 'strengthen');
      sendWearer(player, piece.belongPid);
      return [piece.id, piece.enhanceLv];
    }),
    EQUIP_REFININT: request({ equiptPid: id }, (player, { equiptPid }) => {
      requireOpen(player, Functions.refining);
      const piece = pieceOf(player, equiptPid);
      refine.rise(player, piece);
      sendWearer(player, piece.belongPid);
      return [piece.id, piece.refiningLv];
    }),
    /** Improves the gem in one socket. */
    EQUIP_JEWEL: request({ equiptPid: id, type: oneOf(...SOCKETS) }, (player, { equiptPid, type }) => {
      requireOpen(player, Functions.gems);
      const piece = pieceOf(player, equiptPid);
      cut(type).rise(player, piece);
      sendWearer(player, piece.belongPid);
      return [piece.id, type, gemsOf(piece)[type]];
    }),
    EQUIP_STAR: request({ equiptPid: id }, (player, { equiptPid }) => {
      requireOpen(player, Functions.equipmentStars);
      const piece = pieceOf(player, equiptPid);
      star(player, piece);
      sendWearer(player, piece.belongPid);
      return [piece.id, piece.startLv];
    }),
    EQUIP_UP_ALL: request({ heroPid: id }, (player, { heroPid }) => {
      requireOpen(player, Functions.enhancing);
      // `riseAll` runs first, as its result is the number of deeds. If it throws, none is counted.
      countDeed(player, 'strengthen', riseAll(player, heroPid, [enhance]));
    }),
    EQUIP_REFININT_ALL: request({ heroPid: id }, (player, { heroPid }) => {
      requireOpen(player, Functions.refining);
      riseAll(player, heroPid, [refine]);
    }),
    EQUIP_JEWEL_ALL: request({ heroPid: id }, (player, { heroPid }) => {
      requireOpen(player, Functions.gems);
      riseAll(player, heroPid, SOCKETS.map(cut));
    }),
  },
} satisfies Feature;
