/*
 * Checks the size and letter positions of a BitmapLabel with two mocked fonts: one that is there
 * at once, and one that must be loaded first.
 */
import { setImmediate } from 'node:timers/promises';
import { Rectangle, Texture, TextureSource } from 'pixi.js';
import { expect, test, vi } from 'vitest';
import { BitmapLabel } from './bitmapLabel';
import { resources } from './resources';

const sheet = (signs: string, width: number) => {
  const source = new TextureSource({ width: 100, height: 100 });
  return Object.fromEntries(
    [...signs].map((sign) => [sign, new Texture({ source, frame: new Rectangle(0, 0, width, 30) })]),
  );
};

test('the letters of a picture font stand side by side, and a font that loads late is shown then', async () => {
  const fonts: Record<string, object> = { font1_fnt: sheet('0123', 20) };
  vi.spyOn(resources, 'get').mockImplementation((key) => fonts[key]);
  vi.spyOn(resources, 'load').mockImplementation(async (key) => (fonts[String(key)] = sheet('0123', 10)));
  const label = new BitmapLabel();
  label.font = 'font1_fnt';
  label.text = '1?20';
  // The font has no picture for "?", so three letters of 20 pixels remain.
  expect(label.width).toBe(60);
  expect(label.height).toBe(30);
  label.letterSpacing = -4;
  // Spacing counts only between letters: 60 - 2 * 4 = 52.
  expect(label.width).toBe(52);
  expect(label.children.map(({ x }) => x)).toEqual([0, 16, 32]);

  label.font = 'font2_fnt';
  expect(label.width).toBe(0);
  // Lets the mocked load finish. The spacing of -4 still applies: 3 * 10 - 2 * 4 = 22.
  await setImmediate();
  expect(label.width).toBe(22);
});
