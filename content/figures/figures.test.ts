/*
 * Builds each rig's Skeleton once and shares it among three tests, together with the figures whose
 * looks use that rig. Those tests pose the animations and match slots to pictures. The last two
 * tests go across the rigs, to see that no pictures repeat and that four sample heights rank as
 * expected.
 */
import { describe, expect, it } from 'vitest';
import { Skeleton } from '../../src/engine/skeleton';
import { figure, rigs } from './figure';
import { looks } from './looks';
import { heightOf } from './posed';

const ACTIONS = ['daiji', 'gongji', 'paobu', 'shengli', 'shifa', 'daiji1', 'shouji', 'shoushang', 'siwang', 'dianji'];

describe.each(Object.keys(rigs))('%s', (key) => {
  const rig = new Skeleton(rigs[key]);
  // Every look is drawn first and filtered after, as the rig is read from the finished figure.
  const drawn = Object.entries(looks)
    .map(([name, entry]) => figure(name, entry))
    .filter((made) => made.rig === key);

  it('has every action, and each that ends goes back to standing or stays down', () => {
    expect([...rig.animations.keys()].sort()).toEqual([...ACTIONS].sort());
    // A loop (`times` 0) passes without a `next`. Only "siwang" must neither loop nor lead to
    // "daiji". Pairing the result with the name lets a failure tell which action broke.
    for (const [name, { times, next }] of rig.animations)
      expect([name, times === 0 || next === 'daiji']).toEqual([name, name !== 'siwang']);
  });

  it('moves only finite numbers, and ends each loop where it began', () => {
    for (const [name, animation] of rig.animations) {
      const ends = [0, animation.duration].map((time) => {
        // Each time gets its own copy of the rest pose, so nothing set at time 0 can leak into the
        // pose at the end.
        const pose = rig.restPose.slice();
        rig.pose(animation, time, pose);
        // Rounding to tenths forgives small drift: 1.23 and 1.21 both become 1.2.
        return Array.from(pose, (n) => Math.round(n * 10) / 10);
      });
      expect(ends.flat().every(Number.isFinite), name).toBe(true);
      if (animation.times === 0) expect(ends[1], name).toEqual(ends[0]);
    }
  });

  it('finds a drawing for each of its slots in every look', () => {
    // Without this, a rig that no look uses would pass, since the loop below would have nothing to
    // check.
    expect(drawn.length).toBeGreaterThan(0);
    const names = new Set(rig.slots.map(({ picture }) => picture!));
    for (const { pictures } of drawn) expect([...names].filter((name) => pictures[name] === undefined)).toEqual([]);
  });
});

it('gives no two figures the same drawings', () => {
  // Figures are compared as text, so two count as the same only if every picture matches, in the
  // same order of keys.
  const seen = Object.entries(looks).map(([name, entry]) => JSON.stringify(figure(name, entry).pictures));
  expect(new Set(seen).size).toBe(seen.length);
});

it('tells how tall a figure stands', () => {
  const [slime, hero, ogre, boss] = ['monster1', 'nanzhujue', 'monster22', 'boss1'].map(heightOf);
  expect([slime < hero, hero < ogre, ogre < boss]).toEqual([true, true, true]);
  expect([hero > 100, hero < 130]).toEqual([true, true]);
});
