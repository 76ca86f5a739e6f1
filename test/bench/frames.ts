/*
 * Builds 10,000 frames in memory, then has `compare` time two ways through them: `FrameReader`,
 * and plain `unzlibSync`, `TextDecoder` and `JSON.parse`. Both ways share the same frames, which
 * `frameOf` writes before the timing starts.
 */
import { unzlibSync, zlibSync } from 'fflate';
import { FrameReader } from '../../src/core/net/frames';
import { compare } from './compare';

const HEAD = 12;

/**
 * Decodes reply frames of 2 kB, a third of them compressed. The time is compared with that of the two libraries alone,
 * for the same bytes.
 */
export function decodeFrames(): Promise<number> {
  const frames = Array.from({ length: 10_000 }, (_, k) => frameOf(k, k % 3 === 0));
  let heard = 0;
  const reader = new FrameReader(() => heard++);
  const decoder = new TextDecoder();
  return compare(
    () => {
      // Starts from 0 in each run, as the check below expects exactly one call for each frame.
      heard = 0;
      for (const frame of frames) reader.read(frame);
      if (heard !== frames.length) throw new Error(`${heard} of ${frames.length} frames were read`);
    },
    () => {
      for (const frame of frames) {
        const payload = frame.subarray(HEAD);
        JSON.parse(decoder.decode(frame[HEAD - 1] ? unzlibSync(payload) : payload));
      }
    },
  );
}

function frameOf(token: number, compressed: boolean): Uint8Array {
  const heroes = Array.from({ length: 25 }, (_, k) => ({
    id: 1000 + k,
    name: `英雄${(token * k) % 997}`,
    level: k,
    exp: token * k,
  }));
  const text = new TextEncoder().encode(JSON.stringify({ data: { heroes } }));
  const payload = compressed ? zlibSync(text) : text;
  const frame = new Uint8Array(HEAD + payload.length);
  const view = new DataView(frame.buffer);
  // The length leaves out its own 4 bytes: with a payload of 2000 bytes it is 12 - 4 + 2000 =
  // 2008.
  view.setInt32(0, HEAD - 4 + payload.length);
  view.setInt32(4, token);
  view.setInt16(8, 2200);
  frame[10] = 1;
  frame[11] = compressed ? 1 : 0;
  frame.set(payload, HEAD);
  return frame;
}
