import type { Voice } from './synth';

/** Steps of the five-tone scale in numbered notation, in half tones above 1. */
const STEPS: Record<string, number> = { 1: 0, 2: 2, 3: 4, 5: 7, 6: 9 };

interface Part {
  voice: Voice;
  volume: number;
  /**
   * Notes such as "5 6:2 1' 3,:.5 -": a step, its octave (' up, , down) and its beats where they aren't one. A dash rests,
   * and a bar line is for the reader.
   */
  notes: string;
  /** Repeats the notes until the piece is over. */
  repeat?: boolean;
}

/** Plays parts together into a track. `base` is the frequency of step 1. */
export function play(
  track: Float32Array,
  parts: Part[],
  { tempo, base, beats }: { tempo: number; base: number; beats: number },
): void {
  const beat = 60 / tempo;
  for (const { voice, volume, notes, repeat } of parts) {
    const words = notes.split(/[\s|]+/).filter(Boolean);
    let now = 0;
    for (let i = 0; now < beats - 0.001 && (repeat || i < words.length); i++) {
      const [, step, octave, length] = /^([12356-])([',]*)(?::([\d.]+))?$/.exec(words[i % words.length])!;
      const long = Number(length ?? 1);
      if (step !== '-') {
        const shift = [...octave].reduce((sum, sign) => sum + (sign === "'" ? 12 : -12), 0);
        // First beats are stressed a little; nobody plays like a machine.
        const stress = now % 4 === 0 ? 1.12 : now % 1 === 0 ? 1 : 0.86;
        voice(track, now * beat, base * 2 ** ((STEPS[step] + shift) / 12), long * beat, volume * stress);
      }
      now += long;
    }
  }
}
