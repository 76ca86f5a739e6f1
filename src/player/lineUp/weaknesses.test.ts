/*
 * Plays whole games through the client's windows while the test reaches into the server's player
 * directly, and checks that each hint about a foe's weakness is shown, leads to the right window
 * and goes once the answer is in place. A test sets `dungeonId` and the heroes on the server
 * first, then restarts the client so that it loads them, then lets time pass until the screens
 * have settled. Texts seen by the player are compared with the server's own reckoning, above all
 * `daringOf`, which is 1.25 before a wrong line-up and 1 before a right one.
 */
import { expect, test } from 'vitest';
import { sideOf } from '../../../server/battle/sides';
import { daringOf, foesOf, learnFromDefeat, worthOf } from '../../../server/mainscene/lostStage';
import { useFormation } from '../../../server/player/formations';
import { lineUp } from '../../../server/player/heroes';
import { heroAt } from '../../../server/player/lineUp';
import { claimTasks } from '../../../test/claimTasks';
import { type Game, play } from '../../../test/game';
import { WarResult } from '../../battle/results/WarResult';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_FORMATION } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { MainSkillHuanPanel } from '../../growth/beasts/MainSkillHuanPanel';
import { MainSkillModule } from '../../growth/beasts/MainSkillModule';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { MainScenePanel } from '../../mainscene/MainScenePanel';
import { raise } from '../hero/raise';
import { LAST_LEAD } from '../hero/rules';
import { RoleData } from '../RoleData';
import { FormationSetPanel } from './FormationSetPanel';
import { neededFirst } from './riddles';

/** Makes a team as strong as most teams are at these stages. */
function grow(game: Game): void {
  // Levels are written into the server's heroes only. The client learns of them by the restart
  // that has to follow.
  for (const hero of lineUp(game.player)) hero.level += 60;
}

/** The first stage from `from` on whose foes have that weakness. The default lies in the second week. */
const stageOf = (asked: string, from = 500): number =>
  BattleDefinition.instance.list.find(({ id, weakness }) => id >= from && weakness === asked)!.id;

/** The text says how much power is missing, or that the team only has to grow by what the player has. */
const LACKS = /还差|提升一下就能赢/;

/** The weakness, the hint on the main screen, and the two places that have to be exchanged. */
test.each([
  ['spells_3', '怕三道法术齐发', 'dragUnit11', 'dragUnit6'],
  ['thin_1', '最爱撞一整排人', 'dragUnit1', 'dragUnit7'],
  ['hidden_1', '只砍前排的主公', 'dragUnit2', 'dragUnit6'],
  ['arms_1', '见两道法术就偷', 'dragUnit4', 'dragUnit8'],
  ['near_1', '躲后排来的法术', 'dragUnit4', 'dragUnit1'],
  ['aside_1', '专堵正中的主公', 'dragUnit2', 'dragUnit1'],
])(
  'before foes with the weakness %s, the main screen says "%s" and praises the answer',
  async (asked, clue, from, to) => {
    const game = await play({ account: 'day14' });
    // The default start at 500 is used here, so the foe found is the first with this weakness from
    // stage 500 on.
    game.player.dungeonId = stageOf(asked);
    grow(game);
    await game.restart();
    await game.pass(1500);
    const { gapGroup, gapLb } = game.find(MainScenePanel);
    // A daring of 1.25 is the server's side of the same fact that the hint tells: the line-up is
    // in the wrong order for this foe.
    expect([gapGroup.visible, gapLb.text, daringOf(game.player)]).toEqual([true, clue, 1.25]);
    await game.tap(gapGroup);
    await game.pass(1500);
    // The drag exchanges the two places. It needs the window that the tap on the hint has opened.
    await game.drag(from, to);
    await game.pass(400);
    expect(game.texts()).toContain('这阵容正是克星！占上风，去挑战！');
    // The server's number has to fall back to 1 as well, so the praise isn't just a text of the
    // client.
    expect(daringOf(game.player)).toBe(1);
    await game.open(SCENE_ID_MAIN);
    // `gapLb` was taken before the other window opened, so the main screen has to keep the same
    // label and bring its text up to date on return.
    expect(gapLb.text).toBe('占上风，去挑战！');
    await game.open(UI_ID_FORMATION);
    await game.tap('goBtn');
    expect(SceneManager.instance.nowSceneId).toBe(SCENE_ID_WAR);
  },
);

test('a lead figure who stands in the back is called to the front if the next foe asks for it', async () => {
  const game = await play({ account: 'day14' });
  const lead = lineUp(game.player).find(({ heroId }) => heroId <= LAST_LEAD)!;
  // The hero at place 6 gets the lead's place first. The other way round, the lead's old place
  // would be lost before it could be handed on.
  Object.assign(heroAt(game.player, 6)!, { teamPos: lead.teamPos });
  lead.teamPos = 6;
  game.player.dungeonId = stageOf('bold_1');
  grow(game);
  await game.restart();
  await game.pass(1500);
  const { gapLb } = game.find(MainScenePanel);
  expect(gapLb.text).toBe('专追后排的主公');
  await game.open(UI_ID_FORMATION);
  await game.drag('dragUnit6', 'dragUnit2');
  await game.open(SCENE_ID_MAIN);
  await game.pass(400);
  expect([gapLb.text, daringOf(game.player)]).toEqual(['占上风，去挑战！', 1]);
});

test('the first defeat gives a hint and the second one the answer, and then the missing power is shown', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stageOf('hidden_1');
  // At level 1 without stages the team loses every fight of this test, also the last one with the
  // right order.
  for (const hero of lineUp(game.player)) Object.assign(hero, { level: 1, stages: 0 });
  await game.restart();
  await game.pass(1500);
  const fight = async () => {
    await game.tap('挑战首领');
    // Ends as soon as the result is on screen. The bound of 200 steps keeps a fight without an end
    // from hanging the test.
    for (let k = 0; k < 200 && !game.findAll(WarResult).length; k++) await game.pass(1000);
    await game.pass(1000);
    // The label is fetched while the result is still open, and its text is read after the window
    // was left.
    const { says } = game.find(WarResult).advice.step;
    await game.tap('exitBtn');
    await game.pass(2500);
    return says.text;
  };
  // The two fights run one after the other, as the second `await` begins only when the first has
  // ended. So the first text is the clue and the second the answer.
  expect([await fight(), await fight()]).toEqual(['只砍前排的主公', '主公站后排']);
  const { gapLb } = game.find(MainScenePanel);
  expect(gapLb.text).toBe('换个阵容再来');
  await game.open(UI_ID_FORMATION);
  await game.drag('dragUnit2', 'dragUnit6');
  await game.open(SCENE_ID_MAIN);
  await game.pass(400);
  // The right order alone isn't enough for so weak a team. The text says so before the next defeat.
  expect(gapLb.text).toMatch(LACKS);
  // This defeat happened in the right order, so the text must go on asking for power and not for
  // another line-up.
  await fight();
  expect(gapLb.text).toMatch(LACKS);
});

test('after the team has grown, the main screen shows its new chances', async () => {
  const game = await play({ account: 'day30' });
  game.player.dungeonId = stageOf('formation_5', 900);
  // The formation that this weakness asks for is in use from the start, so that only power can be
  // missing.
  useFormation(game.player, 5);
  // Twenty levels less put the team behind the foe. The growth further down has to make up for
  // them.
  for (const hero of lineUp(game.player)) hero.level -= 20;
  await game.restart();
  await game.pass(1500);
  const { gapLb } = game.find(MainScenePanel);
  expect(gapLb.text).toContain('还差');
  game.ask('GUAJI_RWLQ');
  game.player.world.sendTold();
  await game.pass(1000);
  // There is no restart after this: the label has to follow the growth by itself.
  raise();
  await game.pass(5000);
  expect(gapLb.text).toBe('五五开，放手一搏');
});

test('a boss with even chances is worth a try, until the player has lost to him', async () => {
  const game = await play({ account: 'day30' });
  game.player.dungeonId = stageOf('formation_5', 900);
  useFormation(game.player, 5);
  await game.restart();
  await game.pass(1500);
  const { gapLb } = game.find(MainScenePanel);
  expect([gapLb.text, neededFirst()]).toEqual(['五五开，放手一搏', undefined]);
  await game.open(UI_ID_FORMATION);
  expect(game.find(FormationSetPanel).goBtn.text).toBe('五五开，放手一搏');
  await game.open(SCENE_ID_MAIN);
  const foes = foesOf(game.player);
  // Enters a defeat on the server without a fight. With a daring of 1 the line-up counts as right,
  // which leaves only the missing power to blame.
  learnFromDefeat(game.player, { side: sideOf(game.player), worth: worthOf(game.player), daring: 1 }, foes, 1);
  await game.restart();
  await game.pass(1500);
  expect(game.find(MainScenePanel).gapLb.text).toMatch(LACKS);
  expect(neededFirst()).toBe(1015108 /* 先变强一点 */);
});

test('after two defeats the player is led to the formation that helps, until it is in use', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stageOf('formation_5');
  await game.restart();
  // Stands in for two lost fights, in the client's data alone: a power far out of reach, and two
  // defeats in the wrong order. It comes after the restart, as the client's data is loaded there.
  Object.assign(RoleData.instance, { enough: 1e8, fooled: 2 });
  await game.pass(2500);
  await claimTasks(game);
  await game.tap('换上惊雷阵');
  await game.pass(1500);
  await game.tap('启用');
  await game.open(SCENE_ID_MAIN);
  await game.pass(1500);
  expect(game.texts()).not.toContain('换上惊雷阵');
});

test('a clue that names a formation leads to it', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stageOf('formation_5');
  // No defeat is entered here. The clue alone has to lead to the formation.
  await game.restart();
  await game.pass(1500);
  const { gapGroup, gapLb } = game.find(MainScenePanel);
  expect(gapLb.text).toBe('见了惊雷阵就眼花');
  await game.tap(gapGroup);
  await game.pass(1500);
  await game.tap('启用');
  await game.open(SCENE_ID_MAIN);
  await game.pass(1500);
  // The team hasn't grown, so the text may well ask for something else now. It only mustn't name
  // the formation any more.
  expect(gapLb.text).not.toContain('惊雷阵');
});

test('after two defeats the player is led to the order of beasts, until the right one comes first', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stageOf('beast_3');
  await game.restart();
  Object.assign(RoleData.instance, { enough: 1e8, fooled: 2 });
  await game.pass(2500);
  await claimTasks(game);
  await game.tap('让火凤打头阵');
  await game.pass(1500);
  await game.tap('顺序');
  // Tapping two places one after the other exchanges their beasts, which brings the one from
  // `turn2` to the front.
  for (const place of ['turn2', 'turn0']) await game.tap(place);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1500);
  expect(game.texts()).not.toContain('让火凤打头阵');
});

test('a clue about beasts leads to their order, and is shown until the right one comes first', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stageOf('beast_3');
  grow(game);
  await game.restart();
  await game.pass(1500);
  const { gapGroup, gapLb } = game.find(MainScenePanel);
  await game.tap(gapGroup);
  await game.pass(1500);
  const { orderBtn, fear, fearLb } = game.find(MainSkillModule);
  expect([!!orderBtn.getChildByLabel('pointer'), fear.visible]).toEqual([true, true]);
  expect(fearLb.text).toContain('怕先听见火凤叫');
  await game.tap(orderBtn);
  // The same clue stands in both windows, so the player still sees it while changing the order.
  expect(game.find(MainSkillHuanPanel).lb.text).toBe(fearLb.text);
  for (const place of ['turn2', 'turn0']) await game.tap(place);
  // The clue has to vanish at once, without the window being opened anew.
  expect(fear.visible).toBe(false);
  await game.open(SCENE_ID_MAIN);
  await game.pass(400);
  expect(gapLb.text).toBe('占上风，去挑战！');
});

test('automatic fights wait before a foe who would win, and their button leads to the line-up', async () => {
  const game = await play({ account: 'day14' });
  game.player.dungeonId = stageOf('hidden_1', 600);
  await game.restart();
  await game.pass(1500);
  const { autoBtn } = game.find(MainScenePanel);
  await game.tap('自动挑战');
  await game.pass(4000);
  // A count of 0 after this wait shows that no stage was won meanwhile: the fights are held back,
  // and the button gives the reason.
  expect([autoBtn.text, game.player.passCnt]).toEqual(['先换个阵容', 0]);
  await game.tap(autoBtn);
  await game.pass(1500);
  await game.drag('dragUnit2', 'dragUnit6');
  await game.open(SCENE_ID_MAIN);
  await game.pass(4000);
  // With the right order the reason changes from line-up to strength, but the fights still wait.
  expect([autoBtn.text, game.player.passCnt]).toEqual(['先变强一点', 0]);
});
