/** A canvas with its way to the graphics card. A phone takes long to lay that; here it does so while the scripts come. */
export function openCanvas(): HTMLCanvasElement {
  const canvas = document.createElement('canvas');
  const card = canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  // The drawing library asks for each, and every first question waits for the card.
  for (const name of card?.getSupportedExtensions() ?? []) card!.getExtension(name);
  return canvas;
}
