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
  /** Returns a new socket that isn't open yet. */
  socket(): Socket;
  /** Prepares for a socket to this address, which will be opened soon. */
  expectSocket(url: string): void;
  /** Reports the front-back tilt of the device in degrees, whenever it changes. */
  watchTilt(listener: (degrees: number) => void): void;
  /**
   * Starts to draw the stage, to run the clock, and to tell the stage its screen size and whether the app is in front.
   */
  show(stage: Stage): Promise<void>;
}

/** The browser's platform, or that of a test. */
export let platform: Platform;

export async function startEngine(device: Platform): Promise<void> {
  platform = device;
  resources.files = device.files;
  await device.show(Stage.instance);
}
