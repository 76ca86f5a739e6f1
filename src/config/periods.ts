import { Attempts } from './attempts';

/** Bonus periods, by the feature that gives more while they run: rows of the table "hd_play". */
export const Periods = {
  mines: 1,
  boats: 2,
  garden: 3,
  adventure: 4,
  recruitment: 5,
  bosses: 6,
  lifeStars: 7,
} as const;

/** The bonus period that allows more attempts of a kind. */
export const moreAttempts: Record<number, number | undefined> = {
  [Attempts.mines]: Periods.mines,
  [Attempts.boats]: Periods.boats,
  [Attempts.garden]: Periods.garden,
};
