import type { Picture } from '../../tools/pack/sheet';
import { brush, write } from './brush/lettering';
import { nameplate } from './feast';
import { SUN } from './kit/colours';

/** Titles in the header of windows, from the sheet "wz_json". Several windows can share a title. */
export const titles: Record<string, string> = {
  '02': '历练',
  '03': '英雄',
  '04': '装备',
  '05': '招募',
  '06': '背包',
  '09': '野外',
  '10': '贵族',
  '12': '排行',
  '13': '特惠',
  '14': '在线奖励',
  '16': '冲榜',
  '17': '命星',
  '18': '神兵',
  '19': '布阵',
  '21': '炼炉',
  '22': '商店',
  '24': '图鉴',
  '26': '邮件',
  '27': '好友',
  '29': '首领',
  '32': '竞技',
  '33': '跨服',
  '34': '攻城',
  '35': '航运',
  '36': '高塔',
  '42': '副本',
  '45': '圣兽',
  '46': '过关斩将',
  '47': '觉醒',
  '49': '灵宠',
  '50': '国家',
  '51': '国战',
  '52': '试炼',
  '53': '国库',
  '55': '增益',
  '56': '南海',
  '57': '主城',
  '58': '登高',
  '60': '秘境',
  '61': '巅峰',
  '66': '转盘',
  '68': '幸运宝箱',
};

export const title = (words: string): Picture => ({
  width: words.length * 46 + 16,
  height: 56,
  body: write(words, 8, 27, 46, { ...brush, color: SUN, ink: 8 }),
});

export const windowTitles: Record<string, Picture> = Object.fromEntries(
  Object.entries(titles).map(([id, words]) => [id, title(words)]),
);

/** Titles of the two windows that gather activities. */
export const hubTitles: Record<string, Picture> = { act_7: title('活动'), act_15: title('福利') };

/** The game's name on the start screen. */
export const logo: Picture = nameplate();
