/*
 * Plays accounts of different ages and checks which parts of the main scene show a red dot. The
 * first test asks the registered features for their signs, and the others look at the dots on the
 * screen. Goods and levels are changed on the server's player, so a test has to call `sendTold` or
 * restart the game before the screen can follow. Most expectations compare whole lists, so the
 * order in which values are collected matters.
 */
import { expect, test } from 'vitest';
import { grant, pay } from '../../server/core/goods';
import { lineUp } from '../../server/player/heroes';
import { play } from '../../test/game';
import { some } from '../../test/goods';
import { Items } from '../config/items';
import { SCENE_ID_MAIN, UI_ID_EQUIP, UI_ID_ROLE, UI_ID_SHENMISHOP } from '../core/constants';
import { features, gateOf, isOpen } from '../core/feature';
import { BagData } from '../player/bag/BagData';
import { EquipData } from '../player/equip/EquipData';
import { RoleModule } from '../player/hero/RoleModule';
import { RoleData } from '../player/RoleData';
import { TABS } from '../shop/mystery/ShenMiShopData';
import { RolePic } from '../widgets/heroes/heroCells';
import { TabRender } from '../widgets/TabRender';
import { BottomUiModule } from './bars/BottomUiModule';
import { buildings } from './home/buildings';
import { MainScenePanel } from './MainScenePanel';
import { TopIconData } from './TopIconData';
import { TopIconRender } from './TopIconRender';

/** Every icon, button and building that the player has, and whether it shows a sign. */
function signs(): [name: string, calls: boolean][] {
  // Features may leave out any of the three kinds, so each defaults to an empty object and adds
  // nothing. An icon's sign is a number: -1 drops it from the list, 1 means that it calls, and
  // other values keep it in the list as silent.
  return features().flatMap(({ topIcons = {}, buttons = {}, buildings: houses = {} }) => [
    ...Object.entries(topIcons).flatMap(([id, icon]): [string, boolean][] => {
      // An icon behind a closed gate gets -1 here without being asked. If it were kept as silent,
      // it would make the share of calling icons look smaller than it is.
      const sign = isOpen(gateOf(icon)) ? icon?.sign() : -1;
      return sign === -1 ? [] : [[id, sign === 1]];
    }),
    ...Object.entries(buttons).map(([id, { note }]): [string, boolean] => [id, !!note?.()]),
    ...Object.entries(houses).flatMap(([id, { note }]): [string, boolean][] =>
      isOpen(buildings[id as keyof typeof buildings].gate) ? [[id, !!note?.()]] : [],
    ),
  ]);
}

test.each([2, 7, 14, 30])(
  'on the morning of day %i, few icons and buttons have a red dot, and none for fights or sales',
  async (day) => {
    // Each day has its own account, for example `day7` for day 7.
    await play({ account: `day${day}` });
    const all = signs();
    const calling = all.filter(([, calls]) => calls).map(([name]) => name);
    // At least this one has to call. Without it, the test would also pass if no sign were ever
    // lit.
    expect(calling).toContain('0.2');
    // The limit is strict: of 20 entries, 7 may call (0.35), but 8 may not (0.4).
    expect(calling.length / all.length).toBeLessThan(0.4);
    // Shop, nobles; arena, bosses, dungeons, gauntlet, realm, contest.
    const silent = ['btn3', '0.1', 'arena', 'boss', '2.12', 'expedition', 'copy', 'crossServer'];
    // Compares names instead of a count, so that a failure tells which of them call.
    expect(calling.filter((name) => silent.includes(name))).toEqual([]);
  },
);

test('few buttons have a red dot after the player has visited them all, even after the page is loaded again', async () => {
  const game = await play({ account: 'day14' });
  // Looks up the parts again on each call, so that the list fits the scene as it stands after the
  // latest return to it.
  const calling = () => {
    const { fireBtn, recruitBtn, targetBtn, bagBtn, equipBtn } = game.find(BottomUiModule);
    const { btn0, btn1, btn5, btn8, marketBtn } = game.find(MainScenePanel);
    const icons = game.findAll(TopIconRender).map(({ btn }) => btn);
    const all = [fireBtn, recruitBtn, targetBtn, bagBtn, equipBtn, btn0, btn1, btn5, btn8, marketBtn, ...icons];
    return all.filter(({ note }) => note.visible);
  };
  await game.pass(1500);
  const morning = calling().length;
  // Icons call a second time, because several gifts may be behind them. Rewards that can be claimed keep their signs.
  for (let visits = 0; visits < 2 * morning && calling().length; visits++) {
    // The list gets shorter as dots go out, so the index wraps around its present length: with 5
    // dots left, visit 7 taps index 2. Counting on also moves past buttons that keep their dot,
    // where a fixed index would tap the same one again and again.
    const all = calling();
    await game.tap(all[visits % all.length]);
    await game.open(SCENE_ID_MAIN);
    await game.pass(1500);
  }
  // Makes sure that there were dots to visit, because the loop doesn't run at all if the morning
  // has none.
  expect(morning).toBeGreaterThan(3);
  expect(calling().length).toBeLessThanOrEqual(5);
  // After a restart the dots are worked out anew, so this fails if visits are forgotten when the
  // page loads.
  await game.restart();
  await game.pass(1500);
  expect(calling().length).toBeLessThanOrEqual(5);
});

test('the market has a red dot for coins that bring ten heroes, until the player has looked at them', async () => {
  const game = await play({ account: 'day30' });
  await game.pass(1500);
  const { marketBtn } = game.find(MainScenePanel);
  // The test keeps this object and reads its status again after the visit, so it relies on the
  // stall being updated in place.
  const [mystery] = TopIconData.instance.stalls.filter(({ idx, id }) => idx === 1 && id === 19);
  expect([marketBtn.note.visible, mystery.status]).toEqual([true, 1]);
  await game.open(UI_ID_SHENMISHOP, TABS.heroes);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1500);
  expect(mystery.status).toBe(0);
});

test('the beasts have a red dot while they can grow, however many gifts wait elsewhere', async () => {
  const game = await play({ account: 'day14' });
  await game.pass(1500);
  expect(game.find(MainScenePanel).btn40.note.visible).toBe(true);
});

test('a possible level of one hero lights no red dot, but raising the whole team does if it brings enough', async () => {
  const game = await play({ account: 'day14' });
  const { equipBtn, roleBtn } = game.find(BottomUiModule);
  // The heroes' button comes first and the equipment's second, as in the expectations below.
  const dots = () => [roleBtn.note.visible, equipBtn.note.visible];
  // Granting changes the server's player. `sendTold` and the short wait let the change reach the
  // buttons before their dots are read.
  const give = async (goods: string) => {
    grant(game.player, goods);
    game.player.world.sendTold();
    await game.pass(300);
  };
  await give('[hero_exp:-1:20000]');
  // Both possibilities are true while both dots stay dark, which proves that the dots don't simply
  // follow these two flags.
  expect([RoleData.instance.canLvUp, EquipData.instance.canUp, ...dots()]).toEqual([true, true, false, false]);
  await give(some({ starStone: 3000, advancePill: 3000, hero_exp: 600000, copper: 1000000 }));
  await game.pass(2000);
  expect(dots()).toEqual([true, false]);
});

test('until the whole team is raised together, the heroes’ button calls for one who is far behind the others', async () => {
  const game = await play();
  const heroes = lineUp(game.player);
  // Takes one level for each hero, in the order of the line-up. With fewer numbers a hero's level
  // would become undefined, so the test checks for three heroes before the first call.
  const isCalling = async (...levels: number[]) => {
    for (const [k, hero] of heroes.entries()) hero.level = levels[k];
    Object.assign(game.player, { level: 6 });
    game.player.resources.hero_exp = 100;
    await game.restart();
    return game.find(BottomUiModule).roleBtn.note.visible;
  };
  expect(heroes).toHaveLength(3);
  // The two calls run one after the other, since they change the same heroes. A hero at 4 is one
  // level behind 5 and stays silent, while one at 1 is four levels behind and calls.
  expect([await isCalling(5, 5, 4), await isCalling(5, 5, 1)]).toEqual([false, true]);
});

test('a button that was visited loses its red dot, and gets it back when more goods come', async () => {
  const game = await play({ account: 'veteran' });
  const { btn30 } = game.find(MainScenePanel);
  // `change` is either `grant` or `pay`, so the same steps serve for getting tickets and for
  // spending them.
  const calls = async (change: (tickets: string) => void, count = 1) => {
    change(`[item:${Items.starTicket}:${count}]`);
    game.player.world.sendTold();
    await game.pass(500);
    return btn30.note.visible;
  };
  // The four results in order: a first ticket lights the dot, one more after the visit doesn't,
  // paying all of them doesn't either, and a new ticket after that lights it again.
  const seen = [await calls((tickets) => grant(game.player, tickets))];
  await game.tap('btn0');
  await game.tap(btn30);
  await game.open(SCENE_ID_MAIN);
  seen.push(await calls((tickets) => grant(game.player, tickets)));
  // The count is read from the bag before the payment, so this spends every ticket and leaves
  // none.
  seen.push(await calls((tickets) => pay(game.player, tickets), BagData.instance.getCount(Items.starTicket)));
  seen.push(await calls((tickets) => grant(game.player, tickets)));
  expect(seen).toEqual([true, false, false, true]);
});

test('goods for the whole team light only the red dot for raising the team, and none on heroes, pieces and tabs', async () => {
  const game = await play({ account: 'day14' });
  grant(game.player, some({ starStone: 3000, advancePill: 3000, hero_exp: 600_000, copper: 1_000_000 }));
  game.player.world.sendTold();
  await game.open(UI_ID_EQUIP);
  const lit = () => game.findAll(RolePic).filter(({ note }) => note.visible).length;
  const tabs = () => game.findAll(TabRender).filter(({ dot }) => dot.visible).length;
  const seen = [lit(), tabs()];
  await game.open(UI_ID_ROLE);
  seen.push(lit(), tabs());
  expect(seen).toEqual([0, 0, 0, 0]);
  // Shows that the goods do suffice for raising the team. Otherwise the four zeros above could
  // merely mean that the player has too little.
  expect(game.find(RoleModule).teamBtnNote.visible).toBe(true);
});
