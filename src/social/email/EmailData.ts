import { RedDots } from '../../config/redDots';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { assign } from '../../engine/assign';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { READ, UNREAD } from './rules';
import type { EmailVo } from './tables';

/** A letter as the server keeps it; its row has the words. */
interface Sent {
  id: number;
  emailTempletId: number;
  state: number;
  sendTime: number;
  /** Goods that wait in it, and the values of its text joined by "#". */
  attach?: string;
  params?: string;
}
/** What the player sees of it: with the words of its row. */
export type Letter = EmailVo & Sent;

/** The device remembers in which letters something was: the server forgets it with the claim. */
const key = (id: number) => `EmailState${id}`;
export const hadGoods = (id: number): boolean => platform.storage.get(key(id)) === '0';
export const rememberGoods = (id: number) => platform.storage.set(key(id), '0');
export const forgetGoods = (id: number) => platform.storage.delete(key(id));

/** The player's letters: unread ones first, then the latest. */
export class EmailData extends Data.with({ update: 0 }) {
  static get instance(): EmailData {
    return single(EmailData);
  }

  list: Letter[] = [];

  sort(): void {
    this.list.sort((a, b) => a.state - b.state || b.sendTime - a.sendTime);
  }
  delEmail(id: number): void {
    this.list = this.list.filter((letter) => letter.id !== id);
  }
  readEmail(id: number): void {
    const letter = this.list.find((one) => one.id === id);
    if (letter) assign(letter, { state: READ, attach: '' });
  }

  getNum(): boolean {
    return this.list.some(({ state }) => state === UNREAD);
  }
  setNote(): boolean {
    return HongDianData.instance.getState(RedDots.email) || this.getNum();
  }
  /** The server has lit a dot for letters that are all read now. */
  clearNote(): void {
    if (!this.getNum()) HongDianData.instance.delHongdian(RedDots.email);
  }
}
