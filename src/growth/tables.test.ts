/*
 * Checks how table rows and a player's state become gains, power, costs and red dots, for the
 * furnace, life stars, treasures, beasts, weapons and pets. A test that needs rows puts a few
 * small ones in place with `setTables`, then reads them through the `instance` of a definition or
 * data class. Those instances are shared singles, so they are dropped before each test. The
 * numbers are chosen so that a wrong row, a missed level or a wrong order of adding changes the
 * result.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../test/tables';
import { type Attribute, addAtt1, addPercent } from '../config/formats/attributes';
import { getRewards } from '../config/formats/rewards';
import { setFeatures } from '../core/feature';
import { forgetSingles } from '../engine/single';
import { BagData } from '../player/bag/BagData';
import { RoleData } from '../player/RoleData';
import { beasts } from './beasts/feature';
import { MainSkillData } from './beasts/MainSkillData';
import { MainSkillDefinition, ShengShSkillDefinition, ShengShSkillVo } from './beasts/tables';
import { LianLuDefinition } from './forge/tables';
import { LifeStarDefinition, LifeStarLvDefinition } from './lifeStars/tables';
import { ShenChongData } from './pets/ShenChongData';
import { ShenChongDefinition, ShenChongVo } from './pets/tables';
import { BaoWuDefinition } from './treasures/tables';
import { ShenBingData } from './weapons/ShenBingData';
import { ShenBingDefinition } from './weapons/tables';

// Definitions and data classes are singles that outlive a test. Without this, bags, beast levels
// and pets set by one test would still be there in the next.
beforeEach(forgetSingles);

/**
 * Power per unit of a value: 10 att and 4 hp count as 10 * 2 + 4 * 0.25 = 21.
 */
const fighting = [
  { effect: 'att', fighting: 2 },
  { effect: 'hp', fighting: 0.25 },
  { effect: 'att_percent', fighting: 1 },
];

test('if the furnace has several rows for one thing, the last one counts', () => {
  // Row 12 is listed before row 7 and still wins, so "last" goes by the id and not by the place in
  // this list.
  setTables({
    forge: [
      { id: 12, coding: 'hero', quality: 5, reward: 'b' },
      { id: 7, coding: 'hero', quality: 5, reward: 'a' },
      { id: 13, coding: 'equip', quality: 5, value: 2, reward: 'c' },
      { id: 14, coding: 'equip', quality: 5, value: 3, reward: 'd' },
    ],
  });
  const furnace = LianLuDefinition.instance;
  // The three lookups use different keys: thing and grade, thing and value, or thing, grade and
  // value. Both equip rows have grade 5, so only the value can tell 'c' from 'd'. A thing without
  // a row still gives an object, whose reward is undefined.
  const rows = [
    furnace.getVo('hero', 5),
    furnace.getVo1('equip', 2),
    furnace.getVo2('equip', 5, 3),
    furnace.getVo('pet', 5),
  ];
  expect(rows.map(({ reward }) => reward)).toEqual(['b', 'c', 'd', undefined]);
});

test('a life star gains by its level, and melts into the stardust that it has cost', () => {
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
  // At level 1 the star is worth just the furnace's 50 dust. Its two att entries add up to 15, so
  // its power is 15 * 2 + 1 * 0.25 = 30.25.
  const star = LifeStarDefinition.instance.getVo(1);
  expect(star.lv).toBe(1);
  expect(star.getDustCount()).toBe(50);
  expect(star.getZdl()).toBe(30.25);
  // Gains are multiplied by the level: att 15 * 3 = 45 and hp 1 * 3 = 3. The dust grows by the
  // steps already paid, from 1 to 2 and from 2 to 3: 50 + 10 + 20 = 80.
  star.lv = 3;
  expect(star.getEffetAll()).toEqual([
    ['att', 45],
    ['hp', 3],
  ]);
  expect(star.getDustCount()).toBe(80);
  expect(star.getZdl()).toBe(90.75);
  // Level 3 has a row with an empty cost and level 4 has no row. Both give undefined, not 0.
  expect([1, 3, 4].map((level) => LifeStarLvDefinition.instance.gerExp(4, level))).toEqual([10, undefined, undefined]);
  // Grade 5 has no furnace row, so this star melts into nothing. An unknown id, as on the next
  // line, still gives a star of level 1.
  expect(LifeStarDefinition.instance.getVo(2).getDustCount()).toBe(0);
  expect(LifeStarDefinition.instance.getVo(9).lv).toBe(1);
});

test('the power of a treasure includes its growth, but no negative values', () => {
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
  // att is 100 + 20 * 10 + 4 * 5 = 320, and each point counts 2. The hp of -50 is left out; if it
  // counted, the power would be 12.5 lower.
  expect(Object.assign(table.getVo1(3), { enhanceLv: 20, castLv: 4 }).getZdl()).toBe(320 * 2);
  expect(table.getVo1(9).getZdl()).toBe(0);
  // Only type 1 is listed, with the treasure of grade 6 ahead of the one of grade 5. The next line
  // expects each grade once, in rising order, although two rows share grade 5.
  expect(table.getList(1).map(({ baowuId }) => baowuId)).toEqual([1, 3]);
  expect(table.getList1()).toEqual([5, 6]);
});

test('a percentage raises only the value that comes before it', () => {
  // Adds the pairs one at a time to a list that starts empty, so the order of the pairs matters.
  const merged = (add: typeof addAtt1, ...pairs: Attribute[]) => pairs.reduce<Attribute[]>(add, []);
  const tenth: Attribute = ['att_percent', 0.1];
  expect(merged(addAtt1, ['att', 1000], tenth)).toEqual([['att', 1100]]);
  // The first percentage finds no att before it and stays in the list. The later one then joins
  // it, 0.1 + 0.1 = 0.2, and att remains 1000.
  expect(merged(addAtt1, tenth, ['att', 1000], tenth)).toEqual([
    ['att_percent', 0.2],
    ['att', 1000],
  ]);
  // 15 raised by a tenth is 16.5 and becomes 16. Unlike `addAtt1`, `addPercent` keeps the two att
  // percentages as separate entries here, as there is no att for them to raise.
  expect(merged(addPercent, ['def', 15], ['def_percnet', 0.1], tenth, tenth)).toEqual([['def', 16], tenth, tenth]);
});

test('skills of the lord are listed in the order of their rows, and begin at level 0', () => {
  setTables({ lord_skill: [{ id: 2, skill_cd: 500 }, { id: 1 }] });
  // The rows hold no level, so the 0 comes from the new skill itself.
  expect(MainSkillDefinition.instance.getVo(2)).toMatchObject({ id: 2, level: 0, skill_cd: 500 });
  expect(MainSkillData.instance.allSkills.map(({ id }) => id)).toEqual([2, 1]);
});

// Columns: the title, the beast's level, its skill's level, what the player has, and whether the
// dot shows. One more point than the cost of 10 is needed: 11 shows the dot, 10 doesn't. At level
// 10 with skill 2 the skill is due first, so 99 points don't help without 4 scrolls; with skill 3,
// points count again.
test.each([
  ['has more than the food for a level', 9, 1, { points: 11 }, true],
  ['has exactly the food for a level', 9, 1, { points: 10 }, false],
  ['waits for a player of a higher level', 9, 1, { points: 11, lord: 30 }, true],
  ['can train again after its skill was raised', 10, 3, { points: 11 }, true],
  ['can raise its skill', 10, 2, { scrolls: 4 }, true],
  ['lacks a scroll for its skill', 10, 2, { points: 99, scrolls: 3 }, false],
  ['has reached the last level', 20, 4, { scrolls: 4 }, false],
  ['is not open yet', 0, 0, { points: 99, scrolls: 99 }, false],
])(
  'red dot of a beast that %s',
  (_, level, skill, { points = 0, scrolls = 0, lord = 31 }: Record<string, number>, shown) => {
    // Beast 2 must find skill 3. Row 1 names beast '12', which merely contains the digit 2, and
    // row 2 names beast 2 but has another skill_type. Only skill 3 has prices, so a wrong match
    // would find no cost. The last level in the cases, 20 with skill 4, equals the two config
    // values.
    setTables({
      game_config: [
        { id: 170, value: '20' },
        { id: 171, value: '4' },
      ],
      saintbeast_level: [9, 10, 20].map((id) => ({ id, consume: '[lord_points:-1:10]', player_level: 30 })),
      saintbeast_skill: [
        { skill_id: 1, beast_id: '12', skill_type: 1 },
        { skill_id: 2, beast_id: '1;2', skill_type: 2 },
        { skill_id: 3, beast_id: '2', skill_type: 1 },
      ],
      saintbeast_skill_level: [2, 4].map((level) => ({ skill_id: 3, level, price: '[item:332:4]' })),
    });
    MainSkillData.instance.levelMap[2] = { level, skill, sch: 0 };
    Object.assign(RoleData.instance, { lord_points: points, level: lord });
    BagData.instance.setStacks([{ id: 1, itemId: 332, num: scrolls, bagType: 1 }]);
    expect(MainSkillData.instance.canGrow(2)).toBe(shown);
    // Beast 3 has no entry in `levelMap`, and that must give no dot rather than an error.
    expect(MainSkillData.instance.canGrow(3)).toBe(false);
  },
);

test('a book of the beasts can be a reward', () => {
  setFeatures([beasts]);
  setTables({
    goods: [{ coding: 'b_skill', goods_type: 2 }],
    saintbeast_skill: [{ skill_id: 7, skill_type: 2, type: 5, pic_name: 'book', quality: 4 }],
  });
  // The count comes from the reward's text, the grade and types from the skill's row, and
  // `hit_eff` from the row's `pic_name`.
  const [book] = getRewards('[b_skill:7:2]');
  expect(book).toBeInstanceOf(ShengShSkillVo);
  expect(book).toMatchObject({ num: 2, quality: 4, type: 5, skill_type: 2, hit_eff: 'book' });
  expect(ShengShSkillDefinition.instance.getVo1(1, 2)).toBeUndefined();
});

test('a book is better if it gives more, or as much at a higher grade', () => {
  // Each row is id, grade and att. The third has the lowest grade but the highest gain, so it
  // shows that the gain is compared before the grade.
  const rows = [
    [1, 4, 10],
    [2, 5, 10],
    [3, 3, 11],
  ];
  setTables({
    saintbeast_skill: rows.map(([skill_id, quality, gain]) => ({ skill_id, quality, effect: `[att:${gain}]` })),
  });
  const [plain, graded, strong] = rows.map(([id]) => ShengShSkillDefinition.instance.getVo(id));
  const better = (a: ShengShSkillVo, b?: ShengShSkillVo) => a.isBetter(b);
  expect(better(graded, plain)).toBe(true);
  expect(better(strong, graded)).toBe(true);
  // Any book beats an empty place. A book does not beat its equal, as the last line checks, so
  // equal books give no reason to swap.
  expect(better(plain)).toBe(true);
  expect(better(plain, graded)).toBe(false);
  expect(better(graded, strong)).toBe(false);
  expect(better(plain, plain)).toBe(false);
});

test('a weapon gains by levels and stars, and by refining in percent of all that', () => {
  setTables({
    fighting,
    wf_arms: [{ id: 1, quality: 5, effect: '[att:100];[def:0];[def:0];[def:0];[hp:9]', special_effect: '[att:1]' }],
    wf_arms_level: [
      { id: 2, level: 2, quality: 5, str_effect: '[att:50]', star_effect: '[att:7]', ref_effect: '[att_percent:9]' },
      { id: 3, level: 3, quality: 5, star_effect: '[att:20]' },
      { id: 4, level: 4, quality: 5, ref_effect: '[att_percent:1000];[crt_percent:5000]' },
    ],
  });
  const weapon = ShenBingDefinition.instance.getVo(1);
  // Stars and refining stay at 3 and 4, so the two calls differ only in the level of enhancing.
  const grown = (enhanceInfo: number) => {
    Object.assign(weapon, { enhanceInfo, starLv: 3, refiningInfo: 4 });
    return weapon.getAttributes();
  };
  // Each kind of growth reads the row of its own level: 100 + 50 from level 2 + 20 from star 3 =
  // 170, and the 1000 of refining 4 means 10 percent, so 187. The special att of 1 is neither
  // raised nor merged. Zero values are dropped, and so is hp, the fifth entry of the effect.
  expect(grown(2)).toEqual([
    ['att', 187],
    ['att', 1],
    ['crt_percent', 0.5],
  ]);
  // Level 9 has no row. Then stars and refining don't count either, and only the base of 100 and
  // the special effect are left.
  expect(grown(9)).toEqual([
    ['att', 100],
    ['att', 1],
  ]);
});

// The last column holds the dots for enhancing, stars and refining, in that order. Item 901 wakes
// a weapon and also pays for its stars, 925 pays for enhancing and 926 for refining. A sleeping
// weapon shows its waking on the first dot.
test.each([
  ['that the server has not named', {}, '901;925;926', [false, false, false]],
  [
    'that can be woken',
    { activeSet: 0, enhanceInfo: 0, refiningInfo: 0, starLv: 1 },
    '901;925;926',
    [true, false, false],
  ],
  ['without a seal', { activeSet: 0, enhanceInfo: 0, refiningInfo: 0, starLv: 1 }, '925;926', [false, false, false]],
  ['that can grow', { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 }, '901;925;926', [true, true, true]],
  ['that lacks iron', { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 }, '901', [false, true, false]],
  [
    'at the last level',
    { activeSet: 1, enhanceInfo: 30, refiningInfo: 2, starLv: 2 },
    '901;925;926',
    [false, false, false],
  ],
])('red dots of a weapon %s', (_, state, items, shown) => {
  // Refining ends at level 2, which has `ref_max`. Stars end at 2 as well, the value in the config
  // row, although level 3 has a row. For enhancing level 30 there is no row at all.
  setTables({
    game_config: [{ id: 300, value: '2' }],
    wf_arms: [{ id: 1, quality: 5, activation: '[item:901:1]' }],
    wf_arms_level: [1, 2, 3].map((level) => ({
      id: level,
      level,
      quality: 5,
      str_consume: '[item:925:1]',
      ref_consume: '[item:926:1]',
      star_consume: 1,
      ref_max: Number(level === 2),
    })),
  });
  BagData.instance.setStacks(
    items.split(';').map((item) => ({ id: Number(item), itemId: Number(item), num: 1, bagType: 1 })),
  );
  const weapon = Object.assign(ShenBingDefinition.instance.getVo(1), state);
  const weapons = ShenBingData.instance;
  expect([weapons.canEnhance(weapon), weapons.canAddStar(weapon), weapons.canRefine(weapon)]).toEqual(shown);
  // The note of the whole weapon is lit as soon as one of the three dots is.
  expect(weapons.hasNote(weapon)).toBe(shown.includes(true));
});

test('pets can be listed by group, or all of them by grade', () => {
  expect(ShenChongDefinition.instance.getGroup()).toEqual([]);
  // The check above has already created the single while there were no pets. Without forgetting
  // it, the same instance would answer for the new rows.
  forgetSingles();
  const groups = [1, 1, 2, 2, 1, 3];
  // Ids run from 1 to 6 and the grades alternate 4, 5, 4, 5, 4, 5. So the list by grade must give
  // 2, 4, 6 before 1, 3, 5, with ids rising inside a grade.
  setTables({
    pet_main: groups.map((group, k) => ({ id: k + 1, group, group_name: `g${group}`, quality: 4 + (k % 2) })),
  });
  const pets = ShenChongDefinition.instance;
  expect(pets.getGroup()).toEqual([
    [1, 'g1'],
    [2, 'g2'],
    [3, 'g3'],
  ]);
  expect(pets.getType(1).map(({ itemId }) => itemId)).toEqual([1, 2, 5]);
  expect(pets.getType1().map(({ itemId }) => itemId)).toEqual([2, 4, 6, 1, 3, 5]);
});

// The dots are for level and cultivation. The step from 9 to 10 is an evolution and takes item
// 1105, while the steps from 8 and from 10 take 1104. Cultivation also needs the pet's level to
// reach `evolve_need`: 4 is below 5, so no dot.
test.each([
  ['an ordinary step', { level: 5, enhance: 8 }, 1104, [true, true]],
  ['an evolution', { level: 5, enhance: 9 }, 1105, [true, true]],
  ['an evolution, with the goods for an ordinary step', { level: 5, enhance: 9 }, 1104, [true, false]],
  ['the step after an evolution', { level: 5, enhance: 10 }, 1104, [true, true]],
  ['a step above its level', { level: 4, enhance: 8 }, 1104, [false, false]],
  ['the end of its growth', { level: 6, enhance: 11 }, 1104, [false, false]],
])('red dots of a pet before %s', (_, state, itemId, shown) => {
  // Two pets of the kind are in the bag: enough for level 5, which costs 2, but not for level 4,
  // which costs 3. Level 6 costs 0, so only `max_level` can stop it.
  setTables({
    pet_main: [{ id: 3, quality: 4 }],
    pet_level: [
      { level: 4, quality: 4, cost: 3 },
      { level: 5, quality: 4, cost: 2 },
      { level: 6, quality: 4, cost: 0, max_level: 1 },
    ],
    pet_cultivate: [8, 9, 10, 11].map((cultivate) => ({
      quality: 4,
      cultivate,
      evolve_need: 5,
      cultivate_cost: '[item:1104:1]',
      evolve_cost: '[item:1105:1]',
      max_cultivate: Number(cultivate === 11),
    })),
  });
  ShenChongData.instance.shenChBagList = [Object.assign(ShenChongDefinition.instance.getVo(3), { num: 2 })];
  BagData.instance.setStacks([{ id: 1, itemId, num: 1, bagType: 1 }]);
  const pet = Object.assign(ShenChongDefinition.instance.getVo(3), state);
  expect([ShenChongData.instance.getLvBol(pet), ShenChongData.instance.getPeiyuBol(pet)]).toEqual(shown);
});

test('a pet gains by level, cultivation, skills and its group, and percentages raise their own value', () => {
  setTables({
    pet_main: [{ id: 1, group: 7 }],
    pet_level: [{ level: 3, quality: 5, effect: '[att:100];[att_percent:500]' }],
    pet_cultivate: [
      { quality: 5, cultivate: 12, effect: '[att:50];[hit:30]' },
      { quality: 5, cultivate: 10, evolve_effect: '[hp_percent:100]' },
    ],
    pet_skill: [{ id: 4, effect: '[hit:5]' }],
    pet_inspire: [
      { id: 1, level: 2, inspire: '[crt:1]' },
      { id: 2, level: 3, inspire: '[crt:9]' },
      { id: 3, level: 4, inspire: '[crt:99]' },
    ],
  });
  const pet = Object.assign(new ShenChongVo(), {
    itemId: 1,
    group: 7,
    quality: 5,
    level: 3,
    enhance: 12,
    skillInfo: '4',
  });
  const gains = (): unknown => ShenChongData.instance.getZdl(pet);
  // att is (100 + 50) * 1.05 = 157.5, rounded to 158. hit is 30 from cultivation and 5 from the
  // skill. The evolution at 10 still counts at cultivation 12, and its hp_percent stays as it is
  // because there is no hp to raise.
  expect(gains()).toEqual([
    [
      ['att', 158],
      ['hp_percent', 100],
    ],
    [['hit', 35]],
  ]);
  // This pet is the only one of group 7, so owning it completes the group. At level 3 the inspire
  // row of level 3 counts alone: crt 9, not 1 + 9. The `{}` below leaves the first list unchecked.
  ShenChongData.instance.shenChList = [pet];
  expect(gains()).toMatchObject([
    {},
    [
      ['hit', 35],
      ['crt', 9],
    ],
  ]);
});
