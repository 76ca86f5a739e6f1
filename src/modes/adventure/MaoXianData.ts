import { HdAddData } from '../../activity/hub/HdAddData';
import { TaskBoxDefinition } from '../../activity/targets/tables';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Periods } from '../../config/periods';
import { Tuning } from '../../config/tuning';
import { tellFeatures } from '../../core/feature';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { ServerClock } from '../../core/time/ServerClock';
import { assign } from '../../engine/assign';
import { clock } from '../../engine/clock';
import { indices } from '../../engine/count';
import { single } from '../../engine/single';
import { ShenChongDefinition, type ShenChongVo } from '../../growth/pets/tables';
import { CELLS, COLUMNS, COVERED, DONE, Kinds, OPEN, SEEN, staying } from './records';
import { MaoXianDefinition, type MaoXianVo } from './tables';

/** What a walk to another cell takes. */
export const WALK = 5;
/** The longest that a walk takes, in milliseconds. */
const LONGEST_WAY = 5000;

const cells = indices(CELLS);

/** What lies on a cell. */
export interface GridCell {
  id: number;
  eventType: number;
  /** A group of monsters, a pet, or the row of a chest. */
  eventId: number;
}

export interface GridReply {
  location: number;
  mapInfo: Record<number, GridCell>;
  progressInfo: Record<number, number>;
  energy: number;
  /** When there is one more, in seconds since 1970; 0 while none is missing. */
  intervalSec: number;
  level: number;
}

/** A change on the board. */
export interface GridChange {
  gridId: number;
  state: number;
  /** The outcome of catching a pet: 1 caught, 2 escaped. */
  result?: number;
  reward?: string;
}

/**
 * The adventure, and the energy that friends send each other for it. `update` goes up when the board has to be drawn anew,
 * `numchangeupdate` with the energy, `tanSupdate` when the figure may walk, `changeupdate` when a cell is free now,
 * `puzhupdate` when a pet was caught or has escaped. `liwupdate` goes up when the friends' lists are there anew,
 * `songliwupdate` when some was sent or taken.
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

  /** Energy, and when there is one more, in seconds since 1970. */
  tilinum = 0;
  nextAt = 0;
  /** What lies on the cells, and how far each of them is. */
  mapInfo: Record<number, GridCell | undefined> = {};
  gezixiaox: Record<number, number | undefined> = {};
  maoVo?: MaoXianVo;
  /** The cell where the figure stands, and the one that it walks to. */
  anNiu1 = 0;
  anNiu = 0;
  /** The cell that is free since the last change, or -1. */
  changeId = -1;
  /** The figure is on its way to that chest: the player hears of what is in it when it gets there. */
  chest?: GridCell;
  /** The last try at a pet: 1 as it is, 2 with a better chance; what came of it. */
  buZhtype = 1;
  result = 0;
  reward = '';
  /** Friends whose energy waits, friends who were sent some, and friends whose energy was taken. */
  arrNum: number[] = [];
  arrNum1: number[] = [];
  arrNum2: number[] = [];

  takeBoard({ location, mapInfo, progressInfo, energy, intervalSec, level }: GridReply): void {
    assign(this, { anNiu1: location, mapInfo, gezixiaox: progressInfo, nextAt: intervalSec });
    this.maoVo = MaoXianDefinition.instance.getVo(level);
    this.takeEnergy(energy);
  }

  /** Takes over the energy that the server has told. */
  takeEnergy(energy: number): void {
    this.tilinum = energy;
    if (energy >= this.most) this.nextAt = 0;
    else if (timeLeft(this.nextAt) <= 0)
      this.nextAt = ServerClock.instance.mvcTime / 1000 + tuned(Tuning.adventureEnergyBack);
    this.numchangeupdate++;
  }
  /** The most energy that the player can have, which is more during a bonus period. */
  get most(): number {
    return HdAddData.instance.getState1(Periods.adventure)?.effect1 || tuned(Tuning.adventureEnergy);
  }

  stateOf(cell: number): number {
    return this.gezixiaox[cell] ?? COVERED;
  }
  /** A cell has another state now. */
  getchange(cell: number, state: number): void {
    const before = this.stateOf(cell);
    this.gezixiaox[cell] = state;
    this.changeId = state === DONE ? cell : -1;
    if (state === DONE && (before === SEEN || before === OPEN)) this.changeupdate++;
  }
  /** What becomes of a cell when the player comes there. */
  uncover(cell: number): void {
    const kind = this.mapInfo[cell]?.eventType ?? 0;
    if (kind !== Kinds.start) this.getchange(cell, staying.includes(kind) ? OPEN : DONE);
  }

  /** The figure sets out. A player who looks away meanwhile is told of the chest a little later. */
  goTo(place: number, cell: number): void {
    assign(this, { anNiu1: place, anNiu: cell });
    this.tellChest();
    const { [cell]: found } = this.mapInfo;
    if (found?.eventType === Kinds.box) {
      this.chest = found;
      clock.after(LONGEST_WAY, () => this.chest === found && this.tellChest());
    }
    this.tanSupdate++;
  }
  tellChest(): void {
    const { chest } = this;
    this.chest = undefined;
    if (chest) tellFeatures('showRewards', TaskBoxDefinition.instance.getVo1(chest.eventId)?.reward ?? '');
  }

  /** The covered cells around one: those that share a side. */
  getZhouwuId(cell: number): number[] {
    return this.near(cell, [1, -1, 5, -5]);
  }
  /** The neighbouring cells, including those at the corners. */
  getZhouwuId1(cell: number): number[] {
    return this.near(cell, [1, -1, 5, -5, 4, 6, -6, -4]);
  }
  private near(cell: number, steps: number[]): number[] {
    const column = (id: number) => id % COLUMNS;
    return steps
      .map((step) => cell + step)
      .filter((id) => id >= 0 && id < CELLS && Math.abs(column(id) - column(cell)) <= 1 && this.stateOf(id) < OPEN);
  }
  /** Cells that can be walked to: beside free ones. */
  get reachable(): Set<number> {
    return new Set(cells.filter((cell) => this.stateOf(cell) === DONE).flatMap((cell) => this.getZhouwuId(cell)));
  }

  /** The pets on the board, with how many of each there are. */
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
  /** How many cells are uncovered: on a new board only the first. */
  getchushNum(): number {
    return cells.filter((cell) => this.stateOf(cell) !== COVERED).length;
  }
}
