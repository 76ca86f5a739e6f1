import { letters } from '../../content/tables/email';
import { some } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import { assign } from '../../src/engine/assign';
import { READ, UNREAD } from '../../src/social/email/rules';
import { id, list } from '../core/body';
import { lightDots } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { grantQuietly, readGoods, writeGoods } from '../core/goods';
import type { Player } from '../core/player';
import { writeValues } from '../core/records';

const MOST_LETTERS = 100;

interface Letter {
  /** The client's device remembers by it what was claimed, so it never comes again, also not after a restart. */
  id: number;
  /** Row of "email", which has the words. */
  emailTempletId: number;
  state: number;
  sendTime: number;
  /** Goods that wait in it. */
  attach: string;
  params: string;
}

/** The last one first. */
const mailbox = slice('mail', () => ({ letters: [] as Letter[] }));

/** Writes to a player, who may be away: a row of "email", goods that come along, and the values in its text. */
export function sendLetter(player: Player, letter: number, goods = '', ...values: (string | number)[]): void {
  const { letters } = mailbox(player);
  const sendTime = player.world.now();
  letters.unshift({
    id: Math.max(sendTime, (letters[0]?.id ?? 0) + 1),
    emailTempletId: letter,
    state: UNREAD,
    sendTime,
    attach: writeGoods(readGoods(goods)),
    params: writeValues(values),
  });
  if (letters.length > MOST_LETTERS) {
    // Letters with goods stay: a read one goes first, then the oldest without goods.
    const gone = letters.findLast(({ state }) => state === READ) ?? letters.findLast(({ attach }) => !attach);
    if (gone) letters.splice(letters.indexOf(gone), 1);
  }
  lightDots(player, RedDots.email);
}

/**
 * Keeps what was earned and not claimed in time: one letter holds all of it, however many days it stays unread. It
 * stays the same letter, as the player may be about to open it.
 */
export function keepUnclaimed(player: Player, goods: string): void {
  const kept = mailbox(player).letters.find(
    ({ emailTempletId, state }) => emailTempletId === letters.yesterday && state === UNREAD,
  );
  if (!kept) {
    sendLetter(player, letters.yesterday, goods);
    return;
  }
  kept.attach = writeGoods(readGoods(`${kept.attach};${goods}`));
  kept.sendTime = player.world.now();
  lightDots(player, RedDots.email);
}

const chosen = (player: Player, ids: number[], state: number): Letter[] =>
  mailbox(player).letters.filter((letter) => letter.state === state && ids.includes(letter.id));
const idsOf = (letters: Letter[]): number[] => letters.map(({ id }) => id);

/** A little for the way, though the letter means it. */
const WELCOME: [letter: number, goods: string] = [letters.welcome, some({ copper: 3000, trainingPill: 10 })];

export const emailFeature = {
  requests: {
    WAR_EMAIL: request({}, (player) => mailbox(player).letters),
    /** Reads letters, and takes what is in them; the window shows that itself */
    WAR_EMAILREAD: request({ emailIdList: list(id) }, (player, { emailIdList }) => {
      const letters = chosen(player, emailIdList, UNREAD);
      const goods = letters.map(({ attach }) => attach).filter(Boolean);
      const reward = grantQuietly(player, goods.join(';'));
      for (const letter of letters) assign(letter, { state: READ, attach: '' });
      return { emailList: idsOf(letters), reward };
    }),
    /** Throws letters away that were read */
    WAR_EMAILDEL: request({ emailIdList: list(id) }, (player, { emailIdList }) => {
      const gone = chosen(player, emailIdList, READ);
      const box = mailbox(player);
      box.letters = box.letters.filter((letter) => !gone.includes(letter));
      return { emailList: idsOf(gone) };
    }),
  },
  newRole(player) {
    if (!player.past) sendLetter(player, ...WELCOME);
  },
  entered(player) {
    if (mailbox(player).letters.some(({ state }) => state === UNREAD)) lightDots(player, RedDots.email);
  },
} satisfies Feature;
