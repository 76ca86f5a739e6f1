/** Thrown by a handler that refuses a request. The client shows the text that "client_error" has for the code. */
export class Refusal extends Error {
  constructor(readonly code: number) {
    super(`refused with ${code}`);
  }
}

export { Codes } from '../../src/core/text/codes';
