/** Notes on how near the next victory is, after the player has given a rare item to a hero. */
export const texts = {
  // Round numbers of power.
  1013364: '战力突破{0}！',
  1013365: '再加{0}，战力突破{1}',
  1016500: '差的补上了！',
  1018384: '最缺的补上了，还差{0}战力',
  // On the main screen, when growth that the player can afford is enough to win
  1018770: '提升一下就能赢',
  // Added behind the power that a team has gained
  1018771: '，补上最缺的又抵{0}',
  // On the button that claims all rewards, when only other tabs have some.
  1018371: '领取其他奖励',
  1016501: '差的补上了，这回能赢！',
  1016502: '升星石给了{0}',
  1016503: '圣灵喂给了{0}',
  1016802: '培养丹给了{0}',

  // Before a fight that both sides can win
  1016504: '五五开，放手一搏',
};
