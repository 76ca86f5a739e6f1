import { some } from '../../src/config/items';
import { assign } from '../../src/engine/assign';
import { slice } from '../core/feature';
import type { Player } from '../core/player';
import { accountOf, Neighbour, neighbours } from '../people/neighbours';

/** Gifts between friends: from whom some wait, to whom the player has sent one, and whose were taken today. */
interface Post {
  goods: string;
  waiting: Set<number>;
  sent: Set<number>;
  taken: Set<number>;
}
const post = (goods: string): Post => ({ goods, waiting: new Set(), sent: new Set(), taken: new Set() });
const newPosts = () => ({ gifts: post(some({ friendly: 10 })), energy: post(some({ energy: 2 })) });

const saved = slice('friends', (player: Player) => ({
  /** Accounts that start far into the game have some friends already. */
  friends: new Set(player.past ? pidsOf(peopleLike(player).slice(0, 12)) : []),
  applicants: new Set<number>(),
  hasMet: player.past > 0,
  /** The day that these gifts belong to. */
  day: 0,
  ...newPosts(),
}));

/** A player's friends and today's gifts. A new day can begin while the player is away, when a friend sends a gift. */
export function circle(player: Player): ReturnType<typeof saved> {
  const record = saved(player);
  const today = player.world.today();
  if (record.day === today) return record;
  assign(record, newPosts(), { day: today });
  const generous = accounts(player, record.friends).filter((friend) => friend instanceof Neighbour);
  for (const { waiting } of [record.gifts, record.energy]) for (const { pid } of generous) waiting.add(pid);
  return record;
}

export const pidsOf = (people: Player[]): number[] => people.map(({ pid }) => pid);

/** Neighbours of about the player's level, the closest first. */
export function peopleLike(player: Player): Neighbour[] {
  const distance = (neighbour: Neighbour) => Math.abs(neighbour.level - player.level);
  return neighbours(player.zone).toSorted((a, b) => distance(a) - distance(b) || a.pid - b.pid);
}

export const accounts = (player: Player, pids: Iterable<number>): Player[] =>
  [...pids].flatMap((pid) => accountOf(player.world, pid) ?? []);

/** All friends, players and neighbours. */
export const friendsOf = (player: Player): Player[] => accounts(player, circle(player).friends);
