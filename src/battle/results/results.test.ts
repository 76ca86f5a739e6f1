/*
 * Plays whole games and checks what the result of a fight shows, and what its buttons do. Most
 * tests make up a fight's outcome through `end`, which writes it into `WarData` and opens the
 * popup, while one lets a real fight run until it is lost. Time only moves through `game.pass`, so
 * tests of closing and waiting have to step it themselves.
 */
import { expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { POP_ID_WARRESULT, SCENE_ID_WAR } from '../../core/constants';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { FristZhdData } from '../../crossserver/peak/FristZhdData';
import { Button } from '../../engine/button';
import { TAP } from '../../engine/component';
import { Stage } from '../../engine/stage';
import { ArenaData } from '../../modes/arena/ArenaData';
import { EquipModule } from '../../player/equip/EquipModule';
import { RoleData } from '../../player/RoleData';
import { Ends } from '../records';
import { WarData } from '../WarData';
import { WarScene } from '../WarScene';
import { Gift } from './Gift';
import { PeakScore } from './PeakScore';
import { WarResult } from './WarResult';
import { WarResultRender } from './WarResultRender';

const FULL_TEAM = 6;
const REWARDS = some({ copper: 24000, trainingPill: 12 });

/** Shows the result of a fight that the test has made up. */
async function end(game: Game, warType: number, won: boolean, more: Partial<WarData> = {}): Promise<WarResult> {
  // Tests call this in loops, so a result that is still open from the case before has to go first.
  PopUpManager.instance.hidePopUp(POP_ID_WARRESULT);
  const resultData = { result: won ? 0 : 1 };
  // `more` comes last and wins over the defaults. It replaces `resultData` as a whole, so a caller
  // who adds rewards has to give the result, too.
  Object.assign(WarData.instance, { warType, warResult: won, isPast: false, isPast1: false, resultData, ...more });
  PopUpManager.instance.showPopUp(POP_ID_WARRESULT);
  await game.pass(100);
  return game.find(WarResult);
}

test('the end of a duel tells how rank or points have changed in the arena and on the ladder', async () => {
  const game = await play();
  Object.assign(ArenaData.instance, { curRank: 92, winTimes: 9 });
  // The tag in the name has to appear in the note as plain characters.
  WarData.instance.defInfo.name = '<b>晚来舟';
  // The player's rank is 92, and `warMode` carries the opponent's. Beating number 80 gains 92 - 80
  // = 12 places, while beating number 95 changes nothing.
  const cases: [warType: number, warMode: number, won: boolean, says: string][] = [
    [6, 80, true, '战胜<b>晚来舟\n名次升到80，前进了12名'],
    [6, 95, true, '战胜<b>晚来舟\n对手是第95名，名次不变'],
    [6, 80, false, '惜败于<b>晚来舟'],
    [7, 0, true, `战胜<b>晚来舟\n积分+${20 + 5 * 4}`],
    [7, 0, false, '惜败于<b>晚来舟\n积分+5'],
  ];
  for (const [warType, warMode, won, says] of cases) {
    const { note } = await end(game, warType, won, { warMode });
    expect(note.text).toBe(says);
  }
});

test('the result of a peak battle shows how far the score is between two ranks', async () => {
  const game = await play();
  // The bar shows the part of the way from one rank to the next. A score of 200 lies just above
  // 199, so it fills (200 - 199) / (399 - 199) = 1 / 200. Without a new score the old one is
  // shown, and 1300 has no next rank, so the bar is full.
  const cases: [before: number, after: number | undefined, says: string, part: number, picture: string][] = [
    [100, 120, '120(+20)/199', 120 / 199, '265_1'],
    [250, 200, '200(-50)/399', 1 / 200, '265_2'],
    [0, undefined, '0/199', 0, '265_1'],
    [1300, 1300, '1300', 1, '265_7'],
  ];
  for (const [code, code2, says, part, picture] of cases) {
    Object.assign(FristZhdData.instance, { code, code2, lianshNum: 0 });
    const result = await end(game, 25, true);
    const { scores, hp, badge, streak } = game.find(PeakScore);
    expect(scores.text).toEqual(says);
    // The full bar is 350 wide. Both sides are rounded, as 350 * 120 / 199 is no whole number.
    expect(Math.round(hp.width)).toEqual(Math.round(350 * part));
    expect(badge.source).toBe(`265_json.${picture}`);
    expect(streak.visible).toBe(false);
    expect(result.title.visible).toBe(false);
  }
});

test('the bars of damage are drawn in proportion to the largest one', async () => {
  const game = await play();
  // The fight behind the main screen would go on counting.
  WarScene.instance.reset();
  const one = (camp: 0 | 1, hurt: number) => ({ camp, hurt, name: '阿青', lv: 1, pic: 'nanzhujue', quality: 5 });
  // JavaScript lists integer keys in ascending order, so fighter 1 comes before fighter 3, and 250
  // is expected ahead of 500.
  const { okBtn } = await end(game, 2, true, {
    hurtList: { 3: one(0, 500), 1: one(0, 250), 11: one(1, 1000), 12: one(1, 0) },
  });
  await game.tap(okBtn);
  const rows = game
    .findAll(WarResultRender)
    .map(({ hurt, bar }) => [hurt.text, Math.round(bar.x), Math.round(bar.width)]);
  // Widths are 146 * hurt / 1000, rounded here: 36.5 becomes 37, and 500 gives 73. The other
  // side's bars end at 146, so an empty one starts there.
  expect(rows).toEqual([
    ['250', 0, 37],
    ['500', 0, 73],
    ['1000', 0, 146],
    ['0', 146, 0],
  ]);
  // The result stays open while the player looks at the statistics.
  await game.pass(5000);
  expect(game.findAll(WarResult)).toHaveLength(1);
});

test('only defeats in some modes name the opponent, or advise how to grow stronger', async () => {
  const game = await play();
  const [telling, advising]: number[][] = [[], []];
  // Goes through every type from 1 to 25, so that a type which gains or loses a note or advice by
  // mistake is noticed as well.
  for (let warType = 1; warType <= 25; warType++) {
    const { advice, note } = await end(game, warType, false);
    if (note.visible) telling.push(warType);
    if (advice.visible) advising.push(warType);
  }
  expect(telling).toEqual([6, 7]);
  expect(advising).toEqual([1, 2, 3, 4, 5, 6, 9, 12]);
});

test('a defeat stays on the screen, and its advice leads to a window for growing stronger', async () => {
  const game = await play({ prepare: (player) => Object.assign(player, { dungeonId: 300, level: 80 }) });
  WarData.instance.warType = WarType.TYPE1;
  SceneManager.instance.showScene(SCENE_ID_WAR);
  // The fight takes as long as it needs, up to 60 steps. If no result has come by then, `find`
  // below has nothing to work with.
  for (let k = 0; k < 60 && !game.findAll(WarResult).length; k++) await game.pass(1000);
  // Longer than the 3200 after which the result of a skipped fight has closed by itself.
  await game.pass(5000);
  const { cdLb, advice, title } = game.find(WarResult);
  expect(cdLb.visible).toBe(false);
  expect(title.text).toBe('变强了再来');
  await game.tap(advice.btn2);
  await game.pass(500);
  expect(game.findAll(EquipModule)).toHaveLength(1);
  // Following the advice must also leave the fight, not just open a window over it.
  expect(RoleData.instance.pveBol).toBe(0);
  expect(WarData.instance.warType).toBe(0);
});

test.each([1136, 1336])(
  'on a screen %i high, a defeat shows the whole team, and no part covers another',
  async (height) => {
    const game = await play({ account: 'day14', height });
    const hurtList = Object.fromEntries(
      RoleData.instance.figures.map((pic, k) => [k, { camp: 0 as const, name: '', lv: 1, pic, quality: 1, hurt: k }]),
    );
    for (const warType of [1, 6, 20]) {
      const { scene, lower, exitBtn } = await end(game, warType, false, {
        hurtList,
        resultData: { result: Ends.lost },
      });
      await game.pass(1000);
      const { company, banner } = scene;
      // The company has a child that is no fighter, so only the clips are counted.
      const figures = company.children.filter((part) => part instanceof MovieClip);
      expect(figures).toHaveLength(FULL_TEAM);
      // A fighter's `y` is measured inside the company, so it is scaled and shifted to compare it
      // with parts outside.
      const feet = figures.map(({ y }) => company.y + y * company.scale.y);
      expect(Math.max(...feet)).toBeLessThan(lower.y);
      expect(Math.min(...feet)).toBeGreaterThan(banner.y + 100);
      expect(lower.y + exitBtn.y + exitBtn.height).toBeLessThan(height);
    }
  },
);

test('the gifts of a victory are shown, even right after a defeat without gifts', async () => {
  const game = await play({ account: 'veteran' });
  await end(game, 1, false);
  await end(game, 1, true, { resultData: { result: Ends.won, rewards: REWARDS } });
  await game.pass(1000);
  const gifts = game.findAll(Gift);
  expect(gifts).toHaveLength(2);
  for (const gift of gifts) expect(game.placeOf(gift)).toBeDefined();
});

test('a tap right after the result has closed by itself presses nothing below it', async () => {
  const game = await play({ account: 'veteran' });
  const { exitBtn } = await end(game, 1, true, { resultData: { result: Ends.won, rewards: REWARDS } });
  // The place has to be read while the result is still open, because the button is gone
  // afterwards.
  const { x, y } = game.placeOf(exitBtn)!;
  while (game.findAll(WarResult).length) await game.pass(50);
  let opened = 0;
  // The button is 100 wide and high, and starts 50 before the point on both axes, so the tap hits
  // its middle.
  const below = Object.assign(new Button(), { x: x - 50, y: y - 50, width: 100, height: 100 });
  below.on(TAP, () => opened++);
  Stage.instance.addChild(below);
  await game.tap({ x, y });
  expect(opened).toBe(0);
  // The block on taps must be short: after this pause the same tap has to count.
  await game.pass(600);
  await game.tap({ x, y });
  expect(opened).toBe(1);
});

test('the result of a skipped fight shows gifts and line-up, and closes by itself', async () => {
  const game = await play({ account: 'veteran' });
  // The idle fight behind it still knows a hero who has left.
  const hurtList = { 1: { camp: 0 as const, name: '', lv: 1, pic: 'gone', quality: 1, hurt: 1 } };
  const past = { warType: WarType.TYPE0, isPast: true, hurtList, resultData: { result: Ends.won, rewards: REWARDS } };
  const { okBtn, hurt, btn, exitBtn, gifts, scene } = await end(game, 0, true, { ...past, pastType: 9 });
  // One child isn't a fighter. The line-up has to be complete although `hurtList` names a single
  // hero, and one who is gone.
  expect(scene.company.children.length - 1).toBe(FULL_TEAM);
  expect(okBtn.visible).toBe(false);
  expect(hurt.visible).toBe(false);
  expect(btn.visible).toBe(true);
  expect(exitBtn.x).toBe(237);
  expect(gifts.cells).toHaveLength(2);
  await game.pass(3200);
  expect(game.findAll(WarResult)).toHaveLength(0);
  expect(WarData.instance.isPast).toBe(false);
  // A player who closes the result by hand stops the campaign's automatic fights, too.
  for (const name of ['exitBtn', 'btn'] as const) {
    const result = await end(game, 0, true, { ...past, pastType: 9 });
    // Set in each round, since the tap of the round before has switched it off.
    RoleData.instance.autoFight = true;
    await game.tap(result[name]);
    expect(RoleData.instance.autoFight).toBe(false);
  }
});
