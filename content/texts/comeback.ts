export const texts = {
  // Advice between fights, for players after their first days.
  1015100: '先换个阵容',
  1015108: '先变强一点',
  1015101: '换回原来的阵容',
  1017600: '先换回阵容',
  1015102: '刚才那套只克一位',
  1015104: '原来的阵容回来了',
  1015105: '魂玉助{0}觉醒',
  1015106: '登第{0}层得福签{1}，越高越多',
  1015107: '{0}：{1}',
  // Written above the values of a pet that the player doesn't have yet: those of its last level.
  1015103: '未激活，满级时',
};
