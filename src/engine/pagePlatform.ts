import { pageFiles } from './files';
import { pageHttp } from './http';
import type { Platform } from './platform';
import { showInPage } from './screen';
import { layLink, PageSocket } from './socket';
import { PageStore } from './storage';
import { watchTilt } from './tilt';

/** The platform of a browser. The game is drawn inside `host`. */
export const pagePlatform = (host: HTMLElement): Platform => ({
  files: pageFiles,
  storage: new PageStore(),
  http: pageHttp,
  socket: () => new PageSocket(),
  expectSocket: layLink,
  watchTilt,
  show: (stage) => showInPage(stage, host),
});
