/*
 * Checks how labels measure, wrap, align and report taps, by setting texts on real components and
 * reading back sizes, child positions and line contents. The numbers rest on a font registered
 * before the first test: at the default size of 20 a Chinese character is 20 wide, so a width of
 * 104 holds five.
 */
import type { Text } from 'pixi.js';
import { beforeAll, expect, test } from 'vitest';
import { GlobalFonts } from '../../test/headless';
import { Touches } from '../../test/touch';
import { Component } from './component';
import { Label } from './label';
import { RichLabel } from './richLabel';
import { setProps } from './skin';
import { theme } from './theme';

beforeAll(() => {
  // A missing font file fails here, and not later as puzzling widths.
  const font = 'node_modules/@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf';
  expect(GlobalFonts.registerFromPath(font, 'Measured')).toBeTruthy();
  theme.font = 'Measured';
});

/**
 * Underlines are sprites among the same children. They have no text, so the filter drops them.
 */
const linesOf = (label: Label) => (label.children as Text[]).filter(({ text }) => text).map(({ text }) => text);

test('a label knows its size at once, and draws nothing without a text', () => {
  const label = new Label();
  expect(label.width).toBe(0);
  expect(label.height).toBe(0);
  expect(label.children).toHaveLength(0);
  label.text = '战力三六';
  expect(label.width).toBeCloseTo(80, 0);
  label.size = 40;
  expect(label.textWidth).toBeCloseTo(160, 0);
  label.stroke = 2;
  expect(label.textWidth).toBeCloseTo(160, 0);
  // The label still holds lines from the old text, so it lays out once more, and that destroys the
  // views left over.
  label.text = undefined;
  expect(label.width).toBe(0);
  expect(label.height).toBe(0);
  expect(label.children).toHaveLength(0);
});

// Six characters break as four and two, though five would fit, so that no character stands alone
// on the last line.
test.each([
  ['一二三四五六七', ['一二三四五', '六七']],
  ['一二三四五，六七', ['一二三四', '五，六七']],
  ['一二三四（五六）', ['一二三四', '（五六）']],
  ['一二 Lv.128 三', ['一二', 'Lv.128 三']],
  ['一二三四五六', ['一二三四', '五六']],
  ['一二三四五+1', ['一二三', '四五+1']],
  ['一二三四五六。', ['一二三四', '五六。']],
  ['一\n二\n\n三', ['一', '二', '三']],
  ['abcdefghijklmnopq', ['abcdefghij', 'klmnopq']],
])('the text "%s" wraps at the label’s width', (text, lines) => {
  const label = setProps(new Label(), { width: 104, text });
  expect(linesOf(label)).toEqual(lines);
  expect(label.width).toBe(104);
  expect(label.textWidth).toBeLessThan(104.5);
  label.fit = true;
  // With `fit` the room for a line is unlimited, so only a line break in the text could still
  // split it.
  label.text = text.replaceAll('\n', '');
  expect(linesOf(label)).toHaveLength(1);
  expect(label.textWidth).toBeLessThan(104.5);
});

// Six characters are 120 wide, and 104 / 120 = 0.87 is above the narrowest 0.85, so the size stays
// 20. Eight are 160 wide: 0.65 is too narrow, so the size becomes floor(20 × 0.65 / 0.85) = 15,
// and the letters narrow for the rest.
test.each([
  ['六', 20],
  ['六七八', 15],
])('a text that has to fit narrows before it shrinks: %s more', (more, size) => {
  const label = setProps(new Label(), { width: 104, fit: true, text: `一二三四五${more}` });
  expect((label.children[0] as Text).style.fontSize).toBe(size);
  expect(label.textWidth).toBeLessThan(104.5);
});

test('lines are aligned within the label’s size, or within its longest line', () => {
  const label = setProps(new Label(), { text: '一二三\n一', align: 'right' });
  const [first, second] = label.children;
  expect(first.x).toBe(0);
  // The longest line is 60 wide and this one 20, which leaves 40 on its left.
  expect(second.x).toBe(40);
  setProps(label, { text: '一', align: 'center', verticalAlign: 'middle', width: 100, height: 100 });
  expect(label.children[0].x).toBe(40);
  expect(label.children[0].y).toBe(Math.round((100 - label.textHeight) / 2));
});

test('centred text wraps where a clause ends, or into lines of about one length', () => {
  const label = setProps(new Label(), { width: 104, align: 'center', text: '一二三四五六' });
  expect(linesOf(label)).toEqual(['一二三', '四五六']);
  label.text = '一二，三四五六';
  expect(linesOf(label)).toEqual(['一二，', '三四五六']);
  label.text = '一，二三。四五六七。八九十';
  expect(linesOf(label)).toEqual(['一，二三。', '四五六七。', '八九十']);
  label.text = '一，二三四五六七八九十';
  expect(linesOf(label)).toEqual(['一，二三', '四五六七', '八九十']);
  // A line break in the text stays where it is, even if it leaves one character alone.
  label.text = '一二三四五\n六';
  expect(linesOf(label)).toEqual(['一二三四五', '六']);
});

test('the lines of a numbered paragraph begin beside its number', () => {
  const label = setProps(new RichLabel(), {
    width: 104,
    markup: '一　二三<b>四五六七八九</b>\n1. 一二三四五',
  });
  const digits = new Label();
  digits.text = '1. 一';
  // Subtracting the one Chinese character leaves the width of the number and its space.
  const beside = Math.round(digits.textWidth - 20);
  // A line of mixed styles carries its styles as tags in the view's text.
  const lines = (label.children as Text[]).map(({ x, text }) => [Math.round(x), text.replace(/<.*?>/g, '')]);
  expect(lines).toEqual([
    [0, '一　二三四'],
    [40, '五六七'],
    [40, '八九'],
    [0, '1. 一二三'],
    [beside, '四五'],
  ]);
});

test('a tap on a link reports its target, on each line of the link', () => {
  const root = Object.assign(new Component(), { width: 640, height: 600 });
  const label = setProps(new RichLabel(), {
    x: 100,
    width: 104,
    markup: '一二三<a href="event:7"><u>四五六</u></a>七',
  });
  root.addChild(label);
  const links: string[] = [];
  label.on('link', (link: string) => links.push(link));
  const touches = new Touches(root);
  // The label begins at 100, so these taps meet 一, 四 and 五. On the second line they meet 六 and 七.
  // Three of the five are on the link.
  for (const x of [110, 170, 190]) touches.tap({ x, y: 10 });
  for (const x of [110, 130]) touches.tap({ x, y: label.textHeight - 10 });
  expect(links).toEqual(['7', '7', '7']);
});

test('plain text is never markup', () => {
  const label = new RichLabel();
  label.markup = '<b>一</b>';
  // The same string must be taken anew, as setting markup leaves no plain text to compare with.
  label.text = '<b>一</b>';
  expect(linesOf(label)).toEqual(['<b>一</b>']);
  label.runs = [{ text: '<b>一</b>', color: '#ff36363' }];
  expect(label.text).toBe('<b>一</b>');
});
