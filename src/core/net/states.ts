/**
 * Kinds of messages from the server. After a `failure`, the client shows the error. After a `quietFailure`, it doesn't.
 */
export const State = { failure: 0, success: 1, unanswered: 2, push: 3, quietFailure: 4 } as const;
export type State = (typeof State)[keyof typeof State];
