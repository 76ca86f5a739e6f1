/*
 * Checks on two windows that a single tap on 一键领取 leaves no enabled claim button. Each case starts
 * its event, opens the window and raises every deed far enough for rewards to fall due.
 */
import { expect, test } from 'vitest';
import { deeds } from '../../content/tables/deeds';
import { did } from '../../server/core/deeds';
import { play } from '../../test/game';
import { sendLine } from '../console/ConsoleEvents';
import { Button } from '../engine/button';

test.each([
  ['timed tasks', 74, '259'],
  ['gifts for levels', 1020, '266.0'],
])('one tap claims all %s', async (_, hall, window) => {
  const game = await play({ account: 'veteran' });
  sendLine(`event|${hall}`);
  await game.open(window);
  for (const deed of Object.keys(deeds) as (keyof typeof deeds)[]) did(game.player, deed, 100_000);
  await game.pass(1000);
  const due = () => game.findAll(Button).filter(({ text, enabled }) => text === '领取' && enabled).length;
  // With just one reward due, claiming one and claiming all would look the same.
  expect(due()).toBeGreaterThan(1);
  await game.tap('一键领取');
  await game.pass(8000);
  expect(due()).toBe(0);
});
