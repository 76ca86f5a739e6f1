/*
 * Takes players through the login, from the choice of a server to the main scene, and through the
 * ways in which it can be held up: terms, a closed server, a lost connection, a second login or no
 * playing time left. The tests drive the client by taps and simulated time against a test server.
 * They judge progress mostly by the scene's id and by the texts on the screen. A restart keeps
 * what the device has stored, which is how returning players are tested.
 */
import { expect, test } from 'vitest';
import { BareClient } from '../../test/bareClient';
import { type Game, play } from '../../test/game';
import { setFeatures } from '../core/feature';
import { Alert3 } from '../core/net/Alert3';
import { Main } from '../core/startup/Main';
import { SceneManager } from '../core/ui/SceneManager';
import type { Component } from '../engine/component';
import { platform } from '../engine/platform';
import { resources } from '../engine/resources';
import { Stage } from '../engine/stage';
import { MINUTE } from '../engine/units';
import { GongGaoData } from '../social/notice/GongGaoData';
import { AntiAddictionPanel } from './AntiAddictionPanel';
import { AntiAddictionPop } from './AntiAddictionPop';
import { ChooseServerRender, ChooseServerRender1 } from './ChooseServerList';
import { isIdentityNumber } from './identity';
import { LoginPanel } from './LoginPanel';

/**
 * The id is '1' at the login and '2' in the game. It is undefined as long as the start hasn't
 * reached the login.
 */
const scene = () => SceneManager.instance.nowSceneId;
const server = (game: Game) => game.find(LoginPanel).account.text;

test('a new player chooses a server, and finds the same one chosen the next time', async () => {
  const game = await play({ signsIn: false });
  expect(scene()).toBe('1');
  expect(server(game)).toBe('S16 明月城');

  await game.tap('serverBtn');
  const names = () => game.findAll(ChooseServerRender1).map(({ nameLb }) => nameLb.text);
  expect(names()).toEqual([]);
  // This group holds eight servers and ends with S16. Counting from S9, the cell with index 2 is
  // S11.
  await game.tap(game.findAll(ChooseServerRender)[2]);
  expect(names()).toHaveLength(8);
  expect(names().at(-1)).toBe('明月城');
  await game.tap(game.findAll(ChooseServerRender1)[2]);
  expect(server(game)).toBe('S11 望江楼');
  // Choosing a server also closes the list.
  expect(game.findAll(ChooseServerRender)).toEqual([]);

  await game.tap('startBtn');
  await game.pass(500);
  expect(scene()).toBe('2');
  expect(game.player.zone.id).toBe(11);
  await game.restart();
  expect(server(game)).toBe('S11 望江楼');
});

test('where players have to agree to the terms, they can read them, and nobody else gets in', async () => {
  const game = await play({ signsIn: false });
  expect(game.texts().join()).not.toContain('用户协议');
  Main.loginVars.pf = Main.PF_RUN;
  // The panel from the start was built before the platform changed and shows no terms, so a new
  // one is needed.
  const panel = Stage.instance.addChild(new LoginPanel());
  await game.pass(400);
  await game.tap({ x: 300, y: 1076 });
  expect(game.texts().join()).toContain('账号与进度保存在服务器上');
  await game.tap('btn');
  // The box is ticked by now, so this tap clears it and the start is refused. The next tap ticks
  // it again and lets the player in.
  await game.tap(panel.box);
  await game.tap(panel.startBtn);
  expect(game.toasts()).toEqual([expect.stringContaining('请先阅读并同意')]);
  await game.tap(panel.box);
  await game.tap(panel.startBtn);
  await game.pass(500);
  expect(scene()).toBe('2');
});

test('the ground and the fighters of the first fight are loaded while a returning player sees the login', async () => {
  const game = await play({ account: 'day7', signsIn: false });
  await game.tap('startBtn');
  await game.pass(1000);
  await game.restart();
  // Both entries are lists of resource keys, separated by commas. They are read after the restart
  // and before any tap on the start button, so whatever is loaded was loaded during the login.
  const keys = ['ground', 'fighters'].flatMap((part) => platform.storage.get(part)?.split(','));
  // Without this check, an empty list would pass the next one.
  expect(keys.length).toBeGreaterThan(5);
  expect(keys.filter((key) => !resources.isLoaded(key!))).toEqual([]);
});

test('notices can be read before the login, if there are any', async () => {
  const game = await play({ signsIn: false });
  let shown = 0;
  // Replaces all features by a single action that counts how often the notices are opened.
  setFeatures([{ actions: { 243: () => shown++ } }]);
  const panel = Stage.instance.addChild(new LoginPanel());
  await game.tap(panel.tip);
  expect(shown).toBe(1);
  expect(GongGaoData.instance.rewardbol).toBe(true);
  setFeatures([]);
  // The panel decides in its constructor whether the button shows, so the change of features is
  // tested with a new panel.
  expect(new LoginPanel().tip.visible).toBe(false);
});

test('a closed server lets nobody in, and a second quick tap does nothing', async () => {
  const game = await play({ signsIn: false });
  await game.tap('serverBtn');
  await game.tap(game.findAll(ChooseServerRender)[1]);
  await game.tap(game.findAll(ChooseServerRender1)[0]);
  await game.tap('startBtn');
  // Only one notice may come from the two taps.
  await game.tap('startBtn');
  expect(server(game)).toBe('S17 云海台');
  expect(scene()).toBe('1');
  expect(game.toasts()).toEqual(['服务器维护中']);
  await game.tap('serverBtn');
  await game.tap(game.findAll(ChooseServerRender)[2]);
  await game.tap(game.findAll(ChooseServerRender1)[0]);
  // The button still rests from the earlier taps, so even an open server isn't entered half a
  // second later. After five more seconds the same tap works.
  await game.tap('startBtn');
  await game.pass(500);
  expect(scene()).toBe('1');
  await game.pass(5000);
  await game.tap('startBtn');
  await game.pass(500);
  expect(scene()).toBe('2');
});

test('the test build accepts any account name, and remembers it', async () => {
  const game = await play({ signsIn: false });
  const { files } = game.device;
  // Keeps the device's own reader, which the replacement below calls for each file. Only the
  // configuration is altered on its way to the game.
  const { bytes } = files;
  const serviceList = 'ws://first/websocket,ws://second/websocket';
  files.bytes = async (url) => {
    const file = await bytes(url);
    if (!url.includes('/config.json')) return file;
    const config = { ...JSON.parse(String(file)), login: 1, serviceList, showServerList: true };
    return Buffer.from(JSON.stringify(config));
  };
  // The game has already started with the old configuration, so it must start again to read the
  // changed one.
  await game.restart();
  const panel = game.find(LoginPanel);
  expect(game.texts()).toContain('ws://second/websocket');
  await game.tap(panel.list.cells[1] as Component);
  await game.tap('startBtn');
  expect(game.toasts()).toEqual(['请输入账号']);
  // The refused start makes the button rest, as with the closed server.
  await game.pass(5000);
  panel.typed.type('tester');
  expect(panel.typed.text).toBe('tester');
  await game.tap('startBtn');
  await game.pass(500);
  expect(scene()).toBe('2');
  expect(game.device.storage.get('account')).toBe('tester');
});

test('a second login of the account ends the first one, with a notice', async () => {
  const game = await play();
  // Account and zone are those of the running game, so the server sees the same player twice.
  new BareClient(game.server).signIn('player', game.player.zone.id);
  await game.pass(500);
  expect(game.texts()).toContain('账号已在别处登录。');
  // Long enough to show that the client doesn't connect again by itself, which would throw out the
  // other login in turn.
  await game.pass(5000);
  expect(game.device.connected).toBe(false);
  // The back key does the same as the notice's only button.
  globalThis.page!.callbacks.onBackPressed();
  expect(game.texts()).not.toContain('要离开游戏吗？');
  expect(game.device.reloads).toBe(true);
});

test('a player who can’t reach the server is told so, and can try again', async () => {
  const game = await play({ signsIn: false });
  const notice = '连接不上服务器，请重试。';
  game.cut();
  await game.tap('startBtn');
  expect(game.texts()).toContain(notice);
  game.restore();
  await game.tap('确定');
  await game.pass(500);
  expect(scene()).toBe('2');

  // The first half loses the connection at the login. Here the device is offline from the start,
  // so not even the login appears before the retry.
  game.device.online = false;
  await game.restart();
  expect(scene()).toBeUndefined();
  expect(game.texts()).toContain(notice);
  game.restore();
  await game.tap('确定');
  expect(scene()).toBe('1');
  expect(game.texts()).not.toContain(notice);
});

// The number is the id of the request whose first answer is held back. The login has to be
// repeated by the player, while the reconnection must recover without a tap.
test.each([
  ['the login', 1000],
  ['the reconnection', 1018],
])('a missing answer to %s does not keep the player out of the game', async (_, request) => {
  const game = await play({ signsIn: request !== 1000 });
  const { device } = game;
  let asked = 0;
  device.refuse = (id) => {
    // Counts every matching request but delays only the first: asked is 0 then, and 1 or more
    // later. Returning undefined refuses nothing.
    if (id === request && !asked++) device.delay = MINUTE;
    return undefined;
  };
  if (request === 1000) await game.tap('startBtn');
  else device.fail();
  await game.pass(1000);
  // Later answers come without delay again, so the second attempt can succeed.
  device.delay = 0;
  // Gives the client time to stop waiting for the answer.
  await game.pass(18_000);
  if (request === 1000) {
    await game.tap('重新登录');
    await game.pass(1000);
    await game.tap('startBtn');
    await game.pass(1000);
  }
  // One request that got no answer in time, and one repetition.
  expect(asked).toBe(2);
  expect(scene()).toBe('2');
  expect(device.connected).toBe(true);
  expect(game.findAll(Alert3)).toEqual([]);
});

test('a player without time left plays only after proving their age', async () => {
  const game = await play({ signsIn: false, account: 'outoftime' });
  const form = game.find(AntiAddictionPop);
  expect(scene()).toBeUndefined();
  expect(form.sendBtn.enabled).toBe(false);
  form.fullName.type('Ann王小明的弟弟的朋友');
  form.idNumber.type('11010120130230851x');
  // Latin letters are dropped, and the nine characters that remain are cut to six.
  expect(form.fullName.text).toBe('王小明的弟弟');
  expect(form.wrongId.visible).toBe(true);
  expect(form.sendBtn.enabled).toBe(false);
  form.idNumber.text = '';
  form.idNumber.type('110101199003078515');
  await game.tap('提交');
  await game.pass(500);
  expect(game.toasts()).toEqual(['实名认证成功！']);
  await game.tap('重新登录');
  expect(scene()).toBe('1');
  expect(server(game)).toBe('S16 明月城');
});

test('the game server can also end the player’s time', async () => {
  const game = await play();
  // The message comes unasked in the middle of the game. It must bring up exactly one panel and
  // end the connection.
  game.player.push(1017, { type: 1 });
  await game.pass(5000);
  expect(game.findAll(AntiAddictionPanel)).toHaveLength(1);
  expect(game.device.connected).toBe(false);
});

// The first two rows differ only in the last character and both pass, so the check digit isn't
// compared with the others. Month 13 and day 32 fail, but 00 passes for both. An X is accepted
// only at the end, and the length must be 18.
test.each([
  ['110101199012310010', true],
  ['11010119901231001X', true],
  ['110101199013010010', false],
  ['110101199012320010', false],
  ['110101199000000010', true],
  ['11010119901231X01X', false],
  ['160101199012310010', false],
  ['11010119901231001', false],
  ['', false],
])('the identity number "%s" is valid: %s', (id, can) => {
  expect(isIdentityNumber(id)).toBe(can);
});
