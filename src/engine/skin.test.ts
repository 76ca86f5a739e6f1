/*
 * Checks that a view makes its parts once, at first use, and that pins follow the parent's size.
 */
import { expect, test } from 'vitest';
import { Component } from './component';
import { area, group } from './kit';
import { each, skin, skinned, View } from './skin';

const BoxSkin = skin(
  'BoxSkin',
  { width: 640, height: 1136 },
  group('panel', { x: 50, width: 200, height: 100 }, area('shut', { right: 0, bottom: 10, width: 20, height: 20 })),
  each('star', 3, (k) => area({ x: k * 30, width: 10, height: 10 })),
);

class Box extends skinned(View, BoxSkin) {
  times = 0;
  protected override childrenCreated() {
    this.times++;
  }
  show(width: number) {
    this.panel.width = width;
  }
}

test('the parts of a skin are made once, before the first use', () => {
  const box = new Box();
  // Reading `panel` here makes the parts, so `addChild` finds them made and `childrenCreated`
  // doesn't run again.
  box.show(300);
  new Component().addChild(box);
  expect(box.times).toBe(1);
  expect(box.width).toBe(640);
  expect(box.star2.x).toBe(60);
  expect(box[`star${1}`].x).toBe(30);
  // The pins follow the panel's new width of 300: x is 300 - 0 - 20 = 280, and y is 100 - 10 - 20
  // = 70.
  expect(box.shut.position).toMatchObject({ x: 280, y: 70 });
});

test('a pinned part recovers after its parent’s width was not a number', () => {
  const parent = new Component();
  const child = parent.addChild(new Component().pin({ left: 10, right: 10 }));
  parent.width = Number.NaN;
  expect(child.width).toBeNaN();
  parent.width = 100;
  expect(child.width).toBe(80);
});
