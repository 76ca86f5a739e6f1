import { expect, test } from 'vitest';
import { Button } from '../../engine/button';
import { clock } from '../../engine/clock';
import { TAP, type Touch } from '../../engine/component';
import { ClaimAll } from './ClaimAll';

test('one tap claims rewards that appear right after it, but no later ones, even if one was refused', () => {
  const claimed: number[] = [];
  let waiting = [1, 2];
  const button = new Button();
  const all = new ClaimAll(button, [], () => waiting.map((id) => [id, () => claimed.push(id)]));
  button.emit(TAP, {} as Touch);
  // The server refuses the first reward, which stays. After the second one, the next of its kind appears.
  waiting = [1, 3];
  all.update();
  expect(claimed).toEqual([1, 2, 3]);
  waiting = [1];
  all.update();
  clock.tick(5000);
  waiting = [1, 4];
  all.update();
  expect(claimed).toEqual([1, 2, 3]);
  button.emit(TAP, {} as Touch);
  expect(claimed).toEqual([1, 2, 3, 1, 4]);
});
