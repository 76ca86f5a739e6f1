/*
 * Plays the tower through its real panels against a game server, with taps and passing time. Most
 * tests start from the same account, which has won floor 134 and so stands one win below a chest.
 * They compare what the panels show with the client's data and with the goods that the server
 * holds for the player.
 */
import { expect, test } from 'vitest';
import { strengthOf } from '../../../content/tables/campaign';
import { held } from '../../../server/core/goods';
import { lineUpFor, teamAt } from '../../../server/people/lineUps';
import { addHero, heroes, lineUp } from '../../../server/player/heroes';
import { createServer } from '../../../server/server';
import { type Game, play } from '../../../test/game';
import { WarResult } from '../../battle/results/WarResult';
import { UI_ID_TONGQUETAI } from '../../core/constants';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { TowerTip } from '../../widgets/modes/FightChain';
import { BLOCK } from './rules';
import { TowerBaZHRender } from './TowerBaZHRender';
import { TowerBZHPanel } from './TowerBZHPanel';
import { TowerChain } from './TowerChain';
import { TowerData } from './TowerData';
import { TowerMriRwPanel } from './TowerMriRwPanel';
import { TowerPanel } from './TowerPanel';
import { TowerRender } from './TowerRender';
import { TowerRwPanel } from './TowerRwPanel';

async function start(): Promise<Game> {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_TONGQUETAI);
  return game;
}
/**
 * Only the next floor shows its button to fight, so this finds at most the one that can be tapped.
 * It is undefined while a chest waits. It searches anew on each call, because the button moves to
 * another renderer after a win.
 */
const attack = (game: Game) => game.findAll(TowerRender).find(({ attack }) => attack.visible)?.attack;
const level = () => TowerData.instance.myTower!.level;

/** Waits until a series of fights has won the next floor. */
async function nextFloor(game: Game): Promise<void> {
  // Gives up quietly after 100 steps of 100 ms, that is 10 seconds. The checks after each call
  // have to notice if no floor was won.
  const before = level();
  for (let k = 0; k < 100 && level() === before; k++) await game.pass(100);
}

test('automatic fights win floors of the tower until a chest has to be opened', async () => {
  const game = await start();
  const panel = game.find(TowerPanel);
  // Level 134 lies in the block from 131 to 135, so the heading names floor 135.
  expect(level()).toBe(134);
  expect(panel.nameLb.text).toBe('135层');
  expect(panel.countdown.visible).toBe(false);
  await game.tap(panel.istrue);
  await game.pass(500);
  // The switch alone begins no fight. The first one needs a tap.
  expect(game.findAll(WarResult)).toEqual([]);
  await game.tap(attack(game)!);
  expect(panel.countdown.visible).toBe(false);
  expect(game.findAll(WarResult)).toHaveLength(1);
  await nextFloor(game);
  await game.pass(200);
  // Floor 135 ends the block. The series stops there, with no button to fight and no tip about a
  // next one.
  expect(level()).toBe(135);
  expect(panel.chestHint.text).toBe('先打开宝箱，再往上走');
  expect(attack(game)).toBeUndefined();
  expect(game.findAll(TowerTip)).toEqual([]);

  // Read from the server before the tap, because opening the chest pays out at once, before the
  // dialog is confirmed.
  const gold = held(game.player, 'gold');
  const chest = game.findAll(TowerRender).find(({ won }) => won.visible)!;
  await game.tap(chest.won);
  expect(game.find(TowerRwPanel).title.text).toBe('高塔宝箱');
  expect(held(game.player, 'gold')).toBeGreaterThan(gold);
  // With the chest open, the panel moves on to floors 136 to 140. The switch is still on, yet no
  // fight is announced.
  await game.tap('确定');
  expect(panel.nameLb.text).toBe('140层');
  expect(panel.holder.text).toBe(game.ask('WAR_STAGETOWER')!.occupyName || '虚位以待');
  expect(panel.istrue.selected).toBe(true);
  expect(game.findAll(TowerTip)).toEqual([]);

  // The player starts the series again. After this tap, it goes on by itself.
  await game.tap(attack(game)!);
  await nextFloor(game);
  await game.pass(100);
  expect(level()).toBe(136);
  // Shortly after the win on floor 136, the pause of three seconds is running and shows two full
  // seconds left.
  expect(panel.countdown.text).toBe('2s');
  expect(game.findAll(TowerTip)).toEqual([expect.anything()]);
  // This outlasts the pause, so the tip is gone and the next fight has already brought its result.
  await game.pass(3000);
  expect(game.findAll(TowerTip)).toEqual([]);
  expect(game.findAll(WarResult)).toHaveLength(1);
});

test('automatic fights in the tower end after a tap or a defeat', async () => {
  const game = await start();
  const panel = game.find(TowerPanel);
  // Taps the switch only if it is off, since a second tap would turn it off again.
  const chained = async () => {
    if (!panel.istrue.selected) await game.tap(panel.istrue);
    await game.tap(attack(game)!);
    await nextFloor(game);
    await game.pass(200);
  };
  // This first series ends at the chest of floor 135, which has to be opened before a tip can
  // appear. The second one wins floor 136, where the pause is running.
  await chained();
  await game.tap(game.findAll(TowerRender).find(({ won }) => won.visible)!.won);
  await game.tap('确定');

  await chained();
  await game.tap(game.find(TowerTip).btn);
  expect(panel.istrue.selected).toBe(false);
  expect(panel.countdown.visible).toBe(false);
  // Longer than the pause of three seconds, so a fight that was still planned would have shown its
  // result by now.
  await game.pass(5000);
  expect(game.findAll(WarResult)).toHaveLength(0);

  // This leaves only the lord in the line-up, who can't win.
  for (const hero of lineUp(game.player)) if (hero.heroId > 1) hero.teamPos = 0;
  await game.tap(panel.istrue);
  await game.tap(attack(game)!);
  await game.pass(5000);
  await game.tap(game.find(WarResult).exitBtn);
  // Unlike the tap on the tip, a defeat keeps the switch on and only ends the running series.
  expect(panel.istrue.selected).toBe(true);
  expect(game.findAll(TowerTip)).toEqual([]);

  // A player who goes to grow stronger finds the switch as it was.
  await game.tap(attack(game)!);
  await game.pass(5000);
  await game.tap(game.find(WarResult).advice.btn1);
  expect([TowerChain.instance.isOn, TowerChain.instance.isDue]).toEqual([true, false]);
});

test('fifty skipped floors take one request each, and no longer than the pauses between them', async () => {
  // The server is made here, so that the role can be built on it before the client signs in.
  const server = createServer({});
  const giant = server.world.zones[0].createRole('giant', 300);
  Object.assign(giant, { dungeonId: 300, level: 120 });
  // Empties the line-up first, so that `lineUpFor` decides alone who fights. The team is made
  // strong enough to win every floor of this test.
  for (const hero of lineUp(giant)) hero.teamPos = 0;
  const others = teamAt(1000, 7, 0).slice(1);
  const team = [...heroes(giant).values(), ...others.map((heroId) => addHero(giant, heroId))];
  lineUpFor(giant, team, strengthOf(900));
  const game = await play({ account: 'giant', server });
  await game.open(UI_ID_TONGQUETAI);
  const FLOOR = 2901;
  let asked = 0;
  // This hook sees each request. It only counts those for a floor: `void` makes it return
  // undefined, so it refuses none.
  game.device.refuse = (id) => void (asked += Number(id === FLOOR));
  const first = level();
  await game.tap('istrue');
  while (level() < first + 50) {
    const [floor, began] = [level(), Date.now()];
    await game.tap(attack(game)!);
    // Each round plays up to the next chest, for at most 400 steps of 100 ms, or 40 seconds.
    for (let k = 0; k < 400 && !TowerData.instance.isChestWaiting; k++) await game.pass(100);
    // The floors left in the block: 5 from level 130, but only 1 from level 134.
    const floors = BLOCK - (floor % BLOCK);
    expect(level()).toEqual(floor + floors);
    // The count runs over all rounds, so a request sent twice in any block would show up here.
    expect(asked).toEqual(level() - first);
    // Each result closes after three seconds. Three more pass before the next fight.
    expect(Date.now() - began).toBeLessThanOrEqual((2 * floors - 1) * 3000 + 500);
    await game.pass(300);
    await game.tap(game.findAll(TowerRender).find(({ won }) => won.visible)!.won);
    await game.tap('确定');
  }
});

// The numbers are the frames that pass before the connection breaks, and the floors that count as
// won afterwards.
test.each([
  ['a skipped fight', 0, 0],
  ['its result', 1, 1],
])(
  'if the connection breaks during %s, nothing is lost or doubled, and no fight begins by itself',
  async (_, frames, won) => {
    const game = await start();
    // Set on the chain directly, so that a further fight would follow if the series survived the
    // break.
    TowerChain.instance.isOn = true;
    // Each floor gives one of these items.
    const items = [102, 302, 305];
    const owned = () => [held(game.player, 'copper'), ...items.map((id) => held(game.player, 'item', id))];
    const [floor, before] = [level(), owned()];
    TowerChain.instance.begin(floor + 1);
    if (frames) await game.pass(16 * frames);
    game.cut();
    await game.pass(2000);
    game.restore();
    await game.pass(2000);
    await game.open(UI_ID_TONGQUETAI);
    // More than a pause, to catch a fight that begins by itself.
    await game.pass(5000);
    expect(level()).toEqual(floor + won);
    expect(game.findAll(WarResult)).toEqual([]);
    expect(game.findAll(TowerTip)).toEqual([]);
    // Compares the server's goods kind by kind. One won floor may raise exactly one of the four
    // counts, and an unfinished fight none.
    expect(owned().filter((count, k) => count > before[k])).toHaveLength(won);
    // The client must have the same counts as the server after signing in again.
    expect([RoleData.instance.copper, ...items.map((id) => BagData.instance.getCount(id))]).toEqual(owned());
  },
);

test('a free seat in the tower can be taken, and its pay is shown', async () => {
  const game = await start();
  await game.tap('塔主之位');
  await game.pass(500);
  const panel = game.find(TowerBZHPanel);
  expect(panel.myname.text).toBe('我的席位: 暂无');
  expect(panel.cost.visible).toBe(false);
  // Looks among the seats that are on the screen now, so the list has to be scrolled to a seat
  // first.
  const seatOf = (floor: number) => game.findAll(TowerBaZHRender).find(({ data }) => data.need_level === floor)!;
  const { level } = TowerData.instance.myTower!;
  // Seat 135 needs one floor more than the player has won, so it is locked and can't be taken.
  expect(seatOf(135).lock.visible).toBe(true);
  expect(seatOf(135).btn.visible).toBe(false);
  expect(level).toBe(134);
  // Scrolls by 17 steps of 130 pixels. The highest seats come first, so lower ones lie further
  // down.
  panel.bar.scrollV = 130 * 17;
  await game.pass(100);
  await game.tap(seatOf(105).btn);
  expect(panel.myname.text).toBe('我的席位: 105层');
  expect(panel.cost.visible).toBe(true);
  expect(seatOf(105).nameLb.text).toEqual(RoleData.instance.nickName);
  panel.bar.scrollV = 130 * 20;
  await game.pass(100);
  await game.tap(seatOf(90).btn);
  // A player holds one seat at a time. Taking seat 90 frees seat 105, which can be taken again.
  expect(seatOf(105).btn.text).toBe('入座');
  expect(seatOf(90).btn.visible).toBe(false);
  // The back button belongs to the window around the panel, so it is looked up in the parent.
  await game.tap(panel.parent!.getChildByLabel('backBtn') as never);
  expect(game.findAll(TowerPanel)).toHaveLength(1);
});

test('the daily reward of the tower comes in two forms, one of them for gold', async () => {
  const game = await start();
  await game.tap('每日奖励');
  const popup = game.find(TowerMriRwPanel);
  // The floor comes from `rewardLevel` in the player's state, which the panel passes to `show`.
  expect(popup.floorLb.text).toBe('昨日登上第 134 层，两份奖励任选其一');
  expect(popup.cost.count.text).toBe('100');
  const gold = held(game.player, 'gold');
  await game.tap(popup.paidBtn);
  // The price is checked on the server's side, and it equals the 100 shown in the dialog.
  expect(gold - held(game.player, 'gold')).toBe(100);
  // The button disappears with the claim, as the panel shows it only while `rewardState` is 1.
  expect(game.find(TowerPanel).recordBtn.visible).toBe(false);
});
