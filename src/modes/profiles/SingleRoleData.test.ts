/*
 * Checks the shared data behind profiles and player lists: collecting questions about unknown
 * players, ordering and paging the portraits, and looking up treasures. The first two tests start
 * a game with `play`, since they need the player's own role or hero list. The last one needs only
 * the tables and a profile set by hand.
 */
import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { setRealTables } from '../../../test/tables';
import { TuJianData } from '../../activity/handbook/TuJianData';
import { CORE, UI_ID_TUJIAN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import { FACES, SingleRoleData } from './SingleRoleData';
import { SingleXXEvent } from './SingleRoleEvents';
import type { SingleRole } from './SingleRoleVo';

test('unknown names of players are requested together, and known ones not at all', async () => {
  const game = await play();
  const players = SingleRoleData.instance;
  const asked: number[][] = [];
  MvcEventDispatcher.getInstance(CORE).on(SingleXXEvent.EVENT_ID, (event) => asked.push((event as SingleXXEvent).num));
  const { pid, roleid } = RoleData.instance;
  const people = players.addPid([
    { pid: 12, rolename: '阿笋', roleid: 0 },
    { pid: '2000001', name: '沈霁' },
    { pid },
    { pid: 13, rolename: '', name: '石墩' },
    { pid: 2000002 },
  ]);
  // The ids 12 and 13 are below 1,000,000, so their entries are stored at once. The player's own
  // id is dropped, and the text '2000001' comes back as a number.
  expect(people).toEqual([2000001, 2000002]);
  expect([12, 13, 2000001].map((one) => players.getsingle(one))).toEqual([
    { pid: 12, nickName: '阿笋', pictureId: 0, titleId: 0 },
    { pid: 13, nickName: '石墩', pictureId: roleid, titleId: 0 },
    { pid: 2000001, nickName: '', pictureId: 0, titleId: 0 },
  ]);

  // An empty question sends nothing. The first real one goes out at once, while the next two wait
  // and leave together as one list.
  players.getsinglexx([]);
  players.getsinglexx(people);
  players.getsinglexx([2000003]);
  players.getsinglexx([2000004]);
  expect(asked).toEqual([[2000001, 2000002]]);
  await game.pass(1100);
  expect(asked).toEqual([
    [2000001, 2000002],
    [2000003, 2000004],
  ]);

  // The new entry for 12 replaces the old one in its place, so the list keeps its order and gets
  // no duplicate.
  players.addPaly({ pid: 12, nickName: '小笋', pictureId: 1001, titleId: 3 });
  expect(players.singlist.map(({ nickName }) => nickName)).toEqual(['小笋', '石墩']);
});

test('the faces to choose from begin with the present one, and stand on pages of ten', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_TUJIAN);
  const { heroList } = TuJianData.instance;
  const present = heroList.at(-1)!;
  RoleData.instance.pictureId = present;
  const players = SingleRoleData.instance;
  const faces = players.getRole();
  // The own figure has kind 1 and becomes 0 here. A hero has kind 0 and becomes its id.
  const ids = faces.map((face) => (face[0] ? 0 : face[1].heroId));
  expect(ids.slice(0, 2)).toEqual([present, 0]);
  expect(new Set(ids).size).toEqual(heroList.length + 1);
  // The page numbered `pages` is the one after all full pages. With 23 faces it is page 2, holding
  // 3 faces and then free places numbered 3 to 9.
  const [pages, rest] = [Math.floor(faces.length / FACES), faces.length % FACES];
  const last = players.getDangqiangrole(faces, pages);
  expect(last.slice(0, rest)).toEqual(faces.slice(-rest));
  expect(last.slice(rest)).toEqual(Array.from({ length: FACES - rest }, (_, k) => [2, rest + k]));
});

test('a profile has the treasures of each hero, slot by slot', async () => {
  await setRealTables();
  const players = SingleRoleData.instance;
  const hero = (heroPid: number, ...treasures: object[]) => ({ heroInfo: { heroPid }, treasures });
  // Hero 1 wears one treasure, at position 2, and hero 2 wears none, so both other lookups below
  // must find nothing.
  const heroVos = [hero(1, { id: 301, position: 2, enhanceLv: 5, castLv: 1 }), hero(2)];
  players.fristVo = { heroVos } as unknown as SingleRole;
  expect(players.getHeroBaowu(1, 2)).toMatchObject({ baowuId: 301, enhanceLv: 5, castLv: 1 });
  expect(players.getHeroBaowu(1, 1)).toBeUndefined();
  expect(players.getHeroBaowu(2, 2)).toBeUndefined();
});
