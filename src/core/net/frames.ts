import { unzlibSync } from 'fflate';
import { report } from '../../engine/report';
import type { State } from './states';

/** A message from the server. */
export interface ServerFrame {
  token: number;
  /** Id of the request that the message answers, or id of the push. */
  commond: number;
  state: State;
  /** The whole payload. Its field `data` is the answer. */
  data: { data?: any };
}

const REQUEST_HEAD = 10;
const REPLY_HEAD = 8;
const MOST_BYTES = 16 * 1024 * 1024;

/**
 * Encodes a request: the length of everything that follows, the token, the request's id, and the parameters as JSON if
 * there are any. All numbers are big-endian.
 */
export function encodeRequest(token: number, command: number, body?: unknown): Uint8Array {
  const payload = body === undefined ? new Uint8Array() : new TextEncoder().encode(JSON.stringify(body));
  const bytes = new Uint8Array(REQUEST_HEAD + payload.length);
  const view = new DataView(bytes.buffer);
  view.setInt32(0, bytes.length - 4);
  view.setInt32(4, token);
  view.setInt16(8, command);
  bytes.set(payload, REQUEST_HEAD);
  return bytes;
}

/** Joins the bytes that arrive and splits them into messages. */
export class FrameReader {
  private rest: Uint8Array = new Uint8Array();

  /** `lost` is called when the bytes can't be split into messages any more. */
  constructor(
    private heard: (frame: ServerFrame) => void,
    private lost = () => {},
  ) {}

  read(bytes: Uint8Array): void {
    if (this.rest.length) {
      const joined = new Uint8Array(this.rest.length + bytes.length);
      joined.set(this.rest);
      joined.set(bytes, this.rest.length);
      this.rest = joined;
    } else this.rest = bytes;
    for (let end = this.frameEnd(); end; end = this.frameEnd()) {
      const view = new DataView(this.rest.buffer, this.rest.byteOffset, end);
      const payload = this.rest.subarray(4 + REPLY_HEAD, end);
      this.rest = this.rest.subarray(end);
      const data = parse(payload, view.getInt8(11) !== 0);
      if (data)
        this.heard({ token: view.getInt32(4), commond: view.getInt16(8), state: view.getInt8(10) as State, data });
    }
  }

  /** Where the first message ends. 0 if it isn't complete yet. */
  private frameEnd(): number {
    const { rest } = this;
    if (rest.length === 0) return 0;
    if (rest.length < 4) {
      console.log('SocketService socketDataHandler:读取字符长度失败');
      return 0;
    }
    const end = 4 + new DataView(rest.buffer, rest.byteOffset, 4).getInt32(0);
    if (end < 4 + REPLY_HEAD || end > MOST_BYTES) {
      report('unreadable frame', `length ${end - 4}`);
      this.rest = new Uint8Array();
      this.lost();
      return 0;
    }
    if (rest.length >= end) return end;
    console.log('SocketService socketDataHandler:传输未完成');
    return 0;
  }
}

const decoder = new TextDecoder();

/** Returns undefined for a payload that can't be read, so that later messages still arrive. */
function parse(payload: Uint8Array, compressed: boolean): ServerFrame['data'] | undefined {
  try {
    return JSON.parse(decoder.decode(compressed ? unzlibSync(payload) : payload));
  } catch (error) {
    report('unreadable frame', error);
    return undefined;
  }
}
