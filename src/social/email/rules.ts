/** The states of a letter, for client and server. */
export const [UNREAD, READ] = [1, 2];
