/** How many heroes a player brings to the peak battles. */
export const POOL = 10;

/** What each stage of the draft asks for, from 1 on: to ban heroes of the other side, or to pick own ones. */
export const steps = [
  { bans: true, count: 1 },
  { bans: false, count: 2 },
  { bans: true, count: 1 },
  { bans: false, count: 2 },
  { bans: true, count: 2 },
  { bans: false, count: 1 },
] as const;
/** Stages after the draft. */
export const [LINING_UP, FIGHT] = [7, 8];
