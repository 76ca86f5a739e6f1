/*
 * Plays the realm through the client's own panels with a test server behind it. The tests compare
 * two states: realm() is what the client believes, and journeyOf(player) is what the server holds.
 * Many tests begin with enter and then combine choose, walkTo, fight and meet, while game.pass
 * moves the time on for answers and animations. Where a test changes the journey directly, the
 * client learns of it through a restart, a newly opened window or a piece of news, so that step
 * has to follow the change.
 */
import { expect, test } from 'vitest';
import { levelFor, strengthOf } from '../../../content/tables/campaign';
import { metAt } from '../../../content/tables/realmFoes';
import { grantQuietly } from '../../../server/core/goods';
import { Codes, Refusal } from '../../../server/core/refusal';
import { seeded } from '../../../server/core/seeded';
import { journeyOf, linksOf } from '../../../server/modes/realm/journey';
import { lineUpFor, teamAt } from '../../../server/people/lineUps';
import { addHero, heroes, lineUp } from '../../../server/player/heroes';
import { BareClient } from '../../../test/bareClient';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { holdings } from '../../../test/ledger';
import { UI_ID_COPY, UI_ID_FRIEND } from '../../core/constants';
import { RmList } from '../../core/net/RmList';
import { Dialog } from '../../core/ui/Dialog';
import { LiaoTianRender2 } from '../../social/chat/rows';
import { MiJingTshPanel3, MiJingTshRender } from './MiJingBlessings';
import { ask } from './MiJingCommands';
import { Kind, MiJingData } from './MiJingData';
import { MiJingTshPanel, MiJingTshPanel1 } from './MiJingEventPanels';
import { MiJingMoveEvent } from './MiJingEvents';
import { MiJingFriendPanel } from './MiJingFriendPanel';
import { MiJingMainRender } from './MiJingMainRender';
import { MiJingPanel } from './MiJingPanel';
import { fighters, MiJingRender } from './MiJingRender';
import { MiJingRolePic, MiJingRolePic1, MiJingRolePic2 } from './MiJingRoleCells';
import { MiJingRolePanel, MiJingRolePanel1 } from './MiJingRolePanels';

const realm = () => MiJingData.instance;
/** Kind of a point where nothing is left to do. */
const NOTHING = 12;

/** Starts a game and enters a stage. The line-up has the power that the stage needs. */
async function enter(stage: number): Promise<Game> {
  const game = await play({
    account: 'veteran',
    prepare(player) {
      // The foes of the stage set the measure for level and strength. The level is raised if
      // needed but never lowered.
      const met = metAt(stage);
      player.level = Math.max(player.level, levelFor(met));
      // All heroes leave their places first, so that the line-up built below consists of the
      // chosen team alone.
      for (const hero of lineUp(player)) hero.teamPos = 0;
      const [lead] = heroes(player).values();
      // The player's first hero keeps the lead, so the first entry of the generated team is
      // dropped and the rest are added as new heroes.
      const others = teamAt(met, 7, 0).slice(1);
      lineUpFor(player, [lead, ...others.map((heroId) => addHero(player, heroId))], strengthOf(met));
      for (const item of [21001, 21002, 21003, 21004, 21005]) grantQuietly(player, `[item:${item}:60]`);
      const journey = journeyOf(player);
      // The stage before the wanted one has to count as passed: enter(7) gives at least 6, and a
      // higher value stays.
      journey.passed = Math.max(journey.passed, stage - 1);
    },
  });
  await game.open(UI_ID_COPY);
  await game.tap(game.findAll(MiJingMainRender).find(({ data }) => data.stage === stage)!.btn);
  await game.tap('确定');
  await game.pass(600);
  return game;
}

/** Scrolls the map to a point and taps it. */
async function choose(game: Game, point: number): Promise<void> {
  const panel = game.find(MiJingPanel);
  const cells = panel.map.children.filter((child) => child instanceof MiJingRender);
  const cell = cells.find(({ data }) => data.pos.id === point)!;
  // Brings the point to 260;500 within the view before the tap. A cell at x = 700 needs a scrollH
  // of 440.
  panel.bar.scrollH = cell.x - 260;
  panel.bar.scrollV = cell.y - 500;
  await game.tap(cell);
}
async function walkTo(game: Game, point: number): Promise<void> {
  await choose(game, point);
  // The path is not there right after the tap, so an empty pos1 ends the wait only from the fourth
  // check on. Without that minimum the loop would stop before the walk began. Sixty rounds of 320
  // ms limit it to about 19 seconds; the extra second afterwards leaves time for the panel at the
  // goal.
  for (let k = 0; k < 60 && (realm().pos1.length || k < 3); k++) await game.pass(320);
  await game.pass(1000);
}

/** Fights to the end and returns to the map. */
async function fight(game: Game): Promise<void> {
  // The squad panel must be open already, since its button starts the battle.
  await game.tap('出征');
  await leaveFight(game);
}

test('a line-up with the required power can walk through the realm to its boss', async () => {
  const game = await enter(1);
  const exit = 60;
  expect(realm().startNum).toBe(1);
  expect(realm().myPos).toBe(1);
  expect(realm().isNext).toBe(false);
  // A walk to the exit can be stopped by a fight on the way, so each round sets out for the exit
  // again from wherever the last fight left the player. The limit of 20 turns an endless loop into
  // a failed expectation.
  for (let fights = 0; !realm().isNext && fights < 20; fights++) {
    await walkTo(game, exit);
    expect(game.findAll(MiJingRolePanel)).toHaveLength(1);
    await fight(game);
  }
  expect(realm().isNext).toBe(true);
  const { map, nameLb } = game.find(MiJingPanel);
  expect(nameLb.text).toBe('竹影秘境');
  expect((map.getChildByLabel(`point${exit}`) as MiJingRender).hp.visible).toBe(false);
});

test('each point where something waits shows a figure when in view, except the exit of the last stage', async () => {
  const game = await enter(10);
  const panel = game.find(MiJingPanel);
  const points = panel.map.children.filter((child) => child instanceof MiJingRender);
  const waiting = points.filter(({ data }) => fighters.includes(data.type.id));
  const isDrawn = (point: MiJingRender) => !!point.stand.getChildByLabel('figure');
  // Some points must still be without a figure at the start. Otherwise the loop below could not
  // show that scrolling into view is what draws them.
  expect(waiting.filter((point) => !isDrawn(point)).length).toBeGreaterThan(0);
  for (const point of waiting) {
    panel.bar.scrollH = point.x - 260;
    panel.bar.scrollV = point.y - 500;
    await game.pass(100);
    const isExit = point.data.type.id === Kind.exit;
    // The exit must give [false, ''] and the other points [true, '']. The label goes along as the
    // message, so a failure names its point.
    expect([isDrawn(point), point.nameLb.text], point.label).toEqual([!isExit, '']);
  }
});

/** Does what the event at the end of the walk demands. */
async function meet(game: Game, chance: () => number): Promise<void> {
  // Handles one event panel at most, by the class that is open. If none is open, the walk led to a
  // fight directly or to nothing that needs an answer.
  if (game.findAll(MiJingTshPanel).length) {
    await game.tap('出战');
  } else if (game.findAll(MiJingTshPanel1).length) {
    await game.tap('继续');
    await game.pass(600);
  } else if (game.findAll(MiJingTshPanel3).length) {
    const offers = game.findAll(MiJingTshRender);
    // chance() stays below 1, so the index stays in range: with three offers, 0.5 gives 1 and 0.99
    // gives 2.
    const chosen = offers[Math.floor(chance() * offers.length)];
    await game.tap(chosen);
    // The mark must be on the tapped offer and on no other.
    expect(offers.filter(({ chosen }) => chosen.visible)).toEqual([chosen]);
    await game.tap('继续');
  }
  // This is a separate question and not another branch above, because an answer given there can
  // itself open a squad panel.
  if (game.findAll(MiJingRolePanel1).length) {
    // This panel can open with all places empty. One hero from the list is then enough to begin
    // the fight.
    if (!game.findAll(MiJingRolePic1).some(({ vo }) => vo)) await game.tap(game.findAll(MiJingRolePic2)[0]);
    await fight(game);
  } else if (game.findAll(MiJingRolePanel).length) await fight(game);
  // Closes the dialogs from the last to the first, so that the next route starts from the bare
  // map.
  for (const popup of game.findAll(Dialog).reverse()) popup.hide();
  await game.pass(800);
}

test('after the guard is beaten, the way out of the farthest stage leads to the next one', async () => {
  const game = await enter(7);
  const journey = journeyOf(game.player);
  // The guard's defeat is written straight into the server's journey instead of being fought for.
  // The client still holds the old state, hence the restart below.
  Object.assign(journey, { isOpen: true, passed: 7 });
  // Puts the level far up, so that the level needed for the next stage does not stand in the way.
  game.player.level = 200;
  await game.restart();
  await game.open(UI_ID_COPY);
  await game.pass(600);
  // The exit has the highest number of its stage. As numbering runs on through the stages with
  // sixty points each, stage 7 ends at 420.
  await walkTo(game, Math.max(...journey.spots.keys()));
  await game.tap('确定');
  await game.pass(600);
  expect(realm().startNum).toBe(8);
  expect(journeyOf(game.player).stage).toBe(8);
  expect(realm().isNext).toBe(false);
  // The client and the server must agree on the place where the new stage begins.
  expect(realm().myPos).toBe(journeyOf(game.player).point);
});

test('a new walk takes the place of the present one, and a longer path begins where the player stands', () => {
  const walk = (path: number[]) => {
    realm().setWalk({ tarId: path.at(-1)!, obstacle: 0, eventId: 0, path });
    return realm().pos1;
  };
  realm().myPos = 1;
  // The player stands on 1, which is part of the path, so the walk starts with the point after it.
  expect(walk([1, 2, 3, 4])).toEqual([2, 3, 4]);
  realm().myPos = 2;
  // Point 2 is not on this path, so nothing is cut off, and the three points left from the walk
  // before are gone.
  expect(walk([4, 5])).toEqual([4, 5]);
  // A path of one point stays whole even if the player stands there already. Cutting it would
  // leave an empty walk with no arrival.
  expect(walk([2])).toEqual([2]);
});

test('a player who chooses another goal while walking still gets what was found on the way', async () => {
  const game = await enter(1);
  const [before, find, city] = [44, 45, 46];
  // Only the server's position is changed, so the client has to be restarted to show the figure
  // there.
  journeyOf(game.player).point = before;
  await game.restart();
  await game.open(UI_ID_COPY);
  await game.pass(600);
  // Makes sure that the map still has these kinds at these points, since the rest of the test
  // depends on a find lying just before the city.
  expect([find, city].map((point) => realm().getShJian(point)?.id)).toEqual([Kind.found, Kind.city]);
  game.toasts();
  await choose(game, find);
  // Short enough that the second tap comes while the figure is still on its way to the find.
  await game.pass(300);
  await choose(game, city);
  await game.pass(3000);
  // The find is used up although the goal changed before the figure was done with it, and the walk
  // still ends at the city.
  expect(realm().getShJian(find)?.id).toEqual(NOTHING);
  expect(game.toasts()).toEqual([]);
  expect(realm().posID).toEqual(city);
});

test('a tap just before the end of a walk leads on, and the first goal only opens if that is refused', async () => {
  const game = await enter(1);
  const [cave, guard] = [2, 4];
  const hurry = async () => {
    await choose(game, cave);
    // The second tap has to come shortly before the first walk ends. Together with the device's
    // delay of 85, its answer is then still under way when the figure arrives.
    await game.pass(230);
    await choose(game, guard);
    await game.pass(3000);
  };
  game.device.delay = 85;
  let walks = 0;
  // Counts walk requests alone, because the comparison of the command comes before the increment.
  // The second one, which is the tap on the guard in the first hurry, is refused; later ones pass
  // since the count has moved beyond 2.
  game.device.refuse = (id) => (id === RmList.WAR_MIJINGYDONG.command && ++walks === 2 ? Codes.missing : undefined);
  await hurry();
  // The refused tap must not swallow the arrival: the player stands at the cave and its panel is
  // open, which the next line relies on.
  expect(realm().posID).toEqual(cave);
  game.find(MiJingTshPanel1).hide();
  await hurry();
  expect(realm().posID).toEqual(guard);
  // Now that the second walk is granted, the cave's panel must not appear on the way; the guard's
  // squad panel is the one that opens.
  expect(game.findAll(MiJingTshPanel1)).toHaveLength(0);
  expect(game.findAll(MiJingRolePanel)).toHaveLength(1);
});

test('a hundred random routes through the realm never get stuck', async () => {
  const game = await enter(1);
  // The fixed seed gives the same routes in each run, so a failure can be repeated.
  const chance = seeded(11);
  let met = 0;
  for (let route = 0; route < 100; route++) {
    // This test is about walks, so all heroes get their health back.
    journeyOf(game.player).health.clear();
    // The player's own place is no walk, and the exit is left out so that the routes stay within
    // this stage.
    const goals = realm().allList.filter(({ pos, type }) => pos.id !== realm().myPos && type.id !== Kind.exit);
    const { pos } = goals[Math.floor(chance() * goals.length)];
    const before = realm().myPos;
    await walkTo(game, pos.id);
    const { posID, myPos } = realm();
    // Either the goal was reached, or something on the way stopped the walk and left its kind in
    // posTypeID.
    expect(posID === pos.id || realm().posTypeID > 0).toBe(true);
    expect(myPos).toBeGreaterThan(0);
    // Counts the routes that really moved the player or ended somewhere else. Without this count,
    // a hundred refused walks could pass unnoticed.
    if (myPos !== before || posID !== before) met++;
    await meet(game, chance);
    expect(game.findAll(MiJingPanel), `route ${route} to ${pos.id}`).toHaveLength(1);
    // After each event the client's position must equal the server's; a difference would carry
    // over into the following routes.
    expect(realm().myPos).toBe(journeyOf(game.player).point);
  }
  expect(met).toBeGreaterThan(90);
  expect(realm().allList.filter(({ type }) => type.id === 12).length).toBeGreaterThan(30);
}, 300_000);

test('a walk ends when a new realm begins', async () => {
  const game = await enter(1);
  const panel = game.find(MiJingPanel);
  // Sends the move without a tap on the map, so the test controls the moment exactly.
  ask(new MiJingMoveEvent({ num: 60 }));
  await game.pass(100);
  // After 100 ms the answer is known, but the figure has not arrived, so no squad panel may be
  // open yet.
  expect(realm().posTypeID).toEqual(Kind.guard);
  expect(game.findAll(MiJingRolePanel)).toEqual([]);
  // A new realm begins while the figure walks to a fight.
  journeyOf(game.player).period--;
  // The news makes the client ask for the realm again while its window exists. That is how it
  // learns that the period has changed.
  game.hear('MiJingChangeEvent', {});
  await game.pass(3000);
  expect(realm().startNum).toBe(0);
  expect(panel.stages.visible).toBe(true);
  // Three seconds would have been enough for the old walk to end. No panel may come from it now.
  expect(game.findAll(MiJingRolePanel)).toEqual([]);
  await game.tap(game.findAll(MiJingMainRender)[1].btn);
  await game.tap('确定');
  await game.pass(600);
  expect(realm().startNum).toBe(2);
  // Stage 1 holds the points 1 to 60, so the second stage begins at 61.
  expect(realm().myPos).toBe(61);
  expect(journeyOf(game.player).point).toBe(61);
});

test('a hero can leave the squad, come back, and change to another place', async () => {
  const game = await enter(1);
  const guard = realm().allList.find(({ type }) => type.id === Kind.guard)!;
  await walkTo(game, guard.pos.id);
  const squad = () => realm().heroList.length;
  const before = squad();
  await game.tap(game.findAll(MiJingRolePic)[0]);
  expect(squad()).toBe(before - 1);
  // Scrolls the list of heroes on, so that one without a place in the squad can be tapped.
  game.find(MiJingRolePanel).bar.scrollV = 144;
  await game.tap(game.findAll(MiJingRolePic).find(({ placed }) => !placed.visible)!);
  expect(squad()).toBe(before);
  const places = game.findAll(MiJingRolePic1);
  // Places up to 7 are the front and higher ones the reserve. The move takes a filled front place
  // to an empty one.
  const from = places.find(({ vo, front }) => vo && front <= 7)!;
  const to = places.find(({ vo, front }) => !vo && front <= 7)!;
  const hero = from.vo!.id;
  await game.drag(from, to);
  await game.pass(600);
  expect(realm().getFightUnit(to.front)?.id).toBe(hero);
  // With the other five in front, nobody can be dragged there from the reserve.
  await game.tap(to);
  expect(realm().getFightUnit(to.front)).toBeUndefined();
  // The place was emptied just before, so a refusal here comes from the rule about the front and
  // not from a hero who stands there.
  await game.drag(places.find(({ vo, front }) => vo && front > 7)!, to);
  await game.pass(600);
  expect(realm().getFightUnit(to.front)).toBeUndefined();
  // News of the realm closes the panel.
  game.hear('MiJingChangeEvent', {});
  await game.pass(600);
  expect(game.findAll(MiJingRolePanel)).toEqual([]);
});

test('friends who are asked for help beat the summoned boss, and the list then names them as asked', async () => {
  const game = await enter(1);
  const journey = journeyOf(game.player);
  const spot = [...journey.spots.values()].find(({ kind }) => kind === Kind.summoning)!;
  // This puts the player next to the point.
  [journey.point] = linksOf(spot.id);
  await game.open(UI_ID_COPY);
  await game.pass(600);
  await walkTo(game, spot.id);
  // The first visit shows the story and summons the boss. The second visit to the same point then
  // opens the boss's panel, because showBoss is set by that time.
  await game.tap('继续');
  await game.pass(600);
  await walkTo(game, spot.id);
  await game.tap('好友助战');
  await game.pass(600);
  await game.tap('一键求援');
  await game.pass(300);
  expect(game.toasts()).toEqual(['求援已经送出']);
  // The panel is shown anew so that its list reflects the request that was just sent.
  game.find(MiJingFriendPanel).show();
  await game.pass(300);
  expect(game.texts()).toContain('已求援');
  // Five minutes of game time give the friends room to act. A showBoss of 0 then means that the
  // boss is gone.
  await game.pass(300_000);
  expect(realm().getShJian(spot.id)!.showBoss).toBe(0);
});

test('the map of the realm stays hidden if the server does not send it', async () => {
  const game = await play({ account: 'veteran' });
  // Refuses each command from 7000 to 7099, while the rest of the game is answered as usual.
  game.device.refuse = (id) => (id >= 7000 && id < 7100 ? 5 : undefined);
  // The client is told that a stage is under way, so the map would be due. It must stay hidden all
  // the same, with the list of stages in its place.
  realm().startNum = 1;
  await game.open(UI_ID_COPY);
  await game.pass(2000);
  const { stages, allGroup } = game.find(MiJingPanel);
  expect(stages.visible).toBe(true);
  expect(allGroup.visible).toBe(false);
});

test('a friend’s call for help leads from the chat into the fight, and both players profit', async () => {
  const game = await play({ account: 'veteran' });
  // The friend has no screen and speaks to the same server by plain requests.
  const friend = new BareClient(game.server);
  const { pid } = friend.signIn('veteran2', game.player.zone.id);
  friend.request('FRIEND_APPLY', { pidArr: [game.player.pid] });
  await game.open(UI_ID_FRIEND, 2);
  await game.pass(500);
  await game.tap('同意');
  friend.request('WAR_MIJINGZHANGJ', { stage: 1 });
  const journey = journeyOf(game.server.world.accounts.get(pid)!);
  const boss = [...journey.spots.values()].find(({ kind }) => kind === Kind.summoning)!;
  // Wakes the boss directly on the server, which spares the friend the walk to it. The call for
  // help below depends on it.
  boss.isAwake = true;
  friend.request('WAR_MIJINGFRIENDLIST', { uids: [game.player.pid] });
  await game.pass(1000);
  await game.tap('前往');
  await game.pass(600);
  const { friendLable } = game.findAll(LiaoTianRender2).at(-1)!.speech;
  const { x, y } = friendLable.getGlobalPosition();
  const before = holdings(game.player);
  // The link is at the end of the message, so the tap goes 20 pixels to the left of where the text
  // ends, at half its height.
  await game.tap({ x: x + friendLable.textWidth - 20, y: y + friendLable.height / 2 });
  await leaveFight(game);
  expect(boss.wounds.size).toBeGreaterThan(0);
  expect([...journey.helped]).toEqual([game.player.pid]);
  expect(holdings(game.player)).not.toEqual(before);
  expect(game.findAll(MiJingPanel)).toHaveLength(1);

  // The call for help stays in the chat.
  const again = () => game.ask('WAR_MIJINGFRIENDZHAND', { id: pid });
  // With the boss asleep, neither side can use the old call: the helper's request and a new call
  // from the friend are both refused.
  boss.isAwake = false;
  expect(again).toThrow('100400');
  expect(() => friend.request('WAR_MIJINGFRIENDLIST', { uids: [game.player.pid] })).toThrow(new Refusal(Codes.changed));
  // Now the point itself has nothing left, and the friend stands on it. Starting its event must be
  // refused too.
  boss.kind = 12;
  journey.point = boss.id;
  expect(() => friend.request('WAR_MIJINGSHIJIANCHF', { endPoint: boss.id })).toThrow(new Refusal(Codes.changed));
  // The boss is back and awake, yet the request still fails, with a different code than before. By
  // now journey.helped already names this player.
  Object.assign(boss, { kind: Kind.summoning, isAwake: true });
  expect(again).toThrow('100401');
});
