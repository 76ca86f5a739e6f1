/** The switch for fights of the campaign that begin by themselves. */
export const texts = {
  1010300: '自动：暂停',
};
