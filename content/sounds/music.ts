/*
 * Composes the two looping pieces, one for the town and one for battle. Each writes its parts as
 * scores, has `play` lay them onto a track through `wrap`, and then adds room and loudness. The
 * loop is seamless only if every part fits the length of the piece: a repeated figure must divide
 * `beats` evenly, and the other parts fill up with rests.
 */
import { play } from './score';
import { bell, clapper, drum, fiddle, finish, flute, horn, RATE, room, silence, zither } from './synth';

/** Length of a piece that starts again without a break. */
const lasting = (beats: number, tempo: number): Float32Array => silence((beats * 60) / tempo);

/** Notes that ring past the end belong to the beginning of the next round. */
function wrap(make: (track: Float32Array) => void, length: number): Float32Array {
  // Three extra seconds catch the notes that ring on past the end. The piece itself must be at
  // least as long, or part of this tail would be folded beyond the cut and lost.
  const long = new Float32Array(length + RATE * 3);
  make(long);
  // Adds instead of overwriting, as the opening notes already stand there.
  for (let i = length; i < long.length; i++) long[i - length] += long[i];
  return long.subarray(0, length);
}

/** A walk through the town in the morning. */
export function town(): Float32Array {
  // 64 beats at tempo 84 last 64 * 60 / 84 = 45.7 seconds. The flute plays `song` for the first 32
  // beats and the fiddle `answer` for the other 32.
  const [tempo, beats] = [84, 64];
  const song = `
    5:2 6 1' | 2':1.5 1':.5 6:2 | 5 6:.5 5:.5 3 2 | 3:3 - |
    5:2 6 1' | 3':1.5 2':.5 1' 6 | 1' 6:.5 5:.5 3 5 | 2:3 - |`;
  const answer = `
    3':1.5 5':.5 3' 2' | 1' 2' 6:2 | 2':1.5 3':.5 2' 1' | 6 1' 5:2 |
    6 5 3 5 | 6:1.5 1':.5 2':2 | 3' 2':.5 1':.5 6 5 | 1':3 - |`;
  // Eight bars of four beats, so the figure goes round exactly twice.
  const harp = `
    1:.5 5:.5 1':.5 3':.5 5':.5 3':.5 1':.5 5:.5 | 6,:.5 3:.5 6:.5 1':.5 3':.5 1':.5 6:.5 3:.5 |
    5,:.5 2:.5 5:.5 1':.5 2':.5 1':.5 5:.5 2:.5 | 1:.5 5:.5 1':.5 2':.5 3':.5 2':.5 1':.5 5:.5 |
    1:.5 5:.5 1':.5 3':.5 5':.5 3':.5 1':.5 5:.5 | 6,:.5 3:.5 6:.5 1':.5 3':.5 1':.5 6:.5 3:.5 |
    2:.5 6:.5 1':.5 2':.5 6':.5 2':.5 1':.5 6:.5 | 5,:.5 2:.5 5:.5 6:.5 2':.25 3':.25 5':.25 6':.25 1'':.5 5':.5 |`;
  // The inner `track` is the longer one made by `wrap`. `lasting` is called only for its length in
  // samples.
  const track = wrap(
    (track) =>
      play(
        track,
        [
          { voice: flute, volume: 0.34, notes: `${song}-:32` },
          { voice: fiddle, volume: 0.3, notes: `-:32 ${answer}` },
          { voice: zither, volume: 0.4, notes: harp, repeat: true },
          { voice: zither, volume: 0.5, notes: '1,:2 5,:2 6,,:2 3,:2 5,,:2 2,:2 1,:2 5,:2', repeat: true },
          { voice: bell(2.1, 3), volume: 0.07, notes: `-:30 5'' 1''' -:30 3'' 5''`, repeat: true },
          { voice: clapper, volume: 0.07, notes: `- 1'' - 1'' - 1'' - 1'':.5 1'':.5`, repeat: true },
        ],
        { tempo, base: 293.66, beats },
      ),
    lasting(beats, tempo).length,
  );
  // The room comes after the wrapping, so its echo works on the finished loop. Both pieces pass
  // `true` here, which the short effects don't.
  return finish(room(track, 0.5, true), 0.62);
}

/** Two armies meet. */
export function battle(): Float32Array {
  // Three parts of 32 beats: horn alone with `charge`, fiddle alone with `clash`, then both
  // together.
  const [tempo, beats] = [138, 96];
  const charge = `
    6:1.5 6:.5 1' 6 | 5 3 5:2 | 6:1.5 6:.5 1' 2' | 3':3 - |
    3':1.5 2':.5 1' 2' | 1' 6 5 3 | 5 6:.5 5:.5 3 2 | 6,:3 - |`;
  const clash = `
    3':.5 3':.5 2' 1' 2' | 3':2 6':2 | 5':.5 5':.5 3' 2' 3' | 1':2 6:2 |
    2':.5 2':.5 1' 6 1' | 2':2 3':2 | 5' 3' 2' 1' | 6:3 - |`;
  // 16 beats, so it is heard six times. The low strings below also take 16, the drums 8 and 4 and
  // the clapper 1, which all divide 96.
  const run = `
    6,:.5 6:.25 6:.25 3:.5 6:.5 6,:.5 6:.25 6:.25 1':.5 6:.5 | 6,:.5 6:.25 6:.25 3:.5 6:.5 5:.5 3:.25 5:.25 6:.5 3:.5 |
    1:.5 1':.25 1':.25 5:.5 1':.5 1:.5 1':.25 1':.25 2':.5 1':.5 | 5,:.5 5:.25 5:.25 2:.5 5:.5 5,:.5 5:.25 6:.25 1':.5 2':.5 |`;
  const track = wrap(
    (track) =>
      play(
        track,
        [
          { voice: horn, volume: 0.3, notes: `${charge} -:32 ${charge}` },
          { voice: fiddle, volume: 0.36, notes: `-:32 ${clash} ${clash}` },
          { voice: zither, volume: 0.42, notes: run, repeat: true },
          {
            voice: zither,
            volume: 0.55,
            notes: '6,,:1.5 6,,:.5 6,, 3, | 6,,:1.5 6,,:.5 5,, 3, | 1,:1.5 1,:.5 1, 5,, | 5,,:1.5 5,,:.5 5,, 2,',
            repeat: true,
          },
          { voice: drum, volume: 0.75, notes: '1,,:1.5 1,,:.5 1,,:2 | 1,,:1.5 1,,:.5 1,, 1,,:.5 1,,:.5', repeat: true },
          { voice: drum, volume: 0.3, notes: '- 6, - 6,:.5 6,:.25 6,:.25', repeat: true },
          { voice: clapper, volume: 0.12, notes: `-:.5 3'':.5`, repeat: true },
        ],
        { tempo, base: 261.63, beats },
      ),
    lasting(beats, tempo).length,
  );
  return finish(room(track, 0.32, true), 0.68);
}
