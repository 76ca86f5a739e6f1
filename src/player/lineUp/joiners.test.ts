/*
 * Checks which heroes from outside the line-up are advised, and for which place. Each test changes
 * the heroes on the server and restarts the game, so that the client's `RoleData` has them before
 * `bestPlaceOf`, `successorOf` or `Joiners` is asked. Heroes added without a place stay outside
 * and are the ones to be judged.
 */
import { expect, test } from 'vitest';
import { addHero, heroes } from '../../../server/player/heroes';
import { play } from '../../../test/game';
import { TargetData } from '../../activity/targets/TargetData';
import { UnitDefinition } from '../hero/tables';
import { RoleData } from '../RoleData';
import { fighters } from '../strength';
import { bestPlaceOf, Joiners, successorOf } from './joiners';

test('only another guard is advised to replace the only one in front', async () => {
  const game = await play({ account: 'day2' });
  const { player } = game;
  const kindOf = (name: string) => UnitDefinition.instance.getHeroList().find((hero) => hero.name === name)!.heroId;
  const heroOf = (name: string) => [...heroes(player).values()].find(({ heroId }) => heroId === kindOf(name))!;
  const join = (name: string) => addHero(player, kindOf(name));
  // All other heroes of the line-up have a higher grade than those outside.
  for (const [leaver, joiner] of [
    ['石墩', '赤髯'],
    ['翠羽', '苔影'],
  ]) {
    // The place has to be read before the leaver is deleted, as `heroOf` finds only heroes whom
    // the player still has.
    join(joiner).teamPos = heroOf(leaver).teamPos;
    heroes(player).delete(heroOf(leaver).id);
  }
  const [fighter, guard] = ['炉星', '锤锤'].map(join);
  await game.restart();
  const placeOf = ({ id }: { id: number }) => bestPlaceOf(RoleData.instance.getHero(id)!)?.before?.name;
  // In the place of the only guard, another kind of hero must gain more than 1.5 times the guard's
  // power. For a guard of 1000 that is over 1500, where a gain above 30 is usually enough. A guard
  // is spared this, and so is a hero at least two grades higher.
  expect(placeOf(fighter)).toBeUndefined();
  expect(placeOf(guard)).toBe('韩青');
  expect(successorOf(fighters().find(({ hero }) => hero.name === '韩青')!)?.name).toBe('锤锤');

  // A hero of a much higher grade can replace the only guard.
  heroes(player).delete(guard.id);
  const great = join('墨行云');
  await game.restart();
  expect(placeOf(great)).toBe('韩青');

  // With two guards in front, one of them may be replaced.
  heroes(player).delete(great.id);
  // With a second guard `onlyGuard` finds nobody, so the usual least gain applies to the same
  // fighter again.
  Object.assign(join('蓝岸'), { teamPos: heroOf('赤髯').teamPos });
  heroes(player).delete(heroOf('赤髯').id);
  await game.restart();
  expect(placeOf(fighter)).toBe('韩青');
});

test('the hero who adds most is advised, though others outside have a higher grade', async () => {
  const game = await play({ account: 'day7' });
  const all = UnitDefinition.instance.getHeroList();
  for (const name of ['沧溟', '照月', '雷渊', '晓风', '韦擎']) {
    addHero(game.player, all.find((hero) => hero.name === name)!.heroId);
  }
  await game.restart();
  // A hero without a fitting place counts as no gain. `Joiners` compares only the few most
  // promising heroes in all places, so this list over everybody shows that the best one wasn't
  // dropped early.
  const gains = RoleData.instance.getChooseHeros().map((hero) => bestPlaceOf(hero)?.gain ?? 0);
  const { hero, gain } = Joiners.instance.best!;
  expect([hero.name, gain]).toEqual(['韦擎', Math.max(...gains)]);
});

test('a hero who would separate heroes of one country is not advised, unless the gain is larger', async () => {
  const game = await play({ account: 'day2' });
  const { player } = game;
  for (const hero of [...heroes(player).values()]) if (hero.heroId > 1) heroes(player).delete(hero.id);
  // The player's own figure stays in reserve, as it belongs to no country.
  const [self] = heroes(player).values();
  self.teamPos = 8;
  const six = [1022, 1025, 1027, 1029, 1006, 1002].map((heroId, k) => addHero(player, heroId, k + 1));
  const [kin, stranger] = [1043, 1048].map((heroId) => addHero(player, heroId));
  const isAdvised = ({ id }: { id: number }) => !!bestPlaceOf(RoleData.instance.getHero(id)!);
  await game.restart();
  // A hero from another country must also make up for the bonus that the others in front lose. If
  // they have 5000 power together and the bonus were 2 percent, that is 100 more to gain.
  expect([kin, stranger].map(isAdvised)).toEqual([true, false]);
  heroes(player).delete(six[5].id);
  addHero(player, 1007, 6);
  await game.restart();
  expect([kin, stranger].map(isAdvised)).toEqual([true, true]);
});

test('the next place is not promised to a hero whom a better one from the campaign will keep out', async () => {
  const game = await play();
  const { player } = game;
  player.dungeonId = 10;
  addHero(player, 1005, 4);
  const weakest = UnitDefinition.instance.getHeroList().toSorted((a, b) => a.quality - b.quality);
  // The client may not know yet that 1005 has just joined on the server, so that kind is excluded
  // separately.
  const { heroId } = weakest.find(({ heroId }) => !RoleData.instance.onHeroIds.includes(heroId) && heroId !== 1005)!;
  addHero(player, heroId);
  await game.restart();
  // The hero who ranks first here is still to come from the road and has no `id`, so nobody is
  // named.
  expect(Joiners.instance.next).toBeUndefined();
  // The player has got the hero from the road before, so that hero no longer keeps others out.
  TargetData.instance.hasRewardId = 10;
  // `Joiners` keeps its result until this counter or the list of fighters changes.
  RoleData.instance.noteChange++;
  expect(Joiners.instance.next?.hero.heroId).toBe(heroId);
});

test('a free place goes to the hero who brings most power, even if another one was promised on the road', async () => {
  const game = await play();
  const { player } = game;
  Object.assign(player, { dungeonId: 45, level: 17 });
  const [promised, stronger] = ['翠羽', '撼地'].map((name) => {
    const { heroId } = UnitDefinition.instance.getHeroList().find((hero) => hero.name === name)!;
    return addHero(player, heroId).id;
  });
  await game.restart();
  // In a free place nobody is replaced, so the promise is the hero's whole power once grown.
  const promiseOf = (id: number) => bestPlaceOf(RoleData.instance.getHero(id)!)!.promise;
  expect(promiseOf(stronger)).toBeGreaterThan(promiseOf(promised));
  expect(Joiners.instance.best?.hero.id).toBe(stronger);
});
