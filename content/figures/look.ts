/*
 * Gathers the choices that make up one person. The names of the parts come from the keys of the
 * drawing tables, so a key added there can be chosen here at once. The imports are of types only,
 * so nothing is loaded at run time.
 */
import type { backs } from './backs';
import type { legs, shoulders, sleeves, trunks } from './clothes';
import type { Eyes, marks, mouths } from './face';
import type { beards, fringes, manes } from './hair';
import type { hats } from './hats';
import type { offhands, weapons } from './weapons';

/** What a person looks like. Colours are "#rrggbb". */
export interface PersonLook {
  build: Build;
  /**
   * The compiler takes any string as a colour. Only the part names are checked.
   */
  skin: string;
  hair: string;
  iris: string;
  eyes: Eyes;
  mouth: keyof typeof mouths;
  mark: keyof typeof marks;
  fringe: keyof typeof fringes;
  mane: keyof typeof manes;
  beard: keyof typeof beards;
  hat: keyof typeof hats;
  trunk: keyof typeof trunks;
  sleeve: keyof typeof sleeves;
  shoulder: keyof typeof shoulders;
  leg: keyof typeof legs;
  back: keyof typeof backs;
  weapon: keyof typeof weapons;
  offhand: keyof typeof offhands;
  main: string;
  second: string;
  trim: string;
  metal: string;
  cape: string;
  /** Colour of the weapon, and of the light that it strikes. */
  blade: string;
  glow: string;
}

export type Build = 'slim' | 'normal' | 'broad' | 'child' | 'elder' | 'giant';
