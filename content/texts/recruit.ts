import { odds } from '../recruitment';
import { texts as core } from './core';

const gradeName = (grade: number | string): string => (core as Record<number, string>)[1000140 + Number(grade)];
const rulesOf = (draw: 1 | 3): string => {
  const { chances, sure, grade } = odds[draw];
  const each = Object.entries(chances).map(([grade, chance]) => `${gradeName(grade)}英雄：${chance}%`);
  return [...each, `每${sure}次招募，至少来一位${gradeName(grade)}以上的英雄。`].join('[br]');
};

/** Texts of recruitment: draws, the tavern, the list of heroes, and the shops for points. */
export const texts = {
  // Draws
  1002901: '招募十次',
  1002902: '再招募{0}次后，必得{1}英雄',
  1002903: '招募十次，至少得{0}位{1}英雄',
  1002904: gradeName(odds[1].grade),
  1002905: gradeName(odds[3].grade),
  1002906: '{0}后免费',
  1002908: '本次',
  1002909: '免费',
  1002916: '招募一次',
  1002918: '英雄一览',
  1002935: '免费招募',
  1002937: '这次必得{0}英雄',
  1002941: '招募概率',
  1002942: rulesOf(1),
  1002943: rulesOf(3),
  1002944: '要花费{0}招募吗？',
  1002950: '再招十次',
  // Below the question whether the player wants to pay ten draws with gold.
  1003417: '获得积分：',
  1003843: '友情点',
  1004856: '元宝',
  1005342: '要花费{0}龙纹币招募吗？',
  1006200: '图鉴',
  1006803: '限时加成',

  // The tavern
  1002910: '{0}后换客人',
  1002912: '今日来客',
  1002913: '成功率：',
  1002914: '可增加亲密度：{0}',
  1002915: '换一批客人',
  1002917: '敬酒',
  1002929: '亲密度 +{0}',
  1002930: '成功率只有{0}。不成的话，亲密度会清空，只退回一部分桂花酿。现在就邀请吗？',
  1002931: '缘分未到',
  1002932: '对方婉言谢绝，退回了一些桂花酿。',
  1002933: '客人走后，亲密度会清空，只退回一部分桂花酿。要换一批吗？',
  1002938: '好酒！再来一杯？',
  1002939: '听说你的队伍里缺人？',
  1002940: '这里的桂花酿，云川第一。',
  1002945: '邀请',
  // On the tavern's tab, when the player has enough bottles to win the best guest for certain.

  // Points
  1002911: '招募积分商店',
  1002923: '贵族{0}可兑换',
  1002924: '兑换',
  1002925: '招募积分：',
  1002936: '前往招募',
  1002948: '本周限兑 {0}/{1}',
  1003407: '星象积分商店',
  1003428: '星象积分：',
  1005339: '招募积分商店',
  1005341: '前往神秘招募',
  1005343: '招募积分：',
  1011420: '积分商店',
  1011421: '特权商店',
  1011422: '已有此英雄',
  1011423: '对方婉言谢绝，桂花酿也喝光了。',
  1011424: '酒馆',
  1011425: '高级招募',
};
