/*
 * Builds the sounds of rewards, growth and the end of a battle. Recipes mix short scores, played
 * by `play` at a given tempo, with single strokes by `hit`, whose starts are in seconds. A stroke
 * that should meet a note is therefore placed at beats * 60 / tempo, and has to move whenever the
 * tempo or the notes before it change.
 */
import { sweep } from '../air';
import { bass, zither } from '../plucked';
import { higher } from '../score';
import { bell, bigDrum, block, chime, cymbals, smallGong, struck } from '../struck';
import { fiddle, flute, horns, reed } from '../sung';
import { A, type Bench, D, E, made } from './made';

/** The ring of a coin. Its tones avoid the pitches that hurt the ear. */
const coin = struck(0.1, [1, 1, 0.35], [2.9, 0.5, 0.25], [3.4, 0.3, 0.16]);
const steel = struck(0.3, [1, 1, 0.5], [1.58, 0.6, 0.4], [2.24, 0.4, 0.3], [5.1, 0.25, 0.2], [6.7, 0.15, 0.15]);

/**
 * Scatters coins at slightly uneven distances: from 0.02, four of them start at 0.02, 0.09, 0.16
 * and 0.194. The five pitches come round again after the fifth coin. Each coin is 0.07 softer, so
 * keep `count` at 13 or below: a fourteenth would get a volume below zero.
 */
const purse = ({ hit }: Bench, start: number, count: number) => {
  for (let k = 0; k < count; k++)
    hit(coin, start + 0.058 * k + 0.012 * (k % 3), [1760, 2093, 1865, 2217, 1976][k % 5], 0.9 - 0.07 * k);
};

/** Sounds of rewards and of growing heroes. Many use the game's call, 5 6 1' 2'. */
export const gains = {
  /** Rewards arrive. */
  drop: made(1.1, 0.3, -16, (bench) => {
    purse(bench, 0.02, 4);
    bench.play(zither, "5:.5 6:.5 1':.5 2':2", 300, 1.1);
    bench.hit(chime, 0.32, E * 4, 0.5);
  }),
  lv: made(1.9, 0.45, -15.5, ({ hit, play }) => {
    play(zither, "5:.5 6:.5 1':.5 2':.5 3':.5 5':.5 1'':3", 300, 1.2);
    play(flute, "-:3 5':3.5", 300, 0.16);
    // Six half beats at tempo 300 take 0.6 seconds, so bell and drum fall on the long 1'' of the
    // zither.
    hit(bell, 0.6, D * 2, 0.5);
    hit(bigDrum, 0.6, 73, 0.5);
    hit(chime, 0.68, A * 4, 0.3);
  }),
  /** A hammer on the anvil. */
  strength: made(0.95, 0.3, -16.5, ({ track, hit }) => {
    sweep(track, 0, 0.2, 190, 80, 1.1);
    hit(steel, 0, 880, 1);
    hit(steel, 0.2, 880, 0.3);
  }),
  /** A gem clicks into its socket and lights up. */
  stone: made(1.1, 0.4, -16.5, ({ hit, row }) => {
    hit(block, 0, 900, 0.8);
    row(chime, 0.06, 0.06, [D * 2, A * 2, D * 4], 0.7);
  }),
  win: made(4.2, 0.45, -15, ({ hit, play }) => {
    // Three bars of four beats. The other parts keep the same bars, and the flute doubles this
    // tune through `higher`.
    const fanfare = "5,:.75 5,:.25 6, 1:2 | 2:.75 3:.25 2 5:2 | 1':4";
    play(reed, fanfare, 208, 0.5);
    play(flute, higher(fanfare), 208, 0.35);
    play(horns, '3,:.75 3,:.25 3, 5,:2 | 6,:.75 1:.25 6, 2:2 | 3+5:4', 208, 0.8);
    play(zither, "-:7 1:.125 2:.125 3:.125 5:.125 6:.125 1':.125 2':.125 3':.125 | 5':.25 6':.25 1'':3", 208, 1);
    play(bass, '1,:4 | 5,,:2 5,, 5,, | 1,:4', 208, 0.8);
    play(bigDrum, '1,, 1,,:.5 1,,:.5 1,,:2 | 1,, 1,,:.5 1,,:.5 1,,:.5 1,,:.5 1,,:.5 1,,:.5 | 1,,:4', 208, 0.5);
    // Beat 8 opens the last bar, at 8 * 60 / 208 = 2.31 seconds. The tempo is written out here, so
    // change it together with the 208 above.
    hit(cymbals, (8 * 60) / 208, 1, 0.6, 1.6);
    hit(smallGong, (8 * 60) / 208, A, 0.6);
  }),
  lose: made(4.1, 0.7, -16.5, ({ hit, play }) => {
    play(fiddle, "/3':1.5 2':.5 1' 6 | 5:.5 6:.5 3:3", 132, 0.5);
    play(zither, '6,:2 4,:2 | 3,:1 6,,+3,:3', 132, 1);
    hit(bigDrum, 0, 62, 0.5);
    // Beat 5 at tempo 132 is 5 * 60 / 132 = 2.27 seconds, where the last long notes of fiddle and
    // zither begin.
    hit(bigDrum, 2.27, 58, 0.7);
  }),
};
