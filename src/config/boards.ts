/** Rankings that reward their places, by what they rank: rows of the table "hd_ranking_reward". */
export const Boards = {
  preliminary: 200,
  final: 201,
  honour: 300,
  trial: 400,
  climbing: 401,
  yearBeast: 501,
  seats: 601,
  peak: 701,
  wheels: 702,
} as const;
