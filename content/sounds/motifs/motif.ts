/*
 * Composes a hero's motif from an opening and an ending picked by the hero's id. The job chooses
 * the instrument, and high quality adds a gong and a longer track.
 */
import { Jobs } from '../../../src/player/hero/rules';
import { dice } from '../../art/brush/dice';
import { made } from '../effects/made';
import { zither } from '../plucked';
import type { Instrument } from '../sound';
import { bigDrum, gong } from '../struck';
import { fiddle, flute, horns, reed } from '../sung';

// Heroes have no voice but a motif: a few notes, which play when the player meets or calls the hero.

const instruments: Record<number, Instrument> = {
  [Jobs.fighter]: reed,
  [Jobs.magician]: zither,
  [Jobs.healer]: flute,
  [Jobs.guard]: horns,
  [Jobs.archer]: fiddle,
};
const RARE = 6;

const openings = ['1 3 5', '5 6 1', '6 5 3', '3 5 6', '1 5 3', '2 3 5', '5 3 1', '6 1 2'];
const endings = ["6:.5 5:.5 1':2", "3':.5 2':.5 1':2", "5:.5 6:.5 3':2", "1':.5 6:.5 5:2", "2':.5 3':.5 5':2"];
const rhythms = [':.5', ':.75', ':.5'];

export function motif(id: number, job: number, quality: number): Float32Array {
  const roll = dice(`voice of ${id}`);
  const any = <T>(list: T[]): T => list[Math.floor(roll() * list.length)];
  // The opening is rolled before the ending, and changing that order gives heroes other motifs.
  // `rhythms` has three lengths, so an opening needs exactly three steps: "1 3 5" becomes "1:.5
  // 3:.75 5:.5".
  const opening = any(openings)
    .split(' ')
    .map((step, k) => step + rhythms[k]);
  const isRare = quality >= RARE;
  return made(isRare ? 2.4 : 1.9, 0.4, -16.5, ({ hit, play }) => {
    play(instruments[job], [...opening, any(endings)].join(' '), 200);
    if (job === Jobs.fighter || job === Jobs.guard) hit(bigDrum, 0, 82, 0.3);
    if (isRare) {
      // The last long note starts after 1.75 + 1 beats, at 2.75 * 60 / 200 = 0.825 seconds, and
      // the gong meets it.
      hit(gong, 0.82, 146.83, 0.2);
      hit(bigDrum, 0.82, 73, 0.4);
    }
  })();
}
