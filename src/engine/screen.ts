import { DOMAdapter, getMaxFragmentPrecision, type RenderGroup, WebGLRenderer } from 'pixi.js';
import { assign } from './assign';
import { clock } from './clock';
import { Decoder } from './decoder';
import { learnPictures, Picture } from './picture';
import { resources } from './resources';
import type { Stage } from './stage';
import { learnLetters, redrawTexts } from './textLayout';

/**
 * Most device pixels for one pixel of the stage: more would cost a phone frames, and nobody would see the difference.
 */
const MOST_RESOLUTION = 2;
/**
 * How many pictures one draw call may use. More would save calls, but each pixel has to find its picture among them.
 */
const MOST_TEXTURES = 4;
/** Least milliseconds from one frame to the next. Faster screens leave frames out. */
const SHORTEST_FRAME = 10;
/**
 * Most milliseconds that a frame lets pass: after a longer stop, such as a closed lid, the game goes on where it stood.
 */
const LONGEST_FRAME = 1000;
/** Milliseconds after which an unchanged screen is drawn again, for changes that the library doesn't note. */
const REDRAW_INTERVAL = 500;
/**
 * Milliseconds for which texts out of sight keep their pictures: a thousand take as much of a phone as three screens.
 */
const TEXT_LIFETIME = 20_000;

/** Draws the stage on a canvas in the element, and passes on the page's frames, size, visibility and touches. */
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
  // The page has made one while the scripts came, unless they came first.
  const canvas = globalThis.page?.canvas ?? document.createElement('canvas');
  if (globalThis.page) globalThis.page.canvas = canvas;
  const context = canvas.getContext('webgl2', { alpha: false, antialias: false, stencil: true });
  if (context) {
    learnPrecision(context);
    answerHere(context);
  }
  const unseen = { gcMaxUnusedTime: TEXT_LIFETIME, gcFrequency: TEXT_LIFETIME / 2 };
  // The canvas keeps its size until the first picture, when the stage has found its own.
  const { width, height } = canvas;
  const init = () => renderer.init({ canvas, context, width, height, ...unseen });
  await (context ? withoutTrial(context, init) : init());
  renderer.limits.maxBatchableTextures = Math.min(MOST_TEXTURES, renderer.limits.maxBatchableTextures);
  return renderer;
}

/** Lets time go by with the page's frames, and draws the stage where something has changed. */
function runFrames(stage: Stage, renderer: WebGLRenderer, host: HTMLElement): void {
  let last = 0;
  let drawn = 0;
  let laidOut = '';
  // The graphics card gets pictures as they come, not in the frame that opens a window.
  Picture.decoded = (picture) => {
    renderer.texture.initSource(picture);
    // The picture may be on the screen already, as an empty one.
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
    // The page shows that it is loading until there is something to see.
    if (!stage.isSeen && stage.isBlank) return;
    stage.isSeen = true;
    if (!renderer.canvas.isConnected) host.append(renderer.canvas);
    const layout = [stage.width, stage.height, stage.zoom, devicePixelRatio].join();
    if (layout !== laidOut) layOut(renderer, stage);
    else if (now - drawn < REDRAW_INTERVAL && !hasChanged(stage.renderGroup)) return;
    laidOut = layout;
    drawn = now;
    renderer.render(stage);
  };
  requestAnimationFrame(frame);
}

/** The library would open a second link to the graphics card to ask this, which takes a phone half a second. */
function learnPrecision(gl: WebGL2RenderingContext): void {
  const adapter = DOMAdapter.get();
  DOMAdapter.set({ ...adapter, createCanvas: () => ({ getContext: () => gl }) as unknown as HTMLCanvasElement });
  getMaxFragmentPrecision();
  DOMAdapter.set(adapter);
}

/** The library asks for a dozen extensions, which takes a phone a tenth of a second, and needs one. */
function answerHere(gl: WebGL2RenderingContext): void {
  const ask = gl.getExtension.bind(gl);
  gl.getExtension = (name: string): any => (name === 'WEBGL_lose_context' ? ask(name) : null);
}

/**
 * To learn how many pictures a shader can tell apart, the library compiles one, and a phone waits for its graphics card
 * meanwhile. Every card can tell as many as we ask for.
 */
async function withoutTrial(gl: WebGL2RenderingContext, init: () => Promise<void>): Promise<void> {
  const { compileShader, getShaderParameter } = gl;
  assign(gl, { compileShader: () => {}, getShaderParameter: () => true });
  await init();
  assign(gl, { compileShader, getShaderParameter });
}

/** Draws texts by the processor: a browser would draw each one on the graphics card, and wait for it. */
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

/** Whether the library has noted any change since it last drew the group. */
function hasChanged(group: RenderGroup): boolean {
  return (
    group.structureDidChange ||
    group.childrenRenderablesToUpdate.index > 0 ||
    Object.values(group.childrenToUpdate).some(({ index }) => index > 0) ||
    group.renderGroupChildren.some(hasChanged)
  );
}

/** The game knows two fingers; a third one is kept from it. A touch that the system takes away ends outside. */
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
      // A first finger is always alone: others have left without the page hearing of it.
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
