import { type Container, type Matrix, RenderContainer, type WebGLRenderer } from 'pixi.js';
import type { Size } from './layouts';

type Matrices = Record<'uProjectionMatrix' | 'uWorldTransformMatrix', Matrix>;
type Target = WebGLRenderer['renderTarget']['renderTarget'];
/** The visible area, and the pixels beyond its edges in which lights are still visible. */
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

/** For each renderer, the rectangles that cut off what is drawn now. The innermost is the last. */
const open = new WeakMap<WebGLRenderer, Box[]>();

/**
 * Returns two views. Whatever is drawn between them is cut off at the edges of `around`, which must not be rotated. The
 * graphics card does this by its scissor, which costs less than a mask.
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
    // Filters and cached pictures draw to textures of their own. The scissor must not cut these.
    const { adaptor } = renderer.renderTarget;
    const start = adaptor.startRenderPass;
    adaptor.startRenderPass = (...pass) => {
      renderer.gl.disable(renderer.gl.SCISSOR_TEST);
      start.apply(adaptor, pass);
      cut(renderer);
    };
    // If an error has stopped the last frame, its rectangles must not cut this one.
    renderer.runners.prerender.add({ prerender: () => open.set(renderer, []) });
  }
  return boxes;
}

/** Sets the scissor to the innermost rectangle, if that belongs to the surface that is drawn to now. */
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

/** The edges of the area in the surface's pixels, calculated as the graphics card does it for vertices. */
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
