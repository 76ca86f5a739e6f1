/*
 * Lists which values each trait of a person may take, apart from the palette's colours. `man` and
 * `woman` begin with the same defaults and let the caller's lists replace them.
 */
import type { PersonLook } from './look';

/** What such people may look like: choices for each trait. */
export type Archetype = { [trait in Exclude<keyof PersonLook, PaletteTrait>]: readonly PersonLook[trait][] };
/**
 * Traits named here need no list of choices. A new trait of `PersonLook` that is missing here must
 * get a default in `person`.
 */
export type PaletteTrait = 'main' | 'second' | 'trim' | 'metal' | 'cape' | 'blade' | 'glow';
type Traits = Partial<Archetype>;

export const FAIR = ['#ffe0c2', '#ffd9b0', '#f8cfa4'];
export const TAN = ['#f3c79a', '#e9b98c', '#d9a074'];
export const DARK = ['#b97e56', '#9a6444'];
export const NATURAL = ['#2d1d16', '#3a2a22', '#4a2c1c', '#24242c', '#6b3d20'];
export const BRIGHT = ['#6a3f8a', '#c8433a', '#d9a441', '#3a6f9a', '#e88aa0', '#2f7f6a', '#e8e0f0', '#f0862e'];
export const SILVER = ['#f0ece4', '#cfd2dc', '#b9b4b0'];

const person: Archetype = {
  build: ['normal'],
  skin: [...FAIR, ...TAN],
  hair: NATURAL,
  iris: ['#8a4a20', '#3a6ab0', '#3f8a4a', '#7a3ab0', '#c0561a'],
  eyes: ['round'],
  mouth: ['smile'],
  mark: ['none'],
  fringe: ['swept'],
  mane: ['short'],
  beard: ['none'],
  hat: ['none'],
  trunk: ['tunic'],
  sleeve: ['plain'],
  shoulder: ['none'],
  leg: ['boots'],
  back: ['none'],
  weapon: ['sword'],
  offhand: ['none'],
};

export const man = (traits: Traits): Archetype => ({ ...person, ...traits });
/**
 * `traits` comes last and replaces whole lists: `hair: SILVER` leaves nothing of `NATURAL` or
 * `BRIGHT`.
 */
export const woman = (traits: Traits): Archetype => ({
  ...person,
  build: ['slim'],
  skin: FAIR,
  hair: [...NATURAL, ...BRIGHT],
  eyes: ['lashes'],
  mouth: ['smile', 'lips'],
  fringe: ['parted', 'side', 'straight', 'swept'],
  mane: ['long'],
  leg: ['shoes'],
  ...traits,
});
