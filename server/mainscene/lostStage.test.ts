import { expect, test } from 'vitest';
import { callingOf } from '../../src/player/hero/rules';
import { BareServer } from '../../test/bareServer';
import { grant } from '../core/goods';
import { lineUp, lineUpPower, rowOf } from '../player/heroes';

/** Brings a team that has come that far against stages that are ever harder, until it loses. */
function lose(account: string) {
  const { client, player } = new BareServer().signIn(account);
  for (let tries = 0; tries < 40; tries++) {
    const end = client.request('WAR_BOSS', { skipBattle: true });
    client.request('WAR_EXIT');
    if (end.result === 1) return { client, player, end };
  }
  throw new Error('never lost');
}

test.each(['day8', 'day14', 'day24', 'day33'])('%s wins with as much power as the defeat has asked for', (account) => {
  const { client, player, end } = lose(account);
  expect(end.enough).toBeGreaterThan(lineUpPower(player));
  // Elsewhere nothing is forgotten.
  expect(client.signIn(account)).toMatchObject({ enough: end.enough, lacking: end.lacking });
  const stage = player.dungeonId;
  for (let evenings = 0; lineUpPower(player) < end.enough && evenings < 100; evenings++) {
    grant(player, '[hero_exp:-1:400000];[copper:-1:4000000];[item:101:20];[item:104:200];[item:301:50]');
    client.request('TEAM_UP');
  }
  expect(client.request('WAR_BOSS', { skipBattle: true }).result).toBe(0);
  expect(player.dungeonId).toBe(stage + 1);
  expect(client.signIn(account)).toMatchObject({ enough: 0, lacking: 0 });
});

test('less is enough for a team whose stones for stars went where it gave way', () => {
  const { client, player, end } = lose('day14');
  const [fitting, other] = [true, false].map(
    (fits) => lineUp(player).find((hero) => (callingOf(rowOf(hero).hero_job) === end.lacking) === fits)!,
  );
  const enoughWith = (favourite: number) => {
    grant(player, '[item:102:200]');
    return client.request('TEAM_UP', { favourite }).enough;
  };
  expect(enoughWith(other.id)).toBe(end.enough);
  expect(enoughWith(fitting.id)).toBeLessThan(end.enough);
});
