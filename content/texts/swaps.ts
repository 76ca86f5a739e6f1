export const texts = {
  // When heroes have changed places.
  1016200: '{0}回来了，{1}先歇歇',
  1016201: '{0}接任{1}',
  // When nothing more can make the team stronger now.
  1016202: '能用的都用上了，宝箱还在攒',
  // What opponents say when the player has the same hero.
  1016203: '你桌上那个我管吃饭，这个管打架！',
  1016204: '我已经在你桌上了？那是我双胞胎！',
  1016205: '桌上给我留着碗，我打完就回去！',
  1016206: '{0}级可扫荡',
  1016207: '砸出{0}！',
};
