import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,server,content,tools,test}/**/*.test.ts'],
    setupFiles: ['test/headless.ts'],
    silent: 'passed-only',
    // Slow machines, and busy ones, get there too.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // Every test file starts anew: the display library comes in one piece, and what was compiled once stays so.
    deps: { optimizer: { ssr: { enabled: true, include: ['pixi.js', 'pixi.js/events'] } } },
    experimental: { fsModuleCache: true },
  },
});
