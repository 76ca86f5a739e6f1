/** A canvas with its WebGL context. Phones need long to make one, so it is made while the scripts load. */
export function openCanvas(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  return canvas;
}
