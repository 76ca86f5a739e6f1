import type { Tint } from '../art/pictures';

/** A breath of a grade's colour, for the pictures of things that come in several. */
export const gradeTint: Record<number, Tint> = { 3: 'jade', 4: 'frost', 5: 'lilac', 6: 'ember', 7: 'sun' };
