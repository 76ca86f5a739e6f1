import { ENVELOPE_DAYS } from '../../src/activity/packs/rules';
import { numbersIn } from '../../src/config/formats/entries';
import { Halls } from '../../src/config/halls';
import { Tuning } from '../../src/config/tuning';
import { type Feature, type HallRules, request } from '../core/feature';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned, tunedText } from '../core/tables';
import { neighbours } from '../people/neighbours';
import { dayOfEvent, running } from './events';

// Red envelopes hold money for signing in, which is paid out in three stages, and a little more on days with a victory.
// All amounts are in cents. No channel pays out any money here.

const MOST_NAMES = 12;

const names = ({ zone }: Player): string[] =>
  neighbours(zone)
    .slice(0, MOST_NAMES)
    .map(({ name }) => name);

interface Week {
  signed: number[];
  /** 1 for each stage whose money is paid out. */
  paid: Record<number, number>;
  money: number;
}
const week: HallRules<Week> = { begin: () => ({ signed: [], paid: {}, money: 0 }) };

/**
 * `won` are the days on which the player has won a campaign stage, `taken` is the last day whose envelope was opened.
 */
interface Daily {
  won: number[];
  taken: number;
}
const daily: HallRules<Daily> = {
  begin: () => ({ won: [], taken: 0 }),
  countDeed(player, record, deed) {
    const day = dayOfEvent(player, record);
    if (deed === 'stage' && !record.won.includes(day)) record.won.push(day);
    return false;
  },
};

export const envelopesFeature = {
  halls: {
    [Halls.envelopes]: week,
    [Halls.dailyEnvelopes]: daily,
  },
  requests: {
    WAR_HEMLAHBHD: request({}, (player) => {
      const record = running<Week>(player, Halls.envelopes);
      const { signed, paid, money } = record;
      return { si: signed, ss: paid, num: money, names: names(player), day: dayOfEvent(player, record) };
    }),
    /** Signs in for today. */
    WAR_HEMLAHBQD: request({}, (player) => {
      const record = running<Week>(player, Halls.envelopes);
      const day = dayOfEvent(player, record);
      if (day > ENVELOPE_DAYS || record.signed.includes(day)) throw new Refusal(Codes.missing);
      record.signed.push(day);
      record.money += tuned(Tuning.envelopeSigning[day - 1]);
    }),
    /** Pays out the stage that the signed days have reached, and earlier stages that weren't paid out yet. */
    WAR_HEMLAHBTX: request({}, (player) => {
      const record = running<Week>(player, Halls.envelopes);
      const { signed, paid, money } = record;
      const stage = numbersIn(tunedText(Tuning.envelopeDays)).findIndex((last) => signed.length <= last);
      const open = Tuning.envelopeMoney.flatMap((id, k) =>
        k <= stage && !paid[k + 1] ? { stage: k + 1, sum: tuned(id) } : [],
      );
      const sum = open.reduce((all, one) => all + one.sum, 0);
      if (
        stage < 0 ||
        paid[stage + 1] ||
        money < sum ||
        player.dungeonId < numbersIn(tunedText(Tuning.envelopeGoals))[stage]
      ) {
        throw new Refusal(Codes.missing);
      }
      for (const goal of open) paid[goal.stage] = 1;
      record.money -= sum;
      return { ss: paid, rmb: sum };
    }),
    WAR_HEMLAFLHD: request({}, (player) => {
      const record = running<Daily>(player, Halls.dailyEnvelopes);
      const day = dayOfEvent(player, record);
      return { is: record.won, names: names(player), day, ss: record.taken === day ? 1 : 0 };
    }),
    WAR_HEMLAFLTX: request({}, (player) => {
      const record = running<Daily>(player, Halls.dailyEnvelopes);
      const day = dayOfEvent(player, record);
      if (!record.won.includes(day) || record.taken === day) throw new Refusal(Codes.missing);
      record.taken = day;
    }),
  },
} satisfies Feature;
