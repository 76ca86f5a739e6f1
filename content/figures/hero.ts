/*
 * Describes an upright figure as plain data: a tree of bones, the slots that hang pictures on
 * them, and named animations whose text keys `motion` parses. Two further attacks stand ready to
 * replace "gongji" on the same bones. All three attacks place keys at `HIT`, now 150, between
 * fixed times. It has to stay above 110 and below 190, or the keys of "gongji" and `shot` fall out
 * of order. Loops (`times` 0) must end on the values they start with, while those that play once
 * name "daiji" as `next`, except "siwang", which holds its end.
 */
import type { AnimationData, SkeletonData, SlotData } from '../../src/engine/clipData';
import { blink, eyesShut, fadeAway, HIT, motion } from './motions';

/**
 * Listed from back to front: the mane comes before the head, the fringe after it. Both legs share
 * one picture, as do both arms, so a look supplies one drawing for each pair. The name "eyes"
 * matters, since `blink`, `eyesShut` and `fadeAway` swap pictures on the slot so named. "slash"
 * and "glow" start at alpha 0 and appear only where an attack or "shifa" raises it. `fadeAway`
 * reads this same list and skips those with alpha 0. Without that mark, "siwang" would give them
 * its fade, which begins at 1, and they would flash up in death.
 */
const slots: SlotData[] = [
  { name: 'shadow', bone: 'root', picture: 'shadow' },
  { name: 'back', bone: 'back', picture: 'back' },
  { name: 'mane', bone: 'mane', picture: 'mane' },
  { name: 'legL', bone: 'legL', picture: 'leg' },
  { name: 'legR', bone: 'legR', picture: 'leg' },
  { name: 'trunk', bone: 'torso', picture: 'trunk' },
  { name: 'armL', bone: 'armL', picture: 'arm' },
  { name: 'offhand', bone: 'offhand', picture: 'offhand' },
  { name: 'head', bone: 'head', picture: 'head' },
  { name: 'eyes', bone: 'head', picture: 'eyes' },
  { name: 'fringe', bone: 'head', picture: 'fringe' },
  { name: 'weapon', bone: 'weapon', picture: 'weapon' },
  { name: 'armR', bone: 'armR', picture: 'arm' },
  { name: 'slash', bone: 'slash', picture: 'slash', alpha: 0 },
  { name: 'glow', bone: 'glow', picture: 'glow', alpha: 0, blend: 'add' },
];

/** Two legs, two arms: the rig of all who walk upright. Units are those of the drawings; feet at 0, hair at about -260. */
export const heroRig: SkeletonData = {
  name: 'hero',
  bones: [
    { name: 'root' },
    { name: 'body', parent: 'root' },
    { name: 'legL', parent: 'body', x: -18, y: -52 },
    { name: 'legR', parent: 'body', x: 20, y: -52 },
    { name: 'torso', parent: 'body', y: -62 },
    { name: 'back', parent: 'torso', y: -58 },
    { name: 'armL', parent: 'torso', x: -40, y: -48, angle: 20 },
    { name: 'offhand', parent: 'armL', y: 38, angle: -20 },
    { name: 'armR', parent: 'torso', x: 40, y: -48, angle: -42 },
    { name: 'weapon', parent: 'armR', y: 38, angle: 68 },
    { name: 'head', parent: 'torso', y: -72 },
    { name: 'mane', parent: 'head', y: -48 },
    { name: 'glow', parent: 'body', x: 46, y: -150 },
    { name: 'slash', parent: 'body', x: 30, y: -104, scaleX: 2, scaleY: 2 },
  ],
  slots,
  animations: {
    daiji: motion(
      { duration: 1800, times: 0, fadeIn: 120 },
      {
        torso: { move: '0 0 0, 900 0 2.5, 1800 0 0', scale: '0 1 1, 900 1.02 0.975, 1800 1 1' },
        head: { move: '0 0 0, 220 0 0, 1060 0 2, 1800 0 0', turn: '0 0, 900 1.5, 1800 0' },
        armL: { turn: '0 0, 900 6, 1800 0' },
        armR: { turn: '0 0, 900 -5, 1800 0' },
        weapon: { turn: '0 0, 900 6, 1800 0' },
        back: { turn: '0 0, 500 -2, 1300 4, 1800 0', scale: '0 1 1, 1000 1.04 0.98, 1800 1 1' },
        mane: { turn: '0 0, 600 -1.5, 1400 2, 1800 0' },
      },
      blink(1240),
    ),
    daiji1: motion(
      { duration: 2200, times: 1, fadeIn: 120, next: 'daiji' },
      {
        body: {
          move: '0 0 0, 900 0 0, 1050 0 -16 in, 1200 0 0, 2200 0 0',
          scale: '0 1 1, 850 1.05 0.93, 1050 0.96 1.06, 1200 1.06 0.93, 1350 1 1, 2200 1 1',
        },
        torso: { turn: '0 0, 350 -5, 800 -5, 1100 4, 1800 4, 2200 0' },
        head: { turn: '0 0, 300 -9, 800 -9, 1100 8, 1800 6, 2200 0' },
        armL: { turn: '0 0, 400 10, 900 60, 1200 70, 1800 62, 2200 0' },
        armR: { turn: '0 0, 400 -10, 900 -40, 1200 -70, 1800 -64, 2200 0' },
        weapon: { turn: '0 0, 400 0, 1300 360 out, 1800 366, 2200 360' },
        back: { turn: '0 0, 500 8, 1100 -8, 1500 6, 2200 0' },
        mane: { turn: '0 0, 450 5, 1150 -5, 1500 3, 2200 0' },
      },
      blink(320, 1150),
    ),
    gongji: motion(
      { duration: 620, times: 1, next: 'daiji' },
      {
        body: {
          move: `0 0 0 out, 85 -14 0 in, ${HIT} 40 0 out, 300 42 0, 620 0 0`,
          scale: `0 1 1, 85 0.94 1.05 in, ${HIT} 1.1 0.93 out, 270 1 1`,
        },
        torso: { turn: `0 0 out, 85 -14 in, ${HIT} 15 out, 300 12, 620 0` },
        head: { turn: `0 0 out, 85 -4, ${HIT} -8, 300 2, 620 0` },
        armR: { turn: `0 0 out, 85 -140 in, ${HIT} -38 out, 300 -20, 620 0` },
        weapon: { turn: `0 0 out, 85 60 in, ${HIT} 100 out, 300 112, 620 0` },
        armL: { turn: `0 0, 85 -30, ${HIT} 50 out, 300 44, 620 0` },
        legL: { turn: `0 0, 85 -6 in, ${HIT} 30 out, 300 28, 620 0` },
        legR: { turn: `0 0, 85 8 in, ${HIT} -28 out, 300 -26, 620 0` },
        back: { turn: `0 0, 85 -16, ${HIT} 12 out, 260 30, 420 6, 620 0` },
        mane: { turn: `0 0, 85 -6, ${HIT} 3 out, 250 12, 420 -3, 620 0` },
        slash: {
          turn: `0 -80, 105 -80 out, 240 14 out, 300 22`,
          scale: `0 0.85 0.85, 105 0.85 0.85 out, 300 1.05 1.05`,
        },
      },
      { slash: { alpha: `0 0 step, 110 0.4, ${HIT} 1 in, 300 0` } },
    ),
    shifa: motion(
      { duration: 1000, times: 1, next: 'daiji' },
      {
        body: {
          move: '0 0 0, 90 0 2 out, 300 0 -18, 620 0 -16 in, 760 0 0, 1000 0 0',
          scale: '0 1 1, 90 1.08 0.9, 260 0.95 1.06, 620 1 1, 770 1.07 0.92, 900 1 1',
        },
        torso: { turn: '0 0, 90 6 out, 260 -7, 620 -5, 760 6, 1000 0' },
        head: { turn: '0 0, 90 5 out, 260 -7, 620 -5, 760 3, 1000 0' },
        armR: { turn: '0 0, 90 20 out, 260 -118, 620 -112 in, 760 -50, 1000 0' },
        weapon: { turn: '0 0, 90 0 out, 260 96, 620 100 in, 760 70, 1000 0' },
        armL: { turn: '0 0, 90 -14 out, 260 88, 620 80, 760 20, 1000 0' },
        legL: { turn: '0 0, 260 14, 620 12, 760 0' },
        legR: { turn: '0 0, 260 -8, 620 -10, 760 0' },
        back: { turn: '0 0, 260 -4, 420 8, 620 -6, 1000 0', scale: '0 1 1, 260 1.3 0.92, 620 1.24 0.95, 860 1 1' },
        mane: { scale: '0 1 1, 260 1.12 0.9, 620 1.08 0.94, 860 1 1' },
        glow: { move: '0 14 -90', scale: '0 0.2 0.2 out, 300 1.9 1.9, 400 1.6 1.6, 520 2.1 2.1, 680 0.3 0.3' },
      },
      { glow: { alpha: '0 0, 120 0 out, 300 1, 600 1, 720 0' } },
    ),
    paobu: motion(
      { duration: 440, times: 0, fadeIn: 80 },
      {
        body: {
          move: '0 0 0 out, 110 0 -11 in, 220 0 0 out, 330 0 -11 in, 440 0 0',
          scale: '0 1.04 0.95, 110 0.98 1.03, 220 1.04 0.95, 330 0.98 1.03, 440 1.04 0.95',
        },
        torso: { turn: '0 9, 220 12, 440 9' },
        head: { turn: '0 -6, 110 -8, 220 -6, 330 -8, 440 -6' },
        legL: { turn: '0 36, 220 -38, 440 36', move: '0 0 0, 110 0 0, 330 4 -8, 440 0 0' },
        legR: { turn: '0 -38, 220 36, 440 -38', move: '0 0 0, 110 4 -8, 330 0 0, 440 0 0' },
        armL: { turn: '0 -44, 220 34, 440 -44' },
        armR: { turn: '0 22, 220 -22, 440 22' },
        weapon: { turn: '0 -14, 220 16, 440 -14' },
        back: { turn: '0 24, 110 30, 220 24, 330 30, 440 24' },
        mane: { turn: '0 8, 110 12, 220 8, 330 12, 440 8' },
      },
    ),
    shengli: motion(
      { duration: 1100, times: 0, fadeIn: 100 },
      {
        body: {
          move: '0 0 0, 140 0 0 out, 340 0 -44 in, 540 0 0, 1100 0 0',
          scale: '0 1 1, 140 1.12 0.86, 260 0.93 1.09, 500 0.96 1.05, 580 1.13 0.86, 720 0.98 1.02, 820 1 1, 1100 1 1',
        },
        torso: { turn: '0 0, 340 -4, 700 3, 1100 0' },
        head: { turn: '0 0, 340 -8, 700 5, 1100 0' },
        armR: { turn: '0 -90, 140 -60, 340 -126, 700 -100, 1100 -90' },
        weapon: { turn: '0 60, 140 40, 340 96, 700 66, 1100 60' },
        armL: { turn: '0 90, 140 40, 340 132, 700 100, 1100 90' },
        legL: { turn: '0 0, 140 0, 340 26, 540 0' },
        legR: { turn: '0 0, 140 0, 340 -26, 540 0' },
        back: { turn: '0 0, 340 -6, 600 9, 1100 0', scale: '0 1 1, 340 0.92 1.06, 560 1.3 0.86, 800 1 1' },
        mane: { scale: '0 1 1, 340 0.97 1.04, 560 1.08 0.92, 760 1 1' },
      },
      {
        eyes: {
          picture: [
            [0, 'eyes'],
            [200, 'shut'],
            [640, 'eyes'],
          ],
        },
      },
    ),
    shouji: motion(
      { duration: 380, times: 1, next: 'daiji' },
      {
        body: { move: '0 0 0 out, 70 -20 0 out, 380 0 0', scale: '0 1 1 out, 60 0.9 1.07, 180 1.04 0.96, 380 1 1' },
        torso: { turn: '0 0 out, 70 -16, 380 0' },
        head: { turn: '0 0 out, 90 -14, 220 6, 380 0' },
        armL: { turn: '0 0 out, 80 46, 380 0' },
        armR: { turn: '0 0 out, 80 -30, 380 0' },
        legL: { turn: '0 0 out, 70 -10, 380 0' },
        legR: { turn: '0 0 out, 70 -16, 380 0' },
        back: { turn: '0 0 out, 90 -20, 240 12, 380 0' },
        mane: { turn: '0 0 out, 90 -12, 240 8, 380 0' },
      },
      {
        eyes: {
          picture: [
            [0, 'shut'],
            [300, 'eyes'],
          ],
        },
      },
    ),
    shoushang: motion(
      { duration: 1200, times: 0, fadeIn: 120 },
      {
        body: { scale: '0 1.03 0.95, 600 1.05 0.92, 1200 1.03 0.95' },
        torso: { turn: '0 13, 600 17, 1200 13' },
        head: { turn: '0 9, 600 13, 1200 9', move: '0 2 3, 600 3 7, 1200 2 3' },
        armL: { turn: '0 -34, 600 -40, 1200 -34' },
        armR: { turn: '0 36, 600 40, 1200 36' },
        weapon: { turn: '0 60, 600 62, 1200 60' },
        legL: { turn: '0 8' },
        legR: { turn: '0 -12' },
        back: { turn: '0 -6, 600 -9, 1200 -6' },
        mane: { turn: '0 -6, 600 -9, 1200 -6' },
      },
      eyesShut,
    ),
    siwang: motion(
      { duration: 900, times: 1 },
      {
        body: {
          move: '0 0 0 out, 160 -18 -16 in, 420 30 -34 out, 490 30 -42 in, 560 30 -34',
          turn: '0 0 out, 160 -16 in, 420 -86 out, 500 -80, 580 -86',
          scale: '0 1 1, 420 1 1 out, 480 1.08 0.9, 580 1 1',
        },
        head: { turn: '0 0 out, 160 16, 420 -12, 600 -6' },
        armL: { turn: '0 0 out, 200 70, 480 30' },
        armR: { turn: '0 0 out, 200 -80, 480 -30' },
        legL: { turn: '0 0, 420 14, 520 -6' },
        legR: { turn: '0 0, 420 -24, 540 -8' },
        back: { turn: '0 0, 200 -24, 500 10' },
      },
      fadeAway(slots, '0 1, 620 1, 900 0'),
    ),
    dianji: motion(
      { duration: 700, times: 1, fadeIn: 60, next: 'daiji' },
      {
        body: {
          move: '0 0 0, 110 0 0 out, 260 0 -26 in, 410 0 0',
          scale: '0 1 1 out, 110 1.13 0.84, 240 0.93 1.1, 400 1 1, 470 1.1 0.9, 600 1 1',
        },
        head: { turn: '0 0, 260 9, 440 -5, 700 0' },
        armL: { turn: '0 0, 110 -10 out, 260 96, 340 74, 420 100, 700 0' },
        armR: { turn: '0 0, 110 8 out, 260 -40, 700 0' },
        back: { scale: '0 1 1, 260 0.94 1.05, 430 1.22 0.88, 700 1 1' },
        mane: { scale: '0 1 1, 260 0.97 1.04, 430 1.07 0.93, 700 1 1' },
      },
      {
        eyes: {
          picture: [
            [0, 'eyes'],
            [110, 'shut'],
            [480, 'eyes'],
          ],
        },
      },
    ),
  },
};

/** Takes the place of "gongji" for those who shoot. */
export const shot: AnimationData = motion(
  { duration: 620, times: 1, next: 'daiji' },
  {
    body: { move: `0 0 0, 100 -6 0 in, ${HIT} -14 0 out, 260 -10 0, 620 0 0` },
    torso: { turn: `0 0 out, 100 -6 in, ${HIT} -12 out, 320 -4, 620 0` },
    head: { turn: '0 0 out, 100 4, 320 3, 620 0' },
    armR: { turn: `0 0 out, 90 -48, ${HIT} -48, 320 -44, 620 0` },
    weapon: { turn: `0 0 out, 90 22, ${HIT} 24 out, 190 12, 320 18, 620 0` },
    armL: { turn: `0 0 out, 110 -84 in, ${HIT} -20 out, 260 30, 620 0` },
    legL: { turn: '0 0 out, 100 16, 320 14, 620 0' },
    legR: { turn: '0 0 out, 100 -18, 320 -16, 620 0' },
    back: { turn: `0 0, ${HIT} -8, 300 9, 620 0` },
    mane: { turn: `0 0, ${HIT} -5, 300 5, 620 0` },
    glow: { move: '0 40 34', scale: `0 0.3 0.3 out, ${HIT} 1.2 1.2 out, 300 0.4 0.4` },
  },
  { glow: { alpha: `0 0, 90 0, ${HIT} 1 in, 300 0` } },
);

/** Takes the place of "gongji" for those who cast. */
export const spell: AnimationData = motion(
  { duration: 660, times: 1, next: 'daiji' },
  {
    body: {
      move: `0 0 0 out, 85 -8 0 in, ${HIT} 12 0 out, 320 12 0, 660 0 0`,
      scale: `0 1 1, 85 1.04 0.94, ${HIT} 0.97 1.04, 320 1 1`,
    },
    torso: { turn: `0 0 out, 85 -9 in, ${HIT} 8, 340 7, 660 0` },
    head: { turn: '0 0, 85 -4, 200 3, 660 0' },
    armR: { turn: `0 0 out, 85 10 in, ${HIT} -66 out, 340 -60, 660 0` },
    weapon: { turn: `0 0 out, 85 -26 in, ${HIT} 72 out, 340 66, 660 0` },
    armL: { turn: `0 0 out, 85 -20 in, ${HIT} 66 out, 340 58, 660 0` },
    legR: { turn: `0 0, ${HIT} -14, 340 -12, 660 0` },
    legL: { turn: `0 0, ${HIT} 12, 340 10, 660 0` },
    back: { turn: `0 0, 85 -8, 230 15, 660 0` },
    mane: { turn: `0 0, 85 -4, 230 7, 660 0` },
    glow: { move: '0 62 26', scale: `0 0.2 0.2, 60 0.2 0.2 out, ${HIT} 1.7 1.7 out, 380 0.9 0.9` },
  },
  { glow: { alpha: `0 0, 60 0.2, ${HIT} 1, 240 0.8 in, 380 0` } },
);
