import { openAll } from './openAll';
import { signIn } from './session';

// The last check of `npm test`: starts the built game, signs in, opens every window, and closes the server's port for a
// while.
// A small screen takes a quarter of the time to draw, and is still larger than the pictures on the sheet.
const session = await signIn({ width: 320, height: 568, codeAfter: 2000 });
let { passed, failed } = await openAll(session, '.cache/windows.png');
if (await session.outage(3000)) passed++;
else {
  failed++;
  console.log('The game did not come back after the port was closed.');
}
await session.close();
console.log(`Pictures of all windows: .cache/windows.png\n${passed} passed, ${failed} failed`);
process.exitCode = failed || !passed ? 1 : 0;
