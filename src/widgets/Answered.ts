import { Functions } from '../config/functions';
import { SCENE_ID_HOME, UI_ID_RECRUIT, UI_ID_TARGET } from '../core/constants';
import { isOpen } from '../core/feature';
import { Data } from '../core/mvc/data';
import { TimeUtil } from '../core/time/TimeUtil';
import { clock } from '../engine/clock';
import { platform } from '../engine/platform';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';

/** Key under which the device remembers them, with the day. */
const KEY = 'answered';
const today = () => TimeUtil.getTimeString(Date.now());

/** Small things call only while fewer buttons than this do: where everything calls, nothing does. */
const MOST_CALLING = 4;
/** The free draw, the day's tasks, the city and events always call. Icons have numbers such as 0.12. */
const isSmall = (place: string): boolean =>
  !place.includes('.') && ![UI_ID_RECRUIT, UI_ID_TARGET, SCENE_ID_HOME].includes(place);
/** The icon of gifts, the targets with the day's pay, and the free draw: whoever leaves them there by mistake loses them. */
const TAKEN = ['0.2', UI_ID_TARGET, UI_ID_RECRUIT];
/** Key of a place that was looked at only once. */
const once = (place: string): string => `${place}?`;
const isInCity = (place: string): boolean => place.startsWith('2.');

/**
 * Which buttons of the main screen, the city and the bars call the player by a red dot. A player who has followed one today knows
 * what can be done there: it calls again when something new has come behind it, or tomorrow. Newcomers are called until all is
 * done.
 */
export class Answered extends Data.with({ update: 0 }) {
  static get instance(): Answered {
    return single(Answered);
  }
  private places?: Set<string>;
  /** Where something has waited since the player came, and how much at last. */
  private readonly known = new Map<string, number>();
  private readonly waiting = new Set<string>();
  private calling = new Set<string>();

  private get answered(): Set<string> {
    if (!this.places) {
      const [day, ...places] = (platform.storage.get(KEY + RoleData.instance.pid) ?? '').split(' ');
      this.places = new Set(day === today() ? places : []);
    }
    return this.places;
  }
  private keep(): void {
    platform.storage.set(KEY + RoleData.instance.pid, [today(), ...this.answered].join(' '));
  }

  /** The player goes there. What waits to be taken calls until it is taken. Behind other icons lie several gifts: these rest only behind the second look. */
  add(place: string): void {
    if (TAKEN.includes(place)) return;
    const isAgain = !place.includes('.') || this.answered.has(once(place));
    this.answered.add(isAgain ? place : once(place));
    this.keep();
    this.update++;
  }

  /** Whether something waits there that the player hasn't left there today. What is counted is new when there is more of it. */
  isNew(place: string, waits: boolean | number): boolean {
    const count = Number(waits);
    // At first nothing has been told yet.
    const before = this.known.get(place) ?? 0;
    if (count) this.known.set(place, count);
    else this.known.delete(place);
    if (before && (!count || count > before)) this.forget(place);
    return count > 0 && !(isOpen(Functions.breakthrough) && this.answered.has(place));
  }
  private forget(place: string): void {
    const hadLooked = this.answered.delete(once(place));
    if (this.answered.delete(place) || hadLooked) this.keep();
  }

  /** Whether a button calls that may have to make way for more important ones. */
  calls(place: string, waits: boolean | number): boolean {
    const isNew = this.isNew(place, waits);
    if (isNew !== this.waiting.has(place)) {
      if (isNew) this.waiting.add(place);
      else this.waiting.delete(place);
      this.choose();
    }
    return isNew && (this.calling.has(place) || !isOpen(Functions.breakthrough));
  }

  /** Whether a button calls that another view has asked for. */
  isCalling(place: string): boolean {
    return this.calling.has(place);
  }

  /** Others may have to make way, or get their turn. */
  private choose(): void {
    const great = [...this.waiting].filter((place) => !isSmall(place));
    const room = Math.max(0, MOST_CALLING - great.filter((place) => !isInCity(place)).length);
    const next = new Set([...great, ...[...this.waiting].filter(isSmall).slice(0, room)]);
    const hasChanged = [...next].some((place) => !this.calling.has(place)) || next.size !== this.calling.size;
    this.calling = next;
    if (hasChanged) clock.after(0, () => this.update++);
  }

  newDay(): void {
    this.answered.clear();
    this.update++;
  }
}
