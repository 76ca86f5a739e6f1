import type { YearShouChangeEvent1 } from '../../src/activity/festival/YearShouEvents';
import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Boards } from '../../src/config/boards';
import { Chests } from '../../src/config/chests';
import { Halls } from '../../src/config/halls';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { MINUTE } from '../../src/engine/units';
import { id, oneOf } from '../core/body';
import { countDeed } from '../core/deeds';
import { type EventRecord, type Feature, type HallRules, request } from '../core/feature';
import { grantQuietly, pay } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { neighbours } from '../people/neighbours';
import { running } from './events';
import { firstDeeds } from './firstDeeds';
import { prizeOf, score, standings } from './standings';

// The New Year beast. Each player drives off a beast of their own, and after it the next one.

/** Crackers that the first deed of each kind brings on a day, and how many beasts those of a day drive off, at least. */
const CRACKERS = some({ hd_paozhang1: 4, hd_paozhang2: 1 });
const BEASTS_A_DAY = 2;
/** Now and then a cracker does more damage than usual. */
const GREAT_HIT = { chance: 0.1, factor: 2.5 };
/** The figures of the beasts, in the order in which they come. */
const figures = ['nian1_l', 'nian2_l', 'nian3_l'];

/** The gift for a beast that was driven off. It grows with the stage that the player has reached. */
const giftFor = ({ dungeonId }: Player): string =>
  some({ copper: 30_000 + 500 * dungeonId, advancePill: 2 + Math.floor(dungeonId / 150) });

const boxes = rows<Row<typeof TaskBoxVo>>('task_box');

/** Push: somebody has driven a beast off. */
const NEWS: Push<YearShouChangeEvent1> = 6030;
const NEWS_INTERVAL = MINUTE;

interface Hunt {
  hp: number;
  /** `sl` is the damage so far, `sk` the beasts driven off, `ll` the chests opened. */
  sl: number;
  sk: number;
  ll: number[];
  done: string[];
  newsAt: number;
}
type BeastRecord = EventRecord & Hunt;

const pace = (place: number, gone: number): number => (15_000 * 7 * gone) / place ** 0.25;
const placeOf = (player: Player, record: EventRecord): number =>
  standings(player, record, Boards.yearBeast, pace).find(({ pid }) => pid === player.pid)?.rank ?? 0;

const dueBoxes = ({ sk, ll }: BeastRecord) =>
  boxes.all.filter(({ id, type, value = 0 }) => type === Chests.yearBeast && value <= sk && !ll.includes(id));

const rules: HallRules<Hunt> = {
  ...firstDeeds(CRACKERS),
  played(player, record, evenings) {
    record.sk = evenings * BEASTS_A_DAY;
    record.sl = record.sk * tuned(Tuning.yearBeastHealth);
    record.ll = dueBoxes(record).map(({ id }) => id);
    // The player has saved the fireworks of a chest.
    if (record.ll.length) grantQuietly(player, some({ hd_paozhang3: 1 }));
    score(player, record, record.sl);
  },
  begin: () => ({ hp: tuned(Tuning.yearBeastHealth), sl: 0, sk: 0, ll: [], done: [], newsAt: 0 }),
  due: (player, record) =>
    [...dueBoxes(record).map(({ reward }) => reward), prizeOf(Boards.yearBeast, placeOf(player, record))]
      .filter(Boolean)
      .join(';'),
};

const hunt = (player: Player): BeastRecord => running<Hunt>(player, Halls.yearBeast);
const stateOf = ({ hp, sl, sk, ll }: BeastRecord) => ({ hp, sl, sk, ll, mo: figures[sk % figures.length] });

export const yearBeastFeature = {
  halls: { [Halls.yearBeast]: rules },
  requests: {
    WAR_YEARSHOUCHAX: request({}, (player) => {
      const record = hunt(player);
      const now = player.world.now();
      if (now > record.newsAt) {
        record.newsAt = now + NEWS_INTERVAL;
        player.push(NEWS, [player.world.pick(neighbours(player.zone).slice(0, 100)).name, 'copper']);
      }
      return stateOf(record);
    }),
    WAR_YEARSHOUPAOZH: request({ type: oneOf(1, 2, 3) }, (player, { type }) => {
      const record = hunt(player);
      pay(player, `[hd_paozhang${type}:-1:1]`);
      countDeed(player, 'contest');
      const isGreat = player.world.random() < GREAT_HIT.chance;
      const msk = tuned(Tuning.crackerDamage[type - 1]) * (isGreat ? GREAT_HIT.factor : 1);
      record.sl += msk;
      record.hp -= msk;
      score(player, record, record.sl);
      if (record.hp > 0) return { ...stateOf(record), msk };
      record.sk++;
      record.hp = tuned(Tuning.yearBeastHealth);
      return { ...stateOf(record), msk, rw: grantQuietly(player, giftFor(player)) };
    }),
    WAR_YEARSHOUPAIH: request({}, (player) => {
      const all = standings(player, hunt(player), Boards.yearBeast, pace);
      const rank = all.map(({ value, ...one }) => ({ ...one, score: value }));
      return { rank, my: rank.find(({ pid }) => pid === player.pid) ?? {} };
    }),
    /** Opens a chest. */
    WAR_YEARSHOUJISHA: request({ id }, (player, { id }) => {
      const record = hunt(player);
      const box = dueBoxes(record).find((box) => box.id === id);
      if (!box) throw new Refusal(Codes.missing);
      record.ll.push(id);
      grantQuietly(player, box.reward);
      return stateOf(record);
    }),
  },
} satisfies Feature;
