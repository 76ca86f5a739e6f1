import { unzlibSync } from 'fflate';
import { report } from '../../engine/report';
import type { State } from './states';

/** What a frame from the server says. */
export interface ServerFrame {
  token: number;
  /** Request id answered, or push id. */
  commond: number;
  state: State;
  /** The whole parsed payload; its member `data` is the reply. */
  data: { data?: any };
}

const REQUEST_HEAD = 10;
const REPLY_HEAD = 8;
const MOST_BYTES = 16 * 1024 * 1024;

/** Length of what follows, token, request id, and the parameters as JSON or nothing. All big-endian. */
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

/** Cuts the server's bytes into frames, however they were split or joined on the way. */
export class FrameReader {
  private rest: Uint8Array = new Uint8Array();

  /** `lost` is called when the bytes no longer tell where a frame begins. */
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

  /** End of the first frame that has come; 0 while it isn't whole. */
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

/** A payload that can't be read is skipped, so that the frames behind it still arrive. */
function parse(payload: Uint8Array, compressed: boolean): ServerFrame['data'] | undefined {
  try {
    return JSON.parse(decoder.decode(compressed ? unzlibSync(payload) : payload));
  } catch (error) {
    report('unreadable frame', error);
    return undefined;
  }
}
