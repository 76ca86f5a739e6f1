/*
 * Plays the siege from end to end: a client is driven by taps against a server in the same
 * process, so a test can compare what both sides hold. Time is passed by the game's own clock
 * calls, which is how fights and hours go by. Rivals are bare clients that send requests without a
 * screen. Where a fight isn't the subject, tests change the server's towns directly or feed the
 * client a message.
 */
import { expect, test } from 'vitest';
import { attemptsLeft } from '../../../server/core/attempts';
import { held } from '../../../server/core/goods';
import { cities, takeTown, townOf } from '../../../server/modes/siege/towns';
import { heroes } from '../../../server/player/heroes';
import { BareClient } from '../../../test/bareClient';
import { type Game, play } from '../../../test/game';
import { MainSkillRender } from '../../battle/hud/MainSkillRender';
import { WarResult } from '../../battle/results/WarResult';
import { Attempts } from '../../config/attempts';
import { addAllRewards } from '../../config/formats/rewards';
import { UI_ID_SEIGE } from '../../core/constants';
import { ServerClock } from '../../core/time/ServerClock';
import { UIManager } from '../../core/ui/UIManager';
import { HOUR, MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { VipData } from '../../shop/vip/VipData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { SeigeArena } from './SeigeArena';
import { SeigeAuthPanel } from './SeigeAuthPanel';
import { SeigeCityDetail } from './SeigeCityDetail';
import { SeigeData } from './SeigeData';
import { SeigePanel } from './SeigePanel';
import { SeigeAreaDefinition } from './tables';

/** Starts a game with a player who is much stronger than everybody in the first lands. */
async function start(dungeonId = 400): Promise<Game> {
  // The dungeonId is set before the client starts. It decides which lands are open, as a land
  // needs a level no higher than this.
  const game = await play({ account: 'veteran', prepare: (player) => Object.assign(player, { dungeonId }) });
  await game.open(UI_ID_SEIGE);
  return game;
}
/**
 * Finds a town without an owner as the client sees it. Passing the first result as the exception
 * gives a second town of the same land. The test fails here if there is none.
 */
const freeTown = (area: number, except = 0): number =>
  SeigeData.instance.getArenaCitys(area).find(({ pid, cityId }) => !pid && cityId !== except)!.cityId;

async function attack(game: Game, cityId: number): Promise<void> {
  SeigeCityDetail.instance.show(cityId);
  await game.pass(300);
  await game.tap(SeigeCityDetail.instance.fightBtn);
  // A question comes up in some cases only, so it is confirmed if it is there.
  if (Alert.instance.parent) await game.tap(Alert.instance.sureBtn);
  // Two minutes are enough for the fight to run to its end and for its result to appear.
  await game.pass(120_000);
  // Some of these results have closed by themselves.
  for (const result of game.findAll(WarResult)) await game.tap(result.exitBtn);
  await game.pass(1000);
}

test('a town can be taken and guarded, pays tribute, and is lost when the player takes another one in its land', async () => {
  const game = await start();
  const { player } = game;
  // Both towns are picked before the first attack, while both are free. They lie in the same land,
  // which the last part of the test needs.
  const [first, second] = [freeTown(2), freeTown(2, freeTown(2))];
  await attack(game, first);
  expect(townOf(player.zone, first)!.holder).toEqual(player.pid);
  expect(SeigeData.instance.getCity(first)!.pid).toEqual(player.pid);
  expect(SeigeData.instance.getNullAreaId()).not.toBe(2);

  SeigeCityDetail.instance.show(first);
  await game.pass(300);
  await game.tap(SeigeCityDetail.instance.quickBtn);
  // Counts on the server which heroes guard the first town. The client's own count is checked
  // separately through getCityHero.
  const guards = () => [...heroes(player).values()].filter(({ defCity }) => defCity === first).length;
  expect(guards()).toBe(4);
  expect(RoleData.instance.getCityHero(first)).toBe(4);

  // Income is paid for every 8 hours, so 9 hours away make at least one payment due.
  await game.away(9 * HOUR);
  const renown = held(player, 'renown');
  await game.open(UI_ID_SEIGE);
  await game.tap(game.find(SeigePanel).rewardBtn);
  // Reads the amount of renown out of the town's reward text: a part such as renown:-1:120 would
  // give 120.
  const paid = Number(/renown:-1:(\d+)/.exec(cities.find(first)!.reward!)![1]);
  // At least this much, not exactly, because other towns of the player can pay renown as well.
  expect(held(player, 'renown') - renown).toBeGreaterThanOrEqual(paid);
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  expect(SeigeData.instance.rewards).toBe('');
  await game.tap(ShowRwPanel.instance.btn1);

  // Taking the second town gives up the first, and its four guards are released with it.
  await attack(game, second);
  expect(townOf(player.zone, first)!.holder).toBe(0);
  expect(townOf(player.zone, second)!.holder).toEqual(player.pid);
  expect(guards()).toBe(0);
});

test('an owner who looks at a town while another player takes it sees the new owner without the old guards', async () => {
  const game = await start();
  const { player, server } = game;
  const rival = new BareClient(server);
  rival.signIn('veteran1', player.zone.id);
  const town = freeTown(2);
  // Gives the player the town directly on the server, without a fight. The pause after it lets the
  // client hear of the change before the town is shown.
  takeTown(player, town);
  await game.pass(100);
  SeigeCityDetail.instance.show(town);
  await game.pass(300);
  await game.tap(SeigeCityDetail.instance.quickBtn);
  // Counts the places with a hero in the open popup. It is a function because the cells have to be
  // read again after the town changes hands.
  const guards = () => SeigeCityDetail.instance.roles.cells.filter(({ data }) => data.heroId).length;
  expect(guards()).toBe(4);
  takeTown(player.zone.players.get('veteran1')!, town);
  // The town was taken by a direct call and not by a client's request, so the waiting messages are
  // sent by hand.
  player.world.sendTold();
  await game.pass(300);
  expect(guards()).toBe(0);
  // The four places remain, now empty, which shows that the guards went and not the cells.
  expect(SeigeCityDetail.instance.roles.cells).toHaveLength(4);
  expect(SeigeCityDetail.instance.fightBtn.text).toBe('攻打');
  expect(RoleData.instance.getCityHero(town)).toBe(0);
});

test('a fight against the people of a town follows the rules of one against a player', async () => {
  const game = await start();
  SeigeCityDetail.instance.show(freeTown(2));
  await game.pass(300);
  await game.tap(SeigeCityDetail.instance.fightBtn);
  await game.pass(2000);
  expect(game.texts()).toContain('守军');
  // Against a player, skills are used automatically. Tapping one must give just the message about
  // that, though the foe here is only the town's people.
  await game.tap(game.findAll(MainSkillRender)[0]);
  expect(game.toasts()).toEqual(['这场战斗会自动施展技能']);
});

test('a player who is too late is told who was first, and loses no attempt', async () => {
  const game = await start();
  const { player, server } = game;
  const rival = new BareClient(server);
  rival.signIn('veteran1', player.zone.id);
  const { name } = player.zone.players.get('veteran1')!;
  const free = freeTown(2);
  // The rival begins first but hasn't won yet, so the town is still free and the player can begin
  // a fight for it too.
  rival.request('SEIGE_FIGHT', { cityId: free });
  await game.pass(3000);
  SeigeCityDetail.instance.show(free);
  await game.tap(SeigeCityDetail.instance.fightBtn);
  // Ends the rival's fight while the player's is still running, which makes the player the late
  // one.
  rival.request('WAR_PASS');
  await game.pass(3000);
  expect(game.texts()).toContain(`${name}抢先入城，攻城次数已退还`);
  await game.pass(5000);
  // The server has given the attempt back; the client agrees only if it has asked for the count
  // again after the fight.
  expect(VipData.instance.getLastTime(Attempts.siege)).toBe(attemptsLeft(player, Attempts.siege));
});

test('the owner of a capital can open its right once a day, and players are told of rights that others open', async () => {
  const game = await start(1200);
  const { player } = game;
  // Changes the owner in the server's data without telling anyone. The restart makes the client
  // load the towns afresh.
  Object.assign(townOf(player.zone, 126)!, { holder: player.pid });
  await game.restart();
  await game.open(UI_ID_SEIGE);
  await game.tap(game.find(SeigePanel).authBtn);
  // The right is listed but not open: its time is 0.
  expect(SeigeData.instance.authList[2]?.time).toBe(0);
  await game.tap('颁布');
  expect(SeigeData.instance.hasAuth(2)).toBe(true);
  expect(game.toasts()).toEqual(['令已颁布，人人受惠']);
  await game.pass(400);
  await game.tap({ x: 320, y: 1120 });
  expect(SeigeAuthPanel.instance.parent).toBeNull();
  // The list of rights opens again when another player opens one.
  game.hear('SeigeAuthChangeEvent', [{ authId: 1, time: 3600, name: '半糖师姐' }]);
  await game.pass(400);
  expect(SeigeAuthPanel.instance.parent).not.toBeNull();
  await game.tap({ x: 320, y: 1120 });
  await game.pass(1000);
  expect(game.texts()).toContain(`断潮城主 ${player.name}`);
  // An hour later the owner still can't open the right again, as the day's use is spent: the note
  // is there and the button's text is gone.
  await game.pass(HOUR);
  SeigeAuthPanel.instance.show();
  await game.pass(300);
  expect(game.texts()).toContain('今日已颁布');
  expect(game.texts()).not.toContain('颁布');
});

test('a town that has just changed hands can’t be attacked, and the map leads to a land and back', async () => {
  const game = await start();
  const town = SeigeData.instance.getArenaCitys(1).find(({ pid }) => pid && pid !== game.player.pid)!;
  // The protection is set on the client's copy of the town alone, so the refusal below has to come
  // from the client.
  town.safeUntil = ServerClock.instance.mvcTime + MINUTE;
  SeigeCityDetail.instance.show(town.cityId);
  await game.pass(300);
  // Drops earlier messages, so that the check below sees only the one from the tap.
  game.toasts();
  await game.tap(SeigeCityDetail.instance.fightBtn);
  expect(game.toasts()).toEqual(['这座城刚刚易主，正在保护中']);
  SeigeCityDetail.instance.hide();
  const place = SeigeData.instance.getNullAreaId();
  // Lands count from 1 and the cells from 0, hence the subtraction. The cast merely satisfies the
  // type of the cell's name.
  await game.tap(game.find(SeigePanel)[`land${(place - 1) as 0}`]);
  // The land stays open until the player leaves it by its button.
  UIManager.instance.hideAll();
  await game.open(UI_ID_SEIGE);
  expect(game.find(SeigeArena).title.text).toBe(SeigeAreaDefinition.instance.getOpenVo(place)!.area_name);
  await game.tap('返回');
  expect(SeigeData.instance.area).toBe(0);
});

test('after a lost connection, the map shows who has taken a town meanwhile', async () => {
  const game = await start();
  const town = freeTown(2);
  game.cut();
  await game.pass(1000);
  const other = new BareClient(game.server);
  const { pid } = other.signIn('veteran2', game.player.zone.id);
  other.request('SEIGE_FIGHT', { cityId: town });
  // Long enough for the other player's fight to end in a win while this client hears nothing of
  // it.
  await game.pass(90_000);
  expect(townOf(game.player.zone, town)!.holder).toBe(pid);
  // Once the link is back, the feature asks for the towns again because the client already had
  // some. Without that, the old owner would still be shown.
  game.restore();
  await game.pass(3000);
  await game.open(UI_ID_SEIGE);
  await game.pass(500);
  expect(SeigeData.instance.getCity(town)!.pid).toBe(pid);
});

test('the client accepts any number of rewards from the server', async () => {
  const game = await start();
  const [town] = cities.all;
  // This count is beyond the greatest length of an array, 4294967295. Repeating the reward text
  // once per payment would throw, so the sum has to come from multiplying.
  game.hear('SeigeRewardEvent', { [town.id]: 1e10 });
  await game.pass(100);
  expect(SeigeData.instance.rewards).toBe(addAllRewards(town.reward, 1e10));
});
