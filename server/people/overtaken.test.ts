/*
 * Signs one account in three times, twice on one day and once on the next, and reads the news that
 * it gets each time.
 */
import { expect, test } from 'vitest';
import { newsLines } from '../../content/tables/wf_log_news';
import { DAY, SECOND } from '../../src/engine/units';
import { BareClient } from '../../test/bareClient';
import { BareServer } from '../../test/bareServer';
import { lineUpPower } from '../player/heroes';
import { neighbours } from './neighbours';

/** A game server that has been open for two weeks. */
const ZONE = 8;

test('a returning player is told once a day who has overtaken them, and how much power is missing', () => {
  const server = new BareServer();
  const client = new BareClient(server);
  const told = (): string[] => {
    client.signIn('day14', ZONE);
    // Longer than the 12 seconds for which the message is held back after the login.
    server.pass(15 * SECOND);
    const news: { id?: number; params: string }[] = client.take('LiaoTianXTEvent').flat();
    return news.filter(({ id }) => id === newsLines.overtaken).map(({ params }) => params);
  };
  const [words] = told();
  const player = server.world.zones[ZONE - 1].players.get('day14')!;
  const rival = neighbours(player.zone).find(({ name }) => words.includes(name))!;
  expect(rival.power).toBeGreaterThan(lineUpPower(player));
  // Being level isn't enough: against a rival of 5000, a player of 4800 is told 201.
  expect(words).toContain(String(rival.power - lineUpPower(player) + 1));
  expect(told()).toEqual([]);
  server.skipTo(server.world.now() + DAY);
  expect(told()).toHaveLength(1);
});
