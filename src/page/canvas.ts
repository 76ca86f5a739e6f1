/** A canvas with its way to the graphics card. A phone takes long to lay that; here it does so while the scripts come. */
export function openCanvas(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  return canvas;
}
