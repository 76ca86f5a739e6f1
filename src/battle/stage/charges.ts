/** How a fighter gets to the target of a blow, and back. Times are milliseconds. */
export interface Charge {
  there: number;
  stays: number;
  back: number;
  /** Pixels that the fighter jumps up on the way. */
  high?: number;
  /** Pixels behind the target at which the fighter stops. */
  past?: number;
  /** Whether the fighter is invisible on the way. */
  unseen?: boolean;
  /** How often the fighter spins on the way. */
  turns?: number;
  /** Pixels that the fighter leans back before the run. */
  lean?: number;
}

export const plainCharge: Charge = { there: 120, stays: 240, back: 220 };

/** Ways in which great heroes charge, by the names in the rows of their plain blows. */
export const charges: Record<string, Charge> = {
  /** A heavy jump onto the target. */
  leap: { there: 300, stays: 280, back: 260, high: 130 },
  /** A jump out of sight, and a dive onto the target. */
  dive: { there: 320, stays: 260, back: 320, high: 330 },
  /** The fighter vanishes, and appears again behind the target. */
  blink: { there: 230, stays: 280, back: 200, past: 64, unseen: true },
  /** A long wait, and then a cut while running past the target. */
  pass: { there: 110, stays: 300, back: 260, past: 120, lean: 10 },
  /** The fighter spins like a top. */
  whirl: { there: 310, stays: 240, back: 240, high: 12, turns: 3 },
  /** A run-up, and a blow with the whole body. */
  ram: { there: 170, stays: 260, back: 300, lean: 46 },
};

/** Milliseconds after its turn at which the blow of a charging hero lands, so that players see it come. */
export const HEAVY_DELAY = 400;
