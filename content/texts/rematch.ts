/** What a team lacks that has lost to the boss of its stage, and what waits behind. */
export const texts = {
  1012450: '还差{0}战力',
  1012451: '这回能赢！',
  1012452: '差{0}战力，明天的宝箱就够',
  1012453: '战力+{0}，这就够了',
  1012454: '再过{0}关，得{1}',
};
