/*
 * Turns an entry of kind, palette and own values into a figure: rig, skeleton changes, drawings
 * and size. Kinds found in `archetypes` become people, whose traits are picked by dice that take
 * the name; others become sprites or beasts.
 */
import type { SkeletonData } from '../../src/engine/clipData';
import { archetypes } from './archetypes';
import { type BeastLook, beastPictures, beastRig } from './beast';
import { heroRig } from './hero';
import type { PersonLook } from './look';
import { dice, light } from './paint';
import { palettes } from './palettes';
import { lights, personPictures, personSkeleton } from './person';
import { type SpriteLook, spritePictures, spriteRig, sprites } from './sprite';

export type People = keyof typeof archetypes;
type Own = Partial<PersonLook> & {
  /** 1 is a hero's height. */
  size?: number;
  /** Of an animal: looks friendly. */
  tame?: boolean;
};
export type FigureEntry =
  [People, keyof typeof palettes, Own?] | [BeastLook['beast'] | SpriteLook['sprite'], keyof typeof palettes, Own?];

/** Units of the stage for one unit of the drawings, where figures fight. */
export const SMALL = 0.55;

export interface Figure {
  /** Resource key of the rig. */
  rig: string;
  /**
   * Stays empty for sprites and beasts.
   */
  skeleton: Pick<SkeletonData, 'bones' | 'animations'>;
  /** Drawings by name, each around the place where its bone holds it. */
  pictures: Record<string, string>;
  size: number;
}

/**
 * The keys have to match the `rig` values that `figure` returns.
 */
export const rigs: Record<string, SkeletonData> = {
  rig_hero_json: heroRig,
  rig_beast_json: beastRig,
  rig_sprite_json: spriteRig,
};

export function figure(name: string, [who, palette, own = {}]: FigureEntry): Figure {
  // Own values come last and so replace colours of the palette.
  const colors = { ...palettes[palette], ...own };
  const { size = 1 } = own;
  if (who in archetypes) {
    const look = personLook(name, who as People, colors);
    return { rig: 'rig_hero_json', skeleton: personSkeleton(look), pictures: personPictures(look), size };
  }
  const animal = { ...colors, second: light(colors.second, 0.75) };
  const pictures =
    who in sprites
      ? spritePictures({ ...animal, sprite: who as SpriteLook['sprite'] })
      : beastPictures({ ...animal, beast: who as BeastLook['beast'] });
  const rig = who in sprites ? 'rig_sprite_json' : 'rig_beast_json';
  return { rig, skeleton: {}, pictures: { ...pictures, ...lights(colors.glow) }, size };
}

function personLook(name: string, who: People, given: Partial<PersonLook>): PersonLook {
  const roll = dice(name);
  // Each trait takes one roll, even if `given` replaces it later, so fixing one trait leaves the
  // others as they were. With four choices, a roll of 0.6 picks index 2. Adding a trait in the
  // middle shifts the rolls of those after it.
  const picked = Object.entries(archetypes[who]).map(([trait, choices]) => [
    trait,
    choices[Math.floor(roll() * choices.length)],
  ]);
  return { ...Object.fromEntries(picked), ...given } as PersonLook;
}
