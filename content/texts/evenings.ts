export const texts = {
  // Growth of the whole team, and the choice of the hero who gets a rare item.
  1013620: '{0}级 → {1}级',
  1013621: '圣灵喂给谁？',
  1013611: '{0}醒了！',
  // When a player can beat a boss that is too strong today.
  1013613: '明晚就能赢',
  1013614: '最多再等{0}晚',
  1013615: '打赢{0}还差{1}战力：宝箱和每日任务会补上，明天再来！',
  // Another fight that the player can win now.
  1013616: '高塔第{0}层，打得过',
  // The event of the New Year's beast.
  1013618: '做日常得爆竹，一晚赶跑{0}只，{1}晚请到{2}！',
  1017610: '做日常，一晚赶跑{0}只，够开{1}只的宝箱',
  1018911: '还能开{0}只的宝箱，{1}天后年兽再来',
  // Notes on icons of events.
  1013617: '新',
  1013624: '过几天就收摊，先免费玩一把！',
  1013619: '尾声',
  1013622: '贵客',
  // Notes on the chest of idle rewards.
  1013612: '今日免费的一小时也在里面',
  1015400: '还差{0}战力，今晚能补上',
  1015401: '还差{0}战力，明晚就够',
  1015402: '还差{0}战力，最多{1}晚',
  1015403: '全做完战力+{0}',
  1015404: '眼下最缺',
  1015405: '专治{0}',
};
