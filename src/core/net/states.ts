/** What a frame from the server is. Of the failures, only the first makes the client show the error code in its data. */
export const State = { failure: 0, success: 1, unanswered: 2, push: 3, quietFailure: 4 } as const;
export type State = (typeof State)[keyof typeof State];
