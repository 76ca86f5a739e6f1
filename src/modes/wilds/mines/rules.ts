/** How often one mine can be plundered. */
export const TRIES = 3;
