import {
  type Container,
  DOMAdapter,
  getMaxFragmentPrecision,
  type RenderGroup,
  TexturePool,
  WebGLRenderer,
} from 'pixi.js';
import { assign } from './assign';
import { clock } from './clock';
import { Decoder } from './decoder';
import { learnPictures, Picture } from './picture';
import { resources } from './resources';
import type { Stage } from './stage';
import { learnLetters, redrawTexts } from './textLayout';

/** Most device pixels for one pixel of the stage. More would cost a phone frames, and nobody would see a difference. */
const MOST_RESOLUTION = 2;
/**
 * Most pictures that one draw call may use. More would save calls, but each pixel would need longer to find its
 * picture.
 */
const MOST_TEXTURES = 4;
/** Least milliseconds between two frames. On faster screens, some frames are skipped. */
const SHORTEST_FRAME = 10;
/**
 * Most milliseconds that a frame adds to the clock. After a longer stop, such as a closed laptop, the game goes on
 * where it was.
 */
const LONGEST_FRAME = 1000;
/**
 * Milliseconds after which the screen is drawn again even if nothing seems to have changed. Some changes don't reach
 * the display library.
 */
const REDRAW_INTERVAL = 500;
/**
 * Milliseconds for which texts out of sight keep their pictures. A thousand texts take as much memory as three screens.
 */
const TEXT_LIFETIME = 20_000;

/** Draws the stage in `host`, and tells it about frames, its size, its visibility and touches. */
export async function showInPage(stage: Stage, host: HTMLElement): Promise<void> {
  limitTouches(host);
  new ResizeObserver(() => stage.setScreenSize(host.clientWidth, host.clientHeight)).observe(host);
  stage.setScreenSize(host.clientWidth, host.clientHeight);
  learnPictures();
  learnLetters();
  Decoder.begin();
  const renderer = await makeRenderer();
  drawTextsHere();
  resources.on('font', redrawTexts);
  stage.draws = (target, frame) => renderer.generateTexture({ target, frame });
  runFrames(stage, renderer, host);
}

async function makeRenderer(): Promise<WebGLRenderer> {
  const renderer = new WebGLRenderer();
  // The page usually has made a canvas while it loaded the scripts.
  const canvas = globalThis.page?.canvas ?? document.createElement('canvas');
  if (globalThis.page) globalThis.page.canvas = canvas;
  const context = canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  if (context) {
    learnPrecision(context);
    answerHere(context);
  }
  const unseen = { gcMaxUnusedTime: TEXT_LIFETIME, gcFrequency: TEXT_LIFETIME / 2 };
  // The canvas keeps its size until the first frame. Only then does the stage know its own size.
  const { width, height } = canvas;
  const init = () => renderer.init({ canvas, context, width, height, ...unseen });
  await (context ? withoutTrial(context, init) : init());
  renderer.limits.maxBatchableTextures = Math.min(MOST_TEXTURES, renderer.limits.maxBatchableTextures);
  forgetClosedLists(renderer);
  return renderer;
}

/**
 * Lets texts in lists leave the graphics card, too. Each list is a group of its own, and the display library would take
 * its texts for visible even after the window has closed.
 */
function forgetClosedLists(renderer: WebGLRenderer): void {
  const gc = renderer.gc as unknown as { updateRenderableGCTick(part: Container, now: number): void };
  const keep = gc.updateRenderableGCTick;
  gc.updateRenderableGCTick = (part, now) => {
    const group = part.renderGroup ?? part.parentRenderGroup;
    if (group?.gcTick === renderer.tick - 1) keep.call(gc, part, now);
  };
}

/** Advances the clock with the browser's frames, and draws the stage if something has changed. */
function runFrames(stage: Stage, renderer: WebGLRenderer, host: HTMLElement): void {
  let last = 0;
  let drawn = 0;
  let cleared = 0;
  let laidOut = '';
  // Each picture goes to the graphics card as soon as it is decoded. Otherwise a window would have to wait for this
  // when it opens.
  Picture.decoded = (picture) => {
    renderer.texture.initSource(picture);
    // The screen may already show the picture, which was empty until now.
    picture.update();
    drawn = 0;
  };
  const tellActive = () => {
    last = performance.now();
    stage.active = document.visibilityState === 'visible';
  };
  document.addEventListener('visibilitychange', tellActive);
  tellActive();

  const frame = (now: number) => {
    requestAnimationFrame(frame);
    if (now - last < SHORTEST_FRAME) return;
    clock.tick(Math.min(now - last, LONGEST_FRAME));
    last = now;
    // The page shows its own loading screen until the stage has something to show.
    if (!stage.isSeen && stage.isBlank) return;
    stage.isSeen = true;
    if (!renderer.canvas.isConnected) host.append(renderer.canvas);
    const layout = [stage.width, stage.height, stage.zoom, devicePixelRatio].join();
    if (layout !== laidOut) layOut(renderer, stage);
    else if (now - drawn < REDRAW_INTERVAL && !hasChanged(stage.renderGroup)) return;
    laidOut = layout;
    drawn = now;
    renderer.render(stage);
    Picture.makeRoom(renderer.gc.now);
    if (now - cleared < TEXT_LIFETIME) return;
    // The display library takes back the pictures of texts out of sight, but keeps them for later texts.
    TexturePool.clear();
    cleared = now;
  };
  requestAnimationFrame(frame);
}

/**
 * Tells the display library how precisely the graphics card calculates. The library would open a second WebGL context
 * to find out, which takes a phone half a second.
 */
function learnPrecision(gl: WebGL2RenderingContext): void {
  const adapter = DOMAdapter.get();
  DOMAdapter.set({ ...adapter, createCanvas: () => ({ getContext: () => gl }) as unknown as HTMLCanvasElement });
  getMaxFragmentPrecision();
  DOMAdapter.set(adapter);
}

/**
 * Keeps the display library from asking for a dozen extensions, which takes a phone a tenth of a second. Only one is
 * needed.
 */
function answerHere(gl: WebGL2RenderingContext): void {
  const ask = gl.getExtension.bind(gl);
  gl.getExtension = (name: string): any => (name === 'WEBGL_lose_context' ? ask(name) : null);
}

/**
 * Skips a test in which the display library compiles shaders to find out how many pictures a shader can use. A phone
 * would have to wait for its graphics card, and every card can use `MOST_TEXTURES`.
 */
async function withoutTrial(gl: WebGL2RenderingContext, init: () => Promise<void>): Promise<void> {
  const { compileShader, getShaderParameter } = gl;
  assign(gl, { compileShader: () => {}, getShaderParameter: () => true });
  await init();
  assign(gl, { compileShader, getShaderParameter });
}

/** Makes the browser draw texts on the processor. On the graphics card, each text would have to be waited for. */
function drawTextsHere(): void {
  const adapter = DOMAdapter.get();
  const createCanvas: typeof adapter.createCanvas = (width, height) => {
    const canvas = adapter.createCanvas(width, height);
    canvas.getContext('2d', { willReadFrequently: true });
    return canvas;
  };
  DOMAdapter.set({ ...adapter, createCanvas });
}

const sharpness = ({ zoom }: Pick<Stage, 'zoom'>): number => Math.min(zoom * devicePixelRatio, MOST_RESOLUTION);

function layOut(renderer: WebGLRenderer, { width, height, zoom }: Stage): void {
  renderer.resize(width, height, sharpness({ zoom }));
  const { style } = renderer.canvas;
  style.width = `${width * zoom}px`;
  style.height = `${height * zoom}px`;
}

/** Whether anything in the group has changed since it was last drawn. */
function hasChanged(group: RenderGroup): boolean {
  return (
    group.structureDidChange ||
    group.childrenRenderablesToUpdate.index > 0 ||
    Object.values(group.childrenToUpdate).some(({ index }) => index > 0) ||
    group.renderGroupChildren.some(hasChanged)
  );
}

/**
 * Ignores a third finger, as the game handles only two. If the system cancels a touch, the finger counts as released.
 */
function limitTouches(host: HTMLElement): void {
  const fingers = new Set<number>();
  const ignored = new Set<number>();
  const keep = (event: PointerEvent) => {
    if (ignored.has(event.pointerId)) event.stopImmediatePropagation();
  };
  addEventListener(
    'pointerdown',
    (event) => {
      if (!host.contains(event.target as Node)) return;
      // The browser calls a finger primary only if no other one is down. All fingers known before have left unnoticed.
      if (event.isPrimary) for (const known of [fingers, ignored]) known.clear();
      (fingers.size < 2 ? fingers : ignored).add(event.pointerId);
      keep(event);
    },
    true,
  );
  addEventListener('pointermove', keep, true);
  addEventListener(
    'pointerup',
    (event) => {
      keep(event);
      fingers.delete(event.pointerId);
      ignored.delete(event.pointerId);
    },
    true,
  );
  addEventListener('pointercancel', ({ pointerId, pointerType }) =>
    dispatchEvent(new PointerEvent('pointerup', { pointerId, pointerType })),
  );
}
