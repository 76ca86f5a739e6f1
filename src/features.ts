import type { Feature } from './core/feature';

// With a type argument, the test runner would overlook "glob", and not notice new files.
const files = Object.values(import.meta.glob(['./**/feature.ts', '!./core/*'], { eager: true }));

/** All features of the game: the records that the files `feature.ts` export. Core code asks them in any order. */
export const features = (files as Record<string, Feature>[]).flatMap((file) => Object.values(file));
