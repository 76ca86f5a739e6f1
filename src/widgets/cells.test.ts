/*
 * Checks how item and hero cells look by giving them records on a running stage and reading their
 * parts back. A game starts before each test, and the tests put shared state such as
 * `RoleData.instance` in place before they set `data` on a cell. Several tests give one cell a
 * series of records, which also catches looks left over from the record before.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Game, play } from '../../test/game';
import { Stage } from '../engine/stage';
import { HeroVo } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { EnumShopState } from '../shop/ShopData';
import { type Claim, ClaimRow } from './goods/ClaimRow';
import { CommonItemRender, CommonRadioRender } from './goods/hubCells';
import { BossRWRender, ItemRender } from './goods/itemCells';
import { CostLine } from './goods/price';
import { RolePic, RolePic3 } from './heroes/heroCells';
import { RoleRender } from './heroes/RoleRender';

let game: Game;
beforeEach(async () => {
  game = await play();
});

/**
 * `fields` come last, so a case can replace the default picture and grade.
 */
const hero = (fields: Partial<HeroVo>) => Object.assign(new HeroVo(), { pic: 'nanrole', quality: 5 }, fields);

test('a place in the line-up shows its hero, or what opens it', () => {
  const [plain, own] = [new RolePic(), new RolePic3()].map((cell) => Stage.instance.addChild(cell));
  // The order of these five values is the order in the expected arrays below.
  const looks = (cell: RolePic) => [
    cell.bg.source,
    cell.lv.text,
    cell.addBtn.visible,
    cell.sub.visible,
    cell.note.visible,
  ];
  const role = RoleData.instance;
  // 31 is past the 30 of the second case but only equals the 31 of the third. `RolePic3` offers
  // its button in the former and still names the condition in the latter.
  role.dungeonId = 31;
  role.heroList = [hero({ id: 5, heroId: 9, teamPos: 0 })];
  // The key 7 is the hero's id in the first case. That lights the note of `RolePic3`, while the
  // plain cell keeps it dark in each case.
  role.canupList = { 7: { canNote: true, canEquips: true } };
  const cases: [Partial<HeroVo>, unknown[], unknown[]][] = [
    [
      { id: 7, level: 20, teamPos: 9, awakenLv: 5 },
      ['ui_json.ui_550', '20', false, true, false],
      ['ui_json.ui_550', '20', false, true, true],
    ],
    [
      { id: 0, openLv: 30 },
      ['ui_json.ui_60', '30关开启', false, false, false],
      ['ui_json.ui_50', '', true, false, true],
    ],
    [
      { id: -1, openLv: 31 },
      ['ui_json.ui_60', '31关开启', false, true, false],
      ['ui_json.ui_60', '31关开启', false, true, false],
    ],
    [{ id: 0 }, ['ui_json.ui_50', '', true, false, false], ['ui_json.ui_50', '', true, false, true]],
  ];
  for (const [fields, shown, shownInOwnWindow] of cases) {
    // The level of 1 gives way to a case's own level. The empty places keep it, yet must not show
    // it: their text is '' or the condition.
    for (const cell of [plain, own]) cell.data = hero({ level: 1, ...fields });
    expect(looks(plain)).toEqual(shown);
    expect(looks(own)).toEqual(shownInOwnWindow);
  }
});

test('a cell without a record is hidden, and an empty place shows its button', () => {
  const item = { name: 'a shell', pic: 'gold', quality: 4, num: 2 };
  // `RoleRender` stands last because the expectations list three cells that hide and then the one
  // that stays.
  const cells = [new ItemRender(), new BossRWRender(), new CommonItemRender(), new RoleRender()];
  for (const cell of cells) Stage.instance.addChild(cell);
  const shown = (record?: typeof item) => {
    for (const cell of cells) cell.data = record;
    // The second value is false for the other three cells, as they aren't a `RoleRender`.
    return cells.map((cell) => [cell.visible, cell instanceof RoleRender && cell.addBtn.visible]);
  };
  const [gone, there] = [false, true].map((visible) => Array(3).fill([visible, false]));
  expect(shown()).toEqual([...gone, [true, true]]);
  expect(shown(item)).toEqual([...there, [true, false]]);
  // Repeats the first check after a record, so that a cell once filled has to become empty again.
  expect(shown()).toEqual([...gone, [true, true]]);
});

test('a reward shines while it can be claimed, has a tick after that, and shows its details at a tap', async () => {
  const cell = Stage.instance.addChild(new CommonItemRender());
  const { none, can, hav } = EnumShopState;
  // The last state, undefined, stands for an item that is no reward. The cell still has that
  // record when it is tapped below.
  const shown = [can, hav, none, undefined].map((customState) => {
    cell.data = { name: 'a shell', pic: 'gold', quality: 4, num: 2, customState };
    return [!!cell.getChildByLabel('recMc'), cell.imgHook.visible, cell.imgBg.visible];
  });
  expect(shown).toEqual([
    [true, false, false],
    [false, true, true],
    [false, false, false],
    [false, false, false],
  ]);
  await game.tap(cell);
  expect(game.texts()).toContain('a shell');
});

test('a switch stays as the player has left it', async () => {
  // Each call builds a new switch, so the second one can't know of the tap from the first one's
  // fields, only from what was kept outside them.
  const open = () => {
    const radio = Stage.instance.addChild(new CommonRadioRender());
    radio.init(11);
    return radio;
  };
  await game.tap(open());
  expect(open().selected).toBe(true);
  expect(game.device.storage.get('recuritDraw0')).toBe('1');
});

test('a row that cost too much looks as usual when its reward can be claimed', () => {
  class Row extends ClaimRow<Claim> {
    protected claimOf = (claim: Claim): Claim => claim;
  }
  const row = Stage.instance.addChild(new Row());
  const usual = { text: '', rewards: '[gold:-1:5]' };
  row.data = { ...usual, state: 'due' };
  const looks = () => [row.btn.up, row.btn.icon];
  // Taken from the row itself before it has had a price, so the last check compares with its real
  // look instead of fixed names.
  const due = looks();
  // The price is far beyond what the player has, so the button turns to its dull plate and shows
  // the material.
  row.data = { ...usual, state: 'open', price: { name: '', pic: 'iron', quality: 4, num: 1e12 } };
  expect(looks()).toEqual(['kit_json.plateOff', 'iron_png']);
  // This record has no price, so both plate and icon of the last one must go.
  row.data = { ...usual, state: 'due' };
  expect(looks()).toEqual(due);
});

test('a price shows whether the player can pay it', () => {
  const line = Stage.instance.addChild(new CostLine());
  // 150000 is less than the first price of 200000 and more than the second of 1000, which gives
  // one case of each kind. The amount held is only expected in the text when `show` gets true.
  RoleData.instance.copper = 150_000;
  line.show('[copper:-1:200000]', true);
  expect(line.count.text).toBe('150000/200000');
  expect(line.isEnough).toBe(false);
  line.show('[copper:-1:1000]');
  expect(line.count.text).toBe('1000');
  expect(line.isEnough).toBe(true);
});
