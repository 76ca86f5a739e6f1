/*
 * Checks the rules of the contest modes on small tables and on state that is set by hand. Each
 * test fills the tables it needs, writes the player's or the mode's state into the shared single
 * instances, and then compares what the lookups and flags return. Many rows are out of order or
 * overlap on purpose, so that the expected ids show which row wins.
 */
import { beforeEach, expect, test } from 'vitest';
import { setTables } from '../../test/tables';
import { Attempts } from '../config/attempts';
import { Chests } from '../config/chests';
import { ServerClock } from '../core/time/ServerClock';
import { FristZhdData } from '../crossserver/peak/FristZhdData';
import { fristZhdDefinition } from '../crossserver/peak/tables';
import { forgetSingles } from '../engine/single';
import type { HeroVo } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { VipData } from '../shop/vip/VipData';
import { ArenaRewardDefinition, ArenaStepDefinition } from './arena/tables';
import { BossData, type OpenBoss } from './bosses/BossData';
import { YaoyuanData } from './garden/YaoyuanData';
import { PaiHangDefinition } from './rankings/tables';
import { RENOWN_TO_SPEND, SeigeData } from './siege/SeigeData';
import { SeigeAreaDefinition, SeigeCityDefinition } from './siege/tables';
import { YewaiData } from './wilds/YewaiData';

// Definitions and data are single instances, so without this a test would see the tables and the
// state of the one before.
beforeEach(forgetSingles);

const idOf = (row: { id: number } | undefined) => row?.id;

test('places and scores find the first range that includes them', () => {
  setTables({
    wf_jjc_tt: [
      { id: 9, grade_min: 1, grade_max: 5 },
      { id: 2, grade_min: 5, grade_max: 9 },
    ],
    hd_peakedness: [
      { id: 3, score_min: 0, score_max: 99 },
      { id: 2, score_min: 90, score_max: 150 },
      { id: 4, score_min: 200, score_max: 300 },
    ],
    ranking: [
      { id: 1, level: 0 },
      { id: 2, level: 0 },
    ],
  });
  // Place 5 fits both rows, and the one that comes first in the table wins, although its id is
  // higher. Places 0 and 10 lie outside both ranges.
  expect([0, 5, 6, 10].map((place) => idOf(ArenaRewardDefinition.instance.getReward(place)))).toEqual(
    [undefined, 9, 2, undefined], //
  );
  // Score 95 fits the rows 3 and 2, and here row 2 is expected. Both ends of a range belong to it,
  // as 150 and 200 show, and 160 falls into the gap.
  expect([0, 95, 150, 160, 200].map((score) => idOf(fristZhdDefinition.instance.getVo1(score)))).toEqual(
    [3, 2, 2, undefined, 4], //
  );
  // Both rows have level 0, and the second one is returned.
  expect(PaiHangDefinition.instance.getVo(0).id).toBe(2);
});

test('the ladder is listed from the top, and a player without a rank is on the first of the list', () => {
  setTables({ wf_jjc_dw: [{ id: 1 }, { id: 2 }, { id: 3 }] });
  const steps = ArenaStepDefinition.instance;
  expect(steps.list.map(idOf)).toEqual([3, 2, 1]);
  // No step has the id 7, so the lookup falls back to the first of the list, which is the highest
  // step.
  expect([2, 7].map((id) => idOf(steps.getVo(id)))).toEqual([2, 3]);
  // The instance above belongs to the old table. A new one is needed to see the empty table.
  forgetSingles();
  setTables({ wf_jjc_dw: [] });
  expect(ArenaStepDefinition.instance.getVo(1)).toBeUndefined();
});

test('lands of the siege are listed in the order in which they open', () => {
  setTables({
    city_area: [
      { id: 1, level: 30, open: 2 },
      { id: 2, level: 10, open: 1 },
      { id: 3, level: 20 },
    ],
    city_main: [1, 2, 3, 4, 5].map((type) => ({ id: type, city_type: type })),
  });
  // The place is compared with `open`, not with the id: land 2 opens first. Land 3 has no `open`,
  // so nothing is found for place 3.
  expect([1, 2, 3].map((place) => idOf(SeigeAreaDefinition.instance.getOpenVo(place)))).toEqual([2, 1, undefined]);
  const data = SeigeData.instance;
  // The list is sorted by `level`: 10, 20, 30.
  expect(data.seigeAreaList.map(idOf)).toEqual([2, 3, 1]);
  // The next land follows the order of this list. The last land, 1, and the unknown land 9 have
  // none.
  expect([2, 1, 9].map((id) => idOf(data.getNextArea(id)))).toEqual([3, undefined, undefined]);
  const cities = [1, 2, 3, 4, 5].map((id) => SeigeCityDefinition.instance.getVo(id));
  expect(cities.map((city) => city.getCitySize())).toEqual([1, 1, 2, 3, 3]);
  expect(cities.map((city) => city.getColor1())).toEqual(['#ff3939', '#f773ff', '#5cbcff', '#72df36', '#72df36']);
});

test('a land calls from its stage on, until the player has a town there', () => {
  setTables({
    city_area: [
      { id: 1, level: 20, open: 1 },
      { id: 2, level: 30, open: 2 },
    ],
    vip_permission: [{ id: Attempts.siege, base_num: 5 }],
    city_main: [1, 2, 3, 4].map((id) => ({ id, city_type: 4, area_id: id < 3 ? 1 : 2, city_level: 9 - id })),
  });
  const siege = SeigeData.instance;
  const [own, other] = [7, 8];
  // One stage short of land 1, which has level 20. The calls below change exactly when the stage
  // reaches 20.
  const role = Object.assign(RoleData.instance, { pid: own, dungeonId: 19 });
  const town = (cityId: number, pid = 0) => ({ cityId, pid });
  siege.setTowns([town(2), town(3, other), town(4)]);
  const calls = () => siege.getNullAreaId();
  expect(calls()).toBe(0);
  role.dungeonId = 20;
  expect(calls()).toBe(1);
  // `city_level` is 9 minus the id, so town 2 has level 7 against 8 for town 1, and town 4 has 5
  // against 6 for town 3. The expected town is the lower one of its land, and it has no owner.
  expect(siege.getGuideCity(1)).toBe(2);
  expect(siege.getGuideCity(2)).toBe(4);
  siege.setTowns([town(2, own), town(3, other), town(4)]);
  // Town 2 now belongs to the player, which silences land 1. Land 2 stays silent too, because it
  // needs stage 30.
  expect(calls()).toBe(0);
  expect(siege.getGuideCity(1)).toBe(0);
  expect(siege.hasAreaCity(2)).toBe(false);
  expect(siege.hasAreaCity(3)).toBe(false);
  expect(siege.canNote).toBe(false);
  // Rewards alone are enough for a note, even while no land calls. They are emptied again below,
  // so that the next note can come only from land 2.
  siege.rewards = '[gold:-1:5]';
  expect(siege.canNote).toBe(true);
  siege.rewards = '';
  role.dungeonId = 30;
  expect(calls()).toBe(2);
  expect(siege.canNote).toBe(true);
  // Without attempts there is no red dot.
  VipData.instance.timesList[Attempts.siege] = [5, 0];
  expect(siege.canNote).toBe(false);
  // `Object.assign` returns the role, which is truthy, so each round sets the renown and then
  // yields `canShop`. Having exactly `RENOWN_TO_SPEND` is enough.
  const isRich = [RENOWN_TO_SPEND - 1, RENOWN_TO_SPEND].map(
    (renown) => Object.assign(role, { renown }) && siege.canShop,
  );
  expect(isRich).toEqual([false, true]);
});

test('the owner of all main towns is king, many towns weaken their owner, and a new one is safe for a while', () => {
  // Columns: id, city type, and the effect on the owner.
  const rows = [
    [1, 1, 0],
    [2, 2, 0],
    [3, 3, 50],
    [4, 3, 30],
    [5, 3, 30],
  ];
  setTables({
    city_main: rows.map(([id, city_type, effect_intro]) => ({ id, city_type, area_id: id, effect_intro })),
  });
  ServerClock.instance.mvcTime = 1000;
  const siege = SeigeData.instance;
  const own = [1, 2, 3, 4].map((cityId) => ({ cityId, pid: 7, name: '阿笋', defTime: cityId === 2 ? 500 : 0 }));
  siege.setTowns([...own, { cityId: 5, pid: 8 }]);
  // A king need not own every town: town 5 belongs to player 8. Losing town 2, further down, is
  // enough to end the reign.
  expect(siege.hasKing()).toBe('阿笋');
  // The effects of towns 3 and 4 add up, 50 + 30, while towns 1 and 2 add nothing.
  expect(siege.getCityEffect(7)).toBe(80);
  expect(siege.getCityEffect(8)).toBe(30);
  // Player 7 holds town 3 as well, but a town of type 3 does not make its holder the owner of the
  // land.
  expect([1, 2, 3].map((area) => siege.getArenaOwner(area)?.cityId)).toEqual([1, 2, undefined]);
  // A town with a `defTime` is safe until the server's time plus that value, 1000 + 500. Without
  // one, the result is 0 and not the present time.
  expect([1, 2].map((id) => siege.getCity(id)!.safeUntil)).toEqual([0, 1500]);
  siege.updateCity({ cityId: 5, pid: 7 });
  // The plain sum would be 50 + 30 + 30 = 110, but only 90 is expected.
  expect(siege.getCityEffect(7)).toBe(90);
  siege.updateCity({ cityId: 2, pid: 8 });
  expect(siege.hasKing()).toBeUndefined();
});

test('experience raises a garden by one level at most, and not beyond the last one', () => {
  setTables({ wf_yaoyuan: [1, 2, 10].map((id) => ({ id, exp: 100 })) });
  const grown = (level: number, exp: number) => YaoyuanData.instance.getLvExp(level, exp);
  expect(grown(1, 99)).toEqual([1, 99]);
  expect(grown(1, 100)).toEqual([2, 0]);
  // 230 pays the 100 for level 2 and leaves 130. That would pay for another level, but one call
  // raises only one.
  expect(grown(1, 230)).toEqual([2, 130]);
  // At the last level the experience is dropped altogether.
  expect(grown(10, 500)).toEqual([10, 0]);
});

test('the player is told only of fallen bosses whose level fits', () => {
  // A boss without health gets a nonzero `rebornAt`, as a fallen one has.
  const boss = (bossId: number, curHp: number, open_level: number, close_level: number) =>
    ({ bossId, curHp, rebornAt: curHp ? 0 : 1, open_level, close_level }) as OpenBoss;
  RoleData.instance.level = 30;
  const bosses = Object.assign(BossData.instance, {
    bossList1: [boss(1, 0, 10, 29), boss(2, 0, 10, 30), boss(3, 0, 30, 50), boss(4, 0, 31, 60), boss(5, 9, 10, 60)],
  });
  // At level 30, boss 1 has just closed and boss 4 is not open yet. Bosses 2 and 3 count because
  // both limits are inclusive, and boss 5 is still alive.
  expect(bosses.awaited.map(({ bossId }) => bossId)).toEqual([2, 3]);
});

test('a chest of the road of destiny can be opened after enough moves, and only once', () => {
  // Box 1 needs 3 moves, and box 2 needs 6.
  setTables({ task_box: [3, 6].map((value, k) => ({ id: k + 1, type: Chests.destiny, level: k + 1, value })) });
  const road = YewaiData.instance;
  const waits = (destinyTimes: number, ...takedBox: number[]) => {
    Object.assign(road, { destinyTimes, takedBox });
    return [road.isBoxDue(1), road.isBoxDue(2), road.hasDesnityBox()];
  };
  expect(waits(2)).toEqual([false, false, false]);
  expect(waits(3)).toEqual([true, false, true]);
  // Six moves are enough for both boxes, but the first is already taken, so only the second is
  // due.
  expect(waits(6, 1)).toEqual([false, true, true]);
  expect(waits(6, 1, 2)).toEqual([false, false, false]);
});

test('a hero can be added to the roster once, and removed again', () => {
  const peak = FristZhdData.instance;
  const [one, other] = [1, 2].map((id) => ({ id }) as HeroVo);
  const chosen = ([kind, hero]: [1 | 2, HeroVo]) => {
    peak.addRoles(kind, hero);
    return peak.getRoleIds().join();
  };
  const taps: [1 | 2, HeroVo][] = [
    [2, one],
    [1, one],
    [1, one],
    [1, other],
    [2, one],
    [2, one],
  ];
  // Kind 1 adds a hero and kind 2 removes one. Removing an absent hero or adding a present one
  // changes nothing.
  expect(taps.map(chosen)).toEqual(['', '1', '1', '1,2', '2', '2']);
});
