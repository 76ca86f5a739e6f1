import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    include: ['{src,server,content,tools,test}/**/*.test.ts'],
    setupFiles: ['test/headless.ts'],
    silent: 'passed-only',
  },
});
