export const texts = {
  // Somebody has joined the line-up.
  1013400: '{0}入座，一起上阵！',
  // Why somebody weaker isn't the one who is advised to make room.
  1013401: '全队就靠这一位挡刀',
  1013402: '{0}会挡刀，先留着',
  1013860: '元宝不够，招募令在这儿用！',
};
