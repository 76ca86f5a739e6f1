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
    fetchFiles();
    try {
      const response = await fetch(contentAddress(`manifest.json?v=${Math.random()}`));
      const { initial, game }: Manifest = await response.json();
      const scripts = [...initial, ...game];
      scripts.forEach(fetchScript);
      loadScript(scripts, done);
    } catch (error) {
      fail(error);
    }
  });
}

/** Files that the page names: its own picture, and what the client asks for first, by the same addresses. */
function fetchFiles(): void {
  for (const part of document.querySelectorAll<HTMLElement>('[data-file]')) {
    const address = `${part.dataset.file}?v=${globalThis.versionId}`;
    if (part instanceof HTMLLinkElement) Object.assign(part, { href: address, rel: 'preload' });
    else part.setAttribute('srcset', address);
  }
}

/** Scripts run one after the other, but come over the network at the same time. */
function fetchScript(path: string): void {
  document.head.append(
    Object.assign(document.createElement('link'), { rel: 'modulepreload', href: contentAddress(path) }),
  );
}

function loadScript([first, ...rest]: string[], done: () => void): void {
  if (first) loadSingleScript(first, () => loadScript(rest, done));
  else done();
}

function loadSingleScript(path: string, done: () => void): void {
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
