/**
 * Short notices that something, or a new function, has opened.
 */
export const texts = {
  1000172: '已开启',
  1000173: '新功能开启',
};
