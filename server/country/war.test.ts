import { expect, test } from 'vitest';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { held } from '../core/goods';
import { phaseAt } from './warCalendar';

const HOUR = 3_600_000;
const STAGE = 5611;
const LETTERS = { won: 132, lost: 133, champion: 134, season: 135, seasonChampion: 136 };

test.each([
  ['2030-05-05 00:00', 1, 1],
  ['2030-05-07 18:59', 1, 1],
  ['2030-05-07 19:00', 1, 2],
  ['2030-05-07 20:00', 1, 3],
  ['2030-05-07 20:30', 1, 4],
  ['2030-05-08 00:00', 2, 1],
  ['2030-05-11 23:59', 3, 4],
])('at %s round %i has come to stage %i', (time, round, stage) => {
  expect(phaseAt(new Date(time).getTime())).toMatchObject({
    season: new Date('2030-05-05 00:00').getTime(),
    ...{ round, stage },
  });
});

interface Duel {
  atk: { pid: number; dmg: number; killNum: number };
  def: { pid: number; dmg: number; killNum: number };
  winPid: number;
  runTime: number;
  reportId: number;
}

test('a season by the clock: two players of different countries, one of whom fights', () => {
  const server = new BareServer();
  const { client: ann, player } = server.signIn('veteran1');
  const bob = new BareClient(server);
  bob.signIn('veteran2', 2);
  /** It is Wednesday noon. */
  const until = (day: number, hour: number) => {
    const at = new Date(2030, 4, day).getTime() + hour * HOUR;
    Object.assign(server.world, { now: () => at });
    server.world.tick();
  };
  const lettersOf = (client: BareClient): number[] =>
    client
      .request(2400)
      .map(({ emailTempletId }: { emailTempletId: number }) => emailTempletId)
      .filter((letter: number) => letter >= LETTERS.won && letter <= LETTERS.seasonChampion);

  const { season, round, countryInfos, teams } = ann.request(5600);
  expect([round, countryInfos.length, Object.keys(teams)]).toEqual([2, 4, ['1', '2']]);
  expect(teams[1][0]).toMatchObject({ winCountryId: expect.any(Number), mvpPid: expect.any(Number) });
  const early = ann.request(5603, { countryId: '1' }).length;

  ann.request(9000, { txt: 'addItem|[gold:-1:100]' });
  const gold = held(player, 'gold');
  const { seqNum } = ann.request(5601);
  expect(() => ann.request(5601)).toThrow('refused with 5');
  expect(() => bob.request(5602)).toThrow('refused with 5');
  expect(ann.request(5602).seqNum).not.toBe(seqNum);
  expect(gold - held(player, 'gold')).toBe(100);

  ann.take(0);
  until(2, 19);
  expect(ann.take(STAGE)).toEqual([{ stage: 2 }]);
  expect(() => bob.request(5601)).toThrow('refused with 100202');
  const members = ann.request(5603, { countryId: 1 });
  const numbers = members.map((one: { seqNum: number }) => one.seqNum);
  expect([members.length, new Set(numbers).size, early < 16]).toEqual([16, 16, true]);
  expect(numbers).toEqual(numbers.toSorted((a: number, b: number) => a - b));

  until(2, 20);
  const [own] = ann
    .request(5600)
    .teams[2].filter(({ atkCountryId, defCountryId }: Record<string, number>) =>
      [atkCountryId, defCountryId].includes(1),
    );
  expect(own.winCountryId).toBeUndefined();
  const { teamGroups: duels }: { teamGroups: Duel[] } = ann.request(5604, { teamId: String(own.teamId) });
  // Who wins stays and goes on counting; who loses is never seen again.
  for (const [k, { atk, def, winPid }] of duels.entries()) {
    const [winner, loser] = winPid === atk.pid ? [atk, def] : [def, atk];
    const next = duels[k + 1];
    if (next) expect([next.atk.pid, next.def.pid]).toContain(winner.pid);
    const later = duels.slice(k + 1).flatMap((duel) => [duel.atk, duel.def]);
    expect(later.map(({ pid }) => pid)).not.toContain(loser.pid);
    expect(winner.killNum).toBe(duels.slice(0, k + 1).filter((duel) => duel.winPid === winner.pid).length);
  }
  const report = ann.request(5605, { reportId: duels[0].reportId });
  expect(report.at(-1)).toEqual({ type: 3, result: Number(duels[0].winPid !== duels[0].atk.pid) });
  expect(() => ann.request(5605, { reportId: duels[0].reportId + 99 })).toThrow('refused with 5');

  until(2, 20.5);
  const decided = bob.request(5600).teams[2].find(({ teamId }: { teamId: number }) => teamId === own.teamId);
  const result = decided.winCountryId === 1 ? LETTERS.won : LETTERS.lost;
  expect(lettersOf(ann)).toEqual([LETTERS.champion, result]);
  expect(lettersOf(bob)).toHaveLength(1);

  until(4, 20.5);
  expect(lettersOf(ann).slice(0, 2)).toEqual([LETTERS.seasonChampion, LETTERS.season]);
  expect(lettersOf(bob)[0]).toBe(LETTERS.season);
  const damage = ann.request(5606).map(({ dmg }: { dmg: number }) => dmg);
  expect(damage).toHaveLength(50);
  expect(damage).toEqual(damage.toSorted((a: number, b: number) => b - a));
  until(5, 0);
  expect(ann.request(5600)).toMatchObject({ season: season + 1, round: 1 });
  expect(ann.request(5606)).toEqual([]);
});

test('the books know earlier seasons; three likes a day pay', () => {
  const server = new BareServer();
  const { client, player } = server.signIn('veteran1');
  const { halls } = client.request(5607);
  const mvps = halls.map(({ mvp }: { mvp: number }) => mvp);
  expect(mvps).toHaveLength(5);
  expect(mvps).toEqual(mvps.toSorted((a: number, b: number) => b - a));
  const peak = client.request(5609);
  expect([peak.length, peak.at(-1).id]).toEqual([5, 1]);

  const copper = held(player, 'copper');
  const [{ pid, like }] = halls;
  for (let k = 0; k < 3; k++) client.request(5608, { pid });
  expect(held(player, 'copper') - copper).toBe(60_000);
  expect(client.request(5607).halls[0].like).toBe(like + 3);
  expect(() => client.request(5608, { pid })).toThrow('refused with 100003');
  expect(() => client.request(5608, { pid: player.pid })).toThrow('refused with 5');
});
