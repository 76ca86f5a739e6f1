import {
  type Container,
  EventBoundary,
  FederatedPointerEvent,
  type PointData,
  updateRenderGroupTransforms,
} from 'pixi.js';

/** Milliseconds of a frame at 60 frames per second. */
export const FRAME_TIME = 1000 / 60;

/** Touches the display tree as a phone does, with the library's own events. */
export class Touches {
  private boundary: EventBoundary;
  /** Fingers on the screen, the first one first. */
  private fingers = new Set<number>();

  constructor(private root: Container) {
    root.enableRenderGroup();
    this.boundary = new EventBoundary(root);
  }

  /** The part that a touch at that place would hit. */
  hit({ x, y }: PointData): Container | null {
    this.settle();
    return this.boundary.hitTest(x, y);
  }

  down(at: PointData, finger = 1): void {
    this.send('pointerover', at, finger);
    this.send('pointerdown', at, finger);
  }

  move(at: PointData, finger = 1): void {
    this.send('pointermove', at, finger);
  }

  up(at: PointData, finger = 1): void {
    this.send('pointerup', at, finger);
    this.send('pointerleave', at, finger);
  }

  tap(at: PointData): void {
    this.down(at);
    this.up(at);
  }

  /** Moves a finger evenly over the stage. `pass` lets the time of each frame pass. */
  async drag(from: PointData, to: PointData, ms: number, pass: (ms: number) => unknown): Promise<void> {
    const steps = Math.max(1, Math.round(ms / FRAME_TIME));
    this.down(from);
    for (let step = 1; step <= steps; step++) {
      await pass(ms / steps);
      const part = step / steps;
      this.move({ x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part });
    }
    this.up(to);
  }

  private send(type: string, at: PointData, finger: number): void {
    this.settle();
    if (type === 'pointerdown') this.fingers.add(finger);
    const [first = finger] = this.fingers;
    const event = new FederatedPointerEvent(this.boundary);
    Object.assign(event, {
      type,
      pointerId: finger,
      pointerType: 'touch',
      isPrimary: finger === first,
      button: 0,
      buttons: 1,
    });
    event.nativeEvent = {} as PointerEvent;
    event.global.copyFrom(at);
    event.screen.copyFrom(at);
    event.client.copyFrom(at);
    this.boundary.mapEvent(event);
    if (type === 'pointerup') this.fingers.delete(finger);
  }

  /** Updates the places of all parts, as drawing a frame does. */
  settle(): void {
    updateRenderGroupTransforms(this.root.renderGroup, true);
  }
}
