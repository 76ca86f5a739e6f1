import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_LIANLU } from '../../core/constants';
import { isOpen, tellFeatures } from '../../core/feature';
import { BindUtil, Data } from '../../core/mvc/data';
import { SceneManager } from '../../core/ui/SceneManager';
import { UIManager } from '../../core/ui/UIManager';
import { single } from '../../engine/single';
import { BagData } from '../bag/BagData';
import { RoleData } from '../RoleData';
import { canWear, SLOTS } from './rules';
import { EquipStarDefinition, type EquipVo, pieceRules } from './tables';

/** A piece as the server sends it. `belongPid` is the hero who wears it, or 0. */
export type Piece = EquipVo & { id: number; belongPid: number };

/**
 * Which growth the player can pay for a hero's equipment, by slot from 0: enhancing (1), refining (2), gems by socket
 * from 0 (3), stars (4).
 */
interface EquipNotes {
  1: (boolean | undefined)[];
  2: (boolean | undefined)[];
  3: (Record<number, true> | undefined)[];
  4: (boolean | undefined)[];
  canNote: boolean;
  canUp: boolean;
  canReining: boolean;
  canJewel: boolean;
  canStar: boolean;
}
export const tracks = ['canUp', 'canReining', 'canJewel', 'canStar'] as const;
export const gates = [Functions.enhancing, Functions.refining, Functions.gems, Functions.equipmentStars];

/** The player's equipment. `update` goes up with pieces and their wearers, `upChange` with their growth. */
export class EquipData extends Data.with({ update: 0, upChange: 0, noteChange: 0 }) {
  static get instance(): EquipData {
    return single(EquipData);
  }

  /** Three lists: all pieces with the best first, the unworn ones, and those that heroes wear. */
  readonly equipList: Piece[] = [];
  readonly bagEquipList: Piece[] = [];
  readonly onEquipList: Piece[] = [];
  /** The red dots of each hero of the line-up, by the hero's `id`. */
  canupList: Record<number, Partial<EquipNotes> | undefined> = {};
  // For each kind of red dot, whether any hero of the line-up has one.
  canNote = false;
  canUp = false;
  canReining = false;
  canJewel = false;
  canStar = false;
  /** Slots of the pieces that `getSuitCount` has counted last. */
  readonly suitPos: number[] = [];
  /** Whether the server has sent all pieces since the login. Pieces that come later are new. */
  hasInit = false;
  /** Whether the last try for a star has failed. The window then shows no success. */
  bol = false;

  /** The levels for which each piece's power was worked out. */
  private weighed = new WeakMap<Piece, string>();

  override get update(): number {
    return super.update;
  }
  override set update(count: number) {
    const { equipList, bagEquipList, onEquipList } = this;
    equipList.sort((a, b) => b.quality - a.quality || a.itemId - b.itemId || b.num - a.num);
    bagEquipList.length = onEquipList.length = 0;
    for (const piece of equipList) {
      this.weigh(piece);
      (piece.belongPid > 0 ? onEquipList : bagEquipList).push(piece);
    }
    super.update = count;
  }

  /** Works out the power of a piece if its levels have changed. There may be hundreds of pieces. */
  private weigh(piece: Piece): void {
    const growth = [piece.enhanceLv, piece.refiningLv, piece.startLv, piece.jewels].join();
    if (this.weighed.get(piece) === growth) return;
    this.weighed.set(piece, growth);
    piece.setZdl();
  }

  getEquip(id: number): Piece | undefined {
    return this.equipList.find((piece) => piece.id === id);
  }
  getHeroEquip(hero: number, slot: number): Piece | undefined {
    return this.equipList.find(({ belongPid, type }) => belongPid === hero && type === slot);
  }
  /** The piece that the hero wore at the last `update`. */
  getEquipBuyTypeHid(hero: number, slot: number): Piece | undefined {
    return this.onEquipList.find(({ belongPid, type }) => belongPid === hero && type === slot);
  }
  getEquipByHeroId(hero: number): number[] {
    return this.equipList.filter(({ belongPid }) => belongPid === hero).map(({ id }) => id);
  }
  /** The number of unworn pieces of a kind. */
  getEquipNum(itemId: number): number {
    return this.bagEquipList.filter((piece) => piece.itemId === itemId).length;
  }
  /** Whether the player has the piece, and no hero wears it. */
  checkEquip(id: number): boolean {
    return this.getEquip(id)?.belongPid === 0;
  }
  /** How many pieces of the same set the piece's wearer has on. */
  getSuitCount({ belongPid, suit_id }: EquipVo & Partial<Piece>): number {
    const worn = this.onEquipList.filter((piece) => piece.belongPid === belongPid && piece.suit_id === suit_id);
    this.suitPos.splice(0, Number.POSITIVE_INFINITY, ...worn.map(({ type }) => type));
    return worn.length;
  }

  /**
   * Adds a piece or replaces its old state. A new piece may be offered to a hero. For new pieces the caller raises
   * `update`.
   */
  addEquip(piece: Piece): void {
    const at = this.equipList.findIndex(({ id }) => id === piece.id);
    if (at >= 0) {
      this.equipList[at] = piece;
      this.update++;
      return;
    }
    this.equipList.push(piece);
    if (!this.hasInit || SceneManager.instance.isFighting) return;
    if (UIManager.instance.hasModule(UI_ID_LIANLU)) return;
    const hero = RoleData.instance.onRearHeroList.find(
      (hero) => canWear(piece, hero) && isOffer(piece, this.getEquipBuyTypeHid(hero.id, piece.type)),
    );
    if (hero) tellFeatures('offerEquip', piece, hero.id);
  }
  delEquip(id: number): void {
    const at = this.equipList.findIndex((piece) => piece.id === id);
    if (at < 0) return;
    this.equipList.splice(at, 1);
    this.update++;
  }

  /**
   * Puts a piece on a hero, or into the bag if `hero` is 0. If another hero wore the piece, that hero gets the replaced
   * piece, if it fits.
   */
  changeBelong(id: number, hero: number): void {
    const piece = this.getEquip(id);
    if (piece && hero) {
      const before = RoleData.instance.getHero(piece.belongPid);
      for (const worn of this.equipList) {
        if (worn.belongPid !== hero || worn.type !== piece.type) continue;
        worn.belongPid = before && canWear(worn, before) ? before.id : 0;
      }
    }
    if (piece) piece.belongPid = hero;
    this.update++;
  }

  upEquip(id: number, enhanceLv: number): void {
    this.grow(id, { enhanceLv });
  }
  refinintEquip(id: number, refiningLv: number): void {
    this.grow(id, { refiningLv });
  }
  starEquip(id: number, startLv: number): void {
    this.grow(id, { startLv });
  }
  jewelEquip(id: number, socket: number, level: number): void {
    const levels = this.getEquip(id)?.jewels.split(';') ?? [];
    levels[socket] = String(level);
    this.grow(id, { jewels: levels.join(';') });
  }
  private grow(id: number, levels: Partial<Piece>): void {
    const piece = this.getEquip(id);
    if (piece) this.weigh(Object.assign(piece, levels));
    this.upChange++;
  }

  /** The pieces that a hero could wear in a slot: first the one that is worn, then all others with the best first. */
  getOnEquips(slot: number, hero: number): Piece[] {
    const wearer = RoleData.instance.getHero(hero);
    const others = this.equipList.filter(
      (piece) => piece.type === slot && piece.belongPid !== hero && wearer && canWear(piece, wearer),
    );
    const worn = this.getHeroEquip(hero, slot);
    return [...(worn ? [worn] : []), ...others.sort((a, b) => worth(b, a) || a.itemId - b.itemId)];
  }
  /** Whether the bag has a better piece for that slot. */
  getTypeBetterEquip(hero: number, slot: number): boolean {
    const wearer = RoleData.instance.getHero(hero);
    const worn = this.getHeroEquip(hero, slot);
    return this.bagEquipList.some(
      (piece) => piece.type === slot && wearer && canWear(piece, wearer) && worth(piece, worn) > 0,
    );
  }
  /** The best piece of the bag for each slot where it is better than what the hero wears. */
  getBetterEquips(hero: number): number[] {
    const wearer = RoleData.instance.getHero(hero);
    if (!wearer) return [];
    return SLOTS.flatMap((slot) => {
      const worn = this.getHeroEquip(hero, slot);
      const better = this.bagEquipList.filter(
        (piece) => piece.type === slot && canWear(piece, wearer) && (!worn || worth(piece, worn) > 0),
      );
      const best = better.reduce<Piece | undefined>((a, b) => (a && worth(b, a) <= 0 ? a : b), undefined);
      return best?.id ?? [];
    });
  }
  /** Keeps the red dots of equipment up to date from now on. */
  startNoteWatch(): void {
    for (const field of ['exp', 'copper', 'update'] as const) {
      BindUtil.bindSetter(this.setNote, RoleData.instance, field, this);
    }
    BindUtil.bindSetter(this.setNote, BagData.instance, 'update', this);
    for (const field of ['update', 'upChange'] as const) BindUtil.bindSetter(this.setNote, this, field, this, true);
  }
  setNote(): void {
    const heroes = isOpen(gates[0]) ? RoleData.instance.onRearHeroList : [];
    this.canupList = Object.fromEntries(heroes.map(({ id }) => [id, this.notesOf(id)]));
    for (const name of ['canNote', ...tracks] as const) {
      this[name] = heroes.some(({ id }) => this.canupList[id]![name]);
    }
    this.noteChange++;
  }

  private notesOf(hero: number): EquipNotes {
    const worn = SLOTS.map((slot) => this.getEquipBuyTypeHid(hero, slot));
    const look = <T>(track: number, test: (piece: Piece) => T) =>
      worn.map((piece) => (piece && isOpen(gates[track]) ? test(piece) : undefined));
    const lists = { 1: look(0, canEnhance), 2: look(1, canRefine), 3: look(2, openSockets), 4: look(3, canStar) };
    const [canUp, canReining, canJewel, canStarUp] = Object.values(lists).map((list) => list.some(Boolean));
    const canNote = canUp || canReining || canJewel || canStarUp;
    return { ...lists, canNote, canUp, canReining, canJewel, canStar: canStarUp };
  }
}

/** Above 0 if piece `a` is better than piece `b`, or than nothing. */
const worth = (a: Piece, b?: Piece): number =>
  a.stage - (b?.stage ?? 0) || a.quality - (b?.quality ?? 0) || a.getZdl() - (b?.getZdl() ?? 0);

/** Whether a new piece is offered in place of the worn one. A single advantage is enough. */
const isOffer = (piece: Piece, worn: Piece | undefined): boolean =>
  !worn || worn.stage < piece.stage || worn.quality < piece.quality || worn.getZdl() < piece.getZdl();

// Red dots.

function canEnhance(piece: Piece): boolean {
  const { enhanceLv } = piece;
  const cost = pieceRules.enhancing(piece, enhanceLv, RoleData.instance.level);
  return enhanceLv < tuned(Tuning.enhancingInSight) && BagData.instance.canPay(cost);
}
const canRefine = (piece: Piece): boolean => BagData.instance.canPay(pieceRules.refining(piece, piece.refiningLv));
/** Sockets, from 0, whose gems can rise. Undefined if there are none. */
export function openSockets(piece: Piece): Record<number, true> | undefined {
  const levels = piece.jewels.split(';').map(Number);
  const open = SLOTS.filter((socket) => BagData.instance.canPay(pieceRules.gem(piece, levels[socket], socket)));
  return open.length ? Object.fromEntries(open.map((socket) => [socket - 1, true])) : undefined;
}
function canStar({ type, quality, stage, startLv, star_max }: Piece): boolean {
  const { cost, cost2 } = EquipStarDefinition.instance.find(type, quality, stage) ?? {};
  return startLv < star_max && [cost, cost2].every((price) => BagData.instance.covers(price, startLv + 1));
}
