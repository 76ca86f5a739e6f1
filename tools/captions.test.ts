/*
 * Runs one table of snippets through withCaptions with a small fixed set of texts, so the cases
 * don't depend on the game's real words. Each row holds a name, the code and the result expected.
 */
import { expect, test } from 'vitest';
import { withCaptions } from './captions';

const texts = new Map([
  ['1000166', '领取'],
  ['1555', '很快就好了'],
  ['1004712', '还剩{0}天'],
  ['1004713', '长久有效，直到这张卡用完为止，谁也拿不走它'],
]);
/**
 * With the two numbers used below, this line has 113 characters, which leaves no room for words
 * behind them.
 */
const full = (inside: string) => `const words = { ${'some: true, '.repeat(6)}${inside} };`;

test.each([
  ['they stand behind the number', 'say(1000166);', 'say(1000166 /* 领取 */);'],
  ['new words replace old ones', 'say(1000166 /* 以前 */);', 'say(1000166 /* 领取 */);'],
  ['long words are cut', 'say(1004713);', 'say(1004713 /* 长久有效，直到这… */);'],
  [
    'they stand above a line without room',
    full('a: 1004712, b: 1000166'),
    `// “还剩{0}天” “领取”\n${full('a: 1004712, b: 1000166')}`,
  ],
  [
    'new words replace old ones above the line',
    `// “以前”\n${full('a: 1004712, b: 1000166')}`,
    `// “还剩{0}天” “领取”\n${full('a: 1004712, b: 1000166')}`,
  ],
  ['they move into the line when it has room again', '// “领取”\nsay(1000166);', 'say(1000166 /* 领取 */);'],
  [
    'short codes get them where a message is expected',
    'const Refusals = {\n  late: 1555,\n};\nconst WIDTH = 1555;',
    'const Refusals = {\n  late: 1555 /* 很快就好了 */,\n};\nconst WIDTH = 1555;',
  ],
  ['other numbers get none', "say(1234567, '1000166'); // 1000166", "say(1234567, '1000166'); // 1000166"],
])('captions of text numbers: %s', (_, code, captioned) => {
  expect(withCaptions(code, texts)).toBe(captioned);
  // A second run over its own result must change nothing, or checkRules would report files that
  // are already captioned.
  expect(withCaptions(captioned, texts)).toBe(captioned);
});
