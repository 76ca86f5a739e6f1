/** How often one mine can be plundered. */
export const TRIES = 3;

/** Number under which logs keep what happens in the mines; those of others are their functions'. */
export const MINE_LOG = 26;
