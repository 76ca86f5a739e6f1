import type { PackSource } from '../../../tools/pack/source';
import { ground } from '../make';
import { fields, layersOf } from './fields';

export default [
  ...Object.keys(fields).flatMap((field) =>
    layersOf(Number(field)).map(([key, svg]) => ground(key, svg, { groups: [`map${field}`] })),
  ),
] satisfies PackSource[];
