/*
 * Uses shared widgets in a running game and checks what the player would see and what the widgets
 * report. A new game starts before each test, which then opens a window or puts a widget on the
 * stage, taps it or sets its data, and compares the outcome. Taps and drags have to be awaited,
 * since the next check relies on their effect.
 */
import { beforeEach, expect, test } from 'vitest';
import { type Game, play } from '../../test/game';
import { some } from '../../test/goods';
import { feature, features, setFeatures } from '../core/feature';
import { UIPanel } from '../core/ui/UIComponent';
import { Component } from '../engine/component';
import { checkBox, label } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { Stage } from '../engine/stage';
import { RoleData } from '../player/RoleData';
import { ShopVo } from '../shop/tables';
import { ManyPicker, manyPicker, TickRow } from './bags/ManyPicker';
import { GoodsCard } from './goods/GoodsCard';
import { priceOf } from './goods/price';
import { Module } from './Module';
import { onSwipe } from './modes/onSwipe';
import { RankMark } from './ranks/RankRow';
import { TabRender, TabStrip } from './TabRender';

let game: Game;
beforeEach(async () => {
  game = await play();
});

test('several things can be chosen up to a limit, and count only when the player confirms', async () => {
  const settled: string[] = [];
  // The picker gets its row class through a function, so `Row` and `pets` may be declared further
  // down, as long as nothing is shown before.
  class Pets extends skinned(
    ManyPicker<{ name: string }>,
    skin(
      'PetsSkin',
      { width: 640, height: 1136 },
      manyPicker(() => Row, 1000002, 1000003),
    ),
  ) {
    protected limit = 2;
    override show(...chosen: { name: string }[]): void {
      super.show();
      this.fill(pets, chosen);
    }
    protected settle(chosen: { name: string }[]): void {
      settled.push(chosen.map(({ name }) => name).join());
    }
  }
  class Row extends skinned(TickRow<{ name: string }>, skin('RowSkin', { width: 500, height: 60 }, checkBox('box'))) {}
  const pets = ['fox', 'owl', 'cat', 'hen'].map((name) => ({ name }));
  const picker = new Pets();
  const boxes = () => game.findAll(Row).map(({ box }) => box);
  const ticks = () => boxes().map(({ selected }) => selected);
  picker.show(pets[3]);
  expect(ticks()).toEqual([false, false, false, true]);
  await game.tap(boxes()[1]);
  // Owl and hen already fill the limit of 2, so this tap on cat changes nothing.
  await game.tap(boxes()[2]);
  expect(ticks()).toEqual([false, true, false, true]);
  expect(settled).toEqual([]);
  // Removing hen makes room for cat. Then `btn1` settles the choice and closes the picker.
  await game.tap(boxes()[3]);
  await game.tap(boxes()[2]);
  await game.tap('btn1');
  expect(settled).toEqual(['owl,cat']);
  expect(picker.parent).toBeNull();
  picker.show();
  // With nothing ticked, `btn0` takes the first things in the list up to the limit and settles
  // them at once.
  await game.tap('btn0');
  expect(settled.at(-1)).toBe('fox,owl');
  expect(ticks()).toEqual([true, true, false, false]);
});

test('a tab that another feature brings is shown, and its panel is made when it is first opened', async () => {
  let made = 0;
  const PanelSkin = skin(
    'BroughtSkin',
    { width: 640, height: 1136, touchThrough: true },
    label({ text: 'from elsewhere' }),
  );
  class Brought extends skinned(UIPanel, PanelSkin) {}
  class Hall extends Module {
    override title = 'wz_json.03';
    protected override tabsOf = '999';
    /**
     * Three tabs are listed, but only tab 0 has a panel here. Tab 2 gets its panel from the key
     * `999.2` below, and tab 1, which has none, isn't shown.
     */
    override dataList = [0, 1, 2].map((idx) => ({ idx, txt: 1000002 }));
    override PanelList = [new Brought()];
  }
  const panel = () => {
    made++;
    return new Brought();
  };
  setFeatures([feature({ windows: { 999: { view: () => new Hall() } }, tabs: { '999.2': { panel } } }), ...features()]);
  await game.open('999');
  const tabs = game.findAll(TabRender);
  expect(tabs.map(({ data }) => data.idx)).toEqual([0, 2]);
  expect(made).toBe(0);
  // These are positions among the shown tabs, so 1 is the tab with idx 2. It is opened twice, yet
  // its panel is made once and kept in `PanelList`.
  for (const k of [1, 0, 1]) await game.tap(tabs[k]);
  expect(made).toBe(1);
  expect(game.find(Hall).curPanel).toEqual(game.find(Hall).PanelList[2]);
});

test('goods show their price, whether they are sold out, and who may buy them', () => {
  const card = Stage.instance.addChild(new GoodsCard());
  const role = RoleData.instance;
  // One card serves all cases, so each also checks that nothing of the case before stays visible.
  // The first result is the button's text, or false if the button is hidden.
  const looks = (fields: Partial<ShopVo>) => {
    const plain = { reward: some({ liqueur: 5 }), price: '[gold:-1:25]', vip: 0, buy_type: 0, intro: '' };
    card.data = Object.assign(new ShopVo(), plain, fields);
    return [card.btn.visible && card.btn.text, card.isEnough, card.gate.text !== '', card.isSoldOut, card.flag.visible];
  };
  Object.assign(role, { gold: 13, vip: 2 });
  expect(looks({})).toEqual(['25', false, false, false, false]);
  // Half of 25 is rounded up to 13, so 12 aren't enough.
  expect(looks({ intro: '5折', discount: 50 })).toEqual(['13', true, false, false, true]);
  expect(looks({ vip: 3 })).toEqual([false, false, true, false, false]);
  expect(looks({ buy_type: 1, buy_number: 0 })).toEqual([false, false, false, true, false]);
  expect(priceOf(Object.assign(new ShopVo(), { price: '' }))).toBeUndefined();
});

test('a place is shown as a medal, a number, a range, or the end of a list', () => {
  const mark = Stage.instance.addChild(new RankMark());
  const looks = (...places: Parameters<RankMark['show']>) => {
    mark.show(...places);
    // The number counts only where no medal is set, so `show` has to take away the medal of an
    // earlier place.
    return mark.medal.source ?? mark.number.text;
  };
  expect(looks(1)).toBe('ui_json.ui_81');
  expect(looks(4)).toBe('4');
  expect(looks(2, 3)).toBe('2-3');
  expect(looks(11, 200, 100)).toBe('100+');
  expect(looks(0)).toBe('');
});

test('a swipe makes one step and no tap, and a tap stays a tap', async () => {
  const [view, thing] = [new Component(), new Component()];
  Stage.instance.addChild(view).addChild(thing);
  for (const one of [view, thing]) Object.assign(one, { width: 640, height: 1136 });
  const steps: (number | string)[] = [];
  onSwipe(view, [200, 600], (by) => steps.push(by));
  thing.on('pointertap', () => steps.push('tap'));
  await game.pass(400);
  await game.drag({ x: 500, y: 400 }, { x: 380, y: 400 });
  await game.drag({ x: 100, y: 400 }, { x: 300, y: 420 });
  // At y 700 the drag lies outside the band from 200 to 600, so it makes no step and ends as a
  // tap.
  await game.drag({ x: 100, y: 700 }, { x: 300, y: 700 });
  await game.tap({ x: 300, y: 400 });
  expect(steps).toEqual([1, -1, 'tap', 'tap']);
});

test('a strip of tabs reports only a new choice', async () => {
  const strip = Stage.instance.addChild(new TabStrip());
  const chosen: number[] = [];
  // Listens before the tabs are set, so the result also shows that setting them reports nothing.
  // The second tap on tab 1 is silent, too.
  strip.on('choose', (idx) => chosen.push(idx));
  strip.tabs = [0, 1, 2].map((idx) => ({ idx, txt: 1000002 }));
  for (const k of [1, 1, 2]) await game.tap(strip.cells[k]);
  expect(chosen).toEqual([1, 2]);
  expect(strip.cells.map(({ btn }) => btn.selected)).toEqual([false, false, true]);
});
