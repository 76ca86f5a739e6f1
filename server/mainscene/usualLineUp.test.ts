/*
 * Checks when a victory over a boss offers the player the earlier line-up, and what
 * `FORMATION_BACK` restores. Both tests win the stage before the boss with one line-up, which
 * becomes the usual one, and then exchange a hero and the formation for the boss itself.
 */
import { expect, test } from 'vitest';
import { BareServer } from '../../test/bareServer';
import { Codes, Refusal } from '../core/refusal';
import { formationInUse } from '../player/formations';
import { addHero, heroes, lineUp, lineUpPower } from '../player/heroes';

const skip = { skipBattle: true };
/** The foes of this stage are weak against the fourth formation. Those of the stages around it have no weakness. */
const BOSS = 870;
const FORMATION = 4;
/** A hero of a low grade. */
const PLAIN = 1025;

test('after a boss was beaten with a changed line-up, one request brings the usual one back', () => {
  const { client, player } = new BareServer().signIn('day33');
  const places = () => lineUp(player).map(({ id, teamPos }) => [id, teamPos]);
  // The victory here leads on to the boss's stage, so the same request then fights the boss.
  player.dungeonId = BOSS - 1;
  client.request('FORMATION_USETACTICALVO', { formationId: 1 });
  expect(client.request('WAR_BOSS', skip)).toMatchObject({ result: 0, missesUsual: false });
  client.request('WAR_EXIT');
  const before = { places: places(), power: lineUpPower(player) };

  const [old] = lineUp(player).filter((hero) => hero.heroId > 100 && hero.teamPos <= 6);
  const kinds = new Set([...heroes(player).values()].map(({ heroId }) => heroId));
  const newcomer = addHero(player, [1001, 1004, 1025, 1026, 1040, 1052].find((heroId) => !kinds.has(heroId))!);
  client.request('HERO_SUCCEED', { heroPid: newcomer.id, pos: old.teamPos });
  client.request('FORMATION_USETACTICALVO', { formationId: FORMATION });
  expect(client.request('WAR_BOSS', skip)).toMatchObject({ result: 0, missesUsual: true });
  client.request('WAR_EXIT');

  client.request('FORMATION_BACK');
  expect(places()).toEqual(before.places);
  expect(formationInUse(player)).toBe(1);
  // The power may not drop, because the returning hero takes over the growth and equipment of the
  // newcomer.
  expect(lineUpPower(player)).toBeGreaterThanOrEqual(before.power);
  // The request works only once.
  expect(() => client.request('FORMATION_BACK')).toThrow(new Refusal(Codes.missing));
});

test('the way back to the usual line-up is not offered if that one is weaker', () => {
  const { client, player } = new BareServer().signIn('day33');
  player.dungeonId = BOSS - 1;
  const [great] = lineUp(player).filter((hero) => hero.heroId > 100 && hero.teamPos <= 6);
  // The place is kept as a number, since it is needed again after this hero has left the team.
  const { teamPos: pos } = great;
  client.request('HERO_SUCCEED', { heroPid: addHero(player, PLAIN).id, pos });
  client.request('FORMATION_USETACTICALVO', { formationId: 1 });
  client.request('WAR_BOSS', skip);
  client.request('WAR_EXIT');
  client.request('HERO_SUCCEED', { heroPid: great.id, pos });
  client.request('FORMATION_USETACTICALVO', { formationId: FORMATION });
  // The usual line-up is now the one with the plain hero. Going back would lose power, so it isn't
  // offered although the boss is beaten.
  expect(client.request('WAR_BOSS', skip)).toMatchObject({ result: 0, missesUsual: false });
});
