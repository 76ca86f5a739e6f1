import { single } from '../../engine/single';
import { Data } from '../mvc/data';

// What a red dot is for. On the main screen, in the city and on the bars it calls from afar: something there is free
// and waits to be taken, and of all ways to grow the one that helps most (`Advice`). Fights and attempts have none
// there, as the day's tasks lead to them, and neither have sales. Within a window dots show all that can be done, but for
// what one tap does for the whole line-up (`isRaisedTogether`).

/** How many levels of equipment must be affordable before a red dot tells of them: a single one is hardly felt. */
export const FELT = 10;

/** What the server tells of an icon of the main screen. */
export interface IconInfo {
  /** 6 is the world boss. */
  id: number;
  /** -1 while it is off. */
  status: number;
}

/**
 * Red dots that the server has set, and the signals that dots or icons may have changed: code that changes something on
 * which a dot depends raises `update`, and the screens look again.
 */
export class HongDianData extends Data.with({ update: 0, iconUpdate: 0 }) {
  static get instance(): HongDianData {
    return single(HongDianData);
  }

  /** The server only adds to them; each is taken back by its feature. */
  hongDianList: number[] = [];
  list: IconInfo[] = [];

  getState(id: number): boolean {
    return this.hongDianList.includes(id);
  }

  addHongdian(id: number): void {
    if (this.getState(id)) return;
    this.hongDianList.push(id);
    this.update++;
  }

  delHongdian(id: number): void {
    if (!this.getState(id)) return;
    this.hongDianList = this.hongDianList.filter((each) => each !== id);
    this.update++;
  }

  getIconInfo(id: number): IconInfo | undefined {
    return this.list.find((icon) => icon.id === id);
  }
}
