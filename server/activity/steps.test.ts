import { expect, test } from 'vitest';
import { yearBeastAfter } from '../../src/activity/festival/rules';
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
function play(hall: number, days: number, use: (visit: ReturnType<typeof start>) => void, tasks?: number) {
  const visit = start(hall, tasks);
  const { server, client, player } = visit;
  const pass = (hours: number) => {
    server.skipTo(server.world.now() + hours * HOUR);
    client.request('WAR_TIME');
  };
  // Events that last longer than the week of the tester's console are begun by the calendar.
  while (dayOfEvent(player, recordOf(player, hall)!) > 1) pass(24);
  for (let day = 1; day <= days; day++) {
    if (day > 1) pass(23);
    doUsualDeeds(player);
    pass(1);
    use(visit);
  }
  return { ...visit, record: recordOf<{ num: number; sk: number }>(player, hall)! };
}

function start(hall: number, tasks = 0) {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  if (hall !== Halls.chestRoad) eventsFeature.console.event(player, `${hall}+${tasks}`);
  return { server, client, player };
}

const [TASKS, ERRANDS] = [Halls.festivalTasks, Halls.festivalErrands];
const claims: Record<number, [look: RequestName, claim: RequestName]> = {
  [TASKS]: ['WAR_JIERITASK', 'WAR_JIERITASKREWARD'],
  [ERRANDS]: ['WAR_JIERITASKTWO', 'WAR_JIERITASKRWTWO'],
};

/** `days` is the shortest time that the calendar gives each event. */
test.each<[name: string, hall: number, days: number, draw: RequestName, tasks?: number]>([
  ['lucky boxes', Halls.luckyBoxes, 7, 'HUODONG2_DRAW'],
  ['lucky wheel', Halls.luckyWheel, 4, 'RIBENZHUANPAN_DRAW'],
  ['New Year', Halls.newYearWheel, 4, 'WAR_ZHUANPANONE', TASKS],
  ['lanterns', Halls.lanternWheel, 7, 'WAR_ZHUANPANTWO', ERRANDS],
  ['flowers', Halls.flowerWheel, 4, 'WAR_ZHUANPANTHERE', ERRANDS],
  ['full moon', Halls.moonWheel, 4, 'WAR_ZHUANPANFOUR', TASKS],
  ['spring', Halls.springWheel, 7, 'WAR_RBZHUANPANONE'],
  ['summer', Halls.summerWheel, 7, 'WAR_RBZHUANPANTWO'],
  ['autumn', Halls.autumnWheel, 7, 'WAR_RBZHUANPANTHERE'],
  ['winter', Halls.winterWheel, 7, 'WAR_RBZHUANPANFOUR'],
])(
  '%s: a player who comes every evening has all promised draws, and reaches four of five steps',
  (_, hall, days, draw, tasks) => {
    const promised = new Set<number>();
    const { player, record } = play(
      hall,
      days,
      ({ client, player }) => {
        if (tasks) {
          const [look, claim] = claims[tasks];
          for (const id of client.request(look).ids) client.request(claim, { id });
        }
        while (recordOf<{ cnt: number }>(player, hall)!.cnt) client.request(draw, { shopId: hall, type: 1 });
        const { useCnt = 0, toCome = 0 } = recordOf(player, hall)!;
        promised.add(useCnt + toCome);
      },
      tasks,
    );
    expect(dayOfEvent(player, record)).toBe(days);
    expect(stepsReached(record)).toHaveLength(4);
    expect(promised.size).toBe(1);
  },
);

test('a player who comes every evening and pays nothing reaches all steps of the recruiting event but the last', () => {
  const { record } = play(Halls.recruiting, 7, () => {});
  const steps = goodsOf(Halls.recruiting);
  expect(steps.filter(({ condition }) => condition > record.num).length).toBeLessThanOrEqual(1);
});

const boxes = rows<Row<typeof TaskBoxVo>>('task_box').all;
const opened = (type: number, value: number): number =>
  boxes.filter((box) => box.type === type && box.value! <= value).length;

test('a player who throws at each beast what it fears opens the last chest an evening earlier', () => {
  const chests = boxes.filter(({ type }) => type === Chests.newYearBeast);
  const drivenOff = (aims: boolean) =>
    play(Halls.yearBeast, 3, ({ client, player }) => {
      for (;;) {
        const { sk, ll } = client.request('WAR_YEARSHOUCHAX');
        for (const { id, value = 0 } of chests)
          if (value <= sk && !ll.includes(id)) client.request('WAR_YEARSHOUJISHA', { id });
        const kinds = [...(aims ? [yearBeastAfter(sk).fears] : []), 1, 2, 3];
        const type = kinds.find((kind) => held(player, `hd_paozhang${kind}`));
        if (!type) return;
        client.request('WAR_YEARSHOUPAOZH', { type });
      }
    }).record.sk;
  const last = chests.at(-1)!.value!;
  expect(drivenOff(true)).toBeGreaterThanOrEqual(last);
  expect(drivenOff(false)).toBeLessThan(last);
});

test('a player who comes every evening opens three chests of the New Year beast, and fifteen for activity', () => {
  const { record } = play(Halls.yearBeast, 7, ({ client, player }) => {
    for (const type of [1, 2, 3])
      while (held(player, `hd_paozhang${type}`)) client.request('WAR_YEARSHOUPAOZH', { type });
  });
  expect(opened(Chests.newYearBeast, record.sk)).toBeGreaterThanOrEqual(3);
  const { player } = play(Halls.chestRoad, 14, () => {});
  expect(opened(Chests.activity, held(player, 'active'))).toBeGreaterThanOrEqual(15);
});
