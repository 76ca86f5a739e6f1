/** What is left of a price where a discount stands beside its reason. */
export const discounted = (count: number, { intro, discount }: { intro?: string; discount?: number }): number =>
  intro && discount ? Math.ceil((count * discount) / 100) : count;

/** How long a hall is there, its `type`: always, or from one day of the server to another. */
export const [ALWAYS, BY_DAYS] = [1, 2];
