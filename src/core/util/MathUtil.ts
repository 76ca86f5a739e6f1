export class MathUtil {
  static getDistence(x1: number, y1: number, x2: number, y2: number): number {
    return Math.hypot(x2 - x1, y2 - y1);
  }

  /** Direction from the first point to the second as a rotation: 0 to the right, 90 downwards, up to 180. */
  static getAngle(x1: number, y1: number, x2: number, y2: number): number {
    return (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
  }
}
