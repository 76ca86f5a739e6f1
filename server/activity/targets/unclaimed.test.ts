import { expect, test } from 'vitest';
import { letters } from '../../../content/tables/email';
import { DAY } from '../../../src/engine/units';
import { Ledger } from '../../../test/ledger';
import { countDeed } from '../../core/deeds';

test('unclaimed daily rewards come by letter once, even if a deed is the first thing after midnight', () => {
  const ledger = new Ledger();
  const { player, client } = ledger;
  Object.assign(player, { level: 90, dungeonId: 323 });
  const goods = (): string[] =>
    client.letters(letters.yesterday).flatMap(({ attach }) => (attach.includes('copper') ? attach : []));

  countDeed(player, 'strengthen', 5);
  ledger.now += DAY;
  // A deed without the player, such as the end of a fight.
  countDeed(player, 'power', 0);
  expect(goods()).toEqual([expect.stringContaining('[copper:-1:20000]')]);
  ledger.now += DAY;
  expect(goods()).toHaveLength(1);
  // One letter holds everything that was left, even if the player has it open at midnight.
  const [{ id }] = client.letters(letters.yesterday);
  countDeed(player, 'strengthen', 5);
  ledger.now += DAY;
  expect(goods()).toEqual([expect.stringContaining('[copper:-1:40000]')]);
  const { emailList, reward } = client.request('WAR_EMAILREAD', { emailIdList: [id] });
  expect(emailList).toEqual([id]);
  expect(reward).toEqual(expect.stringContaining('[copper:-1:40000]'));
});
