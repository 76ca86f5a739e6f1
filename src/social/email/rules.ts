/** States of a letter, as both sides say them. */
export const [UNREAD, READ] = [1, 2];
