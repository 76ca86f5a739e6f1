import { expect, test } from 'vitest';
import { withCaptions } from './captions';

const texts = new Map([
  ['1000166', '领取'],
  ['1004712', '还剩{0}天'],
  ['1004713', '长久有效，直到这张卡用完为止，谁也拿不走它'],
]);
const full = (inside: string) => `const words = { ${'some: true, '.repeat(6)}${inside} };`;

test.each([
  ['behind its number', 'say(1000166);', 'say(1000166 /* 领取 */);'],
  ['where they are new', 'say(1000166 /* 以前 */);', 'say(1000166 /* 领取 */);'],
  ['but their beginning', 'say(1004713);', 'say(1004713 /* 长久有效，直到这… */);'],
  ['above a full line', full('a: 1004712, b: 1000166'), `// “还剩{0}天” “领取”\n${full('a: 1004712, b: 1000166')}`],
  [
    'in place of old ones',
    `// “以前”\n${full('a: 1004712, b: 1000166')}`,
    `// “还剩{0}天” “领取”\n${full('a: 1004712, b: 1000166')}`,
  ],
  ['no longer above a line that has room', '// “领取”\nsay(1000166);', 'say(1000166 /* 领取 */);'],
  ['nowhere for other numbers', "say(1234567, '1000166'); // 1000166", "say(1234567, '1000166'); // 1000166"],
])('the words of a text stand %s', (_, code, captioned) => {
  expect(withCaptions(code, texts)).toBe(captioned);
  expect(withCaptions(captioned, texts)).toBe(captioned);
});
