import { clock } from '../../engine/clock';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { Data } from '../mvc/data';

// What a red dot is for. On the main screen, in the city and on the bars it calls from afar: something there is free
// and waits to be taken, and of all ways to grow the one that helps most (`Advice`). Fights and attempts have none
// there, as the day's tasks lead to them, and neither have sales. Within a window dots show all that can be done, but for
// what one tap does for the whole line-up (`isRaisedTogether`).

/** How many levels of equipment must be affordable before a red dot tells of them: a single one is hardly felt. */
export const FELT = 10;

/** Least milliseconds between two looks, as news come in bursts. */
const LEAST_PAUSE = 150;

/** What the server tells of an icon of the main screen. */
export interface IconInfo {
  /** 6 is the world boss. */
  id: number;
  /** -1 while it is off. */
  status: number;
}

/**
 * Red dots that the server has set, and the call to look again at every dot and icon: whoever shows some follows `update`.
 *
 * No feature has to raise it. It goes up by itself, once for all that happens together:
 * - when the server has answered or said anything, which it does every half minute at least;
 * - when a time is up that somebody has asked for, by `timeLeft` or a `RunningTime`;
 * - when a window no longer covers the scene, as what is new there has been seen.
 */
export class HongDianData extends Data.with({
  update: 0,
  /**
   * Goes up only with what was asked for the player, and not with talk or the clock: for what takes too long to be worked out
   * at each `update`, such as the next step of growth.
   */
  answers: 0,
}) {
  static get instance(): HongDianData {
    return single(HongDianData);
  }

  /** The server only adds to them; each is taken back by its feature. */
  hongDianList: number[] = [];
  list: IconInfo[] = [];

  private lookedAt = Number.NEGATIVE_INFINITY;
  private nextLook = Number.POSITIVE_INFINITY;
  private timer = 0;

  /** Looks again when so many milliseconds are over. The game's clocks move by whole seconds. */
  lookAtEnd(left: number): void {
    if (left > 0) this.lookAgain(left + SECOND);
  }

  /**
   * Raises `update` in the next frame, or so many milliseconds from now. An earlier look serves as well: whoever finds then
   * that something still lasts asks again.
   */
  lookAgain(ms = 0): void {
    const due = Math.max(clock.now + ms, this.lookedAt + LEAST_PAUSE);
    if (due >= this.nextLook) return;
    clock.cancel(this.timer);
    this.nextLook = due;
    this.timer = clock.after(due - clock.now, () => {
      this.nextLook = Number.POSITIVE_INFINITY;
      this.lookedAt = clock.now;
      this.update++;
    });
  }

  getState(id: number): boolean {
    return this.hongDianList.includes(id);
  }

  addHongdian(id: number): void {
    if (this.getState(id)) return;
    this.hongDianList.push(id);
    this.lookAgain();
  }

  delHongdian(id: number): void {
    if (!this.getState(id)) return;
    this.hongDianList = this.hongDianList.filter((each) => each !== id);
    this.lookAgain();
  }

  getIconInfo(id: number): IconInfo | undefined {
    return this.list.find((icon) => icon.id === id);
  }
}
