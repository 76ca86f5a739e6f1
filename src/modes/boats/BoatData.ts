import type { IItemDisplay } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { Boats } from './rules';
import type { BoatVo } from './tables';

/** Levels of the waters are called by letters. */
const letters = ['C', 'B', 'A', 'S'];
export const letterOf = (level: number): string => letters[Math.min(Math.max(level, 1), letters.length) - 1];

export interface Note {
  /** In milliseconds since 1970. */
  time: number;
  name: string;
}

/**
 * Boats on the river. `update` goes up with the attempts and the level, `boatChange` when boats have come or changed,
 * `fireChange` with the robberies in store, `cdChange` when the player wants to see others, `layerUpdate` when farther
 * waters have opened. Of the player's boat: `timeUpdate` when it arrives at another time, `myVoChange` when it was made
 * faster, `putOutChange` when its fire is out, `rewardVo` when it has come home, `rewards` with what it brings.
 */
export class BoatData extends Data.with({
  update: 0,
  boatChange: 0,
  timeUpdate: 0,
  fireChange: 0,
  myVoChange: 0,
  putOutChange: 0,
  cdChange: 0,
  layerUpdate: 0,
  rewardVo: undefined as BoatVo | undefined,
  rewards: [] as IItemDisplay[],
}) {
  static get instance(): BoatData {
    return single(BoatData);
  }

  boatList: BoatVo[] = [];
  /** The farthest waters that the player may use, from 1 to 4. */
  boatlv = 1;
  /** Robberies in store, and when one more is, in seconds since 1970. */
  fireCount = 0;
  fireAt = 0;
  /** When the player's boat arrives, in seconds since 1970. */
  endSec = 0;
  /** Players who have robbed it. */
  noteLists: Note[] = [];

  isOwn({ pid }: BoatVo): boolean {
    return Number(pid) === Number(RoleData.instance.pid);
  }
  /** The own boat, while it is on the river. */
  get myVo(): BoatVo | undefined {
    return this.boatList.find((boat) => this.isOwn(boat));
  }
  getBoatVo(pid: number | string): BoatVo | undefined {
    return this.boatList.find((boat) => Number(boat.pid) === Number(pid));
  }

  /** Adds a boat, or renews one that is known. One that has come home waits to be unloaded. */
  addBoat(boat: BoatVo): void {
    const at = this.boatList.findIndex(({ pid }) => Number(pid) === Number(boat.pid));
    if (at >= 0) this.boatList[at] = boat;
    else if (boat.state === Boats.home) this.rewardVo = boat;
    else if (boat.state !== Boats.gone) this.boatList.push(boat);
  }
  delBoat(pid: number | string): void {
    this.boatList = this.boatList.filter((boat) => Number(boat.pid) !== Number(pid));
  }

  /** The own boat waits to be unloaded. */
  get isHome(): boolean {
    return this.endSec > 0 && timeLeft(this.endSec) <= 0;
  }
}
