import type { Feature } from './core/feature';

/** All features of the game: the records that the files `feature.ts` export. Core code asks them in any order. */
export const features = Object.values(
  import.meta.glob<Record<string, Feature>>(['./**/feature.ts', '!./core/*'], { eager: true }),
).flatMap((file) => Object.values(file));
