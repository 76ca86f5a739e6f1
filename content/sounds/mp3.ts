import { Mp3Encoder } from '@breezystack/lamejs';
import type { PackFile } from '../../tools/pack/source';
import { RATE } from './sound';

const FRAME_SAMPLES = 1152;
/** Samples of silence that the encoder puts at the beginning. */
const DELAY = 576;
/**
 * Samples that stand before the real beginning. Measured: with this number the encoder keeps a sudden first sound
 * clean, with others it can overshoot.
 */
const LEAD = 1536;

/** `bits` are thousands per second. Music needs 64, short effects need more. */
export function encode(track: Float32Array, bits = 64): Uint8Array {
  const encoder = new Mp3Encoder(1, RATE, bits);
  // Puts the end of the track before its beginning. So a loop continues without a gap, and an effect starts from
  // silence.
  const whole = new Float32Array(LEAD + track.length);
  whole.set(track.subarray(-LEAD));
  whole.set(track, LEAD);
  // The encoder makes everything a twentieth softer, so the samples go in louder by as much.
  const samples = new Int16Array(whole.map((value) => Math.round(Math.max(-1, Math.min(1, value / 0.95)) * 32767)));
  const parts = [encoder.encodeBuffer(samples), encoder.flush()].map((bytes) => Buffer.from(bytes));
  const sound = Buffer.concat(parts);
  return Buffer.concat([lengthFrame(sound, track.length, ((FRAME_SAMPLES / 8) * bits * 1000) / RATE), sound]);
}

export const soundFile = (name: string, data: Uint8Array): PackFile => ({
  key: `${name}_mp3`,
  type: 'sound',
  path: `assets/sound/${name}.mp3`,
  data,
});

/** An empty first frame. It tells players how much to cut off at both ends, so that music loops without a gap. */
function lengthFrame(sound: Buffer, samples: number, bytes: number): Buffer {
  const frames = sound.length / bytes;
  const before = DELAY + LEAD;
  const rest = frames * FRAME_SAMPLES - before - samples;
  const frame = Buffer.alloc(bytes);
  sound.copy(frame, 0, 0, 4);
  const tag = 21;
  frame.write('Info', tag);
  // Of the optional fields only one follows: the number of frames.
  frame.writeUInt32BE(1, tag + 4);
  frame.writeUInt32BE(frames, tag + 8);
  frame.write('LAME3.100', tag + 12);
  frame.writeUIntBE((before << 12) | rest, tag + 33, 3);
  return frame;
}
