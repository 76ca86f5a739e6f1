import { offerRetry } from './retry';
import { setting } from './shell';

interface Manifest {
  /** Scripts of the engine and the libraries. */
  initial: string[];
  game: string[];
  /** Scripts of the windows. The game loads them itself after its first screen. */
  later: string[];
}

/**
 * Loads the client: first its version, and then the scripts of its manifest. `tell` is called with the progress, 0 to
 * 1.
 */
export function loadClient(tell: (part: number) => void, done: () => void): void {
  // Both files are requested at once, as each answer takes a while on a phone.
  const listed = fetch(contentAddress(`manifest.json?v=${Math.random()}`)).then(
    (answer): Promise<Manifest> => answer.json(),
  );
  listed.catch(() => {});
  loadSingleScript('version.js', async () => {
    const steps = new Steps(tell);
    // A built page already has the addresses of its pictures. During development, they are known only now.
    for (const part of document.querySelectorAll<HTMLElement>(':is(picture, .loading) [data-file]'))
      part.setAttribute('srcset', addressOf(part.dataset.file!));
    const fetchFiles = expectFiles(steps);
    try {
      const { initial, game, later } = await listed;
      const scripts = [...initial, ...game];
      // The scripts load first, because they keep a slow phone busy. The other files load while the scripts start.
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

/** Counts the files that are loading, and reports the part that has arrived. */
class Steps {
  private all = 0;
  private over = 0;
  private toldPart = 0;

  constructor(private tell: (part: number) => void) {}

  /** Adds a file. Returns a function to call when the file has arrived or failed. */
  begin(): () => void {
    this.all++;
    return () => {
      this.over++;
      // The part must not fall when more files are added.
      this.toldPart = Math.max(this.toldPart, this.over / this.all);
      this.tell(this.toldPart);
    };
  }
}

/**
 * Prepares to load the files that the page names, which the client needs first. They count for the progress from now
 * on. Returns a function that loads them, and settles when all have arrived.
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

/**
 * The parts of the resource pack's list that matter here: the keys of each group, joined by commas, and the file of
 * each resource.
 */
interface Pack {
  groups: { name: string; keys: string }[];
  resources: { name: string; url: string }[];
}

/** Groups that every player needs at the start: tables, the login, shared pictures, and the main screen. */
const neededGroups = ['init', '1', 'ui', '2'];
/** New players also need the tutorial, and the first fight with its battlefield. */
const newcomerGroups = [...neededGroups, 'guide', 'map8', 'first'];

/** Groups for the windows that most players open first. */
const soon = [
  ...['windows', '203', 'equip', 'lights', 'famous', 'goods', 'later'],
  ...['218', 'bag', '5', 'equip2', 'draws', 'equip1'],
];

/** Key under which the browser remembers the version whose files it has already loaded. */
const KEPT = 'kept';

/** Loads the next files while the scripts start. If this fails, the client loads them later. */
async function fetchNext(scripts: string[]): Promise<void> {
  const version = String(globalThis.versionId);
  if (localStorage.getItem(KEPT) === version) return;
  const { groups, resources }: Pack = await (await fetch(addressOf('resource/default.res.json'))).json();
  // A player who has been here before has stored more than a name and a version.
  const isNew = localStorage.length <= 2;
  const urls = new Map(resources.map(({ name, url }) => [name, url]));
  const filesOf = (names: string[]) => {
    const keys = names.flatMap((name) => groups.find((group) => group.name === name)?.keys.split(',') ?? []);
    return [...new Set(keys.map((key) => urls.get(key)!))];
  };
  const addressesOf = (names: string[]) => filesOf(names).map((file) => addressOf(`resource/${file}`));
  const first = Promise.all(addressesOf(isNew ? newcomerGroups : neededGroups).map(prefetch));
  localStorage.setItem(KEPT, version);
  await first;
  // These files load one after another, so that the game's own requests don't have to wait.
  for (const address of [...scripts.map(contentAddress), ...addressesOf(soon)]) await prefetch(address);
}

const prefetch = (href: string): Promise<void> =>
  new Promise((over) => {
    const link = document.createElement('link');
    // Safari ignores such links.
    if (link.relList.supports('prefetch'))
      document.head.append(Object.assign(link, { rel: 'prefetch', href, onload: over, onerror: over }));
    else
      fetch(href)
        .then((answer) => answer.arrayBuffer())
        .then(() => over(), over);
  });

const addressOf = (file: string): string => `${file}?v=${globalThis.versionId}`;

/** Loads a script without running it, so that several scripts can load at the same time. */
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

/** Runs a script. Scripts run in the order of these calls. */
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
