/*
 * Checks how icons that arrive in mixed order end up sorted in rows. Each test fills the single
 * store through its adding methods and compares the rows as short names such as 1.24, which is
 * kind 1 and id 24. The stores are forgotten before each test, so the lists start empty.
 */
import { beforeEach, expect, test } from 'vitest';
import { forgetSingles } from '../engine/single';
import { TopIconData, type TopVo } from './TopIconData';

beforeEach(forgetSingles);

const named = (row: TopVo[]): string[] => row.map(({ idx, id }) => `${idx}.${id}`);

test('the main screen has three rows of icons, and each begins with icons of the first kind', () => {
  const icons = TopIconData.instance;
  for (const id of [1, 2, 3, 4, 5, 7, 8, 9, 10, 24]) icons.addIcon1(id);
  // The layout doesn't know 99.
  for (const id of [99, 13, 10, 9, 8, 6, 5, 4, 2, 1]) icons.addIcon(id);
  // 13 shares the place of 9 and came before it, so it takes the seventh and last place for kind 0
  // in the first row, and 9 opens the second row.
  expect([icons.mainPanelList1, icons.mainPanelList2, icons.mainPanelList3].map(named)).toEqual([
    ['0.1', '0.2', '0.4', '0.5', '0.6', '0.8', '0.13'],
    ['0.9', '0.10', '0.99', '1.24', '1.2', '1.3', '1.4'],
    ['1.5', '1.7', '1.9', '1.8', '1.10', '1.1'],
  ]);
  const told = icons.listUpdate;
  icons.addIcon(16, -1);
  expect(icons.listUpdate).toBe(told);
  icons.addIcon(1, 1);
  icons.addIcon(2, -1);
  expect(icons.mainPanelList1[0]).toEqual({ id: 1, idx: 0, status: 1 });
  expect(named(icons.mainPanelList1)[1]).toBe('0.4');
  expect(icons.listUpdate).toEqual(told + 2);
});

test('an icon of the city that comes back stands in its old place', () => {
  const icons = TopIconData.instance;
  for (const id of [8, 7, 6, 5, 4, 3, 2, 1, 9, 10]) icons.addIcon2(id);
  icons.addIcon2(3, -1);
  // The first row has 7 of its 8 places taken now, yet 9 stays where it was.
  icons.addIcon2(9, 1);
  expect([icons.list2, icons.list3].map(named)).toEqual([
    ['2.1', '2.2', '2.4', '2.5', '2.6', '2.7', '2.8'],
    ['2.10', '2.9'],
  ]);
  expect(icons.list3[1].status).toBe(1);
  icons.addIcon2(3);
  expect(named(icons.list2)[2]).toBe('2.3');
});
