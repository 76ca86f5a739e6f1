/** Fights of the campaign that begin by themselves. */
export const texts = {
  1010300: '自动：暂停',
  1010301: '有新消息，自动挑战稍后继续',
};
