/** The handbook of heroes and equipment. */
export const texts = {
  1006201: '英雄',
  1006203: '装备',
  1006204: '已收集 {0}/{1}',
  // Grades of heroes, the best first.
  1006205: '绝世无双',
  1006206: '名动四方',
  1006207: '独当一面',
  1006208: '初露锋芒',
  1006209: '众志成城',
  // Countries of heroes; 0 stands for all.
  1006220: '全部',
  1006221: '炎国',
  1006222: '沧国',
  1006223: '岚国',
  1006224: '曜国',
  1006225: '隐士',
};
