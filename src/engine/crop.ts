import { type Container, type Matrix, RenderContainer, type WebGLRenderer } from 'pixi.js';
import type { Size } from './layouts';

type Matrices = Record<'uProjectionMatrix' | 'uWorldTransformMatrix', Matrix>;
type Target = WebGLRenderer['renderTarget']['renderTarget'];
/** The visible part, and how far lights may shine beyond its edges. */
interface Frame extends Size {
  beyond?: { x: number; y: number };
}
interface Box {
  target: Target;
  left: number;
  bottom: number;
  right: number;
  top: number;
}

/** Rectangles that cut off what is drawn now, the innermost last, for each renderer. */
const open = new WeakMap<WebGLRenderer, Box[]>();

/**
 * Cuts off what is drawn between the two views at the edges of something that isn't turned. This is the graphics
 * card's own scissor: unlike a mask it draws nothing itself.
 */
export function cropViews(around: Frame): [begin: Container, end: Container] {
  const begin = new RenderContainer((any) => {
    const renderer = any as WebGLRenderer;
    const boxes = boxesOf(renderer);
    boxes.push(within(boxOf(begin, around, renderer), boxes.at(-1)));
    cut(renderer);
  });
  const end = new RenderContainer((any) => {
    const renderer = any as WebGLRenderer;
    boxesOf(renderer).pop();
    cut(renderer);
  });
  return [begin, end];
}

function boxesOf(renderer: WebGLRenderer): Box[] {
  let boxes = open.get(renderer);
  if (!boxes) {
    boxes = [];
    open.set(renderer, boxes);
    // Filters and cached pictures inside draw to textures of their own, which are cleared and filled whole.
    const { adaptor } = renderer.renderTarget;
    const start = adaptor.startRenderPass;
    adaptor.startRenderPass = (...pass) => {
      renderer.gl.disable(renderer.gl.SCISSOR_TEST);
      start.apply(adaptor, pass);
      cut(renderer);
    };
    // A frame that broke off must not cut the next one.
    renderer.runners.prerender.add({ prerender: () => open.set(renderer, []) });
  }
  return boxes;
}

/** Sets the scissor as the innermost rectangle of the surface that is drawn to asks. */
function cut(renderer: WebGLRenderer): void {
  const { gl } = renderer;
  const box = open.get(renderer)?.at(-1);
  if (box?.target === renderer.renderTarget.renderTarget) {
    gl.enable(gl.SCISSOR_TEST);
    gl.scissor(box.left, box.bottom, Math.max(0, box.right - box.left), Math.max(0, box.top - box.bottom));
  } else gl.disable(gl.SCISSOR_TEST);
}

function within(box: Box, outer?: Box): Box {
  if (outer?.target !== box.target) return box;
  return {
    target: box.target,
    left: Math.max(box.left, outer.left),
    bottom: Math.max(box.bottom, outer.bottom),
    right: Math.min(box.right, outer.right),
    top: Math.min(box.top, outer.top),
  };
}

/** Where the size lies on the surface, in its pixels: the same way that vertices take. */
function boxOf(
  at: Container,
  { width, height, beyond: { x, y } = { x: 0, y: 0 } }: Frame,
  renderer: WebGLRenderer,
): Box {
  const { uProjectionMatrix, uWorldTransformMatrix } = renderer.globalUniforms.uniformGroup.uniforms as Matrices;
  const { viewport, renderTarget: target } = renderer.renderTarget;
  const toSurface = uProjectionMatrix.clone().append(uWorldTransformMatrix).append(at.relativeGroupTransform);
  const corners = [toSurface.apply({ x: -x, y: -y }), toSurface.apply({ x: width + x, y: height + y })];
  const xs = corners.map(({ x }) => Math.round(viewport.x + ((x + 1) / 2) * viewport.width));
  const ys = corners.map(({ y }) => Math.round(viewport.y + ((y + 1) / 2) * viewport.height));
  return { target, left: Math.min(...xs), right: Math.max(...xs), bottom: Math.min(...ys), top: Math.max(...ys) };
}
