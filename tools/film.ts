import { writeFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { consoleFeature } from '../server/core/console';
import { signIn } from '../test/browser/session';

// Draws a fight as a film strip, with a picture every 100 ms: npm run film -- --stage 30 --from 2000 --to 6000
// Without a stage it shows the idle fight of the main screen. With the number of a window and taps, it shows what these
// lead to: npm run film -- 211 挑战 --from 2000
// --height works as with `look`. --new shows it to a new player, --account to another one.

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    account: { type: 'string', default: 'veteran' },
    stage: { type: 'string' },
    from: { type: 'string', default: '0' },
    to: { type: 'string', default: '4000' },
    every: { type: 'string', default: '100' },
    height: { type: 'string', default: '1136' },
    new: { type: 'boolean' },
    out: { type: 'string', default: '.cache/film.png' },
    columns: { type: 'string', default: '8' },
    /** Width of a picture on the strip. */
    cell: { type: 'string', default: '320' },
    /** The part of the screen to show: x, y, width and height. */
    cut: { type: 'string' },
  },
});
await import('./build');

const [from, to, every, height, columns] = [values.from, values.to, values.every, values.height, values.columns].map(
  Number,
);
const FRAME_TIME = 50;
/** Most sentences of a talk that are tapped away. */
const MOST_SENTENCES = 20;
const CELL_WIDTH = Number(values.cell);

/** The time of page and server while the film is drawn. It goes on frame by frame, however long a picture takes. */
let held: number | undefined;
const account = values.new ? 'newcomer' : values.account;
const [id, ...taps] = positionals;
const { page, game, open, close } = await signIn({ height, account, now: () => held ?? Date.now(), holds: true });
page.on('console', (message) => message.type() === 'error' && console.log(message.text()));
// Closes the offers of the day, which would cover the fight.
await open(id ?? '2');
held = Date.now();
await page.clock.pauseAt(held + 4000);

async function pass(ms: number): Promise<void> {
  for (let left = ms; left > 0; left -= FRAME_TIME) {
    held! += FRAME_TIME;
    game.world.tick();
    await setTimeout(4);
    await page.clock.fastForward(FRAME_TIME);
  }
}

/** Taps a part if a finger can reach it, or a place such as "320,500". */
async function tap(part: string): Promise<boolean> {
  const [x, y] = part.split(',').map(Number);
  const at = y >= 0 ? { x, y } : await page.evaluate((part) => window.game!.placeOf(part), part).catch(() => undefined);
  if (at) await page.mouse.click(at.x, at.y);
  return !!at;
}

/** Taps talks away, before a fight and in it, as they stop everything else. */
async function hearOut(): Promise<void> {
  for (let said = 0; said < MOST_SENTENCES && (await tap('content')); said++) await pass(1000);
}

if (values.stage) {
  const player = game.world.zones.map(({ players }) => players.get(account)).find((one) => one?.link)!;
  try {
    consoleFeature.console!.gk(player, values.stage);
  } catch {
    console.error(`The campaign has no stage ${values.stage}.`);
    process.exit(1);
  }
  game.world.sendTold();
  await pass(200);
  await hearOut();
  if (!(await tap('挑战首领'))) throw new Error('Something lies over 挑战首领');
  // Gives files time to load, as they don't follow the held time.
  await setTimeout(1500);
}
// The film begins at the last tap.
for (const [k, part] of taps.entries()) {
  if (k) await pass(600);
  if (!(await tap(part))) throw new Error(`Nothing to tap is called ${part}`);
  await setTimeout(1500);
}
await pass(from);
const [x, y, width, tall] = values.cut?.split(',').map(Number) ?? [0, 0, 640, height];
// The usual way to take a screenshot waits for frames of the page, and these are held.
const browser = await page.context().newCDPSession(page);
const clip = { x, y, width, height: tall, scale: 1 };
const pictures = [];
for (let at = from; at < to; at += every) {
  await hearOut();
  const { data } = await browser.send('Page.captureScreenshot', { format: 'jpeg', quality: 90, clip });
  pictures.push(await loadImage(Buffer.from(data, 'base64')));
  await pass(every);
}
await close();

const row = (tall * CELL_WIDTH) / width;
const canvas = createCanvas(
  CELL_WIDTH * Math.min(columns, pictures.length),
  row * Math.ceil(pictures.length / columns),
);
const pen = canvas.getContext('2d');
for (const [k, picture] of pictures.entries()) {
  pen.drawImage(picture, (k % columns) * CELL_WIDTH, Math.floor(k / columns) * row, CELL_WIDTH - 4, row - 4);
  pen.fillStyle = '#fff';
  pen.fillText(`${from + k * every}`, (k % columns) * CELL_WIDTH + 4, Math.floor(k / columns) * row + 12);
}
writeFileSync(values.out, await canvas.encode('png'));
console.log(values.out);
