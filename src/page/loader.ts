import { offerRetry } from './retry';
import { setting } from './shell';

interface Manifest {
  /** Engine and libraries. */
  initial: string[];
  game: string[];
  /** Windows: the game asks for these by itself, behind its first screen. */
  later: string[];
}

/** Loads the client: first its version, then the scripts of its manifest, one after the other. Tells how far it is, up to 1. */
export function loadClient(tell: (part: number) => void, done: () => void): void {
  // Both files are asked for at once: on a phone each answer takes a while.
  const listed = fetch(contentAddress(`manifest.json?v=${Math.random()}`)).then(
    (answer): Promise<Manifest> => answer.json(),
  );
  listed.catch(() => {});
  loadSingleScript('version.js', async () => {
    const steps = new Steps(tell);
    // The build has put the addresses of pictures into the page; while developing they are known only now.
    for (const part of document.querySelectorAll<HTMLElement>(':is(picture, .loading) [data-file]'))
      part.setAttribute('srcset', addressOf(part.dataset.file!));
    const fetchFiles = expectFiles(steps);
    try {
      const { initial, game, later } = await listed;
      const scripts = [...initial, ...game];
      // A slow phone has much to do with them: they come first, the files while they start.
      void Promise.all(scripts.map((script) => fetchScript(script, steps)))
        .then(fetchFiles)
        .then(() => fetchNext(later))
        .catch(() => {});
      for (const script of scripts.slice(0, -1)) loadSingleScript(script);
      loadSingleScript(scripts.at(-1)!, done);
    } catch (error) {
      fail(error);
    }
  });
}

/** What is on its way, and how much of it has come. */
class Steps {
  private all = 0;
  private over = 0;
  private toldPart = 0;

  constructor(private tell: (part: number) => void) {}

  /** The answer tells that it has come, or never will. */
  begin(): () => void {
    this.all++;
    return () => {
      this.over++;
      // More files may have joined since the last time.
      this.toldPart = Math.max(this.toldPart, this.over / this.all);
      this.tell(this.toldPart);
    };
  }
}

/**
 * Files that the page names, by the addresses that the client will ask for at once. They count from now on; the answer
 * fetches them, and tells when all have come.
 */
function expectFiles(steps: Steps): () => Promise<unknown> {
  const links = [...document.querySelectorAll<HTMLLinkElement>('link[data-file]:not([rel])')];
  const coming = links.map((link) => {
    const over = steps.begin();
    return new Promise<void>((done) => {
      link.onload = link.onerror = () => {
        over();
        done();
      };
    });
  });
  return () => {
    for (const link of links) Object.assign(link, { href: addressOf(link.dataset.file!), rel: 'preload' });
    return Promise.all(coming);
  };
}

/** The list of the resource pack, as far as it matters here: keys joined by commas, and the file of each. */
interface Pack {
  groups: { name: string; keys: string }[];
  resources: { name: string; url: string }[];
}

/** What every player passes on the way into the game: tables, the login, what all screens show, the main screen. */
const road = ['init', '1', 'ui', '2'];
/** New players also need the guide, and the first fight with its ground. */
const firstRoad = [...road, 'guide', 'map8', 'first'];

/** Files of the windows that most players open first. */
const soon = [
  ...['windows', '203', 'equip', 'lights', 'famous', 'goods', 'later'],
  ...['5', 'equip2', '218', 'draws', 'equip1', 'bag'],
];

/** The version whose files the browser has kept: asking for them twice would only take a slow phone's time. */
const KEPT = 'kept';

/** The network has nothing to do while a slow phone starts the scripts. Where this fails, the client asks by itself. */
async function fetchNext(scripts: string[]): Promise<void> {
  const version = String(globalThis.versionId);
  if (localStorage.getItem(KEPT) === version) return;
  const { groups, resources }: Pack = await (await fetch(addressOf('resource/default.res.json'))).json();
  // Somebody who has played here has left more than a name and a version.
  const isNew = localStorage.length <= 2;
  const urls = new Map(resources.map(({ name, url }) => [name, url]));
  const filesOf = (names: string[]) => {
    const keys = names.flatMap((name) => groups.find((group) => group.name === name)?.keys.split(',') ?? []);
    return [...new Set(keys.map((key) => urls.get(key)!))];
  };
  const addressesOf = (names: string[]) => filesOf(names).map((file) => addressOf(`resource/${file}`));
  const first = Promise.all(addressesOf(isNew ? firstRoad : road).map(prefetch));
  localStorage.setItem(KEPT, version);
  await first;
  // The files come one by one, so that what the game asks for meanwhile finds a free way.
  for (const address of [...scripts.map(contentAddress), ...addressesOf(soon)]) await prefetch(address);
}

const prefetch = (href: string): Promise<void> =>
  new Promise((over) => {
    const link = { rel: 'prefetch', href, onload: over, onerror: over };
    document.head.append(Object.assign(document.createElement('link'), link));
  });

const addressOf = (file: string): string => `${file}?v=${globalThis.versionId}`;

/** Scripts run one after the other, but come over the network at the same time. */
function fetchScript(path: string, steps: Steps): Promise<void> {
  const finish = steps.begin();
  return new Promise((done) => {
    const over = () => {
      finish();
      done();
    };
    const link = { rel: 'modulepreload', href: contentAddress(path), onload: over, onerror: over };
    document.head.append(Object.assign(document.createElement('link'), link));
  });
}

/** Scripts run in the order in which they were asked for. */
function loadSingleScript(path: string, done = () => {}): void {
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
