/** Twice the width of the stage: the game draws nothing sharper. */
const WIDEST = 1280;

/**
 * A canvas with its WebGL context. Phones need long to make one, so it is made while the scripts load. Each change of its
 * size takes long, too: it begins with that of the picture whose place the game will take.
 */
export function openCanvas(picture: Element): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  const { width, height } = picture.getBoundingClientRect();
  canvas.width = Math.min(Math.round(width * devicePixelRatio), WIDEST);
  canvas.height = Math.round((canvas.width * height) / width);
  canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  return canvas;
}
