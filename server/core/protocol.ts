import { deflateSync, inflateSync } from 'node:zlib';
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
const LARGEST_REPLY = 16 * 1024 * 1024;
/** Bytes from which a reply is compressed. */
const COMPRESS_FROM = 1024;

/**
 * Cuts a stream of bytes into frames, however the network has split or joined them. The frames come without their
 * length.
 */
class FrameReader {
  private parts: Uint8Array[] = [];
  private held = 0;
  private wanted = 4;

  constructor(
    readonly smallest: number,
    readonly largest: number,
  ) {}

  *read(bytes: Uint8Array): Generator<Buffer> {
    this.parts.push(bytes);
    this.held += bytes.length;
    while (this.held >= this.wanted) {
      const held = this.join();
      const length = held.readInt32BE(0);
      if (length < this.smallest || length > this.largest) throw new Error(`a frame of ${length} bytes`);
      this.wanted = 4 + length;
      if (held.length < this.wanted) return;
      const frame = held.subarray(4, this.wanted);
      this.parts = [held.subarray(this.wanted)];
      this.held -= this.wanted;
      this.wanted = 4;
      yield frame;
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

/** Reads what a client sends. */
export class RequestReader {
  private frames = new FrameReader(REQUEST_HEAD, LARGEST_REQUEST);

  *read(bytes: Uint8Array): Generator<Request> {
    for (const frame of this.frames.read(bytes)) {
      yield { token: frame.readInt32BE(0), id: frame.readInt16BE(4), text: frame.toString('utf8', REQUEST_HEAD) };
    }
  }
}

/** Reads what the server sends. For programs that play without the client, such as tests. */
export class ReplyReader {
  private frames = new FrameReader(REPLY_HEAD, LARGEST_REPLY);

  *read(bytes: Uint8Array): Generator<Reply> {
    for (const frame of this.frames.read(bytes)) {
      const payload = frame.subarray(REPLY_HEAD);
      const text = frame[7] ? inflateSync(payload) : payload;
      yield {
        token: frame.readInt32BE(0),
        id: frame.readInt16BE(4),
        state: frame.readInt8(6) as State,
        data: JSON.parse(text.toString('utf8')).data,
      };
    }
  }
}

export function encodeRequest(token: number, id: number, body?: unknown): Buffer {
  const payload = Buffer.from(body === undefined ? '' : JSON.stringify(body));
  const frame = Buffer.alloc(4 + REQUEST_HEAD + payload.length);
  frame.writeInt32BE(REQUEST_HEAD + payload.length, 0);
  frame.writeInt32BE(token, 4);
  frame.writeInt16BE(id, 8);
  payload.copy(frame, 4 + REQUEST_HEAD);
  return frame;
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
