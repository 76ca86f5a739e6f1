import type { Tint } from '../art/pictures';

/** The colour of a grade, for the pictures of things that come in several. */
export const gradeTint: Record<number, Tint> = { 3: 'green', 4: 'blue', 5: 'purple', 6: 'red', 7: 'gold' };
