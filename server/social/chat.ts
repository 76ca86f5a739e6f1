import { newsLines } from '../../content/tables/wf_log_news';
import type { LiaoTianWordXXEvent } from '../../src/social/chat/LiaoTianEvents';
import { EMOJI_COUNT, Lines, LONGEST, NewsPlaces, PHRASE_COUNT, PrivateLines } from '../../src/social/chat/rules';
import { id, type Kind } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice, transient } from '../core/feature';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { seeded } from '../core/seeded';
import type { Zone } from '../core/world';
import { asLine } from '../core/writing';
import { accountOf, Neighbour, neighbours, seenAt } from '../people/neighbours';
import { announce } from './announce';
import { friendsOf } from './circle';
import { answerSoon, keepLine, type Line, PRIVATE, talksOf, unreadOf, unreadTalks, writeTo } from './privateTalk';
import { answers, type Saying, smallTalk, speaker } from './sayings';

/** Push to everybody on the game server: a line of the world channel. */
const WORLD: Push<LiaoTianWordXXEvent> = 6012;
const TOO_FAST = 100290 /* 说得太快了，歇一… */;

/** Milliseconds that have to pass between two lines. */
const LINE_PAUSE = 400;
/** How many lines may come one after the other without this pause. */
const LINES_AT_ONCE = 10;
/** How many lines of the world channel are kept. */
const MOST_LINES = 30;

/** The player's own last line, as the list of conversations shows it under the partner's portrait. */
const ownLine = ({ type, message }: Line): string =>
  type === PrivateLines.help ? '已向对方求援' : `我：${type === PrivateLines.emoji ? '[表情]' : message}`;

/** A line that a player wrote, without spaces at its ends. */
const line: Kind<string> = (value) => {
  const shown = asLine(typeof value === 'number' ? String(value) : typeof value === 'string' ? value : '');
  if ([...shown].length > LONGEST) throw new Refusal(Codes.malformed);
  return shown;
};

type WorldLine = Line & { id: number };

const saved = slice('chat.world', (zone: Zone) => ({
  lines: [] as WorldLine[],
  /** How many lines neighbours have said. */
  said: zone.id,
}));
/**
 * Whether neighbours talk now. They have a source of chance of their own, so that they don't change that of the game.
 */
const talk = transient((zone: Zone) => ({ isAwake: false, chance: seeded(zone.id) }));
/** When the player may next write, if all lines so far had come at the allowed pace. */
const speech = transient((_: Player) => ({ until: 0 }));

function pace(player: Player): void {
  const now = player.world.now();
  const record = speech(player);
  const until = Math.max(now, record.until) + LINE_PAUSE;
  if (until > now + LINE_PAUSE * LINES_AT_ONCE) throw new Refusal(TOO_FAST);
  record.until = until;
}

function sayToAll(from: Player, [type, id, message = '']: Saying): void {
  const said = { ...speaker(from), type, id, message };
  const { zone } = from;
  saved(zone).lines = [...saved(zone).lines, said].slice(-MOST_LINES);
  for (const player of zone.players.values()) player.push(WORLD, said);
}

/** Lets a neighbour who is online say something. Some announce that they have drawn a hero instead. */
function chatter(zone: Zone, hasLuck = talk(zone).chance() < LUCK_CHANCE): void {
  const { chance } = talk(zone);
  const here = neighbours(zone).filter((neighbour) => seenAt(neighbour) === zone.world.now());
  const from = here[Math.floor(chance() * here.length)];
  if (!from) return;
  if (hasLuck) announce(zone, newsLines.heroCame, NewsPlaces.chat, from.name, from.team[1]);
  else sayToAll(from, smallTalk[(saved(zone).said++ * SMALL_TALK_STEP) % smallTalk.length]);
}

/** Neighbours take each seventh line of their list, so that all come before one comes again. */
const SMALL_TALK_STEP = 7;
const LUCK_CHANCE = 0.2;
const CHATTER_INTERVAL = 120_000;
const EARLIER_LINES = 9;

/** Lets neighbours talk as long as any player is online. */
function wake(zone: Zone): void {
  const state = talk(zone);
  if (state.isAwake) return;
  state.isAwake = true;
  if (!saved(zone).lines.length) for (let k = 0; k < EARLIER_LINES; k++) chatter(zone, k % 3 === 0);
  const repeat = () => {
    state.isAwake = [...zone.players.values()].some(({ link }) => link);
    if (!state.isAwake) return;
    chatter(zone);
    zone.world.after(CHATTER_INTERVAL, repeat);
  };
  zone.world.after(CHATTER_INTERVAL, repeat);
}

export const chatFeature = {
  requests: {
    /** Writes to one player. */
    WAR_CHAT: request({ type: id, recvPid: id, message: line }, (player, { type, recvPid, message }) => {
      const to = accountOf(player.world, recvPid);
      if (!to || to === player) throw new Refusal(Codes.missing);
      const fits = type === PrivateLines.text ? message : type === PrivateLines.emoji && /^\d+$/.test(message);
      if (!fits || (type === PrivateLines.emoji && Number(message) >= EMOJI_COUNT)) throw new Refusal(Codes.malformed);
      pace(player);
      writeTo(player, to, type, message);
      countDeed(player, 'chat');
      if (to instanceof Neighbour) answerSoon(to, player);
      return { msg: message };
    }),
    /** Writes to everybody on the game server. */
    WAR_WORDCHAT: request({ type: id, id, message: line }, (player, { type, id, message }) => {
      const fits = [
        type === Lines.text && message,
        type === Lines.phrase && id >= 1 && id <= PHRASE_COUNT,
        type === Lines.emoji && id < EMOJI_COUNT,
      ];
      if (!fits.some(Boolean)) throw new Refusal(Codes.malformed);
      pace(player);
      sayToAll(player, type === Lines.text ? [type, 0, message] : [type, id]);
      countDeed(player, 'chat');
      return {};
    }),
    /** The last line of every conversation, with the partner's portrait. The newest comes last. */
    WAR_CHATCHAXUN: request({}, (player) => ({
      message: [...talksOf(player)].flatMap(([pid, { lines }]) => {
        const partner = accountOf(player.world, pid);
        const last = lines.at(-1)!;
        const isOwn = last.sendPid === player.pid;
        const { type, message } = isOwn ? { type: PrivateLines.text, message: ownLine(last) } : last;
        return partner ? [{ ...speaker(partner), type, message }] : [];
      }),
      wNum: unreadOf(player),
    })),
    /** The lines of a conversation, which counts as read now. The last line tells how many are unread in all others. */
    WAR_CHATCHAXUNFIVE: request({ chatUid: id }, (player, { chatUid }) => {
      const talk = talksOf(player).get(chatUid);
      if (!talk) return [];
      talk.unread = 0;
      const wNum = unreadOf(player);
      return talk.lines.map((said, k) => (wNum && k === talk.lines.length - 1 ? { ...said, wNum } : said));
    }),
  },
  /** Accounts that start far into the game have talked to friends before. */
  dress(player) {
    if (player instanceof Neighbour) return;
    const say = (from: Player, partner: Player, type: number, message: string) =>
      keepLine(player, partner.pid, { ...speaker(from), type, message });
    for (const [k, friend] of friendsOf(player).slice(0, 6).entries()) {
      say(player, friend, PrivateLines.text, '在吗？');
      say(friend, friend, PrivateLines.text, answers[k]);
      say(player, friend, PrivateLines.text, '晚上一起打首领？');
      if (k % 3) say(friend, friend, PrivateLines.text, answers[k + 1]);
      else say(friend, friend, PrivateLines.emoji, String(k));
    }
  },
  entered(player) {
    wake(player.zone);
    const { lines } = saved(player.zone);
    if (lines.length) player.push(WORLD, lines);
    const wNum = unreadOf(player);
    const missed = unreadTalks(player).flatMap(({ lines, unread }) => lines.slice(-unread));
    if (missed.length)
      player.push(
        PRIVATE,
        missed.map((said) => ({ ...said, wNum })),
      );
  },
} satisfies Feature;
