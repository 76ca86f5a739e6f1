import { Functions } from '../../src/config/functions';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import type { Friend80Event } from '../../src/social/friends/FriendEvents';
import { ACCEPT, REFUSE } from '../../src/social/friends/rules';
import { id, list, oneOf, text } from '../core/body';
import { countDeed } from '../core/deeds';
import { lightDots } from '../core/dots';
import { type Feature, request } from '../core/feature';
import { isOpen, openingValue } from '../core/gates';
import { grant, held } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned } from '../core/tables';
import { accountOf, Neighbour, powerOf, seenAt } from '../people/neighbours';
import { LINGERING_TIME } from '../people/presence';
import { accounts, circle, friendsOf, peopleLike, pidsOf } from './circle';
import { answerSoon } from './privateTalk';
import { thanks } from './sayings';

/** Push: the player has a new friend. */
const MADE: Push<Friend80Event> = 3907;
const Refusals = { full: 100292 /* 你的好友已经满了 */, theirsFull: 100293 /* 对方的好友已经满… */ } as const;

const SHOWN_PEOPLE = 8;

/** A person as the lists of friends show them. `openid` stays empty, as others could sign in with it. */
function cardOf(player: Player, stays = 0) {
  const now = player.world.now();
  const seen = seenAt(player);
  const { pid, name: nickname, level, vip, pictureId } = player;
  const roleBaseInfoDto = { pid, nickname, level, vip, pictureId, fightingScore: powerOf(player) };
  return { pid, openid: '', isOnline: seen >= now - stays, offlineTime: seen, roleBaseInfoDto };
}

/** People who aren't friends yet. Players come first, then neighbours of about the player's level. */
function strangers(player: Player): Player[] {
  const others = [...player.zone.players.values(), ...peopleLike(player)];
  return others.filter((other) => other !== player && !circle(player).friends.has(other.pid));
}

/** People whom the player could ask to be friends. They differ each time, and neighbours among them are online. */
function suggested(player: Player): Player[] {
  const { now, random } = player.world;
  const fit = strangers(player);
  const real = fit.filter((one) => !(one instanceof Neighbour)).slice(0, SHOWN_PEOPLE / 2);
  const close = fit.filter((one) => one instanceof Neighbour && seenAt(one) === now()).slice(0, SHOWN_PEOPLE * 3);
  while (close.length > SHOWN_PEOPLE - real.length) close.splice(Math.floor(random() * close.length), 1);
  return [...real, ...close];
}

function makeFriends(player: Player, other: Player): void {
  for (const [one, friend] of [
    [player, other],
    [other, player],
  ]) {
    if (one instanceof Neighbour) continue;
    const record = circle(one);
    record.applicants.delete(friend.pid);
    record.friends.add(friend.pid);
    one.push(MADE, { pid: friend.pid });
    if (friend instanceof Neighbour) welcome(one, friend.pid);
  }
}

/** Lets a new friend who is a neighbour send gifts at once. */
function welcome(player: Player, from: number): void {
  const { gifts, energy } = circle(player);
  for (const { waiting, taken } of [gifts, energy]) if (!taken.has(from)) waiting.add(from);
  lightDots(player, RedDots.friendGifts);
}

const hasRoom = (player: Player): boolean =>
  player instanceof Neighbour || circle(player).friends.size < tuned(Tuning.mostFriends);
const isDue = (player: Player): boolean => takenFrom(player).size < tuned(Tuning.friendGiftsADay);
/** From whom the player has taken anything today. A friend counts once, even if both kinds of gifts were taken. */
const takenFrom = (player: Player): Set<number> =>
  new Set([...circle(player).gifts.taken, ...circle(player).energy.taken]);

/** Asks somebody to be a friend. Returns false if one of the two lists is full. */
function apply(player: Player, pid: number): boolean {
  const other = accountOf(player.world, pid);
  if (!other || other === player || other.zone !== player.zone) return true;
  const { friends, applicants } = circle(player);
  if (friends.has(pid)) return true;
  if (other instanceof Neighbour || applicants.has(pid)) {
    if (!hasRoom(player) || !hasRoom(other)) return false;
    makeFriends(player, other);
    return true;
  }
  const asked = circle(other).applicants;
  if (asked.size >= tuned(Tuning.mostApplicants)) return false;
  asked.add(player.pid);
  lightDots(other, RedDots.applicants);
  return true;
}

function endFriendship(player: Player, other: Player): void {
  for (const [one, { pid }] of [
    [player, other],
    [other, player],
  ]) {
    if (one instanceof Neighbour) continue;
    const { friends, gifts, energy } = circle(one);
    friends.delete(pid);
    for (const { waiting } of [gifts, energy]) waiting.delete(pid);
  }
}

/**
 * Sends a gift to those friends who haven't had one of that kind today. Energy is only for friends who have the level
 * for the adventure. Returns their pids.
 */
function send(player: Player, kind: 'gifts' | 'energy', pids: Iterable<number>): number[] {
  const { friends, [kind]: posts } = circle(player);
  const least = kind === 'energy' ? openingValue(Functions.adventure) : 0;
  const to = accounts(player, pids).filter(
    ({ pid, level }) => friends.has(pid) && !posts.sent.has(pid) && level >= least,
  );
  // A neighbour says thanks for the first gift of the day.
  const [first] = to;
  if (first instanceof Neighbour && kind === 'gifts' && !posts.sent.size) answerSoon(first, player, thanks);
  for (const friend of to) {
    posts.sent.add(friend.pid);
    if (friend instanceof Neighbour) continue;
    circle(friend)[kind].waiting.add(player.pid);
    lightDots(friend, RedDots.friendGifts);
  }
  if (kind === 'gifts' && to.length) countDeed(player, 'gift', to.length);
  return to.map(({ pid }) => pid);
}

/** Takes the gifts of these friends, up to the limit of the day. Returns the friends' pids. */
function takeGifts(player: Player, kind: 'gifts' | 'energy', pids: Iterable<number>): number[] {
  const { waiting, taken, goods } = circle(player)[kind];
  const from = [...pids].filter((pid) => {
    if (!waiting.has(pid) || !(isDue(player) || takenFrom(player).has(pid))) return false;
    waiting.delete(pid);
    taken.add(pid);
    return true;
  });
  if (from.length) grant(player, goods, from.length);
  return from;
}

/** Refuses if nothing was done: the other player may have ended the friendship while the list was open. */
const orRefuse = (done: number[]): number[] => {
  if (!done.length) throw new Refusal(Codes.changed);
  return done;
};

const APPLICANTS = 3;

/** Lets some neighbours ask for friendship, once the player can have friends. They all have different portraits. */
function letNeighboursAsk(player: Player): void {
  if (player instanceof Neighbour || !isOpen(player, Functions.friends)) return;
  const record = circle(player);
  if (record.hasMet) return;
  record.hasMet = true;
  const faces = new Map<number, number>();
  for (const { pictureId, pid } of peopleLike(player)) if (!faces.has(pictureId)) faces.set(pictureId, pid);
  for (const pid of [...faces.values()].slice(0, APPLICANTS)) record.applicants.add(pid);
  lightDots(player, RedDots.applicants);
}

export const friendsFeature = {
  requests: {
    FRIEND_INFO: request({}, (player) =>
      friendsOf(player).map((one) => cardOf(one, one instanceof Neighbour ? LINGERING_TIME : 0)),
    ),
    FRIEND_INTRO: request({}, (player) => suggested(player).map((one) => cardOf(one))),
    /** Finds people by a part of their name. */
    FRIEND_FIND: request({ roleName: text }, (player, { roleName }) =>
      strangers(player)
        .filter(({ name }) => name.includes(roleName))
        .slice(0, SHOWN_PEOPLE)
        .map((stranger) => cardOf(stranger)),
    ),
    FRIEND_APPLY: request({ pidArr: list(id) }, (player, { pidArr }) => {
      if (!hasRoom(player)) throw new Refusal(Refusals.full);
      const done = pidArr.map((pid) => apply(player, pid));
      if (pidArr.length && !done.includes(true)) throw new Refusal(Refusals.theirsFull);
    }),
    FRIEND_APPLY_LIST: request({}, (player) =>
      accounts(player, circle(player).applicants).map((account) => cardOf(account)),
    ),
    /**
     * Accepts or refuses applicants. Those for whom a list has no room stay applicants. The answer is who is a friend
     * now
     */
    FRIEND_OPERATE: request({ type: oneOf(ACCEPT, REFUSE), pidArr: list(id) }, (player, { type, pidArr }) => {
      const { applicants } = circle(player);
      const asked = accounts(player, pidArr).filter(({ pid }) => applicants.has(pid));
      if (type === REFUSE) {
        for (const { pid } of asked) applicants.delete(pid);
        return [];
      }
      if (!hasRoom(player)) throw new Refusal(Refusals.full);
      const made = asked.filter((other) => {
        const fits = hasRoom(player) && hasRoom(other);
        if (fits) makeFriends(player, other);
        return fits;
      });
      if (asked.length && !made.length) throw new Refusal(Refusals.theirsFull);
      return pidsOf(made);
    }),
    FRIEND_DEL: request({ pidArr: list(id) }, (player, { pidArr }) => {
      for (const other of accounts(player, pidArr)) endFriendship(player, other);
    }),
    /** Sends a gift to a friend. The next request takes one. */
    FRIEND_ZENGSONG: request({ id }, (player, { id }) => void orRefuse(send(player, 'gifts', [id]))),
    FRIEND_LINGQU: request({ id }, (player, { id }) => {
      if (!isDue(player)) throw new Refusal(Codes.enoughGifts);
      orRefuse(takeGifts(player, 'gifts', [id]));
    }),
    FRIEND_CHAXUN: request({}, (player) => {
      const { waiting, sent, taken } = circle(player).gifts;
      return { pp: held(player, 'friendly'), log: [...waiting], sendPids: [...sent], aw: [...taken] };
    }),
    /** Sends gifts to all friends. The next request takes all of theirs. */
    FRIEND_ONEZENGS: request({}, (player) => {
      const { friends } = circle(player);
      send(player, 'gifts', friends);
      if (isOpen(player, Functions.adventure)) send(player, 'energy', friends);
    }),
    FRIEND_ONELINGQ: request({}, (player) => {
      const { friends } = circle(player);
      takeGifts(player, 'gifts', friends);
      if (isOpen(player, Functions.adventure)) takeGifts(player, 'energy', friends);
    }),
    /** Gifts of energy: whose wait, to whom the player has sent one, and whose were taken today. */
    WAR_FRIENDCHAXUN: request({}, (player) => {
      const { waiting, sent, taken } = circle(player).energy;
      return { recvPidSet: [...waiting], sendPidSet: [...sent], pidsLog: [...taken] };
    }),
    WAR_FRIENDSONGLI: request({ pidSet: list(id) }, (player, { pidSet }) => ({
      pidSet: orRefuse(send(player, 'energy', pidSet)),
    })),
    WAR_FRIENDLINGQU: request({ pidSet: list(id) }, (player, { pidSet }) => {
      if (!isDue(player)) throw new Refusal(Codes.enoughGifts);
      return { pidSet: orRefuse(takeGifts(player, 'energy', pidSet)) };
    }),
  },
  countDeed: letNeighboursAsk,
  newDay(player) {
    if (player instanceof Neighbour) return;
    if (circle(player).gifts.waiting.size) lightDots(player, RedDots.friendGifts);
  },
  entered(player) {
    const { applicants, gifts, energy } = circle(player);
    if (applicants.size) lightDots(player, RedDots.applicants);
    if (gifts.waiting.size + energy.waiting.size) lightDots(player, RedDots.friendGifts);
  },
} satisfies Feature;
