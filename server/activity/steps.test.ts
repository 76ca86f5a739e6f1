/*
 * Simulates a player who comes every evening on a bare server and checks how far the rewards of
 * several events get. Each test calls `play`, which signs in through `start`, waits for the
 * event's first day, then repeats the usual deeds and a callback that spends what is free. The
 * record or player it returns is then compared with the steps or chests in the tables.
 */
import { expect, test } from 'vitest';
import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Chests } from '../../src/config/chests';
import { Halls } from '../../src/config/halls';
import type { RequestName } from '../../src/core/net/RmList';
import { HOUR } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { doUsualDeeds } from '../../test/usualDeeds';
import { held } from '../core/goods';
import { type Row, rows } from '../core/tables';
import { goodsOf } from '../shop/sales';
import { dayOfEvent, eventsFeature, recordOf, stepsReached } from './events';

/** Plays on the first `days` evenings of an event, and uses everything that is free there. */
function play(hall: number, days: number, use: (visit: ReturnType<typeof start>) => void) {
  const visit = start(hall);
  const { server, client, player } = visit;
  const pass = (hours: number) => {
    server.skipTo(server.world.now() + hours * HOUR);
    client.request('WAR_TIME');
  };
  // Events that last longer than the week of the tester's console are begun by the calendar.
  while (dayOfEvent(player, recordOf(player, hall)!) > 1) pass(24);
  for (let day = 1; day <= days; day++) {
    // Each evening after the first begins 23 hours after the last one ended, and the hour after
    // the deeds completes the day. Seven evenings thus take 1 + 6 * 24 = 145 hours.
    if (day > 1) pass(23);
    doUsualDeeds(player);
    pass(1);
    use(visit);
  }
  // Read after the last evening, so the event must still have a record by then.
  return { ...visit, record: recordOf<{ num: number; sk: number }>(player, hall)! };
}

function start(hall: number) {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  // The chest road isn't begun here, so `play` depends on the calendar having given it a record at
  // sign-in.
  if (hall !== Halls.chestRoad) eventsFeature.console.event(player, String(hall));
  return { server, client, player };
}

/** `days` is the shortest time that the calendar gives each event. */
test.each<[name: string, hall: number, days: number, draw: RequestName]>([
  ['lucky boxes', Halls.luckyBoxes, 7, 'HUODONG2_DRAW'],
  ['lucky wheel', Halls.luckyWheel, 4, 'RIBENZHUANPAN_DRAW'],
])('%s: a player who comes every evening reaches four of five steps', (_, hall, days, draw) => {
  const { player, record } = play(hall, days, ({ client, player }) => {
    // Ends only if each draw lowers `cnt`, which is read afresh every time.
    while (recordOf<{ cnt: number }>(player, hall)!.cnt) client.request(draw, { shopId: hall, type: 1 });
  });
  expect(dayOfEvent(player, record)).toBe(days);
  expect(stepsReached(record)).toHaveLength(4);
});

test('a player who comes every evening and pays nothing reaches all steps of the recruiting event but the last', () => {
  const { record } = play(Halls.recruiting, 7, () => {});
  const steps = goodsOf(Halls.recruiting);
  // A row without a condition counts as reached, since comparing undefined gives false.
  expect(steps.filter(({ condition }) => condition > record.num).length).toBeLessThanOrEqual(1);
});

const boxes = rows<Row<typeof TaskBoxVo>>('task_box').all;
/**
 * Boxes are thresholds of a running total, so nothing is subtracted for those already opened.
 */
const opened = (type: number, value: number): number =>
  boxes.filter((box) => box.type === type && box.value! <= value).length;

test('a player who comes every evening opens three chests of the New Year beast, and fifteen for activity', () => {
  const { record } = play(Halls.yearBeast, 7, ({ client, player }) => {
    for (const type of [1, 2, 3])
      while (held(player, `hd_paozhang${type}`)) client.request('WAR_YEARSHOUPAOZH', { type });
  });
  expect(opened(Chests.yearBeast, record.sk)).toBeGreaterThanOrEqual(3);
  // Runs on a new server, so nothing carries over from the beast's week.
  const { player } = play(Halls.chestRoad, 14, () => {});
  expect(opened(Chests.activity, held(player, 'active'))).toBeGreaterThanOrEqual(15);
});
