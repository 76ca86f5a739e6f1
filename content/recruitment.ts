/** Whom a draw brings. */
export interface Odds {
  /** Of each grade, in percent. */
  chances: Record<number, number>;
  /** Of so many draws, one at least brings this grade or a better one. */
  sure: number;
  grade: number;
}

/** By kind of draw: 1 normal, 3 high. The server draws by them, and players can read them. */
export const odds: Record<1 | 3, Odds> = {
  1: { chances: { 3: 60, 4: 32, 5: 8 }, sure: 10, grade: 5 },
  3: { chances: { 5: 84, 6: 14.5, 7: 1.5 }, sure: 10, grade: 6 },
};
