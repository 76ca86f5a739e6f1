import { openAll } from './openAll';
import { signIn } from './session';

// Starts the built product, signs in and opens every window: the last check of `npm test`.
const session = await signIn({});
const { passed, failed } = await openAll(session, '.cache/windows.png');
await session.close();
console.log(`Pictures of all of them: .cache/windows.png\n${passed} passed, ${failed} failed`);
process.exitCode = failed || !passed ? 1 : 0;
