/*
 * Checks the idle fight, both as a list of records and as an event that the server sends. The
 * first test replays the records into a table of health and positions and compares the survivors
 * with where the heroes entered. The second changes the line-up through client requests and reads
 * which hero is in front in the events that arrive.
 */
import { expect, test } from 'vitest';
import { type BattleRecord, Ends, Records, type RoundRecord } from '../../src/battle/records';
import { BareServer } from '../../test/bareServer';
import { lineUp } from '../player/heroes';
import { idleFight } from './idle';

/** Further down, the buttons of the main screen would cover the heroes' feet. */
const LOWEST = 5.35;

test.each(['ann', 'veteran1'])('%s: the heroes win every idle fight, and end where they began', (account) => {
  const { player } = new BareServer().signIn(account);
  for (let stage = 1; stage <= 1200; stage += 11) {
    player.dungeonId = stage;
    const [header, entrance, wait, ...rounds] = idleFight(player);
    // The end has to be taken off first, so that the limits of 12 and 20 count only what lies
    // between the pause and the end.
    const end = rounds.pop();
    expect(header.type).toBe(1);
    expect(wait).toEqual({ type: Records.round });
    expect(end).toEqual({ type: Records.end, result: Ends.won });
    expect(rounds.length).toBeGreaterThanOrEqual(12);
    expect(rounds.length).toBeLessThanOrEqual(20);

    const units = new Map<number, { camp: number; hp: number; x: number; y: number }>();
    const homes = new Map<number, [x: number, y: number]>();
    for (const { addFighters = [], moveFighters = [], skillReleases = [] } of [entrance, ...rounds] as RoundRecord[]) {
      for (const { fid, camp, curHp: hp, x, y } of addFighters) {
        units.set(fid, { camp, hp, x, y });
        expect(y).toBeLessThan(LOWEST);
        if (camp === 0) homes.set(fid, [x, y]);
        else expect(x).toBe(12);
      }
      for (const { fid, x, y } of moveFighters) Object.assign(units.get(fid)!, { x, y });
      for (const { fid, curHp } of skillReleases.flatMap(({ skillResults = [] }) => skillResults)) {
        units.get(fid)!.hp = curHp;
      }
    }
    // Maps keep the order of insertion, so one comparison proves three things: no hero has fallen,
    // no foe is left, and the heroes are back at their first positions.
    const left = [...units].filter(([, { hp }]) => hp > 0);
    expect(left.map(([fid, { x, y }]) => [fid, [x, y]])).toEqual([...homes]);
  }
});

test('the idle fight is sent again when the line-up changes, but not in the middle of another fight', () => {
  const { client, player } = new BareServer().signIn();
  const [first, second] = lineUp(player);
  // The position is read anew at each call, so a second call undoes the first.
  const swap = () => client.request('FORMATION_EXCHANGEROLES', { heroPid: first.id, pos: second.teamPos });
  const frontOf = ([, entrance]: BattleRecord[]) => (entrance as RoundRecord).addFighters![0].heroId;
  Object.assign(player, { dungeonId: 30, level: 20 });
  swap();
  expect(client.take('WarHangUpEvent').map(frontOf)).toEqual([second.heroId]);
  client.request('WAR_BOSS', { skipBattle: false });
  // However often the line-up changes during the fight, the client is only told of the last change.
  for (let k = 0; k < 3; k++) swap();
  // Three swaps are an odd number, so the front differs from the one sent before the fight. After
  // two, the old line-up would look the same as the new one.
  expect(client.take('WarHangUpEvent')).toEqual([]);
  client.request('WAR_EXIT');
  expect(client.take('WarHangUpEvent').map(frontOf)).toEqual([first.heroId]);
});
