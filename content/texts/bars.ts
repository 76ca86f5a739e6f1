/** Texts of the bars above and below the screens. */
export const texts = {
  1011850: '主城',
  1011851: '征程',
  1011852: '英雄',
  1011853: '背包',
  1011854: '装备',
  1011855: '历练',
  1011856: '招募',
  1011857: '战力',
  // Toasts of the sound button, as players can tap it by mistake.
};
