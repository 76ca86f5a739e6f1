/** Of the shops, and of buying anywhere. */
export const texts = {
  1002711: '数量',
  1002712: '购买',
};
