import { RedDots } from '../../config/redDots';
import { Data } from '../../core/mvc/data';
import { HongDianData } from '../../core/redDots/HongDianData';
import { assign } from '../../engine/assign';
import { platform } from '../../engine/platform';
import { single } from '../../engine/single';
import { READ, UNREAD } from './rules';
import type { EmailVo } from './tables';

/** A letter as the server sends it. The texts are in its row. */
interface Sent {
  id: number;
  emailTempletId: number;
  state: number;
  sendTime: number;
  /** The goods that can be claimed, and the values of the text, joined by "#". */
  attach?: string;
  params?: string;
}
/** A letter with the texts of its row. */
export type Letter = EmailVo & Sent;

/** The device remembers which letters had goods, as the server forgets that once the goods are claimed. */
const key = (id: number) => `EmailState${id}`;
export const hadGoods = (id: number): boolean => platform.storage.get(key(id)) === '0';
export const rememberGoods = (id: number) => platform.storage.set(key(id), '0');
export const forgetGoods = (id: number) => platform.storage.delete(key(id));

/** The player's letters: the unread ones first, and then the newest. */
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
  /** Removes the red dot if all letters are read. The server may have set the dot before the last letter was read. */
  clearNote(): void {
    if (!this.getNum()) HongDianData.instance.delHongdian(RedDots.email);
  }
}
