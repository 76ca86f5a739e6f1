/*
 * Checks the event log and the corner notices in a running game, which starts afresh for each
 * test. The log tests write entries with the server's `writeLog`, ask for them through
 * `RecordPanel` or a bare `RecordEvent`, and let time pass for the answer before they read the
 * texts. The notice tests move the clock around the 4500 ms that a notice stays.
 */
import { beforeEach, expect, test } from 'vitest';
import { writeLog } from '../../../server/core/logs';
import { type Game, play } from '../../../test/game';
import { HuoDongData } from '../../activity/chance/HuoDongData';
import { Functions } from '../../config/functions';
import { NewsKinds } from '../../config/news';
import { Common } from '../../core/Common';
import { CORE, UI_ID_YAOYUAN } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { parseMarkup } from '../../engine/markup';
import { isNew } from '../../engine/taps';
import { BossData } from '../../modes/bosses/BossData';
import { YaoyuanEvent } from '../../modes/garden/YaoyuanEvents';
import { MINE_LOG } from '../../modes/wilds/mines/rules';
import { GetGameTishiPanel } from './GetGameTishiPanel';
import { RecordEvent } from './RecordEvents';
import { RecordPanel } from './RecordPanel';

let game: Game;
beforeEach(async () => {
  game = await play();
});

test('the log shows the newest events first, for all and for the player', async () => {
  const { zone } = game.player;
  writeLog(zone, Functions.arena, 1, 'first', 'x', 3);
  // Entries are sorted by `timeSec`, so the two need different times for a certain order.
  await game.pass(2000);
  writeLog(zone, Functions.arena, 1, '<b>#2', 'y', 2);
  // State 99 has no text in the table, so `showLog` drops the entry instead of leaving an empty
  // line.
  writeLog(zone, Functions.arena, 99, 'no line tells this');
  writeLog(zone, MINE_LOG, 1, 'another function');
  RecordPanel.instance.show(Functions.arena, 1002316);
  await game.pass(200);
  const { heading, allText, ownText } = game.find(RecordPanel);
  const lines = allText.text.split('\n').map((line) => line.replace(/^\S+ \S+ /, ''));
  expect(heading.text).toBe('竞技记录');
  expect(lines).toEqual(['<b>＃2击败y，登上第2名。', 'first击败x，登上第3名。']);
  expect(ownText.text).toBe('');
});

test('the log of golden eggs is also shown above their board, in words of its own', async () => {
  const { zone } = game.player;
  // The array is taken before the answers come, so the log has to be filled into this same array.
  const { zaLablelist } = HuoDongData.instance;
  writeLog(zone, Functions.goldenEggs, 1, 'first', '[gold:-1:5]');
  await game.pass(2000);
  writeLog(zone, Functions.goldenEggs, 1, 'second', '[copper:-1:9]');
  const ask = async (logType: number) => {
    MvcEventDispatcher.dispatch(CORE, new RecordEvent({ logType }));
    await game.pass(200);
  };
  await ask(41);
  await ask(25);
  // A bare event fills the panel through `setData` but doesn't open it.
  expect(game.findAll(RecordPanel)).toEqual([]);
  const lines = zaLablelist.map((line) =>
    parseMarkup(line)
      .map(({ text }) => text)
      .join(''),
  );
  expect(lines.slice(0, 2)).toEqual(['second砸开金蛋，获得铜币X9。', 'first砸开金蛋，获得元宝X5。']);
  expect(zaLablelist[1]).toContain('<font color="#ff3939" >元宝X5</font>');
});

test('a line in the player’s own log leads to a garden', async () => {
  const gardens: unknown[] = [];
  const Visit = command(YaoyuanEvent, ({ pid, opens }) => void gardens.push([pid, opens]));
  controller(UI_ID_YAOYUAN, Visit).instance;
  writeLog(game.player, Functions.garden, 1, 'thief', '[gold:-1:5]', 1000077);
  RecordPanel.instance.show(Functions.garden, 1002425);
  await game.pass(200);
  game.find(RecordPanel).ownText.emit('link', '1000077');
  // The link carries the id as a string, and the garden gets it as a number.
  expect(gardens).toEqual([[1000077, true]]);
  expect(game.findAll(RecordPanel)).toEqual([]);
});

test('notices come one after another, each for its time', async () => {
  const notices = GetGameTishiPanel.instance;
  const shown = () => game.findAll(GetGameTishiPanel).map(({ nameLb }) => nameLb.text);
  BossData.instance.bossBol = true;
  notices.show(0, 3);
  notices.show(0, 9, 1000002, 'friend');
  notices.show(0, 0);
  // A negative id or an unknown kind is dropped before the queue, so neither of these two calls
  // delays the others.
  notices.show(-1, 4);
  notices.show(0, -1);
  expect(shown()).toEqual(['商船已靠岸']);
  // `show` calls `came` before it queues the notice, so the flag is cleared while the boss still
  // waits for its turn.
  expect(BossData.instance.bossBol).toBe(false);
  await game.pass(4400);
  expect(shown()).toEqual(['商船已靠岸']);
  // 4400 + 200 ms is past the 4500 ms of the first notice.
  await game.pass(200);
  expect(shown()).toEqual(['friend给你发来消息']);
  await game.tap('closeBtn');
  expect(shown()).toEqual(['世界首领现身了']);
  await game.pass(4600);
  expect(shown()).toEqual([]);
});

test('a tap on a notice that has just left doesn’t reach what lies below it', async () => {
  GetGameTishiPanel.instance.show(0, NewsKinds.boat);
  await game.pass(300);
  const { btn } = game.find(GetGameTishiPanel);
  const { x, y, width, height } = btn.getBounds().rectangle;
  const spot = { x: x + width / 2, y: y + height / 2 };
  const { sceneLayer } = Common.instance;
  expect(isNew(sceneLayer, spot)).toBe(false);
  await game.pass(4300);
  expect(game.findAll(GetGameTishiPanel)).toEqual([]);
  // The notice left at 4500 ms and it is now 4600, so the spot counts as new for a moment. The
  // point at (20, 20) wasn't under the notice, and 600 ms later the spot is ordinary again, too.
  expect(isNew(sceneLayer, spot)).toBe(true);
  expect(isNew(sceneLayer, { x: 20, y: 20 })).toBe(false);
  await game.pass(600);
  expect(isNew(sceneLayer, spot)).toBe(false);
});
