/** Thrown by a handler that does not do what it is asked: the client shows the text that "client_error" has for the code. */
export class Refusal extends Error {
  constructor(readonly code: number) {
    super(`refused with ${code}`);
  }
}

export { Codes } from '../../src/core/text/codes';
