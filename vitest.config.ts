import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,server,content,tools,test}/**/*.test.ts'],
    globalSetup: 'test/pack.ts',
    setupFiles: ['test/headless.ts', 'test/anew.ts'],
    silent: 'passed-only',
    reporters: ['./test/reporter.ts'],
    // Slow machines, and busy ones, get there too. A test that is given up would go on playing beside the next ones.
    testTimeout: 180_000,
    hookTimeout: 60_000,
    // To read the game takes longer than most tests do: each process reads it once, for all the files that it runs.
    isolate: false,
    // The display library comes in one piece, and what was compiled once stays so.
    deps: { optimizer: { ssr: { enabled: true, include: ['pixi.js', 'pixi.js/events'] } } },
    experimental: { fsModuleCache: true },
  },
});
