/** How somebody gets up to whom a blow strikes, and back. Times are milliseconds. */
export interface Charge {
  there: number;
  stays: number;
  back: number;
  /** So high does it fly on its way. */
  high?: number;
  /** It ends so far behind the other. */
  past?: number;
  /** Nobody sees it on its way. */
  unseen?: boolean;
  /** It whirls so often on its way. */
  turns?: number;
  /** It leans back so far before it sets out. */
  lean?: number;
}

export const plainCharge: Charge = { there: 120, stays: 240, back: 220 };

/** Great heroes have one of their own, which their blow names. */
export const charges: Record<string, Charge> = {
  /** Jumps on somebody with all its weight. */
  leap: { there: 300, stays: 280, back: 260, high: 130 },
  /** Flies up out of sight, and comes down like a hawk. */
  dive: { there: 320, stays: 260, back: 320, high: 330 },
  /** Is gone, and stands behind the other. */
  blink: { there: 230, stays: 280, back: 200, past: 64, unseen: true },
  /** Waits, and is through: the other sees only the cut. */
  pass: { there: 110, stays: 300, back: 260, past: 120, lean: 10 },
  /** Comes like a top. */
  whirl: { there: 310, stays: 240, back: 240, high: 12, turns: 3 },
  /** Takes a run, and strikes with the whole body. */
  ram: { there: 170, stays: 260, back: 300, lean: 46 },
};

/** A blow of one's own lands so long after its turn has come: one sees it coming. */
export const HEAVY = 400;
