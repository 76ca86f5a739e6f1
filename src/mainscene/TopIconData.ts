import { Data } from '../core/mvc/data';
import type { IconId } from '../core/ui/places';
import { single } from '../engine/single';

/** An icon of the main screen (kinds 0 and 1, in this order) or of the city (2). */
export interface TopVo {
  id: number;
  idx: 0 | 1 | 2;
  /** 1 if the icon has a red dot. */
  status: 0 | 1;
}

/** The name by which its feature knows an icon. */
export const iconIdOf = ({ idx, id }: TopVo): IconId => `${idx}.${id}`;

/** A change of an icon. A status of -1 removes it. */
type News = Omit<TopVo, 'status'> & { status: TopVo['status'] | -1 };

const GONE = -1;

/** The order of the icons, by kind. Icons that aren't listed follow at the end. */
const orders: Record<0 | 1, number[]> = {
  0: [16, 1, 12, 2, 11, 4, 7, 5, 6, 8, 9, 19, 14, 15, 10, 17, 18, 21],
  1: [19, 24, 2, 3, 4, 5, 7, 9, 8, 10, 11, 12, 14, 15, 16, 17, 18, 20, 22, 23, 25, 26, 27, 28, 1],
};

/** Icons that share a place. The one that came first stands first. */
const sharing: Record<number, number | undefined> = { 13: 9 };

/** How many icons of each kind fit into the rows of the main screen, and how many into the city's first row. */
const rooms: Record<0 | 1, number[]> = { 0: [7, 6, 6], 1: [7, 7, 7] };
const CITY_ROW = 8;

/**
 * The icons of the main screen and the city. The screens show these very lists, so they are refilled and never
 * replaced.
 */
export class TopIconData extends Data.with({ listUpdate: 0, listUpdate2: 0, listUpdate3: 0 }) {
  static get instance(): TopIconData {
    return single(TopIconData);
  }

  /** All icons of the main screen, by kind. */
  readonly list: TopVo[] = [];
  readonly list1: TopVo[] = [];
  /** The rows of the city. An icon in the second row stays in that row. */
  readonly list2: TopVo[] = [];
  readonly list3: TopVo[] = [];
  /** The rows of the main screen. */
  readonly mainPanelList1: TopVo[] = [];
  readonly mainPanelList2: TopVo[] = [];
  readonly mainPanelList3: TopVo[] = [];

  /** Shows an icon, with a red dot if `status` is 1. A `status` of -1 removes it. */
  addIcon(id: number, status: News['status'] = 0): void {
    this.setIcons([{ id, idx: 0, status }]);
  }
  addIcon1(id: number, status: News['status'] = 0): void {
    this.setIcons([{ id, idx: 1, status }]);
  }
  addIcon2(id: number, status: News['status'] = 0): void {
    const isFull = this.list2.length >= CITY_ROW && !this.list2.some((icon) => icon.id === id);
    const isSecond = isFull || this.list3.some((icon) => icon.id === id);
    const row = isSecond ? this.list3 : this.list2;
    if (!put(row, { id, idx: 2, status })) return;
    row.sort((a, b) => (isSecond ? b.id - a.id : a.id - b.id));
    this[isSecond ? 'listUpdate3' : 'listUpdate2']++;
  }

  /** Changes many icons together, so that the rows of the main screen are filled only once. */
  setIcons(icons: News[]): void {
    const isNews = icons.filter((icon) => {
      if (icon.idx === 2) this.addIcon2(icon.id, icon.status);
      else return put(icon.idx ? this.list1 : this.list, icon);
      return false;
    });
    if (isNews.length) this.addMainPanel();
  }

  /** Fills the rows of the main screen. */
  addMainPanel(): void {
    const rows = [this.mainPanelList1, this.mainPanelList2, this.mainPanelList3];
    for (const row of rows) row.length = 0;
    for (const [kind, icons] of [this.list, this.list1].entries()) {
      const order = orders[kind as 0 | 1];
      const placeOf = ({ id }: TopVo) => {
        const place = order.indexOf(sharing[id] ?? id);
        return place < 0 ? order.length : place;
      };
      icons.sort((a, b) => placeOf(a) - placeOf(b));
      for (const icon of icons) rows.find(({ length }, k) => length < rooms[kind as 0 | 1][k])?.push(icon);
    }
    this.listUpdate++;
  }
}

/** Changes the list. Returns whether anything has changed. */
function put(list: TopVo[], icon: News): boolean {
  const at = list.findIndex(({ id }) => id === icon.id);
  if (icon.status === GONE) {
    if (at >= 0) list.splice(at, 1);
    return at >= 0;
  }
  if (at >= 0 && list[at].status === icon.status) return false;
  if (at < 0) list.push({ ...icon } as TopVo);
  else list[at].status = icon.status;
  return true;
}
