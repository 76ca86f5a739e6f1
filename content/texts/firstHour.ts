export const texts = {
  // Said beside an icon of the main screen when it comes: what it is good for.
  1010400: '每天换着玩，第一次免费！',
  1010401: '请到客人，还有礼物拿！',
  1010402: '过节啦！来换节日好礼！',
  1010403: '和新来的主公比一比，上榜有奖！',
  // When something has opened.
  1010800: '这份是你的，快领！',
  1010801: '点一下，去看看',
};
