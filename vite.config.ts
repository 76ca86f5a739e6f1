import { defineConfig, type Plugin, type Rolldown } from 'vite';

// Skins, commands and events are found by the names of their classes.
const keepNames = { class: true, function: false };

export default defineConfig({
  base: './',
  publicDir: false,
  // The display library would create one at the start, which takes a phone long. The game doesn't use it.
  define: { 'Intl.Segmenter': 'undefined' },
  server: { watch: { ignored: ['**/resource/**', '**/dist/**', '**/.cache/**'] } },
  build: {
    assetsDir: 'js',
    target: 'safari16',
    emptyOutDir: false,
    modulePreload: false,
    chunkSizeWarningLimit: 8000,
    // Licences of all libraries in the scripts. The game's credits link to this file.
    license: { fileName: 'licenses.txt' },
    rolldownOptions: {
      input: { page: 'index.html', game: 'src/main.ts' },
      output: {
        keepNames: true,
        minify: { mangle: { keepNames }, compress: { keepNames } },
        // Code that changes less often than the game has its own scripts, which load first.
        codeSplitting: {
          groups: [
            { name: 'pixi', test: /node_modules\/pixi\.js\// },
            { name: 'libraries', test: /node_modules\// },
            { name: 'engine', test: /src\/engine\// },
            // The first screens with everything that they import.
            { name: 'start', test: /src\/(login\/LoginScene|mainscene\/MainScene|mainscene\/bars\/feature)\.ts$/ },
            { name: 'game', test: /src\/main\.ts$/ },
            // This tool measures the start, so it must not load the code of the windows.
            { name: 'tool', test: /src\/tool\.ts$/ },
            // All windows together, as each of them is small. They load after the first screen.
            { name: 'views', test: /src\/(?!page\/)/ },
          ],
        },
      },
    },
  },
  plugins: [manifest()],
});

/** Writes the list of scripts that the page loads, in their order. During development, this list names the source. */
function manifest(): Plugin {
  return {
    name: 'manifest',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle }) {
        if (!bundle) return html;
        // The page contains its own script, so that this can request the others while a phone still lays out the page.
        const page = inOrder(bundle, 'page').at(-1)!;
        const address = new RegExp(`<script [^>]*${page.fileName}"></script>`);
        // The page's script shares no code with the game, so its first import is empty.
        const code = page.code.replace(/^import"[^"]*";/, '').replaceAll('</script', '<\\/script');
        if (/^import\b/.test(code) || !address.test(html)) throw new Error('the page has no script of its own');
        delete bundle[page.fileName];
        // The browser begins to load the game's scripts before the page's script asks for them.
        const scripts = ['version.js', ...inOrder(bundle, 'game').map(({ fileName }) => fileName)];
        return {
          html: html.replace(address, () => `<script type="module">${code}</script>`),
          tags: scripts.map((href) => ({ tag: 'link', attrs: { rel: 'modulepreload', href }, injectTo: 'head' })),
        };
      },
    },
    generateBundle(_, bundle) {
      // Most functions in these scripts run at the start. This line makes the browser compile all of them at once.
      for (const file of Object.values(bundle))
        if (file.type === 'chunk' && /^(pixi|libraries|engine|start|game)$/.test(file.name))
          file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
      const scripts = inOrder(bundle, 'game').map(({ fileName }) => fileName);
      const later = Object.keys(bundle).filter((file) => /\bviews-[^/]*$/.test(file));
      const lists = { initial: scripts.slice(0, -1), game: scripts.slice(-1), later };
      this.emitFile({ type: 'asset', fileName: 'manifest.json', source: JSON.stringify(lists, null, 2) });
    },
    configureServer({ middlewares }) {
      const answers: Record<string, string> = {
        '/manifest.json': JSON.stringify({ initial: [], game: ['src/main.ts'], later: [] }),
        '/version.js': `globalThis.versionId = '${Date.now()}'`,
      };
      middlewares.use((request, response, next) => {
        const path = request.url!.split('?')[0];
        if (!answers[path]) return next();
        response.setHeader('content-type', path.endsWith('.js') ? 'text/javascript' : 'application/json');
        response.end(answers[path]);
      });
    },
  };
}

/** The chunk of an entry as the last one, after all chunks that it imports. */
function inOrder(bundle: Rolldown.OutputBundle, entry: string): Rolldown.OutputChunk[] {
  const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
  const found = new Set<Rolldown.OutputChunk>();
  const visit = (chunk?: Rolldown.OutputChunk) => {
    if (!chunk || found.has(chunk)) return;
    for (const name of chunk.imports) visit(chunks.find(({ fileName }) => fileName === name));
    found.add(chunk);
  };
  visit(chunks.find((chunk) => chunk.isEntry && chunk.name === entry));
  return [...found];
}
