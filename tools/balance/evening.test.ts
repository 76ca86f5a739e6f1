import { expect, test } from 'vitest';
import { type Deed, deeds } from '../../content/tables/deeds';
import { did } from '../../server/core/deeds';
import { isOpen } from '../../server/core/gates';
import { rows } from '../../server/core/tables';
import { lineUpPower } from '../../server/player/heroes';
import type { RequestName } from '../../src/core/net/RmList';
import { BareServer } from '../../test/bareServer';

const tasks = rows<{ id: number; type: number; target: number; value: number; function_id: number }>('task_daily');
const DAILY = 1;
const BOARDS = [1, 2, 3, 4, 5, 6];
const PLACES = 12;
/** Days of the calendar in a row of months. */
const MONTH = 30;

/**
 * By how much a player grows on the evening of that day, who claims what has come, does the day's tasks, of which only
 * the prizes count, and raises the whole team.
 */
function evening(day: number): number {
  const { client, player } = new BareServer().signIn(`day${day}`);
  const before = lineUpPower(player);
  // What isn't open yet, or has brought all, is refused.
  const claim = (name: RequestName, body: object = {}) => {
    try {
      return client.request(name, body);
    } catch {
      return undefined;
    }
  };
  for (const name of ['GUAJI_RWLQ', 'GUAJI_RWKSLQ', 'OFFICE_DRAW', 'WAR_COUNTRY_QIANDAORW'] as const) claim(name);
  claim('WAR_STAGEMEIRI', { rewardType: 1 });
  const { signDay, signType } = client.request('WAR_SIGNREWARDCHAXUN');
  claim('WAR_SIGNREWARDDAY', { signDay: signDay + signType * MONTH });
  for (const type of BOARDS) claim('WAR_RANKLEVEL', { type });
  for (const { id, type, target, value, function_id } of tasks.all) {
    if (type !== DAILY || !isOpen(player, function_id)) continue;
    const [deed] = Object.entries(deeds).find(([, its]) => its === target)!;
    did(player, deed as Deed, value);
    claim('TASK_TAKE', { taskId: id, type: DAILY });
  }
  for (let lv = 1; lv <= PLACES; lv++) claim('TASK_TAKE_HUOYUEDU', { lv });
  client.request('TEAM_UP');
  return lineUpPower(player) / before - 1;
}

// Steps of single heroes come in lumps: three evenings tell more than one.
test.each([
  [7, 0.06],
  [14, 0.05],
  [30, 0.04],
])('an evening around day %i is felt', (day, least) => {
  const gains = [day - 1, day, day + 1].map(evening);
  expect(gains.reduce((sum, gain) => sum + gain, 0) / gains.length).toBeGreaterThanOrEqual(least);
});
