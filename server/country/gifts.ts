import { Conditions } from '../../src/config/conditions';
import { Shops } from '../../src/config/shops';
import type { CountryMainVo } from '../../src/country/tables';
import { id } from '../core/body';
import { type Feature, slice } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { citizen, commonGoods, countryInfo, countryLevel, standingOf } from './country';
import { giftsTaken } from './donations';
import { happeningsOf } from './happenings';
import { honourOf, honourRanking } from './honour';
import { jobsOf, pointsOf, workersOf } from './work';

// Gifts of the country for its people: one each day, and one for each of the country's levels.

const levels = rows<Row<typeof CountryMainVo>>('contry');

const saved = slice('country', ({ past, zone }: Player) => ({
  /**
   * Levels of the country whose reward the player has taken. Accounts that start far into the game have taken all but
   * the last.
   */
  levels: past ? levels.all.map(({ id }) => id).filter((lv) => lv > 1 && lv < countryLevel(zone)) : [],
  /** Whether today's gift was taken. */
  hasSigned: false,
}));

export const countryGiftsFeature = {
  requests: {
    /** Everything that the map shows. */
    WAR_COUNTRY_MAIN: citizen({}, (player) => {
      const { today, total } = honourOf(player);
      const { levels, hasSigned } = saved(player);
      return {
        honourToday: today,
        totalHonour: total,
        work: pointsOf(player),
        dayAward: Number(hasSigned),
        contributeRewarded: giftsTaken(player),
        countryLvRewarded: levels,
        eventInfoDtoList: happeningsOf(player),
        playerWorkMap: jobsOf(player),
        countryInfo: { ...countryInfo(player.zone), honorFirst: honourRanking(player.zone)[0]?.pid ?? 0 },
        ...workersOf(player),
      };
    }),

    WAR_COUNTRY_LVREWARD: citizen({}, (player) => ({
      ...standingOf(player.zone, 'contry_exp'),
      countryLvRewarded: saved(player).levels,
    })),

    /** Claims the reward for one of the country's levels. */
    WAR_COUNTRY_LINGQUREWARD: citizen({ lv: id }, (player, { lv }) => {
      const taken = saved(player).levels;
      // The country begins at level 1, which has no reward.
      if (lv <= 1 || lv > countryLevel(player.zone)) throw new Refusal(Codes.missing);
      if (taken.includes(lv)) throw new Refusal(Codes.claimed);
      grantQuietly(player, levels.find(lv)!.contry_reward);
      taken.push(lv);
    }),

    /** Claims today's gift. */
    WAR_COUNTRY_QIANDAORW: citizen({}, (player) => {
      if (saved(player).hasSigned) throw new Refusal(Codes.claimed);
      saved(player).hasSigned = true;
      return grantQuietly(player, levels.find(countryLevel(player.zone))!.sign_reward);
    }),
  },
  goods: commonGoods,
  reached: { [Conditions.countryLevel]: ({ zone }) => countryLevel(zone) },
  shops: {
    [Shops.country]: {
      sells: ({ zone }, { group = 0 }) => group <= countryLevel(zone),
      refusal: 100500 /* 国家等级还不够 */,
    },
  },
  newDay(player) {
    saved(player).hasSigned = false;
  },
} satisfies Feature;
