/*
 * Checks when pictures leave the graphics card and how they come back, without a real decoder or
 * renderer. A fake decoder hands out empty pixels of a fixed size, and `draw` stands in for one
 * frame: it marks the picture as used, uploads it and then makes room. Each test passes its
 * drawing times as plain numbers, while `clock` governs how long `expect` protects a picture. The
 * set of shown pictures is static, so those of one test can still count towards the bytes in the
 * next.
 */
import { Container, type GlRenderingContext, type GlTexture, Sprite, Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import '../../test/headless';
import { clock } from './clock';
import { Decoder, Pixels } from './decoder';
import { Picture } from './picture';
import { SECOND } from './units';

/** Width and height of each picture. Two pictures of this size fit on the graphics card. */
const SIDE = 2800;

let decoded: number;
/** How many pictures' bytes the page has sent back. */
let cleared: number;
beforeEach(() => {
  [decoded, cleared] = [0, 0];
  const decode = async () => {
    decoded++;
    return new Pixels(SIDE, SIDE, new Uint8Array());
  };
  const takeBack = () => {
    cleared++;
  };
  vi.spyOn(Decoder, 'instance', 'get').mockReturnValue({ decode, takeBack } as unknown as Decoder);
});
afterEach(() => vi.restoreAllMocks());

/** Draws a picture at a time, and returns the width that reaches the graphics card. */
function draw(picture: Picture, now: number): number {
  let width = 0;
  const texImage2D = (...args: unknown[]) => {
    // In the form of `texImage2D` with nine arguments, the width is the fourth.
    width = args[3] as number;
  };
  picture._gcLastUsed = now;
  // Each call passes a new texture object, so a picture without pixels uploads a single empty one
  // and starts to wake.
  picture.upload({} as GlTexture, { texImage2D } as unknown as GlRenderingContext);
  Picture.makeRoom(now);
  return width;
}

test('pictures that were unseen for longest leave the graphics card, and come back when they are drawn', async () => {
  const pictures = await Promise.all([1, 2, 3].map(() => Picture.of(new Uint8Array(), [8, 8])));
  const [sun, moon, star] = pictures;
  // With a size given, `of` doesn't decode.
  expect(decoded).toBe(0);
  expect(sun.sleeps).toBe(true);
  expect(sun.width).toBe(8);
  await Promise.all(pictures.map((picture) => picture.wake()));
  // Each picture takes 4 × 2800 × 2800 = 31.36 million bytes. The third draw brings the sum to
  // 94.08 million, over the limit of 64 million, so the oldest goes. The other two take 62.72
  // million and stay.
  expect(pictures.map((picture, k) => draw(picture, k * 5 * SECOND))).toEqual([SIDE, SIDE, SIDE]);
  expect(pictures.map(({ sleeps }) => sleeps)).toEqual([true, false, false]);

  // The picture is empty until it is decoded again.
  expect(draw(sun, 20 * SECOND)).toBe(1);
  // The empty draw has already started to decode. This call joins it through `waking`, so the
  // total is four and not five.
  await sun.wake();
  expect(draw(sun, 20 * SECOND)).toBe(SIDE);
  expect(moon.sleeps).toBe(true);
  expect(star.sleeps).toBe(false);
  expect(decoded).toBe(4);
  expect(cleared).toBe(4);
});

test('pictures that were unseen for a minute leave the graphics card when another one is drawn', async () => {
  const pictures = await Promise.all([1, 2].map(() => Picture.of(new Uint8Array(), [8, 8])));
  await Promise.all(pictures.map((picture) => picture.wake()));
  // Two pictures stay below the byte limit, so the limit of a minute decides: at the second draw,
  // the first was unseen for 61 seconds.
  for (const [k, picture] of pictures.entries()) draw(picture, 200 * SECOND + k * 61 * SECOND);
  expect(pictures.map(({ sleeps }) => sleeps)).toEqual([true, false]);
});

test('a picture that waits for others stays on the graphics card until they have come', async () => {
  const pictures = await Promise.all([1, 2, 3].map(() => Picture.of(new Uint8Array(), [8, 8])));
  const [hall, seen, hero] = pictures;
  await Promise.all(pictures.map((picture) => picture.wake()));
  draw(hall, 300 * SECOND);
  draw(seen, 301 * SECOND);
  // `hall` is awake already, so this just notes the time. At 305 seconds it is the oldest, but it
  // is passed over and `seen` goes instead.
  await hall.expect();
  draw(hero, 305 * SECOND);
  expect(pictures.map(({ sleeps }) => sleeps)).toEqual([false, true, false]);
  clock.tick(5 * SECOND);
  await seen.wake();
  draw(seen, 310 * SECOND);
  expect(hall.sleeps).toBe(true);
});

test('pictures on the screen stay in memory, however many they are', async () => {
  const pictures = await Promise.all([1, 2, 3].map(() => Picture.of(new Uint8Array(), [8, 8])));
  await Promise.all(pictures.map((picture) => picture.wake()));
  // All three exceed the byte limit, but each was unseen for 0 milliseconds, which is less than
  // `DRAWN_TIME`.
  for (const picture of pictures) draw(picture, 60 * SECOND);
  expect(pictures.map(({ sleeps }) => sleeps)).not.toContain(true);
});

test('the scene under a window keeps its pictures, until it is seen again', async () => {
  const pictures = await Promise.all([1, 2, 3, 4].map(() => Picture.of(new Uint8Array(), [8, 8])));
  const scene = new Container();
  const ground = scene.addChild(new Container()).addChild(new Sprite(new Texture({ source: pictures[0] })));
  await Promise.all(pictures.map((picture) => picture.wake()));
  draw(pictures[0], 100 * SECOND);
  Picture.keep(scene);
  for (const k of [1, 2]) draw(pictures[k], (100 + 5 * k) * SECOND);
  expect(ground.texture.source).toBe(pictures[0]);
  expect(pictures.map(({ sleeps }) => sleeps).slice(0, 3)).toEqual([false, true, false]);
  // Without a part, the kept set becomes empty, and the next draw can remove the first picture.
  Picture.keep();
  draw(pictures[3], 120 * SECOND);
  expect(pictures[0].sleeps).toBe(true);
  // When a hidden part comes back, only its own pictures wake.
  await Picture.wakeIn(scene);
  expect(draw(pictures[0], 130 * SECOND)).toBe(SIDE);
  expect(pictures[1].sleeps).toBe(true);
});
