/*
 * Builds the sounds of fighting from rushes of air, sweeps, crackle and instruments. Each entry
 * gives `made` its settings and a recipe, and the recipe works on the bench it is handed: air
 * sounds write to `track`, while `hit` and `row` place instruments. The layers are tied together
 * only by their start times in seconds, so moving a blow means moving every layer that belongs to
 * it. Some keys are also looked up by content/sounds/effects/pack.ts, which picks a hero's common
 * attack by name.
 */
import { crackle, rush, sweep } from '../air';
import { bass } from '../plucked';
import { bigDrum, block, smallDrum, struck } from '../struck';
import { A, B, D, E, made } from './made';

/**
 * `atk__daobing` and `spear` share this blade, and `atk_fashubing` and `ice` share the glass
 * below, so a change to either is heard in two sounds.
 */
const blade = struck(0.2, [1, 1, 0.45], [1.71, 0.7, 0.4], [4.6, 0.35, 0.3], [5.9, 0.25, 0.22]);
const glass = struck(0.1, [1, 1, 0.7], [2.32, 0.5, 0.4], [4.25, 0.3, 0.25]);

/** Sounds of attacks, spells and falls. */
export const fight = {
  /** Common attacks: of close fighters, and of spells without a sound of their own. */
  atk__daobing: made(0.6, 0.15, -16, ({ track, hit }) => {
    // In the triples of every `rush` here the first number rises and the last triple ends in 0.
    // The middle one peaks at 0.09, just before the blade lands at 0.1.
    rush(track, 1.5, [0, 500, 0.02], [0.09, 2300, 0.8], [0.17, 900, 0]);
    hit(blade, 0.1, 1180, 0.45);
    sweep(track, 0.1, 0.12, 230, 90, 0.8);
  }),
  atk_fashubing: made(0.85, 0.35, -16, ({ track, row }) => {
    rush(track, 2, [0, 350, 0.05], [0.16, 1900, 0.5], [0.36, 500, 0]);
    row(glass, 0.1, 0.04, [D * 2, A * 2, D * 4], 0.4);
    sweep(track, 0.14, 0.3, 320, 110, 0.6);
  }),
  spear: made(0.65, 0.15, -16, ({ track, hit }) => {
    rush(track, 1.3, [0, 300, 0.05], [0.13, 1500, 0.8], [0.17, 700, 0]);
    hit(block, 0.14, 360, 1);
    hit(smallDrum, 0.14, 130, 0.8);
    hit(blade, 0.14, 900, 0.2);
  }),
  /** An arrow: the string, the flight and the hit. */
  arrow: made(0.65, 0.15, -17, ({ track, hit }) => {
    hit(bass, 0, 196, 1.3, 0.02);
    rush(track, 5, [0.02, 1900, 0.3], [0.2, 1200, 0.22], [0.24, 1000, 0]);
    // The wood and the sweep below start together at 0.235, as the flight ends at 0.24.
    hit(block, 0.235, 300, 1.2);
    sweep(track, 0.235, 0.13, 190, 90, 0.9);
  }),
  fire: made(1.3, 0.25, -16, ({ track }) => {
    rush(track, 0.7, [0, 150, 0.1], [0.16, 800, 1], [0.45, 450, 0.6], [1.2, 180, 0]);
    rush(track, 1.2, [0, 900, 0], [0.13, 2000, 0.25], [0.6, 1000, 0]);
    crackle(track, 0.12, 0.9, [500, 2200], 46, 0.7);
  }),
  ice: made(1.2, 0.45, -16.5, ({ track, row }) => {
    rush(track, 2, [0, 2300, 0.25], [0.16, 1300, 0.1], [0.3, 900, 0]);
    crackle(track, 0.08, 0.45, [1100, 2400], 30, 0.6);
    // B, A and the last D lie 1.5, 1.5 and 2.5 percent above exact octaves, unlike the pure
    // multiples in `atk_fashubing`.
    row(glass, 0.1, 0.055, [E * 4, B * 2.03, A * 4.06, D * 4.1], 0.55);
  }),
  thunder: made(1.9, 0.4, -16.5, ({ track, hit }) => {
    crackle(track, 0, 0.1, [300, 2300], 40, 0.7);
    rush(track, 0.6, [0, 1500, 1.4], [0.06, 800, 1], [0.2, 220, 0.9], [0.6, 120, 0.8], [1.8, 75, 0]);
    hit(bigDrum, 0.02, 55, 1.2);
    // A second, lower and softer stroke keeps the thunder rolling after the first.
    hit(bigDrum, 0.33, 48, 0.7);
  }),
  wind: made(1.3, 0.3, -16.5, ({ track }) => {
    rush(track, 4, [0, 380, 0], [0.3, 1250, 0.5], [0.62, 700, 0.4], [0.85, 1050, 0.35], [1.25, 350, 0]);
    rush(track, 0.8, [0, 300, 0], [0.35, 900, 0.35], [1.25, 260, 0]);
  }),
  die: made(1, 0.3, -16.5, ({ track, hit }) => {
    sweep(track, 0, 0.34, 420, 130, 0.7);
    rush(track, 1, [0, 1200, 0.3], [0.22, 500, 0.25], [0.3, 250, 0]);
    // Both drums mark the fall at 0.26; the lighter stroke at 0.37 follows like a bounce.
    hit(bigDrum, 0.26, 73, 0.6);
    hit(smallDrum, 0.26, 170, 0.8);
    hit(smallDrum, 0.37, 130, 0.5);
  }),
};
