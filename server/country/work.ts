import { Tuning } from '../../src/config/tuning';
import { JobState } from '../../src/country/rules';
import type { CountryWorkVo } from '../../src/country/tables';
import { HOUR, SECOND } from '../../src/engine/units';
import { id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, slice } from '../core/feature';
import { grantQuietly, pay, sendTotal } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { seeded } from '../core/seeded';
import { type Row, rows, tuned } from '../core/tables';
import { citizen, trades } from './country';

// Jobs for the country. A player can do one for each trade at a time. Jobs take hours and cost points, which are full
// again each morning.

const offers = rows<Row<typeof CountryWorkVo> & { id: number; reward: string }>('contry_work');
const SPAN_TIME = 2 * HOUR;
/** Most neighbours who work for one trade. There are fewer in the morning than in the evening. */
const MOST_WORKERS = 4;

const fullPoints = (): number => tuned(Tuning.workPoints);

const saved = slice('work', () => ({
  points: fullPoints(),
  /** Jobs by trade, from 1 on. */
  jobs: new Map<number, { workId: number; endSec: number }>(),
}));

export const pointsOf = (player: Player): number => saved(player).points;

const runs = (player: Player, { endSec }: { endSec: number }): boolean => endSec * SECOND > player.world.now();

export const jobsOf = (player: Player) =>
  Object.fromEntries(
    [...saved(player).jobs].map(([trade, job]) => [
      trade,
      { ...job, state: runs(player, job) ? JobState.runs : JobState.done, reward: offers.find(job.workId)!.reward },
    ]),
  );

/** How many people work for each trade now. */
export function workersOf(player: Player): Record<`${(typeof trades)[number]}Work`, number> {
  const { world, zone } = player;
  const span = Math.floor(world.now() / SPAN_TIME);
  const part = (world.now() - world.today()) / (12 * SPAN_TIME);
  const workers = trades.map((trade, k) => {
    const chance = seeded(zone.id * 1_000_003 + span * trades.length + k)();
    const neighbours = Math.floor(chance * (MOST_WORKERS + 1) * Math.min(1, 0.4 + part));
    const players = [...zone.players.values()].filter((player) => {
      const job = saved(player).jobs.get(k + 1);
      return job && runs(player, job);
    });
    return [`${trade}Work`, neighbours + players.length];
  });
  return Object.fromEntries(workers) as ReturnType<typeof workersOf>;
}

export const countryWorkFeature = {
  requests: {
    /** Begins a job. If another one is under way, it also costs gold. */
    WAR_COUNTRY_WORK: citizen({ workType: id, param: id }, (player, { workType, param }) => {
      const { jobs } = saved(player);
      const offer = offers.find(param);
      if (!offer || offer.type !== workType || jobs.has(workType)) throw new Refusal(Codes.missing);
      const isBusy = [...jobs.values()].some((job) => runs(player, job));
      pay(player, isBusy ? `${offer.work};${offer.special_cost}` : offer.work);
      jobs.set(workType, { workId: param, endSec: Math.ceil(player.world.now() / SECOND) + offer.time });
      countDeed(player, 'country');
    }),

    /** Ends a job. It only pays if it is finished. */
    WAR_COUNTRY_WORKREWARD: citizen({ workType: id, param: id }, (player, { workType, param }) => {
      const { jobs } = saved(player);
      const job = jobs.get(workType);
      if (!job || job.workId !== param) throw new Refusal(Codes.missing);
      jobs.delete(workType);
      return runs(player, job) ? '' : grantQuietly(player, offers.find(param)!.reward);
    }),
  },
  goods: {
    work: {
      shortage: Codes.noWorkPoints,
      held: pointsOf,
      add(player, _id, count) {
        saved(player).points += count;
        // The client changes its total by itself when it hears of a new job or a purchase. So the server's total has to
        // arrive after the reply.
        const { isQuiet } = player;
        player.world.afterReply(() =>
          sendTotal(player, { type: 'work', number: saved(player).points, ...(isQuiet && { show: 1 }) }),
        );
      },
    },
  },
  newDay(player) {
    // Points that the player has bought stay.
    saved(player).points = Math.max(saved(player).points, fullPoints());
  },
} satisfies Feature;
