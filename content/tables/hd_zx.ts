/*
 * Turns the steps of online time into rows, numbered in order.
 */
import type { HDZaiXianVo } from '../../src/activity/online/tables';
import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { Table } from '../data/tables';

/** Rewards for minutes in the game on a day. */
const steps: [minutes: number, reward: string][] = [
  [5, some({ copper: 20000, trainingPill: 10 })],
  [15, some({ gold: 20, refiningStone: 20 })],
  [30, some({ gold: 30, normalToken: 2 })],
  [60, some({ gold: 50, advancePill: 5 })],
  [120, some({ gold: 80, highToken: 1 })],
];

/**
 * The minutes rise from step to step, and so ids and times rise together. A step put in between
 * shifts the ids of all later ones.
 */
const rows: RowOf<typeof HDZaiXianVo>[] = steps.map(([time, reward], k) => ({ id: k + 1, time, reward }));

export default { table: 'hd_zx', part: 4, rows } satisfies Table;
