export const texts = {
  // What a new icon of the main screen is good for: said beside it when it comes.
  1010400: '每天换着玩，第一次免费！',
  1010401: '请到客人，还有礼物拿！',
  1010402: '过节啦！来换节日好礼！',
  1010403: '和新来的主公比一比，上榜有奖！',
  // When something has opened.
  1010800: '这份是你的！',
  1010801: '去看看',
  // Heroes have come as far as the player.
  1010802: '需主公{0}级，去过关',
  // Whoever sweeps away a row is beaten by another order.
  1011600: '前排只留一人',
  1011601: '其余的人拖到后排',
  1011602: '{0}一扫，站前排的全倒！',
  1011605: '自动挑战中',
  // What a second hero of a kind is good for.
  1011607: '已有此英雄，多的可进炼炉换材料',
  1011608: '重复的英雄，可以进炼炉换材料',
  1011603: '他扫前排！[br]只留一人，[br]其余退后',
  1011604: '好阵！[br]他扫不着，[br]再去挑战',
};
