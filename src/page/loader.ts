import { offerRetry } from './retry';
import { setting } from './shell';

interface Manifest {
  /** Engine and libraries. */
  initial: string[];
  game: string[];
}

/** Loads the client: first its version, then the scripts of its manifest, one after the other. */
export function loadClient(done: () => void): void {
  loadSingleScript('version.js', async () => {
    showBackdrop();
    try {
      const response = await fetch(contentAddress(`manifest.json?v=${Math.random()}`));
      const { initial, game }: Manifest = await response.json();
      loadScript([...initial, ...game], done);
    } catch (error) {
      fail(error);
    }
  });
}

/** The client asks for one of these pictures by the same address, and so gets it without another way. */
function showBackdrop(): void {
  for (const part of document.querySelectorAll<HTMLImageElement | HTMLSourceElement>('.backdrop [data-file]')) {
    part.srcset = `${part.dataset.file}?v=${globalThis.versionId}`;
  }
}

export function loadScript([first, ...rest]: string[], done: () => void): void {
  if (first) loadSingleScript(first, () => loadScript(rest, done));
  else done();
}

export function loadSingleScript(path: string, done: () => void): void {
  const script = document.createElement('script');
  script.type = 'module';
  script.async = false;
  script.src = contentAddress(path);
  script.onload = () => {
    script.remove();
    done();
  };
  script.onerror = () => fail(`no script ${script.src}`);
  document.body.append(script);
}

const contentAddress = (path: string) => new URL(path, new URL(setting('content-host'), document.baseURI)).href;

function fail(error: unknown): void {
  console.error('loading the client:', error);
  offerRetry();
}
