import type { SeigeAreaVo, SeigeCityVo } from '../../config/tables/siege';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';

/** The siege: whose cities are whose. */
export class SeigeData extends Data.with({ update: 0 }) {
  static get instance(): SeigeData {
    return single(SeigeData);
  }

  /** All areas, once their table is read: the one that opens first stands first. */
  readonly seigeAreaList: SeigeAreaVo[] = [];
  /** All cities, as the server last told of them. */
  readonly citys: SeigeCityVo[] = [];

  getCity(id: number | string): SeigeCityVo | undefined {
    return this.citys.find(({ cityId }) => cityId === Number(id));
  }

  /** The area that opens after this one. */
  getNextArea(id: number): SeigeAreaVo | undefined {
    const place = this.seigeAreaList.findIndex((area) => area.id === id);
    return place < 0 ? undefined : this.seigeAreaList[place + 1];
  }
}
