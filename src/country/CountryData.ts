import { Data } from '../core/mvc/data';
import { single } from '../engine/single';

/** The server's country and the player's part in it. */
export class CountryData extends Data.with({
  update: 0,
  ziyunUpdate: 0,
  countrylv: 0,
  exp: 0,
  honourToday: 0,
  totalHonour: 0,
  devote: 0,
  work: 0,
}) {
  static get instance(): CountryData {
    return single(CountryData);
  }

  msid: string | number = 0;
  medicineLv = 0;
  medicineExp = 0;
  fishLv = 0;
  fishExp = 0;
  woodLv = 0;
  woodExp = 0;
  /** Levels of the country whose reward the player has taken. */
  countryLvRewarded: number[] = [];

  getrewardBol(level: number): boolean {
    return this.countryLvRewarded.includes(level);
  }
}
