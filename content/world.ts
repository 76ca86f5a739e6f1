/** The four countries and the wanderers without one, by the number in heroes and tables. */
export const countries: Record<number, { sign: string; name: string; color: [deep: string, light: string] }> = {
  1: { sign: '炎', name: '炎国', color: ['#8c1f12', '#f0683c'] },
  2: { sign: '沧', name: '沧国', color: ['#174a86', '#5cb4f2'] },
  3: { sign: '岚', name: '岚国', color: ['#1f6436', '#7fd06a'] },
  4: { sign: '曜', name: '曜国', color: ['#8a5a0c', '#ffd25c'] },
  5: { sign: '隐', name: '隐士', color: ['#4a3a66', '#b79ae0'] },
};
