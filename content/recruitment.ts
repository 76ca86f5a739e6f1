import { NORMAL, PREMIUM } from '../src/player/recruit/rules';
/** Which heroes a draw brings. */
export interface Odds {
  /** The chance of each grade, in percent. */
  chances: Record<number, number>;
  /** Among so many draws in a row, at least one brings this grade or a better one. */
  sure: number;
  grade: number;
}

/** Chances by kind of draw. The server draws by them, and players can read them. */
export const odds: Record<number, Odds> = {
  [NORMAL]: { chances: { 3: 60, 4: 32, 5: 8 }, sure: 10, grade: 5 },
  [PREMIUM]: { chances: { 5: 84, 6: 14.5, 7: 1.5 }, sure: 10, grade: 6 },
};
