import { dice } from '../figures/paint';

/** Samples a second of everything that is made here. */
export const RATE = 24000;

/** One instrument: adds a tone of a frequency and length to a track. */
export type Voice = (track: Float32Array, start: number, frequency: number, seconds: number, volume: number) => void;

export const silence = (seconds: number): Float32Array => new Float32Array(Math.ceil(seconds * RATE));
const sampleAt = (seconds: number): number => Math.round(seconds * RATE);

/** Adds a function of time to a track. */
function add(track: Float32Array, start: number, seconds: number, wave: (t: number) => number): void {
  const from = sampleAt(start);
  const end = Math.min(track.length, from + sampleAt(seconds));
  for (let i = Math.max(0, from); i < end; i++) track[i] += wave((i - from) / RATE);
}

/** A silk string that is plucked: a stroke of noise comes round once in each swing and loses its edge on the way. */
export const zither: Voice = (track, start, frequency, seconds, volume) => {
  // Taking the mean of two samples delays by half a one.
  const way = RATE / frequency - 0.5;
  const whole = Math.floor(way);
  const part = way - whole;
  const tone = new Float32Array(sampleAt(Math.min(seconds + 1.4, 3.2)));
  const random = dice(`string ${Math.round(frequency)}`);
  // Plucked near its end: strokes that lie that far apart cancel out.
  const pick = Math.round(whole * 0.18);
  let soft = 0;
  for (let i = 0; i <= whole; i++) {
    soft += (random() * 2 - 1 - soft) * 0.6;
    tone[i] = soft - (i >= pick ? tone[i - pick] * 0.7 : 0);
  }
  const loss = 0.5 * Math.exp(-1.3 / (frequency + 160));
  let last = 0;
  for (let i = whole + 1; i < tone.length; i++) {
    const value = tone[i - whole] * (1 - part) + tone[i - whole - 1] * part;
    tone[i] = (value + last) * loss;
    last = value;
  }
  const from = sampleAt(start);
  const loud = volume * (frequency / 300) ** 0.35;
  const fade = RATE / 4;
  const end = Math.min(tone.length, track.length - from);
  // What leans to one side would go round as long as the string sounds, so only the swinging is heard.
  let swing = 0;
  for (let i = 0; i < end; i++) {
    swing = swing * 0.994 + tone[i] - (tone[i - 1] ?? 0);
    track[from + i] += swing * loud * Math.min(1, i / 20, (tone.length - i) / fade);
  }
};

const swell = (t: number, seconds: number, rise: number, fall: number): number =>
  Math.min(1, t / rise) * Math.min(1, Math.max(0, (seconds + fall - t) / fall));

/** A bowed string: rich and nasal, with a vibrato that sets in late. */
export const fiddle: Voice = (track, start, frequency, seconds, volume) => {
  let phase = 0;
  let soft = 0;
  add(track, start, seconds + 0.18, (t) => {
    const slide = 1 - 0.035 * Math.exp(-t * 28);
    const vibrato = 1 + 0.0065 * Math.min(1, t * 2.2) * Math.sin(t * 36);
    phase = (phase + (frequency * slide * vibrato) / RATE) % 1;
    const saw = phase * 2 - 1;
    const pulse = phase < 0.28 ? 0.5 : -0.2;
    soft += (saw * 0.6 + pulse - soft) * Math.min(0.5, (frequency * 7) / RATE);
    return soft * volume * 0.75 * swell(t, seconds, 0.07, 0.18);
  });
};

/** A bamboo flute with some breath in it. */
export const flute: Voice = (track, start, frequency, seconds, volume) => {
  const random = dice('breath');
  let phase = 0;
  let air = 0;
  add(track, start, seconds + 0.14, (t) => {
    phase += (2 * Math.PI * frequency * (1 + 0.005 * Math.min(1, t * 2) * Math.sin(t * 32))) / RATE;
    air += (random() * 2 - 1 - air) * 0.25;
    const tone = Math.sin(phase) + 0.26 * Math.sin(2 * phase) + 0.12 * Math.sin(3 * phase);
    return (tone * 0.5 + air * (0.05 + 0.3 * Math.exp(-t * 30))) * volume * swell(t, seconds, 0.045, 0.14);
  });
};

/** A loud reed for battle and victory. */
export const horn: Voice = (track, start, frequency, seconds, volume) => {
  let phase = 0;
  add(track, start, seconds + 0.1, (t) => {
    phase +=
      (2 * Math.PI * frequency * (1 - 0.05 * Math.exp(-t * 40) + 0.005 * Math.min(1, t * 3) * Math.sin(t * 34))) / RATE;
    const bright = 0.6 + 0.4 * Math.min(1, t * 12);
    const tone =
      Math.sin(phase) +
      bright *
        (0.8 * Math.sin(2 * phase) +
          0.6 * Math.sin(3 * phase) +
          0.35 * Math.sin(4 * phase) +
          0.2 * Math.sin(5 * phase));
    return tone * 0.3 * volume * swell(t, seconds, 0.03, 0.1);
  });
};

/** Metal that rings: bells, coins, blades. `spread` sets how far its tones lie from each other. */
export const bell =
  (spread = 2.76, decay = 5): Voice =>
  (track, start, frequency, seconds, volume) => {
    const tones = [1, spread, spread * 1.96, spread * 3.1].map((ratio, i) => ({
      pitch: 2 * Math.PI * frequency * ratio,
      loud: 0.5 / (1 + i * 0.9),
      decay: decay * (1 + i * 0.8),
    }));
    const heard = tones.filter(({ pitch }) => pitch < Math.PI * RATE * 0.95);
    add(track, start, seconds, (t) => {
      let value = 0;
      for (const { pitch, loud, decay } of heard) value += Math.sin(pitch * t) * loud * Math.exp(-t * decay);
      return value * volume * Math.min(1, t * 900) * Math.min(1, (seconds - t) * 40);
    });
  };

/** A big drum; the frequency is that of its skin. */
export const drum: Voice = (track, start, frequency, seconds, volume) => {
  const random = dice('skin');
  let air = 0;
  let phase = 0;
  add(track, start, Math.max(seconds, 0.5), (t) => {
    phase += (2 * Math.PI * frequency * (1 + 1.4 * Math.exp(-t * 38))) / RATE;
    air += (random() * 2 - 1 - air) * 0.2;
    return (Math.sin(phase) * Math.exp(-t * 9) + air * Math.exp(-t * 60) * 1.2) * volume;
  });
};

/** Wood on wood, or a rim. */
export const clapper: Voice = (track, start, frequency, _, volume) =>
  add(
    track,
    start,
    0.09,
    (t) =>
      (Math.sin(2 * Math.PI * frequency * t) + 0.5 * Math.sin(5.1 * Math.PI * frequency * t)) *
      Math.exp(-t * 70) *
      volume,
  );

/** Air that is cut: noise through a band that moves from one pitch to another. */
export function whoosh(
  track: Float32Array,
  start: number,
  seconds: number,
  from: number,
  to: number,
  volume: number,
): void {
  const random = dice(`air ${from} ${to}`);
  let low = 0;
  let band = 0;
  add(track, start, seconds, (t) => {
    const part = t / seconds;
    const pitch = 2 * Math.sin((Math.PI * from * (to / from) ** part) / RATE);
    low += pitch * band;
    const high = random() * 2 - 1 - low - 0.35 * band;
    band += pitch * high;
    return band * volume * Math.sin(Math.PI * part) ** 1.4;
  });
}

/** A room: echoes of echoes, mixed in with the given strength. What rings on at the end goes round to the beginning of a loop. */
export function room(track: Float32Array, strength: number, loops = false): Float32Array {
  const wet = new Float32Array(track.length);
  for (const [length, feed] of [
    [0.0297, 0.8],
    [0.0371, 0.78],
    [0.0411, 0.76],
    [0.0437, 0.74],
  ]) {
    const delay = sampleAt(length);
    const line = new Float32Array(delay);
    let dull = 0;
    for (let round = loops ? 0 : 1; round < 2; round++) {
      for (let i = 0, at = 0; i < track.length; i++, at = at + 1 === delay ? 0 : at + 1) {
        const echo = line[at];
        dull += (echo - dull) * 0.55;
        line[at] = track[i] + dull * feed;
        if (round === 1) wet[i] += echo * 0.25;
      }
    }
  }
  return track.map((value, i) => value + wet[i] * strength);
}

/** As loud as it may be without breaking; peaks are bent, not cut. */
export function finish(track: Float32Array, loudness: number): Float32Array {
  const peak = track.reduce((top, value) => Math.max(top, Math.abs(value)), 0.001);
  return track.map((value) => Math.tanh((value / peak) * 1.5) * loudness);
}
