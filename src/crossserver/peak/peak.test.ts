/*
 * Plays the peak battles through the real screens against a test game: a whole match, leaving and
 * coming back, lost connections, the roster, the daily chest, the season track, the ranking and
 * the opening news. Most tests enter through the same helper, let game time pass in steps, and
 * compare what is on the screen with the state in FristZhdData. The last test needs no game and
 * checks sorting and exchanging on a bare FristZhdData.
 */
import { expect, test } from 'vitest';
import { career } from '../../../server/crossserver/peakSeason';
import { type Game, play } from '../../../test/game';
import { PeakScore } from '../../battle/results/PeakScore';
import { WarResult } from '../../battle/results/WarResult';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { RmList } from '../../core/net/RmList';
import { upTo } from '../../engine/count';
import { RoleData } from '../../player/RoleData';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { FristZhdData } from './FristZhdData';
import { FristZhdPanel } from './FristZhdPanel';
import { FristZhdPanel1 } from './FristZhdPanel1';
import { FristZhdPhPanel } from './FristZhdPhPanel';
import { FristZhdRender } from './FristZhdRender';
import { FristZhdRolePanel } from './FristZhdRolePanel';
import { FristZhdRzhPanel } from './FristZhdRzhPanel';
import { FristZhdSetPanel } from './FristZhdSetPanel';
import { FristZhdTip } from './FristZhdTip';
import { FristZhdXzPanel } from './FristZhdXzPanel';
import { FristZhdPic, FristZhdPic1, FristZhdPic2, FristZhdPic4 } from './peakCells';
import { steps } from './rules';

/**
 * The texts of the two refusals in the draft: confirming too early, and choosing one hero too
 * many.
 */
const [TOO_FEW, ENOUGH] = ['还没有选够英雄', '已经选够了'];

/**
 * Opens the window on a tab: 0 is the lobby with the search, 1 the season track, 2 the ranking.
 * The 600 ms let the page settle.
 */
async function enter(tab = 0): Promise<Game> {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_FRISTZHD, tab);
  await game.pass(600);
  return game;
}

/** Lets time go by until something is on the screen. */
async function until(game: Game, isThere: () => boolean, most = 30_000): Promise<void> {
  // Looks every 200 ms of game time and stops at the first success. The error lists the texts on
  // the screen, which shows where the game got stuck.
  for (let waited = 0; !isThere(); waited += 200) {
    if (waited > most) throw new Error(`it never came; shown are ${game.texts().join(', ')}`);
    await game.pass(200);
  }
}

test('a peak match leads from the search through choice and line-up to the fight and its score', async () => {
  const game = await enter();
  const peak = FristZhdData.instance;
  const lobby = game.find(FristZhdPanel1);
  const { code } = peak;
  await game.tap(lobby.searchBtn);
  expect(lobby.searchBtn.text).toBe('取消匹配');
  expect(lobby.heroesBtn.enabled).toBe(false);
  expect(lobby.cdLb.visible).toBe(true);
  const sent: number[] = [];
  // The hook is used to record requests. It returns undefined, so none is refused and the match
  // goes on.
  game.device.refuse = (request) => void sent.push(request);
  await until(game, () => game.findAll(FristZhdXzPanel).length > 0);
  await game.pass(500);
  // Changing from the lobby to the draft because a match was found must not end that match.
  expect(sent).not.toContain(RmList.WAR_FRISTZHDEND.command);
  const draft = game.find(FristZhdXzPanel);
  expect(draft.rivalName.text).toBe(`对手：${peak.difRole.name}`);

  for (const { bans, count } of steps) {
    await until(game, () => draft.draft.visible && draft.sureBtn.visible);
    // A function and not a list, because each tap fills the pool again and may change the cells. A
    // visible veil marks heroes who can't be chosen.
    const free = () =>
      game.findAll<FristZhdPic2 | FristZhdPic4>(bans ? FristZhdPic4 : FristZhdPic2).filter(({ veil }) => !veil.visible);
    // Empties the messages, so that the check below sees just those of this step.
    game.toasts();
    await game.tap(draft.sureBtn);
    // One hero too many is refused, and one who was tapped twice isn't chosen.
    for (const k of [0, 0, 0, 1, 2].slice(0, count + 3)) await game.tap(free()[k]);
    // The first message comes from confirming with nothing chosen. For one hero the taps are 0, 0,
    // 0, 1: chosen, taken back, chosen, refused. For two heroes they are 0, 0, 0, 1, 2, and the
    // last is refused. A step with more heroes would need a longer list of taps.
    expect(game.toasts()).toEqual([TOO_FEW, ENOUGH]);
    expect(peak.jinyongRole).toHaveLength(count);
    await game.tap(draft.sureBtn);
    expect(draft.sureBtn.visible).toBe(false);
    expect(draft.waiting.visible).toBe(true);
    expect(peak.isOwnTurn).toBe(false);
    // The turn comes back when the rival has finished the step too.
    await until(game, () => peak.isOwnTurn);
  }
  await until(game, () => game.findAll(FristZhdSetPanel).length > 0);
  expect(peak.battleHeros).toHaveLength(5);

  const field = game.find(FristZhdSetPanel);
  // The places come from the server after the panel opens, so the test waits until all five heroes
  // have one.
  await until(game, () => Object.keys(peak.rolePos).length === 5);
  await game.pass(600);
  const [moved] = peak.battleHeros;
  const from = peak.rolePos[moved];
  // Places count from 1 and the fields from 0, so a hero on place 3 is in pos2. The cast only
  // satisfies the type checker.
  await game.drag(field[`pos${(from - 1) as 0}`], field.pos6);
  await game.pass(600);
  // The field pos6 is place 7.
  expect(peak.rolePos[moved]).toBe(7);
  expect(field.pos6.vo?.id).toEqual(moved);
  await game.tap(field.fightBtn);
  await until(game, () => !game.findAll(FristZhdSetPanel).length);
  // A fight takes far longer than a step of the draft, hence the higher limit.
  await until(game, () => game.findAll(PeakScore).length > 0, 150_000);
  const { scores } = game.find(PeakScore);
  // The new score is in code2 first. Once the player is back in the lobby, code has caught up with
  // it, as checked below.
  expect(peak.code2).not.toBe(code);
  expect(scores.text).toContain(`${peak.code2}(`);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(1000);
  expect(game.find(FristZhdPanel1)).toBe(lobby);
  expect(peak.code).toEqual(peak.code2);
  expect(peak.useChallengeNum).toBe(1);
  expect(lobby.box.rewardLb.text).toBe('挑战 1/3');
  await game.tap(lobby.recordBtn);
  expect(game.find(FristZhdRzhPanel).txt.text).toContain(peak.difRole.name);
});

test('leaving the page cancels the search, and a player who leaves a match comes back into it', async () => {
  const game = await enter();
  const lobby = game.find(FristZhdPanel1);
  await game.tap(lobby.searchBtn);
  // The button rests after a tap.
  await game.tap(lobby.searchBtn);
  // The second tap came too soon to cancel, so the search is still running.
  expect(FristZhdData.instance.pptime).toBeGreaterThan(0);
  game.toasts();
  await game.tap('排行');
  await game.pass(8000);
  // Without the cancellation, a match could be found within these 8 seconds and take the player
  // away from the ranking.
  expect(game.toasts()).toEqual([]);
  expect(game.findAll(FristZhdXzPanel)).toHaveLength(0);
  await game.tap('对决');
  await game.tap(lobby.searchBtn);
  await until(game, () => game.findAll(FristZhdXzPanel).length > 0);
  await game.tap('主城');
  await game.pass(1000);
  expect(game.findAll(FristZhdXzPanel)).toHaveLength(0);
  await game.open(UI_ID_FRISTZHD);
  await game.pass(1000);
  // The window was opened without a tab, and still it shows the draft, because the match goes on.
  expect(game.findAll(FristZhdXzPanel)).toHaveLength(1);
});

test('after a lost connection, the player comes back to the present step of the match, or to its end', async () => {
  const game = await enter();
  const peak = FristZhdData.instance;
  // Cuts the connection for a time, allows 3 seconds for the return, and opens the window again as
  // a player would.
  const away = async (ms: number) => {
    game.cut();
    await game.pass(ms);
    game.restore();
    await game.pass(3000);
    await game.open(UI_ID_FRISTZHD);
    await game.pass(600);
  };
  await game.tap(game.find(FristZhdPanel1).searchBtn);
  await until(game, () => game.findAll(FristZhdXzPanel).length > 0);
  await away(40_000);
  expect(game.findAll(FristZhdXzPanel)).toHaveLength(1);
  // The first step ran out during the 40 seconds, so the draft has moved on without the player.
  expect(peak.dijilen).toBe(2);
  await until(game, () => game.findAll(FristZhdSetPanel).length > 0, 300_000);
  game.toasts();
  // The server gets the request for the heroes' places only when the fight has begun.
  await away(40_000);
  await until(game, () => game.findAll(WarResult).length > 0, 150_000);
  expect(game.toasts()).toEqual([]);
  await game.tap(game.find(WarResult).exitBtn);
  await game.pass(600);

  const { code } = peak;
  await game.tap(game.find(FristZhdPanel1).searchBtn);
  await until(game, () => game.findAll(FristZhdXzPanel).length > 0);
  // Long enough for the whole match to end without the player. It still counts as the second
  // challenge and changes the score.
  await away(400_000);
  expect(game.findAll(FristZhdXzPanel)).toEqual([]);
  expect(peak.useChallengeNum).toBe(2);
  expect(peak.code).not.toBe(code);
});

test('the roster takes ten heroes, no two of a kind, and holding a hero only shows the details', async () => {
  const game = await enter();
  const lobby = game.find(FristZhdPanel1);
  await game.tap(lobby.heroesBtn);
  await game.pass(400);
  const panel = game.find(FristZhdRolePanel);
  // Empty slots have no data and are dropped, so the length is the number of chosen heroes.
  const slots = () => panel.chosen.cellsOf(FristZhdPic).flatMap(({ data }) => data ?? []);
  const [first] = slots();
  await game.tap(panel.chosen.cellsOf(FristZhdPic)[0]);
  expect(slots()).toHaveLength(9);
  await game.tap(panel.saveBtn);
  await game.tap(panel.btn0);
  game.toasts();
  await game.tap(lobby.searchBtn);
  // Nine heroes could be saved, but a search needs all ten.
  expect(game.toasts()).toEqual(['先在名册里登记十位英雄']);

  // Opens the roster again, this time through a hero cell and not through the button.
  await game.tap(game.findAll(FristZhdPic).at(-1)!);
  await game.pass(400);
  // Finds the cell by id at the time of each tap, since the list may have been drawn again since
  // the last one.
  const cellOf = (id: number) => panel.all.cellsOf(FristZhdPic1).find(({ data }) => data.id === id)!;
  // 1300 ms is just over the 1200 ms that make a hold, so the details open and the roster keeps
  // its nine heroes.
  await game.hold(cellOf(first.id), 1300);
  expect(game.findAll(RoleTip)).toHaveLength(1);
  expect(slots()).toHaveLength(9);
  RoleTip.instance.hide();
  await game.pass(300);
  // Another hero of the same kind comes to the roster.
  const [other] = slots();
  await game.tap(cellOf(first.id));
  // A copy with the same prototype and kind but another id. It must count as the same kind, and
  // not as the same hero.
  const twin = Object.assign(Object.create(Object.getPrototypeOf(first)), first, { id: 1 });
  expect(slots()).toHaveLength(10);
  expect(FristZhdData.instance.xuanzhRoles1(twin)).toBe(true);
  expect(FristZhdData.instance.xuanzhRoles(twin)).toBe(false);
  await game.tap(cellOf(other.id));
  // Tapping a chosen hero in the lower list takes the hero out again, just like a tap on the slot.
  expect(slots()).toHaveLength(9);
});

test('three matches a day open a chest, once', async () => {
  const game = await play({ account: 'veteran' });
  // Set on the server's side before the window opens, so that the first answer already has three
  // matches.
  career(game.player).today = 3;
  await game.open(UI_ID_FRISTZHD);
  await game.pass(600);
  const { box } = game.find(FristZhdPanel1);
  const { ms_medal } = RoleData.instance;
  const gained = () => RoleData.instance.ms_medal - ms_medal;
  expect(box.rewardLb.text).toBe('挑战 3/3');
  await game.tap(box.reward);
  expect(gained()).toBe(20);
  // With the first box taken, the label counts the same three matches towards the next goal of
  // six.
  expect(box.rewardLb.text).toBe('挑战 3/6');
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  ShowRwPanel.instance.hide();
  // A tap on the next box only shows what is in it.
  await game.tap(box.reward);
  expect(gained()).toBe(20);
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
});

test('the season track pays for the scores that were reached, and again after the pass is bought', async () => {
  const game = await enter(1);
  const panel = game.find(FristZhdPanel);
  const peak = FristZhdData.instance;
  const rows = () => panel.list.cellsOf(FristZhdRender);
  // A row is due when its button can be seen and pressed.
  const due = rows().filter(({ claimBtn }) => claimBtn.visible && claimBtn.enabled);
  expect(due).toHaveLength(2);
  // The list has scrolled to the first step with a reward.
  await game.tap(due[0].claimBtn);
  expect(due[0].claimBtn.visible).toBe(false);
  // The free reward is taken, so the row now offers to unlock the second one.
  expect(due[0].unlockBtn.visible).toBe(true);
  expect(due[0].bossrw.data.num).toBeGreaterThan(0);
  await game.tap(due[0].unlockBtn);
  const { gold } = RoleData.instance;
  await game.tap(game.find(FristZhdTip).buyBtn);
  expect(peak.type).toBe(1);
  expect(gold - RoleData.instance.gold).toBe(3000);
  expect(panel.btn.enabled).toBe(false);
  // The same row pays a second time, now for the pass. Afterwards neither button is left.
  await game.tap(due[0].claimBtn);
  expect(due[0].claimBtn.visible).toBe(false);
  expect(due[0].unlockBtn.visible).toBe(false);
  await game.tap(due[1].claimBtn);
  expect(due[1].claimBtn.visible).toBe(false);
  expect(peak.taskLvs1).toHaveLength(2);
});

test('the peak ranking has three players on the podium, and the player’s own row below', async () => {
  const game = await enter(2);
  const panel = game.find(FristZhdPhPanel);
  const { gloryRanks, gloryRanks1, myRole, code } = FristZhdData.instance;
  // The podium and the list below it come from two arrays. Joined, they must give the ranks 1 to
  // 100 without a gap or a repeat.
  expect([...gloryRanks, ...gloryRanks1].slice(0, 100).map(({ rank }) => rank)).toEqual(upTo(100));
  expect(panel.podium.name0.text).toBe(`S${gloryRanks[0].sid}  ${gloryRanks[0].name}`);
  expect(panel.podium.value0.text).toBe(`积分：${gloryRanks[0].code}`);
  expect(panel.own.value.text).toBe(`积分：${code}`);
  // With only two players left, the third place on the podium has to show its placeholder. Raising
  // phUpdate signals the change to the panel.
  FristZhdData.instance.gloryRanks = gloryRanks.slice(0, 2);
  FristZhdData.instance.phUpdate++;
  expect([panel.podium.name2.text, panel.podium.medal2.width]).toEqual(['虚位以待', 96]);
  expect(myRole?.rank).toBeGreaterThan(0);
});

test('players are told once that peak battles open soon, and the icon counts down', async () => {
  const game = await play({ account: 'veteran' });
  const now = Date.now();
  // An opening time that is 5 seconds in the past must bring no news.
  game.hear('FristZhdChangeEvent1', [now - 5000, now]);
  await game.pass(200);
  expect(game.findAll(GetGameTishiPanel)).toHaveLength(0);
  game.hear('FristZhdChangeEvent1', [now + 90_500, now]);
  // The same message comes twice on purpose, since players should be told just once.
  game.hear('FristZhdChangeEvent1', [now + 90_500, now]);
  await game.pass(3100);
  expect(game.find(GetGameTishiPanel).nameLb.text).toBe('巅峰对决即将开始');
  // 3.1 of the 90.5 seconds have passed, which leaves 87 whole seconds.
  expect(FristZhdData.instance.startime).toBe(87);
  await game.tap('主城');
  await game.pass(1000);
  expect(game.texts()).toEqual(expect.arrayContaining(['巅峰', expect.stringMatching(/^00:01:2\d$/)]));
  // Whoever waits on the page then can search at once.
  await game.open(UI_ID_FRISTZHD);
  await game.pass(1000);
  const sent: number[] = [];
  game.device.refuse = (request) => void sent.push(request);
  await game.pass(90_000);
  // While the player waits, the page sends this request exactly once, and not with every tick.
  expect(sent.filter((request) => request === RmList.WAR_FRISTZHDCHAX.command)).toHaveLength(1);
});

test('free heroes come before picked and banned ones, and two heroes can exchange places', () => {
  const peak = new FristZhdData();
  // Heroes 2 and 5 are picked and stand on places 1 and 4, hero 1 is banned, and 3 and 4 are free.
  Object.assign(peak, { battleHeros: [2, 5], foriHeros: [1], rolePos: { 2: 1, 5: 4 } });
  const heroes = [1, 2, 3, 4, 5].map((id) => ({ id })) as Parameters<FristZhdData['sort']>[0][];
  expect(heroes.sort(peak.sort).map(({ id }) => id)).toEqual([3, 4, 2, 5, 1]);
  // Heroes 2 and 5 swap, which gives { 2: 4, 5: 1 }. Place 6 is empty, so the next call simply
  // moves hero 5 there. Each call raises pipeipdate2 once.
  peak.changePos(1, 4);
  peak.changePos(1, 6);
  expect(peak.rolePos).toEqual({ 2: 4, 5: 6 });
  expect(peak.pipeipdate2).toBe(2);
});
