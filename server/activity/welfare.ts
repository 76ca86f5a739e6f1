import { letters } from '../../content/tables/email';
import { CYCLE, SETS } from '../../src/activity/welfare/rules';
import type { EveryDayRewardVo, EveryDayVo, LevelRewardVo } from '../../src/activity/welfare/tables';
import { Functions } from '../../src/config/functions';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { id, textUpTo } from '../core/body';
import { LEEWAY } from '../core/clock';
import { daysBetween, midnight } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { goodsOf } from '../shop/sales';
import { sendLetter } from '../social/email';
import { GIFT_CODE } from '../social/notice';

// Gifts for coming back: a calendar of thirty days, the first week, every fifth level, and a code that stands in the
// notice.

const days = rows<Row<typeof EveryDayVo>>('hd_everyday_signin');
const chests = rows<Row<typeof EveryDayRewardVo>>('hd_everyday_accumulate');
const levels = rows<Row<typeof LevelRewardVo>>('hd_levelreward');
const welcome = goodsOf(Halls.firstDays);

const CODE_REWARD = some({ gold: 188, highToken: 2, copper: 50_000 });
const Refusals = { wrongCode: 100250 /* 没有这个礼包码 */, usedCode: 100391 /* 这个礼包码已经用… */ } as const;

/** Days that a veteran has signed in the calendar. The fifth of eleven days is missed, and a chest can be claimed. */
const played = new Set([1, 2, 3, 4, 6, 7, 8, 9, 10, 11].map((day) => CYCLE + day));

const savedCalendar = slice('welfare.calendar', (player: Player) => {
  const { past, world } = player;
  const since = midnight(player.createdAt);
  const newcomer = {
    /** The midnight with which the calendar begins. */
    since,
    cycle: 0,
    signed: new Set<number>(),
    claimed: new Set<number>(),
  };
  if (!past) return newcomer;
  const before = player.age - 1;
  if (!before)
    return { ...newcomer, since: midnight(world.now(), -11), signed: new Set(played), claimed: new Set([1]) };
  const signed = new Set(days.all.filter(({ id }) => id > CYCLE && id <= CYCLE + before).map(({ id }) => id));
  return { ...newcomer, signed, claimed: new Set(chests.all.filter(({ day }) => day <= before).map(({ id }) => id)) };
});

/** The calendar as it is today. It starts again every thirty days, with another set of gifts. */
function calendarOf(player: Player) {
  const record = savedCalendar(player);
  const day = daysBetween(record.since, player.world.now());
  const cycle = Math.floor(day / CYCLE);
  if (cycle !== record.cycle) {
    const left = chests.all.filter(({ id, day }) => day <= record.signed.size && !record.claimed.has(id));
    if (left.length) sendLetter(player, letters.unclaimed, left.map(({ reward }) => reward).join(';'));
    assign(record, { cycle, signed: new Set(), claimed: new Set() });
  }
  return { record, today: (day % CYCLE) + 1, set: (cycle % SETS) + 1 };
}

/** Accounts that start far into the game have claimed all gifts for levels except the last three. */
const savedLevelGifts = slice('welfare.levelGifts', (player: Player) => ({
  claimed: new Set(
    levels.all
      .filter(({ level }, k) => player.past && level <= player.level && k < levels.all.length - 3)
      .map(({ id }) => id),
  ),
}));

const savedFirstWeek = slice('welfare.firstWeek', (player: Player) => {
  const before = player.past ? player.age - 1 || welcome.length : 0;
  return {
    /** Number of days on which the player was online. */
    days: before + 1,
    claimed: new Set(welcome.slice(0, before).map(({ id }) => id)),
  };
});

const savedCodes = slice('welfare.codes', () => ({ isUsed: false }));

export const welfareFeature = {
  requests: {
    WAR_SIGNREWARDCHAXUN: request({}, (player) => {
      const { record, today, set } = calendarOf(player);
      return { signDay: today, signType: set, signSet: [...record.signed], signReward: [...record.claimed] };
    }),
    /** Signs a day of the calendar, by its row. A day that was missed costs gold. */
    WAR_SIGNREWARDDAY: request({ signDay: id }, (player, { signDay }) => {
      requireOpen(player, Functions.signIn);
      const { record, today, set } = calendarOf(player);
      const row = days.find(signDay);
      const day = signDay - set * CYCLE;
      if (row?.type !== set || day > today || record.signed.has(signDay)) throw new Refusal(Codes.missing);
      // A request that was sent before midnight and arrives just after it is still free.
      const now = player.world.now();
      const isLate = day === today - 1 && midnight(now - LEEWAY) < midnight(now);
      if (day < today && !isLate) pay(player, some({ gold: tuned(Tuning.missedDay) }));
      record.signed.add(signDay);
      grantQuietly(player, row.reward, row.vip && player.vip >= row.vip ? 2 : 1);
    }),
    /** Opens a chest for a number of signed days. */
    WAR_SIGNREWARD: request({ signRewardId: id }, (player, { signRewardId }) => {
      const { record } = calendarOf(player);
      const chest = chests.find(signRewardId);
      if (!chest || chest.day > record.signed.size || record.claimed.has(signRewardId))
        throw new Refusal(Codes.missing);
      record.claimed.add(signRewardId);
      grantQuietly(player, chest.reward);
    }),

    WAR_WELFARELEVEL: request({}, (player) => ({ lv: player.level, lvRewarded: [...savedLevelGifts(player).claimed] })),
    /** Claims the gift of a level. */
    WAR_WELFARELEVELCHAXUN: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.levelGifts);
      const { claimed } = savedLevelGifts(player);
      const row = levels.find(id);
      if (!row || row.level > player.level || claimed.has(id)) throw new Refusal(Codes.missing);
      claimed.add(id);
      grantQuietly(player, row.reward);
    }),

    /** The gifts of the first seven days. */
    WAR_DEMGLULIBAO: request({}, (player) => {
      const { days, claimed } = savedFirstWeek(player);
      return { signDays: days, signGiftUpdateTime: midnight(player.world.now(), 1), signGiftReward: [...claimed] };
    }),
    WAR_DEMGLULIBAOLQ: request({ id }, (player, { id }) => {
      requireOpen(player, Functions.welfare);
      const { days, claimed } = savedFirstWeek(player);
      const day = welcome.findIndex((gift) => gift.id === id);
      if (day < 0 || day >= days || claimed.has(id)) throw new Refusal(Codes.missing);
      claimed.add(id);
      grantQuietly(player, welcome[day].reward);
    }),

    /** Exchanges a code for a gift. The client shows it by itself. */
    EXCHALLEGE_TAKE: request({ code: textUpTo(100) }, (player, { code }) => {
      requireOpen(player, Functions.giftCodes);
      if (code.trim().toUpperCase() !== GIFT_CODE) throw new Refusal(Refusals.wrongCode);
      if (savedCodes(player).isUsed) throw new Refusal(Refusals.usedCode);
      savedCodes(player).isUsed = true;
      return grantQuietly(player, CODE_REWARD);
    }),
  },
  newDay(player) {
    savedFirstWeek(player).days++;
  },
} satisfies Feature;
