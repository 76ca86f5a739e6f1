/*
 * Tests clips, effects and scenes against the engine's clock, with `resources` answering from a
 * small table of made-up files. The timed tests let the clock run in small ticks and look at the
 * stage or at the calls of `done` just before and just after an animation should end. Those
 * moments follow from the durations in the table, so a changed duration or frame rate moves them.
 * The stage, the clock and the kept clips are shared state, which is why everything is reset
 * before each test.
 */
import { setImmediate } from 'node:timers/promises';
import { Texture } from 'pixi.js';
import { beforeEach, expect, test, vi } from 'vitest';
import type { FrameClipData, SkeletonData } from '../../engine/clipData';
import { clock } from '../../engine/clock';
import { Component } from '../../engine/component';
import { Resources, resources } from '../../engine/resources';
import { forgetSingles } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { UIUtil } from '../util/UIUtil';
import { CutScene } from './CutScene';
import { EffectUtil } from './EffectUtil';
import { FrameMovieClip } from './FrameMovieClip';
import { MovieClip } from './MovieClip';

/**
 * The tests count on 500 ms for `daiji` and 300 ms for `gongji`, and on `paobu` being absent.
 */
const skeleton: SkeletonData = {
  name: 'hero',
  animations: { daiji: { duration: 500, times: 0 }, gongji: { duration: 300, times: 1 } },
};
/**
 * Four frames at 10 per second make a round of 400 ms.
 */
const frames: FrameClipData = {
  fps: 10,
  frames: Array.from({ length: 4 }, (_, k) => ({ x: k, y: 0, w: 1, h: 1, offX: 0, offY: 0 })),
};
const files: Record<string, unknown> = {
  hero_ske_json: skeleton,
  hero_tex_json: {},
  tap_json: frames,
  tap_png: new Texture(),
};
/**
 * While this is true, `isLoaded` denies every file. The first call of `load` sets it to false at
 * once, even before its promise settles.
 */
let slow: boolean;

/**
 * Time moves in steps of 10 ms, so `ms` should be a multiple of 10. Otherwise it is rounded up.
 */
const pass = (ms: number) => {
  for (let passed = 0; passed < ms; passed += 10) clock.tick(10);
};
/** Name of the animation that a clip shows, and whether it plays. */
const shown = (clip: MovieClip) => {
  const { animation, playing } = clip.children[0] as unknown as { animation: string; playing: boolean };
  return [animation, playing];
};
const onStage = () => Stage.instance.children.length;

beforeEach(() => {
  forgetSingles();
  clock.reset();
  // Other modules hold this same object, so its fields are overwritten instead of the object being
  // replaced.
  Object.assign(resources, new Resources());
  slow = false;
  vi.spyOn(resources, 'knows').mockImplementation((key) => key in files);
  vi.spyOn(resources, 'isLoaded').mockImplementation((names) => !slow && [names].flat().every((key) => key in files));
  vi.spyOn(resources, 'get').mockImplementation((key) => files[key]);
  vi.spyOn(resources, 'load').mockImplementation(async () => void (slow = false));
  vi.spyOn(console, 'warn').mockReturnValue();
});

test('a clip that loads late plays the animation that was asked for, or idles if it lacks that one', async () => {
  slow = true;
  const [busy, idle, gone] = [1, 2, 3].map(() => new MovieClip('hero'));
  busy.gotoAndPlay('gongji', 0, 1);
  idle.gotoAndPlay('paobu');
  gone.destroy();
  // Lets the pending promises of the loads settle, so that the clips are built before they are
  // checked.
  await setImmediate();
  expect([busy, idle].map(shown)).toEqual([
    ['gongji', true],
    ['daiji', true],
  ]);
});

test('the end of a loop is reported once, and then the clip rests', () => {
  const clip = new MovieClip('hero');
  const done = vi.fn();
  clip.gotoAndPlay('gongji', 0, 0);
  pass(250);
  // At 250 ms, this makes the clip deaf until 350. The loop that ends at 300 is therefore ignored,
  // and the one that ends at 600 is reported.
  clip.useFun(done);
  pass(100);
  expect(done).not.toHaveBeenCalled();
  pass(1000);
  expect(done.mock.calls).toEqual([[clip]]);
  expect(shown(clip)).toEqual(['daiji', false]);
});

test('a frame clip plays as often as it was told', () => {
  const done = vi.fn();
  const clip = new FrameMovieClip('tap', done);
  pass(390);
  expect(done).not.toHaveBeenCalled();
  pass(10);
  // The first round has only frames 3 and 4, which take 200 ms. With the full second round of 400
  // ms, `done` is due after 600.
  clip.gotoAndPlay(3, 2);
  pass(590);
  expect(done).toHaveBeenCalledTimes(1);
  pass(10);
  expect(done).toHaveBeenCalledTimes(2);
  clip.gotoAndPlay(1, -1);
  pass(5000);
  expect(done).toHaveBeenCalledTimes(2);
});

test('effects leave the stage after they have played, and their clips are used again', () => {
  const again = vi.fn();
  // `done` runs before `first` is put back among the idle clips, so the effect that it shows needs
  // a third clip. That one is still on the stage after 400 ms.
  const first = EffectUtil.showEft('tap', 10, 20, { done: () => again(EffectUtil.showEft('tap')) });
  const second = EffectUtil.showEft('tap');
  expect(second).not.toBe(first);
  pass(400);
  expect(onStage()).toBe(1);
  expect(again.mock.calls[0][0]).not.toBe(first);
  pass(400);
  expect(onStage()).toBe(0);
  expect([first, second]).toContain(EffectUtil.showEft('tap', 5, 5, { scaleX: -1 }));
});

test.each([
  ['hero', 'gongji'],
  ['hero', 'an animation that it lacks'],
  ['tap', 'gongji'],
])('an effect plays once and disappears, and can be shown again: %s, %s', (name, animation) => {
  // The second showing takes its clip from the idle ones, and so proves that it was reset. The
  // effects end after 300 ms, 500 (the idle animation goes on) and 400, all between the two
  // checks.
  for (let showing = 1; showing <= 2; showing++) {
    EffectUtil.showEftMulti(name, 0, 0, { animation });
    pass(290);
    expect(onStage()).toBe(1);
    pass(300);
    expect(onStage()).toBe(0);
  }
});

test('a clip that the pack lacks can be played, stopped and destroyed', () => {
  const clip = Stage.instance.addChild(new MovieClip('nobody'));
  clip.gotoAndPlay('daiji');
  clip.stop();
  clip.destroy();
  expect(onStage()).toBe(0);
});

test('a named clip can be moved, replaced by another one, and removed', () => {
  const cell = new Component();
  const glow = UIUtil.showMcFlash(cell, 'tap', { name: 'glow', index: 0 });
  expect(UIUtil.showMcFlash(cell, 'tap', { name: 'glow', x: 7 })).toBe(glow);
  expect(glow?.x).toBe(7);
  const other = UIUtil.showMc(cell, 'hero', { name: 'glow' });
  expect(cell.children).toEqual([other]);
  UIUtil.showMc(cell, '', { name: 'glow' });
  expect(cell.children).toEqual([]);
});

test('a cancelled scene ends all its effects, movements and later steps', () => {
  const scene = new CutScene();
  const told: string[] = [];
  // The steps needn't be sorted, as each gets its own timer. The tween looks up its target only
  // when it runs, at 100 ms, when the effect is already there.
  const play = () =>
    scene.play([
      [200, () => told.push('late')],
      [0, () => scene.effect(Stage.instance, 'hero', { x: 7 })],
      [100, () => scene.tween(Stage.instance.children[0]).to({ x: 107 }, 100)],
    ]);
  play();
  pass(150);
  const [clip] = Stage.instance.children;
  const { x } = clip;
  expect(x).toBeGreaterThan(7);
  scene.cancel();
  pass(1000);
  expect(clip.destroyed).toBe(true);
  expect(onStage()).toBe(0);
  expect(told).toEqual([]);
  // A cancelled scene can be played again, since `cancel` empties its lists. This time the effect
  // ends by itself.
  play();
  pass(1000);
  expect(onStage()).toBe(0);
  expect(told).toEqual(['late']);
});
