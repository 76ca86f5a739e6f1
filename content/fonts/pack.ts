/*
 * Gives the pack tool two fonts to build; only the letters name source files.
 */
import type { PackSource } from '../../tools/pack/source';
import { digits } from './digits';
import { letters, written } from './letters';

export default [
  { name: 'letters', sources: written, build: letters },
  { name: 'digits', sources: [], build: digits },
] satisfies PackSource[];
