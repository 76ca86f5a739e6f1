/*
 * Types into a text input and checks which characters stay and which changes it reports.
 */
import { expect, test } from 'vitest';
import { setProps } from './skin';
import { TextInput } from './textInput';

// Case counts in `restrict`: "x" is dropped, and "X" comes after the limit of 4.
test.each([
  [{}, 'a b', 'a b'],
  [{ maxChars: 3 }, '赤霄凌风', '赤霄凌'],
  [{ restrict: '0-9X', maxChars: 4 }, '12x3-4X5', '1234'],
  [{ restrict: '\u4e00-\u9fa5' }, 'a赤1霄', '赤霄'],
  [{ editable: false }, '赤', ''],
])('a text input with %j accepts of "%s" only "%s"', (props, typed, text) => {
  const input = setProps(new TextInput(), props);
  const changes: string[] = [];
  input.on('change', (now: string) => changes.push(now));
  input.type(typed);
  expect(input.text).toBe(text);
  // Dropped characters emit nothing, so '赤霄' gives just '赤' and '赤霄'.
  expect(changes).toEqual([...text].map((_, k) => [...text].slice(0, k + 1).join('')));
});
