import { Mp3Encoder } from '@breezystack/lamejs';
import { RATE } from './synth';

/** Kilobits a second: voices of wood and silk need no more at this rate of samples. */
const BITS = 48;
const FRAME_BYTES = (72 * BITS * 1000) / RATE;
const FRAME_SAMPLES = 576;
/** Silence that the encoder puts first. */
const DELAY = 576;

export function encode(track: Float32Array): Uint8Array {
  const encoder = new Mp3Encoder(1, RATE, BITS);
  const samples = Int16Array.from(track, (value) => Math.round(Math.max(-1, Math.min(1, value)) * 32767));
  const parts = [encoder.encodeBuffer(samples), encoder.flush()].map((bytes) => Buffer.from(bytes));
  const sound = Buffer.concat(parts);
  return Buffer.concat([lengthFrame(sound, track.length), sound]);
}

/** An empty first frame that tells players what to cut off at both ends, so that music loops without a gap. */
function lengthFrame(sound: Buffer, samples: number): Buffer {
  const frames = sound.length / FRAME_BYTES;
  const rest = frames * FRAME_SAMPLES - DELAY - samples;
  const frame = Buffer.alloc(FRAME_BYTES);
  sound.copy(frame, 0, 0, 4);
  const tag = 13;
  frame.write('Info', tag);
  // Of the optional fields only the number of frames follows.
  frame.writeUInt32BE(1, tag + 4);
  frame.writeUInt32BE(frames, tag + 8);
  frame.write('LAME3.100', tag + 12);
  frame.writeUIntBE((DELAY << 12) | rest, tag + 33, 3);
  return frame;
}
