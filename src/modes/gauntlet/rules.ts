/** States of a chapter's chest. */
export const ChestState = { closed: 0, waits: 1, claimed: 2 } as const;
