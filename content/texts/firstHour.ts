export const texts = {
  // Notes beside a new icon on the main screen: what it is good for.
  1010400: '每天换着玩，第一次免费！',
  1010401: '请到客人，还有礼物拿！',
  1010402: '过节啦！来换节日好礼！',
  1010403: '和新来的主公比一比，上榜有奖！',
  // When a function has opened.
  1010800: '这份是你的！',
  1010801: '去看看',
  // When heroes can't rise above the player's own level.
  1010802: '需主公{0}级，去过关',
  // Advice against opponents who hit the whole front row.
  1011600: '前排只留一人',
  1011601: '其余的人拖到后排',
  1011602: '{0}一扫，站前排的全倒！',
  // Why the next fight of the campaign doesn't begin by itself yet.
  1012900: '{0}秒后继续',
  1012901: '先领奖励',
  1012902: '先请人上阵',
  1012903: '等级不足',
  1014201: '先提升全队',
  1011603: '他扫前排！[br]只留一人，[br]其余退后',
  1011604: '好阵！一扫只倒一个，去挑战！',
  // Advice against opponents who hit the whole back row.
  1012350: '{0}隔空一拳，站后排的全倒！',
  1012351: '前排站满三人',
  1012352: '把后排的人拖到前排',
  1012353: '他专打后排！[br]前排站满，[br]后排少留',
  1012354: '好阵！后排没几个，去挑战！',
  // Advice against opponents whom only spells hurt, or only weapons.
  1012355: '{0}刀枪不入，只有法术伤得了他！',
  1012356: '带两名会法术的英雄',
  1012357: '点英雄，换人上阵',
  1012358: '刀枪不入！[br]带两名[br]会法术的',
  1012359: '好！法术伤得了他，去挑战！',
  1012360: '{0}用锅接住了法术，刀枪她可接不住！',
  1012361: '会法术的最多留两名',
  1012362: '点英雄，换上刀枪弓箭',
  1012363: '她接法术！[br]会法术的[br]最多两名',
  1012364: '好！刀枪她接不住，去挑战！',
  1012365: '换个阵容再来',
  // When the line-up is right, but heroes can still grow.
  1014200: '好阵！先全队提升，战力+{0}',
  // Why heroes don't strengthen each other yet: one comes from another country.
  1012366: '还差一点：{0}不是{1}的人',
};
