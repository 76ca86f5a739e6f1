import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import type { BitmapLabel } from '../../engine/bitmapLabel';
import { Stage } from '../../engine/stage';
import { Hits } from '../records';
import { HurtVo } from '../WarReportVo';
import { FontUnit } from './FontUnit';

/** Shows the number of a hit on an enemy. */
const show = (more: Partial<HurtVo>): FontUnit => {
  const hit = new HurtVo({ fid: 1, releaseFid: 2, hurt: -1234, curHp: 1, type: Hits.plain });
  return Stage.instance.addChild(FontUnit.getFont(Object.assign(hit, { x: 300, y: 700, camp: 1 }, more)));
};

test('each kind of hit has its own digits, and a hit without damage only has a word', async () => {
  await play();
  const cases: [hit: Partial<HurtVo>, font: string, says: string][] = [
    [{}, 'font1_fnt', '-1234'],
    [{ camp: 0 }, 'font3_fnt', '-1234'],
    [{ restrain: true }, 'font6_fnt', '-1234'],
    [{ hurt: 500 }, 'font2_fnt', '+500'],
    [{ hurt: 30, type: Hits.fury }, 'font5_fnt', '+30'],
    [{ hurt: 0, type: Hits.missed }, 'font1_fnt', ''],
  ];
  for (const [hit, font, says] of cases) {
    const [word, digits] = show(hit).children as BitmapLabel[];
    expect([digits.font, digits.text, word.x]).toEqual([font, says, says ? 0 : 48]);
  }
});

test('numbers of one fighter lie below each other, and the sixth begins anew', async () => {
  const game = await play();
  const numbers = Array.from({ length: 6 }, () => show({ fid: 99 }));
  await game.pass(100);
  expect(numbers.map(({ y }) => y - numbers[0].y)).toEqual([0, 15, 30, 45, 60, 0]);
  expect(numbers[0].x).toBe(300 - 84 + 72 - 14 * 5);
});

test('a long number stays on the screen, wherever the fighter stands', async () => {
  const game = await play();
  for (const x of [40, 320, 620]) {
    const number = show({ x, hurt: -12345678 });
    // It begins large, and shrinks.
    for (const size of [200, 100]) {
      const { left, right } = number.getBounds();
      expect(left).toBeGreaterThanOrEqual(0);
      expect(right).toBeLessThanOrEqual(640);
      expect(right - left).toBeGreaterThan(size);
      await game.pass(100);
    }
  }
});
