import { canWear } from '../../src/player/equip/rules';
import { id, list } from '../core/body';
import { type Feature, request } from '../core/feature';
import type { Player } from '../core/player';
import { Refusal } from '../core/refusal';
import { type Hero, heroes, heroOf, heroRowOf, sendHero } from './heroes';
import { type Piece, pieceOf, pieceRowOf, sendPiece, wornBy } from './pieces';

function takeOff(player: Player, piece: Piece): void {
  piece.belongPid = 0;
  sendPiece(player, piece);
}

/** Tells the client about a hero whose equipment has changed, as the hero's values have changed too. */
export function sendWearer(player: Player, id: number): void {
  const hero = heroes(player).get(id);
  if (hero) sendHero(player, hero);
}

const fits = (piece: Piece, hero: Hero): boolean => canWear(pieceRowOf(piece), heroRowOf(hero));

/**
 * Puts a piece on. The piece that it replaces goes to the former wearer of the new one, if it fits, or else into the
 * bag.
 */
function wear(player: Player, piece: Piece, hero: Hero): void {
  const before = heroes(player).get(piece.belongPid);
  if (before === hero) return;
  const replaced = wornBy(player, hero.id).filter((worn) => pieceRowOf(worn).type === pieceRowOf(piece).type);
  for (const worn of replaced) worn.belongPid = before && fits(worn, before) ? before.id : 0;
  piece.belongPid = hero.id;
  if (before) sendHero(player, before);
}

/** Passes equipment to the hero who takes another's place, as far as it fits and the hero wears nothing there. */
function passOn(player: Player, from: Hero, to: Hero): void {
  const worn = wornBy(player, to.id).map((piece) => pieceRowOf(piece).type);
  for (const piece of wornBy(player, from.id)) {
    piece.belongPid = fits(piece, to) && !worn.includes(pieceRowOf(piece).type) ? to.id : 0;
    sendPiece(player, piece);
  }
}

/** The piece is made for another kind of hero. */
const NO_FIT = 100307 /* 这位英雄穿不了这… */;

export const equipmentFeature = {
  // The client moves the pieces itself when it has the answer. It only needs the new values of the heroes.
  requests: {
    EQUIP_ON: request({ equiptPid: id, heroPid: id }, (player, { equiptPid, heroPid }) =>
      wearAll(player, [equiptPid], heroPid),
    ),
    EQUIP_OFF: request({ equiptPid: id }, (player, { equiptPid }) => {
      const piece = pieceOf(player, equiptPid);
      const { belongPid } = piece;
      piece.belongPid = 0;
      sendWearer(player, belongPid);
    }),
    EQUIP_ON_ALL: request({ equipts: list(id), heroPid: id }, (player, { equipts, heroPid }) =>
      wearAll(player, equipts, heroPid),
    ),
    EQUIP_OFF_ALL: request({ heroPid: id }, (player, { heroPid }) => {
      for (const piece of wornBy(player, heroOf(player, heroPid).id)) piece.belongPid = 0;
      sendWearer(player, heroPid);
    }),
  },
  heroGone(player, hero) {
    for (const piece of wornBy(player, hero.id)) takeOff(player, piece);
  },
  handsOver: passOn,
  heroProfile: (player, hero) => ({
    equips: wornBy(player, hero.id).map(({ itemId, enhanceLv, startLv, refiningLv }) => ({
      equipid: itemId,
      enhanceLv,
      startLv,
      refiningLv,
    })),
  }),
} satisfies Feature;

function wearAll(player: Player, ids: number[], heroId: number): void {
  const hero = heroOf(player, heroId);
  const pieces = ids.map((id) => pieceOf(player, id));
  if (!pieces.every((piece) => fits(piece, hero))) throw new Refusal(NO_FIT);
  for (const piece of pieces) wear(player, piece, hero);
  sendHero(player, hero);
}
