import { activities, homeIcons, offers } from '../art/icons/icons';

/** Names of icons. Each row of icons has its first number, to which an icon's place is added. */
const named = (first: number, icons: Record<number, [name: string, ...unknown[]]>) =>
  Object.fromEntries(Object.entries(icons).map(([id, [name]]) => [first + Number(id), name]));

export const texts = {
  ...named(1004400, offers),
  ...named(1004450, activities),
  ...named(1004480, homeIcons),
  // This icon has the picture of another one, so its name stands here.
  1004402: '福利',
  1008300: '刮刮乐',

  // Buttons. All other buttons have their name among the texts of their window
  1001001: '自动挑战',
  1001006: '更多',
  1002700: '商店',
  1003200: '炼炉',
  1004000: '圣兽',
  1005100: '宝物',

  // The fight and the next task
  1001017: '领取',
  1001020: '养精蓄锐',
  1001022: '分钟',
  1011411: '邮件',
  1011412: '好友',
  1011413: '聊天',
  1011414: '公告',
  1011415: '祝福',
  1011416: '挑战首领',
  // Gifts and events of tomorrow or the next days.
  1018720: '账号',
  1018721: '测试',
  1018722: '模拟',
};

export const errors = {
  1401: '主公等级不足',
};
