/*
 * Checks the stores that hold the player's heroes, line-up, equipment, bag and recruitment by
 * filling small tables, changing records and reading the derived lists back. The stores are shared
 * singletons, dropped before each test. Most tests write to the stores directly and raise an
 * `update` counter after changing records, before reading what depends on them. The last two start
 * a whole game and send changes through it, so they also cover the path from a push or event to
 * fields, messages and reports.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { play } from '../../test/game';
import { setTables } from '../../test/tables';
import { Items } from '../config/items';
import { ItemDefinition } from '../config/tables/ItemDefinition';
import { setFeatures } from '../core/feature';
import type { ResourceChange } from '../core/hooks';
import { BindUtil } from '../core/mvc/data';
import { ErrorCode } from '../core/text/ErrorCode';
import { forgetSingles } from '../engine/single';
import { BagData, BagUseData, type HeldItem } from './bag/BagData';
import { EquipData, type Piece } from './equip/EquipData';
import { EquipDefinition } from './equip/tables';
import { player } from './feature';
import { type HeroVo, newHero } from './hero/HeroVo';
import { FormationData } from './lineUp/FormationData';
import { RoleData } from './RoleData';
import { RecruitData, RecruitTypeVo } from './recruit/RecruitData';

beforeEach(() => {
  forgetSingles();
  setFeatures([{ lineUp: player.lineUp }]);
});

/**
 * Never goes back to 0, and heroes and pieces of equipment both draw from it, so no two records
 * made here share an id.
 */
let lastId = 0;
/**
 * Puts the hero straight into the list, as no server is there to send him. `growth` is assigned
 * last, so a test can override any field, even the id.
 */
function hero(heroId: number, growth: Partial<HeroVo> = {}): HeroVo {
  const hero = Object.assign(newHero(heroId), { id: ++lastId }, growth);
  RoleData.instance.heroList.push(hero);
  return hero;
}

describe('the line-up', () => {
  beforeEach(() => {
    // The second number of a condition is the stage that opens a place, and the three blank ones
    // are open from the start. `Object.entries` lists integer keys in ascending order, so the rows
    // for 10068 and 10071 come last in the table, wherever they stand here.
    const conditions = {
      63: '',
      64: '',
      65: '',
      66: '3_5',
      67: '3_15',
      10068: '3_40',
      68: '3_90',
      69: '3_140',
      70: '3_200',
      10071: '3_280',
    };
    // Heroes 1001 to 1003 have the higher grade 5, the others 3. With no rows in `fighting`, the
    // tests give heroes their power by hand.
    setTables({
      function: Object.entries(conditions).map(([id, condition]) => ({ id, condition })),
      hero_list: [1, 2, 3, 4, 5, 6, 7].map((id) => ({ id: 1000 + id, quality: id < 4 ? 5 : 3 })),
      fighting: [],
    });
  });
  // Ids differ from run to run, so they are cut down: 1 is a hero, 0 an empty place and -1 a
  // closed place of the reserve. The last number is the stage that a closed place waits for, or 0.
  const strip = () => RoleData.instance.onHeroList.map(({ id, teamPos, openLv }) => [Math.min(id, 1), teamPos, openLv]);

  test('shows ten places, with the stages that open them', () => {
    hero(1001, { teamPos: 4, fighting: 9 });
    hero(1002, { teamPos: 1, fighting: 7 });
    hero(1004, { teamPos: 2, fighting: 5 });
    hero(1005, { teamPos: 9, fighting: 3 });
    hero(1006, { fighting: 99 });
    RoleData.instance.dungeonId = 100;
    const front = [
      [1, 1, 0],
      [1, 2, 0],
      [1, 4, 0],
      [0, 3, 0],
      [0, 5, 0],
      [0, 6, 0],
    ];
    const reserve = [
      [1, 9, 0],
      [-1, 8, 140],
      [-1, 10, 200],
      [-1, 11, 280],
    ];
    expect(strip()).toEqual([...front, ...reserve]);
    // 9 + 7 + 5 + 3 = 24. The hero with 99 has no place, so he doesn't count.
    expect(RoleData.instance.power).toBe(24);
    // Reaching a stage isn't enough: at 40 the place with the condition 3_40 is still closed. A
    // closed place of the front keeps the id 0, and the hero at 9 keeps his place although the
    // reserve opens later.
    RoleData.instance.dungeonId = 40;
    expect(strip().slice(4, 7)).toEqual([
      [0, 5, 0],
      [0, 6, 40],
      [1, 9, 0],
    ]);
  });

  test('shows the front by place, and the reserve with the best hero first', () => {
    for (const [heroId, teamPos] of [
      [1001, 3],
      [1002, 1],
      [1004, 8],
      [1003, 10],
    ]) {
      hero(heroId, { teamPos });
    }
    RoleData.instance.update++;
    // Hero 1003 at place 10 has grade 5 and comes before 1004 at place 8 with grade 3. The list on
    // the next line goes by place alone, so there 8 precedes 10.
    expect(strip().map(([, teamPos]) => teamPos)).toEqual([1, 3, 2, 4, 5, 6, 10, 8, 9, 11]);
    expect(RoleData.instance.onRearHeroList.map(({ teamPos }) => teamPos)).toEqual([1, 3, 8, 10]);
  });

  test('lists the best heroes first, and takes each kind once', () => {
    const [weak, strong] = [hero(1004, { level: 2 }), hero(1004, { level: 9 })];
    const fighter = hero(1001, { teamPos: 1 });
    const role = RoleData.instance;
    role.update++;
    expect(role.heroList).toEqual([fighter, strong, weak]);
    expect(role.getBagHero()).toBe(true);
    // Both heroes of the kind 1004 are on offer while none of that kind stands in the line-up.
    // Once one does, the other is no longer offered.
    expect(role.getChooseHeros()).toHaveLength(2);
    const twin = hero(1001, { level: 5 });
    role.setTeamPos(strong.id, 2);
    expect(role.getBagHero()).toBe(false);
    expect(role.getChooseHeros()).toEqual([]);
    // The kind given here is the one to be replaced, so its twin may be chosen although that kind
    // already stands in the line-up.
    expect(role.getChooseHeros(1001).map(({ id }) => id)).toEqual([twin.id]);
  });

  test('refuses moves that leave the front empty or need a closed place', () => {
    const said = vi.spyOn(ErrorCode, 'addCode').mockReturnValue();
    setFeatures([{ lineUp: player.lineUp, isOpen: (fun) => fun !== 70 }]);
    hero(1001, { teamPos: 2 });
    hero(1002, { teamPos: 8 });
    RoleData.instance.update++;
    // The method is called without its store below, so it must not rely on the caller's `this`.
    const { panduan } = FormationData.instance;
    const moves = [
      [9, 2],
      [8, 2],
      [7, 2],
      [9, 8],
      [10, 8],
      [3, 8],
    ];
    // The hero at 2 is the whole front: he may not leave for the empty 9, but may swap with the
    // one at 8. Moving from 8 to 10 needs function 70, which is closed here. Of the two refusals,
    // only one gives a message.
    expect(moves.map(([target, origin]) => panduan(target, origin))).toEqual([false, true, true, true, false, true]);
    expect(said.mock.calls).toEqual([[100143]]);
    said.mockRestore();
  });
});

describe('equipment', () => {
  const wearer = () => hero(1001, { teamPos: 1, e_mold: 1 });
  beforeEach(() => {
    // Pieces of mold 4 suit the wearer, whose `e_mold` is 1, while the piece of mold 2 doesn't.
    const equip = (id: number, stage: number, quality: number, att: number, mold = 4) => ({
      id,
      type: 1,
      stage,
      quality,
      att,
      mold,
    });
    setTables({
      hero_list: [{ id: 1001, quality: 5 }],
      equip: [equip(1, 1, 5, 10), equip(2, 2, 3, 5), equip(3, 1, 5, 20), equip(4, 9, 9, 99, 2), equip(5, 1, 4, 1)],
      fighting: [{ effect: 'att', fighting: 1 }],
    });
  });
  function add(itemId: number, belongPid = 0): Piece {
    const piece = Object.assign(EquipDefinition.instance.getVo(itemId), { id: ++lastId, belongPid }) as Piece;
    piece.setZdl();
    EquipData.instance.addEquip(piece);
    return piece;
  }

  test('is better by stage, then grade, then power, and any piece is better than an empty slot', () => {
    const { id } = wearer();
    const equips = EquipData.instance;
    const [first, , , stranger] = [add(1), add(5), add(3), add(4)];
    equips.update++;
    // All three are of stage 1, so grade puts 5 last, and `att` puts 3 (20) before 1 (10). Piece 4
    // would win by stage and grade, but is left out for its mold.
    expect(equips.getOnEquips(1, id).map(({ itemId }) => itemId)).toEqual([3, 1, 5]);
    expect(equips.getEquip(equips.getBetterEquips(id)[0])!.itemId).toBe(3);
    equips.changeBelong(first.id, id);
    expect(equips.getTypeBetterEquip(id, 1)).toBe(true);
    expect(equips.getBetterEquips(id)).toHaveLength(1);
    // Piece 2 has a lower grade and less power than piece 3, but stage 2 outranks stage 1, so
    // nothing better remains.
    equips.changeBelong(add(2).id, id);
    expect(equips.getTypeBetterEquip(id, 1)).toBe(false);
    expect(equips.getBetterEquips(id)).toEqual([]);
    expect(equips.getOnEquips(1, id)).not.toContain(stranger);
  });

  test('is offered when it is new and in some way better than what a hero wears', () => {
    const offers: number[] = [];
    setFeatures([{ lineUp: player.lineUp, offerEquip: (piece) => offers.push((piece as Piece).itemId) }]);
    const { id } = wearer();
    RoleData.instance.update++;
    add(2, id);
    EquipData.instance.update++;
    // Added before `hasInit` is set, so it isn't offered: pieces that come with the first load are
    // no news.
    add(1);
    EquipData.instance.hasInit = true;
    // Piece 5 has a lower stage and less power than the worn piece 2, but grade 4 against 3.
    // Another piece 2 is merely equal and isn't offered.
    for (const itemId of [5, 4, 1, 2]) add(itemId);
    // A higher grade alone is enough, and pieces for other kinds of heroes don't count.
    expect(offers).toEqual([5, 1]);
  });
});

describe('the bag', () => {
  beforeEach(() => {
    const item = (id: number, type: number, quality = 3, more = {}) => ({ id, type, quality, ...more });
    setTables({
      item: [
        ...[item(901, 0), item(924, 0), item(925, 0), item(1, 0, 5), item(2, 1), item(3, 5, 4), item(4, 4)],
        ...[
          item(5, 3, 4, { e_stage: 1 }),
          item(6, 3, 3, { e_stage: 2, e_type: 2 }),
          item(7, 3, 3, { e_stage: 2, e_type: 1 }),
        ],
      ],
      item_chip: [
        { id: 11, type: 1, quality: 3, requirement: 5 },
        { id: 12, type: 2, quality: 6, requirement: 50 },
        { id: 13, type: 3, quality: 5, requirement: 5 },
        { id: 14, type: 5, quality: 5, requirement: 1 },
      ],
    });
    // Stack ids are the item ids plus 100, so a mix-up of the two shows in the results.
    const stack = (bagType: number) => (itemId: number) => ({ id: itemId + 100, itemId, num: 12, bagType });
    BagData.instance.setStacks([
      ...[901, 924, 925, 1, 2, 3, 4, 5, 6, 7].map(stack(1)),
      ...[11, 12, 13, 14].map(stack(2)),
    ]);
  });
  const ids = (list: { itemId: number }[]) => list.map(({ itemId }) => itemId);

  test('shows what can be used first, and materials last', () => {
    const bag = BagData.instance;
    // Equipment goes by stage before grade, so 5 comes last in spite of its grade 4, and equal
    // stages go by `e_type`. Item 925 appears in no view.
    expect([0, 1, 2, 3].map((view) => ids(bag.getitem(view)))).toEqual([
      [3, 2, 1, 7, 6, 5],
      [901, 924],
      [7, 6, 5],
      [4],
    ]);
    // Fragments that suffice for a hero come first: 12 are held, enough for 13 and 11, which need
    // 5, but not for 12, which needs 50 and so comes last despite its grade.
    expect([0, 1, 2].map((view) => ids(bag.getdebris(view)))).toEqual([[13, 11, 12], [], [14]]);
    expect(bag.getArr()).toEqual([[13], [11]]);
    // Keyed by the id of the stack, not of the item. 12 fragments at 5 each make 2 heroes, and the
    // rest is left over.
    expect(BagUseData.instance.getArr()).toEqual({ 111: 2, 113: 2 });
  });

  test('has a red dot while something can be used or combined', () => {
    const bag = BagData.instance;
    // `number` is what remains in the stack, not the difference.
    const left = (type: string, itemId: number, number: number) =>
      bag.changeBag({ type, pid: itemId + 100, itemId, number } as ResourceChange);
    expect(bag.itemTure).toBe(true);
    expect(bag.chipTure).toBe(true);
    left('item', 2, 0);
    left('chip', 11, 4);
    left('chip', 13, 0);
    // Fragments 14 are still held in plenty here, yet they don't light this dot.
    expect(bag.isTure).toBe(false);
    expect(bag.getCount(2)).toBe(0);
    expect(bag.getDebrisCount(11)).toBe(4);
    // The stack was gone, so it is created anew, with exactly the 5 that a hero needs.
    left('chip', 13, 5);
    expect(bag.itemTure).toBe(false);
    expect(bag.isTure).toBe(true);
    expect(bag.getdebris1(13)?.requirement).toBe(5);
  });

  test('lets the player choose as many goods as there are boxes', () => {
    const bag = BagData.instance;
    Object.assign(bag, { xuanzhongMax: 5, xuanzhongNums: { 0: 1, 2: 3 } });
    // 1 + 3 of 5 are chosen, so 1 is left. For a row already chosen, its own amount is added: 3 +
    // 1 = 4 for row 2, and 0 + 1 for row 7.
    expect(bag.getSelMax()).toBe(1);
    expect(bag.getSelMax(2)).toBe(4);
    expect(bag.getSelMax(7)).toBe(1);
  });
});

test('recruitment has red dots for free draws and tokens, and knows how many drinks new guests bring back', () => {
  setTables({
    hero_list: [
      { id: 1001, quality: 5, pic: 'a' },
      { id: 1002, quality: 4 },
      { id: 1003, quality: 6 },
    ],
    hero_recruit: [{ type: 2, quality: 5, intimacy: 300 }],
    game_config: [
      { id: 80, value: '10' },
      { id: 81, value: '50' },
    ],
  });
  const recruit = RecruitData.instance;
  // The second way has the time 0 in every case, which must not light a dot.
  const notes = (first: number, third: number) => {
    const ways = [first, 0, third].map((time, k) => Object.assign(new RecruitTypeVo(), { type: k + 1, time }));
    recruit.list.splice(0, 3, ...ways);
    recruit.update++;
    return [recruit.canNote1, recruit.canNote2, recruit.canNote3, recruit.canNote];
  };
  expect(notes(5, 5)).toEqual([false, false, false, false]);
  expect(notes(0, 5)).toEqual([true, false, false, true]);
  expect(notes(5, -1)).toEqual([false, false, true, true]);
  // With this token the third way gets its dot even though its time is still 5.
  BagData.instance.itemList = [Object.assign(ItemDefinition.instance.getVo(107), { itemId: 107, num: 1 }) as HeldItem];
  expect(notes(5, 5)).toEqual([false, false, true, true]);

  recruit.setGuests([
    { heroId: 1001, intimacy: 35 },
    { heroId: 1002, intimacy: -1 },
    { heroId: 1003, intimacy: 20 },
  ]);
  expect(recruit.heros.map(({ heroId }) => heroId)).toEqual([1003, 1001, 1002]);
  // One guest joins three sources: `pic` from the hero's row, `totalIntimacy` from the row for
  // grade 5, and `intimacy` from the server.
  expect(recruit.heros[1]).toMatchObject({ pic: 'a', totalIntimacy: 300, intimacy: 35 });
  // Two guests haven't joined yet. Further down only a guest with -1 is left, and refreshing is
  // allowed.
  expect(recruit.canRefresh()).toBe(false);
  expect(recruit.costCount).toBe(2);
  recruit.setGuests([{ heroId: 1002, intimacy: -1 }]);
  expect(recruit.canRefresh()).toBe(true);
  expect(recruit.costCount).toBe(0);

  hero(1001);
  recruit.initNewHero();
  expect([1001, 1002].map((id) => recruit.judgeNewHero(id))).toEqual([false, true]);
});

test('a push of amounts changes no other field of the player', async () => {
  const game = await play();
  const role = RoleData.instance;
  const [{ heroList }, before] = [role, Object.keys(role)];
  // Some of these are real fields of the store and `constructor` is inherited, so a plain check
  // with `in` would let them be overwritten.
  const things = ['star', 'treasure', 'pet', 'wing', 'heroList', 'update', 'constructor', 'pid'];
  const changes = things.map((type) => ({ type, pid: 7, itemId: 1, number: 3 }));
  // The valid `arrow` comes last, so its new value proves that the unknown types before it didn't
  // stop the push.
  for (const push of [6000, 6024]) game.player.push(push, [...changes, { type: 'arrow', number: push }]);
  await game.pass(40);
  expect(role.arrow).toBe(6024);
  expect(role.heroList).toBe(heroList);
  expect(role.pid).toEqual(game.player.pid);
  expect(Object.keys(role)).toEqual(before);
});

test('gains are shown to the player, and a new level is reported to page and app', async () => {
  const game = await play();
  const role = RoleData.instance;
  const push = async (...changes: object[]) => {
    game.hear('BagChangeEvent', changes);
    await game.pass(40);
    return game.toasts();
  };
  // Sets the starting amount. Amounts are totals, so the next push from 3 to 5 is shown as a gain
  // of 2.
  await push({ type: 'item', pid: 7, itemId: 106, number: 3 });
  const { name } = ItemDefinition.instance.getVo(106);
  expect(await push({ type: 'item', pid: 7, itemId: 106, number: 5 })).toEqual([`获得 ${name} x2`]);
  expect(BagData.instance.getCount(Items.liqueur)).toBe(5);
  // Neither change gives a message: the first carries `show`, and the second leaves the gold at 0.
  expect(await push({ type: 'item', pid: 7, itemId: 106, number: 9, show: 1 }, { type: 'gold', number: 0 })).toEqual(
    [],
  );
  expect(await push({ type: 'gold', number: 150 }, { type: 'renown', number: 4 })).toEqual([
    '获得 元宝 x150',
    '获得 声望 x4',
  ]);

  const told: unknown[] = [];
  globalThis.page!.functions.achievedLevel = (level: number) => told.push(level);
  // Emptied so that only reports from here on are counted. Setting level 39 below reaches the page
  // but not the device.
  game.device.told.length = 0;
  role.level = 39;
  role.exp = 30;
  // Whoever hears of the new experience already sees the new level.
  const levels: number[] = [];
  BindUtil.bindSetter(() => levels.push(role.level), role, 'exp');
  // Experience falls from 30 to 2 as the level rises, and a fall isn't shown as a gain. The next
  // push gives 9 - 2 = 7.
  expect(await push({ type: 'lord_exp', itemId: 40, number: 2 })).toEqual([]);
  expect(levels).toEqual([40]);
  expect(role.level).toBe(40);
  expect(await push({ type: 'lord_exp', itemId: 40, number: 9 })).toEqual(['获得 主公经验 x7']);
  expect(told).toEqual([39, 40]);
  expect(game.device.told).toEqual(['levelup_40']);
  role.dungeonId = 2500;
  expect(role.dungeonId).toBe(2000);
});
