import { HdAddData } from '../../activity/periods/HdAddData';
import { TaskBoxDefinition } from '../../activity/targets/tables';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { tellFeatures } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { timeLeft, timeUntil } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { indices } from '../../engine/count';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { ShenChongDefinition, type ShenChongVo } from '../../growth/pets/tables';
import { CELLS, COLUMNS, COVERED, DONE, Kinds, OPEN, SEEN, staying } from './rules';
import { MaoXianDefinition, type MaoXianVo } from './tables';

/** Energy that a step to another cell costs. */
export const WALK = 5;
/** Milliseconds that the longest walk takes. */
const LONGEST_WALK_TIME = 5000;

const cells = indices(CELLS);

/** The content of a cell. */
export interface GridCell {
  id: number;
  eventType: number;
  /** Id of a group of monsters or of a pet, or the row of a chest. */
  eventId: number;
}

export interface GridReply {
  location: number;
  mapInfo: Record<number, GridCell>;
  progressInfo: Record<number, number>;
  energy: number;
  /** When the player gets the next point of energy, in seconds since 1970. 0 if the energy is full. */
  intervalSec: number;
  level: number;
}

export interface GridChange {
  gridId: number;
  state: number;
  /** Result of a try to catch a pet: 1 if it is caught, 2 if it has escaped. */
  result?: number;
  reward?: string;
}

/**
 * State of the adventure, and of the energy that friends send each other for it. Counters: `update` rises when the
 * board must be drawn again, `numchangeupdate` when the energy changes, `tanSupdate` when the figure may walk,
 * `changeupdate` when a cell has become free, and `puzhupdate` when a pet is caught or has escaped. `liwupdate` rises
 * with new lists of friends, and `songliwupdate` when energy was sent or taken.
 */
export class MaoXianData extends Data.with({
  update: 0,
  numchangeupdate: 0,
  tanSupdate: 0,
  changeupdate: 0,
  puzhupdate: 0,
  liwupdate: 0,
  songliwupdate: 0,
}) {
  static get instance(): MaoXianData {
    return single(MaoXianData);
  }

  /** The player's energy, and when the next point comes, in seconds since 1970. */
  tilinum = 0;
  nextAt = 0;
  /** The content of each cell, and the state of each cell. */
  mapInfo: Record<number, GridCell | undefined> = {};
  gezixiaox: Record<number, number | undefined> = {};
  maoVo?: MaoXianVo;
  /** The cell where the figure stands, and the cell that it walks to. */
  anNiu1 = 0;
  anNiu = 0;
  /** The cell that the last change has made free, or -1. */
  changeId = -1;
  /** A chest that the figure walks to. Its content is shown when the figure arrives. */
  chest?: GridCell;
  /** Kind of the last try to catch a pet (1 is free, 2 has twice the chance), its result and its reward. */
  buZhtype = 1;
  result = 0;
  reward = '';
  /**
   * Ids of three groups of friends: those whose energy the player can take, those who got energy from the player, and
   * those whose energy the player has taken.
   */
  arrNum: number[] = [];
  arrNum1: number[] = [];
  arrNum2: number[] = [];

  setBoard({ location, mapInfo, progressInfo, energy, intervalSec, level }: GridReply): void {
    assign(this, { anNiu1: location, mapInfo, gezixiaox: progressInfo, nextAt: intervalSec });
    this.maoVo = MaoXianDefinition.instance.getVo(level);
    this.setEnergy(energy);
  }

  setEnergy(energy: number): void {
    this.tilinum = energy;
    if (energy >= this.most) this.nextAt = 0;
    else if (timeLeft(this.nextAt) <= 0)
      this.nextAt = ServerClock.instance.mvcTime / SECOND + tuned(Tuning.adventureEnergyBack);
    this.numchangeupdate++;
  }
  /** Adds the energy that has come back by itself. It stays if there is more than the limit. */
  regain(): void {
    const interval = tuned(Tuning.adventureEnergyBack);
    const points = Math.floor(-timeUntil(this.nextAt) / SECOND / interval) + 1;
    this.nextAt += points * interval;
    this.setEnergy(Math.max(this.tilinum, Math.min(this.most, this.tilinum + points)));
  }
  /** The most energy that the player can have. It is more during a bonus period. */
  get most(): number {
    return HdAddData.instance.getState1(Periods.adventure)?.effect1 || tuned(Tuning.adventureEnergy);
  }

  stateOf(cell: number): number {
    return this.gezixiaox[cell] ?? COVERED;
  }
  /** Sets the state of a cell. */
  getchange(cell: number, state: number): void {
    const before = this.stateOf(cell);
    this.gezixiaox[cell] = state;
    this.changeId = state === DONE ? cell : -1;
    if (state === DONE && (before === SEEN || before === OPEN)) this.changeupdate++;
  }
  /** Uncovers a cell when the player gets there. */
  uncover(cell: number): void {
    const kind = this.mapInfo[cell]?.eventType ?? 0;
    if (kind !== Kinds.start) this.getchange(cell, staying.includes(kind) ? OPEN : DONE);
  }

  /**
   * Lets the figure start to walk. If the player leaves the view meanwhile, the content of a chest is shown a little
   * later.
   */
  goTo(place: number, cell: number): void {
    assign(this, { anNiu1: place, anNiu: cell });
    this.showChest();
    const { [cell]: found } = this.mapInfo;
    if (found?.eventType === Kinds.box) {
      this.chest = found;
      clock.after(LONGEST_WALK_TIME, () => this.chest === found && this.showChest());
    }
    this.tanSupdate++;
  }
  showChest(): void {
    const { chest } = this;
    this.chest = undefined;
    if (chest) tellFeatures('showRewards', TaskBoxDefinition.instance.getVo1(chest.eventId)?.reward ?? '');
  }

  /** The covered cells that share a side with this one. */
  getZhouwuId(cell: number): number[] {
    return this.near(cell, [1, -1, 5, -5]);
  }
  /** The covered cells around this one, including those at its corners. */
  getZhouwuId1(cell: number): number[] {
    return this.near(cell, [1, -1, 5, -5, 4, 6, -6, -4]);
  }
  private near(cell: number, steps: number[]): number[] {
    const column = (id: number) => id % COLUMNS;
    return steps
      .map((step) => cell + step)
      .filter((id) => id >= 0 && id < CELLS && Math.abs(column(id) - column(cell)) <= 1 && this.stateOf(id) < OPEN);
  }
  /** Cells that the player can walk to. They lie beside free ones. */
  get reachable(): Set<number> {
    return new Set(cells.filter((cell) => this.stateOf(cell) === DONE).flatMap((cell) => this.getZhouwuId(cell)));
  }

  /** The kinds of pets on the board, and how many of each there are. */
  getshenchong(): [count: number, pet: ShenChongVo][] {
    const ids = cells.flatMap((cell) =>
      this.mapInfo[cell]?.eventType === Kinds.pet ? this.mapInfo[cell].eventId : [],
    );
    return [...new Set(ids)].map((id) => [
      ids.filter((other) => other === id).length,
      ShenChongDefinition.instance.getVo(id),
    ]);
  }
  /** How many pets of a kind are gone from the board. */
  panNum(pet: number): number {
    const isGone = (cell: number) => {
      const { eventType, eventId } = this.mapInfo[cell] ?? {};
      return eventType === Kinds.pet && eventId === pet && this.stateOf(cell) === DONE;
    };
    return cells.filter(isGone).length;
  }
  /** How many cells are uncovered. On a new board, this is only the first one. */
  getchushNum(): number {
    return cells.filter((cell) => this.stateOf(cell) !== COVERED).length;
  }
}
