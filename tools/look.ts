import { readFileSync, writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { checkOut, wholeNumber } from './mistake';

// Draws a window, popup or scene: npm run look -- 205 --height 1336
// Further words are tapped first. They are names of parts, or texts on buttons: npm run look -- 203 突破 note
// 203.2 is the third tab of a window, and 5 is the city. Without a number it draws the main screen and prints all
// numbers.
// --all draws everything that has a number, with all tabs.
// The player is a veteran. --new takes a new player, and --account day7 one on the seventh day, up to day50.
// --say first gives the server a line of the tester's console: npm run look -- 247.3 --say "event|41"
// The picture goes to .cache/, or where --out says. Texts are named that are too small for a phone, or that have
// several sizes side by side.

const MAIN_SCREEN = '2';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    account: { type: 'string' },
    all: { type: 'boolean' },
    height: { type: 'string', default: '1136' },
    new: { type: 'boolean' },
    out: { type: 'string' },
    say: { type: 'string', multiple: true, default: [] },
  },
});
const height = wholeNumber('--height', values.height, 320, 4000);
checkOut(values.out);
await import('./build');
// Loads the game only now, so that a mistake above is told at once.
const { signIn } = await import('../test/browser/session');
const { openAll } = await import('../test/browser/openAll');
const { accountOf } = await import('./account');

/** Prints what is wrong with the request. */
function tell(fault: string): void {
  console.log(fault);
  process.exitCode = 1;
}

const [id = MAIN_SCREEN, ...taps] = positionals;
const session = await signIn({ height, account: accountOf(values) });
for (const line of values.say) await session.say(line);
const out = values.out ?? `.cache/${values.all ? 'windows' : id}.png`;
if (values.all) await openAll(session, out, true);
else {
  for (const fault of await session.open(id)) tell(fault);
  for (const place of taps) for (const fault of await session.tap(place)) tell(fault);
  for (const text of new Set(await session.page.evaluate(() => window.game!.oddTexts()))) console.log(text);
  writeFileSync(out, await session.page.screenshot());
}
if (!positionals.length && !values.all) {
  const constants = readFileSync('src/core/constants.ts', 'utf8').matchAll(/_ID_(\w+) = '(\d+)';(?: \/\/ (.+))?/g);
  const names = new Map(Array.from(constants, ([, name, number, words]) => [number, words ?? name.toLowerCase()]));
  console.log('The main screen. There are also:');
  for (const other of (await session.ids()).sort((a, b) => a.localeCompare(b, 'en', { numeric: true })))
    console.log(`${other}  ${names.get(other) ?? ''}`);
}
console.log(out);
await session.close();
