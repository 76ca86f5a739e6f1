import type { Tint } from '../art/pictures';

/** Pale tints for pictures of things that exist in several grades. */
export const gradeTint: Record<number, Tint> = { 3: 'jade', 4: 'frost', 5: 'lilac', 6: 'ember', 7: 'sun' };
