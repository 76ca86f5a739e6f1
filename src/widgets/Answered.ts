import { Functions } from '../config/functions';
import { isOpen } from '../core/feature';
import { Data } from '../core/mvc/data';
import { TimeUtil } from '../core/time/TimeUtil';
import { platform } from '../engine/platform';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';

/** Key under which the device remembers them, with the day. */
const KEY = 'answered';
const today = () => TimeUtil.getTimeString(Date.now());

/**
 * The buttons of the main screen and its bars whose red dots the player has followed today. What was left there is known:
 * such a button calls again when something new has come behind it, or tomorrow.
 */
export class Answered extends Data.with({ update: 0 }) {
  static get instance(): Answered {
    return single(Answered);
  }
  private places?: Set<string>;

  private get all(): Set<string> {
    if (!this.places) {
      const [day, ...places] = (platform.storage.get(KEY + RoleData.instance.pid) ?? '').split(' ');
      this.places = new Set(day === today() ? places : []);
    }
    return this.places;
  }
  private keep(): void {
    platform.storage.set(KEY + RoleData.instance.pid, [today(), ...this.all].join(' '));
  }

  /** The player goes there. */
  add(place: string): void {
    this.all.add(place);
    this.keep();
    this.update++;
  }
  /** Whether the button calls the player, who may have something waiting behind it. Newcomers are called until it is done. */
  calls(place: string, waits: boolean): boolean {
    if (!waits && this.all.delete(place)) this.keep();
    return waits && !(isOpen(Functions.breakthrough) && this.all.has(place));
  }
  newDay(): void {
    this.all.clear();
    this.update++;
  }
}
