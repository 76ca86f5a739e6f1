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

/** Files that the page names, by the addresses that the client will ask for: its own picture, and what is needed at once. */
function fetchFiles(): void {
  const links = [...document.querySelectorAll<HTMLLinkElement>('link[data-file]')];
  let missing = links.length;
  for (const link of links) {
    link.onload = link.onerror = () => {
      if (--missing === 0) fetchNext().catch(() => {});
    };
    Object.assign(link, { href: addressOf(link.dataset.file!), rel: 'preload' });
  }
  for (const part of document.querySelectorAll<HTMLElement>('picture [data-file]'))
    part.setAttribute('srcset', addressOf(part.dataset.file!));
}

/** The list of the resource pack, as far as it matters here: keys joined by commas, and the file of each. */
interface Pack {
  groups: { name: string; keys: string }[];
  resources: { name: string; url: string }[];
}

/** What every player passes on the way into the game: tables, the login, what all screens show, the main screen. */
const road = ['init', '1', 'ui', '2'];

/** The network has nothing to do while a slow phone starts the scripts. Where this fails, the client asks by itself. */
async function fetchNext(): Promise<void> {
  const { groups, resources }: Pack = await (await fetch(addressOf('resource/default.res.json'))).json();
  const keys = road.flatMap((name) => groups.find((group) => group.name === name)?.keys.split(',') ?? []);
  const urls = new Map(resources.map(({ name, url }) => [name, url]));
  for (const url of new Set(keys.map((key) => urls.get(key)!))) {
    document.head.append(
      Object.assign(document.createElement('link'), { rel: 'prefetch', href: addressOf(`resource/${url}`) }),
    );
  }
}

const addressOf = (file: string): string => `${file}?v=${globalThis.versionId}`;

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
