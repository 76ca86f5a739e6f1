import { writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import './build';
import { openAll } from '../test/browser/openAll';
import { signIn } from '../test/browser/session';

// Draws a window, popup or scene: npm run look -- 205 --height 1336
// A player of long standing sees it; with --new one who has just begun.

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    all: { type: 'boolean' },
    height: { type: 'string', default: '1136' },
    new: { type: 'boolean' },
    out: { type: 'string' },
  },
});
const [id] = positionals;
const session = await signIn({ height: Number(values.height), account: values.new ? 'newcomer' : undefined });
const out = values.out ?? `.cache/${id ?? 'windows'}.png`;
if (values.all) await openAll(session, out);
else if (id) {
  for (const fault of await session.open(id)) console.log(fault);
  writeFileSync(out, await session.page.screenshot());
} else console.log(`Name one of these, or --all: ${(await session.ids()).join(' ')}`);
if (id || values.all) console.log(out);
await session.close();
