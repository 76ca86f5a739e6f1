import type { LiaoTianSingleEvent } from '../../src/social/chat/LiaoTianEvents';
import { PrivateLines } from '../../src/social/chat/rules';
import { slice, transient } from '../core/feature';
import type { Player, Push } from '../core/player';
import { pick, seeded } from '../core/seeded';
import { Neighbour, visit } from '../people/neighbours';
import { circle } from './circle';
import { answers, speaker } from './sayings';

/** Push with one line, or with several that the player has missed. */
export const PRIVATE: Push<LiaoTianSingleEvent> = 6011;

/** How many lines of a conversation are kept. */
const MOST_KEPT = 30;
/** How many conversations are kept. */
const MOST_PARTNERS = 50;

export type Line = ReturnType<typeof speaker> & { type: number; message: string };
interface Talk {
  lines: Line[];
  unread: number;
}

const saved = slice('privateTalk', () => ({
  /** Conversations by partner. The one that was quiet for longest comes first. */
  talks: new Map<number, Talk>(),
}));
/** Each neighbour writes by chance of their own, so that the chance of the game doesn't change. */
const luck = transient(({ pid }: Player) => ({ chance: seeded(pid) }));

export const talksOf = (player: Player): ReadonlyMap<number, Talk> => saved(player).talks;
/**
 * Conversations with friends that have unread lines. Conversations with others don't count, as the player can't open
 * them later.
 */
export const unreadTalks = (player: Player): Talk[] =>
  [...circle(player).friends].flatMap((pid) => talksOf(player).get(pid) ?? []).filter(({ unread }) => unread);
export const unreadOf = (player: Player): number => unreadTalks(player).reduce((sum, { unread }) => sum + unread, 0);

/** Adds a line to the player's conversation with a partner. */
export function keepLine(player: Player, partner: number, said: Line, isUnread = false): void {
  const { talks } = saved(player);
  const { lines = [], unread = 0 } = talks.get(partner) ?? {};
  talks.delete(partner);
  talks.set(partner, { lines: [...lines, said].slice(-MOST_KEPT), unread: unread + Number(isUnread) });
  if (talks.size > MOST_PARTNERS) talks.delete(talks.keys().next().value!);
}

/** Writes a private line to a player, who may be away. `type` is one of `PrivateLines`. */
export function writeTo(from: Player, to: Player, type: number, message: string): void {
  const said = { ...speaker(from), type, message };
  if (from instanceof Neighbour) visit(from);
  else keepLine(from, to.pid, said);
  if (to instanceof Neighbour) return;
  keepLine(to, from.pid, said, true);
  to.push(PRIVATE, { ...said, wNum: unreadOf(to) });
}

/** Lets a neighbour answer some seconds later, as a person would. */
export function answerSoon(from: Neighbour, to: Player, words = answers): void {
  const { chance } = luck(to);
  const text = pick(chance, words);
  to.world.after(5000 + chance() * 15_000, () => writeTo(from, to, PrivateLines.text, text));
}
