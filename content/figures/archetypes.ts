/*
 * Joins three tables of figures; a later one wins shared keys.
 */
import { foes } from './foes';
import { men } from './men';
import { women } from './women';

export const archetypes = { ...men, ...women, ...foes };
