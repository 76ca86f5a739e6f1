/*
 * Computes short game sounds as arrays of samples, without any recordings. Each entry of `effects`
 * is a function from `made`: when it is called, it lays strokes, noises or a small score onto a
 * silent track, then adds echo, sets the loudness and fades the end. Nothing is computed until the
 * pack build calls the entry. The keys end up in the names of the sound files, so renaming one
 * also changes the path and key that are packed.
 */
import { play } from './score';
import { bell, clapper, drum, fiddle, finish, horn, room, silence, whoosh, zither } from './synth';

/**
 * Pitch of step 1 in the score of `lv`, in Hz. `win` plays from two thirds of it and `lose` from
 * half, an octave lower.
 */
const BASE = 523.25;
const coin = bell(2.42, 11);
const blade = bell(2.83, 9);
const glass = bell(3.9, 7);

/**
 * Takes the recipe and returns a function, so loading the module costs nothing and each call
 * starts from a fresh track. An `echo` of 0 skips the room.
 */
const made =
  (seconds: number, echo: number, loudness: number, fill: (track: Float32Array) => void) => (): Float32Array => {
    const track = silence(seconds);
    fill(track);
    const sound = finish(echo ? room(track, echo) : track, loudness);
    const fade = Math.min(2400, sound.length);
    // Runs backwards from the last sample, which is multiplied by 0, up to nearly 1. So the sound
    // ends in exact silence and doesn't click when it is cut off. `Math.min` above keeps the index
    // in range for very short sounds.
    for (let i = 0; i < fade; i++) sound[sound.length - 1 - i] *= i / fade;
    return sound;
  };

export const effects: Record<string, () => Float32Array> = {
  /** Rewards arrive: a handful of coins. */
  drop: made(0.9, 0.25, 0.55, (track) => {
    // The gaps are uneven, so the coins don't sound like a machine. Each start needs a pitch at
    // the same place in the list below, and the volume falls from 0.8 to 0.44.
    [0, 0.055, 0.13, 0.19, 0.28].forEach((start, i) => {
      coin(track, start, [2093, 2637, 2349, 3136, 2793][i], 0.5, 0.8 - i * 0.09);
    });
  }),
  /** Up a level: a run of strings into a bell. */
  lv: made(1.5, 0.5, 0.6, (track) => {
    play(track, [{ voice: zither, volume: 0.9, notes: "1:.25 2:.25 3:.25 5:.25 6:.25 1':.25 3':.5 5':1" }], {
      tempo: 170,
      base: BASE,
      beats: 4,
    });
    // Six quarter beats at tempo 170 last 6 * 0.25 * 60 / 170 = 0.53 seconds, so the bell enters
    // just as the run reaches 3'.
    glass(track, 0.55, BASE * 4, 0.9, 0.4);
    glass(track, 0.62, BASE * 6, 0.8, 0.25);
  }),
  /** A hammer on the anvil. */
  strength: made(0.8, 0.3, 0.6, (track) => {
    drum(track, 0, 120, 0.3, 0.8);
    blade(track, 0.004, 1150, 0.7, 0.9);
    blade(track, 0.012, 1730, 0.5, 0.5);
  }),
  /** A gem clicks into its socket and lights up. */
  stone: made(0.9, 0.4, 0.5, (track) => {
    clapper(track, 0, 1500, 0.1, 0.7);
    // Rising tones of 1568, 2352, 3136 and 4704 Hz, 0.06 seconds apart, each softer than the one
    // before.
    [1, 1.5, 2, 3].forEach((ratio, i) => {
      glass(track, 0.05 + i * 0.06, 1568 * ratio, 0.7, 0.6 - i * 0.1);
    });
  }),
  win: made(3.4, 0.4, 0.66, (track) => {
    // The tune of the first horn, eight beats long. The second horn has the same rhythm at half
    // the volume, so a change of lengths here must be made there too.
    const notes = "5:.5 5:.5 1' 2' | 3':.5 2':.5 3' 5':3";
    play(
      track,
      [
        { voice: horn, volume: 0.6, notes },
        { voice: horn, volume: 0.3, notes: "3:.5 3:.5 5 6 | 1':.5 6:.5 1' 3':3" },
        {
          voice: zither,
          volume: 0.6,
          notes: "-:4 1:.125 2:.125 3:.125 5:.125 6:.125 1':.125 2':.125 3':.125 5':.5 1'':2",
        },
        {
          voice: drum,
          volume: 0.9,
          notes: '1,,:.5 1,,:.5 1,, 1,, 1,,:.5 1,,:.5 1,, 1,,:.25 1,,:.25 1,,:.25 1,,:.25 1,,:2',
        },
      ],
      { tempo: 168, base: BASE / 1.5, beats: 9 },
    );
  }),
  lose: made(3, 0.6, 0.55, (track) => {
    play(
      track,
      [
        { voice: fiddle, volume: 0.6, notes: "3' 2':.5 1':.5 6:1.5 5:.5 3:2" },
        { voice: zither, volume: 0.6, notes: '6,:2 3,:2 6,,:2' },
        { voice: drum, volume: 0.6, notes: '1,,:4 1,,:2' },
      ],
      { tempo: 136, base: BASE / 2, beats: 6 },
    );
  }),
  /** Somebody falls. */
  die: made(0.7, 0.3, 0.6, (track) => {
    whoosh(track, 0, 0.35, 1400, 180, 0.8);
    drum(track, 0.2, 62, 0.5, 1);
    drum(track, 0.31, 74, 0.3, 0.5);
  }),
  /** Blows of those who fight hand to hand, and of all others. */
  atk__daobing: made(0.45, 0.15, 0.5, (track) => {
    whoosh(track, 0, 0.2, 900, 4200, 1);
    // Blade and drum start together at 0.13, so they are heard as one blow.
    blade(track, 0.13, 2350, 0.3, 0.5);
    drum(track, 0.13, 150, 0.2, 0.4);
  }),
  atk_fashubing: made(0.6, 0.35, 0.5, (track) => {
    whoosh(track, 0, 0.34, 500, 3000, 0.7);
    [1, 1.26, 1.5, 2].forEach((ratio, i) => {
      glass(track, 0.08 + i * 0.035, 1046 * ratio, 0.45, 0.35);
    });
  }),
  /** A card flies onto the table, and one is turned. */
  fapai: made(0.3, 0.1, 0.3, (track) => {
    whoosh(track, 0, 0.16, 1200, 3800, 0.8);
    clapper(track, 0.14, 900, 0.1, 0.5);
  }),
  fanpai: made(0.5, 0.3, 0.4, (track) => {
    whoosh(track, 0, 0.12, 2200, 4200, 0.6);
    clapper(track, 0.1, 1300, 0.1, 0.5);
    glass(track, 0.12, 1568, 0.35, 0.3);
  }),
  /** Two heavy leaves of a door. */
  kaimen: made(1.3, 0.5, 0.6, (track) => {
    drum(track, 0.08, 70, 0.4, 0.7);
    drum(track, 0.2, 64, 0.4, 0.9);
    whoosh(track, 0.3, 0.8, 120, 700, 1);
  }),
  /** Somebody great appears. */
  denglin: made(2.2, 0.6, 0.68, (track) => {
    drum(track, 0, 48, 0.9, 1.2);
    blade(track, 0.01, 392, 1.8, 0.5);
    [1, 1.25, 1.5, 2, 3].forEach((ratio, i) => {
      glass(track, 0.03 + i * 0.05, 784 * ratio, 1.6, 0.4 - i * 0.05);
    });
    whoosh(track, 0, 0.5, 3800, 300, 0.5);
  }),
};
