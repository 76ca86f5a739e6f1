import { Attempts } from '../../config/attempts';
import type { IItemDisplay } from '../../core/hooks';
import { Data } from '../../core/mvc/data';
import { timeLeft } from '../../core/time/countdown';
import { single } from '../../engine/single';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { Boats } from './rules';
import type { BoatVo } from './tables';

/** The letter for a level of the waters. */
const letters = ['C', 'B', 'A', 'S'];
export const letterOf = (level: number): string => letters[Math.min(Math.max(level, 1), letters.length) - 1];

export interface Note {
  /** In milliseconds since 1970. */
  time: number;
  name: string;
}

/**
 * State of the boats on the river. Counters: `update` rises when attempts or the level change, `boatChange` when boats
 * come or change, `fireChange` when the number of possible robberies changes, `cdChange` when the player asks for other
 * boats, and `layerUpdate` when new waters open. For the player's own boat: `timeUpdate` rises when its time of arrival
 * changes, `myVoChange` when it gets faster, and `putOutChange` when its fire is out. `rewardVo` is set when it has
 * come home, and `rewards` when the server has sent its goods.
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
  /** Level of the waters that the player may use, 1 to 4. */
  boatlv = 1;
  /**
   * How many boats the player may rob now, and when one more is allowed, in seconds since 1970. While the player has all
   * robberies, that time stands still, and `fireCd` says how many seconds it takes.
   */
  fireCount = 0;
  fireAt = 0;
  fireCd = 0;
  /** When the player's boat arrives, in seconds since 1970. */
  endSec = 0;
  /** Robberies of the player's boat. */
  noteLists: Note[] = [];

  isOwn({ pid }: BoatVo): boolean {
    return Number(pid) === Number(RoleData.instance.pid);
  }
  /** The player's own boat, while it is on the river. */
  get myVo(): BoatVo | undefined {
    return this.boatList.find((boat) => this.isOwn(boat));
  }
  getBoatVo(pid: number | string): BoatVo | undefined {
    return this.boatList.find((boat) => Number(boat.pid) === Number(pid));
  }

  /** Adds or replaces a boat. One that has come home becomes `rewardVo` and waits to be unloaded. */
  addBoat(boat: BoatVo): void {
    const at = this.boatList.findIndex(({ pid }) => Number(pid) === Number(boat.pid));
    if (at >= 0) this.boatList[at] = boat;
    else if (boat.state === Boats.home) this.rewardVo = boat;
    else if (boat.state !== Boats.gone) this.boatList.push(boat);
  }
  delBoat(pid: number | string): void {
    this.boatList = this.boatList.filter((boat) => Number(boat.pid) !== Number(pid));
  }

  /** Whether the player could send out a boat. */
  get canNote(): boolean {
    return VipData.instance.getLastTime(Attempts.boats) > 0 && timeLeft(this.endSec) <= 0;
  }
}
