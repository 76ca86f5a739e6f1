/** What a team lacks that has lost to the boss of its stage, and what waits behind. */
export const texts = {
  1012450: '还差{0}战力',
  1012451: '这回能赢！',
  1012452: '差{0}战力，一天的宝箱就够',
  1012453: '战力+{0}，这就够了',
  1012454: '再过{0}关，得{1}',
  1012455: '上回没救过来',
  1012456: '上回前排先倒',
  1012457: '上回差点火力',
  1012458: '破关',
};
