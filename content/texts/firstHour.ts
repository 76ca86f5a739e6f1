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
};
