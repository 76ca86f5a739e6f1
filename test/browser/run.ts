import { openAll } from './openAll';
import { signIn } from './session';

// Starts the built product, signs in, opens every window and takes the server away: the last check of `npm test`.
const session = await signIn({});
let { passed, failed } = await openAll(session, '.cache/windows.png');
if (await session.outage(3000)) passed++;
else {
  failed++;
  console.log('The game did not come back after the port was closed.');
}
await session.close();
console.log(`Pictures of all windows: .cache/windows.png\n${passed} passed, ${failed} failed`);
process.exitCode = failed || !passed ? 1 : 0;
