/*
 * Lays pictures out in a grid, scaled to one width with a line for the name above each, and
 * returns the whole sheet as one PNG.
 */
import { createCanvas, GlobalFonts, loadImage } from '@napi-rs/canvas';

const font = 'node_modules/@expo-google-fonts/noto-sans-sc/700Bold/NotoSansSC_700Bold.ttf';
const columns = 10;
const width = 240;
const line = 28;

/** Draws screenshots side by side, each below its name. The name is red if there was a fault. */
export async function drawSheet(shots: { name: string; png: Buffer; faulty: boolean }[]): Promise<Buffer> {
  GlobalFonts.registerFromPath(font, 'Sheet');
  const pictures = await Promise.all(shots.map(({ png }) => loadImage(png)));
  // All rows are as high as the tallest picture needs: 640 by 1136 becomes 240 by 426, plus 28 for
  // the name.
  const height = Math.max(...pictures.map((picture) => (picture.height / picture.width) * width)) + line;
  const canvas = createCanvas(Math.min(columns, shots.length) * width, Math.ceil(shots.length / columns) * height);
  const pen = canvas.getContext('2d');
  // No fill colour is set yet, so this paints the default black behind the names.
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.font = '20px Sheet';
  for (const [k, picture] of pictures.entries()) {
    const x = (k % columns) * width;
    const y = Math.floor(k / columns) * height;
    pen.fillStyle = shots[k].faulty ? '#ff5544' : '#ffffff';
    pen.fillText(shots[k].name, x + 6, y + line - 7);
    pen.drawImage(picture, x, y + line, width - 4, ((width - 4) * picture.height) / picture.width);
  }
  return canvas.encode('png');
}
