import { writeFileSync } from 'node:fs';
import { setTimeout } from 'node:timers/promises';
import { parseArgs } from 'node:util';
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { MINUTE, SECOND } from '../src/engine/units';
import { checkOut, Mistake, wholeNumber } from './mistake';

// Draws a fight as a film strip, with a picture every 100 ms: npm run film -- --stage 30 --from 2000 --to 6000
// Without a stage it shows the idle fight of the main screen. With the number of a window and taps, it shows what these
// lead to: npm run film -- 211 rival1 --from 2000
//   --from, --to   when the film begins and ends, in milliseconds. Without --to it lasts four seconds
//   --every        milliseconds between two pictures
//   --account      who plays instead of a veteran: day2 to day50 are on that day. --new takes a new player
//   --height       the height of the screen, whose width is 640
//   --cut          the part of the screen to show: x,y,width,height
//   --columns      how many pictures are side by side
//   --cell         how wide each of them is
//   --out          the file to draw, instead of .cache/film.png

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    account: { type: 'string' },
    stage: { type: 'string' },
    from: { type: 'string', default: '0' },
    to: { type: 'string' },
    every: { type: 'string', default: '100' },
    height: { type: 'string', default: '1136' },
    new: { type: 'boolean' },
    out: { type: 'string' },
    columns: { type: 'string', default: '8' },
    cell: { type: 'string', default: '320' },
    cut: { type: 'string' },
  },
});

const SCREEN_WIDTH = 640;
const FRAME_TIME = 50;
/** Milliseconds that a film lasts if its end isn't given. */
const LENGTH = 4000;
const MOST_TIME = 10 * MINUTE;
/** How often the film says how far it is. */
const REPORT_INTERVAL = 10 * SECOND;
/** Most sentences of a talk that are tapped away. */
const MOST_SENTENCES = 20;

const from = wholeNumber('--from', values.from, 0, MOST_TIME);
const to = values.to === undefined ? from + LENGTH : wholeNumber('--to', values.to, from + 1, MOST_TIME);
const every = wholeNumber('--every', values.every, FRAME_TIME, MOST_TIME);
const height = wholeNumber('--height', values.height, 320, 4000);
const stage = values.stage && String(wholeNumber('--stage', values.stage, 1, 100_000));
const columns = wholeNumber('--columns', values.columns, 1, 100);
const cellWidth = wholeNumber('--cell', values.cell, 10, 640);
const [x, y, width, tall, ...others] = (values.cut ?? `0,0,${SCREEN_WIDTH},${height}`).split(',').map(Number);
if (!(x >= 0 && y >= 0 && width > 0 && tall > 0 && x + width <= SCREEN_WIDTH && y + tall <= height) || others.length)
  throw new Mistake(`--cut takes x,y,width,height of a part of the screen, which is ${SCREEN_WIDTH} × ${height}.`);
checkOut(values.out);
await import('./build');
// Loads the game only now, so that a mistake above is told at once.
const { signIn } = await import('../test/browser/session');
const { accountOf } = await import('./account');
const { rows } = await import('../server/core/tables');
if (stage && !rows('wf_battle').find(stage)) throw new Mistake(`The campaign has no stage ${stage}.`);

/** The time of page and server while the film is drawn. It goes on frame by frame, however long a picture takes. */
let held: number | undefined;
const [id, ...taps] = positionals;
console.log('Film: the game starts');
const { page, game, open, say, placeOf, close } = await signIn({
  height,
  account: accountOf(values),
  now: () => held ?? Date.now(),
  holds: true,
});
page.on('console', (message) => message.type() === 'error' && console.log(message.text()));
// Closes the offers of the day, which would cover the fight.
await open(id ?? '2');
if (stage) await say(`gk|${stage}`);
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

async function tap(part: string): Promise<void> {
  const at = await placeOf(part);
  await page.mouse.click(at.x, at.y);
}

/** Taps talks away, before a fight and in it, as they stop everything else. */
async function hearOut(): Promise<void> {
  const isHeard = () =>
    tap('content').then(
      () => true,
      () => false,
    );
  for (let said = 0; said < MOST_SENTENCES && (await isHeard()); said++) await pass(1000);
}

if (stage) {
  await hearOut();
  await tap('挑战首领');
  // Gives files time to load, as they don't follow the held time.
  await setTimeout(1500);
}
// The film begins at the last tap.
for (const [k, part] of taps.entries()) {
  if (k) await pass(600);
  await tap(part);
  await setTimeout(1500);
}
console.log('Film: the pictures begin');
await pass(from);
// The usual way to take a screenshot waits for frames of the page, and these are held.
const browser = await page.context().newCDPSession(page);
const clip = { x, y, width, height: tall, scale: 1 };
const pictures = [];
const count = Math.ceil((to - from) / every);
const report = setInterval(() => console.log(`Film: ${pictures.length} of ${count} pictures taken`), REPORT_INTERVAL);
for (let at = from; at < to; at += every) {
  await hearOut();
  const { data } = await browser.send('Page.captureScreenshot', { format: 'jpeg', quality: 90, clip });
  pictures.push(await loadImage(Buffer.from(data, 'base64')));
  await pass(every);
}
clearInterval(report);
await close();

const row = (tall * cellWidth) / width;
const canvas = createCanvas(cellWidth * Math.min(columns, pictures.length), row * Math.ceil(pictures.length / columns));
const pen = canvas.getContext('2d');
for (const [k, picture] of pictures.entries()) {
  pen.drawImage(picture, (k % columns) * cellWidth, Math.floor(k / columns) * row, cellWidth - 4, row - 4);
  pen.fillStyle = '#fff';
  pen.fillText(`${from + k * every}`, (k % columns) * cellWidth + 4, Math.floor(k / columns) * row + 12);
}
const out = values.out ?? '.cache/film.png';
writeFileSync(out, await canvas.encode('png'));
console.log(out);
