import { openAll } from './openAll';
import { signIn } from './session';

// The last check of `npm test`: starts the built game, signs in, opens every window, and closes the server's port for a
// while.
// A small screen takes a quarter of the time to draw, and is still larger than the pictures on the sheet.
const session = await signIn({ width: 320, height: 568, codeAfter: 2000 });
let { passed, failed } = await openAll(session, '.cache/windows.png');
const expect = (isRight: boolean, fault: string) => {
  if (isRight) passed++;
  else failed++;
  if (!isRight) console.log(fault);
};
expect(await session.outage(3000), 'The game did not come back after the port was closed.');
const old = await session.page.context().browser()!.newPage();
await old.addInitScript('delete Array.prototype.toSorted');
await old.goto(session.page.url(), { waitUntil: 'commit' });
const note = old.getByText('浏览器版本太旧').waitFor({ timeout: 10_000 });
expect(await note.then(() => true).catch(() => false), 'An old browser does not say that it is too old.');
await session.close();
console.log(`Pictures of all windows: .cache/windows.png\n${passed} passed, ${failed} failed`);
process.exitCode = failed || !passed ? 1 : 0;
