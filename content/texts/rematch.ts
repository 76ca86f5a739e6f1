/** Texts after a defeat against a stage's boss: the power that is missing, and the rewards of the next stages. */
export const texts = {
  1012450: '还差{0}战力',
  1012451: '这回能赢！',
  1012452: '差{0}战力，一天的宝箱就够',
  1012453: '{0}，这就够了',
  1012454: '再过{0}关，得{1}',
  1012455: '上回没救过来',
  1012456: '上回前排先倒',
  1012457: '上回差点火力',
  1012462: '{0}关后到手',
  1012458: '还差{0} → {1}',
  1018380: '够了',
  // Buttons that do at once what the advice says
  1018381: '换回',
  1018382: '提升',
  1018383: '上阵',
  1016301: '就差一口气！',
  1017020: '自动挑战先停下，赢了这一战就继续',
};
