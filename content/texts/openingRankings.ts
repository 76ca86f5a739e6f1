import hdRanking from '../tables/hd_ranking';

/** Texts of the rankings in a server's first days, in the order of the rankings. */
const inOrder = (first: number, words: readonly (string | undefined)[]) =>
  Object.fromEntries(words.map((word, k) => [first + k, word!]));

export const texts = {
  ...inOrder(
    1004300,
    hdRanking.rows.map(({ name }) => name),
  ),
  1004307: '{0}排行',
  1004315: '我的名次：',
  1004316: '未上榜',
  1004317: '查看排行',
  ...inOrder(1004318, ['{0}级', '{0}关', '战力{0}', '战力{0}', '{0}层', '战力{0}', '战力{0}']),
  1004326: '第一天;第二天;第三天;第四天;第五天;第六天;第七天',
  1004327: '{0}开启',
  1004328: '{0}开启，敬请期待',
};
