import { clock } from '../../engine/clock';
import { single } from '../../engine/single';
import { SECOND } from '../../engine/units';
import { Data } from '../mvc/data';

/** Least milliseconds between two updates of the dots, as messages often come in groups. */
const LEAST_PAUSE = 150;

/** State of an icon on the main screen, as the server sends it. */
export interface IconInfo {
  /** Number of the icon. 6 is the world boss. */
  id: number;
  /** -1 if the icon is off. */
  status: number;
}

/**
 * Red dots that the server has turned on. Views that show dots or icons watch `update` and then check them again.
 * `iconUpdate` rises when the state of icons may have changed.
 *
 * Features needn't raise `update`. It rises by itself, once for all changes at the same time:
 * - after each message of the server, which sends one every half minute at least;
 * - when a time ends that was read by `timeLeft` or a `RunningTime`;
 * - when a window closes, as the player has seen its news.
 */
export class HongDianData extends Data.with({ update: 0, iconUpdate: 0 }) {
  static get instance(): HongDianData {
    return single(HongDianData);
  }

  /** Red dots that the server has turned on. The server never turns them off, the features do. */
  hongDianList: number[] = [];
  list: IconInfo[] = [];

  private lookedAt = Number.NEGATIVE_INFINITY;
  private nextLook = Number.POSITIVE_INFINITY;
  private timer = 0;

  /**
   * Updates all dots one second after `left` milliseconds are over. The game's clocks count whole seconds and may be
   * that late.
   */
  refreshAfter(left: number): void {
    if (left > 0) this.refreshSoon(left + SECOND);
  }

  /**
   * Raises `update` in the next frame, or `ms` milliseconds from now. If an earlier update is planned, the later one is
   * left out. A view that still waits then has to call this again.
   */
  refreshSoon(ms = 0): void {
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
