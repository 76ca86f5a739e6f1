/*
 * Checks how texts of rewards and attributes become records, sums and lines for players, and how
 * equipment adds up its attributes. All tests read the same few table rows, which are set anew
 * before each one, so the expected values follow from those rows alone. A changed row can
 * therefore alter results in several tests. The names in the rows are Chinese because the expected
 * lines contain them.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../../test/tables';
import { forgetSingles } from '../../engine/single';
import { EquipDefinition } from '../../player/equip/tables';
import { AttributeDefinition, getAttributesStringArray, powerOf } from '../tables/AttributeDefinition';
import { getAttributesArray, getAttributesList, getOneAttributes } from './attributes';
import { addAllRewards, getRewardPreview, getRewards, getRewardsString } from './rewards';

beforeEach(() => {
  // Definitions are shared single instances, so they are dropped here for the tests to build them
  // from the rows set below.
  forgetSingles();
  setTables({
    goods: [
      { coding: 'gold', name: '元宝', goods_type: 1 },
      { coding: 'ploy_res', name: '花灯', goods_type: 1, show_type: 3 },
      ...['item', 'equip', 'drop', 'chip'].map((coding) => ({ coding, goods_type: 2 })),
    ],
    item: [
      { id: 1, name: '木料' },
      { id: 2, name: '铁料' },
      ...[5, 3, 5, 9].map((e_stage, k) => ({ id: 10 + k, e_stage })),
    ],
    item_chip: [{ id: 1, name: '残页' }],
    drop_list: [
      { id: 55, pro: 50, base_reward: '[gold:-1:2]', random_reward: '[item:1:1],1;[item:2:1],3' },
      { id: 56, pro: 0, base_reward: '[gold:-1:2]' },
    ],
    fighting: [
      { effect: 'att', intro: '攻击', fighting: 2 },
      { effect: 'hp', intro: '生命', fighting: 0.5 },
      { effect: 'crt', intro: '暴击', percent: 1 },
    ],
    game_config: [
      { id: 257, value: '50;60;70' },
      { id: 258, value: '80;90;100' },
    ],
    equip: [
      { id: 1, type: 2, quality: 4, att: 7, hp: 100, mold: 2, stage: 1, effect: '[att:10]' },
      { id: 2, type: 1, quality: 4, att: 10, mold: 4, client_group: 2 },
      { id: 3, type: 1, quality: 3, att: 10, mold: 1, client_group: 1 },
    ],
    equip_level: [1, 2].map((type) => ({ type, quality: 4, effect: '[att:10]' })),
    equip_refine: [{ type: 2, quality: 4, effect: '[def:10]' }],
    equip_gem: [1, 2, 3, 4].map((gem) => ({ gem, effect: `[${['att', 'def', 'm_def', 'hp'][gem - 1]}:5];[crt:1]` })),
    equip_star: [{ type: 2, quality: 4, stage: 1, effect: '[att:100];[att_percent:50]' }],
  });
});

// Equal things merge at the place of the first, so 5 and 3 make 8. Counts are rounded down: 3 at
// rate 0.5 gives 1. Of the two `ploy_res` entries only id 3 has a row. A drop keeps its own empty
// name and 0, as no count is written to it. Codings without a row in `goods` and empty brackets
// vanish.
test.each([
  ['[item:2:5];[item:2:3];[gold:-1:10]', 1, ['铁料 8', '元宝 10']],
  ['[item,1,5]', 1, ['木料 5']],
  ['[gold:-1:10]', 1.5, ['元宝 15']],
  ['[item:1:3]', 0.5, ['木料 1']],
  ['[ploy_res:3:4];[ploy_res:4:4]', 1, ['花灯 4']],
  ['[drop:55:1]', 1, [' 0']],
  ['[chip:1:2];[nothing:1:1];[];', 1, ['残页 2']],
  ['', 1, []],
  [undefined, 1, []],
])('getRewards reads %s at rate %d', (text, rate, expected) => {
  expect(getRewards(text, rate).map(({ name, num }) => `${name} ${num}`)).toEqual(expected);
});

test('rewards can be added up and written as text, and callers get copies of their own', () => {
  expect(addAllRewards('[item,1,5];[gold:-1:1];[item:1:3]')).toBe('[item:1:8];[gold:-1:1]');
  expect(addAllRewards('[item:1:5];[gold:-1:1]', 3)).toBe('[item:1:15];[gold:-1:3]');
  expect(getRewardsString('[gold:-1:3];[item:1:1]', 2)).toBe('元宝x6 木料x2 ');
  // Both records are kept across the second read: neither the new name nor the count of 9 may pass
  // from one read to the other.
  const [item, points] = getRewards('[item:1:1];[ploy_res:3:4]');
  item.name = 'mine';
  expect(getRewards('[item:1:1];[ploy_res:3:9]').map(({ name, num }) => [name, num])).toEqual([
    ['木料', 1],
    ['花灯', 9],
  ]);
  expect(points.num).toBe(4);
});

test('a preview shows the chance of each random reward', () => {
  // Drop 55 has a chance of 50 and weights of 1 and 3, so its choices get 50 × 1/4 = 12.5 and 50 ×
  // 3/4 = 37.5. Drop 56, with a chance of 0, loses even its certain gold, and 57 has no row.
  const shown = getRewardPreview('[item:1:1];[drop:55:1];[drop:56:1];[drop:57:1]');
  expect(shown.map(({ name, num, PromptRenderPro }) => [name, num, PromptRenderPro])).toEqual([
    ['木料', 1, undefined],
    ['元宝', 2, undefined],
    ['木料', 1, 12.5],
    ['铁料', 1, 37.5],
  ]);
});

test('a preview up to a stage leaves out later goods, and puts the highest stage first', () => {
  // Item 1 has no stage and item 13 has stage 9, above the limit of 5, so both go. Items 10 and 12
  // share stage 5 and are ordered by id, before item 11 with stage 3.
  const shown = getRewardPreview('[item:1:1];[item:13:1];[item:12:1];[item:11:1];[item:10:1]', 5);
  expect(shown.map((item) => (item as any).itemId)).toEqual([10, 12, 11]);
});

test('texts of attributes can be read as sums, as pairs and as lines for players', () => {
  // Both separators count, so `att` is 10 + 5. The empty entry and `[x]`, which has no value, are
  // skipped.
  expect(getAttributesList('[att:10];[att,5];;[hp:7];[x]')).toEqual({ att: 15, hp: 7 });
  expect(getAttributesArray('[att:10];[att:5];[hp:7]')).toEqual([
    ['att', 10],
    ['att', 5],
    ['hp', 7],
  ]);
  expect(getOneAttributes('[hp:7];[att:5]')).toEqual(['hp', 7]);
  expect(getOneAttributes('')).toEqual([]);
  expect(getAttributesStringArray('[att:10];[crt:1550]')).toEqual(['攻击：+10', '暴击：+15.5%']);
});

test('an attribute can be written with its name and value, and adds to power', () => {
  const table = AttributeDefinition.instance;
  expect(table.getNameAtt('att', 120)).toBe('攻击+120');
  expect(table.getNameAtt('crt', 1550)).toBe('暴击+15.5%');
  expect(table.getNameAtt('no', 1)).toBe('');
  expect(table.getNameAtt1('crt', 1500)).toBe('暴击：15%');
  expect(table.getNameAtt2('crt', 1234)).toBe('暴击 +12.34%');
  // A percentage comes back as text, a plain value as a number, and an empty text as 0.
  expect(table.getValue('[crt:1234]')).toBe('12.34%');
  expect(table.getValue('[att:5]')).toBe(5);
  expect(table.getValue('')).toBe(0);
  // The last argument multiplies the value first: 100 × 1.5 = 150 hundredths, shown as 1.5%.
  expect([1, 2, 3].map((style) => table.getNameAttStr1('[crt:100]', style, 1.5))).toEqual([
    '暴击+1.5%',
    '暴击：+1.5%',
    '暴击：1.5%',
  ]);
  const pairs: [string, number][] = [
    ['att', 10],
    ['hp', 25],
    ['no', 99],
  ];
  // 10 × 2 + 25 × 0.5 = 32.5, rounded down. `no` has no row in `fighting` and adds nothing.
  expect(Math.floor(powerOf(pairs))).toBe(32);
});

test('the attributes of equipment include its levels, refining, gems and stars', () => {
  const equip = EquipDefinition.instance.getVo(1);
  // The row has `att: 7`, but the value in its `effect` replaces it with 10.
  expect(equip).toMatchObject({ att: 10, enhanceLv: 0, jewels: '0;0;0;0;0' });
  expect(equip.getAttributes()).toEqual([
    ['att', 10],
    ['hp', 100],
  ]);
  Object.assign(equip, { enhanceLv: 2, refiningLv: 3, startLv: 1, jewels: '9;3;0;0;1' });
  // Two levels add 18 `att` and three refinings 27 `def`, nine tenths of 2 × 10 and 3 × 10. The
  // jewel 3 adds 3 × 5 `att` and the last one 5 `hp`, while the leading 9 and the gems' `crt`
  // leave no trace. The star's `att_percent` stays a pair of its own and doesn't raise `att`.
  expect(Object.fromEntries(equip.getAttributes())).toEqual({
    att: 10 + 18 + 15 + 100,
    def: 27,
    hp: 105,
    att_percent: 50,
  });
  equip.setZdl();
  // Only `att` and `hp` count, as `def` and `att_percent` have no row in `fighting`: 286 + 52.5
  // gives 338.
  expect(equip.getZdl()).toBe(Math.floor(143 * 2 + 105 * 0.5));
  const whole = Object.assign(EquipDefinition.instance.getVo(2), { enhanceLv: 1 });
  // This piece gets the full 10 for its level, unlike the one above.
  expect(whole.getAttributes()).toEqual([['att', 20]]);
  // An unknown id still gives a record, one without attributes.
  expect(EquipDefinition.instance.getVo(99).getAttributes()).toEqual([]);
  expect(EquipDefinition.instance.getEquipList().map(({ itemId }) => itemId)).toEqual([1, 3, 2]);
});
