import { NORMAL, PREMIUM } from '../src/player/recruit/rules';
/** Chances of the heroes in a draw. */
export interface Odds {
  /** The chance of each grade, in percent. */
  chances: Record<number, number>;
  /** One of this many draws in a row brings a hero of `grade` or above for certain. */
  sure: number;
  grade: number;
}

/** Chances by kind of draw. The server draws with them, and players can look them up. */
export const odds: Record<number, Odds> = {
  [NORMAL]: { chances: { 3: 60, 4: 32, 5: 8 }, sure: 10, grade: 5 },
  [PREMIUM]: { chances: { 5: 84, 6: 14.5, 7: 1.5 }, sure: 10, grade: 6 },
};
