import { Functions } from '../config/functions';
import { SCENE_ID_HOME, UI_ID_RECRUIT, UI_ID_TARGET } from '../core/constants';
import { isOpen } from '../core/feature';
import { Data } from '../core/mvc/data';
import { TimeUtil } from '../core/time/TimeUtil';
import { Buttons } from '../core/ui/places';
import { clock } from '../engine/clock';
import { platform } from '../engine/platform';
import { single } from '../engine/single';
import { RoleData } from '../player/RoleData';

/** The device keeps the followed buttons under this key, together with the day. */
const KEY = 'answered';
const today = () => TimeUtil.getTimeString(Date.now());

/**
 * Less important buttons get red dots only until this many buttons have one. If all buttons had one, players would look
 * at none.
 */
const MOST_CALLING = 4;
/**
 * Whether a button is less important. The free draw, the day's tasks, the city and all icons always call.
 * Ids of icons have a dot, such as 0.12.
 */
const isMinor = (place: string): boolean =>
  !place.includes('.') && ![UI_ID_RECRUIT, UI_ID_TARGET, SCENE_ID_HOME].includes(place);
/**
 * Less important buttons behind which the team grows. One of them always has a red dot if power waits there, however
 * many gifts wait elsewhere.
 */
const GROWING: string[] = [Buttons.beasts, Buttons.weapons, Buttons.awakening, Buttons.formations];
/**
 * The icons of gifts and of events, the targets with the day's pay, and the free draw. They call until
 * everything is taken, as players would lose it.
 */
const CALL_UNTIL_TAKEN = ['0.2', '0.4', UI_ID_TARGET, UI_ID_RECRUIT];
/** Key of an icon that the player has followed only once today. */
const once = (place: string): string => `${place}?`;
const isInCity = (place: string): boolean => place.startsWith('2.');

/**
 * Decides which buttons of the main screen, the city and the bars have a red dot. Once the player has followed one, it
 * rests until something new waits there, or until tomorrow. For newcomers the red dot stays on until everything is
 * done.
 */
export class Answered extends Data.with({ update: 0 }) {
  static get instance(): Answered {
    return single(Answered);
  }
  private places?: Set<string>;
  /**
   * For each button, how much waits there. Then the buttons with something new, and those of them that have a red dot.
   */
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

  /**
   * Notes that the player has followed a button. An icon may lead to several gifts, so its red dot rests only after the
   * second visit.
   */
  add(place: string): void {
    if (CALL_UNTIL_TAKEN.includes(place)) return;
    const isAgain = !place.includes('.') || this.answered.has(once(place));
    this.answered.add(isAgain ? place : once(place));
    this.keep();
    this.update++;
  }

  /** Whether a button leads to something that is new today. If `waits` is a number, a larger one is new. */
  isNew(place: string, waits: boolean | number): boolean {
    const count = Number(waits);
    // The first count isn't new: before it, the server hadn't told anything.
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

  /** Whether a button has a red dot. Less important ones may have to wait until others are done. */
  calls(place: string, waits: boolean | number): boolean {
    const isNew = this.isNew(place, waits);
    if (isNew !== this.waiting.has(place)) {
      if (isNew) this.waiting.add(place);
      else this.waiting.delete(place);
      this.choose();
    }
    return isNew && (this.calling.has(place) || !isOpen(Functions.breakthrough));
  }

  /** Whether a button has a red dot, for views other than the one that asks by `calls`. */
  isCalling(place: string): boolean {
    return this.calling.has(place);
  }

  private choose(): void {
    const great = [...this.waiting].filter((place) => !isMinor(place));
    const others = [...this.waiting].filter(isMinor);
    const growing = others.filter((place) => GROWING.includes(place)).slice(0, 1);
    const minor = [...new Set([...growing, ...others])];
    const room = MOST_CALLING - great.filter((place) => !isInCity(place)).length;
    const next = new Set([...great, ...minor.slice(0, Math.max(growing.length, room))]);
    const hasChanged = [...next].some((place) => !this.calling.has(place)) || next.size !== this.calling.size;
    this.calling = next;
    if (hasChanged) clock.after(0, () => this.update++);
  }

  newDay(): void {
    this.answered.clear();
    this.update++;
  }
}
