/*
 * Plays the arena, the ladder, the rankings and the profiles through a simulated game. Each test
 * starts its own game, opens a screen, taps, and moves time on with pass before it looks at the
 * panels or the shared data. Several tests slow the answers down on purpose, to check what happens
 * when a tap or another request comes before the data. The waits are therefore part of what is
 * tested, and changing one can make a test miss its case.
 */
import { expect, test } from 'vitest';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_ARENA, UI_ID_RANK } from '../../core/constants';
import { SceneManager } from '../../core/ui/SceneManager';
import { RoleData } from '../../player/RoleData';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { SingleNamePanel } from '../profiles/SingleNamePanel';
import { SingleRoleData } from '../profiles/SingleRoleData';
import { SingleRoleModule, showProfile } from '../profiles/SingleRoleModule';
import { BOARDS } from '../rankings/PaiHangData';
import { PaiHangPanel } from '../rankings/PaiHangPanel';
import { ArenaData } from './ArenaData';
import { ArenaPanel } from './ArenaPanel';
import { ArenaRender } from './ArenaRender';
import { ArenaStepPanel } from './ArenaStepPanel';
import { ArenaStepPic } from './ArenaStepPic';

const veteran = (): Promise<Game> => play({ account: 'veteran' });

test('the arena shows four opponents, offers others after a pause, and comes back after a fight', async () => {
  const game = await veteran();
  await game.open(UI_ID_ARENA);
  await game.pass(600);
  const panel = game.find(ArenaPanel);
  // A function, so that each call reads the cards on view at that moment.
  const rivals = () => game.findAll(ArenaRender).map(({ data }) => data.pid);
  expect(rivals()).toHaveLength(4);
  // The button is still locked after 600 and has to be free once another 4000 have passed.
  expect(panel.refreshBtn.enabled).toBe(false);
  await game.pass(4000);
  expect(panel.refreshBtn.enabled).toBe(true);

  await game.tap(game.findAll(ArenaRender)[3]);
  await game.pass(1000);
  expect(game.findAll(ArenaPanel)).toHaveLength(0);
  await leaveFight(game);
  expect(game.findAll(ArenaPanel)).toHaveLength(1);
  // The panel found before the fight is used again, so this also needs the same panel to come
  // back. One of ten attempts is gone.
  expect(panel.count.text).toBe('剩余次数：9/10');
});

test('all attempts at once can be used only against the last opponent in the list', async () => {
  const game = await veteran();
  await game.open(UI_ID_ARENA);
  await game.pass(600);
  const panel = game.find(ArenaPanel);
  await game.tap(panel.quickBtn);
  // The quick mode only hides the other cards, so an empty rest means that they are no longer on
  // view.
  const [last, ...others] = game.findAll(ArenaRender);
  expect(others).toEqual([]);
  expect(last.data.rank).toEqual(ArenaData.instance.anNiu);
  await game.tap(last);
  await game.tap('确定');
  expect(game.findAll(ShowRwPanel)).toHaveLength(1);
  expect(panel.count.text).toBe('剩余次数：0/10');
});

test('a tap on an opponent who has just been replaced starts a fight, and is not refused', async () => {
  const game = await veteran();
  await game.open(UI_ID_ARENA, 1);
  await game.pass(1500);
  const panel = game.find(ArenaStepPanel);
  // The place is kept, not the card, because the taps below must hit the same spot whatever
  // opponent stands there by then.
  const place = game.placeOf(panel.rival1)!;
  // Reads away earlier messages, so that the check at the end sees only those that follow.
  game.toasts();
  await game.tap(panel.btn);
  await game.tap('确定');
  // Up to three taps, stopping as soon as a fight begins, so that no tap lands in the fight
  // itself.
  for (let taps = 0; taps < 3 && !SceneManager.instance.isFighting; taps++) await game.tap(place);
  await game.pass(2500);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_WAR);
  // Exactly one message may appear. A refused tap would add a second one.
  expect(game.toasts()).toEqual(['新的对手来了']);
});

test('a tap in the arena leads to the opponent who is shown, even if others are loading', async () => {
  const game = await play({ account: 'day7' });
  await game.open(UI_ID_ARENA, 0);
  await game.pass(7000);
  const { rival1, refreshBtn } = game.find(ArenaPanel);
  // The name is copied before the refresh, since the card's data may be replaced while the test
  // goes on.
  const { name } = rival1.data;
  const place = game.placeOf(rival1)!;
  // With this delay the new opponents are still on their way when the tap comes, so the fight must
  // be against the name read above.
  game.device.delay = 400;
  await game.tap(refreshBtn);
  await game.tap(place);
  await game.pass(3000);
  expect(SceneManager.instance.nowSceneId).toEqual(SCENE_ID_WAR);
  expect(game.texts()).toContain(name);
});

test('an emblem of the ladder shows the stars of its rank, and a number at the highest rank', async () => {
  await play();
  const emblem = new ArenaStepPic();
  // Writes the five slots as text: 1 for a lit star, 0 for an unlit one and a dash for a hidden
  // slot. The second entry is the number, or empty while it is hidden.
  const looks = (grading: number, stars: number) => {
    emblem.setData(grading, stars);
    const slots = [0, 1, 2, 3, 4].map((k) => emblem[`star${k}`]);
    const shown = slots.map(({ visible, source }) => (visible ? Number(source === 'ui_json.ui_75') : '-')).join('');
    return [shown, emblem.wzLb.visible ? emblem.wzLb.text : ''];
  };
  expect(looks(1, 1)).toEqual(['-1-0-', '']);
  expect(looks(6, 2)).toEqual(['-110-', '']);
  // Four slots leave the middle one hidden, and three stars light the first three of the others.
  expect(looks(11, 3)).toEqual(['11-10', '']);
  expect(looks(16, 5)).toEqual(['11111', '']);
  // At the highest rank no slot is used, and the 37 stars appear as a number.
  expect(looks(20, 37)).toEqual(['-----', '37']);
});

test('worship leads from one ranking to the next, and a tap on the first player opens the profile', async () => {
  const game = await veteran();
  // Rankings 1 and 2 count as done, so the panel has to open on 3 and move to 4 after the tap.
  RoleData.instance.worships = [1, 2];
  await game.open(UI_ID_RANK);
  await game.pass(600);
  const panel = game.find(PaiHangPanel);
  const copper = RoleData.instance.copper;
  expect(panel.first.data?.[0]).toBe(3);
  await game.tap(panel.thankBtn);
  await game.pass(600);
  expect(RoleData.instance.worships).toEqual([1, 2, 3]);
  expect(panel.first.data?.[0]).toBe(4);
  expect(RoleData.instance.copper).toBeGreaterThan(copper);
  // With every ranking done there is no next one: the panel falls back to the first, and the other
  // button takes the place of the one for worship.
  RoleData.instance.worships = [...BOARDS];
  await game.open(UI_ID_RANK);
  await game.pass(600);
  expect(panel.first.data?.[0]).toBe(1);
  expect(panel.thankBtn.visible).toBe(false);
  expect(panel.thankedBtn.visible).toBe(true);
  await game.tap(panel.first);
  await game.pass(600);
  expect(game.find(SingleRoleModule).nameLb.text).toBe(panel.first.data?.[1].name);
});

test('worship counts even if the player leaves before the answer', async () => {
  const game = await veteran();
  await game.open(UI_ID_RANK);
  await game.pass(600);
  // The lag keeps the answer away until the player has left for the main scene, so it has to be
  // counted without the ranking panel on view.
  game.device.lag = 30;
  await game.tap(game.find(PaiHangPanel).thankBtn);
  await game.open(SCENE_ID_MAIN);
  await game.pass(1000);
  expect(RoleData.instance.worships).toEqual([1]);
});

test('a late answer does not replace the profile that is open', async () => {
  const game = await veteran();
  const [first, second] = [8250, 8251];
  game.device.delay = 300;
  showProfile(first);
  await game.pass(400);
  game.find(SingleRoleModule).hide();
  showProfile(second);
  // The first profile was requested 850 ago by now, and its answer must have been dropped. The
  // second is not complete yet, so no profile is set.
  await game.pass(450);
  expect(SingleRoleData.instance.fristVo).toBeUndefined();
  await game.pass(1000);
  expect(SingleRoleData.instance.fristVo?.pid).toBe(second);
});

test('the last profile stays until the next one has loaded, players can rename only themselves, and a name is never markup', async () => {
  const game = await veteran();
  const rival = 8250;
  showProfile(RoleData.instance.pid);
  await game.pass(600);
  const panel = game.find(SingleRoleModule);
  expect(panel.renameBtn.visible).toBe(true);
  expect(panel.friendBtn.visible).toBe(false);
  showProfile(rival);
  // Checked without any wait after the request: the player's own profile must still be there, not
  // an empty one.
  expect(SingleRoleData.instance.fristVo?.pid).toBe(RoleData.instance.pid);
  await game.pass(600);
  expect(SingleRoleData.instance.fristVo?.pid).toBe(rival);
  expect(panel.renameBtn.visible).toBe(false);
  expect(panel.friendBtn.visible).toBe(true);

  showProfile(RoleData.instance.pid);
  await game.pass(600);
  await game.tap(panel.renameBtn);
  const popup = game.find(SingleNamePanel);
  game.toasts();
  // Returns the newest message after the attempt, or undefined if there was none.
  const rename = async (name: string) => {
    popup.txt.text = name;
    await game.tap(popup.btn);
    return game.toasts().at(-1);
  };
  expect(await rename(RoleData.instance.nickName)).toBe('这就是你现在的名字');
  expect(await rename('')).toBe('先取个名字吧');
  // Seven characters are too many, while the four of the next name are accepted.
  expect(await rename('六个汉字以上了')).toBe('名字太长了');
  await rename('<b>楼');
  // The label must show the tag as plain characters, not as bold text.
  expect(panel.nameLb.text).toBe('<b>楼');
});
