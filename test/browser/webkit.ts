import { spawn } from 'node:child_process';
import { setTimeout } from 'node:timers/promises';
import { serve } from '../../server/serve';

// A check of `npm test`: a guest opens the built game in WebKit, the engine of all browsers on iPhones. It goes no
// further than the login, because the game takes WebKit long to draw without a graphics card.

const { url, port } = await serve({ port: 0 });
// The same port is free at this address.
const host = '127.0.0.2';
const driver = spawn('WebKitWebDriver', [`--host=${host}`, `--port=${port}`], {
  stdio: 'ignore',
  // Drawing by one thread is as quick here, and takes less of the processors.
  env: { ...process.env, LP_NUM_THREADS: '1' },
});
process.on('exit', () => driver.kill());

/** Sends a command of the WebDriver protocol. */
async function ask(path: string, body: object) {
  const answer = await fetch(`http://${host}:${port}/session${path}`, { method: 'POST', body: JSON.stringify(body) });
  const { value } = await answer.json();
  if (!answer.ok) throw new Error(value.message);
  return value;
}

const end = Date.now() + 90_000;
/** Repeats a command until it succeeds. */
async function until(path: string, body: object) {
  for (;;) {
    try {
      return await ask(path, body);
    } catch (error) {
      if (Date.now() > end) throw error;
      await setTimeout(100);
    }
  }
}

const { sessionId } = await until('', { capabilities: {} });
const script = (script: string) => [`/${sessionId}/execute/sync`, { script, args: [] }] as const;
const open = () => ask(`/${sessionId}/url`, { url: `${url}/?tool=1` });
const guest = () => ask(...script('return page.loginVars.openid'));

await open();
await until(...script('game.placeOf("startBtn")'));
const problems: string[] = await ask(...script('return game.problems()'));
const name = await guest();
// Safari does this after a week without a visit.
await ask(...script('localStorage.clear()'));
await open();
if ((await guest()) !== name) problems.push(`${name} came back as ${await guest()}`);
for (const problem of problems) console.log(problem);
process.exit(problems.length ? 1 : 0);
