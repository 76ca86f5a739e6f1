/** What is left of a price where a discount stands beside its reason. */
export const discounted = (count: number, { intro, discount }: { intro?: string; discount?: number }): number =>
  intro && discount ? Math.ceil((count * discount) / 100) : count;
/** The shop of the pedlar, who shows a few of his goods at a time. */
export const PEDLAR = 2;
/** The shop of general goods. */
export const GENERAL = 1;
