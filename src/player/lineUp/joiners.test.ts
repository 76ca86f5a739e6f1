import { expect, test } from 'vitest';
import { addHero, heroes } from '../../../server/player/heroes';
import { play } from '../../../test/game';
import { UnitDefinition } from '../hero/tables';
import { RoleData } from '../RoleData';
import { fighters } from '../strength';
import { bestPlaceOf, successorOf } from './joiners';

test('nobody but another guard is advised for the place of the only one in front', async () => {
  const game = await play({ account: 'day2' });
  const { player } = game;
  const kindOf = (name: string) => UnitDefinition.instance.getHeroList().find((hero) => hero.name === name)!.heroId;
  const heroOf = (name: string) => [...heroes(player).values()].find(({ heroId }) => heroId === kindOf(name))!;
  const join = (name: string) => addHero(player, kindOf(name));
  // Everybody else is of a higher grade than those who wait outside.
  for (const [leaver, joiner] of [
    ['石墩', '赤髯'],
    ['翠羽', '苔影'],
  ]) {
    join(joiner).teamPos = heroOf(leaver).teamPos;
    heroes(player).delete(heroOf(leaver).id);
  }
  const [fighter, guard] = ['炉星', '锤锤'].map(join);
  await game.restart();
  const placeOf = ({ id }: { id: number }) => bestPlaceOf(RoleData.instance.getHero(id)!)?.before?.name;
  expect(placeOf(fighter)).toBeUndefined();
  expect(placeOf(guard)).toBe('韩青');
  expect(successorOf(fighters().find(({ hero }) => hero.name === '韩青')!)?.name).toBe('锤锤');

  // With a second guard in front the first may go.
  heroes(player).delete(guard.id);
  Object.assign(join('蓝岸'), { teamPos: heroOf('赤髯').teamPos });
  heroes(player).delete(heroOf('赤髯').id);
  await game.restart();
  expect(placeOf(fighter)).toBe('韩青');
});

test('nobody from elsewhere is advised to end the bonus of a line-up from one country', async () => {
  const game = await play({ account: 'day2' });
  const kind = UnitDefinition.instance.getHeroList().find(({ name }) => name === '酒酿')!;
  const { id } = addHero(game.player, kind.heroId);
  await game.restart();
  const comesFrom = (country: number) => {
    for (const hero of RoleData.instance.onRearHeroList) hero.country = country;
    return bestPlaceOf(RoleData.instance.getHero(id)!)?.before;
  };
  expect(comesFrom(kind.country)).toBeDefined();
  expect(comesFrom(kind.country + 1)).toBeUndefined();
});
