/** Tells the front-back tilt of the device in degrees, whenever it changes. A device without the sensor is silent. */
export function watchTilt(listener: (degrees: number) => void): void {
  addEventListener('deviceorientation', ({ beta }) => {
    if (beta !== null) listener(beta);
  });
}
