import { deflateSync } from 'node:zlib';
import { State } from '../../src/core/net/states';

export { State };

// Frames, all numbers big-endian and signed:
//   request: int32 length of what follows, int32 token, int16 id, JSON or nothing
//   reply:   int32 length of what follows, int32 token, int16 id, int8 state, int8 compressed,
//            JSON {"data": …} or its zlib stream

export interface Request {
  token: number;
  id: number;
  /** Text of the body; empty when the request has none. */
  text: string;
}

export interface Reply {
  token: number;
  id: number;
  state: State;
  data: any;
}

const REQUEST_HEAD = 6;
const REPLY_HEAD = 8;
const LARGEST_REQUEST = 64 * 1024;
/** Bytes from which a reply is compressed. */
const COMPRESS_FROM = 1024;

/** Reads what a client sends, however the network has split or joined it. */
export class RequestReader {
  private parts: Uint8Array[] = [];
  private held = 0;
  private wanted = 4;

  *read(bytes: Uint8Array): Generator<Request> {
    this.parts.push(bytes);
    this.held += bytes.length;
    while (this.held >= this.wanted) {
      const held = this.join();
      const length = held.readInt32BE(0);
      if (length < REQUEST_HEAD || length > LARGEST_REQUEST) throw new Error(`a frame of ${length} bytes`);
      this.wanted = 4 + length;
      if (held.length < this.wanted) return;
      const frame = held.subarray(4, this.wanted);
      this.parts = [held.subarray(this.wanted)];
      this.held -= this.wanted;
      this.wanted = 4;
      yield { token: frame.readInt32BE(0), id: frame.readInt16BE(4), text: frame.toString('utf8', REQUEST_HEAD) };
    }
  }

  private join(): Buffer {
    const [first] = this.parts;
    const joined =
      this.parts.length > 1 ? Buffer.concat(this.parts) : Buffer.from(first.buffer, first.byteOffset, first.length);
    this.parts = [joined];
    return joined;
  }
}

export function encodeReply({ token, id, state, data }: Reply): Buffer {
  const text = Buffer.from(JSON.stringify({ data }));
  const compressed = text.length >= COMPRESS_FROM;
  const payload = compressed ? deflateSync(text) : text;
  const frame = Buffer.alloc(4 + REPLY_HEAD + payload.length);
  frame.writeInt32BE(REPLY_HEAD + payload.length, 0);
  frame.writeInt32BE(token, 4);
  frame.writeInt16BE(id, 8);
  frame.writeInt8(state, 10);
  frame.writeInt8(compressed ? 1 : 0, 11);
  payload.copy(frame, 4 + REPLY_HEAD);
  return frame;
}
