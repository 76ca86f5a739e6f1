/*
 * Plays the beast windows from the outside: each test starts a game with a prepared player, taps
 * buttons by their text or part name, and checks what the screen, the messages and the shared
 * state say afterwards. The tests cover training, reading books, breaking books and the order in
 * fights. Within a test the steps build on each other, so moving or dropping a tap changes what
 * the later checks see.
 */
import { describe, expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { type Game, play } from '../../../test/game';
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { RoleData } from '../../player/RoleData';
import { TabRender } from '../../widgets/TabRender';
import { MainSkillChooseRender } from './MainSkillChoosePanel';
import { MainSkillData } from './MainSkillData';
import { MainSkillPic2 } from './MainSkillModule';
import { MainSkillPic } from './MainSkillSetPanel';
import { MainSkillUpPanel } from './MainSkillUpPanel';

async function start(goods = '', more: object = {}): Promise<Game> {
  const game = await play({
    prepare(player) {
      // `more` comes last, so a test can override the level of 60 or the stage.
      Object.assign(player, { level: 60, dungeonId: 130, ...more });
      grant(player, goods);
    },
  });
  // The result is dropped on purpose: the tests compare messages with exact lists, and those from
  // the start of the game must not be among them.
  game.toasts();
  await game.open(UI_ID_MAIN_SKILL);
  return game;
}
/**
 * Counts from 0 among the tabs whose data has `fun`; other tabs on the screen are skipped. Here 1
 * is the tab with the places for books and 2 the one for breaking them.
 */
const tab = (game: Game, k: number) => game.tap(game.findAll(TabRender).filter(({ data }) => data.fun)[k]);
const beast = (k: number) => MainSkillData.instance.levelMap[k];

test('training a beast and its skill makes the whole team stronger', async () => {
  const game = await start();
  const before = RoleData.instance.power;
  expect(game.texts()).toEqual(expect.arrayContaining(['潮龙', '+1', '0%', '升级']));
  // The limit of 14 taps lets the test fail instead of running forever if the level stops rising.
  // At level 5 with skill 1 the beast has to wait for its skill, so the button changes.
  for (let k = 0; k < 14 && beast(1)!.level < 5; k++) await game.tap('升级');
  expect(game.texts()).toEqual(expect.arrayContaining(['+5', '提升天赋', '等级 1', '等级 2']));
  await game.tap('提升天赋');
  expect(beast(1)).toEqual(expect.objectContaining({ level: 5, skill: 2 }));
  expect(RoleData.instance.power).toBeGreaterThan(before);

  // The third beast isn't open yet. The second one is at its first level.
  const [, second, third] = game.findAll(MainSkillPic2);
  await game.tap(third);
  // The choice still stands on the first beast, so tapping a closed one only brings the message.
  expect(MainSkillData.instance.anNiu).toBe(0);
  expect(game.toasts()).toEqual(['风语崖第20关后开放']);
  await game.tap(second);
  expect(game.texts()).toContain('风虎');
});

test('a beast at the player’s level, or without food, can’t be trained, and the player is told why', async () => {
  const game = await start('', { level: 2 });
  expect(game.texts()).toContain('主公达到4级后，可以继续升级');
  // Level 60 rules out the player's level as the reason, so only the lack of food can stop the
  // training.
  const other = await start('', { level: 60 });
  RoleData.instance.lord_points = 1;
  await other.tap('升级');
  expect(other.toasts()).toEqual(['材料不足']);
});

test('beasts can read all books at once, read them one by one, and take them from each other', async () => {
  const game = await start('[b_skill:113:1];[b_skill:114:1]');
  await tab(game, 1);
  const names = () => game.findAll(MainSkillPic).map(({ data }) => data?.name);
  await game.tap('一键佩戴');
  expect(names()).toEqual(['利爪初篇', '坚鳞初篇', '清心初篇', '长息初篇', undefined, undefined]);

  const [, second] = game.findAll(MainSkillPic2);
  await game.tap(second);
  await game.tap('skill0');
  const rows = game.findAll(MainSkillChooseRender);
  // Each row gives the book, its mark and the face of its reader. The first copy is read by the
  // first beast, the second is free, and the third book needs a higher beast level.
  expect(rows.map(({ data, mark, wearer }) => [data.book.name, mark.visible, wearer.source])).toEqual([
    ['利爪初篇', true, 'qinglong1_png'],
    ['利爪初篇', true, undefined],
    ['利爪中篇', false, undefined],
  ]);
  await game.tap(rows[2].btn);
  expect(game.toasts()).toEqual(['圣兽的等级还不够读这本书']);
  await game.tap('skill0');
  // The list was opened anew, so its rows are looked up again. The first one is the copy that the
  // first beast is reading.
  await game.tap(game.findAll(MainSkillChooseRender)[0].btn);
  expect(names()[0]).toBe('利爪初篇');
  await game.tap(game.findAll(MainSkillPic2)[0]);
  // Back at the first beast, its first place is empty: a copy has one reader at a time, and
  // choosing it moves it.
  expect(names()[0]).toBeUndefined();

  await game.tap('skill1');
  // This place is filled, so the tap opens the details and not the list.
  expect(game.find(MainSkillUpPanel).nameLb.text).toBe('坚鳞初篇');
  await game.tap('卸下');
  expect(names()[1]).toBeUndefined();
  // No book fits the fifth place, so the list is empty.
  await game.tap('skill4');
  expect(game.findAll(MainSkillChooseRender)).toEqual([]);
  await game.tap('closeBtn');
  await game.tap('一键卸下');
  expect(names()).toEqual(Array(6).fill(undefined));
});

describe('breaking books', () => {
  const chosen = () => MainSkillData.instance.breakList.map(({ name }) => name);

  test('offers the worst ones, and takes others that the player chooses', async () => {
    const game = await start('[b_skill:115:1];[b_skill:1053:9]');
    await tab(game, 2);
    // Thirteen books have low grades, and the fourteenth is too good. Twelve can be broken at once.
    expect(chosen()).toHaveLength(12);
    // Twelve books at 2 each. After one is dropped, the message below tells of 11 * 2 = 22.
    expect(game.texts()).toContain('x24');
    await game.tap('add0');
    expect(chosen()).toHaveLength(11);
    await game.tap('分解');
    const beasts = MainSkillData.instance;
    expect(game.toasts()).toEqual(['获得 圣灵 x22', '分解成功']);
    expect(game.player.resources.lord_points).toBe(102);
    // Of fourteen books eleven are gone. Two of the other three have low grades and are offered
    // next; the good one isn't.
    expect(beasts.alluseskill).toHaveLength(3);
    expect(chosen()).toHaveLength(2);

    await game.tap('add5');
    await game.tap('选满十二本');
    await game.tap('确定');
    // The player's own choice may include the good book that the offer left out.
    expect(chosen()).toHaveLength(3);
  });
});

test('the player can change the order of beasts in fights', async () => {
  const game = await start();
  await game.tap('顺序');
  await game.tap('turn0');
  await game.tap('turn2');
  await game.tap('turn1');
  expect(MainSkillData.instance.skillAllId).toEqual([2, 1, 3, 4]);
  // Three taps bring exactly one message, so the order is reported once, when it is complete.
  expect(game.toasts()).toEqual(['顺序换好了']);
});
