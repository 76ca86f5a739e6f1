import { LAST } from './campaign';

// The siege: fourteen areas of ten cities, each with a main city. The screens know the three capitals by their numbers.

export interface Area {
  id: number;
  name: string;
  /** Campaign stage from which it is open. */
  level: number;
  cities: number[];
  main: number;
}

const CITIES = 10;
const FIRST_STAGE = 160;
const STEP = 70;
const capitals: Record<number, number> = { 12: 117, 13: 126, 14: 139 };
const names = '竹海 鹿原 茶山 雾泽 白沙 盐滩 雨巷 枫林 铁岭 金砂 鸣沙 流火 断潮 天门'.split(' ');

export const areas: Area[] = names.map((name, k) => {
  const id = k + 1;
  // The last area has a city less.
  const cities = Array.from({ length: id === names.length ? CITIES - 1 : CITIES }, (_, c) => k * CITIES + c + 1);
  return { id, name, level: Math.min(FIRST_STAGE + k * STEP, LAST), cities, main: capitals[id] ?? cities.at(-1)! };
});

/** One small town is for whoever comes first: nobody can shut its gates. */
export const OPEN_TOWN = 1;
