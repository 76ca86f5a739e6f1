import { expect, test } from 'vitest';
import { type Game, play } from '../../../test/game';
import { UI_ID_MONIZHD } from '../../core/constants';
import type { Component } from '../../engine/component';
import { newHero } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import { WarData } from '../WarData';
import { Kinds, MoniZhdData } from './MoniZhdData';
import { MoniZhdModulPanel } from './MoniZhdModule';
import { MoniZhdChooseRender, MoniZhdSetPanel } from './MoniZhdSetPanel';
import { MoniZhdSetRender, MoniZhdSetRender1 } from './MoniZhdSetRender';
import { MoniZhdShzPanel } from './MoniZhdShzPanel';
import { MoniZhdTip } from './MoniZhdTip';
import { MoniZhdTip1 } from './MoniZhdTip1';

const data = () => MoniZhdData.instance;
const GROUP = 200;
/** A point on a card, beside its button. */
const at = (place: Component) => place.toGlobal({ x: 60, y: 20 });

async function start(): Promise<Game> {
  const game = await play();
  await game.open(UI_ID_MONIZHD);
  return game;
}
const own = (game: Game) => game.findAll(MoniZhdSetRender);
const others = (game: Game) => game.findAll(MoniZhdSetRender1);
const choices = (game: Game) => game.findAll(MoniZhdChooseRender);
const setPanel = (game: Game) => game.find(MoniZhdSetPanel);

test('heroes for a simulated fight can be chosen, taken back, moved and looked at', async () => {
  const game = await start();
  await game.tap(own(game)[0]);
  for (const k of [0, 1, 2]) await game.tap(choices(game)[k]);
  await game.tap(setPanel(game).backBtn);
  expect(data().army).toEqual({});
  expect(data().atkInfo.type).toEqual(Kinds.emptied);

  await game.tap(own(game)[0]);
  const picked = choices(game).slice(0, 8);
  for (const hero of picked) await game.tap(hero);
  expect(game.toasts()).toEqual(['已经没有空位了']);
  await game.tap(picked[6]);
  await game.tap(setPanel(game).sureBtn);
  const ids = picked.map(({ vo }) => vo.heroId);
  expect(data().army).toEqual({ 1: ids[0], 2: ids[1], 3: ids[2], 4: ids[3], 5: ids[4], 6: ids[5] });

  await game.drag(at(own(game)[0]), at(own(game)[6]));
  await game.drag(at(own(game)[1]), at(own(game)[2]));
  await game.drag(at(own(game)[3]), at(others(game)[0]));
  expect(data().army).toEqual({ 2: ids[2], 3: ids[1], 4: ids[3], 5: ids[4], 6: ids[5], 7: ids[0] });

  await game.tap(own(game)[6].btn);
  const { name } = newHero(ids[0]);
  expect(game.find(MoniZhdTip).nameLb.text).toBe(name);
  expect(game.find(MoniZhdTip).add3.text).toMatch(/^生命：\d+/);
});

test('monsters for a simulated fight are entered by number, and one wrong number changes nothing', async () => {
  const game = await start();
  const units = UnitDefinition.instance;
  const monster = Object.values(units.list1).find(({ id }) => units.getMonster(id).country)!.id;
  const enter = async (place: MoniZhdSetRender1 | MoniZhdSetRender, page: string) => {
    await game.tap(place);
    await game.tap(page);
    return setPanel(game);
  };
  const panel = await enter(others(game)[2], '怪物ID');
  panel.mpLb0.text = String(monster);
  panel.mpLb4.text = 'x';
  await game.tap(panel.sureBtn);
  expect(game.toasts()).toEqual(['第5个输入的怪物表ID报错']);
  expect(data().army1).toEqual({});
  panel.mpLb4.text = String(monster);
  await game.tap(panel.sureBtn);
  expect(data().army1).toEqual({ 1: monster, 5: monster });
  expect(data().defInfo.type).toEqual(Kinds.monsters);

  // A side keeps its kind of fighters until it is empty.
  await game.tap(others(game)[2]);
  expect(panel.tabs.cells.map((tab) => (tab as any).btn.enabled)).toEqual([false, true, false]);
  await game.tap(panel.clearBtn);
  await game.tap('怪物组ID');
  const cases: [entered: string, says: string[]][] = [
    [`${GROUP};${GROUP};${GROUP};${GROUP}`, ['输入的怪物组表ID超过三个']],
    ['0', ['输入的怪物组表ID报错']],
    [`${GROUP};;${GROUP + 1};`, []],
  ];
  for (const [entered, says] of cases) {
    panel.groupID.text = entered;
    await game.tap(panel.sureBtn);
    expect(game.toasts()).toEqual(says);
  }
  expect(data().army1).toEqual({ 1: GROUP, 2: GROUP + 1 });
  const { group1, btn1, shzhBtn1 } = game.find(MoniZhdModulPanel);
  expect(group1.visible).toBe(false);
  expect(btn1.visible).toBe(false);
  expect(shzhBtn1.visible).toBe(false);
  expect(others(game).some(({ vo }) => vo)).toBe(true);
});

test('levels for a simulated fight must be numbers, and no higher than the highest level', async () => {
  const game = await start();
  const { num0, num1, shzhBtn, shzhBtn1, fireBtn, btn } = game.find(MoniZhdModulPanel);
  num0.text = '1a';
  await game.tap(shzhBtn);
  num1.text = '999';
  await game.tap(shzhBtn1);
  num0.text = '60';
  await game.tap(shzhBtn);
  num1.text = '1';
  await game.tap(fireBtn);
  expect(game.toasts()).toEqual(['我方武将等级报错', '敌方武将等级超过最大等级', '我方设置成功', '我方没有上阵武将']);
  await game.tap(btn);
  const grown = game.find(MoniZhdShzPanel);
  expect(grown.level.text).toBe('60');
  for (const level of ['', '70']) {
    grown.level.text = level;
    await game.tap(grown.saveBtn);
  }
  expect(game.toasts()).toEqual(['武将等级等级不能为空', '保存完成']);
  expect(data().atkInfo.level).toBe(70);
});

test('a simulated fight ends with statistics, and can be repeated', async () => {
  const game = await start();
  for (const id of [1001, 1004, 1104]) data().addTeam(id);
  data().anNiu = Kinds.groups;
  data().addTeam1(String(GROUP), 1, 1);
  data().atkInfo.level = 60;
  data().update2++;
  const ended = async () => {
    for (let k = 0; k < 120 && !game.findAll(MoniZhdTip1).length; k++) await game.pass(1000);
    await game.pass(500);
    const tip = game.find(MoniZhdTip1);
    return [tip.ownRows.cells.length, tip.title.text, tip.foes.y > tip.own.height];
  };
  await game.tap(game.find(MoniZhdModulPanel).fireBtn);
  const told = [3, expect.stringMatching(/^战斗总时长：\d+秒$/), true];
  expect(await ended()).toEqual(told);
  expect(game.findAll(MoniZhdModulPanel)).toHaveLength(1);
  expect(WarData.instance.warType).toBe(0);
  await game.tap('再战一次');
  expect(game.findAll(MoniZhdTip1)).toEqual([]);
  expect(await ended()).toEqual(told);
});
