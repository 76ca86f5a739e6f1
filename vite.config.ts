import { defineConfig, type Plugin, type Rolldown } from 'vite';

// Skins, commands and events are found by the names of their classes.
const keepNames = { class: true, function: false };

export default defineConfig({
  base: './',
  publicDir: false,
  // The drawing library makes one while the page starts, which takes a phone long, and we use it nowhere.
  define: { 'Intl.Segmenter': 'undefined' },
  server: { watch: { ignored: ['**/resource/**', '**/dist/**', '**/.cache/**'] } },
  build: {
    assetsDir: 'js',
    emptyOutDir: false,
    modulePreload: false,
    chunkSizeWarningLimit: 8000,
    // Of every library in the scripts: the credits lead to it.
    license: { fileName: 'licenses.txt' },
    rolldownOptions: {
      input: { page: 'index.html', game: 'src/main.ts' },
      output: {
        keepNames: true,
        minify: { mangle: { keepNames }, compress: { keepNames } },
        // What changes less often than the game comes in scripts of its own, before it.
        codeSplitting: {
          groups: [
            { name: 'pixi', test: /node_modules\/pixi\.js\// },
            { name: 'libraries', test: /node_modules\// },
            { name: 'engine', test: /src\/engine\// },
            // What players see first, with all that it imports.
            { name: 'start', test: /src\/(login\/LoginScene|mainscene\/MainScene|widgets\/bars\/feature)\.ts$/ },
            { name: 'game', test: /src\/main\.ts$/ },
            // What measures the start is no part of it: it must not bring the windows along.
            { name: 'tool', test: /src\/tool\.ts$/ },
            // Windows come while players look at that: all at once, as each of them is small.
            { name: 'views', test: /src\/(?!page\/)/ },
          ],
        },
      },
    },
  },
  plugins: [manifest()],
});

/** Writes the list of scripts that the page loads, in their order; while developing it is the source itself. */
function manifest(): Plugin {
  return {
    name: 'manifest',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle }) {
        if (!bundle) return html;
        // The page's own script stands in the page: it asks for the rest while a phone still lays that out.
        const page = inOrder(bundle, 'page').at(-1)!;
        const address = new RegExp(`<script [^>]*${page.fileName}"></script>`);
        // What it begins with is empty: it shares nothing with the game.
        const code = page.code.replace(/^import"[^"]*";/, '').replaceAll('</script', '<\\/script');
        if (/^import\b/.test(code) || !address.test(html)) throw new Error('the page has no script of its own');
        delete bundle[page.fileName];
        // The game's scripts are on their way before any of them is called.
        const scripts = ['version.js', ...inOrder(bundle, 'game').map(({ fileName }) => fileName)];
        return {
          html: html.replace(address, () => `<script type="module">${code}</script>`),
          tags: scripts.map((href) => ({ tag: 'link', attrs: { rel: 'modulepreload', href }, injectTo: 'head' })),
        };
      },
    },
    generateBundle(_, bundle) {
      // Most of what these hold runs at the start: the browser reads it whole, beside the page, not piece by piece in it.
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

/** An entry's chunk, after everything that it imports. */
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
