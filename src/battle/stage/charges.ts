/** How a fighter gets to the one whom a blow strikes, and back. Times are milliseconds. */
export interface Charge {
  there: number;
  stays: number;
  back: number;
  /** How high the fighter flies on the way. */
  high?: number;
  /** How far behind the other the fighter stops. */
  past?: number;
  /** The fighter isn't seen on the way. */
  unseen?: boolean;
  /** How often the fighter whirls round on the way. */
  turns?: number;
  /** How far the fighter leans back before. */
  lean?: number;
}

export const plainCharge: Charge = { there: 120, stays: 240, back: 220 };

/** Charges of great heroes, which the rows of their plain blows name. */
export const charges: Record<string, Charge> = {
  /** A jump with all one's weight. */
  leap: { there: 300, stays: 280, back: 260, high: 130 },
  /** Up out of sight, and down like a hawk. */
  dive: { there: 320, stays: 260, back: 320, high: 330 },
  /** Gone, and there again behind the other. */
  blink: { there: 230, stays: 280, back: 200, past: 64, unseen: true },
  /** A long wait, and a cut on the way through. */
  pass: { there: 110, stays: 300, back: 260, past: 120, lean: 10 },
  /** Like a top. */
  whirl: { there: 310, stays: 240, back: 240, high: 12, turns: 3 },
  /** A run-up, and a blow with the whole body. */
  ram: { there: 170, stays: 260, back: 300, lean: 46 },
};

/** How long after its turn such a blow lands: it is seen to come. */
export const HEAVY_DELAY = 400;
