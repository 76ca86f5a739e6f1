/** Thrown by a handler that does not do what it is asked: the client shows the text that "client_error" has for the code. */
export class Refusal extends Error {
  constructor(readonly code: number) {
    super(`refused with ${code}`);
  }
}

/** Codes that any feature may refuse with; a feature's own codes stand in its file. */
export const Codes = {
  /** The request's body is not what this request takes. */
  malformed: 1,
  /** No feature answers this request. */
  unknown: 2,
  /** Nobody is signed in on this connection, or the session is over. */
  signedOut: 3,
  /** The server itself failed; its log says how. */
  broken: 4,
  /** What the request names does not exist, or belongs to somebody else. */
  missing: 5,
  /** More than this server handles at once. */
  tooMany: 6,
  /** The player has agreed to something else than what would happen by now. The client reads its window again. */
  changed: 7,
  /** Only whoever runs the server may try things out. */
  hostOnly: 8,
  /** Too little of some goods; resources that players know by name have codes of their own. */
  short: 13610,
  /** No attempts are left today. */
  noAttempts: 100003,
  /** The chosen game server is closed. */
  closed: 100149,
} as const;
