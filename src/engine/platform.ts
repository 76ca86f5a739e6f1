import type { Http } from './http';
import { type Files, resources } from './resources';
import type { Socket } from './socket';
import { Stage } from './stage';
import type { TextStore } from './storage';

/** What the client needs from the world around it. */
export interface Platform {
  files: Files;
  storage: TextStore;
  http: Http;
  /** A new, unopened one. */
  socket(): Socket;
  /** Tells that a socket to this address will soon be opened. */
  expectSocket(url: string): void;
  /** Tells the front-back tilt of the device in degrees, whenever it changes. */
  watchTilt(listener: (degrees: number) => void): void;
  /** Draws the stage from now on, tells it its screen and whether the app is in front, and moves the clock. */
  show(stage: Stage): Promise<void>;
}

/** The page's own, or a test's. */
export let platform: Platform;

export async function startEngine(device: Platform): Promise<void> {
  platform = device;
  resources.files = device.files;
  await device.show(Stage.instance);
}
