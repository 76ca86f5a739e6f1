import { Lines } from '../../src/social/chat/rules';
import { wornTitle } from '../activity/targets/titles';
import type { Player } from '../core/player';
import { officeOf } from '../people/careers';
import { Neighbour } from '../people/neighbours';

/** Only each third neighbour shows a title in the chat, as each title is a moving picture. */
const NEIGHBOURS_PER_TITLE = 3;
const shownTitle = (player: Player): number =>
  player instanceof Neighbour && player.place % NEIGHBOURS_PER_TITLE ? 0 : wornTitle(player);

/** The fields about the speaker in every line of the chat. */
export const speaker = (player: Player) => ({
  sendPid: player.pid,
  nickName: player.name,
  pictureId: player.pictureId,
  officialId: officeOf(player),
  vip: player.vip,
  titleId: shownTitle(player),
});

/** A line for everybody: `[Lines.text, 0, text]`, `[Lines.phrase, 3]`, `[Lines.emoji, 5]`. */
export type Saying = [type: number, id: number, message?: string];

// What neighbours say by themselves, and what they answer.

export const smallTalk: readonly Saying[] = [
  ...[1, 2, 3, 4, 5, 6, 7].map((phrase): Saying => [Lines.phrase, phrase]),
  ...[0, 3, 5, 8, 11, 13].map((emoji): Saying => [Lines.emoji, emoji]),
  ...[
    '有没有人一起喝碗豆花？',
    '又卡在首领那儿了，换个阵法试试',
    '刚抽到紫将，手都在抖',
    '谁家的鹅，追了我三条街',
    '挂机一晚上，铜币堆成山',
    '新来的，请问装备在哪儿强化？',
    '高塔那层的和尚真能扛',
    '今天的签到别忘了',
    '加好友互送礼物，天天在线',
    '下雨了，收衣服啦',
    '终于过了这一关，请大家吃包子',
    '圣兽先养哪只好？',
  ].map((message): Saying => [Lines.text, 0, message]),
];

export const answers: readonly string[] = [
  '在呢，刚吃完面',
  '哈哈，你也在啊',
  '好呀，等我打完这一关',
  '刚从高塔下来，腿软',
  '我这边信号不太好',
  '晚点再聊，首领要刷新了',
  '说得对',
  '你现在打到哪儿了？',
];

export const thanks: readonly string[] = ['礼物收到了，多谢！', '哇，谢谢！给你也留了一份', '你真好，下次请你吃面'];
