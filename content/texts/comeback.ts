export const texts = {
  // What players of later days are told between fights.
  1015100: '先换个阵容',
  1015101: '换回原来的阵容',
  1015102: '刚才那套只克一位',
  1015104: '原来的阵容回来了',
  // Above what a pet can become that hasn't joined yet.
  1015103: '未激活，满级时',
};
