import { some } from '../../src/config/items';
import type { GongGaoChangeEvent } from '../../src/social/notice/GongGaoEvents';
import { id } from '../core/body';
import { midnight, weekNumberOf, weekOf } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import type { World } from '../core/world';

/** Push with the notice of the week. */
const NOTICE: Push<GongGaoChangeEvent> = 6018;
const REWARD = some({ gold: 50 });
/** A code that players can exchange for a gift. It stands at the end of the notice, for those who read it all. */
export const GIFT_CODE = 'YUNCHUAN';

/**
 * Milliseconds from the login to the notice. At once, it would cover the login screen. Before `FIRST_STAGE`, it would
 * cover the tutorial.
 */
const NOTICE_DELAY = 3000;
const FIRST_STAGE = 10;

/** Each week has the next notice. {0} is the time, {1} the game server. */
const texts: [title: string, content: string][] = [
  [
    '新酒开坛，全城同庆',
    '各位主公：\n{0}起，{1}的酒馆新酒开坛。\n\n一、每到夜里，常有高手路过酒馆，别忘了去看看。\n二、好友之间每天互赠礼物，友情点攒够了，就能多招募一位英雄。\n三、药园里偷吃灵草的兔子，已经请回山里去了。\n\n天凉路滑，打首领记得穿靴子。',
  ],
  [
    '修桥补路，通行如常',
    '各位主公：\n{0}起，{1}的渡口重新通行。\n\n一、通往下一座城的木桥换了新板，走起来不再吱呀作响。\n二、挂机收益仍按时存进宝箱，满了请及时领取。\n三、铁匠铺添了新炉子，强化装备请排队，不要插队。\n\n桥上请勿比武。',
  ],
  [
    '灯会将至，招募人手',
    '各位主公：\n{0}起，{1}开始筹备灯会。\n\n一、糊灯笼的浆糊请勿食用。\n二、高塔每晚点灯，登得越高，看得越远。\n三、聊天时请好好说话，街坊们都听得见。\n\n愿诸位有灯可看，有人同行。',
  ],
];

function noticeOf(world: World) {
  const number = weekNumberOf(world.now());
  const begin = weekOf(world.now());
  const monday = new Date(begin);
  const [title, letter] = texts[number % texts.length];
  const content = `${letter}\n\n礼包码：${GIFT_CODE}（在“福利”的“礼包码”里兑换）`;
  const time = `${monday.getMonth() + 1}月${monday.getDate()}日`;
  return { id: number, title, content, time, zone: '各服务器', endMsec: midnight(begin, 7) };
}

const saved = slice('notice', () => ({ rewardedId: 0, shownAt: 0 }));

/** Remembers that the player has read this week's notice. */
export function hasRead(player: Player): void {
  saved(player).rewardedId = noticeOf(player.world).id;
}

export const noticeFeature = {
  requests: {
    /** Gives the reward for reading the notice. */
    SHARE_GONGGAO: request({ id }, (player, { id }) => {
      if (id !== noticeOf(player.world).id || id === saved(player).rewardedId) throw new Refusal(Codes.missing);
      hasRead(player);
      grantQuietly(player, REWARD);
    }),
  },
  dress: hasRead,
  /** The login page asks for the notice before anybody has signed in. */
  http: { 'api/proclamation/1/': (world) => ({ latestGameProclamation: noticeOf(world) }) },
  entered(player) {
    // A client that reconnects has seen the notice, unless it lost the connection before the notice came.
    if (player.dungeonId < FIRST_STAGE || saved(player).shownAt === player.signedInAt) return;
    player.after(NOTICE_DELAY, () => {
      const record = saved(player);
      record.shownAt = player.signedInAt;
      player.push(NOTICE, { ...noticeOf(player.world), rewardedId: record.rewardedId });
    });
  },
} satisfies Feature;
