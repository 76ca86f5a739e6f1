/*
 * Lists the pictures of all fields for packing: the first of each field goes through ground, the
 * others through layer, and all share the field's group.
 */
import type { PackSource } from '../../../tools/pack/source';
import { ground, layer } from '../make';
import { fields, layersOf } from './fields';

export default [
  ...Object.keys(fields).flatMap((field) =>
    layersOf(Number(field)).map(([key, svg], k) => (k === 0 ? ground : layer)(key, svg, { groups: [`map${field}`] })),
  ),
] satisfies PackSource[];
