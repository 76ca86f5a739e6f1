import { type Container, WebGLRenderer } from 'pixi.js';
import { pageFiles } from '../../src/engine/files';
import { learnPictures } from '../../src/engine/picture';
import { resources } from '../../src/engine/resources';
import { theme } from '../../src/engine/theme';

export const [WIDTH, HEIGHT] = [640, 1136];

/** Loads the pictures of the common parts, and makes a renderer. */
export async function openScreen(): Promise<WebGLRenderer> {
  resources.files = pageFiles;
  await resources.loadConfig('/resource/default.res.json', '/resource/');
  await resources.load('preload1');
  Object.assign(theme, resources.get('default_thm_json'));
  learnPictures();
  const renderer = new WebGLRenderer();
  await renderer.init({ width: WIDTH, height: HEIGHT });
  return renderer;
}

/** Draws, and waits until the graphics card has finished. To read a pixel makes sure of that. */
export function draw(renderer: WebGLRenderer, shown: Container): void {
  renderer.render(shown);
  const { gl } = renderer;
  gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, new Uint8Array(4));
}
