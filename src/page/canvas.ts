/** Most pixels in width. The game draws with at most two pixels for each pixel of its stage, which is 640 wide. */
const WIDEST = 1280;

/**
 * Makes a canvas with its WebGL context. This takes phones long, so it happens while the scripts load. A change of its
 * size takes long, too. It therefore begins with the size of the loading picture, which the game will replace.
 */
export function openCanvas(picture: Element): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  const { width, height } = picture.getBoundingClientRect();
  canvas.width = Math.min(Math.round(width * devicePixelRatio), WIDEST);
  canvas.height = Math.round((canvas.width * height) / width);
  canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  return canvas;
}
