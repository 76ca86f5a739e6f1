/*
 * Plays friends, chat, letters and the notice in a simulated game, with the client's panels on one
 * side and the server's own functions on the other. Most tests start with grown and add a second
 * player through neighbourOf, whose bare client sends requests and collects what the server sends
 * to it. After an action, game.pass lets time go by so that answers can arrive, and then the test
 * looks at the screen, the toasts, the data singletons or the server's player. The steps of a test
 * build on each other, so their order matters.
 */
import { expect, test, vi } from 'vitest';
import { writeLog } from '../../server/core/logs';
import { book } from '../../server/shop/orders';
import { announce } from '../../server/social/announce';
import { circle } from '../../server/social/circle';
import { sendLetter } from '../../server/social/email';
import { BareClient } from '../../test/bareClient';
import { type Game, play } from '../../test/game';
import { Ends } from '../battle/records';
import { WarData } from '../battle/WarData';
import { Functions } from '../config/functions';
import { Halls } from '../config/halls';
import { RedDots } from '../config/redDots';
import { Wars } from '../config/wars';
import { sendLine } from '../console/ConsoleEvents';
import {
  CORE,
  POP_ID_WARRESULT,
  UI_ID_CHAT,
  UI_ID_EMAIL,
  UI_ID_FRIEND,
  UI_ID_GUAGUALE,
  UI_ID_YEARSHOU,
} from '../core/constants';
import { feature, features, setFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { HongDianData } from '../core/redDots/HongDianData';
import { PopUpManager } from '../core/ui/PopUpManager';
import { SceneManager } from '../core/ui/SceneManager';
import { HEADER } from '../core/ui/style';
import { UIManager } from '../core/ui/UIManager';
import { assign } from '../engine/assign';
import { indices } from '../engine/count';
import { RichLabel } from '../engine/richLabel';
import { MaoXianData } from '../modes/adventure/MaoXianData';
import { SingleXXEvent } from '../modes/profiles/SingleRoleEvents';
import { GetGameTishiPanel } from '../widgets/log/GetGameTishiPanel';
import { RecordPanel } from '../widgets/log/RecordPanel';
import { LiaoTianData } from './chat/LiaoTianData';
import { LiaoTianModule } from './chat/LiaoTianModule';
import { LiaoTianSinglePanel } from './chat/LiaoTianSinglePanel';
import { LiaoTianXTPanel } from './chat/LiaoTianXTPanel';
import { LiaoTianRender1 } from './chat/rows';
import { Lines, NewsPlaces, PrivateLines } from './chat/rules';
import { EmailData } from './email/EmailData';
import { EmailRender } from './email/EmailRender';
import { UNREAD } from './email/rules';
import { FriendData } from './friends/FriendData';
import { FriendAddRender, FriendApplyRender, FriendRender } from './friends/FriendRender';
import { GongGaoPanel } from './notice/GongGaoPanel';

/** Another player on the same game server, with that name. */
function neighbourOf(game: Game, name: string) {
  const client = new BareClient(game.server);
  const { pid } = client.signIn('bob', game.player.zone.id);
  const player = game.player.zone.players.get('bob')!;
  // Name and progress are written straight into the server's player after signing in. The progress
  // equals that of the player in grown, so both are equally far.
  assign(player, { name, dungeonId: 200, level: 40 });
  // Throws away what came with signing in, so that a later take returns only what the test itself
  // has caused.
  client.take();
  return { client, pid: pid as number, player };
}

type Bob = ReturnType<typeof neighbourOf>;

const grown = (): Promise<Game> => play({ prepare: (player) => assign(player, { dungeonId: 200, level: 40 }) });

test('two players become friends, send gifts and talk', async () => {
  const game = await grown();
  const bob = neighbourOf(game, '阿宝');
  // Each helper starts on the screen where the one before has ended: befriend leaves the list of
  // friends open, exchangeGifts works in it, and talkTogether comes back to it. The taps below
  // need that list, too.
  await befriend(game, bob);
  await exchangeGifts(game, bob);
  await talkTogether(game, bob);

  // When a friendship ends, unread messages of that friend are gone, too.
  bob.client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: game.player.pid, message: '再见' });
  await game.pass(300);
  // talkTogether has left no unread line and a closed chat, so the 1 is the farewell alone.
  expect(LiaoTianData.instance.getLiaotianWduNum()).toBe(1);
  await game.tap(game.find(FriendRender).moreBtn);
  await game.tap('删除好友');
  await game.tap('sureBtn');
  expect(FriendData.instance.list).toEqual([]);
  await game.open(UI_ID_CHAT);
  await game.tap('私聊');
  await game.pass(300);
  expect(LiaoTianData.instance.getLiaotianWduNum()).toBe(0);
});

async function befriend(game: Game, bob: Bob): Promise<void> {
  bob.client.request('FRIEND_APPLY', { pidArr: [game.player.pid] });
  // Tab 2 of this window holds the applicants, tab 0 the friends, and tab 1 players to whom one
  // can apply.
  await game.open(UI_ID_FRIEND, 2);
  await game.pass(500);
  expect(game.find(FriendApplyRender).nameLb.text).toBe('阿宝');
  await game.tap('同意');
  expect(game.toasts()).toContain('阿宝成为了你的好友');
  await game.tap('全部拒绝');
  // The exact list holds because the call of toasts above has already taken the message about the
  // new friend. With nobody left to refuse, the button only tells so.
  expect(game.toasts()).toEqual(['现在没有人申请']);
  await game.tap('好友');
  await game.pass(500);
  expect(game.findAll(FriendRender).map(({ data }) => data.nickname)).toEqual(['阿宝']);
}

test('a friend’s new portrait appears in the list as soon as the server has sent it', async () => {
  const game = await grown();
  const bob = neighbourOf(game, '阿宝');
  await befriend(game, bob);
  const portrait = () => game.find(FriendRender).head.pic.source;
  const before = portrait();
  // A roleid of 0 gives picture 1 and any other gives picture 0, so the new picture's id never
  // equals the roleid.
  bob.player.pictureId = bob.player.roleid ? 0 : 1;
  // The lag starts only when the event is dispatched. What happens before that isn't slowed down,
  // and what follows the event is held back.
  const asked = vi.fn(() => {
    game.device.lag = 1000;
  });
  MvcEventDispatcher.getInstance(CORE).on(SingleXXEvent.EVENT_ID, asked);
  await game.open(UI_ID_FRIEND, 0);
  await game.pass(700);
  expect(asked).toHaveBeenCalled();
  // The old portrait must still be there now, or the check at the end wouldn't show that the late
  // answer has changed it. The two waits add up to 800 ms, less than the lag of 1000, so it is the
  // reset to 0 that lets the answer through.
  expect(portrait()).toBe(before);
  game.device.lag = 0;
  await game.pass(100);
  expect(portrait()).not.toBe(before);
});

async function exchangeGifts(game: Game, bob: Bob): Promise<void> {
  await game.tap('赠礼');
  // Bob's gift has to be at the server before the player claims, and the wait gives the client
  // time to hear of it.
  bob.client.request('FRIEND_ONEZENGS');
  await game.pass(500);
  await game.tap('一键收取');
  // The first text answers the player's own gift, the second the claim. Other toasts may stand
  // beside them.
  expect(game.toasts()).toEqual(expect.arrayContaining(['礼物已送出', '收到好友的礼物了']));
  expect(bob.client.request('FRIEND_CHAXUN').log).toEqual([game.player.pid]);
  expect(game.player.resources.friendly).toBe(210);
  await game.pass(500);
  expect(MaoXianData.instance.arrNum2).toEqual([bob.pid]);
}

/** A button leads from the friend to the conversation, and back. */
async function talkTogether(game: Game, bob: Bob): Promise<void> {
  await game.tap(game.find(FriendRender).talkBtn);
  const talk = game.find(LiaoTianSinglePanel);
  talk.words.type('晚上一起打首领？');
  await game.tap('sendBtn');
  expect(bob.client.take('LiaoTianSingleEvent')).toMatchObject([
    { message: '晚上一起打首领？', sendPid: game.player.pid },
  ]);
  bob.client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: game.player.pid, message: '好呀' });
  // Bob's line arrives while the player is still typing. Showing it must not empty the field,
  // which is checked below.
  talk.words.type('写到一半');
  await game.pass(300);
  expect(game.texts()).toContain('好呀');
  expect(talk.words.text).toBe('写到一半');
  await game.tap('back');
  await game.pass(300);
  // The first step back leads to the list of conversations, whose row shows the latest line. The
  // second one closes the chat, and bol goes off with it.
  expect(game.find(LiaoTianRender1).data.message).toBe('好呀');
  expect(LiaoTianData.instance.getLiaotianWduNum()).toBe(0);
  await game.tap('back');
  expect(LiaoTianData.instance.bol).toBe(false);
}

test('a lost friend leaves the list with the next tap', async () => {
  const game = await grown();
  const bob = neighbourOf(game, '阿宝');
  // Writes the friendship into both circles without an application. Each player has a set of their
  // own, so one entry wouldn't make bob see the player as a friend.
  circle(game.player).friends.add(bob.pid);
  circle(bob.player).friends.add(game.player.pid);
  await game.open(UI_ID_FRIEND);
  await game.pass(500);
  bob.client.request('FRIEND_DEL', { pidArr: [game.player.pid] });
  // Bob has ended the friendship while the window is open. The tap concerns a friend who no longer
  // exists on the server, and its answer has to bring the list up to date.
  await game.tap('赠礼');
  await game.pass(500);
  expect(game.findAll(FriendRender)).toEqual([]);
});

test('an applicant for whom a list of friends is too full stays in the list of applicants', async () => {
  const game = await grown();
  const bob = neighbourOf(game, '阿宝');
  bob.client.request('FRIEND_APPLY', { pidArr: [game.player.pid] });
  const { friends } = circle(game.player);
  // Adds made-up friends with the pids -1 to -50. The numbers have to differ, as a set keeps equal
  // ones only once and the list wouldn't get full.
  for (let k = 1; k <= 50; k++) friends.add(-k);
  await game.open(UI_ID_FRIEND, 2);
  await game.pass(500);
  await game.tap('同意');
  await game.pass(500);
  expect(game.toasts()).toEqual(['你的好友已经满了']);
  expect(game.findAll(FriendApplyRender)).toHaveLength(1);
});

test('an applicant who was accepted does not come back if an older list arrives late', async () => {
  const game = await grown();
  neighbourOf(game, '阿宝').client.request('FRIEND_APPLY', { pidArr: [game.player.pid] });
  await game.open(UI_ID_FRIEND, 2);
  await game.pass(500);
  game.device.delay = 750;
  // The delay is set first, so that the list asked for here is still on its way when the applicant
  // is accepted. The 3000 ms afterwards are four times the delay and leave room for both answers.
  FriendData.instance.stillAsk++;
  await game.tap('同意');
  await game.pass(3000);
  expect(game.toasts()).toEqual(['阿宝成为了你的好友']);
  expect(game.findAll(FriendApplyRender)).toEqual([]);
});

test('the notice of a private line leads to the conversation', async () => {
  const game = await grown();
  const bob = neighbourOf(game, '阿宝');
  circle(game.player).friends.add(bob.pid);
  bob.client.request('WAR_CHAT', { type: PrivateLines.text, recvPid: game.player.pid, message: '在吗' });
  await game.pass(300);
  expect(LiaoTianData.instance.getLiaotianWduNum()).toBe(1);
  await game.tap(game.find(GetGameTishiPanel).btn);
  await game.pass(300);
  expect(game.texts()).toContain('在吗');
  expect(LiaoTianData.instance.getLiaotianWduNum()).toBe(0);
  // Called for its effect, not its result: like two taps on the back button, the two calls leave
  // the conversation and then the chat, and both flags must be off afterwards.
  UIManager.instance.hasOtherModule();
  UIManager.instance.hasOtherModule();
  expect(LiaoTianData.instance.bol).toBe(false);
  expect(LiaoTianData.instance.singlexxBol).toBe(false);
});

test('a chat line can’t be repeated at once or sent without a pause, and phrases and emoji can be sent, too', async () => {
  const game = await grown();
  const bob = neighbourOf(game, '阿宝');
  await game.open(UI_ID_CHAT);
  const { input } = game.find(LiaoTianModule);
  const say = async (text: string) => {
    // Empties the field first, as a line that was refused may still stand in it.
    input.words.text = '';
    input.words.type(text);
    await game.tap(input.sendBtn);
  };
  await say('甲'.repeat(40));
  await say('乙');
  // Of the 40 characters only 30 are sent, and the second line is missing because it came during
  // the pause.
  expect(bob.client.take('LiaoTianWordXXEvent').map(({ message }) => message)).toEqual(['甲'.repeat(30)]);
  expect(input.cdLb.visible).toBe(true);
  await game.pass(4000);
  // The pause is over after 4000 ms, so only the repetition can be the reason for refusing this.
  // It is compared with the 30 characters that were sent, not with the 40 that were typed.
  await say('甲'.repeat(30));
  expect(game.toasts()).toEqual(['刚刚才说过同样的话']);
  await game.tap('up');
  await game.tap('有人在吗？');
  await game.pass(4000);
  await game.tap('btn0');
  await game.tap(input.emojis.list.cells[3] as never);
  // Phrases and emoji travel as a type with an id instead of a text. The emoji in cell 3 has the
  // id 3.
  expect(bob.client.take('LiaoTianWordXXEvent')).toMatchObject([
    { type: Lines.phrase, id: 2 },
    { type: Lines.emoji, id: 3 },
  ]);
  // After another message, the first one can be repeated.
  await game.pass(4000);
  await say('甲'.repeat(30));
  expect(game.toasts()).toEqual([]);
  expect(bob.client.take('LiaoTianWordXXEvent')).toMatchObject([{ type: Lines.text, message: '甲'.repeat(30) }]);
});

/**
 * Combines what different readers of text could take as their own: a link, bold type, the slot
 * {0}, the separator # and an entity. Only if it appears letter by letter has none of them been
 * applied.
 */
const hostile = '<a href="event:1"><b>{0}#</b></a>&lt;';
/** The server replaces "#" in texts of players, as that separates the values of news. */
const retold = hostile.replace('#', '＃');

/**
 * Without an argument, the test below looks for the whole of hostile, which is also bob's name.
 * Places whose text has passed through the server's news or logs expect retold instead.
 */
type Shows = (text?: string) => void;
/**
 * Every place where players read a text of another player. `shows` checks that the text is shown, and that its tags
 * have no effect.
 */
const places: Record<string, (game: Game, bob: Bob, shows: Shows) => Promise<void>> = {
  async 'the chat'(game, bob, shows) {
    await game.open(UI_ID_CHAT);
    // A chat line has at most 30 characters. The cut falls right after the closing bold tag, so
    // the part that is left would still be bold if it were read as markup.
    bob.client.request('WAR_WORDCHAT', { type: Lines.text, id: 0, message: hostile.slice(0, 30) });
    await game.pass(300);
    shows(hostile.slice(0, 30));
    // The line above checked the message; this checks the name of its sender, which isn't cut.
    shows();
    announce(game.player.zone, 301, NewsPlaces.both, hostile, 1001);
    await game.pass(2000);
    shows(retold);
    // This kind of news appears twice, in the chat and in the line that runs across the screen, so
    // the second place is checked by itself.
    expect(game.find(LiaoTianXTPanel).line.text).toContain(retold);
  },
  async 'the list of friends, and talks with them'(game, bob, shows) {
    bob.client.request('FRIEND_APPLY', { pidArr: [game.player.pid] });
    await game.open(UI_ID_FRIEND, 2);
    await game.pass(500);
    shows();
    await game.tap('同意');
    expect(game.toasts().join()).toContain(hostile);
    await game.open(UI_ID_FRIEND, 0);
    await game.pass(500);
    shows();
    await game.tap(game.find(FriendRender).talkBtn);
    shows();
    const line = { sendPid: bob.pid, nickName: hostile, pictureId: 0, vip: 0 };
    // Gives the event straight to the client, without a request by bob. The text therefore keeps
    // its #, and the checks expect hostile rather than retold.
    game.hear('LiaoTianSingleEvent', { ...line, type: PrivateLines.help, message: hostile });
    await game.pass(300);
    shows();
    // Another window has to be open instead of the conversation, so that the next private line is
    // announced by the small panel with the sender's name.
    await game.open(UI_ID_EMAIL);
    game.hear('LiaoTianSingleEvent', { ...line, type: PrivateLines.text, message: 'x' });
    await game.pass(300);
    expect(game.find(GetGameTishiPanel).nameLb.text).toContain(hostile);
  },
  async letters(game, _, shows) {
    sendLetter(game.player, 10, '', hostile);
    await game.open(UI_ID_EMAIL);
    await game.pass(300);
    shows(retold);
  },
  async events(game, bob, shows) {
    // Both events have to be switched on before their windows are opened, the first through bob's
    // client and the second by the player's own console line.
    bob.client.request('CONSOLE_REQUEST', { txt: `event|${Halls.scratchCards}` });
    book(bob.player, 104901);
    await game.open(UI_ID_GUAGUALE);
    await game.pass(300);
    shows(retold);
    sendLine(`event|${Halls.yearBeast}`);
    await game.pass(300);
    await game.open(UI_ID_YEARSHOU, 0);
    game.hear('YearShouChangeEvent1', [hostile, 'gold']);
    await game.pass(100);
    shows();
  },
  async 'records and results of fights'(game, _, shows) {
    writeLog(game.player, Functions.arena, 1, hostile, hostile, 3);
    RecordPanel.instance.show(Functions.arena, 1002216);
    await game.pass(300);
    shows(retold);
    // The panel of results reads the shared WarData, so filling that by hand saves a whole fight.
    const war = WarData.instance;
    war.defInfo.name = hostile;
    const end = { warResult: true, isPast: false, isPast1: false, resultData: { result: Ends.won } };
    Object.assign(war, { warType: Wars.ladder, ...end });
    PopUpManager.instance.showPopUp(POP_ID_WARRESULT);
    await game.pass(300);
    shows();
  },
};

test.each(Object.entries(places))('words of another player are never read as markup: %s', async (_, look) => {
  const game = await grown();
  const links: unknown[] = [];
  // Keeps the features of the game and adds one that only records calls of showPlayer. The list
  // has to stay empty to the end, as no text may lead to a player here.
  setFeatures([...features(), feature({ showPlayer: (one) => links.push(one) })]);
  /** Parts of texts on the screen that the other player's tags have changed. */
  const marked = () =>
    game
      .findAll(RichLabel)
      .flatMap(({ runs }) => runs)
      .filter(({ bold, link }) => bold || link === '1');
  // The neighbour's name is hostile itself, so a place is tested by its names as well as by its
  // messages. The first check matters as much as the second: a text that isn't shown at all would
  // have no marked parts either.
  await look(game, neighbourOf(game, hostile), (text = hostile) => {
    expect(game.texts().join('\n')).toContain(text);
    expect(marked()).toEqual([]);
  });
  expect(links).toEqual([]);
});

test('five hundred chat lines a minute don’t fill the chat or the memory', async () => {
  const game = await grown();
  await game.open(UI_ID_CHAT);
  const line = {
    sendPid: 5,
    nickName: '话多的鹅',
    pictureId: 0,
    officialId: 0,
    vip: 3,
    titleId: 0,
    type: Lines.text,
    id: 0,
  };
  const say = async (count: number) => {
    for (let k = 0; k < count; k++) {
      game.hear('LiaoTianWordXXEvent', { ...line, message: `第${k}句` });
      if (k % 5 === 0) game.hear('LiaoTianXTEvent', { id: 301, type: NewsPlaces.both, params: `5:话多的鹅#1001` });
      // With 120 ms for each line, 60,000 / 120 gives the 500 lines a minute. Every fifth line
      // also brings a piece of news.
      await game.pass(120);
    }
  };
  // The first hundred lines fill the chat up to its limit, so the labels counted next are those of
  // a full list. The 300 lines after that may add fewer than 10 labels, which shows that old rows
  // are given up or used again.
  await say(100);
  const { list } = game.find(LiaoTianModule);
  const parts = () => game.findAll(RichLabel).length;
  const before = parts();
  await say(300);
  const { anyList, wordList, xitongList, anyXitongList, chuanwenList, lableList } = LiaoTianData.instance;
  for (const kept of [anyList, wordList, xitongList, anyXitongList, chuanwenList, lableList]) {
    expect(kept.length).toBeLessThanOrEqual(100);
  }
  expect(list.cells).toHaveLength(100);
  // Only the second call counts as far as 299, so this is the newest line. The limit must drop old
  // lines, not new ones.
  expect(game.texts()).toContain('第299句');
  expect(parts()).toBeLessThan(before + 10);
});

test('the goods of letters can be claimed one by one or all at once', async () => {
  const game = await grown();
  // The last number in the goods is the amount. The letters are sent one after another with a
  // pause, and the newest one stands at the top of the list.
  for (const goods of ['[gold:-1:50]', '[gold:-1:70]', '']) {
    sendLetter(game.player, 2, goods);
    await game.pass(100);
  }
  expect(EmailData.instance.setNote()).toBe(true);
  await game.open(UI_ID_EMAIL);
  // For each letter in the order of the list: whether the button for claiming, the one for reading
  // and the note are visible.
  const rows = () =>
    game.findAll(EmailRender).map(({ btn, readBtn, note }) => [btn, readBtn, note].map((part) => part.visible));
  // One letter more than the three sent here: the player had it from the start.
  expect(game.findAll(EmailRender)).toHaveLength(4);
  const gold = game.player.resources.gold ?? 0;
  // Row 0 is the letter without goods, so row 1 is the one with 70 gold. Once claimed, it moves to
  // the end and shows only its note.
  await game.tap(game.findAll(EmailRender)[1].btn);
  expect(game.player.resources.gold).toBe(gold + 70);
  expect(rows().at(-1)).toEqual([false, false, true]);
  await game.tap('删除已读');
  await game.pass(200);
  // Deleting takes only the letter that was claimed; the three unread ones stay, with whatever
  // they contain.
  expect(EmailData.instance.list.map(({ state }) => state)).toEqual([UNREAD, UNREAD, UNREAD]);
  await game.tap('一键领取');
  await game.pass(200);
  // The 70 from before and the 50 from the other letter make 120, so nothing is paid twice.
  expect(game.player.resources.gold).toBe(gold + 120);
  await game.tap('已阅');
  await game.pass(200);
  // A letter without goods stays marked as read, and the mark does nothing.
  expect(rows()[0]).toEqual([false, true, false]);
  expect(game.findAll(EmailRender)[0].readBtn.enabled).toBe(false);
  expect(HongDianData.instance.getState(RedDots.email)).toBe(false);
  expect(EmailData.instance.setNote()).toBe(false);
  await game.tap('删除已读');
  await game.pass(200);
  expect(EmailData.instance.list).toEqual([]);
  expect(game.texts()).toContain('没有邮件');
});

test('the notice can be read before the login, and its gold claimed after that', async () => {
  const game = await play({ signsIn: false });
  await game.tap('公告');
  await game.pass(500);
  const panel = game.find(GongGaoPanel);
  expect(panel.title.text.length).toBeGreaterThan(4);
  // Nobody is signed in yet, so the notice can be read, but its reward can't be claimed.
  expect(panel.btn.enabled).toBe(false);
  expect(game.texts().join()).toContain('各服务器');
  await game.tap('closeBtn');
  await game.tap('startBtn');
  await game.pass(3000);
  expect(SceneManager.instance.nowSceneId).toBe('2');
  // The notice comes up by itself only if its function is open, so the player gets further
  // progress before the restart. Nothing below opens the panel by hand.
  game.player.dungeonId = 12;
  await game.restart();
  await game.tap('startBtn');
  await game.pass(5000);
  // An advert comes first.
  await game.tap('关闭');
  await game.pass(1000);
  const gold = game.player.resources.gold ?? 0;
  await game.tap(game.find(GongGaoPanel).btn);
  expect(game.player.resources.gold).toEqual(gold + 50);
  expect(game.find(GongGaoPanel).btn.enabled).toBe(false);
});

test('friends who are online come first, and then those who have left last', () => {
  const friend = (pid: number, isOnline: boolean, offlineTime = 0) => ({ pid, isOnline, offlineTime });
  FriendData.instance.setFriends([
    friend(30, true),
    friend(7, false, 900),
    friend(1_000_004, false, 100),
    friend(12, true),
    friend(1_000_002, true),
  ]);
  // Those online are sorted by pid as numbers; as texts, 1000002 would come before 12. Among the
  // others, the offline time of 900 is later than 100, so 7 comes before 1000004.
  expect(FriendData.instance.list.map(({ pid }) => pid)).toEqual([12, 30, 1_000_002, 7, 1_000_004]);
});

test('a friend’s gift can’t be claimed after the day’s limit, and waits', async () => {
  const game = await play({ account: 'veteran' });
  await game.open(UI_ID_FRIEND);
  await game.pass(500);
  const friends = FriendData.instance;
  expect(friends.list).toHaveLength(12);
  const sorted = friends.list.map(({ isOnline }) => Number(isOnline));
  // Online counts as 1 and offline as 0, so a list that is already in falling order has its online
  // friends first.
  expect(sorted).toEqual(sorted.toSorted((a, b) => b - a));
  // Thirty entries are enough to reach the limit of the day, without claiming that many gifts.
  friends.arrNum2 = indices(30);
  await game.tap(game.findAll(FriendRender)[0].gift);
  expect(game.toasts()).toEqual(['今天收到的礼物已经够多了，明天再来']);
  expect(friends.getLingq2()).toBe(false);
  expect(friends.getLingq1()).toBe(true);
  await game.open(UI_ID_FRIEND, 1);
  await game.pass(500);
  await game.tap(game.findAll(FriendAddRender)[0].btn);
  expect(game.toasts()).toEqual(['申请已发出']);
});

test('news that run across the screen never cover the page of a window', async () => {
  const game = await play({ account: 'day14' });
  const news = LiaoTianXTPanel.instance;
  news.show('第一条');
  await game.open(UI_ID_FRIEND, 0);
  await game.pass(500);
  // The news must still be on the screen, or the check of its position would prove nothing. Its
  // lower edge may reach the end of the header, but not the page below.
  expect(game.findAll(LiaoTianXTPanel)).toHaveLength(1);
  expect(news.y + news.height).toBeLessThanOrEqual(HEADER);
});
