/*
 * Works through the sums and choices behind growth: furnace rows, the strength of life stars and
 * treasures, percentages, and the red dots of beasts. Apart from the merging of percentages, which
 * needs no tables, each test sets small ones whose results can be worked out by hand. Levels and
 * belongings are not in the tables, so they are written onto the returned objects or the player's
 * singletons before the question is asked.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../../test/tables';
import { forgetSingles } from '../../engine/single';
import { MainSkillData } from '../../growth/mainskill/MainSkillData';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { type Attribute, addAtt1, addPercent } from '../formats/attributes';
import { getRewards } from '../formats/rewards';
import { LianLuDefinition } from './LianLuDefinition';
import { LifeStarDefinition, LifeStarLvDefinition } from './LifeStarDefinition';
import { MainSkillDefinition } from './lordSkills';
import { ShengShDefinition, ShengShSkillDefinition, ShengShSkillVo } from './sacredBeasts';
import { BaoWuDefinition } from './treasures';

beforeEach(forgetSingles);

/**
 * Strength for one unit of each attribute: 15 att and 1 hp make 15 * 2 + 0.25 = 30.25.
 */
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
  // The last is the one with the highest id, not the lowest place in the file: 12 stands before 7
  // and still wins with "b". The unknown "pet" has to give an object too, or reading its reward
  // below would throw.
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
  // Both att entries are merged before the level counts: (10 + 5) * 3 = 45.
  expect(star.getEffetAll()).toEqual([
    ['att', 45],
    ['hp', 3],
  ]);
  // The steps to level 3 cost 10 + 20, which come on top of the forge's 50.
  expect([star.getDustCount(), star.getZdl()]).toEqual([80, 90.75]);
  // Level 3 has an empty cost and level 4 has no row; both give undefined.
  expect([1, 3, 4].map((level) => LifeStarLvDefinition.instance.gerExp(4, level))).toEqual([10, undefined, undefined]);
  expect([LifeStarDefinition.instance.getVo(2).getDustCount(), LifeStarDefinition.instance.getVo(9).lv]).toEqual([
    0, 1,
  ]);
});

test('a treasure is worth its row and what it has grown by, where that is a gain', () => {
  setTables({
    fighting,
    treasure: [
      { id: 3, quality: 5, type: 1, effect: '[att:100];[hp:-50]' },
      { id: 1, quality: 6, type: 1 },
      { id: 2, quality: 5, type: 2 },
    ],
    treasure_level: [{ quality: 5, effect: '[att:10]' }],
    treasure_refine: [{ quality: 5, effect: '[att:5]' }],
  });
  const table = BaoWuDefinition.instance;
  // 100 + 20 * 10 + 4 * 5 = 320 att, worth 2 each. The loss of 50 hp is left out; counted, it
  // would take away 12.5.
  expect(Object.assign(table.getVo1(3), { enhanceLv: 20, castLv: 4 }).getZdl()).toBe(320 * 2);
  expect(table.getVo1(9).getZdl()).toBe(0);
  expect([table.getList(1).map(({ baowuId }) => baowuId), table.getList1()]).toEqual([
    [1, 3],
    [5, 6],
  ]);
});

test('percentages raise what stands before them', () => {
  const merged = (add: typeof addAtt1, ...pairs: Attribute[]) => pairs.reduce<Attribute[]>(add, []);
  const tenth: Attribute = ['att_percent', 0.1];
  // A percentage is used up when its attribute already stands in the list.
  expect(merged(addAtt1, ['att', 1000], tenth)).toEqual([['att', 1100]]);
  // With no att before it, the first percentage stays as an entry, and the later one joins it
  // instead of raising att.
  expect(merged(addAtt1, tenth, ['att', 1000], tenth)).toEqual([
    ['att_percent', 0.2],
    ['att', 1000],
  ]);
  // 15 raised by a tenth is 16.5, cut to 16. Percentages without their attribute are appended one
  // by one here, not summed as above.
  expect(merged(addPercent, ['def', 15], ['def_percnet', 0.1], tenth, tenth)).toEqual([['def', 16], tenth, tenth]);
});

test('skills of the lord are known to their state, in the order of the file', () => {
  setTables({ lord_skill: [{ id: 2, skill_cd: 500 }, { id: 1 }] });
  expect(MainSkillDefinition.instance.getVo(2)).toMatchObject({ id: 2, level: 0, skill_cd: 500 });
  // An object's integer keys would come out as 1, 2, so this order has to be taken from the rows.
  expect(MainSkillData.instance.allSkills.map(({ id }) => id)).toEqual([2, 1]);
});

// Training costs 10 points and has to leave at least one, so 11 shows the dot and 10 does not. At
// level 10 the skill should be at 3; while it is at 2, scrolls decide and even 99 points do not
// help.
test.each([
  ['trains', 9, 1, { points: 11 }, true],
  ['leaves something when it trains', 9, 1, { points: 10 }, false],
  ['trains on when its skill has followed', 10, 3, { points: 11 }, true],
  ['learns at every fifth level', 10, 2, { scrolls: 4 }, true],
  ['needs all scrolls for that', 10, 2, { points: 99, scrolls: 3 }, false],
  ['has learned all', 20, 4, { scrolls: 4 }, false],
  ['sleeps', 0, 0, { points: 99, scrolls: 99 }, false],
])('red dot of a beast that %s', (_, level, skill, { points = 0, scrolls = 0 }: Record<string, number>, shown) => {
  // Skill 3 is the one meant for beast 2. The others are near misses: "12" merely contains the
  // digit, and "1;2" belongs to another skill_type.
  setTables({
    game_config: [
      { id: 170, value: '20' },
      { id: 171, value: '4' },
    ],
    saintbeast_level: [9, 10, 20].map((id) => ({ id, consume: '[lord_points:-1:10]' })),
    saintbeast_skill: [
      { skill_id: 1, beast_id: '12', skill_type: 1 },
      { skill_id: 2, beast_id: '1;2', skill_type: 2 },
      { skill_id: 3, beast_id: '2', skill_type: 1 },
    ],
    saintbeast_skill_level: [2, 4].map((level) => ({ skill_id: 3, level, price: '[item:332:4]' })),
  });
  MainSkillData.instance.levelMap[2] = { level, skill, sch: 0 };
  RoleData.instance.lord_points = points;
  BagData.instance.fill([{ id: 1, itemId: 332, num: scrolls, bagType: 1 }]);
  expect(ShengShDefinition.instance.getVo(level).setNote(2)).toBe(shown);
  // Beast 3 was given no level above, so it shows no dot.
  expect(ShengShDefinition.instance.getVo(9).setNote(3)).toBe(false);
});

test('a book of the beasts can be a reward', () => {
  setTables({
    goods: [{ coding: 'b_skill', goods_type: 2 }],
    saintbeast_skill: [{ skill_id: 7, skill_type: 2, type: 5, pic_name: 'book', quality: 4 }],
  });
  const [book] = getRewards('[b_skill:7:2]');
  expect(book).toBeInstanceOf(ShengShSkillVo);
  // The count comes from the reward's third part, and pic_name arrives as hit_eff.
  expect(book).toMatchObject({ num: 2, quality: 4, type: 5, skill_type: 2, hit_eff: 'book' });
  expect(ShengShSkillDefinition.instance.getVo1(1, 2)).toBeUndefined();
});
