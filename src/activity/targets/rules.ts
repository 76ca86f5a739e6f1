/** States of a task, as both sides say them. */
export const [UNDER_WAY, CLAIMABLE, CLAIMED] = [1, 2, 3];
