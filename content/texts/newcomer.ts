export const texts = {
  // When a hero has joined the line-up.
  1013400: '{0}入座，一起上阵！',
  // Why the player should keep a weaker hero.
  1013401: '全队就靠这一位挡刀',
  1013402: '{0}会挡刀，先留着',
  1013860: '元宝不够，招募令在这儿用！',
};
