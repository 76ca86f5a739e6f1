import { strengthOf } from '../../content/tables/campaign';
import { type Habits, Walker } from './walker';

export const free: Habits = { idle: 0, quickHours: 1, bought: '', joins: {} };

/** Has the cards, takes all quick rewards, buys a few packs a day and draws a better hero now and then. */
export const paying: Habits = {
  idle: 50,
  quickHours: 8,
  bought: '[item:101:60];[item:102:40];[item:104:300];[item:103:60];[item:201:60];[item:301:200];[item:115:3]',
  joins: { 1: 1068, 2: 1079, 3: 1097, 6: 1098, 10: 1099, 15: 1102, 20: 1105, 26: 1113, 33: 1117 },
};

interface Evening {
  stage: number;
  level: number;
  power: number;
  /** By the stage that comes next. */
  needed: number;
}

const PATIENCE = 120;

/** Where somebody stands every evening, until the last stage is won or it has taken far too long. */
export function walk(habits: Habits): Evening[] {
  const walker = new Walker(habits);
  const evenings: Evening[] = [];
  while (!walker.isDone && evenings.length < PATIENCE) {
    walker.playDay();
    const { stage, level, power } = walker;
    evenings.push({ stage, level, power, needed: strengthOf(stage) });
  }
  return evenings;
}
