/*
 * Turns the look of a person into the two things that make a figure out of a shared rig: changes
 * to its bones and animations, and SVG pictures for its slots. Each trait of the look is a key
 * into a table of drawings, and the drawings that share a bone are joined into one picture. The
 * keys of the pictures must match the names that the rig's slots ask for, since posed.ts draws
 * nothing for a slot without a picture.
 */
import type { BoneData, SkeletonData } from '../../src/engine/clipData';
import { backs } from './backs';
import { legs, shoulders, sleeves, trunks } from './clothes';
import { face, openEyes, shutEyes } from './face';
import { beards, fringes, manes } from './hair';
import { hats } from './hats';
import { shot, spell } from './hero';
import type { Build, PersonLook } from './look';
import { at, light } from './paint';
import { offhands, weapons } from './weapons';

/**
 * Changes to bones of the rig, found by name; an empty list leaves the rig as it is. The head's
 * scale works against those of the body and torso, so that faces keep their proportions: for
 * `broad`, 1.14 × 0.86 is about 0.98 in width.
 */
const builds: Record<Build, BoneData[]> = {
  normal: [],
  slim: [
    { name: 'torso', scaleX: 0.92 },
    { name: 'head', scaleX: 1.07 },
  ],
  broad: [
    { name: 'torso', scaleX: 1.14, scaleY: 1.03 },
    { name: 'head', scaleX: 0.86, scaleY: 0.95 },
  ],
  child: [
    { name: 'body', scaleX: 0.82, scaleY: 0.82 },
    { name: 'head', scaleX: 1.14, scaleY: 1.14 },
  ],
  elder: [
    { name: 'body', scaleX: 0.92, scaleY: 0.92 },
    { name: 'torso', angle: 5 },
    { name: 'head', angle: -5 },
  ],
  giant: [
    { name: 'body', scaleX: 1.24, scaleY: 1.24 },
    { name: 'torso', scaleX: 1.16 },
    { name: 'head', scaleX: 0.74, scaleY: 0.84 },
  ],
};

/**
 * Weapons in neither of these two sets add no attack of their own, so the rig's animations stay
 * untouched.
 */
const SHOOTING = new Set(['bow']);
/**
 * Includes 'none': a person without a weapon attacks with a spell.
 */
const CASTING = new Set(['staff', 'wand', 'crook', 'rings', 'fan', 'book', 'brush', 'lute', 'lantern', 'none']);

/** What a person adds to the shared rig. */
export function personSkeleton({ build, weapon }: PersonLook): Pick<SkeletonData, 'bones' | 'animations'> {
  const gongji = SHOOTING.has(weapon) ? shot : CASTING.has(weapon) ? spell : undefined;
  // Without a special attack `animations` is undefined, not an object with an undefined `gongji`,
  // which would hide an entry of the rig when the two are spread together.
  return { bones: builds[build], animations: gongji && { gongji } };
}

/** The pictures of a person, each around the place where its bone holds it. */
export function personPictures(look: PersonLook): Record<string, string> {
  const { glow, hair, blade, trim } = look;
  // Only a long beard gives the brows the colour of the hair; otherwise they are dark brown.
  const eyes = { eyes: look.eyes, iris: look.iris, brow: look.beard === 'long' ? hair : '#3a2418' };
  // In a joined string the later drawing covers the earlier one: beard over face, hat over fringe,
  // shoulder over sleeve. Head, both pairs of eyes and fringe are moved by the same -48; change
  // them together, or the eyes leave the face.
  return {
    back: backs[look.back](look),
    mane: manes[look.mane](hair),
    leg: legs[look.leg](look),
    trunk: at(trunks[look.trunk](look), 0, -56),
    arm: sleeves[look.sleeve](look) + shoulders[look.shoulder](look),
    offhand: offhands[look.offhand](look.main, trim),
    head: at(face(look.skin, look.mouth, look.mark) + beards[look.beard](hair), 0, -48),
    eyes: at(openEyes(eyes), 0, -48),
    shut: at(shutEyes(eyes), 0, -48),
    fringe: at(fringes[look.fringe](hair) + hats[look.hat](look.main, trim), 0, -48),
    weapon: weapons[look.weapon](blade, trim),
    ...lights(glow),
  };
}

/** Shadow and lights that every figure has. */
export const lights = (glow: string): Record<string, string> => ({
  shadow: `<ellipse rx="56" ry="12" fill="#000" opacity=".26"/>`,
  // Half as large as its bone shows it: nobody sees the edges of a blow.
  slash:
    `<path d="M-17 -76 A78 78 0 0 1 68 38 A103 103 0 0 0 -17 -76z" fill="${glow}" opacity=".7"/>` +
    `<path d="M5 -75 A76 76 0 0 1 68 34 A98 98 0 0 0 5 -75z" fill="${light(glow, 0.85)}"/>`,
  glow: `<radialGradient id="glow"><stop stop-color="#fff"/><stop offset=".3" stop-color="${light(glow, 0.3)}" stop-opacity=".9"/><stop offset="1" stop-color="${glow}" stop-opacity="0"/></radialGradient><circle r="34" fill="url(#glow)"/>`,
});
