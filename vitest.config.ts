import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,server,content,tools,test}/**/*.test.ts'],
    globalSetup: 'test/pack.ts',
    setupFiles: ['test/headless.ts', 'test/anew.ts'],
    silent: 'passed-only',
    reporters: ['./test/reporter.ts'],
    // Even slow or busy machines need less time. A test that runs out of time would go on beside the next tests.
    testTimeout: 180_000,
    hookTimeout: 60_000,
    // Reading the game's code takes longer than most tests. Each process reads it once for all its test files.
    isolate: false,
    // Tests run most code only a few times, so the engine compiles less of it for speed, and clears up more rarely.
    execArgv: [
      '--interrupt-budget=1000000',
      '--min-semi-space-size=64',
      '--max-semi-space-size=64',
      '--single-threaded-gc',
    ],
    // The display library is bundled into one file, and compiled files are kept for the next run.
    deps: { optimizer: { ssr: { enabled: true, include: ['pixi.js', 'pixi.js/events'] } } },
    experimental: { fsModuleCache: true },
  },
});
