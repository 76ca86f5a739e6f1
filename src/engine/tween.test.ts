/*
 * Checks chains of tweens by moving the shared clock by hand, so that no real time has to pass.
 * One test follows a looping chain on a plain object, the other destroys objects while their
 * chains still run.
 */
import { beforeEach, expect, test } from 'vitest';
import { forgetClient, keepErrors, takeErrors } from '../../test/traces';
import { clock } from './clock';
import { Component } from './component';
import { stopTweens, tween } from './tween';

beforeEach(forgetClient);

const pass = (ms: number) => {
  for (let passed = 0; passed < ms; passed += 10) clock.tick(10);
};

test('steps of a tween follow each other, and repeat until the tween is stopped', () => {
  const ball = { x: 0 };
  const bounces: number[] = [];
  const bounce = () => bounces.push(ball.x);
  tween(ball).to({ x: 10 }, 100).wait(50).call(bounce).to({ x: 0 }, 100).forever();
  pass(120);
  expect(ball.x).toBe(10);
  expect(bounces).toEqual([]);
  pass(80);
  expect(ball.x).toBe(5);
  expect(bounces).toEqual([10]);
  // One round takes 100 + 50 + 100 = 250 ms, so the ball is at the same point again, one bounce
  // later.
  pass(250);
  expect(ball.x).toBe(5);
  expect(bounces).toEqual([10, 10]);
  stopTweens(ball);
  pass(500);
  expect(ball.x).toBe(5);
  expect(bounces).toEqual([10, 10]);
});

test('tweens of a destroyed object end, and do not hold up others', () => {
  keepErrors();
  const [layer, other] = [new Component(), new Component()];
  const [moving, waiting] = [new Component(), new Component()];
  layer.addChild(moving, waiting);
  tween<Component>(layer)
    .to({ x: 10 }, 100)
    .call(() => layer.destroy({ children: true }));
  tween<Component>(moving).to({ x: 10 }, 200);
  // This chain still has 10 ms to wait when the layer is destroyed at 100 ms, while the one before
  // it is halfway.
  tween<Component>(waiting).wait(110).to({ x: 10 }, 200);
  tween<Component>(other).to({ x: 10 }, 100);
  pass(200);
  expect(layer.destroyed).toBe(true);
  expect(other.x).toBe(10);
  expect(takeErrors()).toEqual([]);
});
