/*
 * Runs commands on console requests in a played game, and checks which requests are sent, refused
 * or dropped. The reply handlers push into the shared `heard`, and each check empties it with
 * `splice(0)`, so that no entry reaches the next run or test.
 */
import { expect, test } from 'vitest';
import { play } from '../../../test/game';
import { RequestModel, RmList } from '../net/RmList';
import { command } from './command';
import { event } from './events';

class TypeEvent extends event<{ txt: string }>('TypeEvent') {}

const heard: unknown[] = [];
const body = ({ txt }: TypeEvent) => ({ txt });

test('a command sends the fields of its event, and hands the event on with the answer', async () => {
  const game = await play();
  const TypeCommand = command(TypeEvent, ({ txt }) => (txt ? RmList.CONSOLE_REQUEST : undefined), {
    body,
    reply: (_, { txt }) => heard.push(['done', txt]),
    refused: (error, { txt }) => heard.push([error?.errorCode, txt]),
  });
  for (const txt of ['gk|7', 'gk|nowhere', '']) {
    new TypeCommand().execute(new TypeEvent({ txt }));
    await game.pass(200);
  }
  // The empty text leaves no entry, because the function then returns undefined and `execute`
  // stops before it sends.
  expect(heard.splice(0)).toEqual([
    ['done', 'gk|7'],
    [expect.any(Number), 'gk|nowhere'],
  ]);
  expect(game.toasts()).toHaveLength(1);
});

test('a command that works in turn sends all its requests, while others drop those that come too fast', async () => {
  const game = await play();
  const reply = (_: unknown, { txt }: TypeEvent) => heard.push(txt);
  const Single = command(TypeEvent, RmList.CONSOLE_REQUEST, { body, reply });
  const Batch = command(TypeEvent, RmList.CONSOLE_REQUEST, { body, reply, inTurn: true });
  const run = async (Command: typeof Single) => {
    // No time passes between these calls. Without `inTurn`, the second and third find the first
    // still pending and are dropped.
    for (const stage of [1, 2, 3]) new Command().execute(new TypeEvent({ txt: `gk|${stage}` }));
    await game.pass(500);
    return heard.splice(0);
  };
  expect(await run(Single)).toEqual(['gk|1']);
  expect(await run(Batch)).toEqual(['gk|1', 'gk|2', 'gk|3']);
});

test('a request that costs something is not sent again before the answer to the first one', async () => {
  const game = await play();
  const reply = (_: unknown, { txt }: TypeEvent) => heard.push(txt);
  const Purchase = command(TypeEvent, new RequestModel(RmList.CONSOLE_REQUEST.command), { body, reply });
  game.device.lag = 40;
  for (const stage of [1, 2]) {
    // The answer to 'gk|1' is still out after the first pause, so 'gk|2' is dropped for good.
    new Purchase().execute(new TypeEvent({ txt: `gk|${stage}` }));
    await game.pass(300);
  }
  // Lets the first answer arrive. Until then, 'gk|3' would be dropped too.
  await game.pass(500);
  new Purchase().execute(new TypeEvent({ txt: 'gk|3' }));
  await game.pass(200);
  expect(heard.splice(0)).toEqual(['gk|1', 'gk|3']);
});
