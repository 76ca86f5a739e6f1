import type { AnimationData, Ease, SlotData } from '../../src/engine/clipData';

type Moves = Partial<Record<'move' | 'turn' | 'scale', string>>;
type Slots = Record<string, { alpha?: string; picture?: [time: number, picture: string | null][] }>;

const EASES = new Set(['in', 'out', 'inOut', 'step']);

/** Keys written as "time value value ease, ...": a missing time unit is a millisecond, a missing ease is 'inOut'. */
function keys(text: string): any[] {
  return text.split(',').map((key) => {
    const words = key.trim().split(/\s+/);
    const ease = EASES.has(words.at(-1)!) ? (words.pop() as Ease) : 'inOut';
    return [...words.map(Number), ease];
  });
}

/** An animation from lines such as `torso: { turn: '0 0, 150 16 in, 620 0' }`. */
export function motion(
  settings: Omit<AnimationData, 'bones' | 'slots'>,
  bones: Record<string, Moves>,
  slots: Slots = {},
): AnimationData {
  const timelines = (moves: Moves) =>
    Object.fromEntries(Object.entries(moves).map(([kind, text]) => [kind, keys(text)]));
  return {
    ...settings,
    bones: Object.fromEntries(Object.entries(bones).map(([name, moves]) => [name, timelines(moves)])),
    slots: Object.fromEntries(
      Object.entries(slots).map(([name, { alpha, picture }]) => [
        name,
        { ...(alpha && { alpha: keys(alpha) }), ...(picture && { picture }) },
      ]),
    ),
  };
}

export const blink = (...times: number[]): Slots => ({
  eyes: {
    picture: [
      [0, 'eyes'],
      ...times.flatMap((time): [number, string][] => [
        [time, 'shut'],
        [time + 110, 'eyes'],
      ]),
    ],
  },
});
export const eyesShut: Slots = { eyes: { picture: [[0, 'shut']] } };

/** When a blow of "gongji" lands, in milliseconds after its start. */
export const HIT = 150;

/** A figure fades away with its eyes shut; what is hidden anyway stays hidden. */
export const fadeAway = (slots: SlotData[], alpha: string): Slots =>
  Object.fromEntries(
    slots
      .filter((slot) => slot.alpha !== 0)
      .map(({ name }) => [name, { alpha, ...(name === 'eyes' && { picture: eyesShut.eyes.picture }) }]),
  );

/** All that a creature does, whose joy also serves for its pastime and for being tapped. */
export function creature(
  motions: Record<
    'daiji' | 'gongji' | 'paobu' | 'shengli' | 'shifa' | 'shouji' | 'shoushang' | 'siwang',
    AnimationData
  >,
) {
  const once: AnimationData = { ...motions.shengli, times: 1, next: 'daiji' };
  return { ...motions, daiji1: once, dianji: once };
}
