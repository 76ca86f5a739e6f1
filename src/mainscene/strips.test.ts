/*
 * Checks the parts of the main screen that tell players what to do next: the task, the advised
 * growth, and the place below the map with its changing pages. Changes to game.player happen on
 * the server and reach the client only with sendTold or a restart, while changes to the data
 * objects act on the client alone. Some tests start from accounts at a later point of the game,
 * where other pages are due. Texts that turn in time are gathered by pagesOf.
 */
import { expect, test } from 'vitest';
import { did } from '../../server/core/deeds';
import { grant } from '../../server/core/goods';
import { addHero, lineUp } from '../../server/player/heroes';
import { type Game, play } from '../../test/game';
import { some } from '../../test/goods';
import { CLAIMED, DAILY, UNDER_WAY } from '../activity/targets/rules';
import { TargetData } from '../activity/targets/TargetData';
import { WelfareData } from '../activity/welfare/WelfareData';
import { WarResult } from '../battle/results/WarResult';
import { headOf, MonsterGroupDefinition, unitsOf } from '../battle/tables';
import { WarData } from '../battle/WarData';
import { WarInfoEvent } from '../battle/WarEvents';
import { getRewards, withCount } from '../config/formats/rewards';
import { Halls } from '../config/halls';
import { WarType } from '../config/wars';
import { CORE, UI_ID_EMAIL, UI_ID_WELFARE } from '../core/constants';
import { askFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { TowerData } from '../modes/tower/TowerData';
import { raise } from '../player/hero/raise';
import { UnitDefinition } from '../player/hero/tables';
import { gainByGoods } from '../player/hero/teamGrowth';
import { RoleData } from '../player/RoleData';
import { Advice } from '../widgets/bestStep';
import { ShowRewardPanel } from '../widgets/dialogs/ShowRewardPanel';
import { RoleTip } from '../widgets/heroes/RoleTip';
import { eveningsUntil } from './evenings';
import { MainScenePanel } from './MainScenePanel';
import { TopIconData } from './TopIconData';
import { GUIDED_TO } from './tutorial/rules';

test('a tap claims the task below the fight, and a later one leads to the next task', async () => {
  const game = await play();
  const targets = TargetData.instance;
  const { taskName, list1 } = game.find(MainScenePanel);
  expect(taskName.text).toBe('青石镇第1关\n(还差1关)');
  game.player.dungeonId = 2;
  // The stage was changed on the server only, so the client has to load it.
  await game.restart();
  expect(game.find(MainScenePanel).taskName.text).toBe('青石镇第1关\n(领取)');
  // The number is copied before the claim, so that the gain of 10 can be worked out below.
  const { gold } = RoleData.instance;
  // A fixed point on the screen, so that the later taps hit the same spot whatever the strip shows
  // by then.
  const place = game.find(MainScenePanel).taskGroup.toGlobal({ x: 100, y: 30 });
  await game.tap('taskGroup');
  // One more quick tap doesn't lead away to the next task.
  await game.tap(place);
  const isAway = () => SceneManager.instance.isFighting;
  expect(isAway()).toBe(false);
  // Long enough for the strip to accept a tap as a new one. The same tap without this wait does
  // nothing.
  await game.pass(800);
  await game.tap(place);
  expect(isAway()).toBe(true);
  expect(TargetData.instance.guideTask?.taskId).toBe(2);
  expect(RoleData.instance.gold - gold).toBe(10);
  // The restart has made new data objects. What was taken from the old ones doesn't follow the
  // game any more, so instances have to be read again.
  expect(TargetData.instance).not.toBe(targets);
  expect(list1.destroyed).toBe(false);
});

test('one tap claims all tasks that are done, and another quick tap claims none in advance', async () => {
  const game = await play();
  game.player.dungeonId = 4;
  await game.restart();
  const { taskGroup, taskName, taskReward } = game.find(MainScenePanel);
  // The strip shows the rewards of both tasks.
  expect([taskName.text, taskReward.text]).toEqual(['青石镇第1关\n(领取2项)', '22']);
  await game.tap(taskGroup);
  // This task is done too, but it wasn't among the two that the first tap claimed, and it needs a
  // tap of its own.
  expect(taskName.text).toBe('青石镇第3关\n(领取)');
  await game.tap(taskGroup);
  expect(taskName.text).toBe('招募英雄1次\n(0/1)');
  await game.pass(1000);
  // Records the deed on the server. The client learns of it with sendTold.
  did(game.player, 'recruit');
  game.player.sendTold();
  await game.pass(1000);
  // The reward is still waiting to be claimed, so the earlier taps haven't asked for it ahead of
  // time.
  expect(taskName.text).toBe('招募英雄1次\n(领取)');
});

test('the task and the advised growth keep their places, whatever the player has done', async () => {
  const game = await play({ account: 'day14' });
  await game.pass(1500);
  const { isTaskDone, taskGroup, stepGroup, fireBtn } = game.find(MainScenePanel);
  // The order of the parts is the expected one from left to right, which the check of the edges
  // relies on.
  const places = () => [taskGroup, fireBtn, stepGroup].map((part) => [part.visible, part.x]);
  const before = places();
  const edges = before.map(([, x]) => x);
  expect([isTaskDone, before.every(([isShown]) => isShown)]).toEqual([true, true]);
  // toSorted returns a copy, so the edges are compared with their own ascending order. Number() is
  // there for the types, as the pairs mix booleans and numbers.
  expect(edges).toEqual(edges.toSorted((a, b) => Number(a) - Number(b)));
  await game.tap(taskGroup);
  await game.pass(1500);
  expect(game.find(MainScenePanel).isTaskDone).toBe(false);
  // Claiming changes the state of the task, but neither visibility nor position of the three
  // parts.
  expect(places()).toEqual(before);
});

test('the advised growth shows its new gain as soon as goods arrive', async () => {
  const game = await play();
  Object.assign(game.player, { dungeonId: 12, level: 30 });
  await game.restart();
  await game.pass(1500);
  const { stepName, stepGain } = game.find(MainScenePanel);
  // Keeps the text from before the goods arrive. The exact gain depends on the tables, so the test
  // only asks for a different one.
  const offered = stepGain.text;
  grant(game.player, some({ advancePill: 1000 }));
  game.player.sendTold();
  // Much shorter than the waits above, since the new gain has to appear with the goods and not at
  // some later refresh.
  await game.pass(100);
  expect(stepName.text).toBe('全队提升');
  expect(stepGain.text).not.toBe(offered);
});

test('a player who has done all tasks sees tomorrow’s gift, and is led to it', async () => {
  const game = await play({ account: 'day14' });
  const { taskName } = game.find(MainScenePanel);
  const [targets, gifts] = [TargetData.instance, WelfareData.instance];
  // Marks today's gift as taken, so that tomorrow's is the next one.
  gifts.signSet = [...gifts.signSet, gifts.giftIn(0)!.id];
  // Daily tasks count as claimed and all others as under way, so the strip has to move on to a
  // task that isn't daily.
  for (const task of targets.taskList) task.taskState = task.type === DAILY ? CLAIMED : UNDER_WAY;
  targets.taskUpdate++;
  const ofWeek = targets.taskList.find(({ taskState }) => taskState === UNDER_WAY)!;
  expect(taskName.text).toContain(ofWeek.name);
  for (const task of targets.taskList) task.taskState = CLAIMED;
  // The counter makes the strip read the states again. The text is right at once, without any time
  // passing.
  targets.taskUpdate++;
  expect(taskName.text).toBe('今天做完了\n明天签到有');
  // Tomorrow's gift gives its place to growth, as long as there is any.
  RoleData.instance.dungeonId = GUIDED_TO;
  targets.taskUpdate++;
  await game.tap('taskGroup');
  expect(UIManager.instance.hasModule(UI_ID_WELFARE)).toBe(true);
  expect(game.texts()).toContain('明天');
});

test('the place below the map shows the next hero who will join, and how many stages are left until then', async () => {
  const game = await play({ account: 'day7' });
  const { aimGroup, aimName, aimWay } = game.find(MainScenePanel);
  // parseInt reads the number at the start and ignores the words after it, so "5关后归队" gives 5.
  const away = () => Number.parseInt(aimWay.text, 10);
  const [name, before] = [aimName.text, away()];
  RoleData.instance.dungeonId++;
  expect(aimName.text).toBe(name);
  // One stage further means one stage less to wait, for the same hero.
  expect(away()).toBe(before - 1);
  await game.tap(aimGroup);
  // He has the level that he will have in the team.
  const { source, value0 } = game.find(RoleTip);
  expect(source.text).toContain(`来源：${away()}关后归队`);
  // The hero isn't in the team yet, so his level can only be compared with those of the heroes in
  // the line-up.
  const levels = lineUp(game.player).map(({ level }) => `等级：${level}`);
  expect(levels).toContain(value0.text);

  const { heroId } = UnitDefinition.instance.getHeroList().find((hero) => hero.name === name)!;
  // Once the player owns this hero, the place has to look for another aim.
  addHero(game.player, heroId);
  game.player.world.sendTold();
  await game.pass(1000);
  // The hero after him is more than a city away, so the next chest is shown until then.
  expect(aimName.text).not.toBe(name);
  expect(aimWay.text).toMatch(/^[1-5]关后到手$/);
});

/** The pages that the plate below the map shows in turn. */
async function pagesOf(game: Game): Promise<string[]> {
  const { aimName, aimWay } = game.find(MainScenePanel);
  const seen = new Set<string>();
  // Looks once a second for 20 seconds. A page is found only if it stays for a second and its turn
  // comes within this time.
  for (let k = 0; k < 20; k++) {
    await game.pass(1000);
    seen.add(`${aimName.text} ${aimWay.text}`);
  }
  // The set has kept each page once, in the order of first appearance, so the length of the result
  // is the number of different pages.
  return [...seen];
}

test('in the first week, the place below the map names tomorrow’s dearest gift', async () => {
  const game = await play({ account: 'day2' });
  // The index starts at 0, so 2 is the gift of the third day, which is tomorrow for this account.
  const gifts = getRewards(WelfareData.instance.welcome[2].reward).map(withCount);
  const told = (await pagesOf(game)).filter((page) => page.endsWith('明天送到'));
  expect(told).toHaveLength(1);
  // The page is the name, a space and the words about the way, so the first part is the gift with
  // its count.
  expect(gifts).toContain(told[0].split(' ')[0]);
  const { aimGroup, aimWay } = game.find(MainScenePanel);
  // The tap leads to whatever page is shown at the moment, so it has to wait for the right one.
  // The check above has proved that this page comes.
  while (aimWay.text !== '明天送到') await game.pass(1000);
  await game.tap(aimGroup);
  await game.pass(1000);
  expect(game.texts()).toEqual(expect.arrayContaining(['第3天', '明天就到']));
});

test('after the guided stages, the place below the map tells the rank in the contest, and what comes tomorrow', async () => {
  const game = await play({ account: 'day30' });
  // Either the points that are missing for a place in the final, or the evening on which it is
  // held. Which one appears depends on the state of the contest.
  const standing = expect.stringMatching(/^比武\d+名 (差\d+分入围|(周六|明晚|今晚)决战)$/);
  expect(await pagesOf(game)).toEqual(expect.arrayContaining([standing, expect.stringMatching(/关后/)]));
  const welfare = WelfareData.instance;
  // With today's gift taken, there is room for news about tomorrow.
  welfare.signSet.push(welfare.giftIn(0)!.id);
  welfare.coming = { hall: Halls.yearBeast, days: 1 };
  expect(await pagesOf(game)).toContainEqual('驱赶年兽 明天开始');
});

test('if nothing is left to do today, the place below the map tells on which evening the next boss falls', async () => {
  const game = await play({ account: 'day30' });
  const { aimName, aimWay } = game.find(MainScenePanel);
  const role = RoleData.instance;
  // Sets the power needed for the boss relative to the player's own: with 0.03 and a power of
  // 100,000, it is 103,000. Rounding up keeps it a whole number.
  const lackAfter = async (share: number) => {
    role.enough = Math.ceil(role.power * (1 + share));
    await game.pass(1000);
    return [aimName.text, aimWay.text];
  };
  const { myTower } = TowerData.instance;
  const proposed = () => askFeatures('tries')?.says;
  myTower!.level = 5;
  expect((await lackAfter(0.03))[1]).toMatch(/关后/);
  // The proposal names the floor after the one reached, so level 5 gives floor 6.
  expect(proposed()).toBe('高塔第6层，打得过');
  // Floors of the tower that are far too high aren't proposed. Growth that hardly helps against the boss isn't shown,
  // if there is another way.
  await lackAfter(0.31);
  expect(game.find(MainScenePanel).stepName.text).toBe(proposed());
  myTower!.level = 190;
  expect(proposed()).toBe(undefined);

  const { list, list1 } = TopIconData.instance;
  // Signs on icons mean that something is left to do, which would keep the page about the boss
  // away.
  for (const icon of [...list, ...list1]) icon.status = 0;
  const restAfter = (evenings: number) => {
    // No step is advised, only the number of evenings is told. The texts are read at once, without
    // a wait.
    Advice.instance.tell(undefined, evenings);
    return [aimName.text, aimWay.text, game.find(MainScenePanel).gapLb.text];
  };
  const foes = unitsOf(MonsterGroupDefinition.instance.find(role.nowBattleVo!.monster_id)!.group_config);
  const gap = /^还差\d+\.?\d*万战力/;
  const name = headOf(foes)!.name;
  expect(restAfter(1)).toEqual([name, '明晚就能赢', expect.stringMatching(/，明晚就够$/)]);
  expect(restAfter(2)).toEqual([name, '最多再等2晚', expect.stringMatching(/，最多2晚$/)]);
  // Nine evenings are too many to promise. The place goes back to the next hero or chest, and the
  // gap is shown without a time.
  expect(restAfter(9)).toEqual([expect.anything(), expect.stringMatching(/关后/), expect.stringMatching(/战力$/)]);
  expect(restAfter(0)[2]).toMatch(gap);
  // A gain of 1 doesn't close the gap, but an advised step is something to do, so the evening
  // isn't shown.
  Advice.instance.tell({ says: '', pic: '', gain: 1, way: '' }, 1);
  expect(aimWay.text).toMatch(/关后/);
  // The missing power isn't shown if one step is enough for it.
  Advice.instance.tell({ says: '', pic: '', gain: role.enough - role.power, way: '' }, 1);
  expect(game.find(MainScenePanel).gapLb.text).toBe('提升一下就能赢');
  // A sign on a single icon that doesn't sell anything is enough to take the evening away again.
  list.find(({ sells }) => !sells)!.status = 1;
  expect(restAfter(1)[1]).toMatch(/关后/);
});

test('the evenings until a victory are worked out from the power that the idle chest will bring', async () => {
  const game = await play({ account: 'day30' });
  const role = RoleData.instance;
  // Spends the goods at hand on growth and returns how much power this has brought.
  const rise = async () => {
    const { power } = role;
    raise();
    await game.pass(1500);
    return role.power - power;
  };
  // Uses up what the account already has, so that the next rise comes from the idle chest alone.
  await rise();
  const foretold = gainByGoods(role.guajiReward!)!;
  // The goods for this gain are already in the chest, so there is no evening to wait for.
  expect(eveningsUntil(foretold)).toBe(0);
  game.ask('GUAJI_RWLQ');
  game.player.world.sendTold();
  // With 0 digits, toBeCloseTo accepts a difference of less than 0.5, so the forecast only has to
  // be roughly right.
  expect((await rise()) / foretold).toBeCloseTo(1, 0);
  await game.pass(1000);
  // The chest has been claimed, so the same kind of gain now has to wait: 0.9 of it takes one
  // evening, and 2.5 times as much takes two.
  expect([0.9, 2.5].map((times) => eveningsUntil(times * foretold))).toEqual([1, 2]);
});

test('if the map already names the next hero, the place below it shows the next chest', async () => {
  const game = await play({ account: 'day28' });
  const { aimGroup, aimName, aimWay } = game.find(MainScenePanel);
  expect(aimWay.text).toMatch(/^[1-5]关后到手$/);
  // Cuts off the count after the "x", as the window may write name and count separately.
  const goods = aimName.text.split('x')[0];
  await game.tap(aimGroup);
  expect(game.find(ShowRewardPanel).parent).toBeTruthy();
  expect(game.texts()).toContain(goods);
});

test('the card of a stage that was won by itself is on the main screen only', async () => {
  const game = await play({ account: 'day2' });
  const role = RoleData.instance;
  const win = async () => {
    // Read on each call, so that a victory from before isn't counted in the difference.
    const stage = role.dungeonId;
    WarData.instance.warType = WarType.TYPE1;
    MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: true }));
    await game.pass(500);
    return { cards: game.findAll(WarResult).length, won: role.dungeonId - stage };
  };
  expect(await win()).toEqual({ cards: 1, won: 0 });
  // The window covers the card, which then closes.
  await game.open(UI_ID_EMAIL);
  // Time for the covered card to close. Otherwise the next call would count it as a card of its
  // own victory.
  await game.pass(500);
  expect(game.findAll(WarResult)).toEqual([]);
  // The victory counts, though no card tells of it.
  expect(await win()).toEqual({ cards: 0, won: 1 });
});
