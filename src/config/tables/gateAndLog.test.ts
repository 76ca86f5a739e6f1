/*
 * Settles when functions of the game open and how stored log entries become readable lines. Each
 * test sets its own tables and then asks the definitions, which also look at the player's state in
 * shared singletons. These are made anew before each test and filled with one fixed player, so the
 * expected results follow from level 30, VIP 4, stage 101 and country level 5. Tables have to be
 * set before a definition is first used.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { timeAt } from '../../../test/days';
import { setTables } from '../../../test/tables';
import { setFeatures } from '../../core/feature';
import { ErrorCode } from '../../core/text/ErrorCode';
import { ServerClock } from '../../core/time/ServerClock';
import { CountryData } from '../../country/CountryData';
import { parseMarkup } from '../../engine/markup';
import { forgetSingles } from '../../engine/single';
import { DAY, SECOND } from '../../engine/units';
import { features } from '../../features';
import { TowerData } from '../../modes/tower/TowerData';
import { RoleData } from '../../player/RoleData';
import { FunDefinition, FunVo } from './FunDefinition';
import { RecordDefinition } from './RecordDefinition';

const NOON = timeAt('2026-05-10 12:00');

/**
 * The spy stays for the whole run: mockClear below forgets its calls but keeps the silent return
 * value.
 */
const toast = vi.spyOn(ErrorCode, 'addLanguage').mockReturnValue();

beforeEach(() => {
  toast.mockClear();
  // Has to come before the assignments, or they would land in instances that are then dropped.
  forgetSingles();
  setFeatures(features);
  ServerClock.instance.mvcTime = NOON;
  // Two days after its opening the server is in its third day, so 4_3 passes and 4_4 does not.
  Object.assign(RoleData.instance, {
    level: 30,
    vip: 4,
    oppenServerTime: (NOON - 2 * DAY) / SECOND,
    createRoleTime: NOON / SECOND,
  });
  // Setting the field itself would read the tables before a test gives them.
  RoleData.instance.changeValue('dungeonId', 101);
  CountryData.instance.countrylv = 5;
});

const functions = (...conditions: string[]) =>
  setTables({ function: conditions.map((condition, k) => ({ id: k + 1, condition, note: `note ${k + 1}` })) });

// One passing alternative is enough, but a third is not counted: 2_1 would pass at VIP 4, yet the
// last row stays closed. Stage 100 passes and 101 does not, since the player still stands at 101.
test.each([
  ['1_30', true],
  ['1_31', false],
  ['2_4', true],
  ['2_5', false],
  ['3_100', true],
  ['3_101', false],
  ['4_3', true],
  ['4_4', false],
  ['5_1', false],
  ['6_5_9', true],
  ['6_6', false],
  ['7_1', true],
  ['7_2', false],
  ['99_9', true],
  ['', true],
  ['1_99;3_100', true],
  ['1_99;3_101', false],
  ['1_99;3_101;2_1', false],
])('a gate with the condition "%s" is open: %s', (condition, open) => {
  functions(condition);
  expect(FunVo.checkCondition(1, false)).toBe(open);
  expect(toast).not.toHaveBeenCalled();
  expect(FunVo.checkCondition(1)).toBe(open);
  expect(toast.mock.calls).toEqual(open ? [] : [['note 1']]);
});

test('functions open by level, stage or floor of the tower, and unknown ones are always open', () => {
  functions('5_3', '3_100', '1_30;3_100', '3_101');
  TowerData.instance.myTower = { level: 3 } as typeof TowerData.instance.myTower;
  // The arrow keeps map's index from becoming the second argument, which decides about the toast.
  expect([0, 1, 77, undefined].map((id) => FunVo.checkCondition(id))).toEqual([true, true, true, true]);
  // For "1_30;3_100" the value is 100, from the second alternative; an id without a row gives 0.
  expect([1, 2, 3, 4, 77].map(FunVo.getFunValue)).toEqual([3, 100, 100, 101, 0]);
  expect([1, 2, 3, 4].map(FunVo.isFunPoint)).toEqual([false, true, true, false]);
});

test('a VIP privilege opens the skipping of fights when the player asks for it', () => {
  setTables({
    function: [{ id: 163, condition: '1_99', win_type: 1, level: 2 }, { id: 2, win_type: 2, level: 9 }, { id: 3 }],
    vip_permission: [{ id: 30, vip_3_num: 0, vip_4_num: 1 }],
  });
  // Level 30 fails 1_99, so vip_4_num opens it. The silent question leaves the privilege out, and
  // at VIP 3 its count is 0.
  expect(FunVo.checkCondition(163)).toBe(true);
  expect(FunVo.checkCondition(163, false)).toBe(false);
  RoleData.instance.vip = 3;
  expect(FunVo.checkCondition(163)).toBe(false);
  expect(FunDefinition.instance.getAll().map(({ id }) => id)).toEqual([2, 163]);
});

test('lines of a log name what happened, and show the words of players as plain text', () => {
  setTables({
    client_language: [
      { id: 1004903, value: '{0}重{1}段' },
      { id: 1002427, value: '去看看' },
      { id: 1002921, value: '酒馆招募' },
    ],
    goods: [
      { coding: 'gold', name: '元宝', goods_type: 1 },
      { coding: 'item', goods_type: 2 },
    ],
    item: [
      { id: 106, name: '桂花酒' },
      { id: 412, name: '十二级宝箱' },
    ],
    equip: [
      { id: 1, name: '剑', title: '炎' },
      { id: 2, name: '盾' },
    ],
    function: [{ id: 24, name: '药园' }],
    wf_log: [
      { id: 5, function: 24, type: 1, txt: '{0}{1}{2}', client: '1;7' },
      { id: 6, function: 24, type: 2, txt: '{0}{1}{2}{3}{4}{5}', client: '4;10;23;23;28;18' },
    ],
  });
  const line = (state: number, params: string) => {
    const timeSec = timeAt('2026-05-10 09:05:07') / SECOND;
    return parseMarkup(RecordDefinition.instance.getVo(24, state)!.getTxt({ type: 24, state, timeSec, params }));
  };
  const color = '#008228';
  // 17 fills the template as 3 and 2. The third value has no kind in `client` and stays literal:
  // its tag, {0} and entity are not interpreted.
  expect(line(1, '[item:106:2];[gold:-1:50]#17#<b>{0}&amp;')).toEqual([
    { text: '05/10 09:05:07' },
    { text: '桂花酒X2、元宝X50', color },
    { text: '3重2段', color },
    { text: '<b>{0}&amp;', color },
  ]);
  // 12 leads to item 412, whose name loses its last character.
  expect(line(2, '2#24#1#2#12#p"7')).toEqual([
    { text: '05/10 09:05:07' },
    ...['酒馆招募', '药园', '[炎]剑', '盾', '十二级宝'].map((text) => ({ text, color })),
    { text: '去看看', color, link: 'p"7', underline: true },
  ]);
  // One value for three places leaves nothing but the time.
  expect(line(1, 'x').map(({ text }) => text)).toEqual(['05/10 09:05:07']);
  expect(RecordDefinition.instance.getVo(24, 3)).toBeUndefined();
  expect(RecordDefinition.instance.getRecordVo(6)!.type).toBe(2);
});
