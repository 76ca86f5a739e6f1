/*
 * Drives skeletal figures and frame clips by hand-fed milliseconds and checks what their sprites
 * would show, without rendering anything. Before each test, a fresh factory builds `figure` from
 * the shared rig, starts it and puts it on a stage. The helpers `part` and `place` read whatever
 * `figure` holds at that moment, so a test that examines another armature assigns it there first.
 * Time reaches a figure through the factory, which also works out whether it is seen, or directly
 * through its own `advance`, which assumes that it is.
 */
import { Container, type Sprite, Texture } from 'pixi.js';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { FrameClipData, SkeletonData } from './clipData';
import { type Armature, ClipFactory } from './clips';
import { FrameClip } from './frameClip';

/**
 * `daiji` loops for ever and its only key is neutral, so it shows the rest pose. `gongji` changes
 * a different property at nearly every key time, which lets a test pick a moment that isolates one
 * effect.
 */
const rig: SkeletonData = {
  name: 'rig',
  bones: [
    { name: 'root', x: 10 },
    { name: 'arm', parent: 'root', y: -100 },
  ],
  slots: [
    { name: 'body', bone: 'root', picture: 'body' },
    { name: 'hand', bone: 'arm', picture: 'hand' },
  ],
  animations: {
    daiji: { duration: 1000, times: 0, bones: { root: { scale: [[0, 1, 1]] } } },
    gongji: {
      duration: 400,
      times: 1,
      bones: {
        root: {
          move: [
            [0, 0, 0],
            [200, 100, 0],
            [400, 0, 0],
          ],
        },
        arm: {
          turn: [
            [100, 0, 'step'],
            [200, 90],
          ],
        },
      },
      slots: {
        body: {
          alpha: [
            [0, 0.5, 'step'],
            [350, 0],
          ],
        },
        hand: {
          picture: [
            [0, 'hand'],
            [300, null],
          ],
        },
      },
    },
  },
};
const pictures = { body: new Texture(), hand: new Texture(), fist: new Texture() };

let factory: ClipFactory;
let figure: Armature;
let stage: Container;
/**
 * Parts are added in slot order, so 0 is the body and 1 the hand.
 */
const part = (index: number) => figure.children[index] as Sprite;
/**
 * Scale and turn end up in a and b: [1, 0] is upright, [0, 1] a turn by 90 degrees. Rounding hides
 * the tiny errors of sines and 32-bit floats.
 */
const place = (index: number) => {
  const { a, b, tx, ty } = part(index).localTransform;
  return [a, b, tx, ty].map((n) => Math.round(n * 100) / 100);
};

// Without the render group, the figure's `parentRenderGroup` would be null. The factory would then
// count it as unseen and its pose would never follow the time.
beforeEach(() => {
  factory = new ClipFactory((key) => (key === 'rig_json' ? rig : undefined));
  factory.parse('hero', { name: 'hero', rig: 'rig_json' }, pictures);
  figure = factory.build('hero')!;
  factory.start(figure);
  stage = new Container();
  stage.enableRenderGroup();
  stage.addChild(figure);
});

describe('a figure', () => {
  // The 500 ms pass the end at 400, so the loop end is reported at once while the sprites keep the
  // pose of time 0. The later advance by 0 is enough to show the final pose, because a late pose
  // is caught up before the check for `playing`.
  it('goes on out of sight, and takes its pose when it is seen again', () => {
    const ended = vi.fn();
    figure.loopEnd = ended;
    figure.play('gongji');
    figure.removeFromParent();
    factory.advance(500);
    expect(ended).toHaveBeenCalledOnce();
    expect(place(1)).toEqual([1, 0, 10, -100]);
    stage.addChild(figure);
    factory.advance(0);
    expect(place(1)).toEqual([0, 1, 10, -100]);
  });

  // The root moves from x 10 to 110 in 200 ms, so 199 ms give 10 + 99.5 = 109.5. The arm's 'step'
  // key holds 0 degrees until exactly 200 ms, then jumps to 90.
  it.each([
    [0, [1, 0, 10, 0], [1, 0, 10, -100]],
    [100, [1, 0, 60, 0], [1, 0, 60, -100]],
    [199, [1, 0, 109.5, 0], [1, 0, 109.5, -100]],
    [200, [1, 0, 110, 0], [0, 1, 110, -100]],
    [300, [1, 0, 60, 0], [0, 1, 60, -100]],
  ])('has the pose of its keys %i ms into an animation', (ms, body, hand) => {
    figure.play('gongji');
    factory.advance(ms);
    expect(place(0)).toEqual(body);
    expect(place(1)).toEqual(hand);
  });

  // Progress 0.75 is 300 ms: alpha still holds 0.5, and the hand's picture has just become null.
  // `daiji` has no slot timelines, so only the reset on a change of animation can bring both back.
  it('changes pictures and alpha, and takes both back with the next animation', () => {
    figure.play('gongji', 0.75);
    expect(part(0).alpha).toBe(0.5);
    expect(part(1).texture).toEqual(Texture.EMPTY);
    figure.play('daiji');
    expect(part(0).alpha).toBe(1);
    expect(part(1).texture).toEqual(pictures.hand);
  });

  // 300 ms plus 50 reach the key at 350 ms, where alpha drops to 0.
  it('draws a part only while it can be seen', () => {
    figure.play('gongji', 0.75);
    const seen = [part(0).renderable];
    factory.advance(50);
    seen.push(part(0).renderable);
    figure.play('daiji');
    expect([...seen, part(0).renderable]).toEqual([true, false, true]);
  });

  // -1 takes the count from the data: once for `gongji`, endless for `daiji`. In 4000 ms, `daiji`
  // completes four loops of 1000 ms and is still playing.
  it.each([
    { animation: 'gongji', times: -1, ends: 1, playing: false },
    { animation: 'gongji', times: 3, ends: 3, playing: false },
    { animation: 'daiji', times: -1, ends: 4, playing: true },
  ])('plays $animation $times times with an end for each loop', ({ animation, times, ends, playing }) => {
    const loopEnd = vi.fn();
    figure.loopEnd = loopEnd;
    figure.play(animation, 0, times);
    for (let ms = 0; ms < 4000; ms += 100) factory.advance(100);
    expect(loopEnd.mock.calls.length).toEqual(ends);
    expect(figure.playing).toEqual(playing);
  });

  // 5000 ms span twelve loops, yet the time is held at 400 because just one was due. The stop at
  // 0.5 is 200 ms, where x peaks at 110.
  it('keeps its last pose after the end, and can be stopped in any pose', () => {
    figure.play('gongji');
    factory.advance(5000);
    expect(place(1)).toEqual([0, 1, 10, -100]);
    figure.stopAt('gongji', 0.5);
    factory.advance(100);
    expect(place(0)).toEqual([1, 0, 110, 0]);
  });

  // This works because `loopEnd` is the last thing that `advance` does, and `end` takes the figure
  // out of the running set before the next frame.
  it('survives a listener that destroys it', () => {
    figure.loopEnd = () => {
      factory.end(figure);
      figure.destroy({ children: true });
    };
    figure.play('gongji');
    factory.advance(400);
    expect(() => factory.advance(400)).not.toThrow();
  });

  it('ignores an animation that it lacks', () => {
    figure.play('daiji');
    figure.play('paobu');
    expect(figure.has('paobu')).toBe(false);
    expect(figure.animation).toBe('daiji');
    expect(figure.playing).toBe(true);
  });

  // `shouji` moves no bones, so its own pose has x 10, while the fade starts from x 110. With 50
  // of 100 ms left, x is 10 + 100 * 0.5 = 60.
  it('fades from its last pose into an animation with fadeIn', () => {
    const animations = { shouji: { duration: 400, times: 1, fadeIn: 100 } };
    factory.parse('soft', { name: 'soft', rig: 'rig_json', animations }, pictures);
    figure = stage.addChild(factory.build('soft')!);
    figure.stopAt('gongji', 0.5);
    figure.play('shouji');
    const xs = [50, 50].map((ms) => {
      figure.advance(ms);
      return place(0)[2];
    });
    expect(xs).toEqual([60, 10]);
  });
});

// The first 400 ms use up one of two loops. The second ends only with the last single millisecond,
// and `daiji` starts within that same call.
it('a figure goes on with the animation that its data name as the next one', () => {
  const animations = { shifa: { duration: 400, times: 2, next: 'daiji' } };
  factory.parse('mage', { name: 'mage', rig: 'rig_json', animations }, pictures);
  const mage = factory.build('mage')!;
  mage.play('shifa');
  const shown = [400, 399, 1].map((ms) => {
    mage.advance(ms);
    return mage.animation;
  });
  expect(shown).toEqual(['shifa', 'shifa', 'daiji']);
});

describe('skeletons on one rig', () => {
  // The new root entry gives only a scale, and x 10 from the rig remains. Doubling turns the arm's
  // -100 into -200 and the tail's 5 into 10, hence x 20. The replaced hand keeps its place in the
  // drawing order, and the tail comes after it.
  it('replace parts by name, add their own, and change no other skeleton', () => {
    const bones = [
      { name: 'root', scaleX: 2, scaleY: 2 },
      { name: 'tail', parent: 'arm', x: 5 },
    ];
    const slots = [
      { name: 'hand', bone: 'arm', picture: 'fist' },
      { name: 'tail', bone: 'tail' },
    ];
    factory.parse('giant', { name: 'giant', rig: 'rig_json', bones, slots }, pictures);
    // The hero was built earlier on the same cached rig, so it would show if parsing the giant had
    // altered shared data.
    const hero = figure;
    figure = factory.build('giant')!;
    expect(place(1)).toEqual([2, 0, 10, -200]);
    expect(place(2)).toEqual([2, 0, 20, -200]);
    expect(part(1).texture).toEqual(pictures.fist);
    figure = hero;
    expect(place(1)).toEqual([1, 0, 10, -100]);
    expect(part(1).texture).toEqual(pictures.hand);
  });

  it('are built only after they were parsed', () => {
    expect(factory.build('nobody')).toBeUndefined();
    factory.remove('hero');
    expect(factory.has('hero')).toBe(false);
    expect(factory.build('hero')).toBeUndefined();
  });
});

describe('a frame clip', () => {
  const frames = [0, 1, 2, 3].map((i) => ({ x: i * 10, y: 0, w: 10, h: 10, offX: i, offY: -i }));
  const data: FrameClipData = { fps: 10, frames, labels: { end: 3 } };
  const sheet = new Texture();
  let clip: FrameClip;
  // Frames lie 10 apart in the sheet, so the cut's x gives the frame number from 1. The sprite's x
  // is the frame's offset, one less than that number.
  const shown = () => {
    const { texture, x } = clip.children[0] as Sprite;
    return [texture.frame.x / 10 + 1, x];
  };
  beforeEach(() => {
    clip = new FrameClip(data, sheet);
  });

  // At 10 fps a frame lasts 100 ms, and the last one is shown in full before the end is reported:
  // from frame 3, that is 2 * 100 = 200. Frame 0 and an unknown label both start at frame 1.
  it.each([
    [0, 1, 400],
    [3, 3, 200],
    ['end', 3, 200],
    ['nowhere', 1, 400],
  ])('plays once from %s to its end, and reports it', (from, first, length) => {
    const complete = vi.fn();
    clip.complete = complete;
    clip.play(from);
    expect(shown()).toEqual([first, first - 1]);
    clip.advance(length - 1);
    expect(complete.mock.calls).toHaveLength(0);
    expect(clip.playing).toBe(true);
    clip.advance(1);
    clip.advance(1000);
    expect(complete.mock.calls).toHaveLength(1);
    expect(clip.playing).toBe(false);
    expect(shown()[0]).toBe(4);
  });

  // The fourth step completes the clip and the listener restarts it at frame 1, so the fifth shows
  // frame 2.
  it('loops if its listener starts it again, and can be stopped at any frame', () => {
    clip.complete = () => clip.play();
    clip.play();
    for (let i = 0; i < 5; i++) clip.advance(100);
    expect(shown()[0]).toBe(2);
    clip.stopAt(3);
    clip.advance(100);
    expect(shown()[0]).toBe(3);
    expect(clip.frameCount).toBe(4);
  });
});
