/*
 * Plays the wilds from the player's side: the tests tap what is on the screen, let the game's time
 * pass, and compare texts and data with what the player should see. Most begin with `start`, which
 * opens one tab for the same account. Some also change the player on the server directly, to bring
 * about a refusal or to hand out goods. The waiting times matter, because they have to outlast the
 * animations that a step starts.
 */
import { expect, test } from 'vitest';
import { useAttempts } from '../../../server/core/attempts';
import { grant, held } from '../../../server/core/goods';
import { leaveFight } from '../../../test/fights';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Items } from '../../config/items';
import { SCENE_ID_MAIN, UI_ID_YEWAI } from '../../core/constants';
import { MINUTE } from '../../engine/units';
import { GetGameTishiPanel } from '../../widgets/log/GetGameTishiPanel';
import { ShownTab, TabRender } from '../../widgets/TabRender';
import { DestinyBoxPanel } from './destiny/DestinyBoxPanel';
import { DestinySelect } from './destiny/DestinySelect';
import { DestinyShop } from './destiny/DestinyShop';
import { YeiwaiDestinyPanel } from './destiny/YeiwaiDestinyPanel';
import { YewaiShLRender } from './hunting/BeastSpot';
import { YewaiShLPanel } from './hunting/YewaiShLPanel';
import { YewaiShLPic } from './hunting/YewaiShLPic';
import { YewaiMainRender, YewaiRender } from './mines/MineSpots';
import { Yewai1Panel } from './mines/Yewai1Panel';
import { YewaiDrawPanel } from './mines/YewaiDrawPanel';
import { YewaiPanel } from './mines/YewaiPanel';
import { YewaiData } from './YewaiData';

/** Milliseconds after which the client has asked for the server's time again. */
const CLOCK = 32_000;

/**
 * Opens the wilds on the tab with the given label. The shown tab is shared state, so it is set
 * back to the first one and no earlier test decides where this one begins.
 */
async function start(tab: string): Promise<Game> {
  const game = await play({ account: 'veteran' });
  ShownTab.instance.curIdx = 0;
  await game.open(UI_ID_YEWAI);
  await game.tap(game.findAll(TabRender).find(({ btn }) => btn.text === tab)!);
  await game.pass(500);
  return game;
}

test('a mine is chosen from four cards, dug, and claimed after a notice', async () => {
  const game = await start('采矿');
  const panel = game.find(Yewai1Panel);
  expect(panel.lb.text).toBe('矿洞第4层');
  expect(panel.buyCount.text).toBe('采矿 3/3');
  expect(game.findAll(YewaiRender)).toHaveLength(5);
  await game.tap('勘探');
  // The cards take 450 milliseconds to fly in.
  await game.pass(500);
  // The server refuses, as it does if the attempts were used on another device. The player can then choose a card
  // again.
  useAttempts(game.player, Attempts.mines, 3);
  // The refusal leaves `findNum` at 0, which frees the choice again. Tapping another card below
  // proves it.
  await game.tap(game.find(YewaiPanel).p1);
  await game.pass(300);
  expect(game.toasts()).toEqual(['今日的采矿次数用完了']);
  grant(game.player, `[permission:${Attempts.mines}:3]`);
  await game.tap(game.find(YewaiPanel).p2);
  // The chosen card needs 1100 milliseconds until the mine is revealed, so a shorter wait would
  // find no data yet.
  await game.pass(1200);
  expect(game.find(YewaiPanel).found.data.id).toBe(YewaiData.instance.findNum);
  await game.tap('开始采矿');
  // A few seconds may have passed since the start, so anything from 09:50 to 10:00 is accepted.
  expect(game.find(YewaiMainRender).timeLb.text).toEqual(expect.stringMatching(/^00:(10:00|09:5\d)后完成$/));
  expect(panel.buyBtn.text).toBe('加速 50');
  expect(panel.buyCount.text).toBe('采矿 2/3');
  await game.open(SCENE_ID_MAIN);
  // This is the full `DIGGING_TIME`, so the mine is done when the player returns.
  await game.away(10 * MINUTE);
  // The notice comes at no exact moment, so the loop looks for it once a second, for at most 32
  // seconds. If it never comes, the next line fails.
  for (let k = 0; k < CLOCK && !game.findAll(GetGameTishiPanel).length; k += 1000) await game.pass(1000);
  expect(game.find(GetGameTishiPanel).nameLb.text).toBe('野外采集已完成');
  await game.tap('前往');
  await game.pass(500);
  // The stock is read before the reward is accepted, so that the comparison below measures only
  // the claim.
  const iron = held(game.player, 'iron');
  expect(game.findAll(YewaiDrawPanel)).toHaveLength(1);
  await game.tap('收下');
  await game.pass(500);
  expect(held(game.player, 'iron')).toBeGreaterThan(iron);
  expect(panel.buyBtn.text).toBe('选矿');
  expect(game.findAll(YewaiMainRender)).toEqual([]);
});

test('a player can plunder a neighbour’s mine, and ask for others', async () => {
  const game = await start('采矿');
  const panel = game.find(Yewai1Panel);
  // Some of the spots can't be robbed, so the test takes the first one that offers it.
  const spot = game.findAll(YewaiRender).find(({ rob }) => rob.visible)!;
  await game.tap(spot);
  await game.tap('掠夺');
  await game.pass(500);
  expect(panel.fireCount.text).toBe('掠夺 4/5');
  // One plunder has just been used, which starts the hour of `PLUNDER_BACK`. Up to ten seconds may
  // have passed.
  expect(panel.timeLb.text).toEqual(expect.stringMatching(/^\((01:00:00|00:59:5\d)\)$/));
  expect(YewaiData.instance.kuamgList.map(({ recPlunderNum }) => recPlunderNum)).toContain(1);
  // The reward window doesn't have to appear. If it does, it must be closed before the spot can be
  // tapped again.
  if (game.texts().includes('获得奖励')) await game.tap('确定');
  // The mine ends while the player reads its card.
  game.toasts();
  await game.tap(spot);
  // An end at second 1 is long past. The dialog is already open and reads `endSec` only at the tap
  // on the button, so it has to notice the change. The mine was robbed once, which is below the
  // limit, so that check doesn't answer first.
  spot.data!.endSec = 1;
  await game.tap('掠夺');
  expect(game.toasts()).toEqual(['矿主已经收工了']);
  const before = YewaiData.instance.kuamgList;
  await game.tap('换一批');
  // `toBe` compares identity: the list must have been replaced, even if some of the same mines
  // were in it again.
  expect(YewaiData.instance.kuamgList).not.toBe(before);
  expect(panel.refreshBtn.enabled).toBe(false);
});

test('a beast can be hunted, and is gone after it was beaten', async () => {
  const game = await start('狩猎');
  const panel = game.find(YewaiShLPanel);
  const bait = held(game.player, 'item', Items.bait);
  await game.tap(panel.buyBtn);
  // The difference is taken from the stock before the tap, so the test doesn't depend on how much
  // bait the account owns.
  expect(bait - held(game.player, 'item', Items.bait)).toBe(1);
  expect(game.toasts()).toEqual(['香饵的气味飘远了，捕获率提高']);
  expect(game.findAll(YewaiShLRender)).toHaveLength(5);
  await game.tap(game.findAll(YewaiShLRender)[0]);
  await leaveFight(game);
  // Five beasts were shown before the fight, and only the beaten one may be missing.
  expect(game.findAll(YewaiShLRender)).toHaveLength(4);
  expect(panel.buyCount.text).toBe('狩猎 4/5');
});

test('a tap leads to the beast that is shown, even if those of another ground are loaded already', async () => {
  const game = await start('狩猎');
  const [spot] = game.findAll(YewaiShLRender);
  // The place and the beast's id are noted before another ground is picked. The later tap goes to
  // this place on the screen, whatever is drawn there by then.
  const place = game.placeOf(spot)!;
  const shown = spot.beast!.id;
  game.device.delay = 500;
  await game.tap(game.findAll(YewaiShLPic).find(({ data }) => data.map_id === 3)!);
  await game.pass(1000);
  await game.tap(place);
  expect(WarData.instance.warMode).toBe(shown);
});

test('a figure that walks over midnight stops where the server has it', async () => {
  const game = await start('命途');
  // Item 11906 is the die for face 6, and `disc5` selects it, as the discs count from 0.
  grant(game.player, '[item:11906:1]');
  game.player.world.sendTold();
  // Six steps at about 700 milliseconds take 4.2 seconds, so a walk begun three seconds before
  // midnight ends after it. From cell 1 it leads to cell 7.
  await game.awayUntil('23:59:57');
  await game.tap(game.find(YeiwaiDestinyPanel).chooseBtn);
  await game.tap(game.find(DestinySelect).disc5);
  await game.pass(5000);
  expect(YewaiData.instance.nowIdx).toBe(7);
});

test('dice lead along the road of destiny to a chest, a fight and a pedlar', async () => {
  const game = await start('命途');
  const panel = game.find(YeiwaiDestinyPanel);
  // Five dice of each face let the test choose its steps. The path is 1, 5, 9, 15, 20: a chest, a
  // fight, another chest and the pedlar.
  for (let face = 1; face <= 6; face++) grant(game.player, `[item:${11900 + face}:5]`);
  grant(game.player, some({ copperKey: 1 }));
  game.player.world.sendTold();
  await game.pass(200);
  // Walks a chosen number of steps. The wait grows with the face, as the figure needs up to 700
  // milliseconds for a step: for 4 it is 3300.
  const walk = async (face: number) => {
    await game.tap(panel.chooseBtn);
    await game.tap(game.find(DestinySelect)[`disc${face - 1}` as 'disc0']);
    await game.pass(700 * face + 500);
  };
  await walk(4);
  expect(game.find(DestinyBoxPanel).list.cells.length).toBeGreaterThan(0);
  await game.tap('打开');
  await game.tap('确定');
  await walk(4);
  await leaveFight(game);
  expect(YewaiData.instance.nowIdx).toBe(9);
  expect(YewaiData.instance.posStatus).toBe(1);
  expect(panel.walks.text).toBe('本周已走2次');
  await walk(6);
  // The second chest stays closed, which must not keep the player from walking on.
  game.find(DestinyBoxPanel).hide();
  await walk(5);
  const shop = game.find(DestinyShop);
  expect(shop.title.text).toBe('货郎');
  expect(shop.goods.cells).toHaveLength(8);
  shop.hide();

  // After the die is thrown, taps do nothing until the figure has arrived.
  await game.tap(panel.diceDaiji);
  // The thrown number is random, so it is read here and used for both the wait and the cell
  // expected at the end.
  const { addStep } = YewaiData.instance;
  expect(addStep).toBeGreaterThan(0);
  expect(panel.addCount.text).toBe('次数： 9/10');
  // The tap is made while the figure is still walking, and `game.tap` rejects because the button
  // can't be reached.
  await expect(game.tap(panel.ruleBtn)).rejects.toThrow();
  await game.pass(2000 + 700 * addStep);
  expect(YewaiData.instance.nowIdx).toBe(20 + addStep);
});

test('each tab with attempts left has a red dot', async () => {
  const game = await play({ account: 'day7' });
  await game.open(UI_ID_YEWAI);
  const calling = game.findAll(TabRender).filter(({ dot }) => dot.visible);
  // The comparison covers the order of the tabs, and it also proves that the tab 命途 has no dot for
  // this account.
  expect(calling.map(({ btn }) => btn.text)).toEqual(['采矿', '狩猎', '探险']);
});
