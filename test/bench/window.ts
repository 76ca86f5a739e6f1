import { Component } from '../../src/engine/component';
import { image } from '../../src/engine/image';
import { button, label } from '../../src/engine/kit';
import { each, skin, skinned, View } from '../../src/engine/skin';
import { middle, time } from './compare';
import { draw, openScreen } from './screen';

/** Milliseconds of a frame at 60 a second. */
const FRAME = 1000 / 60;
const ROUNDS = 20;

const column = (k: number) => (k % 4) * 150;
const row = (k: number) => 40 + Math.floor(k / 4) * 120;

const WindowSkin = skin(
  'WindowSkin',
  { width: 640, height: 1136 },
  each('pic', 20, (k) => image({ source: 'kit_json.well', x: column(k), y: row(k), width: 140, height: 110 })),
  each('note', 20, (k) => label({ text: `第${k}件宝物`, x: column(k), y: row(k) })),
  each('btn', 20, (k) => button('btn', { text: `领取${k}`, x: column(k), y: row(k) + 50, width: 140 })),
);
class Window extends skinned(View, WindowSkin) {}

/** Frames that a window with 60 parts takes to appear for the first time. */
export const openFirst = async () => (await openWindows()).first;
/** The same for a window that was open before. */
export const openAgain = async () => (await openWindows()).again;

/** Only the page's own work is timed: without a graphics card, drawing such a window takes a frame by itself. */
async function openWindows() {
  const renderer = await openScreen();
  const stage = new Component();
  const first: number[] = [];
  const again: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    let window!: Window;
    const open = () => {
      window ??= new Window();
      stage.addChild(window);
      renderer.render(stage);
    };
    first.push(await time(open));
    draw(renderer, stage);
    stage.removeChildren();
    draw(renderer, stage);
    again.push(await time(open));
    window.destroy({ children: true });
  }
  return { first: middle(first) / FRAME, again: middle(again) / FRAME };
}
