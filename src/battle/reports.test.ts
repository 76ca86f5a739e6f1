/*
 * These tests cover the way from a server record to the field. The first ones build a WarReportVo
 * directly and check its waits and its mirrored view. The others open a live fight, send records
 * as server events through `tell` or `game.hear`, let time pass and then read the units on the
 * stage or the state in WarData.
 */
import { expect, test } from 'vitest';
import { play } from '../../test/game';
import { Wars } from '../config/wars';
import { SCENE_ID_WAR } from '../core/constants';
import { SceneManager } from '../core/ui/SceneManager';
import { type Camp, Ends, type FighterInfo, Hits, Records, type ReleaseInfo, type RoundRecord } from './records';
import { WarUnit } from './stage/WarUnit';
import { WarData } from './WarData';
import { WarReportVo } from './WarReportVo';

const releaseAt = (time: number): ReleaseInfo => ({ fid: 1, skillId: 1, camp: 0, time });
const round = (more: Partial<RoundRecord>): RoundRecord => ({ type: Records.round, ...more });

// The waits add up to a round of 1000 ms, leaving aside the empty release: 400, 0, 0 and 200 are
// put in order and give 1 + 199 + 200 + 600. Two skills due at the same time are kept 1 ms apart,
// and a skill at 1000 or at no valid time still waits 1 ms.
test.each<[times: number[], waits: number[]]>([
  [[], []],
  // An empty release comes first if the first skill isn't due at once.
  [
    [200, 500, 800],
    [300, 300, 300, 200],
  ],
  [[300], [700, 700]],
  [[0], [999, 999]],
  [[1000], [1]],
  [
    [0, 0, 500],
    [1, 499, 500],
  ],
  [
    [400, 0, 0, 200],
    [1, 199, 200, 600],
  ],
  [[Number.NaN], [1]],
])('skills at %j ms follow each other after waits of %j ms', (times, waits) => {
  const { skillReleases } = new WarReportVo(round({ skillReleases: times.map(releaseAt) }));
  expect(skillReleases.map(({ time }) => time)).toEqual(waits);
});

/**
 * The default columns 4 and 7 mirror each other. `more` comes last, so it can replace any default.
 */
const fighter = (fid: number, camp: Camp, more: Partial<FighterInfo> = {}): FighterInfo => ({
  type: 1,
  heroId: 1000 + fid,
  fid,
  camp,
  x: camp ? 7 : 4,
  y: 2,
  curHp: 1000,
  maxHp: 1000,
  ...more,
});

test('the defender sees the fight mirrored', () => {
  const record = round({
    addFighters: [fighter(1, 0, { x: 2 })],
    moveFighters: [{ fid: 1, x: 5, y: 1, time: 100 }],
    skillReleases: [releaseAt(1000)],
  });
  const { addFighters, moveFighters, skillReleases } = new WarReportVo(record, true);
  // Mirroring turns x into 11 - x, so 2 becomes 9 and 5 becomes 6, and swaps the camps. The skill
  // is due at 1000 because an earlier one would put an empty release at index 0.
  expect([addFighters[0], moveFighters[0], skillReleases[0]]).toMatchObject([{ x: 9, camp: 1 }, { x: 6 }, { camp: 1 }]);
});

/** A live fight whose records the test sends. */
async function fight(warType: number) {
  const game = await play();
  WarData.instance.warType = warType;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  await game.pass(500);
  const tell = async (more: Partial<RoundRecord>, ms = 1000) => {
    game.hear('WarUpdateEvent', round(more));
    await game.pass(ms);
  };
  // Reads only units on the stage, so a fallen fighter is missing here instead of having 0.
  const health = () => Object.fromEntries(game.findAll(WarUnit).map(({ vo }) => [vo!.fid, vo!.curHp]));
  return { game, tell, health };
}
/** A kind that no feature has yet. */
const STRANGE = 99;

test('if two hits overtake each other, the later one decides the health, and a fallen fighter stays down', async () => {
  const { tell, health } = await fight(STRANGE);
  await tell({ addFighters: [fighter(1, 0), fighter(2, 1), fighter(3, 1)] }, 2500);
  const hit = (fid: number, curHp: number, hurt = -100) => ({ fid, releaseFid: 1, hurt, curHp, type: Hits.plain });
  // Marks burn a moment after the round has begun; the blow is faster.
  await tell({
    buffStates: [hit(2, 900)],
    skillReleases: [{ ...releaseAt(1000), skillId: 2, skillResults: [hit(2, 800), hit(3, 0, -1000)] }],
  });
  expect(health()).toEqual({ 1: 1000, 2: 800 });
  // Fighter 1 is credited with the burn too: 100 + 100 + 1000.
  expect(WarData.instance.hurtList[1].hurt).toBe(1200);
  await tell({ buffStates: [hit(3, 500, 500)] });
  expect(health()).toEqual({ 1: 1000, 2: 800 });
});

test('only heroes with a great skill gather fury for it', async () => {
  const { game, tell } = await fight(STRANGE);
  const full = { curFury: 100 };
  // Both have full fury; `skill_hero: 0` replaces the field of the hero's row and takes the great
  // skill from fighter 2.
  await tell({ addFighters: [fighter(1, 0, full), fighter(2, 1, { ...full, skill_hero: 0 })] }, 2500);
  const bars = game.findAll(WarUnit).map(({ vo, energy }) => [vo!.fid, energy.width]);
  expect(Object.fromEntries(bars)).toEqual({ 1: 50, 2: 0 });
});

test('a further wave of the expedition comes onto a cleared field', async () => {
  const { tell, health } = await fight(STRANGE);
  WarData.instance.warType = Wars.expedition;
  await tell({ addFighters: [fighter(1, 0), fighter(2, 1)] }, 2500);
  // With this flag set, the next fighters count as a new wave: fighter 2 has to go, and fighter 1
  // is sent again.
  WarData.instance.isFitting = true;
  await tell({ addFighters: [fighter(1, 0), fighter(102, 1)] }, 2500);
  expect(health()).toEqual({ 1: 1000, 102: 1000 });
  expect(WarData.instance).toMatchObject({ warRound: 2, isFitting: false });
});

test('a new idle fight waits for the end of another fight, or of the present loop', async () => {
  const { game } = await fight(STRANGE);
  const battle = WarData.instance;
  const list = [round({ addFighters: [fighter(1, 0)] }), { type: Records.end, result: Ends.won }];
  game.hear('WarHangUpEvent', list);
  await game.pass(100);
  expect(battle.hangupList).toHaveLength(2);
  expect(battle.isStart).toBe(false);
  SceneManager.instance.showLastScene();
  await game.pass(100);
  battle.notUpdataHangUp = true;
  game.hear('WarHangUpEvent', [list[0], round({}), list[1]]);
  await game.pass(100);
  // The lists differ in length to tell them apart: the one with 2 records still plays, while the
  // one with 3 waits in `hangupData` until the loop ends.
  expect(battle.hangupList).toHaveLength(2);
  expect(battle.hangupData?.length).toBe(3);
  await game.pass(4000);
  expect(battle.hangupList).toHaveLength(3);
  expect(battle.hangupData).toBeUndefined();
});
