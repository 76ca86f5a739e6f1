import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../../test/tables';
import { forgetSingles } from '../../engine/single';
import { LianLuDefinition } from './LianLuDefinition';
import { LifeStarDefinition, LifeStarLvDefinition } from './LifeStarDefinition';

beforeEach(forgetSingles);

const fighting = [
  { effect: 'att', fighting: 2 },
  { effect: 'hp', fighting: 0.25 },
  { effect: 'att_percent', fighting: 1 },
];

test('of several rows for one thing the furnace goes by the last', () => {
  setTables({
    forge: [
      { id: 12, coding: 'hero', quality: 5, reward: 'b' },
      { id: 7, coding: 'hero', quality: 5, reward: 'a' },
      { id: 13, coding: 'equip', quality: 5, value: 2, reward: 'c' },
      { id: 14, coding: 'equip', quality: 5, value: 3, reward: 'd' },
    ],
  });
  const furnace = LianLuDefinition.instance;
  const rows = [
    furnace.getVo('hero', 5),
    furnace.getVo1('equip', 2),
    furnace.getVo2('equip', 5, 3),
    furnace.getVo('pet', 5),
  ];
  expect(rows.map(({ reward }) => reward)).toEqual(['b', 'c', 'd', undefined]);
});

test('a life star gains by its level and breaks into what it has cost', () => {
  setTables({
    fighting,
    wf_star: [
      { id: 1, quality: 4, effect: '[att:10];[hp:1];[att:5]' },
      { id: 2, quality: 5 },
    ],
    wf_star_level: ['[stardust:-1:10]', '[stardust:-1:20]', ''].map((str_consume, k) => ({
      quality: 4,
      level: k + 1,
      str_consume,
    })),
    forge: [{ id: 1, coding: 'star', quality: 4, reward: '[stardust:-1:50]' }],
  });
  const star = LifeStarDefinition.instance.getVo(1);
  expect([star.lv, star.getDustCount(), star.getZdl()]).toEqual([1, 50, 30.25]);
  star.lv = 3;
  expect(star.getEffetAll()).toEqual([
    ['att', 45],
    ['hp', 3],
  ]);
  expect([star.getDustCount(), star.getZdl()]).toEqual([80, 90.75]);
  expect([1, 3, 4].map((level) => LifeStarLvDefinition.instance.gerExp(4, level))).toEqual([10, undefined, undefined]);
  expect([LifeStarDefinition.instance.getVo(2).getDustCount(), LifeStarDefinition.instance.getVo(9).lv]).toEqual([
    0, 1,
  ]);
});
