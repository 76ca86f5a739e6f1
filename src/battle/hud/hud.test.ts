/*
 * These tests run the controls of a fight in a simulated game and check what they show and what
 * the client and the game's player hold afterwards. Campaign tests begin with `fight`; the duel
 * test fills in a country war by hand through `watch`. Time goes by in known steps, so the order
 * of taps, waits and checks matters. State is read from the shared WarData and at times set there
 * directly, while the bars of a boss are tested without a game.
 */
import { expect, test } from 'vitest';
import { fightOut } from '../../../server/battle/battles';
import { squadOf } from '../../../test/battle';
import { type Game, play } from '../../../test/game';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { POP_ID_COUNTRY_WARRESULT, SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { SceneManager } from '../../core/ui/SceneManager';
import { CountryWarController } from '../../country/war/CountryWarCommands';
import { CountryWarData } from '../../country/war/CountryWarData';
import { CountryWarReportEvent } from '../../country/war/CountryWarEvents';
import type { Component } from '../../engine/component';
import { Stage } from '../../engine/stage';
import { RoleData } from '../../player/RoleData';
import { Ends, Records } from '../records';
import { CountryWarResult } from '../results/CountryWarResult';
import { WarData } from '../WarData';
import type { FighterVo } from '../WarReportVo';
import { WarScene } from '../WarScene';
import { CountryWarFightRender } from './CountryWarFightList';
import { CountryWarStatPanel } from './CountryWarStatPanel';
import { MainSkillRender, SkillCd } from './MainSkillRender';
import { WarBossHp } from './WarBossHp';
import { WarMainSkillName } from './WarMainSkillName';
import { WarPanel } from './WarPanel';
import { WarSkillPanel } from './WarSkillPanel';

/** A stage without a talk, at which the veteran needs more than 13 rounds. */
const HARD_STAGE = 892;

const data = () => WarData.instance;

/** Begins a stage of the campaign with the veteran's heroes. */
async function fight(stage: number): Promise<Game> {
  const game = await play({ account: 'veteran' });
  // The stage number is kept twice, by the game's player and by RoleData, and both must agree
  // before the scene opens.
  game.player.dungeonId = RoleData.instance.dungeonId = stage;
  enter(1);
  await game.pass(300);
  return game;
}
function enter(warType: number): void {
  // The kind comes first, because WarPanel reads it while it is being shown.
  data().warType = warType;
  SceneManager.instance.showScene(SCENE_ID_WAR);
}
/**
 * Checks the condition every 100 ms of game time, by default at most 600 times, and fails the test
 * if it stays false. The condition runs at each step, so it can also collect what it sees.
 */
async function until(game: Game, happened: () => boolean, seconds = 60): Promise<void> {
  for (let k = 0; k < seconds * 10 && !happened(); k++) await game.pass(100);
  expect(happened()).toBe(true);
}
const skills = (game: Game) => game.find(WarPanel).fitGroup.skillList.cellsOf(MainSkillRender);

test('beasts strike by themselves when there is enough energy, and the one that has struck rests', async () => {
  const game = await fight(HARD_STAGE);
  const energies: string[] = [];
  await until(game, () => {
    const { text } = game.find(WarPanel).fitGroup.mainBarLb;
    if (energies.at(-1) !== text) energies.push(text);
    return !!WarMainSkillName.instance.parent;
  });
  // The cast costs 50, and energy grows by 4 each round. Energies that were sent before the cast no longer count.
  expect(
    energies
      .slice(-3)
      .map(parseFloat)
      .every((energy) => energy <= 52),
  ).toBe(true);
  // A cast at 52 leaves 52 - 50 = 2, so this value shows that the cost was taken off.
  expect(energies.map(parseFloat)).toContain(2);
  await game.pass(3200);
  expect(skills(game).map(({ isResting }) => isResting)).toEqual([true, false, false, false]);
  expect(data().mainSkillIdx).toBe(1);
  expect(game.toasts()).toEqual([]);

  // Players still see the last strikes, but the server has ended the fight and would refuse a cast.
  data().reportList.push(data().read({ type: Records.end, result: Ends.won }));
  // Energy is ample here, so the end record alone rules out automatic casts. The counter has to be
  // raised after each change, since WarPanel listens to it and not to the value.
  data().mainEnergy = 100;
  data().mainEnergyChange++;
  expect(data().isAutoSkill).toBe(false);
  data().reportList.pop();
  data().mainEnergyChange++;
  expect(data().isAutoSkill).toBe(true);
});

test('a player who casts by hand sees the tapped beast strike, or is told why it can’t', async () => {
  const game = await fight(HARD_STAGE);
  const panel = game.find(WarPanel);
  // A tap on the board's last child turns automatic casts off: `autoBtn` appears and '0' is
  // stored. A tap on `autoBtn` reverses both.
  const clip = panel.fitGroup.children.at(-1) as Component;
  await game.tap(clip);
  expect(panel.fitGroup.autoBtn.visible).toBe(true);
  expect(game.device.storage.get('autoEft')).toBe('0');
  await until(game, () => data().mainEnergy !== undefined);
  await game.tap(skills(game)[2]);
  expect(game.toasts()).toEqual(['主公的能量不足']);
  // A cast needs 50 energy and a round that is `valid`. The 1500 ms after that show that the third
  // beast doesn't strike without a tap.
  await until(game, () => data().mainEnergy! >= 50 && !!data().report?.valid);
  await game.pass(1500);
  expect(data().mainSkillId).not.toBe(3);
  await game.tap(skills(game)[2]);
  // Ids begin at 1, so the cell at index 2 is beast 3. While it strikes, a tap on another beast is
  // refused.
  await until(game, () => data().mainSkillId === 3, 5);
  await game.tap(skills(game)[0]);
  expect(game.toasts()).toEqual(['主公的技能正在施展']);
  await game.tap(panel.fitGroup.autoBtn);
  expect(panel.fitGroup.autoBtn.visible).toBe(false);
  expect(game.device.storage.get('autoEft')).toBe('1');
});

test('switching to automatic casts during a fight uses a beast that is ready at once', async () => {
  const game = await fight(HARD_STAGE);
  const panel = game.find(WarPanel);
  await game.tap(panel.fitGroup.children.at(-1) as Component);
  await until(game, () => data().mainEnergy! >= 50 && !!data().report?.valid);
  // 0 means that no beast is striking: with casts by hand, enough energy alone starts nothing.
  expect(data().mainSkillId).toBe(0);
  await game.tap(panel.fitGroup.autoBtn);
  await until(game, () => data().mainSkillId === 1, 5);
});

test('a stage can be skipped after a while, and its result then has no statistics', async () => {
  const game = await fight(302);
  const { passBtn } = game.find(WarPanel);
  expect(passBtn.visible).toBe(false);
  // WarPanel brings the button 3600 ms after its own start, which lies before this wait.
  await game.pass(3600);
  await game.tap(passBtn);
  expect(data().warEnd).toBe(true);
  expect(data().warResult).toBe(true);
  await game.pass(1600);
  expect(game.texts()).toContain('获得奖励');
  expect(game.texts()).not.toContain('统计');
  await game.pass(3500);
  // A skipped stage counts as won for the game's player and for the client alike: both move from
  // 302 to 303.
  expect(game.player.dungeonId).toBe(303);
  expect(RoleData.instance.dungeonId).toBe(303);
});

test('a skip that never reached the server is forgotten when the next fight begins', async () => {
  const game = await fight(302);
  // Sets the flag that a tap on the skip button leaves behind, but sends nothing.
  data().isPast1 = true;
  SceneManager.instance.showScene(SCENE_ID_MAIN);
  enter(1);
  await game.pass(100);
  expect(data().isPast1).toBe(false);
});

test('a boss has five bars of health, which empty one after the other', () => {
  const bar = new WarBossHp();
  // Each bar stands for 20 of the 100 points. The last number of a row is the width of the first
  // visible bar.
  const seen = [100, 80, 79, 45, 10, 0].map((curHp) => {
    bar.setHp({ curHp, maxHp: 100 }, false);
    const shown = [0, 1, 2, 3, 4].filter((k) => bar[`hp${k}`].visible);
    return [...shown, Math.round(bar[`hp${shown[0]}`].width)];
  });
  // A full bar is 203 wide. At 45 points bars 0 and 1 are used up and bar 2 holds 5 of its 20: 203
  // * 5 / 20 = 50.75, rounded to 51. The following bar shows too, except after bar 4, the last
  // one. At exactly 80, bar 0 is already hidden and bar 1 is still full.
  expect(seen).toEqual([
    [0, 1, 203],
    [1, 2, 203],
    [1, 2, 193],
    [2, 3, 51],
    [4, 102],
    [4, 0],
  ]);
});

test('a new boss begins with full bars of health, even if it looks like the last one', () => {
  const bar = new WarBossHp();
  // The bosses differ only in quality and health, so picture and name can't tell a new one from
  // the last.
  const meet = (quality: number, curHp: number) => {
    data().bossVo = { pic: 'boss', name: '守将', quality, country: 0, curHp, maxHp: 100 } as FighterVo;
    bar.update();
    return [bar.nameLb.color, bar.hp0.visible, bar.hp0.width];
  };
  expect(meet(3, 30)[1]).toBe(false);
  expect(meet(5, 100)).toEqual([ConfigManager.instance.getColor(5), true, 203]);
});

test('the shade on a resting skill disappears when the rest is over', async () => {
  const game = await play();
  const shade = new SkillCd(66);
  Stage.instance.addChild(shade);
  shade.play(1000);
  await game.pass(1020);
  expect(shade.parent).toBeTruthy();
  await game.pass(40);
  expect(shade.parent).toBeNull();
});

const Marks = { won: '248_23', lost: '248_28' };

/** Three duels between two countries; the player fights in the second one. */
async function watch(): Promise<Game> {
  const game = await play();
  const war = CountryWarData.instance;
  const own = RoleData.instance.pid;
  war.countryList = [
    { id: 1, name: '炎国' },
    { id: 2, name: '沧国' },
  ];
  war.teamList = [undefined, { teamId: '9', atkCountryId: 1, defCountryId: 2 }];
  war.teamId = 9;
  const people: [string | number, string, number, number][] = [
    ['a', '青衫', 1104, 1],
    [own, '阿青', 0, 1],
    ['x', '铁衣', 1108, 2],
  ];
  // 'gone' gets no entry here, so nothing is known of the attacker in the third duel.
  for (const [pid, name, picture, countryId] of people)
    war.roleList[pid] = { pid, name, picture, countryId, fighting: 984_000 };
  war.fightTeamGroup = [
    ['a', 'x'],
    [own, 'x'],
    ['gone', 'x'],
  ].map(([atk, def], k) => ({
    idx: k + 1,
    atk: { pid: atk, dmg: 10, killNum: 1 },
    def: { pid: def, dmg: 2_864_000, killNum: 11 },
    winPid: 'x',
    reportId: k + 1,
    runTime: 0,
  }));
  war.atkIds = ['a', own, 'gone'];
  war.defIds = ['x'];
  war.set5Report(2, 2);
  // The real command has to go first, or it would handle the same request as well. The handler in
  // its place works out the fight locally, puts the third record in four times, and raises
  // `warStart` once the report is there.
  CountryWarController.instance.removeCommand(CountryWarReportEvent.EVENT_ID);
  MvcEventDispatcher.getInstance(UI_ID_COUNTRY_WAR).on(CountryWarReportEvent.EVENT_ID, () => {
    const { reports } = fightOut(squadOf([0], 60), squadOf([1108], 60), war.midIdx);
    war.warReport = reports.flatMap((report, k) => (k === 2 ? [report, report, report, report] : report));
    data().warStart++;
  });
  enter(15);
  await game.pass(100);
  return game;
}

test('a duel of the country war shows both fighters and then the winner, and the next duel follows', async () => {
  const game = await watch();
  const rows = game
    .findAll(CountryWarFightRender)
    .map((row) => [row.bg.visible, row.icon1.visible && row.icon1.source, row.name0.visible && row.name0.color]);
  // The first duel is over: `icon1` marks x as the winner and the attacker's name is grey. The
  // second is the present one and has no winner yet. The third shows no name, as its attacker is
  // unknown.
  expect(rows).toEqual([
    [false, Marks.won, 0x606060],
    [true, false, 0x00c6ff],
    [false, false, false],
  ]);
  const panel = game.find(WarPanel);
  expect(panel.fitGroup.visible).toBe(false);
  expect(panel.clock.visible).toBe(false);
  expect(panel.pvp.visible).toBe(true);
  expect(game.texts()).toEqual(expect.arrayContaining(['1服 炎国', '2服 沧国', '2/3', '1/1']));
  await game.pass(1700);
  expect(game.find(CountryWarStatPanel).defendersName.text).toBe('铁衣');
  const full = panel.pvp.hp1.width;
  await game.pass(4600);
  expect(game.findAll(CountryWarStatPanel)).toEqual([]);
  await until(game, () => game.findAll(CountryWarResult).length > 0);
  expect(panel.pvp.hp1.width).toBeLessThan(full);
  const result = game.find(CountryWarResult);
  expect(result.nameLb.text).toBe('铁衣');
  expect(result.countryLb.text).toBe('2服 沧国 获胜');
  expect(result.kill.source).toBe('103_json.103_8');
  expect(result.hurt.text).toBe('2864000');
  await game.pass(4000);
  expect(game.findAll(CountryWarResult)).toHaveLength(0);
  expect(CountryWarData.instance.midIdx).toBe(3);
  // The result's pictures come from the sheet with this number, which WarPanel loads as soon as it
  // shows a duel.
  expect(POP_ID_COUNTRY_WARRESULT).toBe('103');
});

test('the announcement of a great skill stays for 1250 ms, even if another one follows', async () => {
  const game = await play();
  // The idle fight would announce its own.
  WarScene.instance.reset();
  // A title comes in 180 ms, stands for 860 and leaves in 210, together 1250. The second one
  // begins at 300, so both stand still at 700, only the second is left at 1300, and none at 1600.
  const skill = { type: 2, txt_pic: 'skill_10012', rolePic: 'hero1104' };
  WarSkillPanel.setSkill({ ...skill, camp: 0 } as never);
  await game.pass(300);
  WarSkillPanel.setSkill({ ...skill, camp: 1 } as never);
  await game.pass(400);
  const [own, other] = game.findAll(WarSkillPanel);
  expect([own.skill, other.skill].map(({ source, x, y }) => [source, x, y])).toEqual([
    ['skill_10012_png', 0, 233],
    ['skill_10012_2_png', 243, 233],
  ]);
  expect([own.pic.scaleX, other.pic.scaleX]).toEqual([1, -1]);
  await game.pass(600);
  expect(game.findAll(WarSkillPanel)).toEqual([other]);
  await game.pass(300);
  expect(game.findAll(WarSkillPanel)).toEqual([]);
});
