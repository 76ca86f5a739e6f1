import { createCanvas, GlobalFonts, Image } from '@napi-rs/canvas';

// This has to come first, as the display library looks for a browser when it is imported.
(globalThis as any).navigator ??= { userAgent: 'node' };
const { DOMAdapter } = await import('pixi.js');
// @ts-expect-error: this entry of the package comes without types
await import('pixi.js/events');

DOMAdapter.set({
  createCanvas: (width?: number, height?: number) => createCanvas(width || 1, height || 1) as any,
  createImage: () => new Image() as any,
  getCanvasRenderingContext2D: () => createCanvas(1, 1).getContext('2d').constructor as any,
  getWebGLRenderingContext: () => class {} as any,
  getNavigator: () => navigator,
  getBaseUrl: () => 'file:///',
  getFontFaceSet: () => null,
  fetch: globalThis.fetch,
  parseXML: () => null as any,
});

export { GlobalFonts };
