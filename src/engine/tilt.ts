/**
 * Reports the front-back tilt of the device in degrees, whenever it changes. A device without the sensor reports
 * nothing.
 */
export function watchTilt(listener: (degrees: number) => void): void {
  addEventListener('deviceorientation', ({ beta }) => {
    if (beta !== null) listener(beta);
  });
}
