import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { CORE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RoleData } from '../../player/RoleData';
import { SingleRoleData } from './SingleRoleData';
import { SingleXXEvent } from './SingleRoleEvents';

test('lists ask for names together, and know players of the computer by themselves', async () => {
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
  expect(people).toEqual([2000001, 2000002]);
  expect([12, 13, 2000001].map((one) => players.getsingle(one))).toEqual([
    { pid: 12, nickName: '阿笋', pictureId: 0, titleId: 0 },
    { pid: 13, nickName: '石墩', pictureId: roleid, titleId: 0 },
    { pid: 2000001, nickName: '', pictureId: 0, titleId: 0 },
  ]);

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

  players.addPaly({ pid: 12, nickName: '小笋', pictureId: 1001, titleId: 3 });
  expect(players.singlist.map(({ nickName }) => nickName)).toEqual(['小笋', '石墩']);
});
