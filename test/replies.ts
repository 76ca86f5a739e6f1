import type { Reply } from '../server/core/protocol';
import { FrameReader } from '../src/core/net/frames';

/** Reads what the server sends, as the client does. For tests that speak with the server alone. */
export class ReplyReader {
  private arrived: Reply[] = [];
  private frames = new FrameReader(({ token, commond: id, state, data: { data } }) =>
    this.arrived.push({ token, id, state, data }),
  );

  /** Returns the replies and pushes that these bytes complete. */
  read(bytes: Uint8Array): Reply[] {
    this.frames.read(bytes);
    return this.arrived.splice(0);
  }
}
