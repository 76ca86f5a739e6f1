/*
 * Plays the share window as a player would, with the page's callbacks standing for what happens on
 * the channel. Each test starts a fresh game and, where it needs offers, changes the channel's
 * settings before it opens the window. Module.curIdx, also set before opening, chooses the tab.
 * The checks then compare the panels' texts and buttons with the state in ShareData.
 */
import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { UI_ID_SHARE } from '../../core/constants';
import { Main } from '../../core/startup/Main';
import { MINUTE } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { Module } from '../../widgets/Module';
import { FucusPanel } from './FucusPanel';
import { RealNamePanel } from './RealNamePanel';
import { BY_PAGE, CONFIRMED, Steps } from './rules';
import { ShareData } from './ShareData';
import { ShareBtnRender } from './ShareModule';
import { SharePanel } from './SharePanel';

/** Brings the player far enough in the campaign for the channel's offers. */
const isFar = () => Object.assign(RoleData.instance, { dungeonId: 100, level: 50 });

// Each round shares, claims, shares again too early and then waits. Five rounds bring 5 * 50 gold
// and the extra reward 200, so the player ends with 450 more than before.
test('each share brings a reward, at most one in half an hour, and the fifth brings another one', async () => {
  const game = await play();
  isFar();
  Main.gameSettingData.is_share = BY_PAGE;
  await game.open(UI_ID_SHARE);
  const panel = game.find(SharePanel);
  const { gold = 0 } = game.player.resources;
  for (let share = 1; share <= 5; share++) {
    globalThis.page!.callbacks.shareSuccess();
    await game.pass(200);
    await game.tap('btn0');
    await game.tap('确定');
    // This share falls within the half hour after the first one. The count must stay at the
    // round's number, and the button must not offer a second reward.
    globalThis.page!.callbacks.shareSuccess();
    await game.pass(200);
    expect(panel.count.text).toContain(`已分享 ${share}/5 次`);
    expect(panel.btn0.enabled).toBe(false);
    // One minute more than the half hour, so that the next round's share counts again.
    await game.away(31 * MINUTE);
  }
  expect(panel.btn0.text).toBe('已领取');
  expect(panel.btn1.text).toBe('领取');
  expect(ShareData.instance.hasShareFun).toBe(true);
  await game.tap('btn1');
  expect(panel.btn1.text).toBe('已领取');
  expect(ShareData.instance.hasShareFun).toBe(false);
  expect(game.player.resources.gold).toBe(gold + 5 * 50 + 200);
});

test('the time until the next share counts down while the tab is shown', async () => {
  const game = await play();
  Main.gameSettingData.is_share = BY_PAGE;
  await game.open(UI_ID_SHARE);
  globalThis.page!.callbacks.shareSuccess();
  // The wait starts at 30:00. After 3.2 seconds 29:56.8 is left, which may show as 29:56 or 29:57.
  await game.pass(3200);
  expect(game.find(SharePanel).timeLb.text).toMatch(/^29:5[67]后可再次分享$/);
});

test('steps that the channel has confirmed count as done, and their rewards can be claimed', async () => {
  const game = await play();
  isFar();
  // Sharing isn't set, so only the tabs for following and the real name are expected below.
  Object.assign(Main.gameSettingData, { is_focus: CONFIRMED, is_realverify: CONFIRMED });
  Module.curIdx = 1;
  await game.open(UI_ID_SHARE);
  await game.pass(500);
  const { attentionState, realNameState, canNote2, canNote4, hasFocusFun } = ShareData.instance;
  expect(attentionState).toBe(Steps.due);
  expect(realNameState).toBe(Steps.due);
  expect(canNote2).toBe(true);
  expect(canNote4).toBe(true);
  expect(hasFocusFun).toBe(true);
  expect(game.findAll(ShareBtnRender).map(({ nameLb }) => nameLb.text)).toEqual(['关注', '实名']);
  // Claiming the reward for following clears its sign at once. The reward for the real name isn't
  // touched.
  await game.tap('btn');
  expect(game.find(FucusPanel).btn.text).toBe('已领取');
  expect(ShareData.instance.hasFocusFun).toBe(false);
});

test('a player who has gone to follow the channel can do so again after coming back to the tab', async () => {
  const game = await play();
  isFar();
  Object.assign(Main.gameSettingData, { is_share: 1, is_focus: 1 });
  Module.curIdx = 1;
  await game.open(UI_ID_SHARE);
  await game.tap('btn');
  const [share, follow] = game.findAll(ShareBtnRender);
  await game.tap(share);
  await game.tap(follow);
  // Switching tabs doesn't free the button immediately. It takes taps again within the next
  // second, so a player who came back without following isn't stuck.
  expect(game.find(FucusPanel).btn.touchEnabled).toBe(false);
  await game.pass(1000);
  expect(game.find(FucusPanel).btn.touchEnabled).toBe(true);
});

// The name is checked before the number: an empty form complains about the name only, and 'Ann' is
// turned down although its number is good. A number that is too short fails, and so does one with
// month 13. After success the state is due, so the reward can be claimed.
test('a real name and its identity number are checked before they are accepted', async () => {
  const game = await play();
  Main.gameSettingData.is_realverify = 1;
  Module.curIdx = 3;
  await game.open(UI_ID_SHARE);
  const panel = game.find(RealNamePanel);
  const handIn = async (name: string, id: string) => {
    await game.tap('nameLb');
    panel.nameLb.type(name);
    await game.tap('idLb');
    panel.idLb.type(id);
    await game.tap('btn');
    return game.toasts();
  };
  await game.tap('btn');
  expect(game.toasts()).toEqual(['请填写真实姓名']);
  expect(await handIn('王小明', '1101')).toEqual(['请填写正确的身份证号']);
  expect(await handIn('Ann', '110101199003078515')).toEqual(['请填写真实姓名']);
  expect(await handIn('王小明', '110101199013078515')).toEqual(['请填写正确的身份证号']);
  expect(await handIn('王小明', '110101199003078515')).toEqual(['实名认证成功']);
  expect(ShareData.instance.realNameState).toBe(Steps.due);
});

// No setting is changed here, so this covers what a player sees on a channel that offers nothing.
test('a channel without offers has an empty window and no dots', async () => {
  const game = await play();
  await game.open(UI_ID_SHARE);
  const { canNote, hasBtn } = ShareData.instance;
  expect(game.findAll(ShareBtnRender)).toEqual([]);
  expect(canNote).toBe(false);
  expect(hasBtn).toBe(false);
});
