/** What came of a gift that could go only one way, where the whole team is raised. */
export const texts = {
  1016500: '离过关近了{0}',
  1016501: '离过关近了{0}，这回能赢！',
  1016502: '升星石给了{0}',
  1016503: '圣灵喂给了{0}',
};
