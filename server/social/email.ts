import { letters } from '../../content/tables/email';
import { some } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import { assign } from '../../src/engine/assign';
import { READ, UNREAD } from '../../src/social/email/rules';
import { id, list } from '../core/body';
import { lightDots } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { grantQuietly, readGoods, writeGoods } from '../core/goods';
import { writeValues } from '../core/logs';
import type { Player } from '../core/player';

const MOST_LETTERS = 100;

interface Letter {
  /** The client remembers claimed letters by their id. So no id may come again, even after a restart. */
  id: number;
  /** The row of "email" that has the words. */
  emailTempletId: number;
  state: number;
  sendTime: number;
  /** Goods that the letter brings. */
  attach: string;
  params: string;
}

/** Letters, the latest first. */
const saved = slice('mail', () => ({ letters: [] as Letter[] }));

/** Writes a letter to a player, who may be away. `letter` is a row of "email", and `values` are put into its text. */
export function sendLetter(player: Player, letter: number, goods = '', ...values: (string | number)[]): void {
  const { letters } = saved(player);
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
    // Letters with goods are kept. A letter that was read goes first, otherwise the oldest one without goods.
    const gone = letters.findLast(({ state }) => state === READ) ?? letters.findLast(({ attach }) => !attach);
    if (gone) letters.splice(letters.indexOf(gone), 1);
  }
  lightDots(player, RedDots.email);
}

/**
 * Keeps goods that were earned and not claimed in time. One letter holds those of all days until the player reads it.
 * It keeps its id, as the player may be about to open it.
 */
export function keepUnclaimed(player: Player, goods: string): void {
  const kept = saved(player).letters.find(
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
  saved(player).letters.filter((letter) => letter.state === state && ids.includes(letter.id));
const idsOf = (letters: Letter[]): number[] => letters.map(({ id }) => id);

/** A welcome letter with a few goods for the start. */
const WELCOME: [letter: number, goods: string] = [letters.welcome, some({ copper: 3000, trainingPill: 10 })];

export const emailFeature = {
  requests: {
    WAR_EMAIL: request({}, (player) => saved(player).letters),
    /** Reads letters, and takes their goods. The window shows these by itself. */
    WAR_EMAILREAD: request({ emailIdList: list(id) }, (player, { emailIdList }) => {
      const letters = chosen(player, emailIdList, UNREAD);
      const goods = letters.map(({ attach }) => attach).filter(Boolean);
      const reward = grantQuietly(player, goods.join(';'));
      for (const letter of letters) assign(letter, { state: READ, attach: '' });
      return { emailList: idsOf(letters), reward };
    }),
    /** Deletes letters that were read. */
    WAR_EMAILDEL: request({ emailIdList: list(id) }, (player, { emailIdList }) => {
      const gone = chosen(player, emailIdList, READ);
      const box = saved(player);
      box.letters = box.letters.filter((letter) => !gone.includes(letter));
      return { emailList: idsOf(gone) };
    }),
  },
  newRole(player) {
    if (!player.past) sendLetter(player, ...WELCOME);
  },
  entered(player) {
    if (saved(player).letters.some(({ state }) => state === UNREAD)) lightDots(player, RedDots.email);
  },
} satisfies Feature;
