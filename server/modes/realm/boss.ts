import { fallen } from '../../../content/tables/email_realm';
import type { EndRecord } from '../../../src/battle/records';
import { MINUTE } from '../../../src/engine/units';
import type { MiJingChangeEvent, MiJingChangeEvent2 } from '../../../src/modes/realm/MiJingEvents';
import { PrivateLines } from '../../../src/social/chat/rules';
import { startBattle } from '../../battle/battles';
import { Fight } from '../../battle/fight';
import { sideOf } from '../../battle/sides';
import type { Team } from '../../battle/team';
import { drawn, grantQuietly } from '../../core/goods';
import type { Player, Push } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { seeded } from '../../core/seeded';
import { accountOf, Neighbour, seenAt } from '../../people/neighbours';
import { LINGERING_TIME } from '../../people/presence';
import { friendsOf } from '../../social/circle';
import { sendLetter } from '../../social/email';
import { writeTo } from '../../social/privateTalk';
import { clearSpot, type Journey, journeyOf, realmRowOf, type Spot, SUMMONING } from './journey';
import { foesAt, woundFoes } from './squads';

// The boss that players call up is too strong for one alone, so friends can come and fight it, too.

/** Pushes: others have changed the realm, or the boss has fallen while the player was elsewhere. */
const CHANGED: Push<MiJingChangeEvent> = 7018;
const FALLEN: Push<MiJingChangeEvent2> = 7020;
/** A neighbour comes to help after a time between these two. */
const FIRST_HELP = MINUTE;
const LAST_HELP = 4 * MINUTE;
/**
 * Calls for help stay in the conversation. When a friend taps one, the boss may be gone, or the friend has helped
 * already.
 */
const Refusals = { over: 100400 /* 这次求援已经过去… */, helped: 100401 /* 你已经帮过这一次… */ } as const;

const bossOf = ({ spots }: Journey): Spot | undefined =>
  [...spots.values()].find(({ kind, isAwake }) => kind === SUMMONING && isAwake);

/** What the player who has called up the boss gets for it. */
export const spoilsOf = (journey: Journey): string => `[drop:${realmRowOf(journey).summon_reward2}:1]`;

/** Takes the damage of a friend's fight off the boss. */
function struck(player: Player, spot: Spot, before: ReturnType<typeof foesAt>, after: Team): void {
  const journey = journeyOf(player);
  // The boss may have fallen meanwhile, or the player is in another realm.
  if (bossOf(journey) !== spot) return;
  if (!woundFoes(spot, before, after.fighters)) {
    player.push(CHANGED, {});
    return;
  }
  const spoils = drawn(player.world, spoilsOf(journey));
  clearSpot(spot);
  sendLetter(player, fallen, spoils, realmRowOf(journey).stage_name);
  player.push(FALLEN, {});
}

/** Asks friends for help, each once for a boss. Neighbours who are online come some minutes later. */
export function callFriends(player: Player, pids: readonly number[]): void {
  const { world } = player;
  const journey = journeyOf(player);
  const spot = bossOf(journey);
  // Friends have just beaten the boss.
  if (!spot) throw new Refusal(Codes.changed);
  const friends = friendsOf(player).filter(({ pid }) => pids.includes(pid));
  if (!friends.length) throw new Refusal(Codes.missing);
  for (const friend of friends) {
    if (journey.asked.has(friend.pid)) continue;
    journey.asked.add(friend.pid);
    writeTo(player, friend, PrivateLines.help, String(journey.stage));
    if (!(friend instanceof Neighbour) || seenAt(friend) < world.now() - LINGERING_TIME) continue;
    journey.coming.set(friend.pid, world.now() + world.between(FIRST_HELP, LAST_HELP));
  }
  expectFriends(player);
}

/** Lets the neighbours come who have been asked, also after a restart of the server. */
export function expectFriends(player: Player): void {
  const { world } = player;
  for (const [pid, at] of journeyOf(player).coming) {
    world.after(at - world.now(), () => {
      const journey = journeyOf(player);
      const spot = bossOf(journey);
      const friend = accountOf(world, pid);
      // Other friends may have beaten the boss, or the player is in another realm.
      if (!journey.coming.delete(pid) || !spot || !friend) return;
      const before = foesAt(spot);
      const fight = new Fight(sideOf(friend), before, seeded(pid));
      fight.finish();
      struck(player, spot, before, fight.foes);
    });
  }
}

/** Fights the boss of a friend who has asked for help. Players can do this once for each boss. */
export function helpFriend(player: Player, pid: number): EndRecord | undefined {
  const friend = accountOf(player.world, pid);
  if (!friend || friend instanceof Neighbour) throw new Refusal(Codes.missing);
  const journey = journeyOf(friend);
  const spot = bossOf(journey);
  if (!spot || !journey.asked.has(player.pid)) throw new Refusal(Refusals.over);
  if (journey.helped.has(player.pid)) throw new Refusal(Refusals.helped);
  const before = foesAt(spot);
  const thanks = `[drop:${realmRowOf(journey).summon_reward1}:1]`;
  return startBattle(player, {
    foes: before,
    settle(_, { foes }) {
      if (bossOf(journeyOf(friend)) === spot) journey.helped.add(player.pid);
      struck(friend, spot, before, foes);
      return { rewards: grantQuietly(player, thanks) };
    },
  });
}
