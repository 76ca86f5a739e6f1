/** Texts of wheels and of what events give. */
export const texts = {
  1013100: '马上停',
  1013101: '{0}{1}再转',
  1013102: '再抽1次',
  1013103: '头奖',
  1013104: '充{0}元得1次',
  1013105: '共{0}样',
};
