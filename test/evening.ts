import { type Deed, deeds } from '../content/tables/deeds';
import { countDeed } from '../server/core/deeds';
import { isOpen } from '../server/core/gates';
import type { Player } from '../server/core/player';
import { rows } from '../server/core/tables';
import type { RequestName } from '../src/core/net/RmList';

const tasks = rows<{ id: number; type: number; target: number; value: number; function_id: number }>('task_daily');
const DAILY_TASKS = 1;
const BOARDS = [1, 2, 3, 4, 5, 6];
const PLACES_OF_WAY = 12;
/** Days of the calendar in each of its sets of gifts. */
const MONTH_DAYS = 30;

/** Lets a player claim everything that is there, and take the rewards of all daily tasks. */
export function spendEvening(player: Player, ask: (name: RequestName, body?: Record<string, unknown>) => any): void {
  // Requests are refused for things that aren't open yet or are claimed already.
  const claim: typeof ask = (name, body = {}) => {
    try {
      return ask(name, body);
    } catch {
      return undefined;
    }
  };
  for (const name of ['GUAJI_RWLQ', 'GUAJI_RWKSLQ', 'OFFICE_DRAW', 'WAR_COUNTRY_QIANDAORW'] as const) claim(name);
  claim('WAR_STAGEMEIRI', { rewardType: 1 });
  const { signDay, signType } = claim('WAR_SIGNREWARDCHAXUN');
  claim('WAR_SIGNREWARDDAY', { signDay: signDay + signType * MONTH_DAYS });
  for (const type of BOARDS) claim('WAR_RANKLEVEL', { type });
  for (const { id, type, target, value, function_id } of tasks.all) {
    if (type !== DAILY_TASKS || !isOpen(player, function_id)) continue;
    const [deed] = Object.entries(deeds).find(([, its]) => its === target)!;
    countDeed(player, deed as Deed, value);
    claim('TASK_TAKE', { taskId: id, type: DAILY_TASKS });
  }
  for (let lv = 1; lv <= PLACES_OF_WAY; lv++) claim('TASK_TAKE_HUOYUEDU', { lv });
}
